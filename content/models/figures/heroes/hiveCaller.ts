/*
 * Describes a hero who carries a hive on her back and is accompanied by three bees. One table
 * gives each bee its bone name, its place and its time shift, and the skeleton, the solids, the
 * hovering and the attack poses all read from it. The bees hang from the root bone, not from her
 * chest, so body poses don't drag them along. Poses move them as a group through swarm, and the
 * always function adds a separate hover to each one.
 */
import { both, type Pose, through, wave } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, type Point, plate, Solid, tube } from '#content/models/kit/Solid';
import { belt, goggles, legging, onBoth, scarf, sleeve, vest } from '../gear';
import { bob } from '../hairstyles';
import { head } from '../head';
import type { Hero } from '../hero';
import { type Build, woman } from '../human';
import { steel } from '../materials';
import { relaxed } from '../moves';
import { dressed, guard, skins } from '../people';

const build: Build = { ...woman, shoulder: 0.172 };

const yellow = paint(0xf2b632);
const black = paint(0x2c2a2e);
const cream = paint(0xf3e6c4);
const cloth = paint(0x56493f);
const honey = glowing(0xffb52e);
const hairColor = paint(0x3a2a22);

/**
 * Starts at [radius, 0] and goes round in steps of 60 degrees, so corners point sideways and the
 * top and bottom edges are flat. With radius 0.07 the height between flat edges is about 0.121.
 */
const hexagon = (radius: number): [number, number][] =>
  Array.from({ length: 6 }, (_, index) => [
    Math.cos((index * Math.PI) / 3) * radius,
    Math.sin((index * Math.PI) / 3) * radius,
  ]);

/**
 * The centre must come first, since the hive treats index 0 differently. Neighbours are 0.128
 * apart, a little more than the 0.121 height of a cell, which leaves a narrow gap. The offsets
 * 0.111 and 0.064 are that distance times 0.866 and 0.5.
 */
const cells = [
  [0, 0],
  [0, 0.128],
  [0, -0.128],
  [0.111, 0.064],
  [0.111, -0.064],
  [-0.111, 0.064],
  [-0.111, -0.064],
] as const;

/** The hive that she carries. */
const hive = Solid.join(
  ...cells.flatMap(([x, y], index) => {
    // Only the centre cell, index 0, is 0.17 deep. Moving each plate by half its depth keeps the
    // sides facing her back level, so the centre stands out 0.05 behind. Odd indices are the three
    // upper cells and become yellow.
    const deep = index ? 0.12 : 0.17;
    return [
      plate(hexagon(0.07), deep, index % 2 ? yellow : black, 0.014).move(x, y, -deep / 2),
      plate(hexagon(0.044), 0.012, honey).move(x, y, -deep - 0.004),
    ];
  }),
).move(0, 1.29, -0.13);

/** A bee, facing along z. */
const bee = Solid.join(
  lathe(
    [
      [0.004, -0.17],
      [0.05, -0.12],
      [0.072, -0.06],
      [0.07, 0.0],
      [0.052, 0.04],
    ],
    [black, yellow, black, yellow],
    9,
  ).turn(90, 0, 0),
  ball(0.058, steel, 8).move(0, 0.008, 0.075),
  ...[1, -1].flatMap((x) => [
    ball(0.024, honey, 6).move(x * 0.034, 0.02, 0.112),
    plate(
      [
        [0, 0],
        [0.16, 0.07],
        [0.2, 0.02],
        [0.12, -0.05],
      ],
      0.006,
      cream,
    )
      .turn(-76, x < 0 ? 180 : 0, 0)
      .move(x * 0.03, 0.07, 0),
    tube(
      [
        [x * 0.02, 0.05, 0.1],
        [x * 0.04, 0.1, 0.14],
        [x * 0.05, 0.1, 0.18],
      ],
      [0.006],
      black,
      { sides: 3 },
    ),
  ]),
);

/**
 * The place is used both for the bone and for moving the solid, so each bee turns about its own
 * middle. The different time shifts keep them from hovering in step.
 */
const bees: readonly (readonly [name: string, at: Point, late: number])[] = [
  ['beeA', [0.52, 1.66, 0.1], 0],
  ['beeB', [-0.56, 1.42, 0.18], 0.37],
  ['beeC', [0.54, 1.14, -0.25], 0.7],
];

/**
 * Gives offsets from each bee's own place, not positions. Front and down are the same for all,
 * while wide scales the distance from the middle: beeA at 0.52 with wide 0.35 moves by -0.338 and
 * ends at 0.182. A wide of 1 leaves the sides alone, so swarm(0, 0, 1) is the resting formation,
 * and a negative down lifts the bees.
 */
const swarm = (front: number, down: number, wide: number): Pose =>
  Object.fromEntries(bees.map(([name, [x]]) => [`${name}At`, [x * (wide - 1), -down, front]]));

/**
 * The turns of hips, neck and head add up to zero, so she stands at an angle and still faces
 * forward.
 */
const ready: Pose = {
  ...guard(0.1, 0.12),
  hipsAt: [0, -0.05, 0],
  hips: [0, -20, 0],
  spine: [4, 0, 0],
  neck: [0, 12, 0],
  head: [0, 8, 0],
  armR: [-10, 0, -22],
  foreR: [-60, 0, 0],
  armL: [-54, 0, 12],
  foreL: [-74, 0, 0],
};
const rest: Pose = {
  ...relaxed,
  hipsAt: [-0.02, -0.012, 0],
  hips: [0, -4, -3],
  armL: [-24, -10, 16],
  foreL: [-100, 0, 0],
  armR: [6, 0, -13],
};
/**
 * Wind-up of the attack: she turns away with a hand raised, and the bees draw back by 0.2 and up
 * by 0.1.
 */
