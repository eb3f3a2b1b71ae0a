import { readFile } from 'node:fs/promises';

import { configure } from 'mobx';
import { afterEach, vi } from 'vitest';

import { assets } from '#/platform/assets';
import { setDeviceStorage } from '#/platform/preferences';
import { startAgain } from '#/test-process';

configure({ enforceActions: 'never' });
assets.readJson = async (path) => JSON.parse(await readFile(`public/${path}`, 'utf8')) as unknown;
// Test files share their modules, which saves most of the time; so each test leaves a fresh app behind, on a fresh device.
afterEach(async () => {
  vi.useRealTimers();
  // What goes on in this very moment still finds its app.
  await new Promise(setImmediate);
  setDeviceStorage();
  startAgain();
});

// A busy machine is no fault of the app's.
const { waitFor } = vi;
vi.waitFor = (isSo, options = 10_000) => waitFor(isSo, options);
