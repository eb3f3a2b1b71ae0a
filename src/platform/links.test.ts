/*
 * Checks which links `safeLink` rewrites and which it refuses.
 */
import { expect, test } from 'vitest';

import { safeLink } from './links';

// Phone numbers keep a leading "+" but lose "*" and "#".
test.each([
  ['tel:+880 1711-000001', 'tel:+8801711000001'],
  ['tel:*21*01711000001#', 'tel:2101711000001'],
  ['javascript:alert(1)', undefined],
  ['not an address', undefined],
])('%s opens %s', (text, opens) => {
  expect(safeLink(text)).toBe(opens);
});
