import { Vector3 } from 'three';
import { type Paint, paint } from '../kit/Paints';
import { box, column, loft, type Oval, oval, type Point, type Point2, Solid, tube } from '../kit/Solid';
import type { Part } from '../kit/skinned';
import { type Build, heights, smooth } from './human';

// Heads are modelled relative to the head joint, then moved into place.

/** Rings from the chin up: `[height above the neck joint, half width, half depth, forward offset]`. */
const headRings = [
  [-0.01, 0.034, 0.032, 0.062],
  [0.004, 0.054, 0.06, 0.038],
  [0.04, 0.075, 0.086, 0.018],
  [0.085, 0.089, 0.102, 0.006],
  [0.135, 0.095, 0.111, 0],
  [0.185, 0.094, 0.112, -0.004],
  [0.23, 0.08, 0.096, -0.008],
  [0.262, 0.05, 0.062, -0.01],
  [0.274, 0.018, 0.022, -0.01],
] as const;

const HEAD_POWER = 2.35;

/** Returns the skull's half width, half depth and forward offset at a height. */
function headAt(y: number): [half: number, depth: number, forward: number] {
  const next = Math.max(
    1,
    headRings.findIndex(([height]) => height > y),
  );
  const [low, high] = [headRings[next - 1]!, headRings[next]!];
  const share = (y - low[0]) / (high[0] - low[0]);
  const mix = (at: 1 | 2 | 3): number => low[at] + (high[at] - low[at]) * share;
  return [mix(1), mix(2), mix(3)];
}

/** Returns the z of the face's surface at (x, y). */
function faceAt(x: number, y: number): number {
  const [half, depth, forward] = headAt(y);
  return forward + depth * Math.max(0, 1 - Math.abs(x / half) ** HEAD_POWER) ** (1 / HEAD_POWER);
}

/** A flat shape laid on the face. */
const onFace = (outline: readonly Point2[], color: Paint, over = 0.0015): Solid =>
  new Solid([{ corners: outline.map(([x, y]) => new Vector3(x, y, faceAt(x, y) + over)), paint: color, lift: 0.2 }], 1);

const ellipse = (x: number, y: number, wide: number, high: number, count = 8): Point2[] =>
  Array.from({ length: count }, (_, index) => {
    const angle = ((index + 0.5) / count) * Math.PI * 2;
    return [x + Math.cos(angle) * wide, y + Math.sin(angle) * high];
  });

export interface Face {
  readonly skin: Paint;
  readonly eyes: Paint;
  readonly brows: Paint;
  readonly female?: boolean;
  readonly lips?: Paint;
  /** Slant of the brows in degrees. Stern brows slope down towards the nose. */
  readonly stern?: number;
}

const white = paint(0xf4f4f0);

const lash = paint(0x1c1618);

