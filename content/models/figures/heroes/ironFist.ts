/*
 * Describes a heavy brawler with mechanical gauntlets and a boiler on his back. Both arms' gear is
 * modelled once for the left side, then mirrored for the right and moved out to the shoulder
 * width. The fighting poses form a chain of blows in which the torso swings from side to side
 * while the feet hardly move. The short attack uses the first of them, and the skill runs through
 * the whole series.
 */
import { both, type Pose, through } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { box, lathe, plate, Solid, tube } from '#content/models/kit/Solid';
import { belt, legging, onBoth, vest } from '../gear';
import { crestHair } from '../hairstyles';
import { head } from '../head';
import type { Hero } from '../hero';
import { type Build, man } from '../human';
import { steel } from '../materials';
import { relaxed } from '../moves';
import { dressed, guard, skins } from '../people';

/**
 * The arm gear is placed from this shoulder width, so it follows a change here. Its own sizes are
 * fixed numbers, though, so thicker limbs could poke through.
 */
const build: Build = { ...man, shoulder: 0.238, bulk: 1.14, limbs: 1.24 };

/**
 * Paints both the trunk bands and the vest over them, so the two read as one garment. The top two
 * trunk bands are skin and leave the shoulders bare.
 */
const shirt = paint(0x3b4048);
const trousers = paint(0x8c6b45);
const dark = paint(0x3c434e, { metal: 0.6, rough: 0.5 });
const brass = paint(0xd89a3c, { metal: 0.9, rough: 0.28 });
const red = paint(0xc4402f);
/**
 * Glows on the gauntlets and in the mouths of the two pipes.
 */
const ember = glowing(0xff7a2a);

/** A steel gauntlet with a piston. */
const gauntlet = [
  box(0.2, 0.2, 0.22, steel, 0.045).move(0, 0.84, 0),
  box(0.215, 0.07, 0.235, brass, 0.02).move(0, 0.93, 0),
  ...[-0.075, -0.025, 0.025, 0.075].map((z) => box(0.215, 0.1, 0.044, dark, 0.014).move(0, 0.735, z)),
  box(0.06, 0.1, 0.07, dark, 0.018).move(-0.1, 0.8, 0.07),
  box(0.03, 0.06, 0.12, ember, 0.008).move(0.1, 0.84, 0),
];
/**
 * Sits round x = 0 but at the real height of the arm, so placing it needs only a sideways move. It
 * is separate from the gauntlet because it follows the forearm bone while the gauntlet follows the
 * hand, which lets the wrist bend. Positive x is the outer side of the left arm; the right one is
 * mirrored before it is moved, so the hose stays outside there too.
 */
const forearm = [
  lathe(
    [
      [0.07, 0.945],
      [0.095, 0.96],
      [0.1, 1.09],
      [0.082, 1.13],
      [0.06, 1.135],
    ],
    [brass, red, red, brass],
    9,
  ),
  ...[0.07, -0.07].map((z) =>
    lathe(
      [
        [0.022, 0.9],
        [0.022, 1.0],
        [0.034, 1.01],
        [0.034, 1.17],
        [0.016, 1.19],
      ],
      [steel, steel, dark, dark],
      7,
    ).move(0.07, 0, z),
  ),
  tube(
    [
      [0.06, 1.16, -0.07],
      [0.1, 1.24, -0.09],
      [0.07, 1.33, -0.09],
      [0, 1.38, -0.1],
    ],
    [0.016],
    dark,
    { sides: 5 },
  ),
];

/**
 * The turns of hips, spine, neck and head add up to zero, so he faces forward although the hips
 * are 26 degrees to the side.
 */
const ready: Pose = {
  ...guard(0.16, 0.16),
  hipsAt: [0, -0.1, 0],
  hips: [4, -26, 0],
  spine: [10, 2, 0],
  neck: [-8, 14, 0],
  head: [-4, 10, 0],
  armR: [-26, 0, -22],
  foreR: [-112, 0, 0],
  armL: [-52, 0, 16],
  foreL: [-86, 0, 0],
};
/**
 * Holds both arms 22 degrees out from the body; the entries follow relaxed so that they win over
 * its arm angles.
 */
