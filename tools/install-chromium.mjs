import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';

import { chromium } from '@playwright/test';

import { findChromium } from './chromium.mjs';

const run = (command, args) =>
  spawnSync(command, args, { stdio: ['ignore', 'ignore', 'pipe'], encoding: 'utf8' });

/** Brings a Chromium when the machine has none. */
export function installChromium() {
  if (findChromium() || existsSync(chromium.executablePath())) return;
  console.log('Installing Chromium for the tests …');
  if (process.getuid?.() === 0 && run('apt-get', ['--version']).status === 0) {
    run('apt-get', ['update']);
    run('apt-get', ['install', '-y', '--no-install-recommends', 'chromium-headless-shell']);
    if (findChromium()) return;
  }
  const own = run(process.execPath, ['node_modules/@playwright/test/cli.js', 'install', 'chromium']);
  if (own.status !== 0) {
    console.error('No Chromium could be installed. Install one, or name yours in the setting CHROMIUM.');
    process.exit(1);
  }
}
