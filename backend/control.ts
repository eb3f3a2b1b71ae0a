import { readFileSync } from 'node:fs';

import { refuse } from './answer.ts';
import type { RefusedAnswer } from './faults.ts';
import { Paths } from './service.ts';

/** What people and browser tests may do from outside: the page `/stand-in` and its requests. */
export const control = new Paths('/stand-in');
const { get, post } = control;

const done = (answer: unknown = { done: true }) => Response.json(answer);

get('', () => {
  const page = readFileSync(new URL('stand-in.html', import.meta.url), 'utf8');
  return new Response(page, { headers: { 'content-type': 'text/html; charset=utf-8' } });
});

get('/overview', ({ backend, state }) =>
  done({
    codes: Object.fromEntries(backend.codes),
    pending: state.businesses
      .all((business) => business.status === 'pending')
      .map(({ id, company_name }) => ({ id, company_name })),
  }),
);

post('/refuse', (ask) => {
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

post('/push', (ask) => {
  const { data, topic, token } = ask.body as { data: Record<string, string>; topic?: string; token?: string };
  const { type = 'general', title = '', body = '', ...more } = data;
  ask.backend.push({ ...more, type, title, body }, topic ? { topic } : { token: token ?? refuse(400) });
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

post('/approve', (ask) => {
  const business = ask.state.businesses.get(ask.needed('provider_id')) ?? refuse(404);
  business.status = 'approved';
  return done();
});
