import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** @param {string} name */
export function findProgram(name) {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return folders.map((folder) => join(folder, name)).find((path) => existsSync(path));
}

/**
 * Returns the path of the browser for tests, from `CHROMIUM` or the PATH. Undefined means Playwright's own.
 */
export function findChromium() {
  const names = ['chromium-headless-shell', 'chromium', 'google-chrome'];
  return process.env.CHROMIUM ?? names.map(findProgram).find(Boolean);
}
