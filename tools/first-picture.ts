import tailwindcss from '@tailwindcss/vite';
import { build, type Plugin, type Rolldown, runnerImport } from 'vite';

import { filesAhead } from './files-ahead.mjs';

const own = { configFile: false, logLevel: 'error', resolve: { tsconfigPaths: true } } as const;

/**
 * Puts into the built page what shows before any of the app's files is here: the role chooser, drawn by its own component,
 * and the script that decides whether it does.
 */
export const firstPicture: Plugin = {
  name: 'first-picture',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    async handler(html, { bundle = {} }) {
      const { module } = await runnerImport<typeof import('./drawn-chooser')>(
        '/tools/drawn-chooser.tsx',
        own,
      );
      const choosers = (['bn', 'en'] as const).map(
        (language) => `<template id="chooser-${language}">${module.drawChooser(language)}</template>`,
      );
      const parts = [...choosers, `<script>${await buildScript(bundle)}</script>`];
      return html.replace('<div id="app"></div>', (app) => [app, ...parts].join('\n'));
    },
  },
};

async function buildScript(bundle: Rolldown.OutputBundle) {
  const [result] = [
    await build({
      ...own,
      publicDir: false,
      plugins: [tailwindcss()],
      define: { filesOf: JSON.stringify(filesAhead(bundle)) },
      build: {
        write: false,
        rolldownOptions: { input: 'src/first-picture.ts', output: { format: 'iife' } },
      },
    }),
  ].flat() as Rolldown.RolldownOutput[];
  return result?.output[0].code ?? '';
}
