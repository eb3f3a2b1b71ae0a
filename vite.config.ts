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

// With a real server named, the local one passes its requests on instead of answering them.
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

/** At its usual place in the head it would keep the logo from showing until it is here. */
const styleSheetLast: Plugin = {
  name: 'style-sheet-last',
  transformIndexHtml: {
    order: 'post',
    handler: (html) => html.replace(/( *<link rel="stylesheet".*\n)([^]*)(?=<\/body>)/, '$2$1'),
  },
};

/**
 * A changed screen is exchanged in place. After a changed controller or text the page loads again: otherwise its screen would
 * get a new controller, for which nothing was loaded, and keep the old text.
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

// A busy computer would be told that plugins are slow.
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
  // Bundled beforehand it prints a warning about a part of it that nobody uses.
  optimizeDeps: { exclude: ['kysely'] },
  build: {
    chunkSizeWarningLimit: 700,
    // Older browsers just fetch a little later.
    modulePreload: { polyfill: false },
    rolldownOptions: { output: { codeSplitting }, checks },
  },
  worker: { rolldownOptions: { checks } },
  server: { host: '127.0.0.1', port: 4173, proxy },
  preview: { host: '127.0.0.1', port: 4173, proxy },
});