export function head({ skin, eyes, brows, female = false, lips = paint(0xa8584e), stern = 8 }: Face): Solid[] {
  const skull = column(
    headRings.map(([y, x, z, front]): Oval => ({ at: [0, y, front], size: [x, z], power: HEAD_POWER })),
    skin,
    14,
    { crease: 75 },
  );
  const nose = new Solid(
    [
      [
        [0, 0.102, 0],
        [-0.013, 0.062, -0.004],
        [0, 0.064, 0.02],
      ],
      [
        [0, 0.102, 0],
        [0, 0.064, 0.02],
        [0.013, 0.062, -0.004],
      ],
      [
        [0, 0.064, 0.02],
        [-0.013, 0.062, -0.004],
        [0, 0.055, -0.002],
      ],
      [
        [0, 0.064, 0.02],
        [0, 0.055, -0.002],
        [0.013, 0.062, -0.004],
      ],
    ].map((corners) => ({
      corners: corners.map(([x, y, z]) => new Vector3(x!, y!, faceAt(x!, y!) + z!)),
      paint: skin,
      lift: 0.04,
    })),
    50,
  );
  const [wide, high] = female ? [0.021, 0.0185] : [0.02, 0.014];
  const eyeY = 0.106;
  const eye = Solid.join(
    onFace(ellipse(0.039, eyeY, wide, high), white),
    onFace(ellipse(0.038, eyeY, wide * 0.7, high * 1.04), eyes, 0.0025),
    onFace(ellipse(0.038, eyeY - 0.001, wide * 0.36, high * 0.58, 6), lash, 0.0035),
    onFace(ellipse(0.033, eyeY + high * 0.4, 0.004, 0.004, 5), white, 0.0045),
    // The upper eyelid.
    onFace(
      [
        [0.039 - wide * 1.05, eyeY + high * 0.35],
        [0.039 - wide * 0.5, eyeY + high * 0.82],
        [0.039 + wide * 0.5, eyeY + high * 0.86],
        [0.039 + wide * 1.22, eyeY + high * 0.3],
        [0.039 + wide * 1.25, eyeY + high * 0.75],
        [0.039 + wide * 0.5, eyeY + high * 1.3],
        [0.039 - wide * 0.6, eyeY + high * 1.2],
      ].map(([x, y]) => [x!, y!] as const),
      lash,
      0.003,
    ),
    onFace(
      (
        [
          [-0.022, -0.0045],
          [0.02, -0.0035],
          [0.022, 0.0015],
          [-0.022, 0.0045],
        ] as const
      ).map(([x, y]) => {
        const slope = Math.tan((stern * Math.PI) / 180);
        return [0.04 + x, eyeY + high + 0.016 + y * (female ? 0.7 : 1.15) + x * slope] as const;
      }),
      brows,
      0.004,
    ),
  );
  const mouth = onFace(
    [
      [-0.021, 0.0375],
      [-0.008, 0.0305],
      [0.008, 0.0305],
      [0.021, 0.0375],
      [0, 0.0355],
    ],
    lips,
    0.002,
  );
  const ear = box(0.014, 0.05, 0.03, skin, 0.006).turn(-8, 18, 0).move(0.097, 0.1, -0.012);
  return [skull, nose, eye, eye.mirror(), mouth, ear, ear.mirror()];
}

/** Moves solids modelled relative to the head joint onto the head. */
export const onHead = ({ head: size }: Build, solids: readonly Solid[], bone = 'head'): Part[] =>
  solids.map((solid) => ({
    solid: solid.scale(size * 1.19).move(0, heights.head - 0.012, 0.012),
    bones: bone,
    shadow: 0.45,
  }));

/** Hair that lies on the skull like a cap, with a hairline that rises to the front. */
export function hairCap(color: Paint, thick = 0.014, back = 0.03, brow = 0.178): Solid {
  const rings = [0, 0.24, 0.48, 0.7, 0.86, 0.96, 1].map((share): Vector3[] => {
    const ring = oval({ at: [0, 0, 0], size: [1, 1], power: 2.3 }, 14);
    return ring.map(({ x, z }) => {
      // Low at the nape, over the ears, high at the forehead.
      const line =
        z > 0 ? 0.115 + (brow - 0.115) * smooth(0.15, 0.85, z) : 0.115 + (back - 0.115) * smooth(0.05, 0.85, -z);
      const under = line + (0.27 - line) * share;
      const [half, depth, forward] = headAt(under);
      const grow = thick * (share === 0 ? 0.55 : share === 1 ? 0.2 : 1);
      const y = under + thick * share;
      return new Vector3(x * (half + grow), y, forward + z * (depth + grow));
    });
  });
  return loft(rings, color, { caps: 'both', crease: 65 });
}

/** A pointed lock of hair along a line. */
export const lock = (
  path: readonly Point[],
  width: number,
  color: Paint,
  up: Point = [0, 0, 1],
  flat = 0.45,
): Solid => {
  const last = path.length - 1;
  return tube(
    path,
    path.map((_, index) => width * (index === 0 ? 0.55 : index === last ? 0.06 : 1 - 0.28 * (index / last))),
    color,
    { sides: 5, flat, up, crease: 50 },
  );
};
