/*
 * Exercises the server from outside, through its HTTP interface and socket, and from inside,
 * through the helpers that plan faults, fill carts and sign accounts in. Each test calls `setUp`
 * and sends requests with the callers it returns: `nobody`, `guest` with a guest's id, or `as`
 * with a role. It then checks the answer, the server's state, or both. Order matters within a
 * test, since a planned fault, a changed password or a removed person affects the requests after
 * it.
 */
import { expect, test } from 'vitest';

import { Backend, sampleLogins } from './backend.ts';
import { NoAnswer } from './faults.ts';
import { notify } from './notify.ts';
import { setUp } from './test-caller.ts';

// Runs once for each sample login. The samples hold the phone without its country prefix and the
// accounts hold it with `+88`, so the prefix is added both to the body and to the expected phone.
test.each(sampleLogins)('a $role signs in with $phone', async ({ role, phone, password }) => {
  const { backend, nobody } = setUp();
  const path = `/api/v1/${role}/auth/login`;
  // One body serves the login of every role, so the phone goes out under two field names.
  const body = { email_or_phone: `+88${phone}`, phone: `+88${phone}`, password, type: 'phone' };
  const answer = await nobody('POST', path, body);
  expect(answer.response_code).toBe('auth_login_200');
  const { token } = answer.content as { token: string };
  expect(backend.accountOf(token)?.phone).toBe(`+88${phone}`);
  // A second server, which never issued this token, accepts it too. That works because the token
  // itself names the account and its time of issue, and because sample accounts have the same ids
  // on each server.
  expect(new Backend().accountOf(token)).toBeDefined();
  expect((await nobody('POST', path, { ...body, password: 'wrong' })).status).toBe(401);
});

test('faults hit the next request to their path, and a lasting one every request', async () => {
  const { backend, nobody } = setUp();
  const path = '/api/v1/customer/config';
  // Three faults wait for the same request path, two under the exact path and one under a pattern
  // with a method. Each request uses up one of them, in the order in which they were planned.
  backend.refuseNext(path);
  backend.failNext(path);
  // This refusal has HTTP status 200, so that only the code in its body tells it from a success.
  backend.refuseNext('GET /api/v1/customer/*', { status: 200, code: 'default_403', message: 'No' });
  expect(await nobody('GET', path)).toMatchObject({ status: 400, response_code: 'default_400' });
  // A planned failure rejects the call itself, as a broken connection would, rather than giving an
  // error status.
  await expect(nobody('GET', path)).rejects.toBeInstanceOf(NoAnswer);
  expect(await nobody('GET', path)).toMatchObject({ response_code: 'default_403', message: 'No' });
  expect((await nobody('GET', path)).status).toBe(200);
  // Unlike the planned faults, this one isn't used up: two requests in a row meet it, and it goes
  // only when `null` is set for the same pattern.
  backend.always('*', { status: 503 });
  expect((await nobody('GET', path)).status).toBe(503);
  expect((await nobody('GET', path)).status).toBe(503);
  backend.always('*', null);
  expect((await nobody('GET', path)).status).toBe(200);
});

test('a held answer comes after a later one', async () => {
  const { backend, nobody } = setUp();
  const order: string[] = [];
  const held = backend.holdNext('/api/v1/customer/config');
  // Not awaited here, because the answer can't come before `release` is called. The hold belongs
  // to this request, so the second one to the same path passes.
  const first = nobody('GET', '/api/v1/customer/config').then(() => order.push('first'));
  await nobody('GET', '/api/v1/customer/config').then(() => order.push('second'));
  held.release();
  await first;
  expect(order).toEqual(['second', 'first']);
});

test('configuration documents share what they have in common', async () => {
  const { backend, nobody } = setUp();
  // One value is changed through the provider's document and one through the customer's. Reading
  // the other roles' documents then shows that both changes reach them.
  backend.configuration('provider').booking_otp_verification = 0;
  backend.configuration('customer').time_format = '24';
  const read = async (side: string) =>
    (await nobody('GET', `/api/v1/${side}/config`)).content as Record<string, unknown>;
  // The customer's document shows the same switch under another name,
  // `confirm_otp_for_complete_service`.
  expect(await read('customer')).toMatchObject({ confirm_otp_for_complete_service: 0, time_format: '24' });
  expect(await read('serviceman')).toMatchObject({
    booking_otp_verification: 0,
    time_format: '24',
    logo_full_path: 'http://stand-in/assets/customer/logo.png',
  });
});

