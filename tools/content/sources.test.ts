/*
 * Checks for four pairs of files that following imports from the entry reaches the source, since a
 * cache key covers only files found this way.
 */
import { expect, test } from 'vitest';
import { sourcesOf } from './sources';

test.each([
  ['content/art/atlases/ride.ts', 'content/models/figures/vehicles/vehicles.ts'],
  ['content/art/atlases/ride.ts', 'content/art/glyphs.json'],
  ['content/models/figures/index.ts', 'content/features/wardrobe.ts'],
  ['content/maps/index.ts', 'content/features/fieldBosses.ts'],
])('%s is rebuilt when %s changes', (entry, source) => {
  expect(sourcesOf(entry)).toContain(source);
});
