import { readFileSync } from 'node:fs';
import { groupBy } from 'es-toolkit';
import { defineConfig } from 'vitest/config';
import { filesBelow } from './tools/content/output.ts';

const tests = ['src', 'server', 'content', 'tools']
  .flatMap((folder) => filesBelow(folder).map((file) => `${folder}/${file}`))
  .filter((file) => file.endsWith('.test.ts'));

/** These take longer than all others, so they have to begin first. */
const longest = [
  'server/simulation/playThrough.test.ts',
  'server/simulation/awkwardPlay.test.ts',
  'tools/recipes.test.ts',
];

/** Vitest starts the projects in the order of their names. */
type Project = 'first' | 'game' | 'lone' | 'parts';

/**
 * Loading modules takes longer than most tests, so most files share those of their process: in one project those that
 * play the whole game, in another those of its parts. A file is alone if it replaces a module, which must not be loaded
 * yet, or if it opens the 3D world or replaces the loader's files, which live on in their modules.
 */
function projectOf(file: string): Project {
  const text = readFileSync(file, 'utf8');
  if (longest.includes(file)) return 'first';
  if (/\/test(Client|OpenPages)'/.test(text)) return 'game';
  return /\bvi\.mock\(|\bopenAssets\(|\/test(D3|Ctrl|Huds|Field|Film)'/.test(text) ? 'lone' : 'parts';
}

const files = groupBy(tests, projectOf);

const project = (name: Project, isolate: boolean) => ({
  extends: true as const,
  test: { name, isolate, include: files[name] },
});

export default defineConfig({
  // Tests lie outside tsconfig.json, so its rule for class fields is named here again.
  oxc: {
    assumptions: { setPublicClassFields: true },
    typescript: { removeClassFieldsWithoutInitializer: true },
  },
  test: {
    setupFiles: 'src/framework/testGlobals.ts',
    projects: [project('first', true), project('game', false), project('lone', true), project('parts', false)],
    // Most test files load the whole game, so compiled modules are kept between runs.
    experimental: { fsModuleCache: true },
    // Only a test that hangs may reach these, however busy the machine is.
    testTimeout: 10 * 60_000,
    hookTimeout: 10 * 60_000,
  },
});
