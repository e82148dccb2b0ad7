/*
 * Assembles a broad hero from the basic body parts, with rock laid over them and a two-handed
 * hammer. Solids made for the left side are mirrored for the right, and each list entry pairs a
 * solid with the bones that move it. One function produces both the attack and the skill, which
 * differ in the length of the step, the duration and the rate. That function starts and ends in
 * `ready`, so either move can follow the other.
 */
import { between, type Pose } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { box, lathe, plate, Solid } from '#content/models/kit/Solid';
import { belt, held, kneePad, legging, onBoth, rock, vest } from '../gear';
import { beard, shortHair } from '../hairstyles';
import { head } from '../head';
import type { Hero } from '../hero';
import { arm, type Build, boot, hand, leg, neck, torso } from '../human';
import { relaxed } from '../moves';

/**
 * Written out in full instead of spread from `man`. Leaving out `female` selects the male torso
 * rings and the wider leg spacing in human.ts.
 */
const build: Build = { shoulder: 0.272, bulk: 1.3, limbs: 1.42, head: 1.04 };

const skin = paint(0xc98d68);
const stone = paint(0x7d8590, { rough: 0.9 });
const dark = paint(0x4c525c, { rough: 0.8 });
const lava = glowing(0xff8c2e);
const leather = paint(0x5e4030);
const cloth = paint(0x35302e);
const brass = paint(0xd09a48, { metal: 0.9, rough: 0.3 });
const hairColor = paint(0x3a231a);

/**
 * The handle runs along z with the head at 0.92. The glowing band is scaled after it is moved,
 * which pushes its centre to 0.92 * 1.02 = 0.938, and the last shift of -0.018 brings it back. The
 * same scale makes it 0.209 deep against 0.2 for the stone, so it shows on those two faces. The
 * final turn rolls the whole hammer about its handle, which brings the dark striking faces from
 * left and right to above and below.
 */
const hammer = Solid.join(
  lathe(
    [
      [0.018, -0.42],
      [0.024, -0.4],
      [0.018, -0.37],
      [0.017, 0.75],
      [0.026, 0.76],
      [0.026, 0.84],
    ],
    leather,
    7,
  ).turn(90, 0, 0),
  lathe(
    [
      [0.03, -0.44],
      [0.036, -0.42],
      [0.022, -0.38],
    ],
    brass,
    7,
  ).turn(90, 0, 0),
  box(0.25, 0.2, 0.2, stone, 0.035).move(0, 0, 0.92),
  box(0.075, 0.255, 0.24, dark, 0.03).move(0.135, 0, 0.92),
  box(0.075, 0.255, 0.24, dark, 0.03).move(-0.135, 0, 0.92),
  box(0.262, 0.045, 0.205, lava, 0.004).move(0, 0, 0.92).scale(0.6, 1.5, 1.02).move(0, 0, -0.018),
  rock([0.07, 0.05, 0.07], stone, 3).move(0.19, 0.02, 0.93),
  rock([0.06, 0.06, 0.06], stone, 5).move(-0.19, -0.03, 0.9),
).turn(0, 0, 90);

/**
 * Turned before it is moved, so it tilts about its own origin: the top leans back and the lower
 * point comes forward, along the slope of the chest.
 */
const chest = plate(
  [
    [-0.15, 0.09],
    [0.15, 0.09],
    [0.17, 0],
    [0.09, -0.12],
    [0, -0.15],
    [-0.09, -0.12],
    [-0.17, 0],
  ],
  0.05,
  stone,
  0.016,
)
  .turn(-8, 0, 0)
  .move(0, 1.35, 0.165);

/**
 * The left arm has no angles here. `gripL` is the name of the left arm in the `arms` list of
 * human.ts, and it gives the hand a place instead, so both hands can stay on the handle. The y
 * turns -22 + 4 + 10 + 10 come to 2, which keeps the face forward.
 */
const ready: Pose = {
  hipsAt: [0, -0.1, 0],
  hips: [4, -22, 0],
  spine: [6, 4, 0],
  chest: [6, 0, 0],
  neck: [-6, 10, 0],
  head: [-4, 10, 0],
  armR: [-14, 30, -14],
  foreR: [-42, 0, 0],
  weaponR: [22, 44, 0],
  gripL: [0, 0, 0.34],
  stepL: [0.09, 0, 0.2, 0, 10],
  stepR: [-0.1, 0, -0.16, 0, -42],
};
const rest: Pose = {
  ...relaxed,
  armR: [-8, 0, -20],
  foreR: [-24, 0, 0],
  weaponR: [64, 0, 0],
  armL: [4, 0, 20],
  stepL: [0.05, 0, 0.02, 0, 14],
  stepR: [-0.05, 0, -0.02, 0, -14],
};

/**
 * Returns the pose for a share of the blow. The hammer goes up until 0.3, is drawn slightly
 * further until 0.36 and falls by 0.5, with the right arm going from -174 to -62 degrees; the
 * frame at 0.66 sinks a little deeper before the return. `reach` scales just the forward distance
 * of the left foot, so 1 gives 0.44 and 1.3 gives 0.572. The hips don't move further with it, so a
 * large value stretches the leg.
 */
