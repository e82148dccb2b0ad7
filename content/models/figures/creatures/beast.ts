import { Vector3 } from 'three';
import type { ClipSource } from '../../../../src/engine/d3/format';
import { between, type ClipPlan, type Limb, type Loose, type Mover, makeClip, type Pose, wave } from '../../kit/clips';
import type { Paint } from '../../kit/Paints';
import { Rig } from '../../kit/Rig';
import { loft, type Point, type Solid, tube } from '../../kit/Solid';
import type { Part, Weights } from '../../kit/skinned';

// Four-legged ones: hounds, cats, foxes. All stand one metre high at the shoulder; their models are scaled.

export interface BeastBuild {
  readonly skin: Paint;
  readonly belly: Paint;
  readonly legs: Paint;
  readonly paws: Paint;
  /** Widths in shares of a hound's. */
  readonly bulk?: number;
  readonly limbs?: number;
  readonly tail: readonly Paint[];
  readonly tailWidth: number;
}

const shoulder = { y: 0.86, z: 0.42, x: 0.15 };
const hip = { y: 0.88, z: -0.45, x: 0.13 };

const legNames = ['frontL', 'frontR', 'backL', 'backR'] as const;
const sideOf = (leg: string): 1 | -1 => (leg.endsWith('L') ? 1 : -1);

type Joint = readonly [name: string, parent: string | null, at: Point];

/** Shorter legs: what is above them comes down as a whole. */
export const lowered =
  (legs: number) =>
  (y: number): number =>
    y < SHOULDER ? y * legs : y - SHOULDER * (1 - legs);
export const raised = (y: number, legs: number): number => (y < SHOULDER * legs ? y / legs : y + SHOULDER * (1 - legs));
const SHOULDER = 0.72;

export const beastRig = (more: readonly Joint[] = [], legs = 1): Rig => {
  const joints: Joint[] = [
    ['root', null, [0, 0, 0]],
    ['hips', 'root', [0, 0.9, -0.38]],
    ['spine', 'hips', [0, 0.92, -0.05]],
    ['chest', 'spine', [0, 0.92, 0.28]],
    ['neck', 'chest', [0, 1.0, 0.52]],
    ['head', 'neck', [0, 1.2, 0.74]],
    ['jaw', 'head', [0, 1.14, 0.8]],
    ['tailA', 'hips', [0, 0.98, -0.62]],
    ['tailB', 'tailA', [0, 0.94, -0.85]],
    ['tailC', 'tailB', [0, 0.9, -1.08]],
    ...legNames.flatMap((leg): Joint[] => {
      const { x, y, z } = leg.startsWith('front') ? shoulder : hip;
      const across = sideOf(leg) * x;
      return [
        [`${leg}Upper`, leg.startsWith('front') ? 'chest' : 'hips', [across, y, z]],
        [`${leg}Lower`, `${leg}Upper`, [across, 0.47, z]],
        [`${leg}Paw`, `${leg}Lower`, [across, 0.07, z]],
      ];
    }),
    ...more,
  ];
  const lower = lowered(legs);
  return new Rig(joints.map(([name, parent, [x, y, z]]) => [name, parent, [x, lower(y), z]]));
};

export const beastLegs: readonly Limb[] = legNames.map((leg) => ({
  name: leg,
  bones: [`${leg}Upper`, `${leg}Lower`, `${leg}Paw`],
  pole: leg.startsWith('front') ? [0, 0, -1] : [0, 0, 1],
}));

export const tailSwing: Loose = { bones: ['tailA', 'tailB', 'tailC'], stiff: 40, calm: 6, drag: 0.4, range: [-30, 30] };

/** A long body: `[z, y, half width, half height]` from the back to the front. */
export function hull(
  rings: readonly (readonly [z: number, y: number, wide: number, high: number])[],
  paint: Paint | readonly Paint[],
  sides = 10,
  crease = 60,
): Solid {
  return loft(
    rings.map(([z, y, wide, high]) =>
      Array.from({ length: sides }, (_, index) => {
        const angle = ((index + 0.5) / sides) * Math.PI * 2;
        return new Vector3(-Math.cos(angle) * wide, y + Math.sin(angle) * high, z);
      }),
    ),
    paint,
    { crease },
  );
}

