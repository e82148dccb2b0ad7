/*
 * Describes a rifle-carrying hero whose shooting clips are computed from a list of shot times. One
 * aiming pose is the base: it serves as the ready stance, and each shot leaves it for a short kick
 * and comes back. Calm and running poses hold the weapon differently through their own weapon and
 * arm angles. The rifle and the hair tail are carried, so they stay when an outfit replaces the
 * clothes.
 */
import { between, type Pose } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { box, lathe, plate, Solid } from '#content/models/kit/Solid';
import { belt, inHand, kneePad, legging, onBoth, pauldron, sleeve, vest } from '../gear';
import { boundHair, tail } from '../hairstyles';
import { head } from '../head';
import type { Hero } from '../hero';
import { type Build, woman } from '../human';
import { relaxed } from '../moves';
import { dressed, guard, skins } from '../people';

const build: Build = { ...woman, shoulder: 0.178 };

/**
 * Also colours the boot cuffs and the hair binding, so a change here reaches beyond the vest and
 * sleeves.
 */
const jacket = paint(0xe0762c);
const shirt = paint(0x3c4636);
const shorts = paint(0x55614a);
const leather = paint(0x6b4a34);
const gun = paint(0x4a5260, { metal: 0.7, rough: 0.4 });
const pale = paint(0xe6e0d0, { rough: 0.5 });
const glow = glowing(0x59f0b0);
const hairColor = paint(0xd8a04a);

/**
 * Lies along z with the pistol grip at the origin, the stock at negative z and the muzzle at 0.98.
 * Barrel and scope are lathes turned 90 degrees to lie along that axis. The glowing lens shares
 * the scope's turn and move and starts at 0.2, exactly where the scope's tube ends; shift both or
 * the lens comes loose.
 */
const rifle = Solid.join(
  box(0.05, 0.085, 0.42, pale, 0.014).move(0, 0.035, 0.1),
  box(0.04, 0.075, 0.3, gun, 0.012).move(0, 0.005, -0.22),
  box(0.044, 0.12, 0.07, leather, 0.014).turn(12, 0, 0).move(0, -0.01, -0.36),
  box(0.036, 0.11, 0.05, gun, 0.01).turn(-16, 0, 0).move(0, -0.03, 0),
  box(0.036, 0.13, 0.07, gun, 0.01).turn(10, 0, 0).move(0, -0.06, 0.14),
  lathe(
    [
      [0.016, 0.28],
      [0.016, 0.84],
      [0.026, 0.85],
      [0.026, 0.97],
      [0.012, 0.98],
    ],
    [gun, gun, pale, gun],
    7,
  )
    .turn(90, 0, 0)
    .move(0, 0.045, 0),
  box(0.046, 0.056, 0.28, gun, 0.012).move(0, 0.02, 0.42),
  lathe(
    [
      [0.026, -0.02],
      [0.026, 0.02],
      [0.019, 0.03],
      [0.019, 0.13],
      [0.028, 0.14],
      [0.028, 0.2],
    ],
    gun,
    8,
  )
    .turn(90, 0, 0)
    .move(0, 0.112, 0),
  lathe(
    [
      [0.022, 0.2],
      [0.002, 0.203],
    ],
    glow,
    8,
  )
    .turn(90, 0, 0)
    .move(0, 0.112, 0),
  box(0.054, 0.016, 0.2, glow).move(0, 0.045, 0.13),
);

const grip = [0, -0.4, 0] as const;
/**
 * The hips and spine turn 48 degrees to the side, and neck and head turn 46 back, so she looks
 * down the rifle almost straight ahead.
 */
const aim: Pose = {
  ...guard(0.18, 0.18),
  hipsAt: [0, -0.09, 0],
  hips: [2, -42, 0],
  spine: [6, -6, 0],
  chest: [2, 0, 0],
  neck: [2, 26, -6],
  head: [4, 20, -8],
  armR: [-40, 30, -34],
  foreR: [-98, 0, 0],
  weaponR: [38, 0, 20],
  gripL: grip,
};
/**
 * Sets no gripL, unlike aim: the left arm hangs by its own angles while the right one holds the
 * rifle.
 */
const carry: Pose = {
  ...relaxed,
  hipsAt: [0.02, -0.012, 0],
  hips: [0, 6, 3],
  armR: [-2, -52, -14],
  foreR: [-104, 0, 0],
  weaponR: [-56, 0, 0],
  armL: [8, 0, 12],
  foreL: [-20, 0, 0],
  stepL: [0.03, 0, 0.06, 0, 14],
  stepR: [-0.02, 0, -0.03, 0, -10],
};
/**
 * Pushes the hips back by 0.05, tips the spine from 6 to -6 and bends the right elbow 10 degrees
 * more. The weapon angle equals that of aim, so the rifle moves with the arm and does not twist in
 * the hand.
 */
