/** Props that several sites share. Their fronts face −z. */
import { range } from 'es-toolkit';
import { rock } from '#content/models/figures/gear';
import { chance } from '#content/models/kit/chance';
import { glowing, type Paint, paint } from '#content/models/kit/Paints';
import { textured } from '#content/models/kit/Scenery';
import { box, column, lathe, type Point, type Point2, Solid, tube } from '#content/models/kit/Solid';
import { blob } from '../plants';
import { type ModeSite, rim } from './ModeSite';

/**
 * The neutral base for textured solids. container() passes a colour there instead.
 */
export const white = paint(0xffffff);
export const iron = paint(0x4a515c);
export const rust = paint(0x9a5a38);
export const timber = paint(0x8f6238);
export const sandstone = [paint(0xc07c4c), paint(0xa8643e), paint(0xd6965e)];
const green = paint(0x6c9858);
export const ivory = paint(0xeadfc6);

/**
 * Wraps round, so index 5 in a list of four gives the second item. The list must not be empty and
 * the index must be a whole number from 0 up; otherwise the result is undefined although the type
 * says Item.
 */
export const pick = <Item>(items: readonly Item[], index: number): Item => items[index % items.length]!;

/**
 * The up vector is parallel to none of the axes, so upright and level rods both get a usable
 * cross-section. Rods with more than four sides get a wide crease angle and look round, while
 * square ones keep hard edges.
 */
export const rod = (from: Point, to: Point, radius: number, color: Paint, sides = 4): Solid =>
  tube([from, to], [radius], color, { sides, up: [0.6, 0.1, 0.8], crease: sides > 4 ? 70 : 20 });

/** A box that stands on the ground. */
export const block = (width: number, height: number, depth: number, color: Paint, bevel = 0): Solid =>
  box(width, height, depth, color, bevel).move(0, height / 2, 0);

/** A rock that is sunk into the ground, without the faces that nobody sees. */
export const crag = ([width, height, depth]: Point, color: Paint, seed: number): Solid =>
  rock([width, height * 0.72, depth], color, seed)
    .move(0, height * 0.28, 0)
    .filter(({ y }) => y > -height * 0.2);

/** Walls a site in with two rows of rock. They are `height` metres high behind the enemy and low near the camera. */
export function addCliffs(site: ModeSite, colors: readonly Paint[], height: number, gap = 0): void {
  // Each row is the number of rocks, the distance outwards and the size. Fewer but larger rocks
  // stand further out.
  for (const [count, out, size] of [
    [30, 1.5, 1],
    [22, 4, 1.9],
    [16, 8.5, 2.9],
  ] as const) {
    for (const { x, z, yaw, far, seed } of rim(count, out)) {
      // Only the innermost row opens, and only at the back. With the default gap of 0 the test
      // never holds, so the row stays closed.
      if (size === 1 && z > 0 && Math.abs(x) < gap) continue;
      const random = chance(seed);
      // Squaring far keeps rocks near the camera at about 0.9, while with height 3.6, far 1 and a
      // draw of 0.5 a rock of size 1 reaches 3.96. The power of 0.7 lets height grow more slowly
      // than width, about 2.1 times for size 2.9. This draw comes before the one for the width,
      // and swapping them changes the rocks.
      const high = (0.9 + height * far * far * (0.6 + random() * 0.5)) * size ** 0.7;
      site.put([crag([(1.15 + random() * 0.4) * size, high, 1.2 * size], pick(colors, seed), seed)], x, z, yaw);
    }
  }
}

/** A last row of rock behind the cliffs. A tall phone sees over them. */
export function addButtes(site: ModeSite, colors: readonly Paint[]): void {
  for (const seed of range(9)) {
    // Heights cycle through 9, 10 and 11 while the depth alternates between 22 and 24, so the
    // skyline does not look even.
    const butte = crag([4.2, 9 + (seed % 3), 3.5], pick(colors, seed), seed);
    site.put([butte], (seed - 4) * 3.9, 22 + (seed % 2) * 2, seed * 50);
  }
}

/** Scatters small things over the ground that the camera sees, more of them towards its sides. */
export function strew(
  site: ModeSite,
  count: number,
  make: (seed: number) => Solid[],
  [from, to]: Point2 = [-7, 10],
): void {
  // The count is also the seed, so changing it moves the things that were already there and does
  // not merely add some.
  const random = chance(count);
  for (const seed of range(count)) {
    // Odd seeds go to the right and even ones to the left. The exponent below 1 pushes things
    // outwards: a draw of 0.25 becomes 0.47 and lands 2.4 metres from the middle instead of 1.3.
    const x = (seed % 2 ? 5.2 : -5.2) * random() ** 0.55;
    site.put(make(seed), x, from + random() * (to - from), random() * 360, 0.6 + random() * 0.8);
  }
}

/**
 * The centre lies 0.3 of the size above the ground and the half height is about 0.8 of it, so the
 * pebble is partly sunk and never seems to float.
 */
