/*
 * Checks that each picture path exported by a side's `images.ts` leads to a file in `public`.
 */
import { existsSync } from 'node:fs';

import { expect, test } from 'vitest';

const sides = import.meta.glob<{ Images: Record<string, string> }>('/src/*/images.ts', { eager: true });

test('every picture that a side names is there', () => {
  const named = Object.values(sides).flatMap(({ Images }) => Object.values(Images));
  // A glob that matches nothing would give an empty list, and the check below would then pass
  // without testing anything.
  expect(named.length).toBeGreaterThan(200);
  expect(named.filter((path) => !existsSync(`public${path}`))).toEqual([]);
});
