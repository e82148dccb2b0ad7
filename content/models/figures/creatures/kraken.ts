/*
 * Builds an eight-armed octopus as a packed model with a skeleton of its own. One table of joints
 * places both the arm bones and the arm tubes, so skin and skeleton line up before any pose is
 * applied. Poses are plain objects keyed by bone name and combined by spreading, where the later
 * entry wins; this lets the two front arms override the general arm motion. The finished acts
 * become clips for the same rig that the mesh is bound to.
 */
import { range } from 'es-toolkit';
import { type Pose, wave } from '#content/models/kit/clips';
import { packModel } from '#content/models/kit/model';
import { glowing, paint } from '#content/models/kit/Paints';
import { Rig } from '#content/models/kit/Rig';
import { ball, column, type Point, Solid, tube } from '#content/models/kit/Solid';
import { type Part, skinned, type Weights } from '#content/models/kit/skinned';
import { black } from '../materials';
import { clipsOf } from './acts';
import { pair } from './beastModel';
import { tinted, type Variant } from './variant';

const ARMS = 8;
/** Distance from the axis and height of each joint of an arm that lies on the ground. */
const joints = [
  [0.3, 0.42],
  [0.72, 0.24],
  [1.14, 0.1],
  [1.5, 0.09],
  [1.8, 0.1],
] as const;

/**
 * Angle of an arm around the body, in radians. The half step leaves the front free: arm 0 lies at
 * 22.5 degrees and arm 7 at 337.5, one on each side of the face.
 */
const turnOf = (arm: number): number => ((arm + 0.5) / ARMS) * Math.PI * 2;
/**
 * Point at a given distance along an arm. The angle counts from +z, the side of the face, towards
 * +x, hence sine for x and cosine for z. Arm 0 at reach 1 gives about x = 0.38, z = 0.92.
 */
const along = (arm: number, reach: number, y: number): Point => [
  Math.sin(turnOf(arm)) * reach,
  y,
  Math.cos(turnOf(arm)) * reach,
];

/**
 * Four of the five joints become bones; the last one merely shapes the tube. The first bone of an
 * arm hangs from the hips and the others from the bone before, so arm23 hangs from arm22.
 * Positions are in model space, not relative to the parent, and parents are listed before their
 * children.
 */
const rig = new Rig([
  ['root', null, [0, 0, 0]],
  ['hips', 'root', [0, 0.5, 0]],
  ['head', 'hips', [0, 0.9, 0]],
  ...range(ARMS).flatMap((arm) =>
    joints
      .slice(0, 4)
      .map(([reach, y], joint): [string, string, Point] => [
        `arm${arm}${joint}`,
        joint ? `arm${arm}${joint - 1}` : 'hips',
        along(arm, reach, y),
      ]),
  ),
]);

/** Bends an arm upwards, and to the side, by degrees at each joint. */
const bend = (arm: number, ups: readonly number[], side = 0): Pose =>
  Object.fromEntries(
    ups.map((up, joint) => [
      `arm${arm}${joint}`,
      [-Math.cos(turnOf(arm)) * up, joint ? side : side * 0.5, Math.sin(turnOf(arm)) * up],
    ]),
  );

/**
 * Merges the poses of the eight arms into one. Arms do not overwrite each other, since the arm
 * number is part of each bone name.
 */
const allArms = (pose: (arm: number) => Pose): Pose => Object.assign({}, ...range(ARMS).map(pose));

/** Bends an arm upwards after turning it aside. */
function splayed(arm: number, ups: readonly number[], aside: number): Pose {
  // For arm 0 raised by 62 degrees, bend gives the first joint about x = -57.3 and z = 23.7, with
  // y at 0. The aside angle then takes the place of that y. Only the first joint is turned, and
  // the rest of the arm follows it. The list of angles must not be empty, or there is no first
  // joint to read.
  const pose = bend(arm, ups);
  const [x = 0, , z = 0] = pose[`arm${arm}0`]!;
  return { ...pose, [`arm${arm}0`]: [x, aside, z] };
}

/** The two arms on each side of the face strike. */
const hunters = [0, ARMS - 1] as const;
/**
 * Opposite signs for the aside angle make arms 0 and 7 mirror images of each other.
 */
const strike = (ups: readonly number[], out = 30): Pose => ({
  ...splayed(hunters[0], ups, out),
  ...splayed(hunters[1], ups, -out),
});

