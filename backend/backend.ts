/*
 * Runs the whole server in memory. A Hono app passes each request to `answer`, which reads and
 * records it, takes a planned fault if there is one, lets the handlers respond and adds the CORS
 * headers. Handlers get the `Backend` itself and share its state, codes, pushes, socket and
 * configuration. The constructor fills the state with sample data, copied from an earlier run or
 * acted out under a simulated clock. Sessions aren't stored: a token names an account and a time
 * of issue, which are compared with the account's `signed_out`.
 */
import { Hono } from 'hono';
import { compress } from 'hono/compress';

import { Administration } from './administration.ts';
import { at } from './clock.ts';
import { Codes } from './codes.ts';
import { configurationDocuments, type Documents, type Side } from './configuration.ts';
import { control } from './control.ts';
import { customerAccount } from './customer/account.ts';
import { customerAuth } from './customer/auth.ts';
import { customerBookings } from './customer/bookings.ts';
import { customerCart } from './customer/cart.ts';
import { customerCatalogue } from './customer/catalogue.ts';
import { customerMoney } from './customer/money.ts';
import { customerPlaces } from './customer/places.ts';
import { customerPosts } from './customer/posts.ts';
import { customerStart } from './customer/start.ts';
import { adminId, sampleLogins } from './data/people.ts';
import { Faults, NoAnswer, faultyResponse, type Fault, type RefusedAnswer } from './faults.ts';
import { providerAccount } from './provider/account.ts';
import { providerAdvertisements } from './provider/advertisements.ts';
import { providerAuth } from './provider/auth.ts';
import { providerBookings } from './provider/bookings.ts';
import { providerCatalogue } from './provider/catalogue.ts';
import { crmCatalogue } from './provider/crm/catalogue.ts';
import { crmCustomers } from './provider/crm/customers.ts';
import { crmInvoices } from './provider/crm/invoices.ts';
import { crmJobs } from './provider/crm/jobs.ts';
import { crmMessages } from './provider/crm/messages.ts';
import { crmNotes } from './provider/crm/notes.ts';
import { crmOverview } from './provider/crm/overview.ts';
import { providerMoney } from './provider/money.ts';
import { providerPosts } from './provider/posts.ts';
import { providerReports } from './provider/reports.ts';
import { providerServicemen } from './provider/servicemen.ts';
import { Pushes, type PushData, type PushTarget } from './pushes.ts';
import { readRequest, type RecordedRequest } from './request.ts';
import { cartOf } from './rules/cart.ts';
import { addSampleLife, copiedSample, keepSample, sampleState } from './sample.ts';
import { service } from './service.ts';
import { servicemanAuth } from './serviceman/auth.ts';
import { servicemanWork } from './serviceman/work.ts';
import { channels } from './shared/channels.ts';
import { customerChat, providerChat, servicemanChat } from './shared/chat.ts';
import { configuration } from './shared/configuration.ts';
import { verification } from './shared/verification.ts';
import { SocketHub } from './socket.ts';
import { newId, withSampleIds, type Account, type State } from './state.ts';
import { makeToken, readToken } from './tokens.ts';
import { files } from './web/files.ts';
import { invoices } from './web/invoices.ts';
import { payment } from './web/payment.ts';

export { sampleLogins };
export type { RecordedRequest };

const families = [
  configuration,
  channels,
  verification,
  customerStart,
  customerAuth,
  customerAccount,
  customerPlaces,
  customerCatalogue,
  customerCart,
  customerBookings,
  customerPosts,
  customerMoney,
  customerChat,
  providerChat,
  servicemanChat,
  providerAuth,
  providerAccount,
  providerBookings,
  providerCatalogue,
  providerMoney,
  providerServicemen,
  providerPosts,
  providerAdvertisements,
  providerReports,
  crmCatalogue,
  crmCustomers,
  crmInvoices,
  crmJobs,
  crmMessages,
  crmNotes,
  crmOverview,
  servicemanWork,
  servicemanAuth,
  payment,
  invoices,
  files,
  control,
];
/**
 * Built once for the module and shared by all servers in the process. It therefore holds no server
 * of its own: `answer` hands over the `Backend` with each request.
 */
const answers = service(families);

