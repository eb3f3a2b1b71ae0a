/*
 * Checks that initials come from the first and last word and keep whole graphemes, with
 * `Intl.Segmenter` as well as with the regular expression that replaces it.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { initialsOf } from './initials';

afterEach(() => void vi.unstubAllGlobals());

test.each([
  ['  ann  marie lee ', 'AL'],
  ['ann', 'A'],
  ['রিনা আক্তার', 'রিআ'],
  ['👩‍🔧 Émile', '👩‍🔧É'],
  ['  ', ''],
])('%j is shown as %s', (name, initials) => {
  expect(initialsOf(name)).toBe(initials);
});

test('a browser that knows no graphemes keeps the signs of a letter', () => {
  vi.stubGlobal('Intl', {});
  expect(initialsOf('রিনা আক্তার')).toBe('রিআ');
});
