/*
 * Changes the leg and arm lengths of a figure by moving heights only; x and z stay as they are.
 * Meshes and joints go through the same height mapping, so both functions must be given the same
 * stature for skin and skeleton to match.
 */
import type { Vector3 } from 'three';
import { Rig } from '../kit/Rig';
import type { Part, Weights } from '../kit/skinned';
import { heights } from './human';

/** Lengths of the legs and arms relative to a human's. */
export interface Stature {
  readonly legs: number;
  readonly arms: number;
}

const SHOULDER = 1.43;
const WRIST = 0.905;
/**
 * Anchored at the start, so names such as armR and foreR match while chest does not.
 */
const ARM_BONE = /^(arm|fore|hand|weapon)/;

/** A body's heights are stretched between two joints. Whatever lies above or below keeps its shape and only moves. */
const stretched = (y: number, low: number, high: number, by: number): number =>
  y >= high ? y : Math.max(y, low) - (high - Math.max(y, low)) * (by - 1) + Math.min(y - low, 0);

/**
 * Undoes stretched. With arms of 1.2 the wrist goes from 0.905 to 0.8, and 0.8 leads back to
 * 0.905; 0.7 lies below the wrist and is only shifted, to 0.805. The factor must not be zero.
 */
const unstretched = (y: number, low: number, high: number, by: number): number => {
  if (y >= high) return y;
  const end = high - (high - low) * by;
  return y >= end ? high - (high - y) / by : y - end + low;
};

/** Returns how heights change, and the way back, for the arms or for everything else. */
function heightsOf({ legs, arms }: Stature, isArm: boolean) {
  // Negative for legs longer than 1, which raises the body instead.
  const drop = heights.hip * (1 - legs);
  if (isArm) {
    return {
      to: (y: number) => stretched(y, WRIST, SHOULDER, arms) - drop,
      from: (y: number) => unstretched(y + drop, WRIST, SHOULDER, arms),
    };
  }
  return {
    to: (y: number) => (y < heights.hip ? y * legs : y - drop),
    from: (y: number) => (y < heights.hip * legs ? y / legs : y + drop),
  };
}

/**
 * A tie keeps the earlier bone, and an empty list throws.
 */
const heaviest = (weights: Weights): string => weights.reduce((best, next) => (next[1] > best[1] ? next : best))[0];

const cornersOf = ({ solid }: Part): readonly Vector3[] => solid.faces.flatMap(({ corners }) => corners);

export function reshaped(parts: readonly Part[], stature: Stature): Part[] {
  return parts.map((part) => {
    const { solid, bones } = part;
    // A part with blended weights counts as an arm as a whole once a single corner follows a
    // forearm most.
    const isArm =
      typeof bones === 'string'
        ? ARM_BONE.test(bones)
        : cornersOf(part).some((corner) => heaviest(bones(corner)).startsWith('fore'));
    const { to, from } = heightsOf(stature, isArm);
    // The weight function expects original heights, so each corner is mapped back first, on a
    // clone because setY changes the vector itself.
    return {
      ...part,
      solid: solid.map((corner) => corner.setY(to(corner.y))),
      bones: typeof bones === 'string' ? bones : (corner) => bones(corner.clone().setY(from(corner.y))),
    };
  });
}

export const reshapedRig = (rig: Rig, stature: Stature): Rig =>
  new Rig(
    [...rig.joints].map(([name, { parent, at }]) => {
      const { to } = heightsOf(stature, ARM_BONE.test(name));
      return [name, parent, [at.x, to(at.y), at.z]];
    }),
  );
