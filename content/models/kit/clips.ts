import { Quaternion, Vector3 } from 'three';
import type { ClipSource, Key, TrackSource } from '#src/engine/d3/format/index';
import { degrees, quaternion, type Rig, Stance } from './Rig';

/**
 * A pose as lists of numbers. A bone's name gives its rotation in degrees, and a key like "hipsAt" its offset in
 * metres. "stepL" is [left, up, front, pitch, yaw] from the foot's rest position, and "gripL" is a point on the other
 * hand's weapon.
 */
export type Pose = Readonly<Record<string, readonly number[]>>;

/** Applies a rotation to the left limb and its mirror image to the right one. */
export const both = (limb: string, [x = 0, y = 0, z = 0]: readonly number[]): Pose => ({
  [`${limb}L`]: [x, y, z],
  [`${limb}R`]: [x, 0 - y, 0 - z],
});

export interface ClipPlan {
  readonly name: string;
  readonly duration: number;
  readonly looping?: boolean;
  /** Returns the pose at a fraction of the clip. */
  readonly pose: (share: number) => Pose;
  /** Keyframes per second. */
  readonly rate?: number;
}

/** Poses keyed by fraction of the clip. */
export type Keys = readonly (readonly [share: number, pose: Pose])[];

/** Interpolates smoothly through the poses, easing to a stop wherever a value reverses. */
export function between(keys: Keys, rest: Pose = {}, looping = false): (share: number) => Pose {
  const names = new Set([...keys.flatMap(([, pose]) => Object.keys(pose))]);
  const lines = [...names].map((name) => {
    const size = keys
      .map(([, pose]) => pose[name]?.length ?? 0)
      .reduce((a, b) => Math.max(a, b), rest[name]?.length ?? 0);
    const partOf = (pose: Pose, part: number): number => (pose[name] ?? rest[name])?.[part] ?? 0;
    return [
      name,
      Array.from({ length: size }, (_, part) =>
        curve(
          keys.map(([at, pose]) => [at, partOf(pose, part)]),
          looping,
        ),
      ),
    ] as const;
  });
  return (share) => ({
    ...rest,
    ...Object.fromEntries(lines.map(([name, parts]) => [name, parts.map((part) => part(share))])),
  });
}

/** Animates from a stance through the poses and back. */
export const through = (stance: Pose, ...keys: Keys): ((share: number) => Pose) =>
  between([[0, stance], ...keys, [1, stance]], stance);

function curve(points: readonly (readonly [number, number])[], looping: boolean): (at: number) => number {
  const slope = points.map(([at, value], index) => {
    const last = points.length - 1;
    const before = points[index - 1] ?? (looping ? [points[last - 1]![0] - 1, points[last - 1]![1]] : undefined);
    const after = points[index + 1] ?? (looping ? [points[1]![0] + 1, points[1]![1]] : undefined);
    if (!before || !after) return 0;
    const [left, right] = [(value - before[1]!) / (at - before[0]!), (after[1]! - value) / (after[0]! - at)];
    return left * right <= 0 ? 0 : (2 * left * right) / (left + right);
  });
  return (at) => {
    const next = points.findIndex(([time]) => time > at);
    if (next === 0) return points[0]![1];
    if (next < 0) return points.at(-1)![1];
    const [[t0, a], [t1, b]] = [points[next - 1]!, points[next]!];
    const span = t1 - t0;
    const s = (at - t0) / span;
    const [s2, s3] = [s * s, s * s * s];
    return (
      (2 * s3 - 3 * s2 + 1) * a +
      (s3 - 2 * s2 + s) * slope[next - 1]! * span +
      (3 * s2 - 2 * s3) * b +
      (s3 - s2) * slope[next]! * span
    );
  };
}

/** A sine wave with `turns` full cycles per loop. */
export const wave = (share: number, shift = 0, turns = 1): number => Math.sin((share * turns + shift) * Math.PI * 2);

