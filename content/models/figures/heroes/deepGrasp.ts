/*
 * Builds a hero whose four tentacles are skinned tubes, each driven by a chain of three bones that
 * starts at the chest. The list of roots is the shared source: a position in it is the arm number
 * from which paths, bone names, vertex weights and poses are derived. Bones are placed on points
 * of the same path that shapes the tube, so mesh and skeleton agree. Clip poses bend the chains
 * through reach, and the always function adds a slow sway to the same bones.
 */
import { Vector3 } from 'three';
import { both, type Pose, through, wave } from '#content/models/kit/clips';
import { glowing, paint } from '#content/models/kit/Paints';
import { ball, box, lathe, type Point, plate, Solid, tube } from '#content/models/kit/Solid';
import type { Weights } from '#content/models/kit/skinned';
import { belt, collar, onBoth, skirt, sleeve, vest } from '../gear';
import { hairCap, head, lock } from '../head';
import type { Hero } from '../hero';
import { type Build, man } from '../human';
import { steel } from '../materials';
import { relaxed } from '../moves';
import { dressed, guard, skins } from '../people';

const build: Build = { ...man, shoulder: 0.212, bulk: 1.02 };

const coat = paint(0x1f5560);
const lining = paint(0x123039);
/**
 * Serves as glove colour for both the hero's hands and dressed, which should stay equal.
 */
const leather = paint(0x3d3a42);
const flesh = paint(0x7a3f6e);
const pale = paint(0xb5668f);
const glow = glowing(0x5cf0e0);
const hairColor = paint(0x20303a);

/** Where the tentacles leave his back, as [side, height]. */
const roots = [
  [1, 1.4],
  [-1, 1.4],
  [1, 1.14],
  [-1, 1.14],
] as const;

/**
 * Runs from the back outwards, then round to the front, with x as the side sign. The upper left
 * root [1, 1.4] starts at [0.08, 1.4, -0.12], peaks at height 2.0 and ends at [0.68, 1.68, 0.36].
 * Seven points are expected by the radii, the paints and the joint positions below.
 */
const pathOf = ([x, y]: (typeof roots)[number]): Point[] => {
  // Negative for the lower pair, so these sag instead of rising: from 1.14 the lowest point is
  // 1.14 - 0.35 * 0.6 = 0.93. The limit 1.3 separates the two root heights and is repeated in
  // reach, so move them together.
  const high = y > 1.3 ? 1 : -0.35;
  return [
    [x * 0.08, y, -0.12],
    [x * 0.2, y + high * 0.06, -0.32],
    [x * 0.42, y + high * 0.3, -0.42],
    [x * 0.64, y + high * 0.52, -0.3],
    [x * 0.76, y + high * 0.6, -0.06],
    [x * 0.76, y + high * 0.46, 0.2],
    [x * 0.68, y + high * 0.28, 0.36],
  ];
};

/**
 * Arm 2, joint 1 gives tentacle2b. The skeleton, weights, poses and sway all get their names here,
 * so they can't drift apart. A joint must be 0 to 2; a higher one would put the word undefined in
 * the name.
 */
const boneOf = (arm: number, joint: number): string => `tentacle${arm}${'abc'[joint]}`;
/**
 * Path points that carry a bone. The weights assume this spacing of two when they halve a point's
 * index, so the two must change together.
 */
const joints = [0, 2, 4] as const;

/**
 * The arm must be a valid position in roots, as the lookup is not checked.
 */
