/*
 * Holds the still poses and key lists from which the quadruped clips are assembled. Each key pairs
 * a fraction with a pose, in rising order from 0 to 1, and names just the bones it cares about.
 * `standing` and `spread` are building blocks: the first opens or closes the lists so that clips
 * join up with the idle, the second plants the paws while the body dips or braces. `leap` and
 * `landing` belong together, since one ends in the air where the other begins.
 */
import type { Keys, Pose } from '#content/models/kit/clips';

// Poses of quadrupeds other than walking, keyed by fraction of the clip.

export const crouch = 0.09;

/**
 * The neutral pose that the other clips leave from and return to. Its neck, head and tail pitches
 * are the ones the idle breath swings around, and `crouch` also sets the hip height of the breath
 * and the walk, so changing a number in one place alone makes the body jump between clips. The
 * paws are slightly staggered.
 */
export const standing: Pose = {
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

/** All four paws planted wide. */
export const spread: Pose = {
  frontL: [0.05, 0, 0.12],
  frontR: [-0.05, 0, 0.12],
  backL: [0.05, 0, -0.14],
  backR: [-0.05, 0, -0.14],
};

/** Crouches, leaps at the throat and shakes it. */
export const bite: Keys = [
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
];

/** Draws breath and howls at the sky. */
export const howl: Keys = [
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
];

/**
 * Dips to -0.24 on planted paws, then rises with the front paws tucked up to 0.4. It ends
 * stretched out in the air and not on `standing`, with the hips at zero, which is the height at
 * which `landing` starts.
 */
export const leap: Keys = [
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
];

/**
 * Starts airborne with the hips at zero, as `leap` left them, and with the front paws lower than
 * the hind ones so that they touch first. The body then sinks to -0.28, deeper than the dip before
 * the jump, and recovers to `standing`.
 */
export const landing: Keys = [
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
];

/** Thrown back, and down on its side. */
export const death: Keys = [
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
];