const lengthwise = ({ z }: Vector3): Weights => {
  const knots = [
    ['hips', -0.32],
    ['spine', 0.08],
    ['chest', 0.42],
    ['neck', 0.66],
  ] as const;
  const next = knots.findIndex(([, at]) => z < at);
  if (next === 0) return [['hips', 1]];
  if (next < 0) return [['neck', 1]];
  const [[one, from], [other, to]] = [knots[next - 1]!, knots[next]!];
  const share = (z - from) / (to - from);
  return [
    [other, share],
    [one, 1 - share],
  ];
};

/** Body, neck, legs and tail. Heads differ most, so each beast brings its own. */
export function beastBody({ skin, belly, legs, paws, bulk = 1, limbs = 1, tail, tailWidth }: BeastBuild): Part[] {
  const trunk = hull(
    [
      [-0.64, 0.94, 0.06 * bulk, 0.08],
      [-0.56, 0.92, 0.14 * bulk, 0.16],
      [-0.4, 0.9, 0.17 * bulk, 0.2],
      [-0.14, 0.92, 0.145 * bulk, 0.165],
      [0.12, 0.9, 0.18 * bulk, 0.21],
      [0.36, 0.88, 0.205 * bulk, 0.26],
      [0.52, 0.92, 0.16 * bulk, 0.21],
      [0.62, 0.98, 0.1 * bulk, 0.14],
    ],
    skin,
    12,
  ).with((face) => {
    const low = face.corners.reduce((sum, { y }) => sum + y, 0) / face.corners.length;
    return low < 0.78 ? { ...face, paint: belly } : face;
  });
  const neck = tube(
    [
      [0, 0.92, 0.42],
      [0, 1.04, 0.56],
      [0, 1.15, 0.68],
      [0, 1.21, 0.76],
    ],
    [0.17 * bulk, 0.14 * bulk, 0.115 * bulk, 0.09 * bulk],
    skin,
    { sides: 10, up: [1, 0, 0] },
  );
  const limb = (leg: string): Part[] => {
    const front = leg.startsWith('front');
    const { x, y, z } = front ? shoulder : hip;
    const across = sideOf(leg) * x;
    const thick = front ? 0.09 : 0.125;
    const path: Point[] = [
      [across * 0.8, y + 0.08, z],
      [across, y - 0.06, z],
      [across, 0.6, z],
      [across, 0.47, z],
      [across, 0.36, z],
      [across, 0.12, z],
    ];
    const solid = tube(
      path,
      [thick * 0.7, thick, thick * 0.78, 0.058, 0.05, 0.042].map((radius) => radius * limbs),
      [skin, skin, legs, legs, legs],
      { sides: 8, up: [0, 0, 1] },
    );
    const weights = (corner: Vector3): Weights => {
      if (corner.y > y + 0.02)
        return [
          [front ? 'chest' : 'hips', 0.6],
          [`${leg}Upper`, 0.4],
        ];
      if (corner.y > 0.53) return [[`${leg}Upper`, 1]];
      if (corner.y > 0.42)
        return [
          [`${leg}Upper`, 0.5],
          [`${leg}Lower`, 0.5],
        ];
      return [[`${leg}Lower`, 1]];
    };
    const paw = hull(
      [
        [z - 0.07, 0.06, 0.045, 0.05],
        [z, 0.075, 0.062, 0.072],
        [z + 0.08, 0.055, 0.066, 0.052],
        [z + 0.13, 0.035, 0.045, 0.032],
      ],
      paws,
      8,
      45,
    ).move(across, 0, 0);
    return [
      { solid, bones: weights },
      { solid: paw, bones: `${leg}Paw` },
    ];
  };
  const end = tube(
    [
      [0, 0.97, -0.58],
      [0, 0.98, -0.72],
      [0, 0.95, -0.86],
      [0, 0.92, -1.0],
      [0, 0.9, -1.14],
      [0, 0.9, -1.28],
    ],
    [0.05, 0.8, 1, 0.95, 0.75, 0.06].map((share, index) => (index ? share * tailWidth : share)),
    tail,
    { sides: 7, up: [1, 0, 0] },
  );
  return [
    { solid: trunk, bones: lengthwise },
    {
      solid: neck,
      bones: ({ y }) =>
        y < 1.0
          ? [
              ['chest', 0.6],
              ['neck', 0.4],
            ]
          : y < 1.18
            ? [['neck', 1]]
            : [
                ['neck', 0.5],
                ['head', 0.5],
              ],
    },
    ...legNames.flatMap(limb),
    { solid: end, bones: ({ z }) => (z > -0.84 ? [['tailA', 1]] : z > -1.07 ? [['tailB', 1]] : [['tailC', 1]]) },
  ];
}

