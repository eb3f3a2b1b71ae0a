/*
 * Checks initials for stray spaces, single words, combining signs, joined emoji and blank names.
 */
import { expect, test } from 'vitest';

import { initialsOf } from './initials';

test.each([
  ['  ann  marie lee ', 'AL'],
  ['ann', 'A'],
  ['রিনা আক্তার', 'রিআ'],
  ['👩‍🔧 Émile', '👩‍🔧É'],
  ['  ', ''],
])('%j is shown as %s', (name, initials) => {
  expect(initialsOf(name)).toBe(initials);
});
