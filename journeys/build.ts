import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { build, type Rolldown } from 'vite';

import { weightsOf } from '../tools/weights.mjs';

/** Builds the app for this run only, so that no test uses an old build. */
export default async function buildApp() {
  const outDir = mkdtempSync(join(tmpdir(), 'morvane-'));
  process.env.MORVANE_BUILD = outDir;
  const built = await build({ logLevel: 'error', build: { outDir, emptyOutDir: true } });
  weigh(built as Rolldown.RolldownOutput);
  return () => rmSync(outDir, { recursive: true });
}

/** Fails if a start loads too much JavaScript. One import can cause this, and a fast computer hides it. */
function weigh({ output }: Rolldown.RolldownOutput) {
  const bundle = Object.fromEntries(output.map((file) => [file.fileName, file]));
  const tooHeavy = weightsOf(bundle)
    .filter(({ kilobytes, bar }) => Math.round(kilobytes) > bar)
    .map(
      ({ what, kilobytes, bar }) => `${kilobytes.toFixed(1)} KB of JavaScript ${what}, where ${bar} may be`,
    );
  if (tooHeavy.length > 0) throw new Error(`Too heavy for a cheap phone:\n${tooHeavy.join('\n')}`);
}
