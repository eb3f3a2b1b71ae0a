/*
 * Checks that a retry clears the failure and sets `loading` before its promise settles, and that
 * an undefined answer counts as failure.
 */
import { expect, test } from 'vitest';

import { Load } from './load';

test('another try after a failure shows that it runs', async () => {
  const load = new Load<string>();
  await load.from(() => Promise.resolve(undefined));
  expect(load.failed).toBe(true);
  const again = load.retry();
  expect(load).toMatchObject({ failed: false, loading: true });
  await again;
  expect(load).toMatchObject({ failed: true, loading: false });
});
