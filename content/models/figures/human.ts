/*
 * Defines the shared human body: its proportions, its skeleton, the limbs and loose chains that
 * motion uses, and the meshes of torso, neck, arms, hands, legs and boots. Everything is laid out
 * in one standing rest pose with y up, z forward and the left side at positive x. Mesh functions
 * return a solid together with its bones, given as one bone name or as a function that turns a
 * corner into weights. Those weights compare heights in the rest pose, so joint heights, mesh
 * rings and weight chains have to be changed together.
 */
import { Vector3 } from 'three';
import type { Limb, Loose } from '../kit/clips';
import type { Paint } from '../kit/Paints';
import { Rig } from '../kit/Rig';
import { box, column, loft, type Oval, type Point, type Point2, Solid } from '../kit/Solid';
import type { Part, Weights } from '../kit/skinned';

/** Body proportions in metres, for a character 1.85 m tall. */
export interface Build {
  /**
   * Selects other torso rings and sets the legs 0.088 from the middle instead of 0.098.
   */
  readonly female?: boolean;
  /** Half the distance between the shoulder joints. */
  readonly shoulder: number;
  /** Widths of the body and limbs, relative to a slim build. */
  readonly bulk: number;
  readonly limbs: number;
  readonly head: number;
}

export const man: Build = { shoulder: 0.215, bulk: 1.06, limbs: 1.08, head: 1 };

export const woman: Build = { female: true, shoulder: 0.175, bulk: 0.92, limbs: 0.88, head: 0.97 };

/**
 * Joint heights in the rest pose. `hip` is where the thighs start, while `hips` is the origin of
 * the bone that carries the whole body.
 */
export const heights = {
  ankle: 0.085,
  knee: 0.49,
  hip: 0.93,
  hips: 1.0,
  spine: 1.1,
  chest: 1.25,
  neck: 1.5,
  head: 1.56,
};

export const sides = [
  ['L', 1],
  ['R', -1],
] as const;

/**
 * Each entry is a bone, its parent and its position in the whole model, not relative to the
 * parent. Parents are listed before their children, and `more` comes last so that extra bones can
 * hang on any of the others.
 */
export function humanRig({ shoulder, female }: Build, more: readonly (readonly [string, string, Point])[] = []): Rig {
  const leg = female ? 0.088 : 0.098;
  return new Rig([
    ['root', null, [0, 0, 0]],
    ['hips', 'root', [0, heights.hips, 0]],
    ['spine', 'hips', [0, heights.spine, 0]],
    ['chest', 'spine', [0, heights.chest, 0]],
    ['neck', 'chest', [0, heights.neck, -0.01]],
    ['head', 'neck', [0, heights.head, 0]],
    ['hairA', 'head', [0, 1.72, -0.11]],
    ['hairB', 'hairA', [0, 1.5, -0.15]],
    ['capeA', 'chest', [0, 1.42, -0.13]],
    ['capeB', 'capeA', [0, 1.05, -0.15]],
    ['capeC', 'capeB', [0, 0.7, -0.17]],
    ...sides.flatMap(([side, x]): [string, string, Point][] => [
      [`clavicle${side}`, 'chest', [x * 0.05, 1.44, 0]],
      [`arm${side}`, `clavicle${side}`, [x * shoulder, 1.43, -0.005]],
      [`fore${side}`, `arm${side}`, [x * shoulder, 1.155, -0.005]],
      [`hand${side}`, `fore${side}`, [x * shoulder, 0.905, -0.005]],
      [`weapon${side}`, `hand${side}`, [x * shoulder, 0.835, 0.005]],
      [`thigh${side}`, 'hips', [x * leg, heights.hip, 0]],
      [`shin${side}`, `thigh${side}`, [x * leg, heights.knee, 0.005]],
      [`foot${side}`, `shin${side}`, [x * leg, heights.ankle, -0.015]],
    ]),
    ...more,
  ]);
}

export const towards = (way: 1 | -1): [number, number, number] => [0, 0, way];

/**
 * The names are the pose keys `stepL` and `stepR`. The pole points forward, the way a knee bends.
 */
export const legs: readonly Limb[] = sides.map(([side]) => ({
  name: `step${side}`,
  bones: [`thigh${side}`, `shin${side}`, `foot${side}`],
  pole: towards(1),
}));

/**
 * The names are the pose keys `gripL` and `gripR`. The pole points outwards, down and back, so the
 * elbows bend away from the body; x has to change sign with the side.
 */