const tentacle = (arm: number): { solid: Solid; bones: (corner: Vector3) => Weights } => {
  const path = pathOf(roots[arm]!);
  const points = path.map((point) => new Vector3(...point));
  // Takes path points 2 to 5 and shrinks the balls from 0.026 to 0.017 as the tube narrows. They
  // sit slightly below the path and nearer the body, and the drop shrinks from 0.05 to 0.032 so
  // that they stay on the skin of the tube.
  const suckers = path
    .slice(2, 6)
    .map(([x, y, z], index) => ball(0.026 - index * 0.003, glow, 5).move(x * 0.93, y - 0.05 + index * 0.006, z + 0.02));
  // Seven radii go with the seven points, and six paints with the bands between them.
  const solid = Solid.join(
    tube(path, [0.052, 0.06, 0.058, 0.052, 0.044, 0.034, 0.008], [flesh, flesh, pale, flesh, pale, flesh], {
      sides: 7,
      up: [0, 1, 0],
    }),
    ...suckers,
  );
  // Picks bones by the path point nearest to the vertex, so tube and suckers bend alike. Point 2
  // follows bone b alone; point 3 lies between bones and gets 0.6 of b and 0.4 of c. Weights add
  // up to 1. The corner has to be in the same space as the path, so the solid must not be moved
  // after it is built.
  const weights = (corner: Vector3): Weights => {
    // The strict comparison keeps the earlier point on a tie.
    const nearest = points.reduce(
      (best, point, index) => (point.distanceTo(corner) < points[best]!.distanceTo(corner) ? index : best),
      0,
    );
    // Point 6 would give joint 3, which has no bone, so the tip is held at the last joint. Points
    // 4 to 6 thus all follow bone c.
    const joint = Math.min(2, Math.floor(nearest / 2));
    // Vertices between two joints are weighted to both.
    return nearest % 2 && joint < 2
      ? [
          [boneOf(arm, joint), 0.6],
          [boneOf(arm, joint + 1), 0.4],
        ]
      : [[boneOf(arm, joint), 1]];
  };
  return { solid, bones: weights };
};

const ready: Pose = {
  ...guard(0.08, 0.12),
  hipsAt: [0, -0.05, 0],
  hips: [0, -14, 0],
  spine: [6, 0, 0],
  neck: [0, 10, 0],
  armR: [-20, 0, -26],
  foreR: [-74, 0, 0],
  armL: [-34, 0, 24],
  foreL: [-64, 0, 0],
};
/**
 * Both arms are set after relaxed so that these angles win.
 */
const rest: Pose = { ...relaxed, ...both('arm', [14, 0, 14]), ...both('fore', [-30, -40, 0]) };

/**
 * Takes one bend per joint, from root to tip; negative values draw the tentacles back. With a = 46
 * the upper left root joint gets [46, -16.1, 0] and the lower left one [-59.8, -16.1, 0]. The side
 * sign x turns left and right in opposite directions.
 */
const reach = (a: number, b: number, c: number): Pose =>
  Object.fromEntries(
    // The lower tentacles rotate the other way to reach the front.
    roots.flatMap(([x, y], arm) =>
      [a, b, c].map((turn, joint) => [boneOf(arm, joint), [y > 1.3 ? turn : -turn * 1.3, -x * turn * 0.35, 0]]),
    ),
  );
/**
 * The strike: the hips move 0.18 forward from wind while all tentacles swing from negative to
 * positive bends.
 */
const lash: Pose = {
  hipsAt: [0, -0.12, 0.1],
  hips: [8, 12, 0],
  spine: [14, 8, 0],
  neck: [-14, -14, 0],
  armR: [-88, 0, 0],
  foreR: [-10, 0, 0],
  armL: [10, 0, 40],
  stepL: [0.05, 0, 0.28, 0, 8],
  stepR: [-0.06, 0, -0.12, 22, -30],
  ...reach(46, 34, 30),
};
/**
 * Draws body and tentacles back before the strike. The neck turns 30 degrees against the hips, so
 * the face stays near the target.
 */
const wind: Pose = {
  hipsAt: [0, -0.04, -0.08],
  hips: [-4, -30, 0],
  spine: [-10, -8, 0],
  neck: [6, 30, 0],
  armR: [30, 0, -50],
  foreR: [-80, 0, 0],
  ...reach(-32, -26, -20),
};
/**
 * Lifts arms and tentacles and leans back, the opposite of the grasp that follows in the skill.
 */
const raise: Pose = {
  hipsAt: [0, 0.03, 0],
  spine: [-16, 0, 0],
  neck: [-12, 0, 0],
  armR: [-130, 0, -40],
  armL: [-130, 0, 40],
  ...both('fore', [-30, 0, 0]),
  ...reach(-46, -24, -14),
};
/**
 * The deepest pose, 0.31 below raise. Its first bend of 62 becomes -80.6 on the lower pair, so all
 * four close in front.
 */
const grasp: Pose = {
  hipsAt: [0, -0.28, 0.04],
  hips: [10, 0, 0],
  spine: [26, 0, 0],
  neck: [-24, 0, 0],
  armR: [-40, 0, -20],
  armL: [-40, 0, 20],
  ...both('fore', [-20, 0, 0]),
  stepL: [0.1, 0, 0.18, 0, 14],
  stepR: [-0.1, 0, -0.12, 12, -24],
  ...reach(62, 40, 26),
};

