/*
 * Types into a `PlaceSearch` connected to the test backend, and checks that neither late responses
 * nor old failures remain visible.
 */
import { expect, test, vi } from 'vitest';

import { ApiClient } from '#/customer/api/api-client';
import { startApp } from '#/test-app';
import { find } from '#/ui/registry';

import { PlaceSearch } from './place-search';
import { Places } from './places';

const searchPath = '/api/v1/customer/config/place-api-autocomplete';

test('suggestions belong to the text that stands in the field', async () => {
  const { backend } = await startApp();
  // The pause before a search now passes only when the test advances the time; 400 ms is its full
  // length.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const search = new PlaceSearch(new Places(find(ApiClient)));
  const asked = () => backend.requests.filter(({ path }) => path === searchPath).length;

  // A single letter is too short for a search, so no request is sent.
  search.type('গ');
  await vi.advanceTimersByTimeAsync(400);
  expect([search.isSearching, asked()]).toEqual([false, 0]);

  // Three texts within one pause lead to one request, which is held back. The next text sends the
  // second, and the late response to the first must not replace its suggestions.
  const slow = backend.holdNext(searchPath);
  for (const text of ['গু', 'গুল', 'গুলশান']) search.type(text);
  await vi.advanceTimersByTimeAsync(400);
  search.type('বনানী');
  await vi.advanceTimersByTimeAsync(400);
  await vi.waitFor(() => expect(search.suggestions?.[0]?.text).toMatch(/^বনানী/));
  slow.release();
  await vi.advanceTimersByTimeAsync(10);
  expect(search.suggestions?.[0]?.text).toMatch(/^বনানী/);
  expect(asked()).toBe(2);

  backend.failNext(searchPath);
  search.type('উত্তরা');
  await vi.advanceTimersByTimeAsync(400);
  await vi.waitFor(() => expect(search.failed).toBe(true));
  expect(search.reason).toContain('ইন্টারনেট');
  backend.refuseNext(searchPath, { status: 500 });
  search.retry();
  await vi.advanceTimersByTimeAsync(400);
  await vi.waitFor(() => expect(search.reason).toContain('সার্ভারে সমস্যা'));
  // Clearing the field takes effect at once, without a pause or a request.
  search.type('');
  expect([search.failed, search.suggestions]).toEqual([false, undefined]);
});