export const pebble = (color: Paint, seed: number, size = 0.14): Solid =>
  blob(size, color, seed, 5)
    .scale(1.3, 0.8, 1)
    .move(0, size * 0.3, 0)
    .creased(70);

/**
 * Five three-sided blades, cut to 1, 0.8 or 0.6 of the height, lean further out one after another.
 * Turning each by 137 degrees keeps neighbours from lining up. They are joined into one solid,
 * since strew and rim place tufts in large numbers.
 */
export const tuft = (color: Paint, height = 0.4): Solid[] => [
  Solid.join(
    ...range(5).map((blade) =>
      lathe(
        [
          [0.05, 0],
          [0, height * (1 - (blade % 3) * 0.2)],
        ],
        color,
        3,
        { caps: 'none', crease: 130 },
      )
        .turn(14 + blade * 7, blade * 137, 0)
        .lift(blade * 0.05),
    ),
  ),
];

/** A six-sided crystal whose facets differ in brightness. */
export const crystal = (radius: number, height: number, color: number): Solid =>
  new Solid(
    lathe(
      [
        [radius * 0.7, -0.1],
        [radius, height * 0.72],
        [0, height],
      ],
      glowing(color),
      6,
      { caps: 'none' },
    ).faces.map((face, index) => ({
      ...face,
      lift: pick([-0.5, -0.2, -0.42, -0.1, -0.32, -0.55], index) + (index > 5 ? 0.4 : 0),
    })),
    10,
  );

/**
 * The four small crystals are tilted, moved out and only then turned round the centre, so each
 * leans in its own direction. Their heights are 0.55, 0.68, 0.81 and 0.94, each used once, and the
 * seed decides where that order begins.
 */
export const crystals = (color: number, seed: number): Solid[] => [
  crystal(0.22, 1.3, color).turn(8, seed * 50, 0),
  ...range(4).map((index) =>
    crystal(0.15, 0.55 + 0.13 * ((index + seed) % 4), color)
      .turn(26 + index * 6, 0, 0)
      .move(0, 0, 0.16)
      .turn(0, index * 95 + seed * 40, 0),
  ),
];

/** A curved tusk, rib or claw that bends towards −z. */
export const tusk = (height: number, radius: number, color = ivory): Solid =>
  tube(
    range(6).map(
      (step): Point => [
        0,
        height * Math.sin(step * 0.3),
        height * (0.22 * Math.sin(step * 0.75) - step * step * 0.012),
      ],
    ),
    [1, 0.95, 0.85, 0.68, 0.42, 0.05].map((share) => share * radius),
    color,
    { sides: 6, up: [1, 0, 0], crease: 70 },
  );

/**
 * Lies along x. The radius swells to 0.1 near both ends and shrinks to 0.04 between them, which
 * forms the knuckles and the shaft.
 */
export const bone = (): Solid[] => [
  tube(
    [-0.36, -0.28, -0.2, 0.2, 0.28, 0.36].map((x): Point => [x, 0.05, 0]),
    [0.06, 0.1, 0.04, 0.04, 0.1, 0.06],
    ivory,
    { sides: 5, up: [0, 1, 0], flat: 0.6, crease: 90 },
  ),
];

/** The horned skull of a beast, about a metre long. */
export const skull = (eyes = paint(0x241c22)): Solid[] => [
  column(
    [
      { at: [0, -0.8, 0], size: [0.12, 0.08] },
      { at: [0, -0.4, 0.03], size: [0.19, 0.14] },
      { at: [0, -0.1, 0.08], size: [0.4, 0.24] },
      { at: [0, 0.2, 0.08], size: [0.36, 0.27] },
      { at: [0, 0.38, 0.05], size: [0.18, 0.14] },
    ],
    ivory,
    8,
    { crease: 30 },
  )
    .turn(72, 0, 0)
    .move(0, 0.5, 0),
  ...[1, -1].flatMap((side) => [
    box(0.22, 0.1, 0.14, eyes, 0.03)
      .turn(-30, side * -28, side * 14)
      .move(side * 0.2, 0.52, -0.2),
    tusk(0.8, 0.11)
      .turn(0, 0, side * -52)
      .move(side * 0.28, 0.56, 0.1),
    ...range(4).map((tooth) =>
      tusk(tooth ? 0.13 : 0.26, 0.035)
        .turn(0, 0, 180)
        .move(side * (0.1 + tooth * 0.03), 0.24 + tooth * 0.02, tooth * 0.13 - 0.72),
    ),
  ]),
];

/**
 * The spine runs along z. The second pair of ribs is the longest at 1, with 0.86 on both sides of
 * it and 0.72 for the last, and the quarter turn by side bends each pair in opposite directions.
 */
export const ribcage = (): Solid[] => [
  rod([0, 0.06, -1.1], [0, 0.06, 1.2], 0.08, ivory, 5),
  ...range(4).flatMap((rib) =>
    [1, -1].map((side) =>
      tusk(1 - Math.abs(rib - 1) * 0.14, 0.06)
        .turn(28, side * 90, 0)
        .move(side * 0.08, 0, rib * 0.45 - 0.7),
    ),
  ),
];

