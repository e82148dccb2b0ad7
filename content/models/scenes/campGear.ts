/*
 * Builds the props of a camp from simple solids, each around its own origin with its foot at about
 * y 0, so that a scene can place and turn it freely. `pole`, `tongue` and `around` are the shared
 * building blocks: a straight bar, a flame and a ring of parts. Seeds vary only colour, size or
 * turn.
 */
import { rock } from '../figures/gear';
import { chance } from '../kit/chance';
import { glowing, paint } from '../kit/Paints';
import { ball, box, lathe, type Point, plate, type Solid, tube } from '../kit/Solid';
import { cyan, dark, steel, warm } from './paints';

// Props of the guild camp. Each faces −z.

const wood = paint(0x8a6240);
const cutWood = paint(0xd8b07a);
const charred = paint(0x4a3226);
const stone = paint(0x8d8a88);
const cloths = [0xb8503c, 0x3f7f8e, 0xc99a4a, 0x6c8450];

/**
 * The `up` direction lies along no axis, so a pole that runs along x, y or z is never parallel to
 * it.
 */
export const pole = (from: Point, to: Point, radius: number, color = wood): Solid =>
  tube([from, to], [radius, radius], color, { sides: 7, up: [0.6, 0.1, 0.8] });

/**
 * The steps divide the full circle, so six parts stand at 0, 60 and so on to 300, and none falls
 * on the first again.
 */
const around = <Part>(count: number, make: (index: number, degrees: number) => Part): Part[] =>
  Array.from({ length: count }, (_, index) => make(index, (index * 360) / count));

/**
 * Widest at a quarter of its height. With radius 0.42 and height 2 it is 0.25 wide at the foot,
 * 0.42 at 0.5, 0.23 at 1.2, and closes almost to a point.
 */
export const tongue = (radius: number, height: number, color: number): Solid =>
  lathe(
    [
      [radius * 0.6, 0],
      [radius, height * 0.25],
      [radius * 0.55, height * 0.6],
      [0.01, height],
    ],
    glowing(color),
    6,
  );

/**
 * Parts are moved out from the axis before they are turned, which spreads them into rings; the
 * other order would pile them up in one place. The logs lean from 0.95 at the foot to 0.2 at the
 * top.
 */
export const bonfire = (): Solid[] => [
  ...around(13, (index, degrees) =>
    rock([0.32, 0.24, 0.28], stone, index + 2)
      .move(0, 0.12, 1.25)
      .turn(0, degrees, 0),
  ),
  ...around(7, (index, degrees) =>
    pole([0, 0.05, 0.95], [0, 1.15, 0.2], 0.1, index % 2 ? charred : wood).turn(0, degrees, 0),
  ),
  ...around(6, (index, degrees) =>
    tongue(0.26, 0.9 + 0.25 * (index % 3), index % 2 ? 0xff6a1e : 0xff9430)
      .move(0, 0.05, 0.48)
      .turn(0, degrees + 25, 0),
  ),
  tongue(0.42, 2, 0xffc650).move(0, 0.1, 0),
];

/**
 * The log's top is at 0.49 and the plank's at 0.495, so the cut face just shows above the bark.
 */
export const logBench = (): Solid[] => [
  pole([-0.95, 0.24, 0], [0.95, 0.24, 0], 0.25),
  box(1.8, 0.05, 0.32, cutWood).move(0, 0.47, 0),
];

/** A wall tent with a lamp behind its open door. */
export function tent(seed: number): Solid[] {
  // The seed picks only the cloth and wraps around: 5 gives the second of four colours. It must be
  // a whole number, zero or more.
  const cloth = paint(cloths[seed % cloths.length]!);
  const gable = [
    [-1.6, 0],
    [1.6, 0],
    [1.45, 1.15],
    [0, 2.4],
    [-1.45, 1.15],
  ] as const;
  const door = [
    [-0.6, 0],
    [0.6, 0],
    [0, 1.8],
  ] as const;
  // The roof panels follow the gable's slope, which falls 1.25 over 1.45, or about 41 degrees.
  // Each is longer than the slope, so it meets the other near the ridge at 2.48 and overhangs the
  // side wall. The three strips cover 3.6 of depth over a body of 3.2.
  return [
    plate(gable, 3.2, paint(0xd8c8a4)),
    plate(door, 0.04, glowing(0xe8a858)).move(0, 0, -1.62),
    pole([0, 2.5, -1.95], [0, 2.5, 1.95], 0.06),
    pole([0, 0, -1.85], [0, 2.85, -1.85], 0.05),
    ...[-1, 1].flatMap((side) => [
      ...[-1.2, 0, 1.2].map((z, strip) =>
        box(2.3, 0.06, 1.2, cloth)
          .lift(strip === 1 ? 0.06 : 0)
          .turn(0, 0, -side * 40.5)
          .move(side * 0.86, 1.73, z),
      ),
      box(0.22, 1.9, 0.06, cloth)
        .turn(0, 0, side * 18)
        .move(side * 0.42, 0.92, -1.66),
      ...[-1.6, 1.6].map((z) => pole([side * 1.7, 1, z], [side * 2.2, 0, z], 0.02, cutWood)),
    ]),
  ];
}

