// This file runs before any packages are installed, so it may import only Node's own modules.
import { spawn } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { createInterface } from 'node:readline';

const [major = 0, minor = 0] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`Morvane needs Node 20.19 or newer; this is ${process.versions.node}.`);
  process.exit(1);
}

/** Time without a response after which npm is stopped, in ms. It would retry for minutes. */
const offlineAfter = 15_000;

/** Installs the packages when they are missing or older than the lock file. */
export async function installPackages() {
  const installed = 'node_modules/.package-lock.json';
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync('package-lock.json').mtimeMs) return;
  console.log('Installing packages …');
  const options = ['ci', '--loglevel=http', '--no-color', '--no-audit', '--no-fund', '--no-progress'];
  const npm = process.env.npm_execpath;
  const stdio = ['inherit', 'inherit', 'pipe'];
  const run = npm
    ? spawn(process.execPath, [npm, ...options], { stdio })
    : spawn('npm', options, { stdio, shell: process.platform === 'win32' });

  // After a SIGTERM, npm would go on for a while and disturb the next start.
  const end = () => run.kill('SIGKILL');
  let isStopped = false;
  const stop = () => {
    isStopped = true;
    end();
  };
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stop);

  const doubt = setTimeout(
    () => console.log('No answer yet. If this goes on, check the network.'),
    offlineAfter,
  );
  let silence;
  createInterface({ input: run.stderr }).on('line', (line) => {
    if (line.startsWith('npm error')) console.error(line);
    if (!line.startsWith('npm http')) return;
    clearTimeout(doubt);
    if (/ failed with E/.test(line)) {
      silence ??= setTimeout(end, offlineAfter);
    } else {
      clearTimeout(silence);
      silence = undefined;
    }
  });

  const status = await new Promise((ended) => run.on('close', ended));
  clearTimeout(doubt);
  clearTimeout(silence);
  for (const signal of ['SIGINT', 'SIGTERM']) process.off(signal, stop);
  if (status === 0) return;
  if (isStopped) process.exit(130);
  console.error(
    `The packages could not be installed.${silence ? ' Check the network, then try again.' : ''}`,
  );
  process.exit(1);
}

/** Returns the URL in an environment variable, if it is set. Ends the process if it isn't valid. */
export function serverIn(setting) {
  const address = process.env[setting];
  if (!address || /^https?:\/\/\w/.test(address)) return address;
  console.error(`${setting} is "${address}", but must begin with https:// or http://`);
  process.exit(1);
}
