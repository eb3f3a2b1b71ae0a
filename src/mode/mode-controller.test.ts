/*
 * Checks which app opens for a role, and where going back leads.
 */
import { expect, test } from 'vitest';

import { startApp } from '#/test-app';

test('whatever a signed-in serviceman chooses, his own app opens', async () => {
  const { mode } = await startApp({ as: 'serviceman' });
  mode.enterMode('customer');
  expect(mode.entry?.mode).toBe('provider');
});

// `page` sends the first step to the customers' sign-in, keeping `forProvider`. That entry has
// `signIn` set, so the second step clears it.
test('a step back from the page for newcomers leads to the sign-in that opened it, then to the choice of roles', async () => {
  const { mode } = await startApp();
  mode.enterMode('customer', { page: 'join', forProvider: true });
  mode.goBack();
  expect(mode.entry).toMatchObject({ mode: 'customer', intent: { signIn: true, forProvider: true } });
  mode.goBack();
  expect(mode.entered).toBe(false);
});
