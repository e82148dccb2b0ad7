/*
 * Models the props of a desert valley and hands them to `roadScene` as a table of makers, together
 * with the item list, light, ground and sky. Props are built around their own origin with the
 * ground near y = 0. Where a maker uses its seed, size, shape or lean follows from it; `bones` and
 * the two mech entries ignore it and look the same each time.
 */
import { Vector3 } from 'three';
import { wastelandItems } from '#content/maps/wasteland';
import { rock } from '../figures/gear';
import { chance } from '../kit/chance';
import { type Paint, paint } from '../kit/Paints';
import { textured } from '../kit/Scenery';
import { ball, box, lathe, type Point, type Solid, tube } from '../kit/Solid';
import type { SceneFiles } from '../kit/stage';
import { mech } from './machines';
import { roadScene } from './roads';
import { fallenPipe, wreck } from './wilds';

const sandstone = paint(0xc98a5c);
const light = paint(0xe0ac78);
const bone = paint(0xece2cc);
const green = paint(0x7d9a58);
const steel = paint(0x7d858c);
const white = paint(0xffffff);

/**
 * Paints level bands by the mean height of a face's corners, five bands to `high`. With `high` 5,
 * a face at 1.5 falls in band 1 and turns light, one at 2.5 in band 2 and stays sandstone. Heights
 * are read as they stand, so move the solid into place before calling this.
 */
const layered = (solid: Solid, high: number): Solid =>
  solid.with((face) => {
    const y = face.corners.reduce((sum, corner) => sum + corner.y, 0) / face.corners.length;
    return { ...face, paint: Math.floor((y / high) * 5) % 2 ? light : sandstone };
  });

function cliff(seed: number): Solid[] {
  const random = chance(seed);
  return [0, 1, 2].map((index) => {
    // Later rocks are lower by `index`, so the ranges are 4 to 9, 3 to 8 and 2 to 7.
    const high = 4 + random() * 5 - index;
    // Five times the seed leaves room for the three indexes, so neighbouring cliffs don't share
    // rock shapes: seed 2 uses 10 to 12, seed 3 uses 15 to 17.
    return layered(
      rock([2.6 + random() * 1.4, high * 0.62, 2.4 + random()], sandstone, seed * 5 + index).move(
        (index - 1) * 3.2,
        high * 0.4,
        random() * 2,
      ),
      high,
    );
  });
}

function boulders(seed: number): Solid[] {
  // A single draw sets the size, between 0.6 and 1.4, and the other measures scale with it.
  const size = 0.6 + chance(seed)() * 0.8;
  return [
    layered(rock([size, size * 0.72, size * 0.9], sandstone, seed).move(0, size * 0.32, 0), size),
    rock([size * 0.4, size * 0.3, size * 0.4], light, seed + 40).move(size * 1.1, size * 0.14, 0.3),
  ];
}

function cactus(seed: number): Solid[] {
  const random = chance(seed);
  const high = 1.2 + random() * 1.3;
  // The sign of `x` picks the side. The arm starts on the trunk's axis, which hides its open joint
  // inside the trunk, then bends outwards and up.
  const arm = (x: number, y: number, up: number): Solid =>
    tube(
      [
        [0, y, 0],
        [x * 0.4, y + 0.05, 0],
        [x * 0.52, y + 0.25, 0],
        [x * 0.52, y + up, 0],
      ],
      [0.1, 0.12, 0.12, 0.09],
      green,
      { sides: 7, up: [0, 0, 1] },
    );
  return [
    tube(
      [
        [0, 0, 0],
        [0, high * 0.5, 0],
        [0, high, 0],
        [0, high + 0.1, 0],
      ],
      [0.15, 0.19, 0.16, 0.05],
      green,
      { sides: 8, up: [1, 0, 0] },
    ),
    arm(1, high * 0.4, 0.6),
    arm(-1, high * 0.55, 0.45),
    ball(0.07, paint(0xff8a9a), 6).move(0, high + 0.14, 0),
  ];
}

/** Plates, wheels and beams that the wind has half covered. */
function scrap(seed: number): Solid[] {
  const random = chance(seed);
  const colors = [paint(0xa5633c), paint(0x7d6a58), steel, paint(0xb8452f)];
  return Array.from({ length: 7 }, (_, index) => {
    const [x, z] = [(random() - 0.5) * 2.4, (random() - 0.5) * 1.8];
    const color = colors[index % 4]!;
    // Shape repeats every three pieces and colour every four, so they combine differently: indexes
    // 0, 3 and 6 are wheels, 1 and 4 plates, 2 and 5 beams. Plates ignore `color` and stay white
    // under the rust texture.
    const one =
      index % 3 === 0
        ? lathe(
            [
              [0.4, -0.09],
              [0.42, 0],
              [0.4, 0.09],
              [0.18, 0.1],
            ],
            color,
            12,
          )
        : index % 3 === 1
          ? textured(box(1.3, 0.08, 0.9, white), 'rust')
          : box(0.16, 0.16, 1.9, color);
    // Tilts by up to 35 and 25 degrees about the piece's own centre, then lifts that centre to
    // between 0.24 and 0.54, so low edges may sink into the ground.
    return one.turn(random() * 70 - 35, random() * 360, random() * 50 - 25).move(x, 0.24 + random() * 0.3, z);
  });
}

