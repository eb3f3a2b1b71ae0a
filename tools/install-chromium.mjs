import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';

import { chromium } from '@playwright/test';

import { findChromium, findProgram } from './chromium.mjs';

// Debian's packages by program. One journey needs a full browser in a window, to press its Back button.
const debian = {
  'chromium-headless-shell': 'chromium-headless-shell',
  chromium: 'chromium',
  Xvfb: 'xvfb',
  xdotool: 'xdotool',
};

/** @param {string} command @param {string[]} args */
const run = (command, args) =>
  spawnSync(command, args, { stdio: ['ignore', 'ignore', 'pipe'], encoding: 'utf8' });

/**
 * Installs missing programs, if the system is Debian and the user is root.
 * @param {Record<string, string>} packages Debian's package for each program.
 */
export function installPrograms(packages) {
  const missing = Object.keys(packages).filter((program) => !findProgram(program));
  if (missing.length === 0 || process.getuid?.() !== 0 || run('apt-get', ['--version']).status !== 0) return;
  const names = missing.map((program) => packages[program] ?? program);
  console.log(`Installing ${names.join(', ')} …`);
  run('apt-get', ['update']);
  run('apt-get', ['install', '-y', '--no-install-recommends', ...names]);
}

/** Installs the programs that the journeys need, if they are missing. */
export function installChromium() {
  installPrograms(debian);
  if (findChromium() || existsSync(chromium.executablePath())) return;
  const own = run(process.execPath, ['node_modules/@playwright/test/cli.js', 'install', 'chromium']);
  if (own.status === 0) return;
  console.error('No Chromium could be installed. Install one, or name yours in the setting CHROMIUM.');
  process.exit(1);
}
