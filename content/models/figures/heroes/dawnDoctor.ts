/*
 * Describes a medic hero as data: solids tied to bones, paints, and poses keyed into clips. It is
 * all built once when the module loads, from a single build, so body, clothes and gear share the
 * same measurements. Gear in carries survives a change of outfit, while clothes and headwear are
 * replaced. The poses supply the temper's clips, and a separate always function keeps the ring
 * behind her back moving on its own bone.
 */
import { both, type Pose, through } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { box, lathe, plate, Solid, tube } from '#content/models/kit/Solid';
import { belt, collar, inHand, legging, onBoth, skirt, sleeve, vest } from '../gear';
import { bob } from '../hairstyles';
import { head } from '../head';
import type { Hero } from '../hero';
import { type Build, woman } from '../human';
import { relaxed } from '../moves';
import { dressed, guard, skins } from '../people';

const build: Build = { ...woman };

const white = paint(0xf1f3f2);
/**
 * Also passed as the hero's hands and as the hands of dressed, so the gloves keep one colour in
 * both places.
 */
const mint = paint(0x49b8a8);
const navy = paint(0x2f4a5c);
const silver = paint(0xbcc7d2, { metal: 0.8, rough: 0.25 });
const glow = glowing(0x6dffd0);
const hairColor = paint(0xe58a9c);

/**
 * Two bars of equal length cross at the origin, each 0.34 of its length thick: size 0.06 gives
 * bars 0.0204 thick. They share depth and paint, so the overlap in the middle does not show.
 * Callers turn and move the result into place.
 */
const cross = (size: number, depth = 0.012): Solid =>
  Solid.join(box(size, size * 0.34, depth, glow), box(size * 0.34, size, depth, glow));

/**
 * Modelled with the grip at the origin and the needle towards positive z. A lathe profile lists
 * radius and height around the y axis, so each one is turned 90 degrees about x to lie along z.
 * The glowing vial and its two silver end caps share one move; change all three together or the
 * caps leave the vial.
 */
const injector = Solid.join(
  box(0.05, 0.075, 0.24, white, 0.014).move(0, 0.03, 0.06),
  box(0.038, 0.11, 0.05, navy, 0.012).turn(-14, 0, 0).move(0, -0.03, 0),
  lathe(
    [
      [0.036, -0.06],
      [0.036, 0.1],
    ],
    glow,
    9,
  )
    .turn(90, 0, 0)
    .move(0, 0.095, 0.04),
  lathe(
    [
      [0.042, -0.08],
      [0.042, -0.055],
    ],
    silver,
    9,
  )
    .turn(90, 0, 0)
    .move(0, 0.095, 0.04),
  lathe(
    [
      [0.042, 0.1],
      [0.042, 0.125],
      [0.014, 0.16],
    ],
    silver,
    9,
  )
    .turn(90, 0, 0)
    .move(0, 0.095, 0.04),
  lathe(
    [
      [0.022, 0.18],
      [0.022, 0.26],
      [0.006, 0.3],
      [0.004, 0.44],
    ],
    [silver, silver, silver],
    7,
  )
    .turn(90, 0, 0)
    .move(0, 0.03, 0),
);

/** A ring of nanites behind her back. */
const halo = Solid.join(
  tube(
    Array.from(
      { length: 25 },
      (_, index) =>
        [Math.sin((index / 24) * Math.PI * 2) * 0.3, Math.cos((index / 24) * Math.PI * 2) * 0.3, 0] as const,
    ),
    [0.014],
    glow,
    { sides: 5, up: [0, 0, 1], caps: 'none' },
  ),
  ...[0, 60, 120, 180, 240, 300].map((angle) => box(0.05, 0.13, 0.03, white, 0.012).move(0, 0.36, 0).turn(0, 0, angle)),
);

/**
 * The hips turn 26 degrees one way while neck and head turn back 14 and 10, so the body stands
 * side-on but the face stays almost forward.
 */
const ready: Pose = {
  ...guard(0.1, 0.12),
  hipsAt: [0, -0.04, 0],
  hips: [0, -26, 0],
  neck: [0, 14, 0],
  head: [0, 10, 0],
  armR: [-34, 6, -14],
  foreR: [-56, 0, 0],
  armL: [-14, 0, 18],
  foreL: [-66, 0, 0],
};
/**
 * Keys after the spread replace those of relaxed, so the spread has to stay first.
 */
const rest: Pose = {
  ...relaxed,
  hipsAt: [0.02, -0.01, 0],
  hips: [0, 4, 3],
  armR: [4, 0, -12],
  foreR: [-18, 0, 0],
  armL: [-18, -20, 12],
  foreL: [-84, -20, 0],
  stepL: [0.02, 0, 0.05, 0, 12],
  stepR: [-0.01, 0, -0.02, 0, -8],
};
/**
 * An arm hangs down at zero and a negative x angle lifts it forwards, so -88 with a nearly
 * straight elbow levels the injector.
 */
