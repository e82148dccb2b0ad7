import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['tests/browser/**/*.test.ts'],
    globalSetup: 'tests/browser/setup.ts',
    // Pictures are drawn by the processor here: two pages at once are enough.
    maxWorkers: 2,
    // Some runs still read a node one frame too early on a busy machine.
    retry: process.env.CI ? 1 : 0,
    testTimeout: 90_000,
    hookTimeout: 60_000,
  },
});
