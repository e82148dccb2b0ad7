/*
 * Describes a jungle road as data and hands it to roadScene, which does the building. The makers
 * table ties an item's kind to the function that models it, and lampOf decides from the same item
 * whether it also gives light.
 */
import { Vector3 } from 'three';
import { jungleItems } from '#content/maps/jungle';
import type { SceneFiles } from '../kit/stage';
import { roadScene } from './roads';
import { boulder, bushes, fallenTrunk, fern, giantTree, mushrooms, palm, roadSign, ruin, wreck } from './wilds';

const mushroomLight = [0x9dff5a, 0x5affd0, 0xffa04a];

/** Old asphalt that mud and moss eat from both sides, under trees as old as the war. */
export const jungle = (): SceneFiles =>
  roadScene({
    name: 'jungle',
    light: {
      sun: new Vector3(-0.62, 0.72, -0.3).normalize().toArray(),
      sunColor: [0.9, 0.8, 0.48],
      skyColor: [0.54, 0.68, 0.62],
      groundColor: [0.48, 0.56, 0.4],
    },
    items: jungleItems,
    makers: {
      giant: giantTree,
      palm,
      fern,
      mushroom: mushrooms,
      rock: boulder,
      bush: bushes,
      wreck,
      ruin,
      sign: roadSign,
      trunk: fallenTrunk,
    },
    // Only mushrooms shine. The colour follows seed % 3, so an item without a seed counts as 1 and
    // gets the second colour, and the lamp's height grows with the item's size.
    lampOf: ({ kind, x, z, seed = 1, size = 1 }) =>
      kind === 'mushroom'
        ? { at: [x, 0.8 * size, z], color: mushroomLight[seed % 3]!, reach: 4.5, strength: 0.6 }
        : undefined,
    ground: 'moss',
    strips: [
      ['mud', 5.2, 2.2],
      ['road', 2.9, 0.7],
    ],
    tints: [0xffffff, 0xf2f4ea, 0xe8ecde],
    line: 0xd8c27a,
    fog: { start: 24, range: 70, color: [0.6, 0.74, 0.6] },
    sky: { horizon: 0xc8dcaa, middle: 0x9cc4ae, zenith: 0x6c9c98, glow: 0xf4ecaa, at: [-8, -8, 40] },
  });
