/*
 * Plain key-pose data, with no logic beyond object spreads. `jump` leaves the ready stance and
 * ends on an airborne pose, `landing` comes back to the stance, and `death` leaves it for good and
 * ends on the ground. The last three keys of `death` spread the shared `lying` pose and then
 * restate the joints that differ, so a change to `lying` moves all three wherever they don't
 * override it. Properties written after a spread win, which makes their order matter.
 */
import { both, type Keys, type Pose } from '../kit/clips';

// Jump, fall and death poses, keyed by fraction of the clip. `{}` is the ready stance.

export const jump: Keys = [
  [0, {}],
  [
    0.3,
    {
      hipsAt: [0, -0.26, 0],
      spine: [26, 0, 0],
      chest: [14, 0, 0],
      ...both('arm', [52, 0, 16]),
      stepL: [0.03, 0, 0.02],
      stepR: [-0.03, 0, -0.05],
    },
  ],
  [
    0.58,
    {
      hipsAt: [0, 0.07, 0],
      spine: [-8, 0, 0],
      ...both('arm', [-150, 0, 18]),
      stepL: [0, 0.03, -0.04, 50],
      stepR: [0, 0.03, -0.12, 52],
    },
  ],
  [
    1,
    {
      hipsAt: [0, 0.02, 0],
      spine: [14, 0, 0],
      ...both('arm', [-70, 0, 38]),
      stepL: [0.02, 0.32, 0.16, 24],
      stepR: [-0.02, 0.2, -0.22, 58],
    },
  ],
];

/**
 * The hips drop to their lowest, -0.38, at 26% of the clip, are still at -0.3 halfway, and rise
 * the rest of the way in the second half, so the impact is quick and the recovery slow. The first
 * key resembles the end of `jump` but is written out separately, with the arms at -60 instead of
 * -70 for example, so changing one pose does not carry over to the other.
 */
export const landing: Keys = [
  [
    0,
    {
      hipsAt: [0, 0, 0],
      spine: [8, 0, 0],
      ...both('arm', [-60, 0, 45]),
      stepL: [0.05, 0.02, 0.14, 26],
      stepR: [-0.05, 0.02, -0.08, 30],
    },
  ],
  [
    0.26,
    {
      hipsAt: [0, -0.38, 0],
      spine: [32, 0, 0],
      chest: [14, 0, 0],
      neck: [-20, 0, 0],
      ...both('arm', [24, 0, 44]),
      stepL: [0.07, 0, 0.14, 0, 10],
      stepR: [-0.07, 0, -0.08, 8, -12],
    },
  ],
  [
    0.5,
    {
      hipsAt: [0, -0.3, 0],
      spine: [24, 0, 0],
      stepL: [0.07, 0, 0.12, 0, 10],
      stepR: [-0.07, 0, -0.08, 0, -12],
    },
  ],
  [1, {}],
];

/** Face down, one arm stretched out. */
const lying: Pose = {
  hipsAt: [0, -0.88, 0.12],
  hips: [84, 8, 0],
  spine: [2, 0, 0],
  neck: [-4, 40, 0],
  armL: [-176, 0, 30],
  armR: [4, 0, -46],
  ...both('weapon', [84, 0, 0]),
  foreL: [-8, 0, 20],
  foreR: [-6, 0, 0],
  stepL: [0.1, 0.02, -0.92, 84, 10],
  stepR: [-0.1, 0.02, -0.86, 84, -10],
};

/** Thrown back, down on the knees, and over. */
export const death: Keys = [
  [0, {}],
  [
    0.12,
    {
      hipsAt: [0, -0.04, -0.1],
      spine: [-20, 0, 0],
      chest: [-14, 12, 0],
      neck: [-20, 0, 0],
      armL: [-30, 0, 46],
      armR: [-40, 0, -54],
      foreL: [-40, 0, 0],
      foreR: [-30, 0, 0],
      stepL: [0.02, 0, 0.1],
      stepR: [-0.02, 0, -0.2, 10],
    },
  ],
  [
    0.42,
    {
      hipsAt: [0, -0.5, -0.06],
      hips: [-4, 0, 0],
      spine: [24, 0, 0],
      chest: [14, 0, 0],
      neck: [28, 0, 0],
      ...both('arm', [12, 0, 14]),
      stepL: [0.05, 0.02, -0.22, 62],
      stepR: [-0.05, 0.02, -0.3, 66],
    },
  ],
  [
    0.56,
    {
      hipsAt: [0, -0.5, -0.02],
      hips: [6, 0, 4],
      spine: [30, 0, 6],
      chest: [18, 0, 4],
      neck: [34, 0, 0],
      ...both('arm', [4, 0, 10]),
      stepL: [0.05, 0.02, -0.24, 62],
      stepR: [-0.05, 0.02, -0.32, 66],
    },
  ],
  [0.82, { ...lying, chest: [-2, 0, 0] }],
  // A small bounce after the impact.
  [
    0.9,
    {
      ...lying,
      hipsAt: [0, -0.85, 0.12],
      hips: [82, 8, 0],
      spine: [4, 0, 0],
      neck: [-8, 40, 0],
      armL: [-174, 0, 30],
      armR: [2, 0, -46],
    },
  ],
  [1, { ...lying, neck: [-4, 42, 0], armL: [-176, 0, 32] }],
];
