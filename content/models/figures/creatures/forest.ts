/*
 * Builds two plant giants, a tree and a mushroom, by handing solids bound to bones to fighter.
 * Both share one build, one set of limbs and one temper of poses and blows, so a change to any of
 * these alters both. What differs is the trunk, the head, the stature and the paints. A variant
 * can bring colours, which go through tinted, and extra parts, which are put in front of the
 * body's own.
 */
import { range } from 'es-toolkit';
import { both, type Pose, through } from '#content/models/kit/clips';
import { glowing, type Paint, paint } from '#content/models/kit/Paints';
import { ball, column, lathe, type Point, Solid, tube } from '#content/models/kit/Solid';
import type { Part } from '#content/models/kit/skinned';
import { onBoth, rock, type Side } from '../gear';
import { armChain, type Build, legChain, man, spineChain } from '../human';
import { fighter } from '../humanModel';
import { guard } from '../people';
import { back, pound, smash, swipe } from './blows';
import { tinted, type Variant } from './variant';

// Walking plants with the body of a giant.

const build: Build = { ...man, shoulder: 0.36 };

/**
 * The spread comes first, so the keys after it win over whatever guard sets for the same bones.
 * The neck's -12 works against the 12 of the spine and keeps the face from sinking with the stoop.
 */
const ready: Pose = {
  ...guard(0.1, 0.12),
  hipsAt: [0, -0.1, 0],
  spine: [12, 0, 0],
  chest: [4, 0, 0],
  neck: [-12, 0, 0],
  ...both('arm', [-16, 0, 22]),
  ...both('fore', [-34, 0, 0]),
};

/**
 * A pose listed twice in a row is held between its two keys. In the attack the swipe stays from
 * 0.52 to 0.68 of 1.05 s, which is about 0.55 to 0.71 s. In the skill the raised pound is held
 * from 0.48 to 0.66 s, and the smash from 0.84 to 1.14 s.
 */
const temper = {
  rest: ready,
  ready,
  attack: { duration: 1.05, rate: 18, pose: through(ready, [0.34, back], [0.52, swipe], [0.68, swipe]) },
  skill: {
    duration: 1.5,
    rate: 18,
    pose: through(ready, [0.32, pound], [0.44, pound], [0.56, smash], [0.76, smash]),
  },
  run: both('arm', [-10, 0, 26]),
};

/**
 * The left side is positive x. The limbs and the shoulder leaves both take their side from here,
 * so they cannot end up on opposite sides.
 */
const signOf = (side: Side): 1 | -1 => (side === 'L' ? 1 : -1);

