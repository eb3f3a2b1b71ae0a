import tailwindcss from '@tailwindcss/vite';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vite';

import { standIn } from './backend/plugin.ts';

// With a real server named, the local one passes its requests on instead of answering them.
const server = process.env.MORVANE_SERVER;
const proxy = server
  ? {
      '^/(api|storage|admin|provider/auth)/': { target: server, changeOrigin: true },
      '^/payment([?]|$)': { target: server, changeOrigin: true },
      '^/app/': { target: server, changeOrigin: true, ws: true },
    }
  : undefined;

export default defineConfig({
  plugins: [react(), tailwindcss(), ...(server ? [] : [standIn()])],
  resolve: { tsconfigPaths: true },
  // Bundled beforehand it prints a warning about a part of it that nobody uses.
  optimizeDeps: { exclude: ['kysely'] },
  build: { chunkSizeWarningLimit: 700 },
  server: { host: '127.0.0.1', port: 4173, proxy },
  preview: { host: '127.0.0.1', port: 4173, proxy },
});
