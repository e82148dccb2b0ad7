/*
 * Checks that the files below public/ agree with one another: pictures named in text against the
 * atlas indexes and loose files, the login scenes against the login index alone, and the
 * manifest's groups against its resources and the disk. Nothing is built here, so an index that
 * doesn't exist yet makes read throw.
 */
import { existsSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { filesBelow } from './output';

const read = (file: string): string => readFileSync(`public/${file}`, 'utf8');

/** These tests check the built pack, since that is what the game loads. */
test('every picture that a scene, a prefab or a table names exists', () => {
  const packed = ['fileconfig_login.json', 'fileconfig.json'].flatMap((file) =>
    Object.values<string[]>(JSON.parse(read(file))).flat(),
  );
  const isThere = new Set(packed);
  const naming = ['cfgs/jsonData.json', ...filesBelow('public').filter((file) => /\.(scene|prefab)$/.test(file))];
  // The raw text is searched, so a path counts wherever it stands in the file.
  const missing = naming.flatMap((file) =>
    [...read(file).matchAll(/uiRes\/[\w/-]+\.(?:png|jpg)/g)]
      .map(([picture]) => picture)
      .filter((picture) => !isThere.has(picture) && !existsSync(`public/${picture}`))
      .map((picture) => `${file}: ${picture}`),
  );
  expect(missing).toEqual([]);
});

test('the login scenes use no pictures of the atlases that are loaded after them', () => {
  const early = Object.values<string[]>(JSON.parse(read('fileconfig_login.json'))).flat();
  for (const scene of [
    'loading/LoadingView',
    'loading/WaitChangeView',
    'login/LoginView',
    'login/ServerList',
    'login/Notice',
  ]) {
    const pictures = [...read(`Scenes/${scene}.scene`).matchAll(/uiRes\/[\w/-]+\.(?:png|jpg)/g)].map(([path]) => path);
    const late = pictures.filter((path) => !early.includes(path) && !existsSync(`public/${path}`));
    expect(late, scene).toEqual([]);
  }
});

test('every resource of the manifest is a file, and its groups name resources only', () => {
  const { groups, resources } = JSON.parse(read('manifest.json'));
  const names = new Set(resources.map(({ name }: { name: string }) => name));
  // Two resources with one name would collapse in the set and make it smaller than the list.
  expect(names.size).toBe(resources.length);
  for (const { url } of resources) expect(existsSync(`public/${url}`), url).toBe(true);
  // A group without files has empty keys, and splitting an empty string gives one empty name,
  // which the filter drops.
  for (const { keys } of groups) for (const key of keys.split(',').filter(Boolean)) expect(names).toContain(key);
});
