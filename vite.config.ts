import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';

import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig, type Plugin } from 'vite';

import { standIn } from './backend/plugin.ts';
import app from './package.json' with { type: 'json' };
import { codeSplitting, iconsByFile } from './tools/code-splitting.ts';
import { contentPolicy } from './tools/content-policy.ts';
import { firstPicture } from './tools/first-picture.ts';

// With `MORVANE_SERVER`, this local server forwards requests to the real one instead of answering them.
const server = process.env.MORVANE_SERVER;
const proxy = server
  ? {
      '^/(api|storage|admin|provider/auth)/': { target: server, changeOrigin: true },
      '^/payment([?]|$)': { target: server, changeOrigin: true },
      '^/app/': { target: server, changeOrigin: true, ws: true },
    }
  : undefined;

process.env.VITE_VERSION = app.version;
const tables = ['bn', 'en'].map((language) => readFileSync(`public/assets/language/${language}.json`));
process.env.VITE_TEXTS = createHash('sha256').update(Buffer.concat(tables)).digest('hex').slice(0, 8);

/** Moves the style sheet to the end of the page. In the head, it would delay the logo until it has loaded. */
const styleSheetLast: Plugin = {
  name: 'style-sheet-last',
  transformIndexHtml: {
    order: 'post',
    handler: (html) => html.replace(/( *<link rel="stylesheet".*\n)([^]*)(?=<\/body>)/, '$2$1'),
  },
};

/**
 * Reloads the page after a change of a controller or a text. With hot replacement, a screen would get a new
 * controller without data, or keep the old text.
 */
const reloading: Plugin = {
  name: 'reloading',
  hotUpdate({ file, modules }) {
    const isCode = file.endsWith('.ts') && modules.some(({ type }) => type === 'js');
    if (this.environment.name !== 'client' || !(isCode || /language\/\w+\.json$/.test(file))) return;
    this.environment.hot.send({ type: 'full-reload' });
    return [];
  },
};

// On a busy computer, the bundler would warn about slow plugins.
const checks = { bundlerTimings: false };

export default defineConfig({
  plugins: [
    react(),
    tailwindcss(),
    iconsByFile,
    styleSheetLast,
    reloading,
    firstPicture,
    contentPolicy,
    ...(server ? [] : [standIn()]),
  ],
  resolve: { tsconfigPaths: true },
  // If Vite bundles this package beforehand, it warns about a part that the app doesn't use.
  optimizeDeps: { exclude: ['kysely'] },
  build: {
    chunkSizeWarningLimit: 700,
    // Browsers without module preload load these files only a little later.
    modulePreload: { polyfill: false },
    rolldownOptions: { output: { codeSplitting }, checks },
  },
  worker: { rolldownOptions: { checks } },
  server: { host: '127.0.0.1', port: 4173, proxy },
  preview: { host: '127.0.0.1', port: 4173, proxy },
});
