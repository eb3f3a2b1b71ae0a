import tailwindcss from '@tailwindcss/vite';
import { build, type Plugin, type Rolldown, runnerImport } from 'vite';

/** What opens after the first picture, by the files that import it on demand. */
const next = {
  signIn: ['mode/customer-entry-gate', 'mode/customer-login-screen'],
  customer: [
    'mode/customer-entry-gate',
    'customer/customer-app',
    'customer/feature/bottom-nav/bottom-nav-screen',
  ],
  provider: [
    'mode/provider-entry-gate',
    'provider/provider-app',
    'provider/feature/bottom-nav/bottom-nav-screen',
    'provider/feature/dashboard/dashboard-screen',
  ],
  serviceman: [
    'mode/provider-entry-gate',
    'serviceman/serviceman-app',
    'serviceman/feature/bottom-nav/bottom-nav-screen',
    'serviceman/feature/dashboard/dashboard-screen',
  ],
};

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
  const filesOf = Object.fromEntries(
    Object.entries(next).map(([name, ids]) => [name, filesWith(bundle, ids)]),
  );
  const [result] = [
    await build({
      ...own,
      publicDir: false,
      plugins: [tailwindcss()],
      define: { filesOf: JSON.stringify(filesOf) },
      build: {
        write: false,
        rolldownOptions: { input: 'src/first-picture.ts', output: { format: 'iife' } },
      },
    }),
  ].flat() as Rolldown.RolldownOutput[];
  return result?.output[0].code ?? '';
}

/** The files that hold these modules, and all that those import from the start. */
function filesWith(bundle: Rolldown.OutputBundle, ids: readonly string[]) {
  const files = new Set<string>();
  const add = (name: string) => {
    const file = bundle[name];
    if (file?.type !== 'chunk' || files.has(name)) return;
    files.add(name);
    file.imports.forEach(add);
    for (const style of file.viteMetadata?.importedCss ?? []) files.add(style);
  };
  for (const id of ids) {
    const holder = Object.values(bundle).find(
      (file) => file.type === 'chunk' && file.moduleIds.some((module) => module.endsWith(`/src/${id}.tsx`)),
    );
    if (!holder) throw new Error(`No file holds ${id}`);
    add(holder.fileName);
  }
  return [...files].map((name) => `/${name}`);
}
