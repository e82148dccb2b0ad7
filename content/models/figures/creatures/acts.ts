/*
 * Turns a creature's few pose functions and key lists into the full set of named clips. Walking,
 * running and sprinting share `move` at different durations, both idles share `idle`, and jumping,
 * landing and stunning are derived from `stance` and `idle`. A creature with a `beat` then gets it
 * laid over each plan except death, and `makeClip` bakes them all for the given mover.
 */
import { between, type ClipPlan, type Keys, type Mover, makeClip, type Pose } from '#content/models/kit/clips';
import type { ClipSource } from '#src/engine/d3/format/index';

/** How a creature that is neither human nor a quadruped moves. `idle` and `move` loop. */
export interface Acts {
  readonly stance: Pose;
  readonly idle: (share: number) => Pose;
  readonly move: (share: number) => Pose;
  readonly attack: Keys;
  readonly skill: Keys;
  readonly death: Keys;
  /** A fast motion of its own in all clips but the death, such as beating wings. Returns the pose after `turns` cycles. */
  readonly beat?: (turns: number) => Pose;
}

const BEATS_PER_SECOND = 6;

/** Returns all clips that a fighter needs. */
export function clipsOf(mover: Mover, { stance, idle, move, attack, skill, death, beat }: Acts): ClipSource[] {
  // Shifts the hips relative to the stance's own height, or to 0 if it sets none.
  const lift = (up: number): Pose => ({ ...stance, hipsAt: [0, (stance.hipsAt?.[1] ?? 0) + up, 0] });
  const plans: ClipPlan[] = [
    { name: 'idle', duration: 2, looping: true, pose: idle, rate: 8 },
    { name: 'freeidle', duration: 3, looping: true, pose: idle, rate: 7 },
    { name: 'run', duration: 0.7, looping: true, pose: move, rate: 20 },
    { name: 'sprint', duration: 0.5, looping: true, pose: move, rate: 24 },
    { name: 'walk', duration: 1.2, looping: true, pose: move, rate: 14 },
    { name: 'attack', duration: 0.9, pose: between(attack, stance), rate: 20 },
    { name: 'skill', duration: 1.4, pose: between(skill, stance), rate: 18 },
    {
      name: 'jump',
      duration: 0.5,
      pose: between(
        [
          [0, stance],
          [0.4, lift(-0.1)],
          [1, lift(0.25)],
        ],
        stance,
      ),
    },
    {
      name: 'down',
      duration: 0.5,
      pose: between(
        [
          [0, lift(0.25)],
          [0.4, lift(-0.12)],
          [1, stance],
        ],
        stance,
      ),
    },
    {
      name: 'stun',
      duration: 1.8,
      looping: true,
      rate: 10,
      pose: (share) => {
        // One full turn per clip brings the sway back to its start, so the loop has no jump.
        const angle = share * Math.PI * 2;
        return {
          ...idle(share),
          hips: [8, 0, 7 * Math.sin(angle)],
          head: [14, 12 * Math.sin(angle + 1), 10 * Math.cos(angle)],
        };
      },
    },
  ];
  const lively = plans.map((plan) => {
    if (!beat) return plan;
    // A whole number of beats lets a looping clip end in the phase it began with: 0.7 s gives 4.2,
    // rounded to 4, and 1.2 s gives 7.2, rounded to 7.
    const turns = Math.round(plan.duration * BEATS_PER_SECOND);
    return {
      ...plan,
      rate: BEATS_PER_SECOND * 4,
      // `beat` is spread last, so its bones override those of the plan's pose.
      pose: (share: number) => ({ ...plan.pose(share), ...beat(share * turns) }),
    };
  });
  return [...lively, { name: 'dead', duration: 1.1, pose: between(death, stance), rate: 18 }].map((plan) =>
    makeClip(mover, plan),
  );
}
