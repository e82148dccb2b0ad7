import { Vector3 } from 'three';
import type { NodeSource } from '../../../src/engine/d3/format';
import { houses, items, plaza } from '../../maps/mainCity';
import type { Item } from '../../maps/plan';
import { chance } from '../kit/chance';
import { beam, shining } from '../kit/light';
import { type Paint, paint } from '../kit/Paints';
import { type Daylight, type Lamp, Scenery, trimMaterial } from '../kit/Scenery';
import { ball, box, type Face, lathe, type Point, Solid } from '../kit/Solid';
import { packStage, type SceneFiles } from '../kit/stage';
import type { Module } from '../textures/trim';
import {
  barrier,
  bench,
  blossom,
  bollard,
  cafeTable,
  crates,
  dummy,
  flag,
  hedge,
  hoverCar,
  infoScreen,
  lightChain,
  mech,
  place,
  planter,
  stall,
  streetLamp,
  tree,
  vendingMachine,
  weaponRack,
} from './props';
import { board, house, shine, tile } from './walls';

/** Early morning: a low warm sun from the left, blue shadows, lamps still lit. */
const morning: Daylight = {
  sun: new Vector3(-0.5, 0.74, -0.66).normalize().toArray(),
  sunColor: [0.7, 0.54, 0.34],
  skyColor: [0.55, 0.61, 0.75],
  groundColor: [0.56, 0.5, 0.46],
};

const stalls: readonly Module[] = ['awningRed', 'awningBlue', 'awningGold', 'awningRed'];
const cars = [0xe2553f, 0x3f8fb5, 0xf0b23c, 0xe8e4da];

const makers: Readonly<Record<string, (item: Item) => Solid[]>> = {
  fountain: () => fountain(),
  gate: () => gate(),
  mech: () => mech(),
  planter: ({ seed = 1 }) => planter(4.4, 1.3, seed),
  bench: () => bench(),
  tree: ({ seed = 1 }) => tree(seed),
  blossom: ({ seed = 1 }) => tree(seed + 20, blossom),
  lamp: () => streetLamp(),
  stall: ({ seed = 1 }) => stall(stalls[(seed - 1) % 4]!, seed),
  vending: ({ seed = 1 }) => vendingMachine(seed === 2 ? 0x2f8fa8 : 0xd9523c),
  crates: ({ seed = 1 }) => crates(seed),
  car: ({ seed = 1 }) => hoverCar(cars[seed % 4]!),
  barrier: () => barrier(3.9),
  edge: () => [],
  lawn: () => [],
  ring: () => [],
  hedge: ({ takes, seed = 1 }) => hedge((takes as readonly [number, number])[0], seed),
  cafe: ({ seed = 1 }) => cafeTable([0xd9523c, 0x2f8fa8, 0xe49a2c, 0x5c9a58][seed % 4]!, seed),
  dummy: () => dummy(),
  rack: () => weaponRack(),
  flag: ({ seed = 1 }) => flag(seed === 1 ? 0xb93a34 : 0x2b6f96),
  info: () => infoScreen(),
  bollard: () => bollard(),
};

const pale = paint(0xd9d2c2);
const dark = paint(0x3b4450);
const water = paint(0x4fb3c6);
const ripple = paint(0xa9e6ec);
const cyan = paint(0x8cf4ff, { glow: 1 });
const amber = paint(0xffb640, { glow: 1 });

