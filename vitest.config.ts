import { defineConfig } from 'vitest/config';

export default defineConfig({
  // Tests lie outside tsconfig.json, so its rule for class fields is named here again.
  oxc: {
    assumptions: { setPublicClassFields: true },
    typescript: { removeClassFieldsWithoutInitializer: true },
  },
  test: {
    include: ['{src,server,content,tools}/**/*.test.ts'],
    setupFiles: 'src/framework/testGlobals.ts',
    isolate: true,
    // Most test files load the whole game, so compiled modules are kept between runs.
    experimental: { fsModuleCache: true },
    testTimeout: 60_000,
    // Many files start the whole game in `beforeEach`.
    hookTimeout: 60_000,
  },
});
