/*
 * Serves a control page and the requests behind it, by which a tester changes how the server
 * behaves. One request lists the codes and the entries that await a decision, and `/approve` takes
 * a list's name and an entry's id from there. The others set up faults, change settings, send
 * pushes and socket events, or act as the administration. Most of the work is handed to `backend`;
 * the handlers here mainly read the request and choose the call.
 */
import { readFileSync } from 'node:fs';

import { refuse } from './answer.ts';
import type { Ask } from './ask.ts';
import type { Side } from './configuration.ts';
import { sampleLogins } from './data/people.ts';
import { socialAccounts } from './data/social.ts';
import type { RefusedAnswer } from './faults.ts';
import { isFields, ownField } from './request.ts';
import { Paths } from './service.ts';
import { written } from './written.ts';

/** The page `/stand-in` and its requests, by which testers and browser tests control this server. */
export const control = new Paths('/stand-in');
/**
 * The functions are called without `control.` in front, so they must not depend on `this`.
 */
const { get, post } = control;

const done = () => Response.json({ done: true });

get('', () => {
  // Read anew for each request, so an edited page shows after a reload without a restart. The path
  // is relative to this module, not to the working directory.
  const page = readFileSync(new URL('stand-in.html', import.meta.url), 'utf8');
  return new Response(page, { headers: { 'content-type': 'text/html; charset=utf-8' } });
});

get('/overview', ({ backend, state, origin }) => {
  // The keys from `providers` to `corporate` are also the keys of `decisions`, so that an entry
  // can be sent back as `kind` and `id`. Withdrawals stay listed while 'approved', since they
  // still have to be settled. `corporate` joins customers' accounts and businesses in one list.
  const overview = {
    logins: sampleLogins,
    codes: [...backend.codes].toReversed().map(([of, code]) => ({ of, code })),
    providers: state.businesses
      .all((business) => business.status === 'pending')
      .map(({ id, company_name }) => ({ id, name: company_name })),
    payments: state.bookings
      .all(({ transferred, offline_payment_denied_note: note }) => transferred > 0 && note === null)
      .map(({ id, readable_id }) => ({ id, name: `#${readable_id}` })),
    withdrawals: state.withdrawals
      .all((one) => one.request_status === 'pending' || one.request_status === 'approved')
      .map(({ id, amount }) => ({ id, name: `৳${amount}` })),
    advertisements: state.advertisements
      .all((one) => one.status === 'pending')
      .map(({ id, titles }) => ({ id, name: titles.default })),
    corporate: [
      ...state.accounts
        .all((one) => one.corporate.corporate_status === 'pending')
        .map((one) => ({ id: one.id, name: one.corporate.company_name })),
      ...state.businesses
        .all((one) => one.crm.corporate_status === 'pending')
        .map((one) => ({ id: one.id, name: one.crm.company_name })),
    ],
    maintenance: backend.configuration('customer').maintenance.maintenance_status,
  };
  // The language is fixed to English here, whereas `/social/:medium` uses that of the request.
  return new Response(written(overview, 'en', origin), { headers: { 'content-type': 'application/json' } });
});

// Faults

post('/refuse', (ask) => {
  // Separates the path from the answer. A body with nothing but `path` leaves no keys, so
  // `undefined` is passed on instead of an empty answer.
  const { path: _, ...answer }: RefusedAnswer & { path?: unknown } = ask.body;
  ask.backend.refuseNext(ask.needed('path'), Object.keys(answer).length ? answer : undefined);
  return done();
});

post('/fail', (ask) => {
  ask.backend.failNext(ask.needed('path'));
  return done();
});

post('/delay', (ask) => {
  ask.backend.delayNext(ask.needed('path'), ask.number('ms'));
  return done();
});

post('/expire', (ask) => {
  ask.backend.expireTokens(ask.needed('who'));
  return done();
});