/** A hero with four tentacles. */
export const deepGrasp: Hero = {
  look: {
    build,
    height: 1.96,
    moreBones: roots.flatMap((root, arm) =>
      joints.map(
        (at, joint) => [boneOf(arm, joint), joint ? boneOf(arm, joint - 1) : 'chest', pathOf(root)[at]!] as const,
      ),
    ),
    // Sways every tentacle bone a little on all three axes, with the y part flipped by side.
    always: (share) =>
      Object.fromEntries(
        roots.flatMap(([x], arm) =>
          joints.map((_, joint) => {
            // Shifts each bone in time, so arms are out of step and the motion runs along a chain.
            // Values go from -0.34 (arm 0, joint 2) to 0.81 (arm 3, joint 0), so wave also
            // receives negative shifts.
            const late = arm * 0.27 - joint * 0.17;
            return [
              boneOf(arm, joint),
              [9 * wave(share, late), x * 7 * wave(share, late + 0.3), 8 * wave(share, late + 0.1)],
            ];
          }),
        ),
      ),
  },
  skin: skins.pale,
  hands: leather,
  hasLoad: true,
  clothes: [
    ...dressed(build, {
      skin: skins.pale,
      trunk: lining,
      arms: coat,
      hands: leather,
      legs: lining,
      boots: { sole: paint(0x14171a), top: leather, cuff: steel, height: 0.4 },
    }),
    vest(build, 1.0, 1.44, coat, 0.016, steel),
    {
      solid: plate(
        [
          [-0.05, 0.17],
          [0.05, 0.17],
          [0.02, -0.2],
          [-0.02, -0.2],
        ],
        0.014,
        lining,
        0.004,
      )
        .turn(-6, 0, 0)
        .move(0, 1.26, 0.152),
      bones: 'chest',
    },
    skirt(build, 1.04, 0.36, 0.12, coat, steel, 50),
    collar(build, coat, lining, 0.15, 70),
    ...belt(build, { strap: leather, buckle: steel, pouches: [64, -64, 180], pouch: leather }),
    {
      solid: Solid.join(
        box(0.26, 0.42, 0.08, steel, 0.03).move(0, 1.27, -0.14),
        ...[1.4, 1.14].map((y) => box(0.2, 0.05, 0.03, glow, 0.01).move(0, y - 0.08, -0.185)),
      ),
      bones: 'chest',
    },
    ...onBoth((side) => [
      sleeve(build, side, 0.94, 1.12, 0.054, 0.058, coat, steel),
      sleeve(build, side, 1.34, 1.45, 0.078, 0.074, leather, glow),
    ]),
  ],
  carries: [...roots.map((_, arm) => tentacle(arm))],
  head: [
    ...head({ skin: skins.pale, eyes: paint(0x35c8b8), brows: hairColor, stern: 10 }),
    hairCap(hairColor, 0.014, 0.02, 0.196),
    ...[0.03, 0.0, -0.032].map((x) =>
      lock(
        [
          [x * 0.8, 0.262, 0.06],
          [x * 1.4, 0.285, -0.02],
          [x * 1.8, 0.25, -0.12],
          [x * 1.6, 0.16, -0.16],
        ],
        0.04,
        hairColor,
        [0, 1, 0],
      ),
    ),
    // A brass breathing mask.
    lathe(
      [
        [0.07, 0],
        [0.092, 0.02],
        [0.096, 0.06],
        [0.06, 0.07],
      ],
      leather,
      12,
    )
      .scale(0.86, 1, 1)
      .move(0, -0.004, 0.024),
    ...[1, -1].map((x) =>
      lathe(
        [
          [0.024, -0.02],
          [0.026, 0.012],
          [0.016, 0.016],
        ],
        steel,
        8,
      )
        .turn(90, x * 38, 0)
        .move(x * 0.056, 0.03, 0.118),
    ),
    ...[1, -1].map((x) =>
      lathe(
        [
          [0.014, 0.018],
          [0.002, 0.02],
        ],
        glow,
        8,
      )
        .turn(90, x * 38, 0)
        .move(x * 0.056, 0.03, 0.118),
    ),
  ],
  temper: {
    rest,
    ready,
    attack: { duration: 0.8, rate: 20, pose: through(ready, [0.32, wind], [0.5, lash], [0.64, lash]) },
    skill: { duration: 1.4, pose: through(ready, [0.32, raise], [0.46, raise], [0.6, grasp], [0.8, grasp]) },
  },
};
