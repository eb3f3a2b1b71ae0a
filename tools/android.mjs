// `npm run android`: builds the app and puts it into the Android project, ready for Android Studio.
import { spawnSync } from 'node:child_process';

import { installPackages } from './ready.mjs';

installPackages();
const { build } = await import('vite');

if (!process.env.VITE_SERVICE) {
  console.error("Name the marketplace's server first: VITE_SERVICE=https://… npm run android");
  process.exit(1);
}
await build({ logLevel: 'warn' });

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
if (status === 0)
  console.log('\nOpen the folder `android` in Android Studio, or run `gradlew assembleRelease` there.');
process.exit(status ?? 1);
