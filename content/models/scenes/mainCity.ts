/*
 * Assembles the city from its map and packs it as one stage. Houses come first; then each item is
 * modelled by the maker for its kind, placed and asked for its lamps. Signs, light chains, a
 * distant skyline and glowing rings follow, and the scenery is settled after them. The collected
 * lamps are used twice: they stay in the scenery and also shape the night lights, a separate node
 * that starts switched off.
 */
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js';
import { houses, items, plaza } from '#content/maps/mainCity';
import type { Item } from '#content/maps/plan';
import { NIGHT_LIGHTS } from '#src/config/sceneNodes';
import type { NodeSource } from '#src/engine/d3/format/index';
import { chance } from '../kit/chance';
import { beam, shining } from '../kit/light';
import { type Lamp, Scenery } from '../kit/Scenery';
import type { Point, Solid } from '../kit/Solid';
import { packStage, type SceneFiles } from '../kit/stage';
import type { Module } from '../textures/trim';
import { farFloor, floor, glowRing } from './cityGround';
import { morning } from './cityLight';
import { fountain, gate, hologram } from './landmarks';
import { hoverCar, mech } from './machines';
import { cafeTable, stall } from './market';
import { place } from './place';
import { blossom, hedge, planter, tree } from './plants';
import { dummy, weaponRack } from './practice';
import { barrier, bench, bollard, crates, flag, infoScreen, lightChain, streetLamp, vendingMachine } from './street';
import { carColors, traffic } from './traffic';
import { board, house, shine } from './walls';

const stalls: readonly Module[] = ['awningRed', 'awningBlue', 'awningGold', 'awningRed'];

/**
 * Each kind on the map needs an entry, since mainCity calls the result without a check. Where an
 * item names no seed, these makers take 1.
 */
const makers: Readonly<Record<string, (item: Item) => Solid[]>> = {
  fountain: () => fountain(),
  gate: () => gate(),
  mech: () => mech(),
  planter: ({ seed = 1 }) => planter(4.4, 1.3, seed),
  bench: () => bench(),
  tree: ({ seed = 1 }) => tree(seed),
  // The offset of 20 keeps a blossom tree from having the same seed as the plain tree with its
  // number.
  blossom: ({ seed = 1 }) => tree(seed + 20, blossom),
  lamp: () => streetLamp(),
  // Seeds count from 1 here: 1 to 4 pick the four awnings in order and 5 starts again. A seed of 0
  // would give the index -1 and no awning.
  stall: ({ seed = 1 }) => stall(stalls[(seed - 1) % 4]!, seed),
  vending: ({ seed = 1 }) => vendingMachine(seed === 2 ? 0x2f8fa8 : 0xd9523c),
  crates: ({ seed = 1 }) => crates(seed),
  car: ({ seed = 1 }) => hoverCar(carColors[seed % 4]!),
  barrier: () => barrier(3.9),
  // Edges, lawns and rings have no solids of their own, but the empty lists must stay so that the
  // lookup succeeds.
  edge: () => [],
  lawn: () => [],
  ring: () => [],
  // The hedge takes its length from the first number of the item's footprint, so a hedge on the
  // map must have one.
  hedge: ({ takes, seed = 1 }) => hedge((takes as readonly [number, number])[0], seed),
  cafe: ({ seed = 1 }) => cafeTable([0xd9523c, 0x2f8fa8, 0xe49a2c, 0x5c9a58][seed % 4]!, seed),
  dummy: () => dummy(),
  rack: () => weaponRack(),
  flag: ({ seed = 1 }) => flag(seed === 1 ? 0xb93a34 : 0x2b6f96),
  info: () => infoScreen(),
  bollard: () => bollard(),
};

function lampsOf(item: Item): Lamp[] {
  const { kind, x, z, yaw = 0 } = item;
  // Steps forward from the item along its own -z. At a yaw of 90 a lamp's light moves from x to x
  // - 0.95 while z stays the same, so it follows the arm of the turned post.
  const at = (front: number, y: number): Point => {
    const angle = (yaw * Math.PI) / 180;
    return [x - Math.sin(angle) * front, y, z - Math.cos(angle) * front];
  };
  if (kind === 'lamp') return [{ at: at(0.95, 3.7), color: 0xffc070, reach: 7, strength: 0.55 }];
  if (kind === 'stall') return [{ at: at(1.4, 1.8), color: 0xffb060, reach: 5, strength: 0.5 }];
  if (kind === 'fountain') return [{ at: [x, 2.4, z], color: 0x58dfff, reach: 8.5, strength: 0.55 }];
  if (kind === 'gate') return [{ at: [x, 2.5, z - 1.6], color: 0xffb050, reach: 9, strength: 0.7 }];
  return [];
}

