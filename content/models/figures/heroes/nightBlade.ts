/*
 * Builds the solids, poses and settings of one hero and gathers them in a single exported object.
 * The claw, ear, hair and mask solids are made around origins of their own, then the lists of
 * clothes, carries, head and headwear bind them to bones or pass them through gear helpers. Poses
 * name bones with angles in degrees. The temper turns them into motion: `ready` opens both moves,
 * and the two moves come from one function that takes a different spin for each.
 */
import { between, type Pose } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { box, lathe, plate, Solid, tube } from '#content/models/kit/Solid';
import { belt, held, kneePad, legging, onBoth, pauldron, scarf, skirt, sleeve, vest } from '../gear';
import { tail } from '../hairstyles';
import { hairCap, head, lock } from '../head';
import type { Hero } from '../hero';
import { type Build, woman } from '../human';
import { relaxed } from '../moves';
import { dressed, guard, skins } from '../people';

/**
 * Later keys win, so this keeps the bulk, limbs, head and female shape of `woman` and narrows the
 * shoulders from 0.175 to 0.168. Body and gear must share this object, because the position of the
 * arms is taken from `shoulder`.
 */
const build: Build = { ...woman, shoulder: 0.168 };

const suit = paint(0x2c2a3e);
const leather = paint(0x4a3a5e);
const silk = paint(0x8d3fa8);
const steel = paint(0x9aa4b8, { metal: 0.9, rough: 0.25 });
const neon = glowing(0xff4fc8);
const hairColor = paint(0x3b2f52);

/** A blade curved like a claw. */
const blade = Solid.join(
  plate(
    [
      [0.03, 0.06],
      [0.062, 0.2],
      [0.07, 0.38],
      [0.045, 0.56],
      [-0.03, 0.72],
      [0.006, 0.5],
      [0.004, 0.3],
      [-0.03, 0.06],
    ],
    0.018,
    steel,
    0.006,
  ).turn(90, 0, 0),
  plate(
    [
      [0.062, 0.1],
      [0.088, 0.24],
      [0.095, 0.4],
      [0.066, 0.57],
      [0.045, 0.56],
      [0.07, 0.38],
      [0.062, 0.2],
    ],
    0.01,
    neon,
  ).turn(90, 0, 0),
  lathe(
    [
      [0.014, -0.1],
      [0.018, 0.05],
    ],
    leather,
    6,
  ).turn(90, 0, 0),
  box(0.1, 0.026, 0.022, steel, 0.006).move(0, 0, 0.062),
);

/**
 * `x` is the side, 1 or -1, and multiplies just the x coordinates, so the tip lands at 0.1 or
 * -0.1. The glowing tube is thinner, ends lower (0.335 against 0.365) and runs slightly further
 * forward, so it reads as the inside of the ear with leather around it.
 */
const ear = (x: number): Solid =>
  Solid.join(
    tube(
      [
        [x * 0.055, 0.235, -0.01],
        [x * 0.085, 0.3, -0.005],
        [x * 0.1, 0.365, 0.0],
      ],
      [0.044, 0.03, 0.002],
      leather,
      { sides: 4, flat: 0.5, crease: 20 },
    ),
    tube(
      [
        [x * 0.056, 0.24, 0.01],
        [x * 0.084, 0.295, 0.012],
        [x * 0.096, 0.335, 0.01],
      ],
      [0.026, 0.018, 0.002],
      neon,
      { sides: 4, flat: 0.3, crease: 20 },
    ),
  );

/**
 * Three strands that start at y 0.27 and fall over the front, one in the middle and one down each
 * side. They go in the `head` list with the rest of the hair, not in `headwear` with the leather
 * cap and the mask.
 */
const hood = Solid.join(
  lock(
    [
      [0.02, 0.27, 0.05],
      [0.0, 0.25, 0.118],
      [-0.03, 0.2, 0.134],
      [-0.05, 0.13, 0.126],
    ],
    0.036,
    hairColor,
  ),
  lock(
    [
      [0.03, 0.27, 0.045],
      [0.055, 0.25, 0.112],
      [0.076, 0.19, 0.115],
      [0.09, 0.1, 0.09],
    ],
    0.034,
    hairColor,
  ),
  lock(
    [
      [-0.02, 0.27, 0.04],
      [-0.06, 0.24, 0.104],
      [-0.082, 0.18, 0.106],
      [-0.094, 0.08, 0.084],
    ],
    0.034,
    hairColor,
  ),
);

