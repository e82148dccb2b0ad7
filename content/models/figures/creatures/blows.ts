/*
 * Holds still poses for the blows of a body with arms. `pound` and `smash` use both arms, raised
 * and then brought down, while `back` and `swipe` turn the body to opposite sides around the right
 * arm.
 */
import { both, type Pose } from '#content/models/kit/clips';

// Attack poses of heavy creatures.

export const pound: Pose = {
  hipsAt: [0, 0.02, -0.08],
  hips: [-6, 0, 0],
  spine: [-18, 0, 0],
  chest: [-12, 0, 0],
  neck: [4, 0, 0],
  ...both('arm', [-160, 0, 26]),
  ...both('fore', [-46, 0, 0]),
};

export const smash: Pose = {
  hipsAt: [0, -0.34, 0.14],
  hips: [14, 0, 0],
  spine: [36, 0, 0],
  chest: [18, 0, 0],
  neck: [-36, 0, 0],
  ...both('arm', [-64, 0, 6]),
  ...both('fore', [-6, 0, 0]),
  stepL: [0.1, 0, 0.26, 0, 14],
  stepR: [-0.1, 0, -0.1, 0, -24],
};

/**
 * The neck turns back by 50 against 72 from hips and spine, so the face stays nearer to the front.
 */
export const swipe: Pose = {
  hipsAt: [0, -0.16, 0.2],
  hips: [10, 46, 0],
  spine: [16, 26, 0],
  neck: [-14, -50, 0],
  armR: [-84, 40, -10],
  foreR: [-12, 0, 0],
  armL: [20, 0, 46],
  stepL: [0.08, 0, 0.4, 0, 8],
  stepR: [-0.08, 0, -0.12, 26, -24],
};

export const back: Pose = {
  hipsAt: [0, -0.1, -0.1],
  hips: [4, -50, 0],
  spine: [6, -22, 0],
  neck: [-6, 50, 0],
  armR: [20, 0, -80],
  foreR: [-40, 0, 0],
};