function fountain(): Solid[] {
  return [
    lathe(
      [
        [3.9, 0.4],
        [3.2, 0.402],
        [3.1, 0.402],
        [2.5, 0.403],
        [2.35, 0.403],
        [1.2, 0.404],
      ],
      [water, ripple, water, ripple, water],
      32,
      { caps: 'none' },
    ),
    lathe(
      [
        [4.4, 0],
        [4.4, 0.5],
        [4.3, 0.62],
        [3.95, 0.62],
        [3.85, 0.5],
        [3.85, 0.3],
      ],
      [pale, pale, pale, pale, paint(0x4a90a4)],
      32,
      { caps: 'none', crease: 40 },
    ),
    lathe(
      [
        [4.44, 0.12],
        [4.46, 0.2],
      ],
      cyan,
      32,
      { caps: 'none' },
    ),
    lathe(
      [
        [1.5, 0.2],
        [1.5, 0.75],
        [1.35, 0.86],
        [1.1, 0.86],
        [1, 1.15],
        [0.85, 1.22],
      ],
      [dark, pale, pale, dark, dark],
      16,
      { crease: 40 },
    ),
    lathe(
      [
        [0.86, 1.225],
        [0.1, 1.235],
      ],
      cyan,
      16,
    ),
    ...[0, 90, 180, 270].flatMap((yaw) =>
      [box(0.5, 0.5, 0.9, dark, 0.08).move(0, 0.55, -1.9), box(0.3, 0.08, 0.5, cyan).move(0, 0.82, -1.9)].map((solid) =>
        solid.turn(0, yaw + 45, 0),
      ),
    ),
  ];
}

/** The way out of the city: a ring of light between two pylons. */
function gate(): Solid[] {
  const arc = Array.from({ length: 9 }, (_, index) => {
    const angle = ((index - 4) / 4) * 1.32;
    const [x, y] = [Math.sin(angle) * 3.3, 2.1 + Math.cos(angle) * 3.3];
    return Solid.join(box(1.12, 0.62, 1.1, index % 2 ? pale : dark, 0.1), box(1.0, 0.12, 1.14, amber).move(0, -0.26, 0))
      .turn(0, 0, (-angle * 180) / Math.PI)
      .move(x, y, 0);
  });
  const legs = [-1, 1].flatMap((x) => [
    box(1.5, 3, 1.6, pale, 0.14).move(x * 3.55, 1.5, 0),
    box(1.8, 0.5, 2, dark, 0.1).move(x * 3.55, 0.25, 0),
    box(0.3, 2, 0.1, amber, 0.03).move(x * 3.55, 1.6, -0.83),
  ]);
  return [
    ...legs,
    ...arc,
    box(5.6, 0.14, 2.4, dark, 0.04).move(0, 0.07, 0),
    ...board(0, 6.5, -0.2, 180, 4.4, 1.5, 'signDawn'),
  ];
}