const kick: Pose = {
  hipsAt: [0, -0.1, -0.05],
  spine: [-6, -10, 0],
  armR: [-34, 30, -36],
  foreR: [-108, 0, 0],
  weaponR: [38, 0, 20],
};

/**
 * Times are shares of the clip, while the kick is set in seconds and divided by length, so it
 * lasts equally long in both clips. For a shot at 0.16 in 0.6 seconds the kick peaks at 0.235 and
 * is over at about 0.493. Keep the times rising, at least 0.2 / length apart, and the last one
 * that far from the end, or the keys get out of order. An empty list just holds aim.
 */
const shots = (times: readonly number[], length: number): ((share: number) => Pose) =>
  between(
    [
      [0, aim],
      ...times.flatMap(
        (at) =>
          [
            [at, aim],
            [at + 0.045 / length, kick],
            [at + 0.2 / length, aim],
          ] as const,
      ),
      [1, aim],
    ],
    aim,
  );

/**
 * The length given to shots must match the duration beside it. In the skill, shots are 0.18 apart
 * and each needs 0.2 / 1.3, about 0.154, so they just fit. Hair vertices above 1.64 follow hairA
 * and the others hairB, with no blending. Leg paints run from the foot up, so the last two entries
 * are the shorts.
 */
export const hawkGunner: Hero = {
  look: { build, height: 1.94, gun: [-0.05, 1.36, 1.0] },
  skin: skins.fair,
  hands: leather,
  clothes: [
    ...dressed(build, {
      skin: skins.fair,
      trunk: [shorts, shorts, shorts, shirt, shirt, shirt, shirt, shirt],
      arms: skins.fair,
      hands: leather,
      legs: [skins.fair, skins.fair, skins.fair, skins.fair, skins.fair, skins.fair, shorts, shorts],
      boots: { sole: paint(0x262320), top: leather, cuff: jacket, height: 0.44 },
    }),
    vest(build, 1.16, 1.43, jacket, 0.016, pale),
    {
      solid: plate(
        [
          [-0.028, 0.1],
          [0.028, 0.1],
          [0.03, -0.13],
          [-0.03, -0.13],
        ],
        0.012,
        shirt,
      )
        .turn(-8, 0, 0)
        .move(0, 1.31, 0.158),
      bones: 'chest',
    },
    ...belt(build, { strap: leather, buckle: pale, pouches: [58, -58, 110], pouch: shirt }),
    ...onBoth((side) => [
      sleeve(build, side, 1.2, 1.44, 0.066, 0.07, jacket, pale),
      sleeve(build, side, 0.925, 1.04, 0.044, 0.054, leather),
      legging(build, side, 0.74, 0.775, 0.094, 0.096, leather),
      kneePad(build, side, gun, glow),
    ]),
    ...pauldron(build, 'L', gun, glow, 0.8, 1),
    { solid: box(0.09, 0.16, 0.05, leather, 0.014).move(-0.165, 0.79, 0), bones: 'thighR' },
  ],
  carries: [
    inHand(build, 'R', rifle),
    { solid: tail(hairColor, 1.24, 0.07), bones: ({ y }) => (y > 1.64 ? [['hairA', 1]] : [['hairB', 1]]) },
  ],
  head: [
    ...head({ skin: skins.fair, eyes: paint(0x3d9a6a), brows: paint(0x9a6a2c), female: true, stern: 5 }),
    ...boundHair(hairColor, jacket),
    // A targeting eyepiece.
    box(0.062, 0.044, 0.014, glow, 0.006).turn(0, -16, 0).move(-0.042, 0.108, 0.122),
    box(0.014, 0.026, 0.13, gun, 0.005).turn(0, -8, 0).move(-0.1, 0.112, 0.05),
    box(0.03, 0.06, 0.06, gun, 0.012).move(-0.108, 0.105, -0.015),
  ],
  temper: {
    rest: carry,
    ready: aim,
    attack: { duration: 0.6, rate: 30, pose: shots([0.16], 0.6) },
    skill: { duration: 1.3, rate: 30, pose: shots([0.12, 0.3, 0.48, 0.66], 1.3) },
    run: { armR: [-4, 0, -16], foreR: [-84, 30, 0], weaponR: [60, 0, -50], gripL: [0, -0.36, 0] },
  },
};
