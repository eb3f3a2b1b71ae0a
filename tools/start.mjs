// `npm start` builds and serves the app with its stand-in server; `npm run dev` does the same with hot reload.
import { installPackages, serverIn } from './ready.mjs';

const service = serverIn('MORVANE_SERVER');
await installPackages();
const { build, createServer, preview } = await import('vite');

const hot = process.argv.includes('--dev');
let server;
if (hot) {
  server = await createServer();
  await server.listen();
} else {
  await build({ logLevel: 'warn' });
  server = await preview({ logLevel: 'warn' });
}

const address = server.resolvedUrls?.local[0] ?? '';
console.log(`\n  Morvane runs at ${address}\n`);
if (service) {
  console.log(`  Its server is ${service}\n`);
} else {
  const standIn = server.config.plugins.find((plugin) => plugin.name === 'stand-in');
  console.log('  Sign in as          phone          password');
  for (const { role, phone, password } of standIn.api.sampleLogins) {
    console.log(`  ${role.padEnd(18)}  ${phone.padEnd(13)}  ${password}`);
  }
  console.log(`\n  Codes, notices and more of the stand-in server: ${address}stand-in\n`);
}

const stop = () => process.exit(0);
process.on('SIGINT', stop);
process.on('SIGTERM', stop);
// A signal to npm ends only npm's shell. This process has to notice by itself that its parent is gone.
const parent = process.ppid;
setInterval(() => process.ppid !== parent && stop(), 1000).unref();