const crouch = 0.09;
const standing: Pose = {
  hipsAt: [0, -crouch, 0],
  frontL: [0, 0, 0.02],
  frontR: [0, 0, -0.03],
  backL: [0.01, 0, -0.06],
  backR: [-0.01, 0, 0.0],
  neck: [-4, 0, 0],
  head: [6, 0, 0],
  tailA: [16, 0, 0],
  tailB: [-14, 0, 0],
  tailC: [-16, 0, 0],
};

/** A paw's way through a bound or a step. */
function paw(share: number, stride: number, lift: number, carries: number): number[] {
  const phase = ((share % 1) + 1) % 1;
  if (phase < carries) return [0, 0, stride * (0.5 - phase / carries), 0];
  const way = (phase - carries) / (1 - carries);
  const ease = way * way * (3 - 2 * way);
  return [0, Math.sin(way * Math.PI) * lift, stride * (ease - 0.5), Math.sin(way * Math.PI) * 46 * (1 - way) * 1.6];
}

const bound =
  (stride: number, lift: number) =>
  (share: number): Pose => ({
    ...standing,
    hipsAt: [0, -0.08 + 0.06 * wave(share, 0.12), 0.03 * wave(share, 0.3)],
    hips: [7 * wave(share, 0.42), 0, 0],
    spine: [9 * wave(share, 0.72), 0, 0],
    chest: [8 * wave(share, 0.78), 0, 0],
    neck: [10 - 9 * wave(share, 0.55), 0, 0],
    head: [4 - 6 * wave(share, 0.5), 0, 0],
    tailA: [-6 + 12 * wave(share, 0.2), 0, 0],
    backL: paw(share, stride, lift, 0.36),
    backR: paw(share + 0.1, stride, lift, 0.36),
    frontL: paw(share + 0.5, stride, lift, 0.36),
    frontR: paw(share + 0.6, stride, lift, 0.36),
  });

const pace = (share: number): Pose => ({
  ...standing,
  hipsAt: [0.012 * wave(share), -crouch + 0.012 * wave(share, 0, 2), 0],
  hips: [0, 3 * wave(share), 2 * wave(share, 0.25)],
  chest: [0, -4 * wave(share), 0],
  neck: [-2 + 3 * wave(share, 0.1, 2), 0, 0],
  tailA: [16, 12 * wave(share), 0],
  tailB: [-14, 12 * wave(share, -0.15), 0],
  backL: paw(share, 0.42, 0.09, 0.6),
  frontL: paw(share + 0.22, 0.42, 0.09, 0.6),
  backR: paw(share + 0.5, 0.42, 0.09, 0.6),
  frontR: paw(share + 0.72, 0.42, 0.09, 0.6),
});

const breathe = (share: number): Pose => ({
  ...standing,
  hipsAt: [0, -crouch - 0.006 * wave(share), 0],
  chest: [1.6 * wave(share), 0, 0],
  neck: [-4 - 2 * wave(share, -0.1), 0, 0],
  head: [6 + 1.5 * wave(share, -0.15), 0, 0],
  jaw: [4 + 3 * wave(share, 0, 2), 0, 0],
  tailA: [16, 9 * wave(share), 0],
  tailB: [-14, 12 * wave(share, -0.12), 0],
  tailC: [-16, 14 * wave(share, -0.24), 0],
});

