// Serves a fresh build of the app with a stand-in server of its own, on any free port.
import { build, preview } from 'vite';

const folder = process.argv[2] ?? 'dist';
await build({ logLevel: 'error', build: { outDir: folder, emptyOutDir: true } });
const server = await preview({
  logLevel: 'error',
  build: { outDir: folder },
  preview: { host: '127.0.0.1', port: 0 },
});
console.log(server.resolvedUrls?.local[0]);
