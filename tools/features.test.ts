import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

/** Serves all features. */
const SHARED = 'Common';

test('docs/features.md lists every feature', () => {
  const page = readFileSync('docs/features.md', 'utf8');
  const named = new Set(page.match(/\w+/g));
  const features = readdirSync('src/Bus').filter((name) => name !== SHARED);
  const messages = readdirSync('proto').map((name) => name.replace('.proto', ''));
  expect([...features, ...messages].filter((name) => !named.has(name))).toEqual([]);
});
