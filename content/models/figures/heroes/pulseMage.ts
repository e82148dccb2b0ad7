/*
 * Describes a hero who carries a staff and is circled by three orbs. The staff is modelled along z
 * and given to the right hand, while the orbs hang on an extra bone that `look` adds to the
 * skeleton and keeps turning. Single poses are named first and then strung together in the temper,
 * where `through` receives `ready` and a list of times with poses. Listing a pose at two times in
 * a row holds the blow before the figure moves on.
 */
import { type Pose, through } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, plate, Solid, tube } from '#content/models/kit/Solid';
import { belt, capeOf, collar, held, onBoth, pauldron, skirt, sleeve, vest } from '../gear';
import { spikyHair } from '../hairstyles';
import { head } from '../head';
import type { Hero } from '../hero';
import { type Build, man } from '../human';
import { gold } from '../materials';
import { relaxed } from '../moves';
import { dressed, guard, skins } from '../people';

const build: Build = { ...man, shoulder: 0.2, bulk: 0.96, limbs: 0.94 };

const robe = paint(0x2c3d78);
const deep = paint(0x1f274c);
const steel = paint(0x7c8aa0, { metal: 0.8, rough: 0.35 });
const spark = glowing(0x66e4ff);
const hairColor = paint(0xe6edf6);

/**
 * Makes a hoop in the xy plane. Of the 17 points, the first and the last both fall on (0, radius),
 * which closes the loop, so the tube needs no caps. Index 4 is a quarter of the way round, at
 * (radius, 0). `up` is the normal of that plane and so is never parallel to the path.
 */
const ring = (radius: number, thick: number): Solid =>
  tube(
    Array.from(
      { length: 17 },
      (_, index) =>
        [Math.sin((index / 16) * Math.PI * 2) * radius, Math.cos((index / 16) * Math.PI * 2) * radius, 0] as const,
    ),
    [thick],
    gold,
    { sides: 5, up: [0, 0, 1], caps: 'none' },
  );

/** A staff made from a power pylon. */
const staff = Solid.join(
  lathe(
    [
      [0.012, -0.86],
      [0.022, -0.82],
      [0.016, -0.7],
      [0.016, 0.62],
      [0.028, 0.64],
    ],
    [gold, gold, steel, steel],
    7,
  ).turn(90, 0, 0),
  ...[0.66, 0.72, 0.78].map((z, index) =>
    lathe(
      [
        [0.05 - index * 0.007, -0.014],
        [0.056 - index * 0.007, 0],
        [0.05 - index * 0.007, 0.014],
      ],
      gold,
      9,
    )
      .turn(90, 0, 0)
      .move(0, 0, z),
  ),
  ball(0.07, spark, 9).move(0, 0, 0.94),
  ring(0.13, 0.014).turn(90, 0, 0).move(0, 0, 0.94),
  ring(0.13, 0.014).turn(90, 90, 0).move(0, 0, 0.94),
  ...[0, 90, 180, 270].map((angle) =>
    plate(
      [
        [0.03, 0],
        [0.1, 0.08],
        [0.12, 0.2],
        [0.075, 0.1],
        [0.02, 0.03],
      ],
      0.018,
      steel,
      0.005,
    )
      .turn(90, 0, 0)
      .turn(0, 0, angle)
      .move(0, 0, 0.76),
  ),
);

/**
 * Angles of the orbs around the body. Each orb is moved out to z 0.62 before it is turned, so the
 * turn carries it round the y axis; turned first, all three would sit in one place. The even
 * spacing of 120 is also what the `always` motion relies on.
 */
const orbs = [0, 120, 240];

/**
 * The y turns of hips, neck and head, -20 + 12 + 8, cancel out, so the face looks ahead while the
 * body is angled.
 */
const ready: Pose = {
  ...guard(0.1, 0.12),
  hipsAt: [0, -0.05, 0],
  hips: [0, -20, 0],
  spine: [4, 0, 0],
  neck: [0, 12, 0],
  head: [0, 8, 0],
  armR: [-16, -24, -12],
  foreR: [-64, 0, 0],
  weaponR: [4, 0, 14],
  armL: [-46, 0, 22],
  foreL: [-60, 0, 0],
};
/**
 * The x angles of the right arm, -10 - 66 - 10, make -86, which stands the staff almost upright
 * although it is modelled along z.
 */
const rest: Pose = { ...relaxed, armR: [-10, -38, -12], foreR: [-66, 0, 0], weaponR: [-10, 0, 14], armL: [8, 0, 14] };
/**
 * Wind-up of the attack. Hips and spine turn away by 60 degrees together, and the neck gives back
 * 44 so that the eyes stay near the target.
 */
const draw: Pose = {
  hipsAt: [0, -0.08, -0.08],
  hips: [-4, -46, 0],
  spine: [-8, -14, 0],
  neck: [4, 44, 0],
  armR: [-20, 0, -50],
  foreR: [-96, 0, 0],
  weaponR: [20, 0, 0],
  armL: [-70, 0, 26],
  foreL: [-30, 0, 0],
};
/**
 * The x angles from the hips to the staff, 8 + 12 - 84 - 10 + 70, come to -4, so the staff points
 * almost level ahead. Change one of them and `weaponR` has to absorb the difference.
 */