/** A leg that ends in roots, and an arm that ends in twigs. */
const limbs = (main: Paint, ends: Paint, thick: number): Part[] =>
  onBoth((side): Part[] => {
    const leg = signOf(side) * 0.15;
    // The arm hangs at the shoulder width of the same build that goes to fighter. A fixed number
    // here would let the arm and its bones drift apart when the build changes.
    const arm = signOf(side) * build.shoulder;
    // Each side gives four parts. Leg and arm are bound to a whole chain of bones so that they can
    // bend, while roots and twigs follow only the foot or the hand. The factor thick widens
    // cross-sections but not lengths, and it leaves out the tips of roots and twigs, which stay
    // sharp on a stout limb. Three roots point forward at -50, 0 and 50 degrees, and one points
    // back.
    return [
      {
        solid: column(
          [
            { at: [leg, 0.02, 0], size: [0.13 * thick, 0.15 * thick] },
            { at: [leg, 0.2, 0], size: [0.09 * thick, 0.1 * thick] },
            { at: [leg, 0.5, 0], size: [0.1 * thick, 0.11 * thick] },
            { at: [leg, 0.95, 0], size: [0.13 * thick, 0.14 * thick] },
          ],
          main,
          8,
          { crease: 25 },
        ),
        bones: legChain(side),
      },
      {
        solid: Solid.join(
          ...[-50, 0, 50, 180].map((turn) =>
            tube(
              [
                [0, 0.13, 0.05],
                [0, 0.07, 0.17],
                [0, 0.01, 0.32],
              ],
              [0.07 * thick, 0.06 * thick, 0.008],
              ends,
              { sides: 5 },
            ).turn(0, turn, 0),
          ),
        ).move(leg, 0, 0),
        bones: `foot${side}`,
      },
      {
        solid: tube(
          [
            [arm * 0.7, 1.5, 0],
            [arm, 1.4, 0],
            [arm, 1.16, 0],
            [arm, 1.02, 0],
            [arm, 0.88, 0],
          ],
          [0.1, 0.12, 0.085, 0.12, 0.1].map((radius) => radius * thick),
          main,
          { sides: 7, crease: 25 },
        ),
        bones: armChain(side),
      },
      {
        solid: Solid.join(
          ...[0, 1, 2, 3].map((finger) => {
            // A step of 1.57 is close to a quarter turn in radians, so four twigs go round the
            // hand. The added 0.6 keeps them from pointing straight ahead or straight sideways.
            const angle = finger * 1.57 + 0.6;
            // Here a is the share that goes sideways and b the share that goes forward. The first
            // twig has about 0.56 and 0.83.
            const [a, b] = [Math.sin(angle), Math.cos(angle)];
            // The twig bows out and comes in again: its distance along a goes from 0.04 to 0.12
            // and back to 0.06, while it drops from 0.9 to 0.6. For the first left twig this gives
            // x values of about 0.383, 0.428 and 0.394.
            return tube(
              [
                [arm + a * 0.04, 0.9, b * 0.05],
                [arm + a * 0.12, 0.76, b * 0.13],
                [arm + a * 0.06, 0.6, b * 0.08 + 0.03],
              ],
              [0.055 * thick, 0.042 * thick, 0.004],
              ends,
              { sides: 5 },
            );
          }),
        ),
        bones: `hand${side}`,
      },
    ];
  });

