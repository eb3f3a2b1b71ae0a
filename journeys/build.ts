import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { build } from 'vite';

/** So that nobody tests yesterday's app; each run has a build of its own. */
export default async function buildApp() {
  const outDir = mkdtempSync(join(tmpdir(), 'morvane-'));
  process.env.MORVANE_BUILD = outDir;
  await build({ logLevel: 'error', build: { outDir, emptyOutDir: true } });
  return () => rmSync(outDir, { recursive: true });
}