/** What the lamps add to the city before dawn: a pool of light on the ground, and a cone down to it. */
function nightLights(lamps: readonly Lamp[]): NodeSource {
  // For a reach of 7 the pool has a radius of 3.5 and the cone's foot one of 1.4. The shapes are
  // moved into place before merging, so a single mesh can hold them; merging needs the same
  // attributes on each, which holds because they all come from beam.
  const lights = lamps.flatMap(({ at: [x, y, z], color, reach }) => [
    beam(
      [
        [0.02, 0.05, 0.42],
        [reach * 0.24, 0.05, 0.24],
        [reach * 0.5, 0.05, 0],
      ],
      color,
      14,
    ).translate(x, 0, z),
    beam(
      [
        [0.12, y, 0.3],
        [reach * 0.2, 0.1, 0],
      ],
      color,
      14,
    ).translate(x, 0, z),
  ]);
  return { name: NIGHT_LIGHTS, active: false, geometry: mergeGeometries(lights), material: shining() };
}

/**
 * Each row is x, y, z, yaw, width, height and module. The type is taken from board, so a change to
 * its parameters shows up here.
 */
const signs: readonly Parameters<typeof board>[] = [
  [-7.5, 3.9, 12, 270, 3.6, 1.5, 'signHive'],
  [-7.7, 6.2, 18.9, 180, 1.5, 3, 'signNight'],
  [-7.5, 3.8, 23, 270, 3.4, 1.5, 'signHawk'],
  [-7.9, 6.4, 29.8, 180, 1.6, 3.2, 'signDoctor'],
  [-7.4, 7.2, 25.2, 270, 4.6, 3.4, 'advertGene'],
  [-7.5, 3.9, 38, 270, 3.4, 1.5, 'signFist'],
  [-7.8, 6.3, 43.1, 180, 1.5, 3, 'signStar'],
  [-13.5, 7, 52.6, 180, 4.8, 3.4, 'advertDrink'],
  [-18.2, 6.6, 52.4, 270, 1.5, 3, 'signGun'],
  [-47.5, 5.2, 53, 180, 4.6, 1.9, 'signFist'],
  [-36, 6.4, 52.3, 270, 1.5, 3, 'signGun'],
  [-8.3, 12.5, 55.4, 270, 5, 3.6, 'advertGene'],
];

function skyline(scenery: Scenery): void {
  const random = chance(3);
  const styles = ['office', 'teal', 'works', 'homes'] as const;
  for (let index = 0; index < 46; index++) {
    // The houses fan out from -0.5 to about 2.04 radians as seen from the plaza, not all the way
    // round.
    const angle = -0.5 + (index / 46) * 2.6;
    // Three staggered rows begin at 52, 72 and 92, each loosened by up to 12.
    const radius = 52 + (index % 3) * 20 + random() * 12;
    const [x, z] = [plaza.x + Math.sin(angle) * radius * 1.05, plaza.z + Math.cos(angle) * radius];
    // Keeps the skyline out of the city's own ground. A skipped house also skips its draws, so
    // changing these bounds alters the houses that follow.
    if (x < 8 && z < 68) continue;
    // Gives 4 to 8 floors in the nearest row and 8 to 12 in the farthest, so that the back rows
    // rise above the front ones.
    const floors = 4 + Math.floor(random() * 5) + (index % 3) * 2;
    scenery.add(
      ...house({
        x,
        z,
        width: 9 + random() * 7,
        depth: 9 + random() * 7,
        floors,
        style: styles[index % 4]!,
        seed: index + 40,
        far: true,
      }),
    );
  }
}

export function mainCity(): SceneFiles {
  const scenery = new Scenery(morning);
  // The map stores a footprint, which becomes the house's width and depth.
  for (const { takes, ...rest } of houses)
    scenery.add(...house({ ...rest, seed: rest.seed!, width: takes[0], depth: takes[1] }));
  for (const item of items) {
    const solids = makers[item.kind]!(item);
    scenery.add(...place(solids, item.x, item.z, item.yaw, item.size));
    // Lamps must be in the list before packing, because the night lights are built from it there;
    // one pushed later would have no pool or cone.
    scenery.lamps.push(...lampsOf(item));
  }
  for (const [x, y, z, yaw, width, height, module] of signs)
    scenery.add(...board(x, y, z, yaw, width, height, module, shine));
  // Each chain drops from 5 to 4.1 as it crosses, and ends 3 farther along z.
  for (const [index, z] of [7, 16, 25, 31.5].entries())
    scenery.add(...lightChain([-7.2, 5, z], [-13.4, 4.1, z + 3], 0.7, index));
  skyline(scenery);
  scenery.add(glowRing(6.45, 6.6), glowRing(10.3, 10.4));
  scenery.settle();
  return packStage({
    name: 'maincity',
    scenery,
    floor: [...floor(), ...farFloor()],
    area: { x: -72, z: -8, size: 76 },
    ground: [
      [-75, -15],
      [15, 75],
    ],
    camera: { pos: [-46.4, 14.3, 3.9], rot: [-36, 228, 0], fieldOfView: 40 },
    fog: { start: 38, range: 150, color: [0.86, 0.82, 0.8] },
    sky: { horizon: 0xf6dcc0, middle: 0xa9cbe4, zenith: 0x5e93c8, glow: 0xffd9a0, at: [-30, -8, 30] },
    more: [hologram(), traffic(), nightLights(scenery.lamps)],
  });
}
