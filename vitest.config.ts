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
    testTimeout: 60_000,
  },
});