/** Bones with secondary motion, such as hair and capes. */
export interface Loose {
  readonly bones: readonly string[];
  /** Spring stiffness. `calm` is the damping, and `drag` how strongly movement affects the bones. */
  readonly stiff?: number;
  readonly calm?: number;
  readonly drag?: number;
  /** Swing limits around x in degrees: forwards (negative) and backwards. */
  readonly range?: readonly [number, number];
}

export interface Limb {
  readonly name: string;
  readonly bones: readonly [upper: string, lower: string, end: string];
  /** Direction in which the middle joint bends. */
  readonly pole: readonly [number, number, number];
}

export interface Mover {
  readonly rig: Rig;
  readonly legs: readonly Limb[];
  readonly arms?: readonly Limb[];
  readonly loose?: readonly Loose[];
  /** Scales the poses' steps and hip offsets, for legs of another length than the poses were made for. */
  readonly stride?: number;
  /** A motion that is added to every clip, with one cycle per clip. */
  readonly always?: (share: number) => Pose;
}

const RATE = 15;

/** Bakes keyframes for every moving bone, with planted feet and secondary motion. */
export function makeClip(mover: Mover, { name, duration, looping = false, pose, rate = RATE }: ClipPlan): ClipSource {
  const steps = Math.max(2, Math.round(duration * rate));
  const stances = Array.from({ length: steps + 1 }, (_, step) => {
    const share = looping && step === steps ? 0 : step / steps;
    return stand(mover, { ...mover.always?.(share), ...pose(share) });
  });
  for (const loose of mover.loose ?? []) swing(stances, loose, duration / steps, looping);
  const tracks: TrackSource[] = [];
  for (const bone of mover.rig.joints.keys()) {
    const turns = stances.map((stance) => stance.own.get(bone)!);
    if (turns.some((turn) => Math.abs(turn.w) < 0.99999)) {
      tracks.push({ node: bone, property: 'rotation', keys: keysOf(turns.map(degrees), duration) });
    }
  }
  for (const bone of mover.rig.joints.keys()) {
    if (!stances.some(({ shifts }) => shifts.has(bone))) continue;
    const places = stances.map(({ shifts }) => mover.rig.offset(bone).add(shifts.get(bone) ?? new Vector3()));
    tracks.push({
      node: bone,
      property: 'position',
      keys: keysOf(
        places.map((place) => place.toArray()),
        duration,
      ),
    });
  }
  return { name, duration, looping, tracks };
}

/** A track that spins a node around its vertical axis, optionally tilted. */
export const turning = (node: string, seconds: number, lean = 0): TrackSource => ({
  node,
  property: 'rotation',
  curve: 'linear',
  keys: [0, 1, 2, 3, 4].map((quarter) => [(quarter / 4) * seconds, lean, quarter * 90, 0] as const),
});

function keysOf(values: readonly (readonly number[])[], duration: number): Key[] {
  const still = values.every((value) => value.every((part, at) => Math.abs(part - values[0]![at]!) < 1e-4));
  if (still) return [[0, ...values[0]!]];
  return values.map((value, step) => [(step / (values.length - 1)) * duration, ...value]);
}

class Standing extends Stance {
  constructor(
    rig: Rig,
    pose: Pose,
    readonly shifts: ReadonlyMap<string, Vector3>,
  ) {
    super(
      rig,
      (bone) => quaternion(pose[bone] ?? [0, 0, 0]),
      (bone) => shifts.get(bone),
    );
  }
}

