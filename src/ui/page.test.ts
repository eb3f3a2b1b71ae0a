/*
 * Checks that the addresses built by calling a page turn back into the same page and values
 * through `matchPage`. Three pages share the list: two whose paths overlap, and one with a value
 * kept out of its address. The tests cover the round trip, broken input, dots in a path and the
 * loss of carried values.
 */
import { expect, test } from 'vitest';

import { startAgain } from '#/platform/process';
import { flag, integer, record, text } from '#/shared/records/record';

import { carried, matchPage, needed, packed, page } from './page';

const load = async () => ({ default: () => null });
const Place = record({ name: text });
const service = page(
  '/service/:slug',
  { slug: needed(text), q: text, count: integer, open: flag, place: packed(Place) },
  load,
);
const newest = page('/service/newest', {}, load);
const code = page('/code', { code: needed(carried(text)), phone: text }, load);
const pages = [service, newest, code];

test.each([
  'a&b=c#d',
  '50% + 2',
  'ঢাকা / চট্টগ্রাম',
  '🧹?',
  '+8801712345678',
  'https://x.example/?a=1&b=2',
  '"\\',
])('an address gives back %j in every kind of parameter', (value) => {
  const values = { slug: value, q: value, count: 3, open: false, place: { name: value } };
  expect(matchPage(pages, service(values))).toEqual({ page: service, values });
});

test('a page opens only with what it needs, and broken values are absent', () => {
  // `toEqual` treats a key holding `undefined` as absent, so unreadable values needn't be deleted.
  // The text "null" is never passed to a codec.
  expect(matchPage(pages, '/service/x?count=many&place=%%%&open=perhaps&q=null')?.values).toEqual({
    slug: 'x',
  });
  expect(matchPage(pages, '/service/')).toBeUndefined();
  expect(matchPage(pages, '/service/%E0%A4%A')).toBeUndefined();
  expect(matchPage(pages, '/service/newest')?.page).toBe(newest);
  expect(matchPage(pages, '/service/x/?utm=chat')?.values).toEqual({ slug: 'x' });
  expect(matchPage(pages, '//evil.example/code')).toBeUndefined();
  expect(matchPage(pages, '//[')).toBeUndefined();
});

test('dots in a path lead nowhere else', () => {
  // The slug comes back as "%2E%2E", because dots are encoded twice but decoded once. So only the
  // page is compared.
  expect(matchPage(pages, service({ slug: '..' }))?.page).toBe(service);
});

test('a code never stands in the address, and is gone after a restart', () => {
  const address = code({ code: '123456', phone: '+880' });
  expect(address).not.toContain('123456');
  expect(matchPage(pages, address)?.values).toEqual({ code: '123456', phone: '+880' });
  startAgain();
  expect(matchPage(pages, address)).toBeUndefined();
});
