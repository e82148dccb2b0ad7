/*
 * Makes the animation clips for fighters and townsfolk. A pose maps channel names to numbers, and
 * most motions here are functions from a share of the clip's duration to a pose. Breathing adds
 * small offsets to a base pose, while a gait computes the whole body and then lets an upper-body
 * pose replace parts of it. Both clip builders collect plans and turn each into a clip for the
 * given mover.
 */
import type { ClipSource } from '#src/engine/d3/format/index';
import { between, both, type ClipPlan, type Mover, makeClip, type Pose, wave } from '../kit/clips';
import { death, jump, landing } from './falls';

/**
 * The name is left out because `fighterClips` sets it, and it uses the skill twice, as `skill` and
 * `skill1`.
 */
type Blow = Omit<ClipPlan, 'name'>;

/** A character's base poses, which every clip starts from and returns to, and its attacks. */
export interface Temper {
  /**
   * The base of `freeidle`; `idle`, jumps, landings and death use `ready` instead.
   */
  readonly rest: Pose;
  readonly ready: Pose;
  readonly attack: Blow;
  readonly skill: Blow;
  /** Upper body while running. */
  readonly run?: Pose;
}

const feet: Pose = { stepL: [0.03, 0, 0.02, 0, 8], stepR: [-0.03, 0, -0.02, 0, -8] };

export const relaxed: Pose = {
  ...feet,
  hipsAt: [0, -0.008, 0],
  ...both('arm', [4, 0, 9]),
  ...both('fore', [-14, 0, 0]),
};

/**
 * Sums channel by channel without changing either pose; a channel missing from `pose` counts as
 * zero. The result is as long as the value in `more`, so a shorter addition drops the remaining
 * numbers of that channel.
 */
const add = (pose: Pose, more: Pose): Pose => {
  const sum: Record<string, readonly number[]> = { ...pose };
  for (const [name, value] of Object.entries(more)) sum[name] = value.map((part, at) => part + (pose[name]?.[at] ?? 0));
  return sum;
};

const breathe =
  (pose: Pose, strength = 1) =>
  (share: number): Pose => {
    // Strength scales only what uses `breath`; the sideways sway, neck and forearms keep their
    // size. At breath 1 the hips sink by 0.008 * 2 * 0.8 = 0.0128, and at -1 they don't sink at
    // all.
    const breath = wave(share) * strength;
    return add(pose, {
      hipsAt: [0.006 * wave(share, 0.1), -0.008 * (1 + breath) * 0.8, 0],
      spine: [0.8 * breath, 0, 0],
      chest: [-1.6 * breath, 0, 0],
      neck: [0.8 * wave(share, -0.08), 0, 0],
      armL: [1.2 * wave(share, -0.12), 0, 1.6 * breath],
      armR: [1.2 * wave(share, -0.12), 0, -1.6 * breath],
      foreL: [-2 * wave(share, -0.18), 0, 0],
      foreR: [-2 * wave(share, -0.18), 0, 0],
    });
  };

interface Gait {
  /**
   * Distance a foot travels from front to back, from 0.42 of it ahead to 0.58 behind.
   */
  readonly stride: number;
  readonly lift: number;
  readonly lean: number;
  readonly swing: number;
  readonly bounce: number;
  readonly elbows: number;
}

/** Returns a foot's offset during a stride: flat along the ground while planted, then a high arc forwards. */
function step(share: number, { stride, lift }: Gait, carries: number): number[] {
  // The double remainder keeps the phase from 0 up to 1 even for negative shares. The right foot's
  // share of 1.3, for example, becomes 0.3.
  const phase = ((share % 1) + 1) % 1;
  if (phase < carries) {
    const way = phase / carries;
    // The heel stays down for the first 55% of the contact, then rises. At `way` 0.775 it is 0.5,
    // which lifts the foot by 0.025 and tilts it by about 12 degrees.
    const heel = Math.max(0, way - 0.55) / 0.45;
    return [0, heel * heel * 0.1, stride * (0.42 - way), 12 * (1 - way) ** 6 * -1 + heel ** 2 * 48];
  }
  const way = (phase - carries) / (1 - carries);
  // Eases the forward swing at both ends. The two branches must meet: lift-off has height 0.1,
  // offset -0.58 of the stride and angle 48 in both, and touchdown has 0, 0.42 and -12. Changing
  // one side alone makes the foot jump.
  const ease = way * way * (3 - 2 * way);
  return [
    0,
    0.1 * (1 - way) ** 2 + Math.sin(way * Math.PI) * lift,
    stride * (-0.58 + ease),
    48 * (1 - way) ** 1.5 + Math.sin(way * Math.PI) * 22 - 12 * way ** 3,
  ];
}

/**
 * `carries` is the share of a cycle that each foot is planted. The feet are half a cycle apart, so
 * 0.36 leaves both in the air twice per cycle, while 0.58 makes their contacts overlap as in a
 * walk.
 */