function stand({ rig, legs, arms = [], stride = 1 }: Mover, pose: Pose): Standing {
  const shifts = new Map(
    Object.entries(pose).flatMap(([name, value]) =>
      name.endsWith('At')
        ? [[name.slice(0, -2), new Vector3(...(value as [number, number, number])).multiplyScalar(stride)] as const]
        : [],
    ),
  );
  const stance = new Standing(rig, pose, shifts);
  const root = stance.turns.get('root') ?? new Quaternion();
  const base = stance.places.get('root') ?? new Vector3();
  for (const { name, bones, pole } of legs) {
    const step = pose[name];
    if (!step) continue;
    const [right = 0, up = 0, front = 0, pitch = 0, yaw = 0] = step;
    const [upper, lower, end] = bones;
    const turn = quaternion([pitch, yaw, 0]);
    // A foot that stands on its toes or its heel lifts the ankle.
    const tilt = Math.sin((Math.abs(pitch) * Math.PI) / 180) * (pitch > 0 ? 0.15 : 0.07);
    const target = rig
      .at(end)
      .clone()
      .add(new Vector3(right, Math.max(up, tilt), front).multiplyScalar(stride))
      .applyQuaternion(root)
      .add(base);
    stance.reach(
      upper,
      lower,
      end,
      target,
      new Vector3(...pole).applyQuaternion(quaternion([0, yaw, 0])).applyQuaternion(root),
    );
    const above = stance.turns.get(lower)!;
    stance.set(end, above.clone().invert().multiply(root.clone().multiply(turn)));
    stance.follow(end);
  }
  for (const { name, bones, pole } of arms) {
    const grip = pose[name];
    if (!grip) continue;
    const [x = 0, y = 0, z = 0, share = 1] = grip;
    const [upper, lower, end] = bones;
    const other = name === 'gripL' ? 'weaponR' : 'weaponL';
    const free = bones.map((bone) => stance.own.get(bone)!.clone());
    stance.reach(
      upper,
      lower,
      end,
      stance.point(other, [x, y, z]),
      new Vector3(...pole).applyQuaternion(stance.turns.get('chest')!),
    );
    if (share < 1) {
      bones.forEach((bone, at) => {
        stance.set(bone, free[at]!.slerp(stance.own.get(bone)!, share));
      });
    }
    stance.follow(end);
  }
  return stance;
}

/** Lets bones trail behind their parents like weights on springs. */
function swing(
  stances: readonly Standing[],
  { bones, stiff = 60, calm = 7, drag = 1, range = [-8, 75] }: Loose,
  seconds: number,
  looping: boolean,
): void {
  for (const [depth, bone] of bones.entries()) {
    const { rig } = stances[0]!;
    const { parent } = rig.joints.get(bone)!;
    const base = stances.map((stance) => stance.own.get(bone)!.clone());
    const places = stances.map((stance) => stance.places.get(bone)!.clone());
    const pitches = stances.map((stance) => degrees(stance.turns.get(parent!)!));
    const [swingX, swingZ] = [0, 0].map(() => ({ value: 0, speed: 0 })) as [Spring, Spring];
    const rounds = looping ? 3 : 1;
    const found: [number, number][] = [];
    for (let round = 0; round < rounds; round++) {
      for (let step = 0; step < stances.length - (looping ? 1 : 0); step++) {
        const before = stances.length - (looping ? 2 : 1);
        const last = step > 0 ? step - 1 : looping ? before : 0;
        const move = places[step]!.clone().sub(places[last]!).divideScalar(seconds);
        const lean = pitches[step]![0];
        // The bone hangs straight down however its parent rotates, and trails behind movement.
        const goalX = -lean * 0.8 * (depth ? 0.35 : 1) + (move.z * 14 - move.y * 6) * drag;
        const goalZ = -(pitches[step]![2] * 0.6) - move.x * 10 * drag;
        for (const [spring, goal] of [
          [swingX, goalX],
          [swingZ, goalZ],
        ] as const) {
          for (let part = 0; part < 4; part++) {
            spring.speed += ((goal - spring.value) * stiff - spring.speed * calm) * (seconds / 4);
            spring.value += spring.speed * (seconds / 4);
          }
        }
        found[step] = [Math.min(Math.max(swingX.value, range[0]), range[1]), Math.min(Math.max(swingZ.value, -25), 25)];
      }
    }
    if (looping) found[stances.length - 1] = found[0]!;
    stances.forEach((stance, step) => {
      const [x, z] = found[step]!;
      stance.set(bone, quaternion([x, 0, z]).multiply(base[step]!));
      stance.follow(bone);
    });
  }
}

interface Spring {
  value: number;
  speed: number;
}