/**
 * Angles add up along the arm: roughly 62, 96, 66 and 6 degrees, so the arm rears up and its end
 * bends over again.
 */
const raised = [62, 34, -30, -60];
/**
 * Odd and even arms curl to opposite sides. The strike must be spread last: it names all four
 * joints of both front arms and so replaces what allArms set for them.
 */
const stance: Pose = {
  ...allArms((arm) => bend(arm, [4, 6, 10, 26], 14 * (arm % 2 ? 1 : -1))),
  ...strike(raised),
};

/**
 * Makes a pose function for a looping motion, where share is the position within the loop. The
 * width changes just the sideways swing of the arms, which is how idle and move differ.
 */
const sway =
  (wide: number) =>
  (share: number): Pose => ({
    hipsAt: [0, 0.03 * wave(share, 0.2), 0],
    hips: [2 * wave(share), 0, 2 * wave(share, 0.3)],
    head: [3 * wave(share, 0.1), 0, 3 * wave(share, 0.4)],
    ...allArms((arm) => {
      // The arm number shifts the wave, so neighbouring arms do not rise together.
      const at = wave(share, arm * 0.37);
      // While the wave stays between -1 and 1, the first two joints bend by 0 to 10 and 0 to 12
      // degrees and do not dip below the resting line. Sideways, a width of 6 keeps an arm on its
      // own side (8 to 20 degrees), while 16 lets it swing across (-2 to 30).
      return bend(
        arm,
        [5 + 5 * at, 6 + 6 * at, 12, 26 + 10 * at],
        (arm % 2 ? 1 : -1) * 14 + wide * wave(share, arm * 0.29),
      );
    }),
    ...strike(raised.map((up, joint) => up + 6 * wave(share, joint * -0.14))),
  });

/**
 * Idle and move are functions of time; the others are lists of key poses from 0 to 1. Attack and
 * skill return to the stance, but death ends in its own collapsed pose. The skill poses set all
 * eight arms, front pair included. In death the sideways angle grows with the arm number, from -24
 * for arm 0 to 18 for arm 7 at the end.
 */
const acts = {
  stance,
  idle: sway(6),
  move: sway(16),
  attack: [
    [0, stance],
    [0.32, { hips: [-14, 0, 0], head: [-10, 0, 0], ...strike([104, 30, 10, 20]) }],
    [0.48, { hipsAt: [0, -0.08, 0.14], hips: [16, 0, 0], head: [8, 0, 0], ...strike([10, -8, -4, 4]) }],
    [0.64, { hipsAt: [0, -0.08, 0.14], hips: [14, 0, 0], head: [8, 0, 0], ...strike([8, -6, 0, 10]) }],
    [1, stance],
  ] as const,
  skill: [
    [0, stance],
    [0.3, { hipsAt: [0, -0.14, 0], head: [10, 0, 0], ...allArms((arm) => bend(arm, [-4, 10, 20, 40])) }],
    [0.48, { hipsAt: [0, 0.3, 0], head: [-16, 0, 0], ...allArms((arm) => bend(arm, [50, 26, -10, -40])) }],
    [0.62, { hipsAt: [0, -0.12, 0], head: [6, 0, 0], ...allArms((arm) => bend(arm, [-2, 2, 4, 6])) }],
    [1, stance],
  ] as const,
  death: [
    [0, stance],
    [0.25, { hipsAt: [0, 0.1, -0.1], head: [-30, 0, 10], ...allArms((arm) => bend(arm, [36, 20, 10, 10])) }],
    [0.6, { hipsAt: [0, -0.24, 0], head: [52, 0, 24], ...allArms((arm) => bend(arm, [-4, 2, 0, 2], arm * 5 - 20)) }],
    [1, { hipsAt: [0, -0.28, 0], head: [62, 0, 30], ...allArms((arm) => bend(arm, [-2, 0, -2, 0], arm * 6 - 24)) }],
  ] as const,
};

