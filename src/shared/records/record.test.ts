/*
 * Checks that the readers turn loosely typed JSON into clean values, and that records write them
 * back under the server's keys. `Cart` mixes renamed, read-only, nested and listed fields, and
 * serves both the round trip and the inputs that aren't records. The other tests call single
 * readers, or build a small record of their own.
 */
import { expect, test } from 'vitest';

import { amount, as, flag, integer, many, type Of, one, readOnly, record, text, under } from './record';

const Service = record({ name: text, minPrice: amount });
const Cart = record({
  id: text,
  serviceId: text,
  quantity: integer,
  total: as('total_cost', amount),
  remaining: readOnly(integer),
  active: flag,
  service: one(Service),
  variants: many(Service),
});

test('a record bears what servers really send', () => {
  const cart: Of<typeof Cart> = Cart.fromJson({
    id: 7,
    service_id: 'null',
    quantity: '3',
    total_cost: '120.50',
    remaining: 2,
    active: '1',
    service: { name: null, min_price: {} },
    variants: [{ name: 'ছোট' }, 'nonsense', null, { name: 'বড়', min_price: '9' }],
  });
  // `serviceId` is missing because the text "null" counts as absent. The unreadable `min_price` is
  // dropped, yet `service` stays as an empty record. From `variants`, "nonsense" and null
  // disappear, as neither is an object.
  expect(cart).toEqual({
    id: '7',
    quantity: 3,
    total: 120.5,
    remaining: 2,
    active: true,
    service: {},
    variants: [{ name: 'ছোট' }, { name: 'বড়', minPrice: 9 }],
  });
  // Writing isn't an exact inverse: `remaining` is read-only and left out, and the id 7 goes back
  // as the text "7".
  expect(Cart.toJson(cart)).toEqual({
    id: '7',
    quantity: 3,
    total_cost: 120.5,
    active: true,
    service: {},
    variants: [{ name: 'ছোট' }, { name: 'বড়', min_price: 9 }],
  });
});

test('no text turns around what stands behind it', () => {
  // U+202E makes the characters after it run from right to left, so this name would be displayed
  // as "photokpa.jpg".
  expect(text.read('photo\u202Egpj.apk')).toBe('photogpj.apk');
});

test('a whole record writes all its keys', () => {
  const Place = record({ zipCode: text, lat: amount, mine: readOnly(text) }, { whole: true });
  // `mine` doesn't even become null, because read-only fields are skipped before `whole` is
  // considered.
  expect(Place.toJson({ lat: 23.7 })).toEqual({ zip_code: null, lat: 23.7 });
});

test.each([null, 'text', 4, []])('%j instead of a record gives one without values', (json) => {
  expect(Cart.fromJson(json)).toEqual({});
  // `read` reports undefined where `fromJson` falls back to an empty record. That difference lets
  // `many` drop bad elements.
  expect(one(Cart).read(json)).toBeUndefined();
});

test.each([undefined, null, '', [], {}, { data: null }])('%j is a list without anything', (json) => {
  expect(many(text).read(json)).toEqual([]);
  expect(under('data', many(text))(json)).toEqual([]);
});

test('a list stands alone or under "data", and nonsense is none', () => {
  for (const read of [many(text).read, under('data', many(text))]) {
    // "nonsense" gives undefined rather than an empty list, so callers can tell a malformed answer
    // from an empty one.
    expect([['x'], { data: ['x'] }, 'nonsense'].map((json) => read(json))).toEqual([['x'], ['x'], undefined]);
  }
});

test('only what says yes or no is a flag', () => {
  expect(['1', 1, 'TRUE', true].map(flag.read)).toEqual([true, true, true, true]);
  expect(['0', 0, 'false', false].map(flag.read)).toEqual([false, false, false, false]);
  // "constructor" would find an inherited member if the flags were looked up in a plain object.
  expect(['', 'maybe', 'constructor', [], {}].map(flag.read)).toEqual(Array(5).fill(undefined));
});