/** A walking tree with its crown on its shoulders. */
export function treant(name: string, variant: Variant = {}): string {
  // The order of the three paints is the order in which a variant lists its colours. Both bark
  // paints stay outside tinted, so the trunk looks the same in every variant.
  const [leaves, blossom, glow] = tinted(variant, paint(0x3c7a4a), paint(0x8ac84a), glowing(0xffd23c));
  const bark = paint(0x7c5e48);
  const darkBark = paint(0x4e3a30);
  // Each entry is the centre of a lump of leaves in model space, followed by its size. The lumps
  // overlap, so that they read as one crown.
  const crown: readonly (readonly [Point, number])[] = [
    [[0, 2.05, -0.16], 0.46],
    [[0.42, 1.86, -0.1], 0.34],
    [[-0.42, 1.88, -0.12], 0.35],
    [[0.24, 1.96, -0.46], 0.34],
    [[-0.26, 1.98, -0.44], 0.33],
    [[0.22, 2.26, 0], 0.28],
    [[-0.2, 2.3, -0.08], 0.3],
  ];
  // Body solids stand in model space, with the chest near 1.5, while head solids are measured from
  // near the head's own origin, so the two kinds of coordinates must not be mixed. Lumps 0, 3 and
  // 6 of the crown take the blossom paint. The nine glowing fruits are 40 degrees apart, which
  // makes one full round, and they alternate between 18 and 44 degrees above the level, at
  // distances of 0.5 to 0.62 from the crown's middle.
  return fighter(
    name,
    {
      build,
      height: 2.05,
      size: 1.2,
      stature: { legs: 0.6, arms: 1.3 },
      body: [
        ...(variant.parts ?? []),
        {
          solid: column(
            [
              { at: [0, 0.82, 0], size: [0.2, 0.18] },
              { at: [0, 0.96, 0], size: [0.31, 0.27] },
              { at: [0, 1.16, 0.01], size: [0.26, 0.23] },
              { at: [0, 1.36, 0.02], size: [0.34, 0.29] },
              { at: [0, 1.52, -0.02], size: [0.3, 0.26] },
              { at: [0, 1.72, -0.06], size: [0.2, 0.19] },
            ],
            bark,
            11,
            { crease: 20 },
          ),
          bones: spineChain,
        },
        ...limbs(bark, darkBark, 1.15),
        {
          solid: Solid.join(
            ...crown.map(([at, size], index) =>
              rock([size, size * 0.82, size], index % 3 ? leaves : blossom, index + 2).move(...at),
            ),
            ...range(9).map((index) =>
              ball(0.055, glow, 6)
                .move(0, 0, 0.5 + (index % 3) * 0.06)
                .turn(-18 - (index % 2) * 26, index * 40, 0)
                .move(0, 1.98, -0.2),
            ),
          ),
          bones: 'chest',
        },
        ...onBoth((side) => ({
          solid: rock([0.2, 0.16, 0.2], leaves, 5).move(signOf(side) * (build.shoulder + 0.04), 1.5, 0),
          bones: `clavicle${side}`,
        })),
      ],
      head: [
        column(
          [
            { at: [0, -0.12, 0.12], size: [0.1, 0.1], power: 3 },
            { at: [0, -0.02, 0.14], size: [0.17, 0.15], power: 3 },
            { at: [0, 0.14, 0.12], size: [0.18, 0.15], power: 3 },
            { at: [0, 0.26, 0.08], size: [0.13, 0.12], power: 3 },
          ],
          bark,
          9,
          { crease: 20 },
        ),
        tube(
          [
            [0, 0.14, 0.26],
            [0, 0.06, 0.36],
            [0, 0, 0.46],
          ],
          [0.045, 0.045, 0.02],
          darkBark,
          { sides: 5 },
        ),
        ...[1, -1].flatMap((x) => [
          ball(0.042, glow, 7)
            .scale(1.2, 0.8, 0.6)
            .move(x * 0.085, 0.12, 0.26),
          tube(
            [
              [x * 0.02, 0.15, 0.28],
              [x * 0.1, 0.19, 0.29],
              [x * 0.19, 0.24, 0.2],
            ],
            [0.02, 0.034, 0.012],
            darkBark,
            { sides: 5 },
          ),
          tube(
            [
              [x * 0.03, 0, 0.28],
              [x * 0.07, -0.12, 0.28],
              [x * 0.04, -0.3, 0.24],
            ],
            [0.045, 0.04, 0.005],
            leaves,
            { sides: 5 },
          ),
        ]),
      ],
    },
    temper,
  );
}

/** The cap leans back, so that the face shows from a camera above. */
const TILT = -26;

