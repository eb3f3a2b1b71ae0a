/*
 * Checks the exact lookup, the loose search and the table of countries, then how phone numbers are
 * recognised and tidied.
 */
import { expect, test } from 'vitest';

import { countries, findCountry, searchCountries } from './countries';
import { looksLikePhone, phoneText } from './phone-field';

test.each([
  ['BD', 'BD'],
  ['bd', 'BD'],
  ['+880', 'BD'],
  ['bangladesh', 'BD'],
  // Dial codes are compared whole: American Samoa's +1684 comes earlier in the list.
  ['+1', 'CA'],
  ['880', undefined],
])('"%s" names the country %s', (text, code) => {
  expect(findCountry(text)?.code).toBe(code);
});

test.each([
  ['osterr', 'AT'],
  ['বাংলা', 'BD'],
  ['৮৮০', 'BD'],
  ['+966', 'SA'],
  ['saudi', 'SA'],
  ['in', 'IN'],
])('a search for "%s" finds %s', (text, code) => {
  // Checks only that the country is among the results, not its place.
  expect(searchCountries(text).map((country) => country.code)).toContain(code);
});

test('the list is whole', () => {
  // Must be changed together with the table when a row is added or removed.
  expect(countries).toHaveLength(246);
  expect(countries.slice(0, 3).map((country) => country.code)).toEqual(['AF', 'AX', 'AL']);
  expect(countries.every((country) => country.name && /^[A-Z]{3}$/.test(country.iso3Code))).toBe(true);
});

test.each([
  ['', true],
  ['01712-345 678', true],
  ['+৮৮০', true],
  ['0171a', false],
  ['a@b.bd', false],
])('"%s" may be a phone number: %s', (text, is) => {
  expect(looksLikePhone(text)).toBe(is);
});

// The field's own dial code is dropped only when digits follow it: "+880" alone stays, as does a
// number with a foreign code such as "+49".
test.each([
  ['০১৭১২ ৩৪৫৬৭৮x', '01712345678'],
  ['+880 1712-345678', '1712345678'],
  ['+880', '+880'],
  ['+4915112345678', '+4915112345678'],
])('a phone field makes "%s" into %s', (typed, kept) => {
  expect(phoneText(typed, '+880')).toBe(kept);
});
