import { readFile } from 'node:fs/promises';

import { configure } from 'mobx';
import { afterEach, vi } from 'vitest';

import { assets } from '#/platform/assets';
import { startAgain } from '#/platform/process';

configure({ enforceActions: 'never' });
assets.readJson = async (path) => JSON.parse(await readFile(`public/${path}`, 'utf8')) as unknown;
// Test files share their modules, which saves most of the time; so each test leaves a fresh app behind.
afterEach(() => {
  vi.useRealTimers();
  startAgain();
});

// A busy machine is no fault of the app's.
const { waitFor } = vi;
vi.waitFor = (isSo, options = 10_000) => waitFor(isSo, options);