const rest: Pose = { ...relaxed, ...both('arm', [2, 0, 22]), ...both('fore', [-20, 0, 0]) };

/**
 * Loads the right fist: hips and spine turn 72 degrees away while the neck turns 50 back to keep
 * the face near the target.
 */
const coil: Pose = {
  hipsAt: [0, -0.14, -0.1],
  hips: [6, -52, 0],
  spine: [10, -20, 0],
  neck: [-8, 50, 0],
  armR: [26, 0, -40],
  foreR: [-118, 0, 0],
  armL: [-64, 0, 10],
  foreL: [-80, 0, 0],
};
/**
 * The right punch. Hips and spine go from -72 in coil to 58, a swing of 130 degrees, and the elbow
 * opens from -118 to -4. The hips also move 0.3 forward.
 */
const straight: Pose = {
  hipsAt: [0, -0.15, 0.2],
  hips: [10, 34, 0],
  spine: [10, 24, 0],
  neck: [-10, -46, 0],
  armR: [-96, 14, 6],
  foreR: [-4, 0, 0],
  armL: [10, 0, 36],
  foreL: [-110, 0, 0],
  stepL: [0.05, 0, 0.42, 0, 8],
  stepR: [-0.06, 0, -0.12, 34, -20],
};
/**
 * The left punch, with the torso swung to -66. Hip position and stepL equal those of straight, so
 * the front foot stays planted between the blows; change them in both poses or he will slide.
 */
const other: Pose = {
  hipsAt: [0, -0.15, 0.2],
  hips: [10, -40, 0],
  spine: [10, -26, 0],
  neck: [-10, 50, 0],
  armL: [-96, -14, -6],
  foreL: [-4, 0, 0],
  armR: [14, 0, -36],
  foreR: [-112, 0, 0],
  stepL: [0.05, 0, 0.42, 0, 8],
  stepR: [-0.06, 0, -0.1, 14, -30],
};
/**
 * The rising blow. The hips climb 0.33 from low to here, and the right arm goes from 10 to -158,
 * almost straight up. Reaching this pose from any other than low would lose much of that lift.
 */
const upper: Pose = {
  hipsAt: [0, 0.03, 0.26],
  hips: [-14, 44, 0],
  spine: [-16, 22, 0],
  neck: [4, -50, 0],
  armR: [-158, 0, 4],
  foreR: [-34, 0, 0],
  armL: [20, 0, 40],
  foreL: [-90, 0, 0],
  stepL: [0.05, 0, 0.42, 12, 8],
  stepR: [-0.06, 0.06, 0.02, 46, -20],
};
/**
 * Dips before the rising blow, with the torso turned back to -66 so that the right side is loaded
 * again. The front foot is placed as in the punches.
 */
const low: Pose = {
  hipsAt: [0, -0.3, 0.14],
  hips: [14, -50, 0],
  spine: [22, -16, 0],
  neck: [-20, 50, 0],
  armR: [10, 0, -30],
  foreR: [-70, 0, 0],
  armL: [-60, 0, 14],
  foreL: [-96, 0, 0],
  stepL: [0.05, 0, 0.42, 0, 8],
  stepR: [-0.06, 0, -0.1, 20, -30],
};

/**
 * The boiler and its pipes are carried and stay with every outfit, but the straps are clothes, so
 * an outfit that wants them has to bring its own. The pipes lean back and outwards, the side sign
 * x giving each its direction. In the skill, upper is listed at 0.74 and 0.84 to hold the final
 * blow. The run entry spreads the arms by 30, wider than the 22 of rest.
 */