const slam = (reach: number): ((share: number) => Pose) =>
  between(
    [
      [0, ready],
      [
        0.3,
        {
          hipsAt: [0, -0.02, -0.1],
          hips: [-8, -34, 0],
          spine: [-16, -18, 0],
          chest: [-14, -10, 0],
          neck: [10, 24, 0],
          armR: [-168, 0, -22],
          foreR: [-64, 0, 0],
          weaponR: [-30, 0, 0],
          stepL: [0.09, 0.07, 0.3, -14, 10],
        },
      ],
      [
        0.36,
        {
          hipsAt: [0, 0.0, -0.08],
          hips: [-8, -34, 0],
          spine: [-18, -18, 0],
          chest: [-16, -10, 0],
          neck: [12, 24, 0],
          armR: [-174, 0, -22],
          foreR: [-60, 0, 0],
          weaponR: [-34, 0, 0],
          stepL: [0.09, 0.08, 0.34, -14, 10],
        },
      ],
      [
        0.5,
        {
          hipsAt: [0, -0.26, 0.16],
          hips: [12, 6, 0],
          spine: [26, 10, 0],
          chest: [20, 8, 0],
          neck: [-26, -6, 0],
          armR: [-62, 0, 4],
          foreR: [-16, 0, 0],
          weaponR: [34, 0, 0],
          stepL: [0.1, 0, 0.44 * reach, 0, 8],
          stepR: [-0.1, 0, -0.2, 16, -40],
        },
      ],
      [
        0.66,
        {
          hipsAt: [0, -0.28, 0.15],
          hips: [13, 7, 0],
          spine: [28, 10, 0],
          chest: [20, 8, 0],
          neck: [-24, -6, 0],
          armR: [-58, 0, 4],
          foreR: [-18, 0, 0],
          weaponR: [33, 0, 0],
          stepL: [0.1, 0, 0.44 * reach, 0, 8],
          stepR: [-0.1, 0, -0.2, 16, -40],
        },
      ],
      [1, ready],
    ],
    ready,
  );

/** Rock has grown over his forearms. */
const fist = [
  rock([0.082, 0.12, 0.085], stone, 21).move(0, 1.02, -0.005),
  rock([0.072, 0.06, 0.078], dark, 22).move(0.006, 1.12, -0.01),
  box(0.12, 0.012, 0.13, lava, 0.003).turn(6, 0, 8).move(0, 1.078, -0.005),
].map((solid) => solid.move(build.shoulder, 0, 0));

/**
 * The eight torso paints match the eight bands between the nine male rings: three of cloth up to y
 * 1.1, then skin. Another ring in `torsoOvals` would shift that border.
 */
export const stoneWarrior: Hero = {
  look: { build, height: 2.02 },
  skin: skin,
  hands: stone,
  clothes: [
    torso(build, [cloth, cloth, cloth, skin, skin, skin, skin, skin]),
    neck(build, skin),
    vest(build, 0.94, 1.2, leather, 0.014, brass),
    { solid: chest, bones: 'chest' },
    { solid: box(0.05, 0.05, 0.05, lava, 0.012).turn(0, 0, 45).move(0, 1.36, 0.192), bones: 'chest' },
    {
      solid: plate(
        [
          [-0.15, 0.1],
          [0.15, 0.1],
          [0.12, -0.12],
          [-0.12, -0.12],
        ],
        0.05,
        dark,
        0.016,
      ).move(0, 1.33, -0.165),
      bones: 'chest',
    },
    ...belt(build, { strap: leather, buckle: brass, pouches: [62, -70, 150], pouch: cloth }),
    {
      solid: plate(
        [
          [-0.085, 0.02],
          [0.085, 0.02],
          [0.1, -0.26],
          [0, -0.33],
          [-0.1, -0.26],
        ],
        0.022,
        leather,
        0.007,
      )
        .turn(-5, 0, 0)
        .move(0, 0.97, 0.178),
      bones: 'hips',
    },
    ...onBoth((side) => {
      // Shapes for the left shoulder, placed relative to the joint so that they follow
      // `build.shoulder`. They are bound to the clavicle and not to the arm, so they stay on the
      // shoulder when the hammer is raised.
      const stones = [
        rock([0.14, 0.1, 0.13], stone, 11).move(0.04, 1.51, 0),
        rock([0.11, 0.085, 0.12], dark, 12).move(0.1, 1.415, 0.01),
        rock([0.055, 0.08, 0.055], stone, 13).turn(0, 0, -24).move(0.1, 1.6, -0.02),
        box(0.19, 0.016, 0.16, lava, 0.004).turn(0, 0, -28).move(0.075, 1.462, 0.008),
      ].map((solid) => solid.move(build.shoulder - 0.02, -0.015, 0));
      // Mirroring flips x, so it must come after the stones have been moved out to the left
      // shoulder; that carries them across to the right one.
      const placed = (solid: Solid): Solid => (side === 'L' ? solid : solid.mirror());
      return [
        arm(build, side, skin),
        hand(build, side, stone),
        ...stones.map((solid) => ({ solid: placed(solid), bones: `clavicle${side}` })),
        leg(build, side, cloth),
        legging(build, side, 0.56, 0.84, 0.09, 0.108, leather),
        kneePad(build, side, stone, lava),
        ...boot(build, side, { sole: paint(0x201c1c), top: dark, cuff: leather, height: 0.4, wide: 1.12 }),
      ];
    }),
    ...onBoth((side) => fist.map((solid) => ({ solid: side === 'L' ? solid : solid.mirror(), bones: `fore${side}` }))),
  ],
  carries: [held(build, 'R', hammer)],
  head: [
    ...head({ skin, eyes: paint(0xe08a2c), brows: hairColor, stern: 16 }),
    ...shortHair(hairColor),
    ...beard(hairColor, 0.06),
  ],
  temper: {
    rest,
    ready,
    attack: { duration: 0.95, pose: slam(1), rate: 22 },
    skill: { duration: 1.35, pose: slam(1.3), rate: 18 },
    run: { armR: [-30, 0, -20], foreR: [-84, 0, 0], weaponR: [-20, 30, 0] },
  },
};
