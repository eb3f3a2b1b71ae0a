import { refuse, refuseAs } from './answer.ts';
import type { Backend } from './backend.ts';
import type { Side } from './configuration.ts';
import { isFields, nested, textOf, type Fields, type RecordedRequest } from './request.ts';
import type { Account, Business, Serviceman, State } from './state.ts';
import { say, type Language } from './words.ts';
import { written } from './written.ts';

export const languageOf = (headers: Headers): Language =>
  (headers.get('x-localization') ?? headers.get('accept-language')) === 'en' ? 'en' : 'bn';

/** One request, with getters for what most paths need, such as the user, the zone and texts of the body. */
export class Ask {
  readonly state: State;
  readonly body: Fields;
  readonly language: Language;
  readonly token: string;
  /** Timestamp for which the response is calculated, usually the current time. */
  now: number;

  constructor(
    readonly backend: Backend,
    readonly request: RecordedRequest,
    readonly origin: string,
    private readonly params: Record<string, string>,
  ) {
    this.state = backend.state;
    this.now = backend.now();
    this.body = nested(request.body);
    this.language = languageOf(request.headers);
    this.token = (request.headers.get('authorization') ?? '').replace(/^Bearer\s*/i, '').trim();
  }

  /** Returns this request with another body, such as a form that is sent inside one of its fields. */
  with(body: Fields, headers: Record<string, string> = {}) {
    const request = {
      ...this.request,
      body,
      headers: new Headers([...this.request.headers, ...Object.entries(headers)]),
    };
    return new Ask(this.backend, request, this.origin, this.params);
  }

  /** Returns a value as a response in this language would contain it, for events. */
  written(value: unknown, language: Language): unknown {
    return JSON.parse(written(value, language, this.origin));
  }

  get side(): Side {
    const side = this.request.path.split('/')[3];
    return side === 'provider' || side === 'serviceman' ? side : 'customer';
  }

  param(name: string) {
    return this.params[name] ?? '';
  }

  /** Returns a query parameter: the last value if it is sent several times, and '' for "null". */
  query(name: string) {
    return textOf(this.request.query.getAll(name).at(-1));
  }

  /** Returns a text of the body, or '' if it is missing or "null". */
  text(name: string) {
    return textOf(this.body[name]);
  }

  number(name: string) {
    return Number(this.text(name)) || 0;
  }

  flag(name: string) {
    return ['1', 'true'].includes(this.text(name)) ? 1 : 0;
  }

  /** Returns a text of the body, or refuses the request without it. */
  needed(name: string) {
    const value = this.text(name).trim();
    return value === '' ? refuse(400, say('এই তথ্যটি দিতে হবে', 'This field is required'), name) : value;
  }

  /** Returns the value of a field that contains JSON as text. */
  json(name: string): unknown {
    return this.parsed(this.text(name), name);
  }

  parsed(text: string, name: string): unknown {
    if (text === '') return undefined;
    try {
      return JSON.parse(text);
    } catch {
      return refuse(400, undefined, name);
    }
  }

  /** Returns form fields that are sent as base64url of a JSON list with one object. */
  encoded(name: string): Fields {
    const list = this.parsed(Buffer.from(this.needed(name), 'base64url').toString(), name);
    const [fields] = Array.isArray(list) ? (list as unknown[]) : [];
    return isFields(fields) ? fields : refuse(400, undefined, name);
  }

  /** Account to which the request's token belongs, if the token is valid. */
  get signedIn(): Account | undefined {
    return this.token === '' ? undefined : this.backend.accountOf(this.token);
  }

  get account(): Account {
    return this.signedIn ?? refuse(401);
  }

  get guest() {
    return this.request.headers.get('guest_id') || this.query('guest_id') || this.text('guest_id');
  }

  /** Id of the account or guest whose cart, addresses and bookings the request is about. */
  get owner(): string {
    if (this.token !== '') return this.account.id;
    return this.guest || refuse(400, undefined, 'guest_id');
  }

  get business(): Business {
    const business = this.state.businessOf(this.account);
    return business && business.status !== 'suspended' ? business : refuse(403);
  }

  get serviceman(): Serviceman {
    return this.state.servicemanOf(this.account) ?? refuse(403);
  }

  /** Customer's zone. If it no longer exists, the error `zone_404` makes the app forget it. */
  get zone(): string {
    const id = textOf(this.request.headers.get('zoneid'));
    if (id === '' || id === 'configuration') return '';
    return this.state.zones.get(id)?.status === 1 ? id : refuseAs(401, 'zone_404');
  }

  /** Zone whose prices apply: the customer's, or the one in which the business works. */
  get zoneOfPrices(): string {
    if (this.side === 'customer') return this.zone || (this.state.zones.first(() => true)?.id ?? '');
    const account = this.account;
    const provider = this.state.servicemanOf(account)?.provider_id;
    const business = provider ? this.state.businesses.get(provider) : this.state.businessOf(account);
    return business?.zone_id ?? '';
  }

  page<Row>(rows: readonly Row[], view: (row: Row) => unknown = (row) => row, usual = 10) {
    const wanted = (name: string) => Math.trunc(Number(this.query(name) || this.text(name)));
    const size = Math.max(wanted('limit') || usual, 1);
    const current = Math.max(wanted('offset') || 1, 1);
    const last = Math.max(Math.ceil(rows.length / size), 1);
    const shown = rows.slice((current - 1) * size, current * size);
    const path = this.origin + this.request.path;
    const url = (page: number) => (page < 1 || page > last ? null : `${path}?offset=${page}`);
    const link = (label: string, page: number) => ({
      url: url(page),
      label,
      active: label === String(current),
    });
    return {
      current_page: current,
      data: shown.map((row) => view(row)),
      first_page_url: `${path}?offset=1`,
      from: shown.length ? (current - 1) * size + 1 : 0,
      last_page: last,
      last_page_url: `${path}?offset=${last}`,
      links: [
        link('&laquo; Previous', current - 1),
        ...Array.from({ length: last }, (_, index) => link(String(index + 1), index + 1)),
        link('Next &raquo;', current + 1),
      ],
      next_page_url: url(current + 1),
      path,
      per_page: size,
      prev_page_url: url(current - 1),
      to: shown.length ? (current - 1) * size + shown.length : 0,
      total: rows.length,
    };
  }
}
