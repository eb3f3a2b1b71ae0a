/*
 * Tests the search controller and the search history against an app started by `startApp`, whose
 * backend answers the requests. Before each test a customer is signed in and the navigator stands
 * at '/', with '/search' as the only other page. No interface is drawn: the tests call the
 * controllers directly and look at their state, the address and the messages.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { clearSharedData } from '#/shared/session/device-token';
import { startApp } from '#/test-app';
import { snackBarPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { page } from '#/ui/page';
import { find } from '#/ui/registry';

import { AllSearchController } from './all-search-controller';
import { unfiltered, unsorted } from './search-filter';
import { SearchHistory } from './search-history';

/**
 * Draws nothing, because the tests need only addresses and layers from the navigator.
 */
const screen = async () => ({ default: () => null });
let app: Awaited<ReturnType<typeof startApp>>;

beforeEach(async () => {
  app = await startApp({ as: 'customer' });
  navigator.enter({
    pages: ['/', '/search'].map((path) => page(path, {}, screen)),
    notFound: () => null,
  });
  navigator.replaceAll('/');
});

/**
 * Does what the result page does when it opens: adds a layer, creates its controller and waits for
 * the first results. The layer stays open, so two calls leave two result pages above '/'.
 */
const resultsFor = async (query: string) => {
  const layer = navigator.to('/search');
  const search = new AllSearchController({ layer, query, sortByType: 'default' });
  await search.searchData();
  return search;
};
const names = (search: AllSearchController) => search.searchResults.items?.map(({ name }) => name);

test('only the latest text has suggestions, however late the answers come', async () => {
  vi.useFakeTimers();
  const search = new AllSearchController();
  // Holds back the answer for the first text until the second has its suggestions, so that the
  // older answer comes last. Waiting 1000 ms is well over the controller's pause of 250 ms, so
  // both requests have gone out by then.
  const held = app.backend.holdNext('/api/v1/customer/service/search-suggestion');
  search.type('এসি');
  await vi.advanceTimersByTimeAsync(1000);
  search.type('রান্নাঘর');
  await vi.advanceTimersByTimeAsync(1000);
  const shown = search.suggestions.value?.map(({ name }) => name);
  expect(shown).toContain('রান্নাঘর ডিপ ক্লিনিং');
  held.release();
  await vi.advanceTimersByTimeAsync(1000);
  expect(search.suggestions.value?.map(({ name }) => name)).toEqual(shown);

  // The blank text comes before the pause is over, so it cancels the request for the text before
  // it and also removes the suggestions on display.
  search.type('রান্না');
  search.type(' ');
  await vi.advanceTimersByTimeAsync(1000);
  expect(search.suggestions.value).toBeUndefined();
});

test.each([
  ['', 'কী খুঁজছেন, লিখুন'],
  ['   ', 'কী খুঁজছেন, লিখুন'],
  ['ক'.repeat(255), undefined],
  ['ক'.repeat(256), '২৫৫ অক্ষরের মধ্যে লিখুন'],
])('%j can be searched for, or the customer hears why not', (text, message) => {
  // This controller has no page of its own, so an accepted text opens '/search', and a refused one
  // leaves the address at '/'. The limit itself is tested from both sides: 255 letters pass, 256
  // don't.
  new AllSearchController().submit(text);
  expect(navigator.address.startsWith('/search')).toBe(!message);
  expect(JSON.stringify(snackBarPlace.shown?.content) ?? '').toContain(message ?? '');
});

test('each page of results keeps its own, and a new search on it takes the place of the old', async () => {
  const first = await resultsFor('বাথরুম');
  const found = names(first);
  const second = await resultsFor('এসি');
  expect(names(second)).not.toEqual(found);
  expect(names(first)).toEqual(found);

  second.submit('বাথরুম');
  await vi.waitFor(() => expect(names(second)).toEqual(found));
  // These are '/' and the two result pages. The new search changed the address of the second page
  // instead of opening a fourth.
  expect(navigator.pages).toHaveLength(3);
  second.clear();
  await vi.waitFor(() => expect(names(second)?.length).toBeGreaterThan(found?.length ?? 0));
});

test('a keyboard that writes য় as one letter finds the same', async () => {
  const found = names(await resultsFor('নিয়মিত'));
  expect(found?.length).toBeGreaterThan(0);
  // U+09DF is the single code point for য়, which can also be written as য followed by a nukta.
  // The two look alike, but a plain string comparison finds them different.
  expect(names(await resultsFor('নি\u09DFমিত'))).toEqual(found);
});

test('searches are remembered once, the newest first, until the customer signs out', async () => {
  // The third search is already in the history, so it keeps its place instead of moving to the
  // front, and the empty one isn't stored.
  for (const query of ['এসি সার্ভিস', 'এসি', 'এসি সার্ভিস', '']) await resultsFor(query);
  expect(find(SearchHistory).queries).toEqual(['এসি', 'এসি সার্ভিস']);
  clearSharedData();
  expect(find(SearchHistory).queries).toEqual([]);
});

test('where typing pauses, only whole searches are remembered, and what Enter was pressed for', () => {
  const history = find(SearchHistory);
  const type = (...texts: string[]) => texts.forEach((text) => history.add(text, true));
  // 'রং' is stored, then replaced by 'রং করা', which continues it. The last two texts are each the
  // beginning of the one before, so they count as deleting and are ignored.
  type('রং', 'রং করা', 'রং ক', 'রং');
  expect(history.queries).toEqual(['রং করা']);
  // Emptying the field breaks the link to the text before, so 'রং' is now a new search and not a
  // shortened 'রং করা'.
  type('', 'রং');
  expect(history.queries).toEqual(['রং', 'রং করা']);
  // 'রং ক' is ignored as a shortened text while typing, but stored once it is added without
  // `isTyping`. After that it stays, even when typing goes on to 'রং কত'.
  type('রং করা', 'রং ক');
  history.add('রং ক');
  type('রং', 'রং কত');
  expect(history.queries).toEqual(['রং কত', 'রং ক', 'রং করা']);
  // Adding 'রং কত' without `isTyping` makes it a finished search. The longer text typed later
  // therefore goes in front of it instead of replacing it.
  history.add('রং কত');
  type('', 'রং কত', 'রং কত খরচ');
  expect(history.queries).toEqual(['রং কত খরচ', 'রং কত', 'রং ক', 'রং করা']);
});

test('a search is narrowed for all its pages, and widened again', async () => {
  const search = await resultsFor('');
  const all = search.searchResults.total;
  const { initialMinPrice = 0, initialMaxPrice = 0 } = search.priceRange;
  expect(initialMaxPrice).toBeGreaterThan(initialMinPrice);
  const half = (initialMinPrice + initialMaxPrice) / 2;
  const firstNames = names(search);

  search.applyFilter({ ...search.filter, maxPrice: half, sortBy: 'high_to_low' });
  await vi.waitFor(() => expect(search.searchResults.items?.length).toBeGreaterThan(0));
  const { total } = search.searchResults;
  expect(total).toBeLessThan(all);
  // `total` counts the matches on all pages. Loading to the end must give exactly that many, which
  // fails if later pages are requested without the filter.
  while (search.searchResults.hasMore) await search.searchResults.more();
  expect(search.searchResults.items).toHaveLength(total);

  search.applyFilter({ ...search.filter, ...unfiltered, ...unsorted });
  await vi.waitFor(() => expect(names(search)).toEqual(firstNames));
  expect(search.searchResults.total).toBe(all);
});