/** The stand-in server with all its data. */
export class Backend {
  readonly now: () => number;
  readonly state: State;
  /**
   * The latest requests, oldest first. `answer` drops the oldest once there are more than 5000.
   */
  readonly requests: RecordedRequest[] = [];
  readonly codes: Codes;
  /** Phone verifications for which a code was sent, as "VERIFICATION_ID PHONE". */
  readonly phoneVerifications = new Set<string>();
  readonly pushes = new Pushes();
  /**
   * Reads the key through a function, because `documents` is set in the constructor, which runs
   * after the field initialisers.
   */
  readonly socket = new SocketHub(() => this.documents.customer.realtime.key);
  /**
   * Receives this object before `state`, `codes` and `documents` are set, so its constructor can't
   * use them yet.
   */
  readonly administration = new Administration(this);
  readonly app = new Hono();
  private readonly documents: Documents;
  private readonly faults = new Faults();

  readonly print: (line: string) => void;

  constructor({
    now = Date.now,
    print = () => {},
  }: { now?: () => number; print?: (line: string) => void } = {}) {
    // Simulated time while the sample data is acted out, and undefined otherwise. While it is set,
    // `now` returns it and `print` stays silent.
    let travelled: number | undefined;
    this.now = () => travelled ?? now();
    this.print = (line) => travelled ?? print(line);
    // Takes the clock that was passed in, not `this.now`, so the simulated time doesn't reach the
    // codes.
    this.codes = new Codes(now, this.print);
    // If a copy of the sample exists, the slow part below is skipped and the copy becomes the
    // state.
    const sample = copiedSample(now());
    this.state = sample ?? sampleState(now());
    this.documents = configurationDocuments(adminId);
    if (!sample) {
      // Acts out the sample's history on this server, moving the clock as it goes. State and
      // documents have to be set before it.
      withSampleIds(() => addSampleLife(this, (time) => (travelled = time)));
      // Without this, the clock would stand still at the last simulated moment and nothing would
      // be printed.
      travelled = undefined;
      this.codes.clear();
      // Kept before the constructor returns, so that changes made by whoever uses this server
      // don't get into the copy.
      keepSample(now(), this.state);
    }
    this.app.use(compress());
    this.app.all('*', (context) => this.answer(context.req.raw));
    // Hono would turn an error into a response with status 500. Throwing it again makes
    // `app.fetch` reject, which is how a `NoAnswer` reaches the caller.
    this.app.onError((error) => {
      throw error;
    });
  }

  /**
   * Handles one request from start to end. With a planned refusal or failure the handlers don't
   * run, so the state stays as it was; with a delay or a hold they run first and the response
   * waits.
   */
  private async answer(request: Request): Promise<Response> {
    // A browser's preflight request is answered before anything is recorded, so it doesn't use up
    // a fault meant for the request that follows.
    if (request.method === 'OPTIONS') return withCors(new Response(null, { status: 204 }), this.now());
    const asked = await readRequest(request);
    this.requests.push(asked);
    if (this.requests.length > 5000) this.requests.shift();
    const fault = this.faults.take(asked.method, asked.path);
    const planned = fault && faultyResponse(fault);
    // `delay` only holds back the response: the request is handled at once, as on a slow network.
    const response =
      planned ?? (fault?.fail ? undefined : await answers.fetch(request, { backend: this, asked }));
    if (fault?.delay) await new Promise((resolve) => setTimeout(resolve, fault.delay));
    await fault?.until;
    // Comes after the waiting, so a fault that has both a delay and a failure fails late.
    if (!response) throw new NoAnswer();
    return withCors(response, this.now());
  }

  /** Takes the place of an `Ask` where the server's rules run without a request. */
  get asking() {
    return { backend: this, state: this.state, now: this.now() };
  }

  /** Returns a role's configuration document. Changes to it apply from the next request on. */
  configuration<S extends Side>(side: S): Documents[S] {
    return this.documents[side];
  }

  refuseNext(path: string, answer: RefusedAnswer = { status: 400 }) {
    this.faults.plan(path, answer);
  }

  failNext(path: string) {
    this.faults.plan(path, { fail: true });
  }

  delayNext(path: string, ms: number) {
    this.faults.plan(path, { delay: ms });
  }

  holdNext(path: string): { release(): void } {
    // The promise runs its function at once and replaces this placeholder, so the returned
    // `release` is the one that ends the waiting.
    let release = () => {};
    const until = new Promise<void>((resolve) => (release = resolve));
    this.faults.plan(path, { until });
    return { release };
  }

