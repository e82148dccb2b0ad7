/*
 * Compares two pages of documentation with the names in the project, in opposite directions: one
 * page must mention everything that exists, the other may mention only what exists. Both work on
 * whole words, so a name inside a longer one doesn't count.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { filesBelow } from './content/output';

/** Serves all features. */
const SHARED = 'Common';

test('docs/features.md lists every feature', () => {
  const page = readFileSync('docs/features.md', 'utf8');
  const named = new Set(page.match(/\w+/g));
  const features = readdirSync('src/Bus').filter((name) => name !== SHARED);
  const messages = readdirSync('proto').map((name) => name.replace('.proto', ''));
  expect([...features, ...messages].filter((name) => !named.has(name))).toEqual([]);
});

test('docs/shared-code.md names only code that exists', () => {
  const files = ['src', 'server', 'content'].flatMap((folder) => filesBelow(folder).map((file) => `${folder}/${file}`));
  const sources = files.filter((file) => /\.tsx?$/.test(file)).map((file) => readFileSync(file, 'utf8'));
  // Words from file paths count too, as do those in comments and strings of the sources.
  const known = new Set([...files, ...sources].flatMap((text) => text.match(/\w+/g) ?? []));
  const page = readFileSync('docs/shared-code.md', 'utf8');
  // Only text between backticks is taken as code; each word in it is looked up on its own.
  const named = page.match(/`[^`]+`/g)!.flatMap((code) => code.match(/\w+/g)!);
  expect(named.filter((name) => !known.has(name))).toEqual([]);
});