test('a page past the end is empty and the last of doubled limits counts', async () => {
  const { nobody } = setUp();
  interface Page {
    data: unknown[];
    total: number;
    last_page: number;
    from: number;
    next_page_url: string | null;
  }
  const page = async (query: string) =>
    (await nobody('GET', `/api/v1/customer/service?${query}`)).content as Page;
  // The last limit, 30, wins over 20. The 80 services then fill ceil(80 / 30) = 3 pages, and page
  // 2 begins with row (2 - 1) * 30 + 1 = 31.
  const second = await page('limit=20&limit=30&offset=2');
  expect(second).toMatchObject({ total: 80, last_page: 3, from: 31 });
  expect(second.data).toHaveLength(30);
  // Page 9 lies past the last page. Its number isn't lowered to 3: the list is empty, and there is
  // no link to a next page.
  expect(await page('limit=30&offset=9')).toMatchObject({
    data: [],
    total: 80,
    last_page: 3,
    next_page_url: null,
  });
});

test('a private channel opens for its own account and hears its events', async () => {
  const { backend } = setUp();
  const heard: { event: string; data: string }[] = [];
  // Collects what the server sends on this line. The first message comes during `connect` and
  // holds the socket id, which is why it can be read right after.
  const line = backend.socket.connect({ send: (text) => heard.push(JSON.parse(text)), close() {} });
  const { socket_id } = JSON.parse(heard[0]?.data ?? '') as { socket_id: string };
  const me = backend.state.accountBy('01711000001')?.id ?? '';
  // Joins in two steps, as a Pusher client does: it gets a signature for this socket and channel
  // over HTTP, then subscribes with it on the line. When the signature is refused, `auth` is
  // undefined and `JSON.stringify` drops it, so the subscription goes out unsigned.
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
  // The first message, with the socket id, is skipped. The rest shows one subscription accepted,
  // one turned down, and just one of the two events, since the line never joined the other
  // channel.
  expect(heard.slice(1).map(({ event }) => event)).toEqual([
    'pusher_internal:subscription_succeeded',
    'pusher:error',
    'notification',
  ]);
});

// The text `null` is valid JSON but not an object, so it gets past the parser and needs its own
// check. In both cases `receive` must close the line without throwing, or the test would fail
// before its last line.
test.each(['no JSON', 'null'])('%s on the socket ends its own line alone', (text) => {
  const { backend } = setUp();
  let isOpen = true;
  const line = backend.socket.connect({ send() {}, close: () => (isOpen = false) });
  line.receive(text);
  expect(isOpen).toBe(false);
});

test('a phone is proved by its code, a new person registers, and what the guest had goes along', async () => {
  const { backend, nobody, guest } = setUp();
  const phone = '+8801999000111';
  backend.fillCart('guest-7', 'deep-cleaning');
  const verify = '/api/v1/user/verification';
  await nobody('POST', `${verify}/send-otp`, { identity: phone, identity_type: 'phone', check_user: 0 });
  expect((await nobody('POST', `${verify}/login-otp-verify`, { phone, otp: '000000' })).status).toBe(403);
  // Reads the code from the server's own store, where a person would read it in the message.
  const proof = await nobody('POST', `${verify}/login-otp-verify`, { phone, otp: backend.codes.get(phone) });
  // A correct code for an unknown phone gives nothing but a temporary token: there is no account
  // yet to sign in to.
  expect(proof.content).toEqual({ temporary_token: expect.any(String) });
  const form = new FormData();
  for (const [name, value] of Object.entries({ first_name: 'Oishi', phone, guest_id: 'guest-7' }))
    form.set(name, value);
  expect((await guest('guest-7')('POST', `${verify}/registration-with-otp`, form)).response_code).toBe(
    'registration_200',
  );
  const account = backend.state.accountBy(phone);
  // The cart was filled under the guest's id and is now found under the id of the new account.
  expect(backend.state.carts.get(account?.id ?? '')?.lines).toHaveLength(1);
});

test('what a guest has stays hers where a serviceman signs in on her phone', async () => {
  const { backend, guest } = setUp();
  backend.fillCart('guest-7', 'deep-cleaning');
  const { phone, password } = sampleLogins.find(({ role }) => role === 'serviceman')!;
  const answer = await guest('guest-7')('POST', '/api/v1/serviceman/auth/login', { phone, password });
  expect(answer.response_code).toBe('auth_login_200');
  // The login carries the guest's id, but the cart stays under that id and doesn't pass to the
  // serviceman's account.
  expect(backend.state.carts.get('guest-7')?.lines).toHaveLength(1);
});

test('a new password ends all other sessions of the account', async () => {
  const { as } = setUp();
  // Two sessions of the same account with a token each. The password is changed through the first,
  // which is the one that stays valid.
  const [here, elsewhere] = [as('provider'), as('provider')];
  const overview = '/api/v1/provider/account/overview';
  const body = { password: 'notun-pass-1', confirm_password: 'notun-pass-1' };
  await here('POST', '/api/v1/provider/update/password', body);
  expect((await here('GET', overview)).status).toBe(200);
  expect((await elsewhere('GET', overview)).status).toBe(401);
});

