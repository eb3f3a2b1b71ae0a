/*
 * Compares pairs of version texts: parts count as numbers, so 3.10 is above 3.9, and unreadable
 * parts as 0.
 */
import { expect, test } from 'vitest';

import { Version } from './version';

test.each([
  ['3.9', '3.9.1', -1],
  ['3.9', '3.10', -1],
  ['3.9', '3.9.0', 0],
  ['3.9', '3.8.9', 1],
  ['3.0.1', '3.x.1', 0],
  ['0.0.0', '', 0],
  ['3.9', undefined, 1],
])('%s compared with %s gives %d', (version, other, order) => {
  expect(Version.parse(version).compareTo(Version.parse(other))).toBe(order);
});