const gait =
  (upper: Pose, way: Gait, carries: number) =>
  (share: number): Pose => {
    const side = wave(share, 0.25);
    const twist = -side;
    // Hips, spine and chest together lean 1.2 times `lean`, and neck and head take back 0.95 of it
    // to keep the face forward. For running's 20 that is 24 degrees against 19.
    const pose: Pose = {
      hipsAt: [0.014 * wave(share, 0), -0.055 + way.bounce * wave(share, -0.1, 2), 0],
      hips: [way.lean * 0.35, twist * 7, wave(share, 0) * 2.5],
      spine: [way.lean * 0.5, -twist * 7, 0],
      chest: [way.lean * 0.35, -twist * 9, 0],
      neck: [-way.lean * 0.5, twist * 5, 0],
      head: [-way.lean * 0.45 + 2 * wave(share, 0.1, 2), twist * 3, 0],
      armL: [way.swing * twist * -1 + 8, 0, 14],
      armR: [way.swing * twist + 8, 0, -14],
      foreL: [-way.elbows - 14 * -twist, 0, 0],
      foreR: [-way.elbows - 14 * twist, 0, 0],
      stepL: step(share, way, carries),
      stepR: step(share + 0.5, way, carries),
    };
    // Channels in `upper` replace the computed ones instead of adding to them, so a pose that sets
    // an arm also stops that arm's swing.
    return { ...pose, ...upper };
  };

const running: Gait = { stride: 0.95, lift: 0.3, lean: 20, swing: 44, bounce: 0.035, elbows: 78 };
const walking: Gait = { stride: 0.62, lift: 0.09, lean: 5, swing: 24, bounce: 0.014, elbows: 22 };
const racing: Gait = { stride: 1.3, lift: 0.36, lean: 34, swing: 56, bounce: 0.045, elbows: 86 };

/** Returns all clips that a fighter needs. */
export function fighterClips(mover: Mover, { rest, ready, attack, skill, run = {} }: Temper): ClipSource[] {
  const plans: ClipPlan[] = [
    { name: 'idle', duration: 2.4, looping: true, pose: breathe(ready, 1.2), rate: 6 },
    { name: 'freeidle', duration: 3.2, looping: true, pose: breathe(rest), rate: 5 },
    { name: 'run', duration: 0.64, looping: true, pose: gait(run, running, 0.36), rate: 25 },
    { name: 'walk', duration: 1.05, looping: true, pose: gait({}, walking, 0.58), rate: 17 },
    { name: 'sprint', duration: 0.52, looping: true, pose: gait(run, racing, 0.32), rate: 30 },
    { ...attack, name: 'attack' },
    { ...skill, name: 'skill' },
    { ...skill, name: 'skill1' },
    { name: 'jump', duration: 0.5, pose: between(jump, ready) },
    { name: 'down', duration: 0.55, pose: between(landing, ready) },
    {
      name: 'stun',
      duration: 1.8,
      looping: true,
      rate: 10,
      // The feet stay planted while the hips sway over them. Offsets grow from the chest to the
      // head, so the head trails behind the body.
      pose: (share) => ({
        hipsAt: [0.035 * wave(share), -0.09 - 0.02 * wave(share, 0.25, 2), 0.02 * wave(share, 0.25)],
        spine: [20 + 5 * wave(share, 0.2), 0, 7 * wave(share)],
        chest: [12, 6 * wave(share, 0.1), 5 * wave(share, -0.08)],
        neck: [14, 10 * wave(share, -0.1), 12 * wave(share, -0.16)],
        head: [8, 12 * wave(share, -0.2), 10 * wave(share, -0.24)],
        armL: [-6 + 8 * wave(share, -0.2), 0, 10 + 4 * wave(share)],
        armR: [-6 + 8 * wave(share, -0.3), 0, -10 + 4 * wave(share)],
        ...both('fore', [-12, 0, 0]),
        stepL: [0.06, 0, 0.05, 0, 12],
        stepR: [-0.06, 0, -0.07, 0, -14],
      }),
    },
    { name: 'dead', duration: 1.25, rate: 18, pose: between(death, ready) },
    { name: 'rideidle', duration: 2.6, looping: true, rate: 6, pose: breathe(riding) },
    {
      name: 'riderun',
      duration: 0.6,
      looping: true,
      // `riding` is declared below this function, so `fighterClips` can only be called once this
      // module has finished loading.
      pose: (share) =>
        add(riding, {
          hipsAt: [0, 0.03 * wave(share), 0],
          spine: [12 + 4 * wave(share, 0.1), 0, 0],
          neck: [-10, 0, 0],
          armL: [-8 * wave(share), 0, 0],
          armR: [-8 * wave(share), 0, 0],
        }),
    },
  ];
  return plans.map((plan) => makeClip(mover, plan));
}

/** The riding pose. The model's origin is the saddle. */
const riding: Pose = {
  hipsAt: [0, -0.9, 0],
  spine: [6, 0, 0],
  chest: [2, 0, 0],
  ...both('arm', [-42, 0, 6]),
  ...both('fore', [-38, 0, 0]),
  ...both('thigh', [-62, 0, 34]),
  ...both('shin', [72, 0, 0]),
};

/** Returns the clips for townsfolk, who never fight. */
export function civilClips(mover: Mover, rest: Pose, habit?: ClipPlan): ClipSource[] {
  const standing = breathe(rest);
  // In `freeidle` the habit is spread over the defaults, so it can replace duration, pose and
  // rate, but its own name is always overridden. Without a habit the clip equals `idle`.
  const plans: ClipPlan[] = [
    { name: 'idle', duration: 3.2, looping: true, pose: standing, rate: 5 },
    { duration: 3.2, looping: true, pose: standing, rate: 5, ...habit, name: 'freeidle' },
    { name: 'run', duration: 0.66, looping: true, pose: gait({}, running, 0.36), rate: 25 },
    { name: 'walk', duration: 1.05, looping: true, pose: gait({}, walking, 0.58), rate: 17 },
  ];
  return plans.map((plan) => makeClip(mover, plan));
}
