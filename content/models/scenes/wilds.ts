import { Vector3 } from 'three';
import { rock } from '../figures/gear';
import { chance } from '../kit/chance';
import { glowing, type Paint, paint } from '../kit/Paints';
import { textured } from '../kit/Scenery';
import { ball, box, type Face, lathe, type Point, plate, Solid, tube } from '../kit/Solid';
import { hoverCar } from './machines';
import { blob } from './plants';
import { board, tile } from './walls';

// What grows and rusts outside the walls.

const bark = paint(0x7a5d44);
const moss = paint(0x6f8f3e);
const leaves = [paint(0x4f8a3e), paint(0x639c44), paint(0x3f7440), paint(0x7fae4a)];
const stone = paint(0x8d9088);
const glows = [glowing(0x9dff5a), glowing(0x5affd0), glowing(0xffa04a)];

/** A tree as old as the war, with roots that hold the road's stones. */
export function giantTree(seed: number): Solid[] {
  const random = chance(seed);
  const lean = (random() - 0.5) * 1.4;
  const trunk = tube(
    [
      [0, 0, 0],
      [lean * 0.15, 2, 0],
      [lean * 0.5, 4.6, 0.2],
      [lean, 7.4, 0],
    ],
    [0.85, 0.56, 0.46, 0.36],
    bark,
    { sides: 9, up: [1, 0, 0], crease: 35 },
  );
  const roots = Array.from({ length: 6 }, (_, index) => {
    const angle = index * 1.05 + random() * 0.5;
    const [x, z] = [Math.sin(angle), Math.cos(angle)];
    return tube(
      [
        [x * 0.3, 1.5, z * 0.3],
        [x * 0.8, 0.5, z * 0.8],
        [x * 1.5, 0.12, z * 1.5],
        [x * 2.1, -0.1, z * 2.1],
      ],
      [0.24, 0.22, 0.14, 0.05],
      index % 3 ? bark : moss,
      { sides: 6, up: [0, 1, 0] },
    );
  });
  const crown = Array.from({ length: 7 }, (_, index) => {
    const angle = index * 1.05 + random();
    const out = index === 6 ? 0 : 2 + random() * 0.8;
    return blob(index === 6 ? 2.4 : 1.7 + random() * 0.5, leaves[index % 4]!, seed * 13 + index)
      .scale(1, 0.66, 1)
      .move(Math.sin(angle) * out + lean, 7.6 + (index === 6 ? 1.1 : random() * 0.8), Math.cos(angle) * out);
  });
  const vines = Array.from({ length: 5 }, (_, index) => {
    const angle = index * 1.3 + random();
    const [x, z] = [Math.sin(angle) * 2.1 + lean, Math.cos(angle) * 2.1];
    const end = 2.6 + random() * 2.4;
    return tube(
      [
        [x, 7, z],
        [x + 0.1, (7 + end) / 2, z + 0.1],
        [x, end, z],
      ],
      [0.05, 0.05, 0.02],
      leaves[index % 4]!,
      { sides: 4 },
    );
  });
  return [trunk, ...roots, ...crown, ...vines];
}

/** A giant that has fallen over the whole road. Moss has come before the road menders. */
export function fallenTrunk(seed: number): Solid[] {
  const random = chance(seed);
  const long = 14;
  const spine = Array.from({ length: long + 1 }, (_, index): Point => {
    const x = -10 + (20 * index) / long;
    return [x, 0.42 + random() * 0.08, Math.sin(x * 0.35) * 0.35];
  });
  const thick = spine.map((_, index) => 0.8 - (0.34 * index) / long + random() * 0.09);
  const trunk = tube(spine, thick, bark, { sides: 11, up: [0, 1, 0], crease: 50 });
  const shades = [bark, paint(0x6a5040), paint(0x8a6c50)];
  const mosses = [moss, leaves[1]!, paint(0x87a04c)];
  const green = trunk.with((face) => {
    const high = face.corners.reduce((sum, { y }) => sum + y, 0) / face.corners.length;
    const paints = high > 0.85 && random() < 0.6 ? mosses : shades;
    return { ...face, paint: paints[Math.floor(random() * paints.length)]! };
  });
  const branches = [-6.5, -1.2, 4.6].map((x, index) =>
    tube(
      [
        [x, 0.9, 0],
        [x + 0.3, 1.5, index % 2 ? 0.3 : -0.3],
        [x + 0.8, 1.9, index % 2 ? 0.5 : -0.4],
      ],
      [0.16, 0.1, 0.03],
      bark,
      { sides: 6, up: [0, 0, 1] },
    ),
  );
  const sprouts = [-8, -3, 1.4, 7].flatMap((x, index) =>
    fern(seed + index).map((solid) => solid.scale(0.6).move(x, 0.1, index % 2 ? 0.9 : -0.9)),
  );
  return [green, ...branches, ...sprouts];
}

