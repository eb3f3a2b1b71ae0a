/*
 * Runs the browser journeys on four parallel workers after a shared global setup, in a phone-sized
 * window with Bengali locale and Dhaka time.
 */
import { defineConfig } from '@playwright/test';

import { findChromium } from './tools/chromium.mjs';

/**
 * If no path is found, the option is left out and Playwright launches its own browser.
 */
const executablePath = findChromium();

export default defineConfig({
  testDir: 'journeys',
  globalSetup: './journeys/build.ts',
  fullyParallel: true,
  workers: 4,
  // Enough time for a busy computer.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  use: {
    locale: 'bn-BD',
    timezoneId: 'Asia/Dhaka',
    viewport: { width: 390, height: 844 },
    screenshot: 'only-on-failure',
    launchOptions: {
      ...(executablePath ? { executablePath } : {}),
      args: [
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
        '--disable-quic',
      ],
    },
  },
});