const thrust: Pose = {
  hipsAt: [0, -0.12, 0.14],
  hips: [8, 14, 0],
  spine: [12, 12, 0],
  neck: [-12, -20, 0],
  armR: [-84, 10, 0],
  foreR: [-10, 0, 0],
  weaponR: [70, 0, 0],
  armL: [20, 0, 46],
  foreL: [-40, 0, 0],
  stepL: [0.05, 0, 0.32, 0, 8],
  stepR: [-0.06, 0, -0.14, 26, -30],
};
const call: Pose = {
  hipsAt: [0, 0.05, 0],
  hips: [-4, 0, 0],
  spine: [-14, 0, 0],
  chest: [-6, 0, 0],
  neck: [-18, 0, 0],
  armR: [-164, 0, -16],
  foreR: [-12, 0, 0],
  weaponR: [84, 0, 0],
  armL: [-140, 0, 40],
  foreL: [-24, 0, 0],
  stepL: [0.04, 0, 0.05, 26, 8],
  stepR: [-0.04, 0, -0.05, 26, -8],
};
/**
 * Arm and staff angles still leave the staff's head pointing mostly up (12 + 22 - 52 - 40 - 2 is
 * -60), while the hips drop by 0.24 and drive its lower end down.
 */
const strike: Pose = {
  hipsAt: [0, -0.24, 0.06],
  hips: [12, 0, 0],
  spine: [22, 0, 0],
  neck: [-20, 0, 0],
  armR: [-52, 0, -24],
  foreR: [-40, 0, 0],
  weaponR: [-2, 0, 0],
  armL: [-40, 0, 50],
  foreL: [-20, 0, 0],
  stepL: [0.09, 0, 0.2, 0, 14],
  stepR: [-0.09, 0, -0.12, 14, -24],
};

export const pulseMage: Hero = {
  look: {
    build,
    height: 2.02,
    moreBones: [['orbit', 'root', [0, 1.28, 0]]],
    // As `share` goes from 0 to 1 the orbs turn by 120 degrees, so each ends where its neighbour
    // began, and the bobbing sine is back at 0. The loop therefore closes without a jump. With
    // another number of orbs, 120 must become 360 divided by that number. The height peaks at
    // +0.05 for a share of 0.25.
    always: (share) => ({ orbit: [0, share * 120, 0], orbitAt: [0, 0.05 * Math.sin(share * Math.PI * 2), 0] }),
  },
  skin: skins.pale,
  hands: skins.pale,
  clothes: [
    ...dressed(build, {
      skin: skins.pale,
      trunk: deep,
      arms: deep,
      hands: skins.pale,
      legs: deep,
      boots: { sole: paint(0x171b2c), top: robe, cuff: gold, height: 0.36 },
    }),
    vest(build, 1.0, 1.44, robe, 0.014, gold),
    {
      solid: plate(
        [
          [-0.045, 0.16],
          [0.045, 0.16],
          [0.03, -0.16],
          [0, -0.2],
          [-0.03, -0.16],
        ],
        0.016,
        deep,
        0.004,
      )
        .turn(-6, 0, 0)
        .move(0, 1.26, 0.146),
      bones: 'chest',
    },
    {
      solid: Solid.join(
        box(0.045, 0.045, 0.03, spark, 0.008).turn(0, 0, 45).move(0, 1.36, 0.166),
        box(0.012, 0.2, 0.014, spark).turn(-6, 0, 0).move(0, 1.22, 0.152),
      ),
      bones: 'chest',
    },
    skirt(build, 1.04, 0.3, 0.15, robe, gold, 44),
    ...belt(build, { strap: deep, buckle: gold, pouches: [85], pouch: robe }),
    collar(build, robe, gold, 0.17, 80),
    capeOf(build, 0.52, 0.3, deep, gold, 0.05, 0.24),
    ...pauldron(build, 'L', gold, robe, 0.92, 2),
    ...pauldron(build, 'R', gold, robe, 0.92, 2),
    ...onBoth((side) => {
      const x = side === 'L' ? build.shoulder : -build.shoulder;
      // Three glowing rings, each 0.024 high and 0.005 wider than the one below. A lathe turns
      // around the y axis, so each ring has to be moved onto the axis of the arm. The top one ends
      // at 1.094, just under the 1.1 passed to the sleeve.
      const coils = [0.97, 1.02, 1.07].map((y, at) =>
        lathe(
          [
            [0.047 + at * 0.005, y],
            [0.053 + at * 0.005, y + 0.012],
            [0.047 + at * 0.005, y + 0.024],
          ],
          spark,
          9,
          { caps: 'none' },
        ).move(x, 0, -0.005),
      );
      // The coils lie between the wrist at 0.905 and the elbow at 1.155, so one forearm bone can
      // carry them stiffly.
      return [
        sleeve(build, side, 1.1, 1.24, 0.078, 0.058, robe, gold),
        ...coils.map((solid) => ({ solid, bones: `fore${side}` })),
      ];
    }),
  ],
  carries: [
    ...orbs.map((angle) => ({
      solid: Solid.join(
        ball(0.05, spark, 7),
        ...[0, 90].map((turn) =>
          plate(
            [
              [-0.014, 0],
              [0, 0.12],
              [0.014, 0],
              [0, -0.12],
            ],
            0.01,
            steel,
          ).turn(0, turn, 0),
        ),
      )
        .move(0, 1.28, 0.62)
        .turn(0, angle, 0),
      bones: 'orbit',
    })),
    held(build, 'R', staff),
  ],
  head: [
    ...head({ skin: skins.pale, eyes: paint(0x48c8f0), brows: paint(0x98a4b8), stern: 14 }),
    ...spikyHair(hairColor),
    box(0.016, 0.06, 0.006, spark).turn(0, 30, 12).move(-0.066, 0.072, 0.09),
  ],
  temper: {
    rest,
    ready,
    attack: { duration: 0.8, rate: 20, pose: through(ready, [0.34, draw], [0.5, thrust], [0.66, thrust]) },
    skill: { duration: 1.5, pose: through(ready, [0.3, call], [0.5, call], [0.62, strike], [0.78, strike]) },
    run: { armR: [-20, 0, -24], foreR: [-60, 0, 0], weaponR: [40, 0, 0] },
  },
};