const listen: Pose = {
  hipsAt: [0, -0.08, -0.08],
  hips: [-2, -40, 0],
  spine: [-6, -10, 0],
  neck: [0, 36, 0],
  armL: [-70, 0, 10],
  foreL: [-110, 0, 0],
  armR: [20, 0, -34],
  ...swarm(-0.2, -0.1, 0.9),
};
/**
 * The left arm points forward and the bees fly 1.3 ahead, closing to about a third of their usual
 * width. Attack and skill both end in this pose.
 */
const send: Pose = {
  hipsAt: [0, -0.1, 0.12],
  hips: [6, 20, 0],
  spine: [8, 10, 0],
  neck: [-8, -22, 0],
  armL: [-92, 0, 6],
  foreL: [-4, 0, 0],
  armR: [20, 0, -40],
  stepL: [0.05, 0, 0.28, 0, 8],
  stepR: [-0.06, 0, -0.12, 22, -30],
  ...swarm(1.3, 0.3, 0.35),
};
/**
 * Both arms go up and the bees rise by 0.5 while moving closer together, before the skill sends
 * them off.
 */
const rally: Pose = {
  hipsAt: [0, 0.03, 0],
  spine: [-12, 0, 0],
  neck: [-16, 0, 0],
  ...both('arm', [-160, 0, 22]),
  ...both('fore', [-10, 0, 0]),
  stepL: [0.03, 0, 0.04, 20, 6],
  stepR: [-0.03, 0, -0.04, 20, -6],
  ...swarm(0, -0.5, 0.6),
};

/**
 * Clips start from ready plus the resting formation, so the bee offsets are named from the first
 * pose on. Each bee is scaled before it is moved; the other way round, its place would grow by
 * 1.25 too and miss the bone. The antennae belong to the head and stay with every outfit, whereas
 * the goggles are headwear and can be replaced.
 */
export const hiveCaller: Hero = {
  look: {
    build,
    height: 1.95,
    moreBones: bees.map(([bone, at]) => [bone, 'root', at] as const),
    // Writes two entries per bee: a small drift under the name with At, and a tilt under the bone
    // name itself. Extra shifts such as 0.2 and 0.5 separate the axes, so a bee wanders instead of
    // sliding along a line.
    always: (share) =>
      Object.fromEntries(
        bees.flatMap(([bone, , late]) => [
          [`${bone}At`, [0.05 * wave(share, late), 0.06 * wave(share, late + 0.2, 2), 0.04 * wave(share, late + 0.5)]],
          [bone, [6 * wave(share, late), 14 * wave(share, late + 0.1), 8 * wave(share, late + 0.4)]],
        ]),
      ),
  },
  skin: skins.fair,
  hands: black,
  hasLoad: true,
  clothes: [
    ...dressed(build, {
      skin: skins.fair,
      trunk: [black, black, black, black, cream, cream, cream, cream],
      arms: yellow,
      hands: black,
      legs: black,
      boots: { sole: paint(0x4b3a2c), top: yellow, cuff: black, height: 0.32, wide: 1.06 },
    }),
    vest(build, 1.12, 1.44, yellow, 0.022, black),
    {
      solid: plate(
        [
          [-0.036, 0.12],
          [0.036, 0.12],
          [0.05, -0.14],
          [-0.05, -0.14],
        ],
        0.012,
        cream,
      )
        .turn(-8, 0, 0)
        .move(0, 1.295, 0.164),
      bones: 'chest',
    },
    ...belt(build, { strap: cloth, buckle: honey, pouches: [50, -50, 90, -90], pouch: cloth }),
    scarf(build, cream, 0.05),

    ...onBoth((side) => [
      sleeve(build, side, 0.94, 1.2, 0.062, 0.062, yellow, black),
      sleeve(build, side, 1.22, 1.45, 0.068, 0.074, yellow),
      legging(build, side, 0.52, 0.86, 0.094, 0.108, cloth),
      legging(build, side, 0.5, 0.53, 0.097, 0.097, black),
    ]),
    {
      solid: Solid.join(box(0.075, 0.09, 0.1, black, 0.016), box(0.01, 0.06, 0.07, honey).move(0.04, 0, 0)).move(
        build.shoulder + 0.03,
        1.0,
        0,
      ),
      bones: 'foreL',
    },
  ],
  carries: [
    { solid: hive, bones: 'chest' },
    ...bees.map(([bone, [x, y, z]]) => ({ solid: bee.scale(1.25).move(x, y, z), bones: bone })),
  ],
  head: [
    ...head({ skin: skins.fair, eyes: paint(0xd8902c), brows: hairColor, female: true, stern: 3 }),
    ...bob(hairColor, 0.05),

    // Antennae.
    ...[1, -1].flatMap((x) => [
      tube(
        [
          [x * 0.05, 0.27, 0.02],
          [x * 0.08, 0.33, 0.05],
          [x * 0.13, 0.355, 0.1],
        ],
        [0.008, 0.007, 0.006],
        black,
        { sides: 4 },
      ),
      ball(0.018, honey, 6).move(x * 0.132, 0.359, 0.104),
    ]),
  ],
  headwear: [...goggles(black, steel, honey)],
  temper: {
    rest,
    ready,
    attack: {
      duration: 0.85,
      rate: 20,
      pose: through({ ...ready, ...swarm(0, 0, 1) }, [0.3, listen], [0.5, send], [0.64, send]),
    },
    skill: {
      duration: 1.4,
      pose: through({ ...ready, ...swarm(0, 0, 1) }, [0.3, rally], [0.5, rally], [0.64, send], [0.8, send]),
    },
  },
};
