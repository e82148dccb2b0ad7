/*
 * A set of independent builders for street furniture, each returning solids around the origin for
 * the caller to place. Most heights are given from the ground at y = 0, and since `box` is
 * centred, a box is moved up by half its height or more. Flat pictures are single tiles wrapped in
 * a Solid, set just in front of the body behind them. Nothing is kept between calls: `crates` and
 * `lightChain` vary only with their arguments.
 */
import { Vector3 } from 'three';
import { chance } from '../kit/chance';
import { glowing, paint } from '../kit/Paints';
import { textured } from '../kit/Scenery';
import { ball, box, lathe, type Point, plate, Solid, tube } from '../kit/Solid';
import { amber, cyan, dark, pale, steel, warm } from './paints';
import { shine, tile } from './walls';

// Street props. Each faces −z.

export const streetLamp = (): Solid[] => [
  lathe(
    [
      [0.2, 0],
      [0.2, 0.14],
      [0.13, 0.2],
      [0.075, 0.32],
      [0.055, 3.3],
    ],
    dark,
    8,
  ),
  tube(
    [
      [0, 3.2, 0],
      [0, 3.62, 0],
      [0, 3.86, -0.3],
      [0, 3.9, -0.8],
    ],
    [0.05, 0.045, 0.04],
    dark,
    { sides: 6, up: [1, 0, 0] },
  ),
  box(0.26, 0.09, 0.74, dark).move(0, 3.9, -0.95),
  box(0.18, 0.04, 0.62, warm).move(0, 3.85, -0.95),
  box(0.13, 0.5, 0.03, amber).move(0, 1.7, -0.07),
];

/**
 * The back leans by 10 degrees. The upper slat is also set 0.036 further back, so that both slats
 * lie along the tilted supports.
 */
export const bench = (): Solid[] => [
  ...[-0.16, 0.02, 0.2].map((z) => textured(box(1.8, 0.06, 0.15, paint(0xd8a06a)), 'plain').move(0, 0.46, z)),
  ...[0.68, 0.86].map((y) =>
    box(1.8, 0.13, 0.05, paint(0xd8a06a))
      .turn(10, 0, 0)
      .move(0, y, 0.32 + (y - 0.68) * 0.2),
  ),
  ...[-0.7, 0.7].flatMap((x) => [
    box(0.08, 0.46, 0.5, dark).move(x, 0.22, 0.03),
    box(0.07, 0.6, 0.06, dark).turn(10, 0, 0).move(x, 0.7, 0.34),
  ]),
];

/**
 * Three crates in a row and a fourth on top. The same seed gives the same pile, because sizes,
 * offsets and turns come from one generator in a fixed order.
 */
export const crates = (seed: number): Solid[] => {
  const random = chance(seed);
  return Array.from({ length: 4 }, (_, index) => {
    const edge = 0.62 + random() * 0.2;
    const [x, y, z] = index === 3 ? [0.2, 0.78, 0.05] : [(index - 1) * 0.92, 0, random() * 0.3];
    // The turn, up to 17 degrees either way, comes before the move so that a crate turns in place.
    // Half the edge is added to y because the box is centred.
    return textured(box(edge, edge, edge, paint(index % 2 ? 0xffffff : 0xd8c8a8), 0), 'crate')
      .turn(0, (random() - 0.5) * 34, 0)
      .move(x, y + edge / 2, z);
  });
};

/**
 * Posts stand about 2 apart with one at each end: a length of 6 gives 3 gaps and posts at −3, −1,
 * 1 and 3. The length must be at least 1, since below that the number of gaps rounds to 0 and the
 * division has no valid result.
 */
export const barrier = (length: number): Solid[] => [
  box(length, 0.3, 0.42, pale, 0.05).move(0, 0.15, 0),
  box(length, 0.09, 0.16, steel).move(0, 1.06, 0),
  box(length, 0.5, 0.045, paint(0x8fc3d6)).move(0, 0.68, 0),
  box(length - 0.1, 0.05, 0.44, amber).move(0, 0.27, 0),
  ...Array.from({ length: Math.round(length / 2) + 1 }, (_, index) =>
    box(0.13, 0.86, 0.15, dark).move(-length / 2 + (index * length) / Math.round(length / 2), 0.62, 0),
  ),
];

/**
 * The picture is at z = −0.385, 0.01 in front of the body, so the two surfaces do not flicker. It
 * starts at the +x side and runs towards −x, which makes it face −z.
 */