export const arms: readonly Limb[] = sides.map(([side, x]) => ({
  name: `grip${side}`,
  bones: [`arm${side}`, `fore${side}`, `hand${side}`],
  pole: [x * 0.6, -0.6, -0.5],
}));

export const hair: Loose = { bones: ['hairA', 'hairB'], stiff: 90, calm: 9, drag: 0.8, range: [-12, 50] };

/**
 * Anything weighted to these bones swings along, not just capes. They are listed from the root of
 * the chain to its tip.
 */
export const cape: Loose = { bones: ['capeA', 'capeB', 'capeC'], stiff: 50, calm: 7, range: [-4, 48] };

/**
 * Eases from 0 to 1 and is flat at both ends: a quarter of the way gives 0.156, half gives 0.5.
 * `from` may be larger than `to`, which reverses the slope, but they must differ, since equal ends
 * divide by zero.
 */
export const smooth = (from: number, to: number, value: number): number => {
  const share = Math.min(Math.max((value - from) / (to - from), 0), 1);
  return share * share * (3 - 2 * share);
};

/** Returns skin weights along a vertical chain of bones, given as `[bone, start height]` from the top down. */
export const chain =
  (bones: readonly (readonly [bone: string, y: number])[], soft = 0.05) =>
  ({ y }: Vector3): Weights => {
    // Runs from the lowest bone upwards, because a corner below one joint is also below all the
    // joints above it, and the first match must win. It stops at index 1, so the height of the top
    // entry is never read; that is why the lists can put 9 there.
    for (let at = bones.length - 1; at > 0; at--) {
      const [bone, joint] = bones[at]!;
      // Part of the lower bone: 1 below the soft zone, 0 above it. With the knee at 0.49 and
      // `soft` 0.05, a corner at 0.465 takes 0.844 of the shin and 0.156 of the thigh.
      const share = 1 - smooth(joint - soft, joint + soft, y);
      if (share >= 1) return [[bone, 1]];
      if (share > 0) {
        return [
          [bone, share],
          [bones[at - 1]![0], 1 - share],
        ];
      }
    }
    return [[bones[0]![0], 1]];
  };

/**
 * Skin weights from the hips to the head. Each bone starts at its lower end, so it is listed with the joint above it.
 */
export const spineChain = chain([
  ['head', 9],
  ['neck', heights.head],
  ['chest', heights.neck],
  ['spine', heights.chest],
  ['hips', heights.spine],
]);

/**
 * The elbow and wrist heights repeat those in `humanRig` and must follow them. The limit of 1.47
 * lies above the arm joint at 1.43, so the top of the shoulder is shared with the clavicle.
 */
export const armChain = (side: string): ((corner: Vector3) => Weights) =>
  chain(
    [
      [`clavicle${side}`, 9],
      [`arm${side}`, 1.47],
      [`fore${side}`, 1.155],
      [`hand${side}`, 0.905],
    ],
    0.035,
  );

export const legChain = (side: string): ((corner: Vector3) => Weights) =>
  chain(
    [
      ['hips', 9],
      [`thigh${side}`, 0.93],
      [`shin${side}`, heights.knee],
      [`foot${side}`, heights.ankle],
    ],
    0.05,
  );

/** Skin weights for cloth below the belt. The lower it hangs, the more it follows the legs. */
export const skirtWeights =
  (top = 1, reach = 0.75) =>
  ({ x, y }: Vector3): Weights => {
    // The ends are given in reverse so that the value grows downwards. With the defaults it is 0
    // from y 1.02 up and 0.75 from 0.6 down; at 0.81 it is 0.375.
    const leg = smooth(top + 0.02, top - 0.4, y) * reach;
    // Fades across the middle, so cloth at x 0 follows both legs equally and doesn't tear between
    // them. The three weights add up to 1.
    const left = smooth(-0.1, 0.1, x);
    return [
      ['hips', 1 - leg],
      ['thighL', leg * left],
      ['thighR', leg * (1 - left)],
    ];
  };

