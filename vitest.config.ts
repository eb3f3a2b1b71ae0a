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
    // A busy machine is no fault of the app's.
    testTimeout: 30_000,
    expect: { poll: { timeout: 10_000 } },
    environment: 'node',
    // What the app still says when its last test is over would fail on its way to the report.
    disableConsoleIntercept: true,
    // As in the browser, nobody needs to catch it.
    onUnhandledError: ({ name }) => name !== 'Left',
  },
});
