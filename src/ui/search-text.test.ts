/*
 * Checks that both spellings of a Bengali letter give the same search results.
 */
import { expect, test } from 'vitest';

import { searchCountries } from './countries';
import { plain, searchText } from './search-text';

/**
 * Unicode excludes U+09DF from composition, so NFC also yields the two-character form.
 */
const [oneLetter, two] = ['\u09DF', '\u09AF\u09BC'];

test('a letter that keyboards write in two ways is one to every search', () => {
  expect(searchText(` সম${oneLetter} `)).toBe(`সম${two}`);
  expect(plain(`বিম${oneLetter}`)).toBe(plain(`বিম${two}`));
  for (const letter of [oneLetter, two])
    expect(searchCountries(`মাল${letter}েশি`).map(({ code }) => code)).toContain('MY');
});