/**
 * Shares its last two arguments with the hair-coloured cap in the `head` list and differs in the
 * second, 0.026 against 0.014. Change the shared ones in both calls, or the two caps stop
 * matching.
 */
const hairHood = hairCap(leather, 0.026, -0.01, 0.185);

/**
 * The scale comes before the move, so it stretches the band about its own axis: 0.103 * 1.08 is
 * 0.111, and the shift then puts the front at about 0.123. In the other order the shift would be
 * stretched too.
 */
const mask = lathe(
  [
    [0.078, 0.0],
    [0.098, 0.03],
    [0.103, 0.072],
    [0.06, 0.08],
  ],
  leather,
  14,
  { crease: 60 },
)
  .scale(0.95, 1, 1.08)
  .move(0, 0, 0.012);

/**
 * The spread has to come first so that the angles below replace those of `guard`. Turns about y
 * cancel along the body: hips -24, spine 6, neck 10 and head 8 add up to 0, so she stands side-on
 * but faces forward. If one of them changes, another must make up for it.
 */
const ready: Pose = {
  ...guard(0.2, 0.2),
  hipsAt: [0, -0.14, 0],
  hips: [10, -24, 0],
  spine: [12, 6, 0],
  neck: [-10, 10, 0],
  head: [-8, 8, 0],
  armR: [22, 0, -36],
  foreR: [-74, 0, 0],
  armL: [-44, 0, 24],
  foreL: [-66, 0, 0],
  weaponR: [-24, 0, 0],
  weaponL: [10, -30, 0],
};

/**
 * The claws are built to point along z, so 104 degrees about x tips them towards the ground beside
 * the legs.
 */
const rest: Pose = {
  ...relaxed,
  hips: [0, 8, 3],
  hipsAt: [0.025, -0.015, 0],
  armR: [10, 0, -14],
  armL: [10, 0, 14],
  weaponR: [104, 0, 0],
  weaponL: [104, 0, 0],
  stepL: [0.02, 0, 0.05, 0, 14],
  stepR: [-0.01, 0, -0.03, 0, -12],
};

/**
 * Returns a function from the share of the move to a pose. The right claw strikes at 0.36 and the
 * left at 0.64. At 0.36 the x angles from hips to weapon, 18 + 12 - 84 - 10 + 60, come to -4,
 * which holds the claw almost level. `spin` adds to the turn of the hips by 0.3, 0.58 and 0.86 of
 * itself at 0.36, 0.48 and 0.64: with 360 they reach about 132, 249 and 280 degrees, with 0 they
 * stay at 24, 40 and -30.
 */
const dash = (spin: number): ((share: number) => Pose) =>
  between(
    [
      [0, ready],
      [
        0.2,
        {
          hipsAt: [0, -0.2, -0.12],
          hips: [14, -58, 0],
          spine: [16, -24, 0],
          neck: [-10, 40, 0],
          armR: [40, 0, -60],
          foreR: [-90, 0, 0],
          armL: [-60, 0, 6],
          foreL: [-90, 0, 0],
        },
      ],
      [
        0.36,
        {
          hipsAt: [0, -0.18, 0.3],
          hips: [18, 24 + spin * 0.3, 0],
          spine: [12, 26, 0],
          neck: [-12, -24, 0],
          armR: [-84, 20, 10],
          foreR: [-10, 0, 0],
          armL: [26, 0, 56],
          foreL: [-40, 0, 0],
          weaponR: [60, 0, 0],
          stepL: [0.05, 0, 0.5, 0, 6],
          stepR: [-0.06, 0.05, -0.1, 40, -20],
        },
      ],
      [
        0.48,
        {
          hipsAt: [0, -0.2, 0.32],
          hips: [16, 40 + spin * 0.58, 0],
          spine: [14, 20, 0],
          neck: [-10, -34, 0],
          armR: [-70, 50, 20],
          foreR: [-16, 0, 0],
          armL: [20, 0, 70],
          foreL: [-70, 0, 0],
          weaponR: [60, 0, 0],
          stepL: [0.05, 0, 0.5, 0, 6],
          stepR: [-0.06, 0.05, -0.1, 40, -20],
        },
      ],
      [
        0.64,
        {
          hipsAt: [0, -0.16, 0.34],
          hips: [16, -30 + spin * 0.86, 0],
          spine: [12, -30, 0],
          neck: [-10, 30, 0],
          armL: [-86, -20, -10],
          foreL: [-8, 0, 0],
          armR: [30, 0, -56],
          foreR: [-50, 0, 0],
          weaponL: [60, 0, 0],
          stepL: [0.05, 0, 0.5, 0, 6],
          stepR: [-0.06, 0.02, 0.0, 30, -20],
        },
      ],
      [1, { ...ready, hips: [10, -24 + spin * 0.3, 0] }],
    ],
    ready,
  );

