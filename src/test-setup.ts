import { readFile } from 'node:fs/promises';

import { configure } from 'mobx';
import { afterEach, vi } from 'vitest';

import { assets } from '#/platform/assets';

configure({ enforceActions: 'never' });
assets.readJson = async (path) => JSON.parse(await readFile(`public/${path}`, 'utf8')) as unknown;
afterEach(() => {
  vi.useRealTimers();
});
