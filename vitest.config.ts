import { defineConfig } from 'vitest/config';

process.env.TZ = 'Asia/Dhaka';

export default defineConfig({
  resolve: { tsconfigPaths: true },
  test: {
    include: ['src/**/*.test.{ts,tsx}', 'backend/**/*.test.ts'],
    setupFiles: ['./src/test-setup.ts'],
    isolate: false,
    environment: 'node',
  },
});