function lampsOf(item: Item): Lamp[] {
  const { kind, x, z, yaw = 0 } = item;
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

const signs: readonly (readonly [
  x: number,
  y: number,
  z: number,
  yaw: number,
  width: number,
  height: number,
  module: Module,
])[] = [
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

/** Ground tiles of two metres, and a round pavement in the middle. */
function floor(): Face[] {
  const faces: Face[] = [];
  const random = chance(7);
  const tints = [0xffffff, 0xf6f0e6, 0xeceef2].map((color) => paint(color));
  const border = paint(0xb8ae9c);
  for (let x = -72; x < 4; x += 2) {
    for (let z = -8; z < 68; z += 2) {
      const outside = x < -60 || z < 0;
      const street = x >= -14 || z >= 48;
      const [dx, dz] = [x + 1 - plaza.x, z + 1 - plaza.z];
      if (Math.hypot(dx, dz) < 8.4) continue;
      const path = Math.abs(dx) < 2.2 || Math.abs(dz) < 2.2;
      const garden = x >= -56 && x < -44 && z >= 6 && z < 18;
      const module: Module = outside || garden ? 'lawn' : street ? 'street' : path ? 'plates' : 'stone';
      const turned = !path && !street && random() < 0.5;
      const [right, ahead] = turned
        ? [new Vector3(0, 0, 2), new Vector3(2, 0, 0)]
        : [new Vector3(-2, 0, 0), new Vector3(0, 0, 2)];
      const corner = turned ? new Vector3(x, 0.02, z) : new Vector3(x + 2, 0.02, z);
      const line = module === 'stone' && ((x + 76) % 12 === 0 || (z + 16) % 12 === 0);
      faces.push(tile(corner, right, ahead, module, line ? border : tints[Math.floor(random() * 3)]));
    }
  }
  const sectors = 48;
  const at = (radius: number, sector: number, y: number): Vector3 => {
    const angle = (sector / sectors) * Math.PI * 2;
    return new Vector3(plaza.x + Math.sin(angle) * radius, y, plaza.z + Math.cos(angle) * radius);
  };
  const ring = (
    from: number,
    to: number,
    y: number,
    step: number,
    face: (corners: Vector3[], sector: number) => Face,
  ): void => {
    for (let sector = 0; sector < sectors; sector += step)
      faces.push(
        face([at(from, sector, y), at(to, sector, y), at(to, sector + step, y), at(from, sector + step, y)], sector),
      );
  };
  const paved =
    (module: Module, color: Paint) =>
    (corners: Vector3[]): Face => {
      const { uv } = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), module);
      return { corners, paint: color, lift: 0, uv: uv! };
    };
  ring(4, 6.2, 0.026, 2, paved('stone', paint(0xfff2dc)));
  ring(6.2, 6.9, 0.026, 2, paved('plates', paint(0xd8dce4)));
  ring(6.9, 9.4, 0.026, 2, paved('stone', paint(0xffffff)));
  ring(9.4, 10.2, 0.027, 2, paved('street', paint(0xe0d6c6)));
  const practice = { x: -24, z: 9.5 };
  const circle = (radius: number, y: number, color: Paint): void => {
    const corners = Array.from({ length: 28 }, (_, index) => {
      const angle = (index / 28) * Math.PI * 2;
      return new Vector3(practice.x + Math.sin(angle) * radius, y, practice.z + Math.cos(angle) * radius);
    });
    const { uv } = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), 'plain');
    faces.push({ corners, paint: color, lift: 0, uv: corners.map(() => uv![0]!) });
  };
  for (const [index, radius] of [5.4, 5.1, 3.6, 3.45].entries())
    circle(radius, 0.028 + index * 0.003, paint(index % 2 ? 0xc7a27c : 0xf2ead8));
  // Where the old machine is mended nobody should stand.
  const [left, front] = [-51, 46.6];
  for (let index = 0; index < 8; index++)
    faces.push(
      tile(new Vector3(left + index + 1, 0.03, front), new Vector3(-1, 0, 0), new Vector3(0, 0, 0.5), 'hazard'),
    );
  return faces;
}

const glowRing = (from: number, to: number): Solid =>
  lathe(
    [
      [to, 0.03],
      [from, 0.034],
    ],
    cyan,
    48,
    { caps: 'none' },
  ).move(plaza.x, 0, plaza.z);

/** Streets that only show between the houses. */
function farFloor(): Face[] {
  const { uv } = tile(new Vector3(), new Vector3(1, 0, 0), new Vector3(0, 1, 0), 'plain');
  const rect = (x: number, z: number, width: number, depth: number): Face => ({
    corners: [
      new Vector3(x, -0.04, z),
      new Vector3(x, -0.04, z + depth),
      new Vector3(x + width, -0.04, z + depth),
      new Vector3(x + width, -0.04, z),
    ],
    paint: paint(0x8f949e),
    lift: 0,
    uv: uv!.map(() => uv![0]!),
  });
  return [rect(-170, 60, 330, 150), rect(-4, -90, 164, 160), rect(-170, -90, 170, 84), rect(-170, -8, 100, 70)];
}