/** A walking mushroom under a wide cap. */
export function toadstool(name: string, variant: Variant = {}): string {
  // The first colour of a variant paints the stem here and the second the cap, whereas the tree
  // uses them for leaves and blossom. Gills and dark parts keep their own paints.
  const [stem, cap, glow] = tinted(variant, paint(0xcbbf9c), paint(0xc8483a), glowing(0xe8ff9a));
  const gills = paint(0x7a5c58);
  const dark = paint(0x2e2428);
  // Turn goes round the cap and pitch climbs from its rim towards the top, both in degrees.
  const spots: readonly (readonly [turn: number, pitch: number, size: number])[] = [
    [10, 34, 0.1],
    [-42, 46, 0.12],
    [58, 52, 0.11],
    [110, 36, 0.12],
    [170, 50, 0.1],
    [-110, 40, 0.12],
    [-160, 30, 0.09],
    [30, 66, 0.08],
    [-14, 68, 0.09],
    [85, 70, 0.08],
    [-75, 68, 0.08],
  ];
  // Builds a little mushroom at the origin, scales it, leans it and then moves it into place. The
  // lean grows with the distance from the middle of the body: at x 0.26 and z -0.2 it is -18
  // degrees about x and -23.4 about z, so the mushroom tips backwards and outwards.
  const small = (at: Point, size: number): Solid =>
    lathe(
      [
        [0.05, 0],
        [0.04, 0.16],
        [0.15, 0.14],
        [0.12, 0.22],
        [0.01, 0.27],
      ],
      [stem, gills, cap, glow],
      8,
      { crease: 50 },
    )
      .scale(size)
      .turn(at[2] * 90, 0, at[0] * -90)
      .move(...at);
  // A spot is pushed out by 0.5, pitched up, squashed to the shape of the cap and turned round it.
  // It then repeats the cap's own tilt and move, so a change to one has to be made to the other.
  // With pitch 34 and before the tilt, a spot sits at radius 0.485 and height 0.44, where the
  // cap's surface is at about 0.43, so it shows as a low bump.
  return fighter(
    name,
    {
      build,
      height: 2,
      size: 1.25,
      stature: { legs: 0.5, arms: 1.05 },
      body: [
        ...(variant.parts ?? []),
        {
          solid: column(
            [
              { at: [0, 0.8, 0], size: [0.24, 0.22] },
              { at: [0, 0.92, 0], size: [0.38, 0.35] },
              { at: [0, 1.12, 0.02], size: [0.4, 0.37] },
              { at: [0, 1.34, 0], size: [0.33, 0.3] },
              { at: [0, 1.5, 0], size: [0.25, 0.23] },
            ],
            stem,
            12,
          ),
          bones: spineChain,
        },
        {
          solid: lathe(
            [
              [0.46, 1.22],
              [0.47, 1.27],
              [0.34, 1.42],
              [0.24, 1.5],
            ],
            [gills, stem],
            12,
          ),
          bones: 'chest',
        },
        ...limbs(stem, gills, 1.1),
        {
          solid: Solid.join(
            small([0.26, 1.42, -0.2], 1),
            small([-0.3, 1.3, -0.16], 1.2),
            small([0.02, 1.3, -0.3], 0.9),
          ),
          bones: 'chest',
        },
      ],
      head: [
        column(
          [
            { at: [0, -0.1, 0.02], size: [0.23, 0.21] },
            { at: [0, 0.1, 0.03], size: [0.22, 0.21] },
            { at: [0, 0.3, 0.01], size: [0.19, 0.18] },
            { at: [0, 0.5, -0.06], size: [0.13, 0.12] },
          ],
          stem,
          11,
        ),
        lathe(
          [
            [0.18, 0.26],
            [0.56, 0.16],
            [0.62, 0.2],
            [0.58, 0.32],
            [0.44, 0.48],
            [0.24, 0.58],
            [0.02, 0.61],
          ],
          [gills, cap, cap, cap, cap, cap],
          14,
          { crease: 60 },
        )
          .turn(TILT, 0, 0)
          .move(0, 0.06, -0.06),
        ...spots.map(([turn, pitch, size]) =>
          ball(size, glow, 8)
            .scale(1, 1, 0.35)
            .move(0, 0, 0.5)
            .turn(-pitch, 0, 0)
            .scale(1.17, 0.86, 1.17)
            .turn(0, turn, 0)
            .move(0, 0.2, 0)
            .turn(TILT, 0, 0)
            .move(0, 0.06, -0.06),
        ),
        ...[1, -1].flatMap((x) => [
          ball(0.052, dark, 8)
            .scale(1, 1.2, 0.5)
            .move(x * 0.09, 0.08, 0.21),
          ball(0.03, glow, 7)
            .scale(1, 1.2, 0.5)
            .move(x * 0.09, 0.08, 0.235),
        ]),
        ball(0.07, dark, 8).scale(1.4, 0.6, 0.4).move(0, -0.04, 0.22),
        ...[-0.06, 0, 0.06].map((x) =>
          tube(
            [
              [x, -0.01, 0.24],
              [x, -0.05, 0.25],
            ],
            [0.016, 0.003],
            stem,
            { sides: 4 },
          ),
        ),
      ],
    },
    temper,
  );
}
