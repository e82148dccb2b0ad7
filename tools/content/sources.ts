/** Finds what a result is made from by following imports, so that no list of sources can go stale. */
import { existsSync, readFileSync, statSync } from 'node:fs';
import { posix } from 'node:path';
import { memoize } from 'es-toolkit';
import { hashOf } from './output';

const IMPORT = /^(?:import|export) (?!type )(?:[^;']*? from )?'([.#][^']*)'/gm;
const aliases: Readonly<Record<string, string>> = JSON.parse(readFileSync('package.json', 'utf8')).imports;

const isFile = (path: string): boolean => existsSync(path) && statSync(path).isFile();

const importsOf = memoize((file: string): string[] =>
  [...readFileSync(file, 'utf8').matchAll(IMPORT)].flatMap(([, name = '']) => {
    const path = posix.normalize(aliases[name] ?? (name.startsWith('#') ? name.slice(1) : `${file}/../${name}`));
    return [path, `${path}.ts`, `${path}.tsx`, `${path}/index.ts`].find(isFile) ?? [];
  }),
);

const hashOfFile = memoize((file: string): string => hashOf(file, readFileSync(file)));

/** The file and all files of the project that it imports, directly or not. Imports outside `within` are not followed. */
export function sourcesOf(entry: string, within = ''): string[] {
  const found = new Set([entry]);
  for (const file of found) {
    for (const imported of importsOf(file)) if (imported.startsWith(within)) found.add(imported);
  }
  return [...found];
}

/** Changes whenever the file or anything that it imports changes. */
export const keyOf = memoize((entry: string): string => hashOf(...sourcesOf(entry).map((file) => hashOfFile(file))));

/** Like `keyOf` for a build step's code, without the content that it works on. */
export const keyOfStep = memoize((name: string): string =>
  hashOf(...sourcesOf(`tools/content/${name}.ts`, 'tools/').map((file) => hashOfFile(file))),
);