/** Rings of the body under the clothes, in order from the crotch to the neck. */
export function torsoOvals({ bulk, female, shoulder }: Build, grow = 0): Oval[] {
  // `grow` is added after the scaling, so a layer of clothes keeps the same distance from the body
  // for any `bulk`.
  const ring = (y: number, x: number, z: number, front = 0, power = 2.3): Oval => ({
    at: [0, y, front],
    size: [x * bulk + grow, z * bulk + grow],
    power,
  });
  // `ring` multiplies by `bulk` again, so dividing here makes the shoulder rings follow `shoulder`
  // alone, apart from the small inset. For `man`, (0.215 / 1.06 - 0.012) * 1.06 gives 0.202.
  const top = shoulder / bulk;
  if (female) {
    return [
      ring(0.86, 0.09, 0.08),
      ring(0.93, 0.175, 0.125, -0.012),
      ring(1.0, 0.178, 0.122, -0.012),
      ring(1.1, 0.138, 0.094),
      ring(1.17, 0.13, 0.09),
      ring(1.26, 0.15, 0.108, 0.012),
      ring(1.335, 0.168, 0.138, 0.03, 2.5),
      ring(1.4, top - 0.015, 0.108, 0.008),
      ring(1.455, top - 0.05, 0.078, -0.005),
      ring(1.49, 0.07, 0.055, -0.01),
    ];
  }
  // Nine rings here against ten for women, so a list with one paint per band suits just one of the
  // two shapes.
  return [
    ring(0.86, 0.095, 0.085),
    ring(0.93, 0.165, 0.118),
    ring(1.0, 0.162, 0.118),
    ring(1.1, 0.148, 0.104),
    ring(1.2, 0.165, 0.115, 0.004),
    ring(1.31, 0.19, 0.13, 0.01, 2.6),
    ring(1.4, top - 0.012, 0.125, 0.004, 2.5),
    ring(1.455, top - 0.04, 0.095, -0.005),
    ring(1.495, 0.08, 0.066, -0.01),
  ];
}

export const torso = (build: Build, paints: readonly Paint[] | Paint): Part => ({
  solid: column(torsoOvals(build), paints, 12),
  bones: spineChain,
});

/**
 * Starts at 1.46, below the top ring of the torso, so the open end is tucked inside. Both use the
 * same weights and bend together there.
 */
export const neck = ({ bulk }: Build, skin: Paint): Part => ({
  solid: column(
    [
      { at: [0, 1.46, -0.012], size: [0.062 * bulk, 0.058 * bulk] },
      { at: [0, 1.52, -0.008], size: [0.05 * bulk, 0.05 * bulk] },
      { at: [0, 1.6, 0.002], size: [0.05 * bulk, 0.052 * bulk] },
    ],
    skin,
    8,
    { caps: 'none' },
  ),
  bones: spineChain,
});

/** `[height, radius]` pairs of a sleeve or a bare arm, from the wrist up. */
const armRadii: readonly Point2[] = [
  [0.9, 0.034],
  [0.95, 0.036],
  [1.06, 0.05],
  [1.13, 0.047],
  [1.18, 0.047],
  [1.3, 0.06],
  [1.38, 0.067],
  [1.45, 0.058],
  [1.48, 0.03],
];

export function arm({ shoulder, limbs }: Build, side: 'L' | 'R', paints: readonly Paint[] | Paint, grow = 0): Part {
  const x = side === 'L' ? shoulder : -shoulder;
  const ovals = armRadii.map(
    ([y, radius]): Oval => ({ at: [x, y, -0.005], size: [radius * limbs + grow, (radius * limbs + grow) * 1.06] }),
  );
  return { solid: column(ovals, paints, 8), bones: armChain(side) };
}

/** A fist around something that runs along z. */
export function hand({ shoulder, limbs }: Build, side: 'L' | 'R', color: Paint): Part {
  // Hands grow more slowly than arms: `limbs` of 0.88 gives 1.084 and 1.42 gives 1.246.
  const size = 0.82 + limbs * 0.3;
  const palm = Solid.join(
    box(0.045, 0.085, 0.085, color, 0.014).move(0, -0.042, 0),
    box(0.05, 0.05, 0.088, color, 0.016).move(-0.012, -0.088, 0.002),
    box(0.026, 0.058, 0.028, color, 0.01).turn(-24, 0, -18).move(-0.02, -0.05, 0.045),
  ).scale(size);
  // Mirrored while still at the origin and then moved, so both hands end up at their own wrist.
  // The scale before it also works from the wrist.
  const placed = (side === 'L' ? palm : palm.mirror()).move(side === 'L' ? shoulder : -shoulder, 0.91, -0.005);
  return { solid: placed, bones: `hand${side}` };
}

