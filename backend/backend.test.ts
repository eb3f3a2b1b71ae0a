import { expect, test } from 'vitest';

import { Backend, sampleLogins } from './backend.ts';
import { NoAnswer } from './faults.ts';

interface Envelope {
  response_code: string;
  message: string;
  content: { token: string };
}

function setUp() {
  const backend = new Backend();
  const ask = async (method: string, path: string, body?: unknown, headers: Record<string, string> = {}) => {
    const response = await backend.app.fetch(
      new Request(`http://stand-in${path}`, {
        method,
        headers: { 'content-type': 'application/json', ...headers },
        body: body === undefined ? undefined : JSON.stringify(body),
      }),
    );
    return { status: response.status, body: (await response.json()) as Envelope };
  };
  return { backend, ask };
}

test.each(sampleLogins)('a $role signs in with $phone', async ({ role, phone, password }) => {
  const { backend, ask } = setUp();
  const path = `/api/v1/${role}/auth/login`;
  const body = { email_or_phone: `+88${phone}`, phone: `+88${phone}`, password, type: 'phone' };
  const answer = await ask('POST', path, body);
  expect(answer.body.response_code).toBe('auth_login_200');
  expect(backend.accountOf(answer.body.content.token)?.phone).toBe(`+88${phone}`);
  expect((await ask('POST', path, { ...body, password: 'wrong' })).status).toBe(401);
});

test('faults hit the next request to their path, and a lasting one every request', async () => {
  const { backend, ask } = setUp();
  const path = '/api/v1/customer/config';
  backend.refuseNext(path);
  backend.failNext(path);
  backend.refuseNext('GET /api/v1/customer/*', { status: 200, code: 'default_403', message: 'No' });
  expect((await ask('GET', path)).status).toBe(400);
  await expect(ask('GET', path)).rejects.toBeInstanceOf(NoAnswer);
  expect((await ask('GET', path)).body).toMatchObject({ response_code: 'default_403', message: 'No' });
  expect((await ask('GET', path)).status).toBe(200);
  backend.always('*', { status: 503 });
  expect((await ask('GET', path)).status).toBe(503);
  expect((await ask('GET', path)).status).toBe(503);
  backend.always('*', null);
  expect((await ask('GET', path)).status).toBe(200);
});

test('a held answer comes after a later one', async () => {
  const { backend, ask } = setUp();
  const order: string[] = [];
  const held = backend.holdNext('/api/v1/customer/config');
  const first = ask('GET', '/api/v1/customer/config').then(() => order.push('first'));
  await ask('GET', '/api/v1/customer/config').then(() => order.push('second'));
  held.release();
  await first;
  expect(order).toEqual(['second', 'first']);
});

test('a private channel opens for its own account and hears its events', async () => {
  const { backend } = setUp();
  const heard: { event: string; data: string }[] = [];
  const line = backend.socket.connect({ send: (text) => heard.push(JSON.parse(text)), close() {} });
  const { socket_id } = JSON.parse(heard[0]?.data ?? '') as { socket_id: string };
  const me = backend.state.accountBy('01711000001')?.id ?? '';
  const join = async (channel_name: string) => {
    const response = await backend.app.fetch(
      new Request('http://stand-in/api/broadcasting/auth', {
        method: 'POST',
        headers: { authorization: `Bearer ${backend.signIn('customer')}` },
        body: new URLSearchParams({ socket_id, channel_name }),
      }),
    );
    const { auth } = (await response.json()) as { auth?: string };
    line.receive(JSON.stringify({ event: 'pusher:subscribe', data: { channel: channel_name, auth } }));
    return response.status;
  };
  expect(await join(`private-user.${me}`)).toBe(200);
  expect(await join('private-user.somebody-else')).toBe(403);
  backend.socket.emit(`private-user.${me}`, 'notification', { id: '1' });
  backend.socket.emit('private-user.somebody-else', 'notification', { id: '2' });
  expect(heard.slice(1).map(({ event }) => event)).toEqual([
    'pusher_internal:subscription_succeeded',
    'pusher:error',
    'notification',
  ]);
});
