import { readFileSync } from 'node:fs';
import { defineConfig } from 'vitest/config';
import { filesBelow } from './tools/content/output.ts';

const tests = ['src', 'server', 'content', 'tools']
  .flatMap((folder) => filesBelow(folder).map((file) => `${folder}/${file}`))
  .filter((file) => file.endsWith('.test.ts'));

/** Tests of the whole game. Loading it takes longer than most of them, so those of one process share it. */
const isOfGame = (file: string): boolean => readFileSync(file, 'utf8').includes('/testClient');

export default defineConfig({
  // Tests lie outside tsconfig.json, so its rule for class fields is named here again.
  oxc: {
    assumptions: { setPublicClassFields: true },
    typescript: { removeClassFieldsWithoutInitializer: true },
  },
  test: {
    setupFiles: 'src/framework/testGlobals.ts',
    projects: [
      { extends: true, test: { name: 'game', include: tests.filter(isOfGame), isolate: false } },
      { extends: true, test: { name: 'parts', include: tests.filter((file) => !isOfGame(file)) } },
    ],
    // Most test files load the whole game, so compiled modules are kept between runs.
    experimental: { fsModuleCache: true },
    testTimeout: 60_000,
    // Many files start the whole game in `beforeEach`.
    hookTimeout: 60_000,
  },
});
