/*
 * Describes the look of each region as plain data, which `landscape` reads through `regionAt`. The
 * shares under `things` are chances for each possible place and are not scaled to 1: the outskirts
 * add up to 0.8, so a fifth of their places stay empty even before water, road and clearings are
 * left out. A higher `flood` puts more ground under water, and since a road adds at most 0.5 to
 * dryness, the sea's 0.66 can still flood low ground beside it.
 */
import type { Region } from './landscape';
import { chimney, crystal, dome, house, hut, mesa, pillar, pine, rock, stump, tank, tree, wreck } from './things';

const greens = ['#5f8f3a', '#79a840', '#4c7a38'];
/**
 * Shared by the jungle's trees and pines, so a change here recolours both.
 */
const deepGreens = ['#2f7a4a', '#3f9a4e', '#256a4c', '#5aa84a'];
const walls = ['#a8a39c', '#8f9aa6', '#b09a82', '#7f8b9c'];
const stones = ['#8c8f96', '#74798a', '#a09a90'];
/**
 * Used by two rock entries of the wasteland, whose shares together give rocks 0.34 of the places.
 */
const sand = ['#b5673a', '#c98248', '#9c5334'];

/** The five regions of the main line, in order. */
export const regions = {
  outskirts: {
    ground: ['#6f7f56', '#8b9168', '#a39a80', '#b3aa98'],
    road: '#8d8a86',
    water: '#3c7d92',
    flood: 0.2,
    relief: 60,
    things: [
      [house(walls), 0.24],
      [house(walls, { ruined: true, floors: [1, 4] }), 0.16],
      [tree(greens), 0.22],
      [rock(stones, 0.8), 0.1],
      [hut(['#b4553c', '#4d7f96']), 0.08],
    ],
  },
  jungle: {
    ground: ['#3f6b3c', '#4f8a45', '#66a04c', '#8aa858'],
    road: '#a58a5c',
    water: '#1f8a86',
    flood: 0.34,
    relief: 90,
    things: [
      [tree(deepGreens, 1.2), 0.52],
      [pine(deepGreens), 0.2],
      [rock(['#5f7a62', '#6f8470']), 0.07],
      [crystal('#9dff5c'), 0.05],
      [house(['#7d8a74'], { ruined: true, floors: [1, 3] }), 0.04],
    ],
  },
  wasteland: {
    ground: ['#a8552f', '#c47440', '#d6924f', '#e0ad68'],
    road: '#e3b983',
    water: '#8a5a34',
    flood: 0.1,
    relief: 110,
    things: [
      [mesa(['#a24f2e', '#c27040', '#8f4630', '#d28a50']), 0.14],
      [rock(sand, 1.5), 0.2],
      [wreck, 0.13],
      [stump, 0.12],
      [rock(sand, 0.7), 0.14],
    ],
  },
  factory: {
    ground: ['#4f5266', '#646678', '#77758a', '#8b8494'],
    road: '#8f8a94',
    water: '#4f7a4a',
    flood: 0.27,
    relief: 36,
    things: [
      [chimney, 0.1],
      [tank, 0.2],
      [house(['#6d7088', '#7a6f7e', '#5d6a80'], { floors: [1, 3], light: '#b7ff7a' }), 0.3],
      [stump, 0.08],
      [rock(['#6a6878', '#57586a'], 0.8), 0.1],
    ],
  },
  sea: {
    ground: ['#d6c79a', '#b9bd86', '#7fa874', '#5f9478'],
    road: '#e2d6b2',
    water: '#176a9c',
    flood: 0.66,
    relief: 50,
    things: [
      [dome, 0.2],
      [pillar, 0.26],
      [crystal('#5cf0ff'), 0.1],
      [tree(['#4fa07a', '#6bb37a']), 0.2],
      [rock(['#8fa3ac', '#7c93a0']), 0.12],
    ],
  },
} satisfies Record<string, Region>;