const legRadii: readonly (readonly [y: number, radius: number, front: number])[] = [
  [0.08, 0.042, -0.018],
  [0.16, 0.042, -0.018],
  [0.32, 0.062, -0.022],
  [0.43, 0.056, -0.008],
  [0.5, 0.06, 0.006],
  [0.56, 0.062, 0.004],
  [0.74, 0.086, 0.004],
  [0.88, 0.098, 0],
  [0.95, 0.07, 0],
];

export function leg(build: Build, side: 'L' | 'R', paints: readonly Paint[] | Paint, grow = 0): Part {
  // Must equal the leg offset in `humanRig`, or the mesh stands beside its bones.
  const x = (build.female ? 0.088 : 0.098) * (side === 'L' ? 1 : -1);
  const ovals = legRadii.map(([y, radius, front]): Oval => {
    // Takes over 65 percent of the limb factor, so heavy builds don't get legs that collide: 1.42
    // becomes 1.273.
    const wide = radius * (0.35 + build.limbs * 0.65) + grow;
    // Above y 0.6 the leg moves towards the middle, by 12 percent at 0.95, to run into the torso.
    return { at: [x * (1 - 0.12 * smooth(0.6, 0.95, y)), y, front], size: [wide, wide * 1.08] };
  });
  return { solid: column(ovals, paints, 8), bones: legChain(side) };
}

export interface Boots {
  readonly sole: Paint;
  readonly top: Paint;
  readonly cuff?: Paint;
  /** Height at which the boots end. */
  readonly height?: number;
  /**
   * Factor on the width of the foot and the thickness of the shaft; the length of the foot stays
   * the same.
   */
  readonly wide?: number;
}

export function boot(build: Build, side: 'L' | 'R', { sole, top, cuff = top, height = 0.34, wide = 1 }: Boots): Part[] {
  const x = (build.female ? 0.088 : 0.098) * (side === 'L' ? 1 : -1);
  const size = (0.8 + build.limbs * 0.2) * wide;
  // One cross-section of the foot at depth `z`: six points from the left edge over the top to the
  // right edge, with `high` reached in the middle. Just the width is scaled by `size`.
  const across = (y: number, z: number, half: number, high: number): Vector3[] =>
    [
      [-1, 0],
      [-1, 0.7],
      [-0.55, 1],
      [0.55, 1],
      [1, 0.7],
      [1, 0],
    ].map(([a, b]) => new Vector3(a! * half * size, y + b! * high, z));
  const lengthwise = (
    at: readonly (readonly [z: number, half: number, high: number])[],
    y: number,
    color: Paint,
  ): Solid =>
    loft(
      at.map(([z, half, high]) => across(y, z, half, high)),
      color,
      { crease: 50 },
    );
  // The sole rises to 0.034 and the upper starts at 0.028, so they overlap and leave no gap. The
  // foot is built around x 0 and moved last, which keeps the width scaling centred on it.
  const foot = Solid.join(
    lengthwise(
      [
        [-0.085, 0.036, 0.06],
        [-0.06, 0.046, 0.11],
        [0.02, 0.046, 0.115],
        [0.08, 0.05, 0.075],
        [0.14, 0.048, 0.055],
        [0.175, 0.03, 0.03],
      ],
      0.028,
      top,
    ),
    lengthwise(
      [
        [-0.095, 0.038, 0.034],
        [-0.06, 0.051, 0.034],
        [0.09, 0.056, 0.034],
        [0.155, 0.05, 0.034],
        [0.19, 0.03, 0.034],
      ],
      0,
      sole,
    ),
  ).move(x, 0, 0);
  const limb = (0.35 + build.limbs * 0.65) * wide;
  // The rings at `height - 0.05` and `height - 0.045` are close together but differ in radius,
  // which makes the step of the cuff. The rings have to rise in order, so `height` must stay above
  // 0.22.
  const shaft = column(
    [
      { at: [x, 0.08, -0.018], size: [0.05 * limb, 0.054 * limb] },
      { at: [x, 0.17, -0.018], size: [0.052 * limb, 0.056 * limb] },
      { at: [x, height - 0.05, -0.02], size: [0.072 * limb, 0.076 * limb] },
      { at: [x, height - 0.045, -0.02], size: [0.08 * limb, 0.084 * limb] },
      { at: [x, height, -0.018], size: [0.082 * limb, 0.086 * limb] },
    ],
    [top, top, cuff],
    8,
  );
  // The foot is stiff, while the shaft blends over the ankle like the leg inside it, so the leg
  // doesn't poke through when the foot bends.
  return [
    { solid: foot, bones: `foot${side}` },
    { solid: shaft, bones: legChain(side) },
  ];
}
