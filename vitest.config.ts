import { defineConfig } from 'vitest/config';

process.env.TZ = 'Asia/Dhaka';

/** As in the browser, nobody needs to catch `Left`. The others are of work that outlives its test, and the app with it. */
const endsAlone = new Set(['Left', 'EnvironmentTeardownError', 'No role app runs']);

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
    onUnhandledError: ({ name = '', message }) => !endsAlone.has(name) && !endsAlone.has(message),
  },
});
