import { build } from 'vite';

/** So that nobody tests yesterday's app. */
export default async function buildApp() {
  await build({ logLevel: 'error' });
}
