import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['tests/browser/**/*.test.ts'],
    globalSetup: 'tests/browser/setup.ts',
    // A page that fills no pixels keeps about one core busy; the rest is for the server and the runs themselves.
    maxWorkers: '50%',
    // Only a test that hangs may reach these, however busy the machine is.
    testTimeout: 20 * 60_000,
    hookTimeout: 5 * 60_000,
  },
});