const look: Pose = { ...standing, neck: [-10, 30, 0], head: [4, 14, 8] };
const spread: Pose = {
  frontL: [0.05, 0, 0.12],
  frontR: [-0.05, 0, 0.12],
  backL: [0.05, 0, -0.14],
  backR: [-0.05, 0, -0.14],
};

export function beastClips(mover: Mover): ClipSource[] {
  const plans: ClipPlan[] = [
    { name: 'idle', duration: 2.2, looping: true, rate: 7, pose: breathe },
    {
      name: 'freeidle',
      duration: 5,
      looping: true,
      rate: 7,
      pose: (share) => ({
        ...breathe((share * 2) % 1),
        ...between([
          [0, standing],
          [0.3, standing],
          [0.42, look],
          [0.6, look],
          [0.72, standing],
          [1, standing],
        ])(share),
        hipsAt: breathe((share * 2) % 1).hipsAt!,
      }),
    },
    { name: 'run', duration: 0.56, looping: true, rate: 27, pose: bound(0.95, 0.2) },
    { name: 'sprint', duration: 0.44, looping: true, rate: 34, pose: bound(1.2, 0.24) },
    { name: 'walk', duration: 1.1, looping: true, rate: 16, pose: pace },
    {
      name: 'attack',
      duration: 0.8,
      rate: 22,
      pose: between(
        [
          [0, standing],
          [
            0.28,
            {
              hipsAt: [0, -0.2, -0.16],
              hips: [-8, 0, 0],
              chest: [10, 0, 0],
              neck: [18, 0, 0],
              head: [-8, 0, 0],
              jaw: [6, 0, 0],
              ...spread,
            },
          ],
          [
            0.44,
            {
              hipsAt: [0, 0.02, 0.34],
              hips: [-16, 0, 0],
              chest: [-6, 0, 0],
              neck: [2, 0, 0],
              head: [-10, 0, 0],
              jaw: [46, 0, 0],
              frontL: [0.02, 0.34, 0.62, 30],
              frontR: [-0.02, 0.28, 0.54, 30],
              backL: [0.02, 0, 0.0, 20],
              backR: [-0.02, 0, 0.06, 20],
            },
          ],
          [
            0.54,
            {
              hipsAt: [0, -0.14, 0.4],
              hips: [6, 0, 0],
              chest: [10, 0, 0],
              neck: [20, 0, 0],
              head: [4, 0, 0],
              jaw: [0, 0, 0],
              frontL: [0.03, 0, 0.5],
              frontR: [-0.03, 0, 0.42],
              backL: [0.02, 0, 0.02, 10],
              backR: [-0.02, 0, 0.08, 10],
            },
          ],
          [
            0.68,
            {
              hipsAt: [0, -0.12, 0.34],
              neck: [16, 0, 14],
              head: [4, 10, 16],
              frontL: [0.03, 0, 0.42],
              frontR: [-0.03, 0, 0.36],
              backL: [0.02, 0, 0.1],
              backR: [-0.02, 0, 0.14],
            },
          ],
          [1, standing],
        ],
        standing,
      ),
    },
    {
      name: 'skill',
      duration: 1.5,
      rate: 14,
      pose: between(
        [
          [0, standing],
          [0.22, { hipsAt: [0, -0.2, -0.06], neck: [26, 0, 0], head: [14, 0, 0], ...spread }],
          [
            0.42,
            {
              hipsAt: [0, -0.1, 0],
              hips: [-8, 0, 0],
              chest: [-8, 0, 0],
              neck: [-34, 0, 0],
              head: [-30, 0, 0],
              jaw: [34, 0, 0],
              ...spread,
            },
          ],
          [
            0.76,
            {
              hipsAt: [0, -0.1, 0],
              hips: [-9, 0, 0],
              chest: [-9, 0, 0],
              neck: [-36, 4, 0],
              head: [-32, 0, 4],
              jaw: [28, 0, 0],
              ...spread,
            },
          ],
          [1, standing],
        ],
        standing,
      ),
    },
    {
      name: 'jump',
      duration: 0.5,
      pose: between(
        [
          [0, standing],
          [0.35, { hipsAt: [0, -0.24, -0.06], ...spread }],
          [
            0.7,
            {
              hipsAt: [0, 0.06, 0.1],
              hips: [-20, 0, 0],
              frontL: [0, 0.4, 0.3, 40],
              frontR: [0, 0.4, 0.24, 40],
              backL: [0, 0.06, -0.2, 40],
              backR: [0, 0.06, -0.2, 40],
            },
          ],
          [
            1,
            {
              hipsAt: [0, 0, 0],
              hips: [-4, 0, 0],
              frontL: [0, 0.3, 0.36, 20],
              frontR: [0, 0.3, 0.3, 20],
              backL: [0, 0.26, -0.36, 60],
              backR: [0, 0.26, -0.36, 60],
            },
          ],
        ],
        standing,
      ),
    },
    {
      name: 'down',
      duration: 0.5,
      pose: between(
        [
          [
            0,
            {
              hipsAt: [0, 0, 0],
              hips: [10, 0, 0],
              frontL: [0, 0.05, 0.2],
              frontR: [0, 0.05, 0.2],
              backL: [0, 0.3, -0.2, 40],
              backR: [0, 0.3, -0.2, 40],
            },
          ],
          [0.35, { hipsAt: [0, -0.28, 0.04], neck: [16, 0, 0], ...spread }],
          [1, standing],
        ],
        standing,
      ),
    },
    {
      name: 'stun',
      duration: 1.8,
      looping: true,
      rate: 9,
      pose: (share) => ({
        ...standing,
        hipsAt: [0.03 * wave(share), -0.17 - 0.015 * wave(share, 0, 2), 0],
        hips: [0, 0, 5 * wave(share)],
        neck: [24, 10 * wave(share, -0.1), 8 * wave(share)],
        head: [14, 12 * wave(share, -0.2), 12 * wave(share, -0.15)],
        jaw: [18, 0, 0],
        tailA: [-20, 0, 0],
        ...spread,
      }),
    },
    {
      name: 'dead',
      duration: 1.1,
      rate: 16,
      pose: between(
        [
          [0, standing],
          [0.2, { hipsAt: [0, -0.06, -0.12], neck: [-30, 20, 0], jaw: [30, 0, 0] }],
          [
            0.55,
            {
              hipsAt: [0.1, -0.5, -0.05],
              hips: [0, 0, -50],
              neck: [10, 0, -20],
              frontL: [0.2, 0.05, 0.2],
              frontR: [0.1, 0, 0.2],
              backL: [0.2, 0.05, -0.2],
              backR: [0.1, 0, -0.2],
            },
          ],
          [
            0.72,
            {
              hipsAt: [0.16, -0.72, -0.05],
              hips: [0, 0, -86],
              neck: [12, 0, -6],
              head: [0, 0, 0],
              frontL: [0.62, 0.3, 0.2],
              frontR: [0.66, 0.04, 0.3],
              backL: [0.62, 0.3, -0.1],
              backR: [0.66, 0.04, -0.24],
            },
          ],
          [
            0.82,
            {
              hipsAt: [0.16, -0.69, -0.05],
              hips: [0, 0, -84],
              neck: [8, 0, -10],
              frontL: [0.62, 0.34, 0.2],
              frontR: [0.66, 0.04, 0.3],
              backL: [0.62, 0.34, -0.1],
              backR: [0.66, 0.04, -0.24],
            },
          ],
          [
            1,
            {
              hipsAt: [0.16, -0.72, -0.05],
              hips: [0, 0, -88],
              neck: [14, 0, -4],
              jaw: [14, 0, 0],
              frontL: [0.62, 0.24, 0.22],
              frontR: [0.66, 0.04, 0.3],
              backL: [0.62, 0.24, -0.1],
              backR: [0.66, 0.04, -0.24],
            },
          ],
        ],
        standing,
      ),
    },
  ];
  return plans.map((plan) => makeClip(mover, plan));
}