/**
 * The arms share one shape, mirrored by side, but join the trunk at 0.84 and 0.56, so the plant is
 * not symmetrical.
 */
export const cactus = (): Solid[] => [
  tube(
    [
      [0, 0, 0],
      [0, 1.5, 0],
      [0, 1.66, 0],
    ],
    [0.17, 0.18, 0.08],
    green,
    { sides: 7, crease: 30 },
  ),
  ...[1, -1].map((side) =>
    tube(
      [
        [0, 0, 0],
        [side * 0.38, 0.04, 0],
        [side * 0.48, 0.24, 0],
        [side * 0.48, 0.62, 0],
      ],
      [0.1, 0.12, 0.12, 0.08],
      green,
      { crease: 30 },
    ).move(0, 0.7 + side * 0.14, 0),
  ),
];

/**
 * Five paints cover the bands between six profile points from the bottom up: body, dark belt,
 * body, rim and lid. The middle of the lid lies at 0.86, just below the rim at 0.9.
 */
export const drum = (color: Paint, lid = iron): Solid[] => [
  lathe(
    [
      [0.34, 0],
      [0.34, 0.36],
      [0.345, 0.56],
      [0.34, 0.9],
      [0.28, 0.9],
      [0, 0.86],
    ],
    [color, paint(0x2e3036), color, iron, lid],
    9,
    { caps: 'none', crease: 50 },
  ),
];

/**
 * The origin is the middle of the larger box. The smaller one stands beside it at x = 0.75, so the
 * group reaches further to that side and turns round the larger box.
 */
export const crate = (module: 'wood' | 'crate' = 'crate'): Solid[] => [
  textured(block(0.8, 0.7, 0.8, white), module),
  textured(block(0.55, 0.5, 0.55, white), module)
    .turn(0, 25, 0)
    .move(0.75, 0, -0.2),
];

/**
 * The upper row has one bag fewer and is centred on its own, so its bags lie over the joints: for
 * a length of 3 the lower ones are at -0.7, 0 and 0.7, the upper ones at -0.35 and 0.35. Adding
 * row * 9 gives the upper row other seeds, up to a length of 9.
 */
export const sandbags = (length: number): Solid[] =>
  range(2).flatMap((row) =>
    range(length - row).map((index) =>
      blob(0.36, paint(pick([0xc2a878, 0xb09868, 0xcdb68a], index + row)), index + row * 9, 6)
        .scale(1.15, 0.6, 0.75)
        .move((index - (length - row - 1) / 2) * 0.7, 0.1 + row * 0.24, 0)
        .creased(80),
    ),
  );

/** Three crossed girders that stop vehicles. */
export const tankTrap = (): Solid[] =>
  range(3).map((index) =>
    box(0.13, 1.4, 0.13, rust)
      .turn(52, index * 120, 0)
      .move(0, 0.42, 0),
  );

/**
 * The three frames are 0.06 higher than the body and 0.04 wider on each side, so they stand out as
 * ribs. Their height of 1.96 is also the step with which loadingYard() stacks containers.
 */
export const container = (color: number): Solid[] => [
  textured(block(4, 1.9, 1.9, paint(color)), 'shutter').lift(0.5),
  ...[-1.95, 0, 1.95].map((x) => block(0.14, 1.96, 1.98, paint(color)).move(x, 0, 0).lift(-0.3)),
];

/**
 * The profile goes up the tread, over the top and down the inside, and without caps the middle
 * stays open.
 */
export const tyre = (): Solid[] => [
  lathe(
    [
      [0.4, 0],
      [0.46, 0.12],
      [0.4, 0.25],
      [0.24, 0.25],
      [0.2, 0.04],
    ],
    paint(0x35353a),
    10,
    { caps: 'none' },
  ),
];

/** Adds a lamp on a post, with its light. */
export function addLantern(site: ModeSite, x: number, z: number, color = 0xffc060, height = 1.7): void {
  const post = [block(0.1, height, 0.1, iron), block(0.24, 0.3, 0.24, glowing(color)).move(0, height, 0).lift(0.4)];
  site.put([...post, block(0.36, 0.07, 0.36, iron).move(0, height + 0.3, 0)], x, z);
  // The light needs site coordinates, so x and z are repeated here. It sits in the middle of the
  // glowing head: with the default height that spans 1.7 to 2, and the light is at 1.85.
  site.shine([x, height + 0.15, z], color);
}

/** Specks of light in the air. */
export function addSparks(site: ModeSite, count: number, color: number, [from, to]: Point2 = [-6, 10]): void {
  // The colour is the seed, so another colour also moves the specks, and two calls with equal
  // arguments would put them in the same places.
  const random = chance(color);
  for (const index of range(count)) {
    // Specks alternate between the sides at 1.5 to 5.3 metres, which keeps the middle clear.
    const x = (index % 2 ? 1 : -1) * (1.5 + random() * 3.8);
    site.halo([x, 0.4 + random() * 2.2, from + random() * (to - from)], color, 0.08 + random() * 0.1, 1);
  }
}