  /**
   * Sets a fault that stays for all matching requests; `null` removes it.
   */
  always(path: string, fault: Fault | null) {
    this.faults.keep(path, fault);
  }

  /** Returns a valid token for a role's sample account, or for the account with a phone or e-mail address. */
  signIn(who: string): string {
    // A `who` that is no role is taken as a phone number or e-mail address.
    const phone = sampleLogins.find((login) => login.role === who)?.phone ?? who;
    const account = this.state.accountBy(phone);
    if (!account) throw new Error(`Nobody has the phone or e-mail address ${who}`);
    return this.tokenFor(account);
  }

  tokenFor(account: Account) {
    // A token counts only if it was issued after `signed_out`. If sessions ended at 1000 and the
    // clock still shows 1000, the new token gets 1001 and is valid.
    return makeToken(account.id, Math.max(this.now(), account.signed_out + 1));
  }

  /** Adds a service to the cart of a role's sample account, a phone number or a guest's id. */
  fillCart(who: string, slug: string, quantity = 1, variant = 0) {
    const service = this.state.services.first((one) => one.slug === slug);
    const key = service?.variants[variant]?.key;
    if (!service || key === undefined) throw new Error(`There is no such service: ${slug}`);
    const phone = sampleLogins.find((login) => login.role === who)?.phone ?? who;
    // If no account has this phone, `who` itself is the key of the cart, which is how a guest's id
    // works.
    cartOf(this.state, this.state.accountBy(phone)?.id ?? who).lines.push({
      id: newId(),
      service_id: service.id,
      variant_key: key,
      quantity,
      created_at: at(this.now()),
    });
  }

  /** Makes every token of an account invalid, as if it had expired. */
  expireTokens(who: string) {
    const account = this.accountOf(this.signIn(who));
    if (account) this.endSessions(account);
  }

  /**
   * Moves `signed_out` forward by at least 1 each time, so it also covers tokens issued ahead of
   * the clock: with `signed_out` at 1000 and a token of 1001, it becomes 1001, and 1001 > 1001
   * fails. The token in `but` stays valid. Without it, a token kept earlier ends as well.
   */
  endSessions(account: Account, { but = '' } = {}) {
    account.signed_out = Math.max(this.now(), account.signed_out + 1);
    account.kept_token = but;
  }

  accountOf(token: string): Account | undefined {
    const account = this.anyAccountOf(token);
    return account?.is_active ? account : undefined;
  }

  /** Does the same as `accountOf`, but also finds accounts that were switched off. */
  anyAccountOf(token: string): Account | undefined {
    const claim = this.state.endedTokens.has(token) ? undefined : readToken(token);
    const account = claim && this.state.accounts.get(claim.account);
    // A token holds if it is newer than the last end of sessions, or if it is the one that was
    // kept then.
    const holds = claim && account && (claim.issued > account.signed_out || token === account.kept_token);
    return holds ? account : undefined;
  }

  /** Returns every device on which an account is signed in. */
  devicesOf(account: Account) {
    // Devices are stored by token, so those whose session has ended, or whose account is switched
    // off, drop out here. The set lists a device once even if it has several valid tokens.
    const devices = [...this.state.devices].filter(([token]) => this.accountOf(token) === account);
    return new Set(devices.map(([, device]) => device));
  }

  push(message: PushData, target: PushTarget) {
    this.pushes.send(message, target);
  }
}

/** Lets pages of other origins read the response, as the real server does. */
function withCors(response: Response, now: number) {
  // Works on a copy, since the headers of a finished response can be immutable.
  const headers = new Headers(response.headers);
  headers.set('access-control-allow-origin', '*');
  headers.set('access-control-allow-methods', 'GET, POST, PUT, DELETE');
  headers.set(
    'access-control-allow-headers',
    'Accept, Authorization, Content-Type, zoneId, X-localization, guest_id',
  );
  headers.set('access-control-max-age', '86400');
  headers.set('access-control-expose-headers', 'Date');
  // Carries the server's own clock, which can differ from the real time. The header above lets
  // scripts in a browser read it.
  headers.set('date', new Date(now).toUTCString());
  return new Response(response.body, { status: response.status, headers });
}
