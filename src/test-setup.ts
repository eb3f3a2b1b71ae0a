import { readFile } from 'node:fs/promises';

import { configure } from 'mobx';
import { afterEach, vi } from 'vitest';

import { assets } from '#/platform/assets';
import { setDeviceStorage } from '#/platform/preferences';
import { startAgain } from '#/test-process';

configure({ enforceActions: 'never' });
assets.readJson = async (path) => JSON.parse(await readFile(`public/${path}`, 'utf8')) as unknown;
// Test files share their modules to save time, so after each test the app restarts with empty storage.
afterEach(async () => {
  vi.useRealTimers();
  // Lets pending callbacks finish before the app restarts.
  await new Promise(setImmediate);
  setDeviceStorage();
  startAgain();
});

// `vi.waitFor` waits for up to 10 s by default, since a busy machine is slow.
const { waitFor } = vi;
vi.waitFor = (isSo, options = 10_000) => waitFor(isSo, options);
