/*
 * Checks what the customer's ApiClient sends and what it hands back, against the fake backend that
 * startApp provides. Each test starts a fresh app, takes the client from the registry, makes a
 * request and then looks either at the request the backend recorded or at the Answer. The cases
 * cover headers, unusual error bodies, silence from the server, leaving the app in mid-request and
 * the parts of a chat message.
 */
import { expect, test, vi } from 'vitest';

import { preferences } from '#/platform/preferences';
import { savedAddress } from '#/shared/address/saved-address';
import type { Answer } from '#/shared/api/answer';
import { startApp } from '#/test-app';
import { Abandoned } from '#/ui/abandoned';
import { find, forgetRole } from '#/ui/registry';

import { ApiClient } from './api-client';

const path = '/api/v1/customer/config';
const searchPath = '/api/v1/customer/service/search?limit=10&offset=1';

test('a request says who asks, from where and in which language, as things stand when it is called', async () => {
  const { backend, session } = await startApp();
  // Reads from the newest recorded request, so it has to be called after the request under test
  // has been answered.
  const sent = (name: string) => backend.requests.at(-1)?.headers.get(name);
  const client = find(ApiClient);

  await client.getData(path);
  expect([sent('authorization'), sent('zoneid'), sent('x-localization'), sent('guest_id')]).toEqual([
    'Bearer',
    '',
    'bn',
    '',
  ]);

  session.saveToken('first');
  savedAddress.write({ zoneId: 'dhaka' });
  preferences.set('corben_language_code', 'en');
  preferences.set('guest_id', 'guest-1');
  // The session is cleared after the call but before the answer is awaited. Finding "Bearer first"
  // afterwards proves that the headers were fixed at the moment of the call.
  const asked = client.getData(path);
  session.clear();
  await asked;
  expect([sent('authorization'), sent('zoneid'), sent('x-localization'), sent('guest_id')]).toEqual([
    'Bearer first',
    'dhaka',
    'en',
    'guest-1',
  ]);
});

// The expected text is the response code if there is one, otherwise the message: the number 7
// arrives as '7', and an HTML page, which has neither, gives an empty text.
test.each([
  [
    'an envelope',
    { status: 422, body: { response_code: 'default_422', message: 'Wrong' } },
    422,
    'default_422',
  ],
  ['members in another order', { status: 401, body: { errors: {}, message: 'Go' } }, 401, 'Go'],
  ['numbers in place of texts', { status: 500, body: { response_code: 7, errors: 'x' } }, 500, '7'],
  ['a page', { status: 503, raw: '<html>', contentType: 'text/html' }, 503, ''],
])('an error answer keeps its status, whatever its body: %s', async (_, answer, status, text) => {
  const { backend } = await startApp();
  backend.refuseNext(path, answer);
  expect(await find(ApiClient).getData(path)).toMatchObject({ statusCode: status, statusText: text });
});

test.each<[string, (client: ApiClient) => Promise<Answer>, number]>([
  [
    'what changes something is asked once, and no answer in 30 seconds is none',
    (client) => client.changeByGet(path),
    1,
  ],
  ['what only reads is asked again after a silence', (client) => client.getData(path), 200],
  ['so is a search', (client) => client.readByPost(searchPath, { string: 'এসি' }), 200],
])('%s', async (_, ask, status) => {
  const { backend } = await startApp();
  vi.useFakeTimers();
  // Holds back one request only. A read that is repeated after 30 seconds therefore reaches the
  // backend and gets 200, while changeByGet isn't repeated and ends with status 1, the client's
  // own status for no answer.
  const held = backend.holdNext('/api/v1/customer/*');
  const asked = ask(find(ApiClient));
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await asked).toMatchObject({ statusCode: status });
  held.release();
});

test('once the app was left, its requests let go of whoever waits, and nothing goes on', async () => {
  await startApp();
  const goOn = vi.fn();
  // The rejection passes through this then, so goOn would run only if the abandoned request still
  // delivered an answer.
  const asked = find(ApiClient).getData(path).then(goOn);
  forgetRole();
  await expect(asked).rejects.toThrow(Abandoned);
  expect(goOn).not.toHaveBeenCalled();
});

test('a chat message carries its documents, then its pictures under the time of sending', async () => {
  const { backend } = await startApp();
  // 08:15 UTC is 14:15 in Dhaka, six hours ahead, which is the time expected in the picture's name
  // below.
  vi.useFakeTimers({ now: new Date('2025-01-31T08:15:00.042Z') });
  await find(ApiClient).postMultipartDataConversation(
    '/api/v1/customer/chat/send-message',
    { message: 'দেখুন', channel_id: '7' },
    [{ key: 'files[1]', file: new File(['picture'], 'IMG_1.jpg') }],
    [new File(['plan'], 'নকশা.pdf')],
  );
  const body = backend.requests.at(-1)?.body as Record<string, File | string>;
  // Entries keep the order in which the parts were added, so this comparison checks the order as
  // well as the names.
  expect(
    Object.entries(body).map(([name, value]) => [name, value instanceof File ? value.name : value]),
  ).toEqual([
    ['files[0]', 'নকশা.pdf'],
    ['files[1]', '2025-01-31 14:15:00.042.png'],
    ['message', 'দেখুন'],
    ['channel_id', '7'],
  ]);
});
