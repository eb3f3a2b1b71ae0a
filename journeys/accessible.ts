import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

import type { Page } from '@playwright/test';

// By its path: its types are for those who write rules.
const source = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8');

interface Axe {
  run(options: object): Promise<{
    violations: { id: string; nodes: { target: string[]; failureSummary: string }[] }[];
  }>;
}

/** What a checker finds that would keep somebody from using what shows now, in the light and in the dark look. */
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
    // Only colours differ there, and they take a moment.
    dataset.theme = look === 'dark' ? 'light' : 'dark';
    await new Promise((done) => setTimeout(done, 50));
    await search({ runOnly: ['color-contrast'] });
    dataset.theme = look;
    return found;
  });
}
