import { defineConfig } from 'vitest/config';

import app from './package.json' with { type: 'json' };

process.env.TZ = 'Asia/Dhaka';
process.env.VITE_VERSION = app.version;

export default defineConfig({
  resolve: { tsconfigPaths: true },
  test: {
    include: ['src/**/*.test.{ts,tsx}', 'backend/**/*.test.ts'],
    setupFiles: ['./src/test-setup.ts'],
    isolate: false,
    // Enough time for a busy computer.
    testTimeout: 30_000,
    expect: { poll: { timeout: 10_000 } },
    environment: 'node',
    // Otherwise Vitest fails if the app writes to the console after the last test.
    disableConsoleIntercept: true,
    // The app throws `Left` where the user has left a page. As in the browser, nothing has to catch it.
    onUnhandledError: ({ name }) => name !== 'Left',
  },
});