/** A supply line that has come down from its posts. */
export const fallenPipe = (): Solid[] => {
  const line = textured(
    tube(
      [
        [-10, 0.5, 0],
        [10, 0.5, 0],
      ],
      [0.46, 0.46],
      paint(0xffffff),
      { sides: 12, up: [0, 1, 0], crease: 35 },
    ),
    'rust',
  );
  const rings = [-7.6, -2.6, 2.6, 7.6].map((x) =>
    tube(
      [
        [x - 0.14, 0.5, 0],
        [x + 0.14, 0.5, 0],
      ],
      [0.58, 0.58],
      paint(0xc98a34),
      { sides: 12, up: [0, 1, 0], crease: 35 },
    ),
  );
  return [line, ...rings];
};

const frond = (long: number, wide: number, bend: number, color: Paint): Solid =>
  plate(
    [
      [0, 0],
      [wide * 0.6, long * 0.2],
      [wide, long * 0.45],
      [wide * 0.55, long * 0.8],
      [0, long],
      [-wide * 0.55, long * 0.8],
      [-wide, long * 0.45],
      [-wide * 0.6, long * 0.2],
    ],
    0.02,
    color,
  ).map(({ x, y, z }) => {
    const share = y / long;
    return new Vector3(
      x,
      y * (1 - share * 0.3 * bend) - bend * share ** 2 * long * 0.45,
      z + y * 0.75 + Math.abs(x) * 0.3,
    );
  });

export function fern(seed: number): Solid[] {
  const random = chance(seed);
  return Array.from({ length: 8 }, (_, index) =>
    frond(0.9 + random() * 0.5, 0.13, 0.8 + random() * 0.5, leaves[index % 4]!).turn(0, index * 45 + random() * 24, 0),
  );
}

export function palm(seed: number): Solid[] {
  const random = chance(seed);
  const high = 2.6 + random() * 1.4;
  const lean = (random() - 0.5) * 1.2;
  return [
    tube(
      [
        [0, 0, 0],
        [lean * 0.3, high * 0.5, 0],
        [lean, high, 0],
      ],
      [0.17, 0.12, 0.09],
      bark,
      { sides: 7, up: [1, 0, 0] },
    ),
    ...Array.from({ length: 9 }, (_, index) =>
      frond(2 + random() * 0.6, 0.34, 1.1 + random() * 0.4, leaves[index % 4]!)
        .turn(0, index * 40 + random() * 20, 0)
        .move(lean, high - 0.1, 0),
    ),
  ];
}

/** They drink what leaks from the old reactors. */
export function mushrooms(seed: number): Solid[] {
  const random = chance(seed);
  const glow = glows[seed % 3]!;
  return Array.from({ length: 4 }, (_, index) => {
    const high = [1.05, 0.66, 0.45, 0.3][index]! * (0.85 + random() * 0.4);
    const wide = high * 0.46;
    const [x, z] = [index ? Math.sin(index * 2.1) * 0.5 : 0, index ? Math.cos(index * 2.1) * 0.5 : 0];
    const cap = paint([0xb04a5c, 0x4a6ab0, 0xb07a3a][seed % 3]!);
    return [
      lathe(
        [
          [wide * 0.3, 0],
          [wide * 0.2, high * 0.5],
          [wide * 0.26, high * 0.86],
        ],
        paint(0xe8e0c8),
        8,
      ),
      lathe(
        [
          [wide * 0.24, high * 0.82],
          [wide, high * 0.8],
        ],
        glow,
        10,
        { caps: 'none' },
      ).with((face) => ({ ...face, corners: face.corners.toReversed() })),
      lathe(
        [
          [wide * 1.02, high * 0.79],
          [wide * 0.94, high * 0.94],
          [wide * 0.6, high * 1.1],
          [0.02, high * 1.16],
        ],
        cap,
        10,
        { caps: 'high' },
      ),
      ...[0, 1, 2].map((spot) =>
        ball(wide * 0.13, glow, 5).move(
          Math.sin(spot * 2.2 + index) * wide * 0.62,
          high * 1.06,
          Math.cos(spot * 2.2 + index) * wide * 0.62,
        ),
      ),
    ].map((solid) => solid.move(x, 0, z));
  }).flat();
}

