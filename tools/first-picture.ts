import tailwindcss from '@tailwindcss/vite';
import { build, type Plugin, type Rolldown, runnerImport } from 'vite';

import { filesAhead } from './files-ahead.mjs';

const own = { configFile: false, logLevel: 'error', resolve: { tsconfigPaths: true } } as const;

/**
 * Adds to the built HTML what shows before the app has loaded: the role chooser, the page that asks new
 * customers for their place, and the script that chooses between them.
 */
export const firstPicture: Plugin = {
  name: 'first-picture',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    async handler(html, { bundle = {} }) {
      const { module } = await runnerImport<typeof import('./drawn-pages')>('/tools/drawn-pages.tsx', own);
      const pages = (['bn', 'en'] as const).flatMap((language) => [
        `<template id="chooser-${language}">${module.drawChooser(language)}</template>`,
        `<template id="place-${language}">${module.drawPlaceQuestion(language)}</template>`,
      ]);
      const parts = [...pages, `<script>${await buildScript(bundle)}</script>`];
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
