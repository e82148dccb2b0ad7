import { Vector3 } from 'three';
import { jungleItems } from '../../maps/jungle';
import type { Item } from '../../maps/plan';
import { chance } from '../kit/chance';
import { paint } from '../kit/Paints';
import { type Daylight, Scenery } from '../kit/Scenery';
import type { Face, Solid } from '../kit/Solid';
import { packStage, type SceneFiles } from '../kit/stage';
import type { Module } from '../textures/trim';
import { place } from './props';
import { tile } from './walls';
import { boulder, bushes, fern, giantTree, mushrooms, palm, roadSign, ruin, wreck } from './wilds';

/** Sun through leaves, and a green shimmer from below. */
const afternoon: Daylight = {
  sun: new Vector3(-0.62, 0.72, -0.3).normalize().toArray(),
  sunColor: [0.9, 0.8, 0.48],
  skyColor: [0.54, 0.68, 0.62],
  groundColor: [0.48, 0.56, 0.4],
};

const makers: Readonly<Record<string, (seed: number) => Solid[]>> = {
  giant: giantTree,
  palm,
  fern,
  mushroom: mushrooms,
  rock: boulder,
  bush: bushes,
  wreck,
  ruin,
  sign: roadSign,
};

const mushroomLight = [0x9dff5a, 0x5affd0, 0xffa04a];

const lampOf = ({ x, z, seed = 1, size = 1 }: Item) => ({
  at: [x, 0.8 * size, z] as const,
  color: mushroomLight[seed % 3]!,
  reach: 4.5,
  strength: 0.6,
});

const road = -7.5;
const bend = (z: number): number => road + Math.sin(z * 0.08) * 1.2;

/** A strip along the road that follows its bends, with ragged edges. */
function strip(half: number, ragged: number, height: number, module: Module, seed: number): Face[] {
  const random = chance(seed);
  const columns = Math.round(half);
  const edges = Array.from({ length: 58 }, (_, row) => {
    const z = -14 + row * 2;
    return { z, left: bend(z) + half + (random() - 0.5) * ragged, right: bend(z) - half - (random() - 0.5) * ragged };
  });
  return edges.slice(1).flatMap((far, row) => {
    const near = edges[row]!;
    const at = ({ z, left, right }: typeof far, column: number): Vector3 =>
      new Vector3(left + ((right - left) * column) / columns, height, z);
    const { uv } = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), module);
    return Array.from(
      { length: columns },
      (_, column): Face => ({
        corners: [at(near, column), at(near, column + 1), at(far, column + 1), at(far, column)],
        paint: tints[Math.floor(random() * 3)]!,
        lift: 0,
        uv: uv!,
      }),
    );
  });
}

const tints = [0xffffff, 0xf2f4ea, 0xe8ecde].map((color) => paint(color));

/** Old asphalt that mud and moss eat from both sides. */
function floor(): Face[] {
  const random = chance(4);
  const moss: Face[] = [];
  for (let x = -31; x < 25; x += 2) {
    for (let z = -14; z < 100; z += 2) {
      const turned = random() < 0.5;
      const [right, ahead] = turned
        ? [new Vector3(0, 0, 2), new Vector3(2, 0, 0)]
        : [new Vector3(-2, 0, 0), new Vector3(0, 0, 2)];
      moss.push(tile(new Vector3(turned ? x : x + 2, 0.01, z), right, ahead, 'moss', tints[Math.floor(random() * 3)]));
    }
  }
  const line = paint(0xd8c27a);
  const dashes = Array.from({ length: 26 }, (_, index) => {
    const z = -12 + index * 4.2;
    const wide = 0.16;
    return tile(
      new Vector3(bend(z) + wide / 2, 0.026, z),
      new Vector3(-wide, 0, 0),
      new Vector3(bend(z + 1.5) - bend(z), 0, 1.5),
      'plain',
      line,
    );
  }).filter(() => random() < 0.7);
  return [...moss, ...strip(5.2, 2.2, 0.015, 'mud', 5), ...strip(2.9, 0.7, 0.021, 'road', 6), ...dashes];
}

export function jungle(): SceneFiles {
  const scenery = new Scenery(afternoon);
  for (const item of jungleItems) {
    scenery.add(...place(makers[item.kind]!(item.seed ?? 1), item.x, item.z, item.yaw, item.size));
    if (item.kind === 'mushroom') scenery.lamps.push(lampOf(item));
  }
  scenery.settle();
  return packStage({
    name: 'jungle',
    scenery,
    floor: floor(),
    area: { x: -31, z: -14, size: 114 },
    detail: 6,
    ground: [
      [-45, -30],
      [30, 110],
    ],
    camera: { pos: [-20.4, 14.3, 4.4], rot: [-36, 228, 0], fieldOfView: 38 },
    fog: { start: 24, range: 70, color: [0.6, 0.74, 0.6] },
    sky: { horizon: 0xc8dcaa, middle: 0x9cc4ae, zenith: 0x6c9c98, glow: 0xf4ecaa, at: [-8, -8, 40] },
    part: 20,
  });
}
