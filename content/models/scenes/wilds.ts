/*
 * Makes plants, rocks and ruins for scenes outside the city, each as a list of solids around a
 * local origin. The makers build on one another: a wreck is overgrown with a fern, and a ruin has
 * bushes at its foot. Seeds choose colours by remainder and feed both the random source and the
 * rock and leaf shapes, with offsets or factors so that parts of one prop differ. They should be
 * whole numbers from 0 up, since others can miss the colour lists.
 */
import { Vector3 } from 'three';
import { rock } from '../figures/gear';
import { chance } from '../kit/chance';
import { glowing, type Paint, paint } from '../kit/Paints';
import { ball, box, type Face, lathe, type Point, plate, Solid, tube } from '../kit/Solid';
import { hoverCar } from './machines';
import { blob } from './plants';
import { tile } from './walls';

// Plants and wrecks outside the city walls.

const moss = paint(0x6f8f3e);
const leaves = [paint(0x4f8a3e), paint(0x639c44), paint(0x3f7440), paint(0x7fae4a)];
const stone = paint(0x8d9088);
const glows = [glowing(0x9dff5a), glowing(0x5affd0), glowing(0xffa04a)];

/**
 * Draws a flat leaf outline in x and y, then bends it point by point.
 */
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
    // Share of the way to the tip, from 0 to 1. The droop grows with its square, so the base stays
    // put and the tip falls most: with a bend of 0.8 the tip ends at 0.4 of `long` in height. The
    // x term lifts both edges and folds the leaf along its middle.
    const share = y / long;
    return new Vector3(
      x,
      y * (1 - share * 0.3 * bend) - bend * share ** 2 * long * 0.45,
      z + y * 0.75 + Math.abs(x) * 0.3,
    );
  });

export function fern(seed: number): Solid[] {
  const random = chance(seed);
  // Fronds stand 45 degrees apart plus up to 24 of scatter, so they keep their order around the
  // plant with at least 21 degrees between neighbours.
  return Array.from({ length: 8 }, (_, index) =>
    frond(0.9 + random() * 0.5, 0.13, 0.8 + random() * 0.5, leaves[index % 4]!).turn(0, index * 45 + random() * 24, 0),
  );
}

/** Glowing mushrooms. */
export function mushrooms(seed: number): Solid[] {
  const random = chance(seed);
  const glow = glows[seed % 3]!;
  return Array.from({ length: 4 }, (_, index) => {
    const high = [1.05, 0.66, 0.45, 0.3][index]! * (0.85 + random() * 0.4);
    const wide = high * 0.46;
    // The tallest stands in the middle and the others on a circle of radius 0.5, about 120 degrees
    // apart (2.1 radians).
    const [x, z] = [index ? Math.sin(index * 2.1) * 0.5 : 0, index ? Math.cos(index * 2.1) * 0.5 : 0];
    const cap = paint([0xb04a5c, 0x4a6ab0, 0xb07a3a][seed % 3]!);
    // Built from the stem up: stem, glowing underside, cap and three glowing spots. The
    // underside's corners are reversed to turn its faces round, so that it is seen from below.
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
    // Mean height of the face after the rock has been raised, so moss covers just the upper faces;
    // for a size of 1 the limit is 0.72.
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

/** A rusted car. */
export const wreck = (seed: number): Solid[] => {
  const rust = [paint(0x9a5a38), paint(0x7f6a52), paint(0x5f7a74)][seed % 3]!;
  // White serves as a marker for the bodywork: faces of exactly that colour take the rust, glowing
  // ones go dark and the rest keep their paint.
  const body = hoverCar(0xffffff).map((solid) =>
    solid.with((face) => ({
      ...face,
      paint: face.paint.glow ? paint(0x35383a) : face.paint.color === 0xffffff ? rust : face.paint,
    })),
  );
  // The tilted body sinks by 0.22, while the plants are added afterwards and stay upright.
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
    // Gives 1, 2 or 3 storeys per bay, which makes the broken upper edge; a draw of 0.5 gives 2.
    const floors = 1 + Math.floor(random() * 2.6);
    for (let level = 0; level < floors; level++) {
      // Bays are 3 wide and run from x = 6 down to −6, so that the wall looks towards −z.
      const corner = new Vector3(bays * 1.5 - bay * 3, level * 3, 0);
      faces.push(tile(corner, new Vector3(-3, 0, 0), new Vector3(0, 3, 0), random() < 0.65 ? 'ruin' : 'concrete'));
    }
    const top = floors * 3;
    solids.push(
      box(3, 0.4, 0.7, stone).move(bays * 1.5 - bay * 3 - 1.5, top, 0.3),
      rock([0.5, 0.5, 0.4], stone, seed * 3 + bay).move(bays * 1.5 - bay * 3 - random() * 3, top + 0.3, 0.3),
    );
    solids.push(box(0.4, top, 0.5, stone).move(bays * 1.5 - bay * 3, top / 2, 0.1));
    // Start of the vine, just above the bay's top and in front of the wall. It hangs to a quarter
    // of the height and thins out there.
    const from: Point = [bays * 1.5 - bay * 3 - 0.8, top + 0.2, -0.1];
    solids.push(
      tube(
        [from, [from[0] + 0.1, top * 0.6, -0.16], [from[0] - 0.1, top * 0.25, -0.12]],
        [0.08, 0.1, 0.02],
        leaves[bay % 4]!,
        { sides: 5 },
      ),
    );
    // Leaves at the head of the vine, in the next colour of the list so they stand out from its
    // stem.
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
