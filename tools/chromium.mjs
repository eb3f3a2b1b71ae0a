import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The browser for tests: a setting first, then what the machine has. Undefined means Playwright's own. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  for (const name of ['chromium-headless-shell', 'chromium', 'google-chrome']) {
    const found = folders.map((folder) => join(folder, name)).find((path) => existsSync(path));
    if (found) return found;
  }
  return undefined;
}