function bones(): Solid[] {
  const ribs = Array.from({ length: 6 }, (_, index) => {
    // The third pair is the tallest at 1.5; the first reaches 1.1 and the last 0.9.
    const high = 1.5 - Math.abs(index - 2) * 0.2;
    return ([1, -1] as const).map((x) =>
      tube(
        [
          [0, 0.3, index * 0.5],
          [x * 0.7, high * 0.6, index * 0.5],
          [x * 0.75, high, index * 0.5 + 0.1],
          [x * 0.3, high * 1.15, index * 0.5 + 0.2],
        ],
        [0.08, 0.075, 0.06, 0.015],
        bone,
        { sides: 5, up: [0, 0, 1] },
      ),
    );
  }).flat();
  const spine: Point[] = [
    [0, 0.2, -0.6],
    [0, 0.34, 0.6],
    [0, 0.32, 1.8],
    [0, 0.1, 3.2],
  ];
  return [
    ...ribs,
    tube(spine, [0.1, 0.13, 0.11, 0.03], bone, { sides: 6, up: [1, 0, 0] }),
    rock([0.42, 0.36, 0.6], bone, 3).move(0, 0.36, -1.2),
  ];
}

const pylon = (seed: number): Solid[] => {
  // Gives −5, 0 or 5 degrees; seed 4 stands upright.
  const lean = (seed % 3) * 5 - 5;
  const rust: Paint = paint(0x8a5a42);
  return [
    ...([1, -1] as const).flatMap((x) =>
      ([1, -1] as const).map((z) =>
        tube(
          [
            [x * 1.1, 0, z * 1.1],
            [x * 0.3, 9, z * 0.3],
          ],
          [0.09, 0.06],
          rust,
          { sides: 4 },
        ),
      ),
    ),
    ...[1.4, 3.2, 5, 6.8].flatMap((y) => {
      // Follows the legs, which close in from 1.1 at the ground to 0.3 at height 9, so the braces
      // meet them: at 5 it is about 0.66. Keep it in step with the legs' end points.
      const half = 1.1 - (y / 9) * 0.8;
      return [
        box(half * 2, 0.09, 0.09, rust).move(0, y, half),
        box(half * 2, 0.09, 0.09, rust).move(0, y, -half),
        box(0.09, 0.09, half * 2, rust).move(half, y, 0),
        box(0.09, 0.09, half * 2, rust).move(-half, y, 0),
      ];
    }),
    ...[7.4, 8.6].map((y) => box(4.4, 0.14, 0.2, rust).move(0, y, 0)),
  ].map((solid) => solid.turn(0, 0, lean));
};

/**
 * Matches exact colours, so a change of the mech's paints must be repeated here or those faces
 * keep their old look. Glow is tested first, which darkens lamps whatever their colour.
 */
const rusted = (solids: readonly Solid[]): Solid[] =>
  solids.map((solid) =>
    solid.with((face) => ({
      ...face,
      paint: face.paint.glow
        ? paint(0x4a4440)
        : face.paint.color === 0xe3dccb
          ? paint(0xb09880)
          : face.paint.color === 0xd08a34
            ? paint(0x9a5a38)
            : face.paint,
    })),
  );

/** A dry valley where the war's machines stand as they were left. */
export const wasteland = (): SceneFiles =>
  roadScene({
    name: 'wasteland',
    light: {
      sun: new Vector3(-0.7, 0.6, -0.34).normalize().toArray(),
      sunColor: [0.98, 0.76, 0.46],
      skyColor: [0.54, 0.54, 0.62],
      groundColor: [0.6, 0.46, 0.34],
    },
    items: wastelandItems,
    makers: {
      cliff,
      rock: boulders,
      cactus,
      scrap,
      bones,
      pylon,
      wreck,
      pipe: fallenPipe,
      mech: () => rusted(mech()),
      // Tips the machine almost flat about its foot, then raises it by 0.9.
      fallen: () => rusted(mech()).map((solid) => solid.turn(-82, 0, 0).move(0, 0.9, 1)),
    },
    ground: 'sand',
    strips: [
      ['dry', 5.4, 2],
      ['road', 2.8, 1.1],
    ],
    tints: [0xffffff, 0xfaf2e6, 0xf2e6d6],
    line: 0xe0c890,
    fog: { start: 26, range: 80, color: [0.9, 0.74, 0.58] },
    sky: { horizon: 0xf0cfa0, middle: 0xe0b890, zenith: 0x9aa8b8, glow: 0xffe6b0, at: [-8, -8, 40] },
  });