test('a push goes to every device that is signed in, and only to those', async () => {
  const { backend, as } = setUp();
  const path = '/api/v1/provider/update/fcm-token';
  const [phone, tablet, computer] = [as('provider'), as('provider'), as('provider')];
  const owner = backend.state.accountBy('01711000002')!;
  // Empties the list in place, notifies the owner and returns the device tokens that were reached.
  // A push without a token would show up as `false` and so fail the comparison.
  const rings = () => {
    backend.pushes.sent.length = 0;
    notify(backend, owner, 'provider-admin', { type: 'booking', title: 'New request', body: '' });
    return backend.pushes.sent.map((push) => 'token' in push && push.token);
  };
  await phone('POST', path, { fcm_token: 'phone' });
  await tablet('POST', path, { fcm_token: 'tablet' });
  // The computer is signed in as well, but a device that reports `@` gets no push.
  await computer('POST', path, { fcm_token: '@' });
  expect(rings()).toEqual(['phone', 'tablet']);
  const body = { password: 'notun-pass-1', confirm_password: 'notun-pass-1' };
  // Ends the sessions of the tablet and the computer, so that only the phone still rings.
  await phone('POST', '/api/v1/provider/update/password', body);
  expect(rings()).toEqual(['phone']);
  backend.administration.switchOff(owner);
  // Looks at the last push before `rings` clears the list: the phone is told to log out although
  // the account has just been switched off.
  expect(backend.pushes.sent.at(-1)).toMatchObject({ token: 'phone', message: { data: { type: 'logout' } } });
  expect(rings()).toEqual([]);
});

test('no name in a request reaches what all objects share', async () => {
  const { as } = setUp();
  const before = Reflect.ownKeys(Object.prototype);
  const form = new FormData();
  form.append('__proto__[shared]', '1');
  form.append('a[__proto__][shared]', '1');
  const provider = as('provider');
  await provider('POST', '/api/v1/provider/update/profile', form);
  // `JSON.parse` makes `__proto__` an ordinary key that is sent along. In an object literal the
  // same name would set the prototype and vanish from the request.
  const notifications = JSON.parse('{"__proto__":{"email":1}}');
  await provider('POST', '/api/v1/provider/configuration/update-notification-status', { notifications });
  await provider('POST', '/stand-in/configuration', { values: { '__proto__.shared': 1 } });
  // `Reflect.ownKeys` also lists symbols and keys that can't be enumerated, so a key added in any
  // of the three ways, by form, JSON or dotted path, would be seen.
  expect(Reflect.ownKeys(Object.prototype)).toEqual(before);
});

// The type that goes out follows from the ending of the name, not from the type that was declared
// with the upload. HTML and SVG, which a browser could run, go out as plain bytes.
test.each([
  ['photo.png', 'text/html', 'image/png'],
  ['page.html', 'image/png', 'application/octet-stream'],
  ['drawing.svg', 'image/svg+xml', 'application/octet-stream'],
])('an uploaded %s that calls itself %s goes out as %s', async (name, type, shown) => {
  const { backend } = setUp();
  const path = `/storage/app/public/uploads/${name}`;
  backend.state.files.set(path, new File(['<script>'], name, { type }));
  const answer = await backend.app.fetch(new Request(`http://stand-in${path}`));
  expect(answer.headers.get('content-type')).toBe(shown);
});

test('whom a business has removed can join it again, and is remembered by his old work', async () => {
  const { backend, as } = setUp();
  const { state } = backend;
  const provider = as('provider');
  const former = state.accountBy('01711000003')!;
  const man = state.servicemanOf(former);
  const form = new FormData();
  const fields = { first_name: 'Rafiq', phone: former.phone, email: former.email, identity_number: '1' };
  const password = { password: 'secret-12', confirm_password: 'secret-12', identity_type: 'nid' };
  for (const [key, value] of Object.entries({ ...fields, ...password })) form.set(key, value);
  const add = async () => (await provider('POST', '/api/v1/provider/serviceman', form)).response_code;
  // While he still belongs to the business, his phone and e-mail address are taken, so adding him
  // must fail. The same form succeeds after his removal.
  expect(await add()).not.toBe('default_store_200');
  await provider('DELETE', `/api/v1/provider/serviceman/delete?serviceman_id[]=${man?.id}`);
  expect(await add()).toBe('default_store_200');
  // His phone now leads to a new account, while the old one is kept under its id for the records
  // that point to it.
  expect([state.accountBy(former.phone)?.first_name, state.accounts.get(former.id)]).toEqual([
    'Rafiq',
    former,
  ]);
});

test('every kind of work is found by its address, also where the category above has the same name', async () => {
  const { backend, nobody } = setUp();
  for (const { id, slug } of backend.state.categories.all((row) => row.parent_id !== null)) {
    // Asks for one service by the address of the sub-category. Its `sub_category_id` shows which
    // category was found, which matters where a parent has the same name.
    const { content } = await nobody('GET', `/api/v1/customer/service/sub-category/${slug}?limit=1&offset=1`);
    expect(content).toMatchObject({ data: [{ sub_category_id: id }] });
  }
});