/** Small and quick, with the ears of a cat and two claws of steel. */
export const nightBlade: Hero = {
  look: { build, height: 1.92 },
  skin: skins.pale,
  hands: leather,
  clothes: [
    ...dressed(build, {
      skin: skins.pale,
      trunk: suit,
      arms: [suit, suit, suit, suit, suit, skins.pale, skins.pale, suit],
      hands: leather,
      legs: suit,
      boots: { sole: paint(0x17151f), top: leather, cuff: silk, height: 0.42, wide: 0.96 },
    }),
    vest(build, 1.03, 1.42, leather, 0.01, silk),
    {
      solid: plate(
        [
          [-0.05, 0.06],
          [0.05, 0.06],
          [0.03, -0.05],
          [0, -0.09],
          [-0.03, -0.05],
        ],
        0.02,
        steel,
        0.006,
      )
        .turn(-6, 0, 0)
        .move(0, 1.385, 0.162),
      bones: 'chest',
    },
    ...belt(build, { strap: suit, buckle: steel, pouches: [75, -75], pouch: leather }),
    skirt(build, 1.0, 0.78, 0.035, silk, neon, 120),
    scarf(build, silk, 0.04),
    {
      solid: Solid.join(
        tube(
          [
            [0.05, 1.53, -0.09],
            [0.075, 1.42, -0.155],
            [0.09, 1.2, -0.17],
            [0.085, 0.95, -0.18],
            [0.1, 0.72, -0.2],
          ],
          [0.03, 0.05, 0.062, 0.066, 0.05],
          [silk, silk, silk, neon],
          { sides: 4, flat: 0.22, up: [0, 0, 1], crease: 30 },
        ),
        tube(
          [
            [-0.03, 1.53, -0.09],
            [-0.04, 1.4, -0.16],
            [-0.06, 1.18, -0.18],
            [-0.07, 1.02, -0.18],
            [-0.06, 0.86, -0.2],
          ],
          [0.03, 0.045, 0.056, 0.058, 0.045],
          [silk, silk, silk, neon],
          { sides: 4, flat: 0.22, up: [0, 0, 1], crease: 30 },
        ),
      ),
      // Binds each corner of the two tails to one whole bone by height, so they swing with the
      // cape bones. The tests run from the top and are strict: 1.42 gives capeA, 1.2 gives capeB,
      // 0.95 gives capeC, and exactly 1.45 falls to capeA.
      bones: ({ y }) =>
        y > 1.45 ? [['chest', 1]] : y > 1.22 ? [['capeA', 1]] : y > 0.98 ? [['capeB', 1]] : [['capeC', 1]],
    },
    ...pauldron(build, 'R', leather, neon, 0.8, 2),
    ...onBoth((side) => [
      sleeve(build, side, 0.93, 1.12, 0.044, 0.058, leather, neon),
      legging(build, side, 0.62, 0.7, 0.088, 0.094, leather),
      kneePad(build, side, leather, neon),
    ]),
  ],
  carries: [
    held(build, 'R', blade),
    held(build, 'L', blade.mirror()),
    { solid: tail(hairColor, 1.3, 0.06), bones: ({ y }) => (y > 1.62 ? [['hairA', 1]] : [['hairB', 1]]) },
  ],
  head: [
    ...head({ skin: skins.pale, eyes: paint(0xd04fe0), brows: hairColor, female: true, stern: 10 }),
    hairCap(hairColor, 0.014, -0.01, 0.185),
    hood,
    ear(1),
    ear(-1),
  ],
  headwear: [hairHood, mask],
  temper: {
    rest,
    ready,
    attack: { duration: 0.72, pose: dash(0), rate: 26 },
    skill: { duration: 1.1, pose: dash(360), rate: 24 },
    run: {
      armR: [48, 0, -26],
      foreR: [-24, 0, 0],
      armL: [48, 0, 26],
      foreL: [-24, 0, 0],
      weaponR: [70, 0, 0],
      weaponL: [70, 0, 0],
    },
  },
};
