/*
 * Follows responses from the test backend into the device's store and back, through
 * `DataSyncRepo`, `DataSyncHelper` and `Load`. Each test begins with `start`, which opens the app
 * and returns helpers: `answerWith` prepares the backend's next response, `ask` fetches one and
 * waits until it can be read back, and `stored` reads from the device alone.
 */
import { expect, test } from 'vitest';

import { AuthController } from '#/customer/feature/auth/auth-controller';
import { preferences } from '#/platform/preferences';
import { savedAddress } from '#/shared/address/saved-address';
import { Load } from '#/shared/api/load';
import { anything, many } from '#/shared/records/record';
import { startApp } from '#/test-app';
import { snackBarPlace } from '#/ui/messages';
import { find } from '#/ui/registry';

import { DataSyncHelper } from './data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from './data-sync-repo';
import { setDatabase } from './database';

const path = '/api/v1/customer/provider/list?limit=10&offset=1';

async function start(earlier: Parameters<typeof startApp>[0] = {}) {
  const app = await startApp(earlier);
  const repo = new DataSyncRepo();
  const answerWith = (content: unknown) =>
    app.backend.refuseNext('/api/v1/customer/provider/list', {
      body: { response_code: 'default_200', content },
    });
  /** Loads a response from the server, and waits until it is stored. */
  const ask = async (content: unknown, body?: unknown) => {
    answerWith(content);
    await repo.fetchData(path, 'client', { body });
    // `fetchData` doesn't await its write to the database, so a single read here could still find
    // the previous response.
    await expect.poll(() => stored(body)).toEqual(content);
  };
  const stored = async (body?: unknown) => (await repo.fetchData(path, 'local', { body }))?.content;
  return { ...app, repo, answerWith, ask, stored };
}

test('a stored answer is only read for the question, account, place and language that it was given to', async () => {
  const { session, ask, stored } = await start({ as: 'customer' });
  savedAddress.write({ zoneId: 'dhaka' });
  const near = { sort: 'near' };
  await ask(['all']);
  await ask(['near'], near);
  // A row is unique by end point and body, so this replaces ['near'] and leaves ['all'], which was
  // asked without a body.
  await ask(['nearer'], near);
  expect([await stored(), await stored(near), await stored({ sort: 'new' })]).toEqual([
    ['all'],
    ['nearer'],
    undefined,
  ]);

  savedAddress.write({ zoneId: 'sylhet' });
  expect(await stored()).toBeUndefined();
  savedAddress.write({ zoneId: 'dhaka' });
  preferences.set('corben_language_code', 'en');
  expect(await stored()).toBeUndefined();
  // Without this key `audience` falls back to 'bn', the language that the responses were stored
  // under.
  preferences.remove('corben_language_code');
  const { token = '' } = session;
  session.saveToken('another');
  expect(await stored()).toBeUndefined();
  session.saveToken(token);
  expect(await stored()).toEqual(['all']);
});

test("signing out deletes the account's answers, and the next start those that nobody can read", async () => {
  const first = await start({ as: 'customer' });
  const token = first.session.token ?? '';
  await first.ask(['mine']);
  find(AuthController).clearSharedData();
  // The token is restored before reading, because for a guest the read would find nothing even if
  // the row still existed.
  first.session.saveToken(token);
  await expect.poll(() => first.stored()).toBeUndefined();

  await first.ask(['mine']);
  first.session.clear();
  const second = await start(first);
  expect(await second.stored()).toBeUndefined();
  // With the old token the read would match the row again, so an empty result shows that the row
  // is gone and not just hidden from a guest.
  second.session.saveToken(token);
  expect(await second.stored()).toBeUndefined();
});

const { read } = many(anything);

test('a list shows the stored answer until the fresh one is here, and keeps what it shows after a failure', async () => {
  const { backend, repo, ask, answerWith } = await start();
  await ask(['old']);
  const list = new Load<readonly unknown[]>();
  const seen: unknown[] = [];
  const load = () =>
    list.from(
      DataSyncHelper.ask(async (source: DataSourceEnum) => {
        // Runs once for each source, so it records what the list shows before the stored read
        // (nothing) and before the server is asked (['old']).
        seen.push(list.value);
        return repo.fetchData(path, source);
      }, read),
    );
  answerWith(['new']);
  await load();
  expect([...seen, list.value]).toEqual([undefined, ['old'], ['new']]);

  // After both failures the list keeps ['new']. The status 429 shows no message, while the failure
  // set by `failNext` below does.
  backend.refuseNext('/api/v1/customer/provider/list', { status: 429 });
  await load();
  expect([list.value, list.failed, snackBarPlace.shown]).toEqual([['new'], true, undefined]);
  backend.failNext('/api/v1/customer/provider/list');
  await load();
  expect([list.value, snackBarPlace.shown === undefined]).toEqual([['new'], false]);
});

test('the code that ends a job is not stored', async () => {
  const { repo, answerWith, stored } = await start();
  answerWith([{ id: '1', booking_otp: '580769' }]);
  const answer = await repo.fetchData(path, 'client');
  expect(answer?.content).toEqual([{ id: '1', booking_otp: '580769' }]);
  // Only the stored copy lacks the code; the caller above still received it.
  await expect.poll(() => stored()).toEqual([{ id: '1' }]);
});

test('a store that fails costs nobody an answer', async () => {
  const { repo, answerWith } = await start();
  preferences.set('stored_answers', true);
  // The failure touches two steps: `showStored` catches the error of the stored read, and
  // `fetchData` doesn't await the write, so the list still gets the server's response.
  setDatabase(() => Promise.reject(new Error('No room')));
  answerWith(['fresh']);
  const list = new Load<readonly unknown[]>();
  await list.from(DataSyncHelper.ask((source) => repo.fetchData(path, source), read));
  expect(list.value).toEqual(['fresh']);
});
