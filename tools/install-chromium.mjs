import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';

import { chromium } from '@playwright/test';

import { findChromium, findProgram } from './chromium.mjs';

// The journeys want the small browser; one of them presses the Back button of a whole one, in a window.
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
 * Brings programs that the machine lacks, where it lets us.
 * @param {Record<string, string>} packages Debian's, by the program that each brings.
 */
export function installPrograms(packages) {
  const missing = Object.keys(packages).filter((program) => !findProgram(program));
  if (missing.length === 0 || process.getuid?.() !== 0 || run('apt-get', ['--version']).status !== 0) return;
  const names = missing.map((program) => packages[program] ?? program);
  console.log(`Installing ${names.join(', ')} …`);
  run('apt-get', ['update']);
  run('apt-get', ['install', '-y', '--no-install-recommends', ...names]);
}

/** Brings what the journeys need and the machine lacks. */
export function installChromium() {
  installPrograms(debian);
  if (findChromium() || existsSync(chromium.executablePath())) return;
  const own = run(process.execPath, ['node_modules/@playwright/test/cli.js', 'install', 'chromium']);
  if (own.status === 0) return;
  console.error('No Chromium could be installed. Install one, or name yours in the setting CHROMIUM.');
  process.exit(1);
}