/** A table with bowls, and the pot that fills them. */
export const kitchen = (): Solid[] => [
  box(1.8, 0.09, 0.9, cutWood).move(-0.4, 0.85, 0),
  ...[-1.15, 0.35].map((x) => box(0.1, 0.85, 0.75, wood).move(x, 0.42, 0)),
  ...[-1, -0.45, 0.1].flatMap((x, index) => [
    lathe(
      [
        [0.1, 0],
        [0.21, 0.14],
      ],
      paint(0xece4d4),
      10,
    ).move(x, 0.9, index % 2 ? 0.15 : -0.15),
    ball(0.15, paint([0xc8552e, 0x7fae4a, 0xe8b84a][index]!), 7).move(x, 1.03, index % 2 ? 0.15 : -0.15),
  ]),
  lathe(
    [
      [0.42, 0],
      [0.42, 0.12],
      [0.42, 0.3],
      [0.42, 0.42],
    ],
    [dark, glowing(0xff7a2a), dark],
    12,
  ).move(1.05, 0, 0),
  lathe(
    [
      [0.36, 0.42],
      [0.52, 0.62],
      [0.5, 1],
      [0.55, 1.05],
    ],
    steel,
    12,
  ).move(1.05, 0, 0),
  lathe(
    [
      [0.46, 1.05],
      [0.01, 1.08],
    ],
    paint(0xe09a3c),
    12,
  ).move(1.05, 0, 0),
  pole([1.1, 1, 0], [1.4, 1.55, 0.2], 0.03),
];

/** The coil that transfers energy between members. */
export const pylon = (): Solid[] => [
  lathe(
    [
      [0.7, 0],
      [0.66, 0.22],
      [0.4, 0.4],
      [0.2, 0.6],
      [0.16, 1.9],
    ],
    [dark, steel, dark, steel],
    10,
    { crease: 30 },
  ),
  ...[0.85, 1.2, 1.55].map((y, index) =>
    lathe(
      [
        [0.2, y - 0.06],
        [0.46 - index * 0.07, y],
        [0.2, y + 0.06],
      ],
      cyan,
      12,
    ),
  ),
  ...around(3, (_, degrees) =>
    tube(
      [
        [0, 1.8, 0.12],
        [0, 2.1, 0.48],
        [0, 2.65, 0.3],
      ],
      [0.07, 0.06, 0.02],
      steel,
      { sides: 5, up: [1, 0, 0] },
    ).turn(0, degrees, 0),
  ),
  ball(0.26, cyan, 10).move(0, 2.3, 0),
];

/** A guild's colours with a golden chevron, and a lantern on top. */
export const banner = (color = 0xb8352c): Solid[] => [
  pole([0, 0, 0], [0, 3.7, 0], 0.06, dark),
  pole([-0.6, 3.35, -0.08], [0.6, 3.35, -0.08], 0.04, dark),
  plate(
    [
      [-0.5, 1.5],
      [0, 1.8],
      [0.5, 1.5],
      [0.5, 3.3],
      [-0.5, 3.3],
    ],
    0.04,
    paint(color),
  ).move(0, 0, -0.1),
  ...[2.35, 2.7].flatMap((y) =>
    [-1, 1].map((side) =>
      box(0.42, 0.11, 0.08, paint(0xf2c65a))
        .turn(0, 0, -side * 35)
        .move(side * 0.15, y, -0.1),
    ),
  ),
  ball(0.14, warm, 7).move(0, 3.8, 0),
];

export function stake(seed: number): Solid {
  const height = 1.7 + chance(seed)() * 0.5;
  // The shaft is 1.7 to 2.2 high, and the point adds 0.4. Two bands take two paints, so only the
  // point shows cut wood.
  return lathe(
    [
      [0.24, 0],
      [0.23, height],
      [0.01, height + 0.4],
    ],
    [wood, cutWood],
    6,
    { crease: 25 },
  );
}

/**
 * Each cone starts below the tip of the one beneath: the first ends at 2.9, the second starts at
 * 2. The trunk ends inside the lowest cone. Turning each tier by 20 degrees keeps the edges of the
 * eight-sided cones from lining up.
 */
export const pine = (seed: number): Solid[] => [
  pole([0, 0, 0], [0, 1.4, 0], 0.22),
  ...[0, 1, 2, 3].map((tier) =>
    lathe(
      [
        [1.7 - tier * 0.35, 1 + tier],
        [0.01, 2.9 + tier * 0.9],
      ],
      paint((seed + tier) % 2 ? 0x356a48 : 0x447a4c),
      8,
      { crease: 25 },
    ).turn(0, seed * 31 + tier * 20, 0),
  ),
];
