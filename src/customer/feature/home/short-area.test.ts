/*
 * Checks the shortened addresses in English and Bengali, with and without a city.
 */
import { expect, test } from 'vitest';

import { startApp } from '#/test-app';

import { shortArea } from './short-area';

// In the second row, "Gulshan 1" loses its number, and "Gulshan Avenue" already starts with
// "Gulshan", so the area isn't added.
test.each([
  ['House 12, Road 5, Dhanmondi, Dhaka, Bangladesh', 'Dhaka 1205', 'House 12, ঢাকা'],
  ['45 Gulshan Avenue, Gulshan 1, Dhaka', undefined, 'Gulshan Avenue'],
  ['221, Baker Street', undefined, '221, Baker Street'],
  ['Gulshan, Bangladesh', 'Gulshan', 'গুলশান'],
  ['Savar, Bangladesh', 'Savar', 'Savar'],
  ['১২/এ, রোড ৫, ধানমন্ডি, ঢাকা, বাংলাদেশ', 'ঢাকা ১২০৫', '১২/এ, ঢাকা'],
  ['ধানমন্ডি, ঢাকা', undefined, 'ধানমন্ডি, ঢাকা'],
  ['Bangladesh', 'Dhaka', ''],
  [undefined, undefined, ''],
])('%s in %s shows as "%s"', async (address, city, line) => {
  await startApp();
  expect(shortArea({ address, city })).toBe(line);
});