const shoot: Pose = {
  hipsAt: [0, -0.05, 0.06],
  hips: [2, -34, 0],
  spine: [0, -4, 0],
  neck: [0, 24, 0],
  armR: [-88, 26, 0],
  foreR: [-6, 0, 0],
  armL: [14, 0, 26],
  foreL: [-40, 0, 0],
};
/**
 * Differs from shoot only in the hips, which slide back by 0.06, and the right arm, which rises 12
 * degrees more and bends at the elbow. The feet and the aim direction stay as they are, so the
 * kick reads as coming from the injector.
 */
const recoil: Pose = { ...shoot, hipsAt: [0, -0.05, 0], armR: [-100, 26, 0], foreR: [-24, 0, 0] };
/**
 * Crouches by 0.14 with the arms folded in, which gives the release something to open up from.
 */
const gather: Pose = {
  hipsAt: [0, -0.14, -0.02],
  hips: [4, 0, 0],
  spine: [16, 0, 0],
  neck: [8, 0, 0],
  ...both('arm', [-58, -20, 10]),
  ...both('fore', [-86, 0, 0]),
};
/**
 * Reverses the crouch: the hips end 0.19 higher than in gather, the back arches and both arms go
 * overhead. The skill clip lists each of the two poses twice, which holds it between its two keys.
 */
const release: Pose = {
  hipsAt: [0, 0.05, 0.02],
  hips: [-2, 0, 0],
  spine: [-12, 0, 0],
  chest: [-8, 0, 0],
  neck: [-14, 0, 0],
  ...both('arm', [-150, 0, 36]),
  ...both('fore', [-16, 0, 0]),
  stepL: [0.03, 0, 0.04, 24, 6],
  stepR: [-0.03, 0, -0.04, 24, -6],
};

/**
 * The ring solid is moved to the same point as the halo bone, [0, 1.42, -0.3], so it spins about
 * its own centre; change both together. The shoulder cross is placed from build.shoulder and
 * follows a change of width.
 */
export const dawnDoctor: Hero = {
  look: {
    build,
    height: 1.93,
    moreBones: [['halo', 'chest', [0, 1.42, -0.3]]],
    // One loop turns the ring by 60 degrees, not a full circle. Its six plates stand 60 degrees
    // apart, so the end looks the same as the start and the loop has no visible jump. The sine
    // likewise returns the height to zero.
    always: (share) => ({ halo: [0, 0, share * 60], haloAt: [0, 0.03 * Math.sin(share * Math.PI * 2), 0] }),
  },
  skin: skins.fair,
  hands: mint,
  hasLoad: true,
  clothes: [
    ...dressed(build, {
      skin: skins.fair,
      trunk: [navy, navy, navy, white, white, white, white, white],
      arms: white,
      hands: mint,
      legs: navy,
      boots: { sole: paint(0x3a4852), top: white, cuff: mint, height: 0.4, wide: 0.96 },
    }),
    vest(build, 1.0, 1.43, white, 0.014, mint),
    {
      solid: plate(
        [
          [-0.034, 0.13],
          [0.034, 0.13],
          [0.02, -0.13],
          [-0.02, -0.13],
        ],
        0.012,
        mint,
      )
        .turn(-8, 0, 0)
        .move(0, 1.3, 0.157),
      bones: 'chest',
    },
    skirt(build, 1.04, 0.62, 0.11, white, mint, 56),
    collar(build, white, mint, 0.07, 90),
    ...belt(build, { strap: mint, buckle: silver, pouches: [70, -70], pouch: navy }),
    { solid: cross(0.06).turn(0, 12, 0).move(0.085, 1.37, 0.146), bones: 'chest' },
    ...onBoth((side) => [
      sleeve(build, side, 0.95, 1.16, 0.056, 0.056, white, mint),
      legging(build, side, 0.66, 0.69, 0.09, 0.092, mint),
    ]),
    {
      solid: cross(0.05)
        .turn(0, 90, 0)
        .move(build.shoulder + 0.062, 1.34, 0),
      bones: 'armL',
    },
  ],
  carries: [
    { solid: halo.move(0, 1.42, -0.3), bones: 'halo' },
    { solid: box(0.14, 0.2, 0.07, silver, 0.02).move(0, 1.36, -0.14), bones: 'chest' },
    inHand(build, 'R', injector),
  ],
  head: [
    ...head({ skin: skins.fair, eyes: paint(0x3aa0a8), brows: paint(0xb0606e), female: true, stern: 3 }),
    ...bob(hairColor),
  ],
  headwear: [
    // A small cap with a medical cross.
    lathe(
      [
        [0.085, 0],
        [0.088, 0.05],
        [0.07, 0.064],
        [0.004, 0.066],
      ],
      [white, white, white],
      12,
    )
      .turn(-14, 0, -6)
      .move(0.012, 0.262, -0.012),
    cross(0.05).turn(-14, 0, -6).move(0.016, 0.285, 0.078),
  ],
  temper: {
    rest,
    ready,
    attack: {
      duration: 0.7,
      rate: 24,
      pose: through(ready, [0.3, shoot], [0.4, shoot], [0.46, recoil], [0.66, shoot]),
    },
    skill: { duration: 1.3, pose: through(ready, [0.36, gather], [0.44, gather], [0.6, release], [0.78, release]) },
  },
};