function skyline(scenery: Scenery): void {
  const random = chance(3);
  const styles = ['office', 'teal', 'works', 'homes'] as const;
  for (let index = 0; index < 46; index++) {
    const angle = -0.5 + (index / 46) * 2.6;
    const radius = 52 + (index % 3) * 20 + random() * 12;
    const [x, z] = [plaza.x + Math.sin(angle) * radius * 1.05, plaza.z + Math.cos(angle) * radius];
    if (x < 8 && z < 68) continue;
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

/** A strand of life made of light, turning over the fountain. */
function hologram(): NodeSource {
  const [blue, rose, pale] = [0x6fe0ff, 0xff9ad4, 0xd4f6ff].map((color) => paint(color, { glow: 1 })) as [
    Paint,
    Paint,
    Paint,
  ];
  const strand = new Scenery(morning);
  for (let step = 0; step < 26; step++) {
    const angle = step * 0.42;
    const [x, z, y] = [Math.cos(angle) * 0.95, Math.sin(angle) * 0.95, step * 0.2];
    strand.add(ball(0.13, blue, 7).move(x, y, z), ball(0.13, rose, 7).move(-x, y, -z));
    if (step % 2 === 0)
      strand.add(
        box(1.75, 0.05, 0.05, pale)
          .turn(0, (-angle * 180) / Math.PI, 0)
          .move(0, y, 0),
      );
  }
  const material = shining();
  return {
    name: 'hologram',
    pos: [plaza.x, 1.3, plaza.z],
    animator: {
      clips: [
        {
          name: 'turn',
          duration: 16,
          looping: true,
          tracks: [
            {
              node: 'helix',
              property: 'rotation',
              curve: 'linear',
              keys: [0, 1, 2, 3, 4].map((quarter) => [quarter * 4, 0, quarter * 90, 0] as const),
            },
          ],
        },
      ],
    },
    children: [
      { name: 'helix', pos: [0, 0.5, 0], geometry: strand.whole(), material: trimMaterial },
      {
        name: 'beam',
        geometry: beam(
          [
            [0.85, 0, 0.2],
            [1.5, 2.6, 0.1],
            [2.2, 6, 0],
          ],
          0x4fdcff,
        ),
        material,
      },
    ],
  };
}

/** Cars that pass high over the streets. */
function traffic(): NodeSource {
  const lanes = [
    { from: [14, 13, -40], to: [14, 13, 110], yaw: 180, seconds: 15 },
    { from: [-100, 16, 70], to: [60, 16, 70], yaw: 270, seconds: 17 },
    { from: [-90, 10, 64.5], to: [50, 10, 64.5], yaw: 270, seconds: 21 },
    { from: [9, 9, 110], to: [9, 9, -40], yaw: 0, seconds: 19 },
  ] as const;
  return {
    name: 'traffic',
    animator: {
      clips: [
        {
          name: 'fly',
          duration: 60,
          looping: true,
          tracks: lanes.map(({ from, to, seconds }, lane) => ({
            node: `car${lane}`,
            property: 'position',
            curve: 'linear' as const,
            keys: Array.from({ length: Math.floor(60 / seconds) }, (_, round) => [
              [round * seconds + 0.01, ...from] as const,
              [(round + 1) * seconds, ...to] as const,
            ]).flat(),
          })),
        },
      ],
    },
    children: lanes.map(({ from, yaw }, lane) => {
      const scenery = new Scenery(morning);
      scenery.add(...hoverCar(cars[lane]!));
      return {
        name: `car${lane}`,
        pos: from,
        rot: [0, yaw, 0] as const,
        geometry: scenery.whole(),
        material: trimMaterial,
      };
    }),
  };
}

export function mainCity(): SceneFiles {
  const scenery = new Scenery(morning);
  for (const { takes, ...rest } of houses)
    scenery.add(...house({ ...rest, seed: rest.seed!, width: takes[0], depth: takes[1] }));
  for (const item of items) {
    const solids = makers[item.kind]!(item);
    scenery.add(...place(solids, item.x, item.z, item.yaw, item.size));
    scenery.lamps.push(...lampsOf(item));
  }
  for (const [x, y, z, yaw, width, height, module] of signs)
    scenery.add(...board(x, y, z, yaw, width, height, module, shine));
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
    more: [hologram(), traffic()],
  });
}
