import { readFileSync } from 'node:fs';
import { defineConfig } from 'vitest/config';
import { filesBelow } from './tools/content/output.ts';

const tests = ['src', 'server', 'content', 'tools']
  .flatMap((folder) => filesBelow(folder).map((file) => `${folder}/${file}`))
  .filter((file) => file.endsWith('.test.ts'));

/** They take a minute, so they have to begin first. */
const longest = ['server/simulation/playThrough.test.ts', 'tools/recipes.test.ts'];

/**
 * Loading modules takes longer than most tests, so the files of one process share them, those that play the whole game
 * and the others apart. Alone are the longest ones, those that replace a module, which must not be loaded yet, and those
 * of the 3D world, which lives on in its modules. Vitest starts the projects in the order of their names.
 */
function projectOf(file: string): 'alone' | 'game' | 'parts' {
  const text = readFileSync(file, 'utf8');
  if (text.includes('/testClient')) return 'game';
  return longest.includes(file) || /\bvi\.mock\(|\/test(D3|Ctrl|Huds|Field)'/.test(text) ? 'alone' : 'parts';
}

const project = (name: ReturnType<typeof projectOf>) => ({
  extends: true as const,
  test: { name, include: tests.filter((file) => projectOf(file) === name), isolate: name === 'alone' },
});

export default defineConfig({
  // Tests lie outside tsconfig.json, so its rule for class fields is named here again.
  oxc: {
    assumptions: { setPublicClassFields: true },
    typescript: { removeClassFieldsWithoutInitializer: true },
  },
  test: {
    setupFiles: 'src/framework/testGlobals.ts',
    projects: [project('alone'), project('game'), project('parts')],
    // Most test files load the whole game, so compiled modules are kept between runs.
    experimental: { fsModuleCache: true },
    testTimeout: 60_000,
    // Many files start the whole game in `beforeEach`.
    hookTimeout: 60_000,
  },
});