export const vendingMachine = (color: number): Solid[] => [
  box(1.05, 1.95, 0.75, paint(color), 0.06).move(0, 1, 0),
  new Solid(
    [tile(new Vector3(0.42, 0.72, -0.385), new Vector3(-0.84, 0, 0), new Vector3(0, 1.05, 0), 'shopCool', shine)],
    1,
  ),
  box(0.7, 0.2, 0.05, dark).move(0, 0.42, -0.37),
  box(1, 0.12, 0.06, cyan).move(0, 1.87, -0.37),
];

/** Small lights on a line between two places. */
export function lightChain(from: Point, to: Point, sag: number, seed: number): Solid[] {
  const colors = [warm, amber, glowing(0xff8f6b), cyan];
  // The number of gaps, about 0.8 each, so there is one lamp fewer. A distance of 8 gives 10 gaps
  // and 9 lamps. Places very close together get a line without lamps.
  const count = Math.round(new Vector3(...from).distanceTo(new Vector3(...to)) / 0.8);
  // A point on the line for a share from 0 to 1. The sine is 0 at both ends and 1 in the middle,
  // so the line meets both places and hangs down by the full `sag` halfway.
  const at = (share: number): Point => [
    from[0] + (to[0] - from[0]) * share,
    from[1] + (to[1] - from[1]) * share - Math.sin(share * Math.PI) * sag,
    from[2] + (to[2] - from[2]) * share,
  ];
  const line = tube(
    Array.from({ length: 9 }, (_, index) => at(index / 8)),
    [0.012],
    dark,
    { sides: 3, up: [0, 1, 0] },
  );
  // Shares start at `1 / count` and stop before 1, so no lamp sits on an end. `seed` shifts the
  // colour cycle and must be a whole number of 0 or more, or the lookup finds no paint.
  return [
    line,
    ...Array.from({ length: count - 1 }, (_, index) =>
      box(0.1, 0.13, 0.1, colors[(index + seed) % 4]!, 0.035)
        .move(...at((index + 1) / count))
        .move(0, -0.08, 0),
    ),
  ];
}

/** A cloth on a pole, with the city's mark. */
export const flag = (color: number): Solid[] => [
  lathe(
    [
      [0.18, 0],
      [0.18, 0.12],
      [0.06, 0.2],
      [0.045, 5],
    ],
    steel,
    7,
  ),
  box(1.3, 0.05, 0.05, steel).move(-0.6, 4.85, 0),
  plate(
    [
      [0, 0],
      [-1.15, 0],
      [-1.15, -2.3],
      [-0.575, -2.7],
      [0, -2.3],
    ],
    0.03,
    paint(color),
  )
    .move(-0.05, 4.8, 0)
    .map((corner) => corner.setZ(corner.z + Math.sin(corner.y * 2.2) * 0.07)),
  plate(
    [
      [-0.3, -0.3],
      [0.3, -0.3],
      [0, 0.26],
    ],
    0.05,
    paint(0xffe3a0),
  ).move(-0.62, 3.7, 0),
  ball(0.09, amber, 6).move(0, 5.05, 0),
];

/**
 * Three pieces stacked without gaps: the post up to 0.64, the light band to 0.7 and the cap to
 * 0.78. A new height for one means moving the next. The band is 0.005 wider than its neighbours,
 * so it stands out slightly.
 */
export const bollard = (): Solid[] => [
  lathe(
    [
      [0.16, 0],
      [0.16, 0.06],
      [0.11, 0.1],
      [0.11, 0.62],
      [0.12, 0.64],
    ],
    dark,
    8,
  ),
  lathe(
    [
      [0.125, 0.64],
      [0.125, 0.7],
    ],
    amber,
    8,
  ),
  lathe(
    [
      [0.12, 0.7],
      [0.03, 0.78],
    ],
    dark,
    8,
  ),
];

/** A glowing information screen. */
export const infoScreen = (): Solid[] => [
  box(0.9, 0.2, 0.5, dark, 0.05).move(0, 0.1, 0),
  box(0.2, 1.05, 0.14, steel, 0.04).turn(-8, 0, 0).move(0, 0.62, 0.05),
  new Solid(
    [tile(new Vector3(0.8, 1.1, -0.02), new Vector3(-1.6, 0, 0), new Vector3(0, 1.05, 0.1), 'screen', shine)],
    1,
  ),
  box(1.68, 1.13, 0.05, dark).turn(5, 0, 0).move(0, 1.62, 0.09),
];
