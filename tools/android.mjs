// `npm run android`: builds the app and puts it into the Android project, ready for Android Studio.
import { spawnSync } from 'node:child_process';
import { readFileSync, writeFileSync } from 'node:fs';

import { installPackages, serverIn } from './ready.mjs';

const service = serverIn('VITE_SERVICE');
if (!service) {
  console.error("Name the marketplace's server first: VITE_SERVICE=https://… npm run android");
  process.exit(1);
}
const { VITE_FACEBOOK_APP: facebookApp = '', FACEBOOK_TOKEN: facebookToken = '' } = process.env;

await installPackages();
const { build } = await import('vite');
// Not into `dist/`, which `npm start` may be serving: this build sends its requests to the phones' server.
await build({ logLevel: 'warn', build: { outDir: 'android/dist' } });

// Capacitor's tool needs a newer Node than the rest of the project; npm brings one.
const command = [
  '--yes',
  '--package=node@24',
  '--',
  'node',
  'node_modules/@capacitor/cli/bin/capacitor',
  'sync',
  'android',
];
const { status } = spawnSync('npx', command, { stdio: 'inherit', shell: process.platform === 'win32' });
if (status !== 0) process.exit(status ?? 1);

// Gradle reads these settings from the file, since Android Studio doesn't get our environment variables.
const copied = 'android/app/src/main/assets/capacitor.config.json';
const config = JSON.parse(readFileSync(copied, 'utf8'));
config.plugins.Phone = { linkHost: new URL(service).hostname, facebookApp, facebookToken };
if (facebookApp) config.plugins.FirebaseAuthentication.providers.push('facebook.com');
writeFileSync(copied, JSON.stringify(config, null, 2));

console.log(`
Open the folder \`android\` in Android Studio. "Run" puts the app on a phone; "Build > Generate Signed App Bundle"
makes what a store takes.`);
