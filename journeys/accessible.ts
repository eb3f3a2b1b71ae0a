import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

import type { Page } from '@playwright/test';

// The script is read as a file, since the types of axe-core are only for people who write rules.
const source = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

interface Axe {
  run(options: object): Promise<{
    violations: { id: string; nodes: { target: string[]; failureSummary: string }[] }[];
  }>;
}

/** Returns the accessibility problems of the current page, in the light and in the dark theme. */
export async function barriers(page: Page): Promise<string[]> {
  if (!(await page.evaluate(() => 'axe' in globalThis))) await page.evaluate(source);
  return page.evaluate(async () => {
    const { axe } = globalThis as unknown as { axe: Axe };
    const { dataset } = document.documentElement;
    const look = dataset.theme;
    const found: string[] = [];
    const search = async (rules: object) => {
      const { violations } = await axe.run({ resultTypes: ['violations'], ...rules });
      for (const { id, nodes } of violations)
        for (const { target, failureSummary } of nodes)
          found.push(`${dataset.theme}, ${id}: ${target.join(' ')}\n${failureSummary}`);
    };
    await search({});
    // In the other theme, only the colours are different. Those of buttons would fade for 150 ms.
    dataset.theme = look === 'dark' ? 'light' : 'dark';
    await new Promise((done) => setTimeout(done, 50));
    for (const fading of document.getAnimations()) if (fading instanceof CSSTransition) fading.finish();
    await search({ runOnly: ['color-contrast'] });
    dataset.theme = look;
    return found;
  });
}
