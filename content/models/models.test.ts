/*
 * Checks the model files on disk against the configuration tables, with one test per row of the
 * model table. Paths are relative to the working directory, so the tests must run from the folder
 * that contains `public`.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import heroes from '#content/tables/cfg_hero';
import models from '#content/tables/cfg_mode';
import type { File3D, NodeFile, RecoloredFile } from '#src/engine/d3/format/types';

function read(path: string): File3D {
  const file: File3D | RecoloredFile = JSON.parse(readFileSync(`public/d3Res/${path}`, 'utf8'));
  // A recoloured file names the file it is based on, which is read instead, through several levels
  // if necessary.
  return 'like' in file ? read(file.like.replace('d3Res/', '')) : file;
}
const child = (node: NodeFile, name: string): NodeFile | undefined => node.children?.find((one) => one.name === name);

test.each(models)('$url has the points and the clips that the world asks for', (model) => {
  const { id, url } = model;
  const { root, clips } = read(`d3Models/${url}`);
  const helpers = child(root, 'helpers')?.children?.map(({ name }) => name);
  expect(helpers).toEqual(expect.arrayContaining(['head', 'top', 'mid', 'front', 'gun', 'arrow', 'origin']));
  expect(child(root, 'd3Model')?.animator).toBeDefined();
  const isFighter = heroes.some((hero) => hero.model_id === id && 'attribute' in hero);
  const fight = ['attack', 'skill', 'dead', 'jump', 'down', 'stun', 'sprint'];
  // Further clips are allowed, but a file without clips fails.
  expect(clips?.map(({ name }) => name)).toEqual(
    expect.arrayContaining(['idle', ...('headicon' in model ? ['freeidle', 'run'] : []), ...(isFighter ? fight : [])]),
  );
});
