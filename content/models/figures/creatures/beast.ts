/*
 * Supplies the skeleton, leg and tail settings and skinned body parts that four-legged creatures
 * share. `beastRig` places the joints and `beastBody` wraps solids around them, attaching each
 * corner to bones by its position. The two must agree: the cut-off heights and depths in the
 * weight functions follow the joint positions, so moving a joint means checking them too. The
 * front is at positive z. Only the rig applies the leg length here; the solids and their weights
 * stay in the proportions of `legs = 1`, and the caller has to lower the solids with the same
 * mapping.
 */
import { Vector3 } from 'three';
import type { Limb, Loose } from '#content/models/kit/clips';
import type { Paint } from '#content/models/kit/Paints';
import { Rig } from '#content/models/kit/Rig';
import { loft, type Point, type Solid, tube } from '#content/models/kit/Solid';
import type { Part, Weights } from '#content/models/kit/skinned';

// Proportions of a quadruped (hound, cat or fox). All are built 1 m high at the shoulder and scaled afterwards.

export interface BeastBuild {
  readonly skin: Paint;
  readonly belly: Paint;
  readonly legs: Paint;
  readonly paws: Paint;
  /** Widths relative to a hound's. */
  readonly bulk?: number;
  /**
   * Multiplies the leg radii but leaves the paws as they are.
   */
  readonly limbs?: number;
  readonly tail: readonly Paint[];
  readonly tailWidth: number;
}

const shoulder = { y: 0.86, z: 0.42, x: 0.15 };
const hip = { y: 0.88, z: -0.45, x: 0.13 };

/**
 * The bone names are built from these, and the code reads the `front` prefix and the final `L` to
 * choose joint positions, parents and side, so new names must keep that pattern.
 */
const legNames = ['frontL', 'frontR', 'backL', 'backR'] as const;
const sideOf = (leg: string): 1 | -1 => (leg.endsWith('L') ? 1 : -1);

type Joint = readonly [name: string, parent: string | null, at: Point];

/** Returns a height mapping that shortens the legs and lowers the rest of the body to match. */
export const lowered =
  (legs: number) =>
  (y: number): number =>
    y < SHOULDER ? y * legs : y - SHOULDER * (1 - legs);
/**
 * Undoes `lowered`. With legs 0.8, a height of 0.5 is lowered to 0.4 and one of 0.9 to 0.756; here
 * 0.4 is below 0.576 and is divided back to 0.5, while 0.756 gains 0.144 and returns to 0.9. Both
 * branches meet at the threshold, so the body doesn't tear there. `legs` must not be 0.
 */
export const raised = (y: number, legs: number): number => (y < SHOULDER * legs ? y / legs : y + SHOULDER * (1 - legs));
const SHOULDER = 0.72;

/**
 * Extra joints are listed last, so they can hang from any joint above. Give their heights in the
 * proportions of `legs = 1`, because they are lowered together with the rest.
 */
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
        // The half step keeps the ring symmetric from left to right. With 8 or 12 sides it also
        // puts an edge rather than a corner at the top and bottom: 12 sides give corners at 75 and
        // 105 degrees.
        const angle = ((index + 0.5) / sides) * Math.PI * 2;
        return new Vector3(-Math.cos(angle) * wide, y + Math.sin(angle) * high, z);
      }),
    ),
    paint,
    { crease },
  );
}

/**
 * Blends each corner between the two bones whose knots enclose its z, so the trunk bends without
 * creases. At z 0.25, halfway from 0.08 to 0.42, spine and chest get 0.5 each. Beyond either end a
 * single bone takes all the weight. The knots must stay in ascending z for the search to work.
 */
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

/** Builds the body, neck, legs and tail. Each beast adds its own head. */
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
    // The mean height of a face decides its paint, so the belly colour appears where the trunk
    // hangs low, as at the chest, whose underside reaches about 0.63. The rear end stays above
    // 0.78 and keeps the skin colour.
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
    // The first point lies higher and closer to the middle than the joint, which sinks the top of
    // the leg into the trunk and hides the seam.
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
    // The cut-offs fall between the rings of the path. The top ring mostly follows the trunk, the
    // next two the upper bone, the ring at 0.47 is shared equally because the joint sits there,
    // and the lowest two follow the lower bone.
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
  // The first radius is absolute, so the root of the tail stays 0.05 thick whatever `tailWidth`
  // is; the others are shares of that width.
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
      // Sharing the lower end with the chest and the upper end with the head keeps the neck joined
      // to both when they turn.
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
