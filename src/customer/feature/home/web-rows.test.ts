/*
 * Checks which sections `webRows` puts side by side. Rows are compared as text, first for the
 * whole page with all features on, then for the four cards when a feature or a list is missing.
 */
import { expect, test } from 'vitest';

import { webRows, type WebSection } from './web-rows';

const all = { directBooking: true, bidding: true, rebooking: true };
/**
 * Joins each row's names: `shown(all, 'nearby')` has `explore` where `shown(all)` has `nearby +
 * explore`.
 */
const shown = (flags: object, ...empty: WebSection[]) =>
  webRows({ ...flags, empty: new Set(empty) }).map((row) => row.join(' + '));

test('home has its rows in order', () => {
  expect(shown(all)).toEqual([
    'categories',
    'advertisements + popular',
    'nearby + explore',
    'rebooking',
    'campaigns',
    'recommended',
    'post + providers',
    'trending',
    'recent',
    'featured',
    'all',
  ]);
});

// Each case has a name, the flags, the empty sections and the rows expected. Empty `providers`
// also removes `explore`, so only `post` is left in that case.
test.each<[string, object, WebSection[], string[]]>([
  ['providers can’t be booked', { ...all, directBooking: false }, [], ['post']],
  ['nobody may post', { ...all, bidding: false }, [], ['nearby + explore', 'providers']],
  ['neither is possible', { rebooking: true }, [], []],
  ['nobody is near', all, ['nearby'], ['explore', 'post + providers']],
  ['there are no providers', all, ['nearby', 'providers'], ['post']],
  ['nothing is recommended', all, ['recommended'], ['nearby + explore', 'post + providers']],
])('a card has the whole row when its neighbour is missing: %s', (_, flags, empty, rows) => {
  // Keeps only rows with one of these cards, so the cases needn't repeat the rest of the page.
  const of = /nearby|explore|post|providers/;
  expect(shown(flags, ...empty).filter((row) => of.test(row))).toEqual(rows);
});