/** Changes values of a configuration document, by their paths: {"maintenance.maintenance_status": 1}. */
post('/configuration', (ask) => {
  // A missing or unknown side means the customer. That is enough for settings from `base`, which
  // all documents share; the provider's own settings need `side` to be 'provider'.
  const side =
    (['customer', 'provider', 'serviceman'] as Side[]).find((one) => one === ask.text('side')) ?? 'customer';
  for (const [path, value] of Object.entries(isFields(ask.body.values) ? ask.body.values : {})) {
    // "maintenance.maintenance_status" becomes the keys ["maintenance"] and the last key
    // "maintenance_status". `split` returns at least one part, so the refusal on the next line
    // only satisfies the type checker.
    const keys = path.split('.');
    const last = keys.pop() ?? refuse(400);
    let place: unknown = ask.backend.configuration(side);
    // Walks to the object that holds the last key. Paths are applied one by one, so changes made
    // before a refused path remain.
    for (const key of keys) place = isFields(place) ? ownField(place, key) : refuse(400, undefined, path);
    // With a path of one part, `place` is the document itself, and for a shared setting this
    // assignment runs the setter that changes all the documents.
    if (isFields(place)) place[last] = value;
  }
  return done();
});

// Pushes and events

post('/push', (ask) => {
  // The message may be in `data` or directly in the body. In the second case, `topic` and `token`
  // become part of the message, too.
  const data = isFields(ask.body.data) ? ask.with(ask.body.data) : ask;
  const texts = Object.fromEntries(Object.keys(data.body).map((key) => [key, data.text(key)]));
  const topic = ask.text('topic');
  // The order matters: `texts` replaces the empty title and body, and `type` comes last so that an
  // empty one becomes 'general'. {"title": "Hi"} gives the title "Hi", an empty body and the type
  // 'general'.
  const message = { title: '', body: '', ...texts, type: data.text('type') || 'general' };
  // A topic takes precedence; `token` is asked for only without one.
  if (topic === '') ask.backend.push(message, { token: ask.needed('token') });
  else ask.backend.administration.announce(topic, message);
  return done();
});

post('/emit', (ask) => {
  ask.backend.socket.emit(ask.needed('channel'), ask.needed('event'), ask.body.data);
  return done();
});

post('/cut-socket', ({ backend }) => {
  backend.socket.cutAll();
  return done();
});

// The administration

const decisions: Record<string, (ask: Ask, id: string, yes: boolean) => void> = {
  providers: ({ backend }, id, yes) =>
    backend.administration.decideProvider(id, yes ? 'approved' : 'suspended'),
  // The second argument is the reason for a denial, so an empty text stands for approval.
  payments: ({ backend }, id, yes) =>
    backend.administration.decideOfflinePayment(id, yes ? '' : 'No payment with this number was found'),
  withdrawals: ({ backend }, id, yes) =>
    backend.administration.decideWithdrawal(id, yes ? 'settled' : 'denied'),
  advertisements: ({ backend }, id, yes) =>
    backend.administration.decideAdvertisement(id, yes ? 'running' : 'denied'),
  corporate: ({ backend }, id, yes) =>
    backend.administration.decideCorporate(id, yes ? 'approved' : 'rejected'),
};

/** Approves an entry of `/overview`, named by `kind` and `id`, or rejects it if `deny` is set. */
post('/approve', (ask) => {
  const decide = decisions[ask.needed('kind')] ?? refuse(400, undefined, 'kind');
  // Without `deny` the entry is approved.
  decide(ask, ask.needed('id'), !ask.flag('deny'));
  return done();
});

post('/maintenance', (ask) => {
  ask.backend.administration.maintain(ask.flag('on') === 1);
  return done();
});

post('/write', (ask) => {
  const account = ask.state.accountBy(ask.needed('to')) ?? refuse(404);
  // The order decides for an account that matches both tests: it writes as a serviceman, not as
  // the owner of a business.
  const role = ask.state.servicemanOf(account)
    ? 'provider-serviceman'
    : ask.state.businessOf(account)
      ? 'provider-admin'
      : 'customer';
  ask.backend.administration.write(account, role, ask.needed('message'));
  return done();
});

// Replacements for the phone verification service and the social networks

post('/phone-verification', (ask) => {
  const { backend } = ask;
  const phone = ask.needed('phone');
  const verification_id = crypto.randomUUID();
  backend.codes.issue(phone);
  // Joins the id and the phone, so that an id counts only together with its phone. The phone is
  // kept here as it was sent, while `issue` brings it into one format for its own key.
  backend.phoneVerifications.add(`${verification_id} ${phone}`);
  return Response.json({ verification_id });
});

get('/social/:medium', (ask) => {
  const medium = ask.param('medium');
  return medium === 'google' || medium === 'facebook'
    ? new Response(written(socialAccounts[medium], ask.language, ask.origin), {
        headers: { 'content-type': 'application/json' },
      })
    : refuse(404);
});