export const ironFist: Hero = {
  look: { build, height: 2.0 },
  skin: skins.tan,
  hands: skins.tan,
  hasLoad: true,
  clothes: [
    ...dressed(build, {
      skin: skins.tan,
      trunk: [trousers, trousers, shirt, shirt, shirt, shirt, skins.tan, skins.tan],
      legs: trousers,
      boots: { sole: paint(0x22201f), top: dark, cuff: brass, height: 0.3, wide: 1.16 },
    }),
    vest(build, 1.02, 1.4, shirt, 0.008),
    ...belt(build, { strap: red, buckle: brass, pouches: [80], pouch: dark }),
    {
      solid: plate(
        [
          [-0.06, 0.02],
          [0.06, 0.02],
          [0.075, -0.3],
          [-0.05, -0.34],
        ],
        0.018,
        red,
        0.005,
      )
        .turn(-4, 0, 0)
        .move(-0.09, 0.97, 0.15),
      bones: 'hips',
    },
    // Straps carry the boiler on his back.
    {
      solid: Solid.join(
        ...[1, -1].map((x) =>
          tube(
            [
              [x * 0.11, 1.12, -0.14],
              [x * 0.13, 1.42, -0.15],
              [x * 0.13, 1.5, -0.02],
              [x * 0.12, 1.4, 0.165],
              [x * 0.07, 1.1, 0.135],
            ],
            [0.026],
            dark,
            { sides: 4, flat: 0.45, up: [0, 0, 1] },
          ),
        ),
      ),
      bones: 'chest',
    },
    ...onBoth((side) => [legging(build, side, 0.31, 0.84, 0.09, 0.102, trousers, -0.006)]),
  ],
  carries: [
    {
      solid: lathe(
        [
          [0.06, -0.2],
          [0.115, -0.17],
          [0.12, -0.05],
          [0.12, 0.1],
          [0.1, 0.17],
          [0.04, 0.2],
        ],
        [dark, red, brass, red, dark],
        10,
      ).move(0, 1.3, -0.25),
      bones: 'chest',
    },
    {
      solid: Solid.join(
        ...[1, -1].map((x) =>
          Solid.join(
            lathe(
              [
                [0.03, 0],
                [0.03, 0.34],
                [0.044, 0.36],
                [0.044, 0.42],
              ],
              [dark, dark, brass],
              7,
            ),
            lathe(
              [
                [0.034, 0.425],
                [0.004, 0.428],
              ],
              ember,
              7,
            ),
          )
            .turn(-14, 0, x * -12)
            .move(x * 0.1, 1.34, -0.26),
        ),
      ),
      bones: 'chest',
    },
    ...onBoth((side) => [
      ...gauntlet.map((solid) => ({
        solid: (side === 'L' ? solid : solid.mirror()).move(side === 'L' ? build.shoulder : -build.shoulder, 0, -0.005),
        bones: `hand${side}`,
      })),
      ...forearm.map((solid) => ({
        solid: (side === 'L' ? solid : solid.mirror()).move(side === 'L' ? build.shoulder : -build.shoulder, 0, -0.005),
        bones: `fore${side}`,
      })),
    ]),
  ],
  head: [
    ...head({ skin: skins.tan, eyes: paint(0x5a8a4a), brows: paint(0x7a2018), stern: 16 }),
    ...crestHair(paint(0xd2402a), paint(0x6e4a38)),
    plate(
      [
        [-0.03, 0.004],
        [0.03, 0.01],
        [0.03, -0.004],
        [-0.03, -0.006],
      ],
      0.006,
      paint(0xf0e6da),
    )
      .turn(0, 20, 0)
      .move(0.045, 0.074, 0.096),
  ],
  temper: {
    rest,
    ready,
    attack: { duration: 0.66, rate: 24, pose: through(ready, [0.26, coil], [0.44, straight], [0.58, straight]) },
    skill: {
      duration: 1.35,
      rate: 24,
      pose: through(
        ready,
        [0.12, coil],
        [0.22, straight],
        [0.34, other],
        [0.44, straight],
        [0.6, low],
        [0.74, upper],
        [0.84, upper],
      ),
    },
    run: { ...both('arm', [30, 0, 30]) },
  },
};
