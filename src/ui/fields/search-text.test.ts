/*
 * Checks that typed queries match names despite differences in encoding, spacing, digits and case,
 * and that a match is cut out only at whole drawn letters.
 */
import { expect, test } from 'vitest';

import { searchCountries } from './countries';
import { isFoundIn, plain, searchText, splitAtTyped } from './search-text';

/**
 * Unicode excludes U+09DF from composition, so NFC also yields the pair: `two` is what
 * `searchText` returns for either spelling.
 */
const [oneLetter, two] = ['\u09DF', '\u09AF\u09BC'];

test('a letter that keyboards write in two ways is one to every search', () => {
  expect(searchText(` সম${oneLetter} `)).toBe(`সম${two}`);
  expect(plain(`বিম${oneLetter}`)).toBe(plain(`বিম${two}`));
  for (const letter of [oneLetter, two])
    expect(searchCountries(`মাল${letter}েশি`).map(({ code }) => code)).toContain('MY');
});

test('two blanks between words are one to every search', () => {
  expect(searchText('deep  cleaning')).toBe('deep cleaning');
  // `isFoundIn` merges blanks in the query only, not in the name.
  expect(isFoundIn('deep  cleaning', 'Full home deep cleaning')).toBe(true);
});

test('a house number is found in the digits of either language', () => {
  expect(isFoundIn('35', 'বাড়ি ৩৫, সড়ক ১১')).toBe(true);
  expect(isFoundIn('৩৫', 'House 35')).toBe(true);
});

// Pieces are before, match and rest. "যান" begins inside the joined "ফ্যা", so the match reaches
// back to "ফ".
test.each([
  ['ফ্যান মেরামত', 'ফ', ['', 'ফ্যা', 'ন মেরামত']],
  ['সিলিং ফ্যান', 'যান', ['সিলিং ', 'ফ্যান', '']],
  ['AC repair', 'ac', ['', 'AC', ' repair']],
  ['AC repair', 'fan', ['AC repair', '', '']],
])('of %s, %s is drawn apart without breaking a letter', (name, typed, pieces) => {
  expect(splitAtTyped(name, typed)).toEqual(pieces);
});
