import { readFile } from 'node:fs/promises';

import { configure } from 'mobx';
import { afterEach, vi } from 'vitest';

import { assets } from '#/platform/assets';
import { setDeviceStorage } from '#/platform/preferences';
import { startAgain } from '#/test-process';

configure({ enforceActions: 'never' });
assets.readJson = async (path) => JSON.parse(await readFile(`public/${path}`, 'utf8')) as unknown;
// Test files share their modules, which saves most of the time. So after each test the app starts anew, on a
// new device.
afterEach(async () => {
  vi.useRealTimers();
  // Lets callbacks that are just running finish with the old app.
  await new Promise(setImmediate);
  setDeviceStorage();
  startAgain();
});

// Waits for up to 10 s, since a busy machine is slow.
const { waitFor } = vi;
vi.waitFor = (isSo, options = 10_000) => waitFor(isSo, options);