export function boulder(seed: number): Solid[] {
  const random = chance(seed);
  const size = 0.7 + random() * 0.7;
  const solid = rock([size, size * 0.7, size * 0.9], stone, seed).move(0, size * 0.34, 0);
  const green = solid.with((face) => {
    const high = face.corners.reduce((sum, { y }) => sum + y, 0) / face.corners.length;
    return high > size * 0.72 ? { ...face, paint: moss } : face;
  });
  return [green, rock([size * 0.4, size * 0.3, size * 0.4], stone, seed + 50).move(size * 1.05, size * 0.14, 0.2)];
}

export const bushes = (seed: number): Solid[] => {
  const random = chance(seed);
  return [0, 1, 2].map((index) =>
    blob(0.5 + random() * 0.3, leaves[(seed + index) % 4]!, seed * 7 + index, 6).move(
      (index - 1) * 0.7,
      0.34,
      random() * 0.5,
    ),
  );
};

/** A car that didn't get out in time. */
export const wreck = (seed: number): Solid[] => {
  const rust = [paint(0x9a5a38), paint(0x7f6a52), paint(0x5f7a74)][seed % 3]!;
  const body = hoverCar(0xffffff).map((solid) =>
    solid.with((face) => ({
      ...face,
      paint: face.paint.glow ? paint(0x35383a) : face.paint.color === 0xffffff ? rust : face.paint,
    })),
  );
  return [
    ...body.map((solid) => solid.turn(4, 0, 9).move(0, -0.22, 0)),
    ...[0, 1, 2].map((index) =>
      blob(0.42, leaves[index]!, seed * 5 + index, 6).move(
        [-0.9, 0.8, 0.2][index]!,
        [0.3, 0.35, 1.0][index]!,
        [1.2, -1.5, 0.6][index]!,
      ),
    ),
    ...fern(seed + 9).map((solid) => solid.scale(0.7).move(1.1, 0, 1)),
  ];
};

/** A house that the forest has taken back: broken upper edge, vines down its front. */
export function ruin(seed: number): Solid[] {
  const random = chance(seed);
  const faces: Face[] = [];
  const bays = 4;
  const solids: Solid[] = [];
  for (let bay = 0; bay < bays; bay++) {
    const floors = 1 + Math.floor(random() * 2.6);
    for (let level = 0; level < floors; level++) {
      const corner = new Vector3(bays * 1.5 - bay * 3, level * 3, 0);
      faces.push(tile(corner, new Vector3(-3, 0, 0), new Vector3(0, 3, 0), random() < 0.65 ? 'ruin' : 'concrete'));
    }
    const top = floors * 3;
    solids.push(
      box(3, 0.4, 0.7, stone).move(bays * 1.5 - bay * 3 - 1.5, top, 0.3),
      rock([0.5, 0.5, 0.4], stone, seed * 3 + bay).move(bays * 1.5 - bay * 3 - random() * 3, top + 0.3, 0.3),
    );
    solids.push(box(0.4, top, 0.5, stone).move(bays * 1.5 - bay * 3, top / 2, 0.1));
    const from: Point = [bays * 1.5 - bay * 3 - 0.8, top + 0.2, -0.1];
    solids.push(
      tube(
        [from, [from[0] + 0.1, top * 0.6, -0.16], [from[0] - 0.1, top * 0.25, -0.12]],
        [0.08, 0.1, 0.02],
        leaves[bay % 4]!,
        { sides: 5 },
      ),
    );
    solids.push(
      blob(0.7 + random() * 0.4, leaves[(bay + 1) % 4]!, seed * 20 + bay, 6)
        .scale(1, 0.7, 0.8)
        .move(from[0] - 0.5, top + 0.4, 0.2),
    );
  }
  solids.push(
    ...bushes(seed + 3).map((solid) => solid.move(-3, 0, -0.6)),
    ...bushes(seed + 5).map((solid) => solid.move(2.6, 0, -0.7)),
  );
  return [new Solid(faces, 5), ...solids];
}

/** The last street sign before nothing. */
export const roadSign = (): Solid[] => [
  textured(box(0.12, 2.6, 0.12, paint(0xffffff)), 'rust')
    .turn(0, 0, 5)
    .move(0, 1.3, 0),
  ...board(0.06, 2.3, -0.05, 180, 1.9, 0.95, 'signDawn', paint(0xb0a890), 0.08).map((solid) => solid.turn(0, 0, 5)),
  ...fern(3).map((solid) => solid.scale(0.6)),
];
