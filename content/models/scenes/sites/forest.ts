/** Plants of the irradiated forest. */
import { range } from 'es-toolkit';
import { Vector3 } from 'three';
import { glowing, type Paint, paint } from '#content/models/kit/Paints';
import type { Daylight } from '#content/models/kit/Scenery';
import { ball, lathe, type Point, Solid, tube } from '#content/models/kit/Solid';
import { blob } from '../plants';
import { mark, puddle } from './floors';
import type { ModeSite } from './ModeSite';
import { drum, ivory, pick } from './props';

/**
 * The clearing and the jungle camp both use this light, so a change here shows in both.
 */
export const forestNight: Daylight = {
  sun: [0.4, 0.85, -0.3],
  sunColor: [0.36, 0.48, 0.52],
  skyColor: [0.44, 0.56, 0.66],
  groundColor: [0.3, 0.48, 0.4],
};

/**
 * The order matters: both jungle sites pick their tufts by seed % 3, which leaves the blue at the
 * end to shrubs and rosettes.
 */
export const nightLeaves = [paint(0x2f8a6a), paint(0x256e66), paint(0x48a060), paint(0x3a5c8c)];
const sporeLights = [0x58f0ff, 0xb0ff50, 0xe878ff];
export const TOXIC = 0x9cff40;

/**
 * One blob sits on top at 0.62 m, and four smaller ones stand around it at 90 degree steps. The
 * colour index goes up with every second blob. The lift is set before the move, so it follows the
 * height within a blob: a first corner at y = 0.5 gets 0.08, one at 0.1 gets 0.
 */
export const shrub = (colors: readonly Paint[], seed: number): Solid[] =>
  range(5).map((index) =>
    blob(0.62 - index * 0.04, pick(colors, seed + (index >> 1)), seed + index, 7)
      .with((face) => ({ ...face, lift: Math.round(face.corners[0]!.y * 2) * 0.08 }))
      .filter(({ y }) => y > -0.25)
      .creased(75)
      .move(0, index ? 0.24 : 0.62, index && 0.62)
      .turn(0, index * 90 + seed * 30, 0),
  );

/** Broad leaves that arch outwards from one root. They have no underside. */
export function leafRosette(color: Paint): Solid[] {
  // One half of a leaf, from the midrib at x = 0 to its edge. Mirroring reverses the outline, but
  // mark turns it over again, so both halves face upwards. Their opposite lifts set them apart.
  const half = (side: number): Solid =>
    Solid.join(
      ...range(3).map((step) => {
        // The second list is the first one shifted by a step, so each piece starts as wide as the
        // last one ended. They must be changed together or the edge gets notches.
        const [from, to] = [[0.03, 0.2, 0.17, 0][step]!, [0.2, 0.17, 0][step]!];
        const [near, far] = [step * 0.4, step * 0.4 + 0.4];
        return mark(
          [
            [0, near],
            [side * from, near],
            [side * to, far],
            [0, far],
          ],
          color,
        );
      }),
    ).lift(side * 0.1);
  // This replaces the flat height from mark. The midrib climbs to 0.55 at z = 0.8 and droops to
  // about 0.37 at the tip, and the edges stand up to 6 cm higher than the midrib.
  const leaf = Solid.join(half(1), half(-1))
    .map(({ x, z }) => new Vector3(x, 0.55 * Math.sin(z * 2) + Math.abs(x) * 0.3, z))
    .creased(80);
  return range(6).map((index) =>
    leaf
      .scale(1 - (index % 2) * 0.25)
      .turn(0, index * 61, 0)
      .lift(0.15),
  );
}

/** A trunk on spreading roots. The crown is high above the camera's view, so there is none. */
export const rootedTrunk = (bark: Paint, seed: number): Solid[] => [
  tube(
    range(5).map((step): Point => [Math.sin(step + seed) * 0.18, step * step * 0.7, 0]),
    [0.95, 0.72, 0.6, 0.55, 0.5],
    bark,
    { sides: 8, up: [1, 0, 0], crease: 30, caps: 'none' },
  ),
  ...range(5).map((root) =>
    tube(
      [
        [0, 1.5, 0.4],
        [0, 0.5, 1],
        [0.2, 0.12, 1.7],
        [-0.1, -0.05, 2.5],
      ],
      [0.3, 0.28, 0.18, 0.06],
      bark,
      { sides: 5, up: [1, 0, 0], caps: 'none', crease: 80 },
    ).turn(0, root * 72 + seed * 25, 0),
  ),
];

function toadstool(color: number): Solid[] {
  // The limits 0.8 and 1 in the lift lie between the profile's heights of 0.78, 0.86 and 1.06.
  // Change the profile and they have to move too.
  const cap = lathe(
    [
      [0.56, 0.78],
      [0.55, 0.86],
      [0.38, 1.06],
      [0, 1.16],
    ],
    glowing(color),
    9,
    { caps: 'none' },
  ).with((face) => ({ ...face, lift: face.corners[0]!.y < 0.8 ? 0.2 : face.corners[0]!.y < 1 ? -0.45 : -0.3 }));
  // The stem ends at 0.85, above the cap's rim at 0.78 and below its top, so its open end stays
  // hidden.
  const stem = lathe(
    [
      [0.17, 0],
      [0.1, 0.85],
    ],
    ivory,
    6,
    { caps: 'none', crease: 70 },
  );
  // The spots alternate between two places on the slope. At 0.36 m out the cap is about 1.07 high,
  // so a ball of radius 0.07 at 1.04 shows its upper part.
  const spots = range(3).map((spot) =>
    ball(0.07, glowing(0xf0fff0), 4)
      .move(0, 1.04 + (spot % 2) * 0.04, 0.36 - (spot % 2) * 0.14)
      .turn(0, spot * 100 + 100, 0),
  );
  return [cap, stem, ...spots];
}

/**
 * Places one large toadstool with two smaller ones that lean and stand 0.55 m away. The seed sets
 * both the colour and the yaw of the group.
 */
export function addToadstools(site: ModeSite, x: number, z: number, seed: number, size = 1): void {
  const color = pick(sporeLights, seed);
  const group = [1, 0.6, 0.4].flatMap((scale, index) =>
    toadstool(color).map((solid) =>
      solid
        .scale(scale)
        .turn(index * 12, 0, 0)
        .move(0, 0, index && 0.55)
        .turn(0, index * 110, 0),
    ),
  );
  site.put(group, x, z, seed * 70, size);
  // The light is placed in the site and not in the group, so it has to be scaled by hand. At size
  // 2.3 it sits at 2.3 m, within the large cap, which spans about 1.8 to 2.7 m.
  site.shine([x, size, z], color, 0.5 + size * 0.4);
}

/** Adds a leaking waste drum. */
export function addLeak(site: ModeSite, x: number, z: number, yaw: number, size = 1): void {
  const tipped = drum(paint(0xe0b830), glowing(TOXIC)).map((solid) => solid.turn(-80, 0, 0).move(0, 0.28, 1.3));
  // The yaw doubles as the seed of the outline, where any number will do, since it only shifts
  // sine waves. Both puddles must get the same one.
  site.put([puddle(yaw, 0.9, glowing(0x3c9a38)), puddle(yaw, 0.68, glowing(TOXIC), 1), ...tipped], x, z, yaw, size);
  site.shine([x, 0.5, z], TOXIC, 0.9 * size);
}
