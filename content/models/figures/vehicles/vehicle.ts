import { type ClipPlan, makeClip, type Pose, wave } from '#content/models/kit/clips';
import { packModel } from '#content/models/kit/model';
import { Rig } from '#content/models/kit/Rig';
import { type Point, Solid } from '#content/models/kit/Solid';
import { type Part, skinned } from '#content/models/kit/skinned';

export interface Spinner {
  /** Modelled lying flat, centred on the origin. */
  readonly solid: Solid;
  readonly at: Point;
  /** True for a wheel, which stands upright and does not shake with the body. */
  readonly rolls?: boolean;
}

export interface Vehicle {
  readonly body: readonly Solid[];
  readonly spinners: readonly Spinner[];
  readonly seat: Point;
  /** The body's motion while idle. `run` is its motion at full speed. */
  readonly idle: (share: number) => Pose;
  readonly run: (share: number) => Pose;
  /** True if the spinners also turn while the vehicle is idle. */
  readonly humming?: boolean;
}

/** Builds a vehicle's model. The rider moves with its body. */
export function driven(name: string, { body, spinners, seat, idle, run, humming = false }: Vehicle): string {
  const rig = new Rig([
    ['root', null, [0, 0, 0]],
    ['hips', 'root', [0, 0.5, 0]],
    ['Point Ass', 'hips', seat],
    ...spinners.flatMap(
      ({ at, rolls }, index) =>
        [
          [`axle${index}`, rolls ? 'root' : 'hips', at],
          [`spin${index}`, `axle${index}`, at],
        ] as const,
    ),
  ]);
  const parts: Part[] = [
    ...body.map((solid) => ({ solid, bones: 'hips' })),
    ...spinners.map(({ solid, at }, index) => ({ solid: solid.move(...at), bones: `spin${index}` })),
  ];
  const spin = (share: number, rounds: number): Pose =>
    Object.fromEntries(
      spinners.flatMap(({ rolls }, index) => [
        [`axle${index}`, [0, 0, rolls ? 90 : 0]],
        [`spin${index}`, [0, -360 * share * rounds, 0]],
      ]),
    );
  const mover = { rig, legs: [] };
  const clip = (plan: ClipPlan, rounds: number) =>
    makeClip(mover, { looping: true, ...plan, pose: (share) => ({ ...spin(share, rounds), ...plan.pose(share) }) });
  const still = humming ? 2 : 0;
  return packModel({
    name,
    mover,
    height: seat[1] + 1,
    long: 1.6,
    meshes: [skinned('body', parts, { height: 0.7 })],
    clips: [
      clip({ name: 'idle', duration: 2.4, rate: humming ? 12 : 6, pose: idle }, still),
      clip({ name: 'freeidle', duration: 2.4, rate: humming ? 12 : 6, pose: idle }, still),
      clip({ name: 'run', duration: 0.6, rate: 30, pose: run }, 2),
      clip({ name: 'sprint', duration: 0.45, rate: 36, pose: run }, 2),
    ],
  });
}

/** The vehicle as a static solid, for pictures. */
export const standing = ({ body, spinners }: Vehicle): Solid =>
  Solid.join(...body, ...spinners.map(({ solid, at, rolls }) => (rolls ? solid.turn(0, 0, 90) : solid).move(...at)));

/** Engine vibration. */
export const rattling =
  (strength: number, lean = 0) =>
  (share: number): Pose => ({
    hipsAt: [0, 0.006 * strength * wave(share, 0, 3), 0],
    hips: [0.3 * strength * wave(share, 0.2, 2) - lean, 0, 0.35 * strength * wave(share, 0.1)],
  });

export const floating =
  (height: number, lean: number) =>
  (share: number): Pose => ({
    hipsAt: [0.012 * wave(share, 0.2), height + 0.035 * wave(share), 0],
    hips: [lean + 1.2 * wave(share, 0.3), 0, 1.8 * wave(share, 0.1)],
  });
