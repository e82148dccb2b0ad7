/*
 * Builds the animation clips of a four-legged body for one mover. Looping clips compute their pose
 * from `share`, the fraction of the clip played, while the one-shot clips run key lists from
 * beastPoses through `between`. Both gaits place their paws with `paw`, giving each paw its own
 * offset into one cycle, and `beastClips` finally turns every plan into a clip.
 */
import { between, type ClipPlan, type Mover, makeClip, type Pose, wave } from '#content/models/kit/clips';
import type { ClipSource } from '#src/engine/d3/format/index';
import { bite, crouch, death, howl, landing, leap, spread, standing } from './beastPoses';

/** Returns a paw's offset during a stride. */
function paw(share: number, stride: number, lift: number, carries: number): number[] {
  // Wraps negative and large shares into 0 to 1, so gaits can add offsets freely and a loop ends
  // where it began.
  const phase = ((share % 1) + 1) % 1;
  if (phase < carries) return [0, 0, stride * (0.5 - phase / carries), 0];
  const way = (phase - carries) / (1 - carries);
  // The eased swing runs from -0.5 to 0.5 of the stride, exactly where the ground phase ends and
  // begins, so the paw never jumps.
  const ease = way * way * (3 - 2 * way);
  return [0, Math.sin(way * Math.PI) * lift, stride * (ease - 0.5), Math.sin(way * Math.PI) * 46 * (1 - way) * 1.6];
}

/**
 * Each paw is down for 0.36 of the cycle. The back pair covers shares 0.9 to 0.36 across the wrap
 * and the front pair 0.4 to 0.86, which leaves two short moments with no paw on the ground.
 */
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

/**
 * With 0.6 of the cycle on the ground and these offsets, two or three paws carry the body at any
 * time.
 */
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

export function beastClips(mover: Mover): ClipSource[] {
  const plans: ClipPlan[] = [
    { name: 'idle', duration: 2.2, looping: true, rate: 7, pose: breathe },
    {
      name: 'freeidle',
      duration: 5,
      looping: true,
      rate: 7,
      // Two breaths fit into one clip. The keyed glance overrides the neck, head and tail, and
      // would also freeze the hips at standing height, so `hipsAt` is taken from the breath again
      // at the end.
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
    { name: 'attack', duration: 0.8, rate: 22, pose: between(bite, standing) },
    { name: 'skill', duration: 1.5, rate: 14, pose: between(howl, standing) },
    { name: 'jump', duration: 0.5, pose: between(leap, standing) },
    { name: 'down', duration: 0.5, pose: between(landing, standing) },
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
    { name: 'dead', duration: 1.1, rate: 16, pose: between(death, standing) },
  ];
  return plans.map((plan) => makeClip(mover, plan));
}