/** A giant octopus that walks on land. */
export function kraken(name: string, variant: Variant = {}): string {
  const [main, trim, glow] = tinted(variant, paint(0x22688a, { rough: 0.35 }), paint(0x38c8d8), glowing(0xb0fff4));
  const arm = (index: number): Part[] => {
    const path = joints.map(([reach, y]) => along(index, reach, y));
    const end = along(index, 2.05, 0.08);
    // Ties each point to a single bone by its horizontal distance from the axis, which works
    // because the arms are modelled lying stretched out. The distances repeat those of the second
    // to fourth entries in joints and must change with them.
    const weights = ({ x, z }: { x: number; z: number }): Weights => {
      const reach = Math.hypot(x, z);
      // Counts the joints that the point has passed. A reach of 1.2 is past 0.7 and 1.12 but not
      // 1.48, which gives bone 2. The margin of 0.02 hands points right at a joint to the bone
      // that starts there.
      const joint = [0.72, 1.14, 1.5].filter((at) => reach > at - 0.02).length;
      return [[`arm${index}${joint}`, 1]];
    };
    // The tube has seven points, so it takes seven radii and six paints, one for each stretch
    // between points. The glowing dots use the same weights and therefore move with the skin
    // beneath them.
    return [
      {
        solid: tube(
          [along(index, 0.1, 0.5), ...path, end],
          [0.2, 0.22, 0.17, 0.125, 0.09, 0.06, 0.008],
          [main, main, main, trim, trim, glow],
          {
            sides: 7,
            up: [0, 1, 0],
          },
        ),
        bones: weights,
      },
      {
        solid: Solid.join(
          ...[0.55, 0.85, 1.15, 1.42, 1.66].map((reach, at) =>
            ball(0.055 - at * 0.006, glow, 6).move(
              ...along(index, reach, 0.5 - reach * 0.29 + [0.02, 0.07, 0.13, 0.15, 0.2][at]! - 0.02),
            ),
          ),
        ),
        bones: weights,
      },
    ];
  };
  const parts: Part[] = [
    ...(variant.parts ?? []),
    {
      solid: column(
        [
          { at: [0, 0.28, 0], size: [0.3, 0.3] },
          { at: [0, 0.5, 0], size: [0.42, 0.42] },
          { at: [0, 0.74, 0.02], size: [0.38, 0.38] },
          { at: [0, 0.95, 0], size: [0.46, 0.44] },
          { at: [0, 1.25, -0.1], size: [0.56, 0.56], tilt: [10, 0] },
          { at: [0, 1.6, -0.26], size: [0.5, 0.52], tilt: [20, 0] },
          { at: [0, 1.9, -0.46], size: [0.32, 0.34], tilt: [30, 0] },
          { at: [0, 2.06, -0.6], size: [0.06, 0.06], tilt: [30, 0] },
        ],
        [trim, main, main, main, main, main, trim],
        13,
        { crease: 70 },
      ),
      // The band from 0.6 to 0.85 is shared equally by hips and head, which spreads the bend when
      // the head tilts instead of creasing the body at one height.
      bones: ({ y }) =>
        y < 0.6
          ? [['hips', 1]]
          : y < 0.85
            ? [
                ['hips', 0.5],
                ['head', 0.5],
              ]
            : [['head', 1]],
    },
    {
      solid: Solid.join(
        pair((x) => [
          ball(0.22, trim, 10).move(x * 0.3, 1.18, 0.24),
          ball(0.18, glow, 10).move(x * 0.33, 1.2, 0.33),
          ball(0.085, black, 7)
            .scale(0.5, 1.5, 1)
            .move(x * 0.355, 1.21, 0.455),
          tube(
            [
              [x * 0.06, 1.26, 0.46],
              [x * 0.28, 1.42, 0.46],
              [x * 0.54, 1.4, 0.24],
            ],
            [0.03, 0.1, 0.03],
            trim,
            { sides: 5 },
          ),
          ...[
            [0.22, 1.62, 0.18, 0.1],
            [0.54, 1.3, -0.04, 0.09],
            [0.08, 1.82, -0.04, 0.07],
            [0.4, 1.72, -0.08, 0.1],
          ].map(([a, y, z, r]) =>
            ball(r!, glow, 7)
              .scale(1, 1, 0.6)
              .move(x * a!, y!, z!),
          ),
        ]),
      ),
      bones: 'head',
    },
    ...range(ARMS).flatMap(arm),
  ];
  // The arms are posed bone by bone in the acts, so the list of legs is empty.
  const mover = { rig, legs: [] };
  return packModel({
    name,
    mover,
    height: 2,
    meshes: [skinned('body', parts, { height: 1 })],
    clips: clipsOf(mover, acts),
  });
}
