import { range } from 'es-toolkit';
import { type Cell, cellAt } from './plan';

/** Origin and direction of a local coordinate system in the scene. `yaw` is in degrees. */
export interface Frame {
  readonly x: number;
  readonly z: number;
  readonly yaw: number;
}

/** The cell centre around which every fight mode is staged. */
export const fightFrame: Frame = { x: -25.5, z: 27.5, yaw: 0 };

const turned = (x: number, z: number, degrees: number): [number, number] => {
  const [sin, cos] = [Math.sin((degrees * Math.PI) / 180), Math.cos((degrees * Math.PI) / 180)];
  return [x * cos + z * sin, z * cos - x * sin];
};

/** Converts frame coordinates to scene coordinates. */
export function inFrame(frame: Frame, across: number, ahead: number): [x: number, z: number] {
  const [x, z] = turned(across, ahead, frame.yaw);
  return [frame.x + x, frame.z + z];
}

/** Converts scene coordinates to frame coordinates. */
export const outOfFrame = (frame: Frame, x: number, z: number): [across: number, ahead: number] =>
  turned(x - frame.x, z - frame.z, -frame.yaw);

export const cellIn = (frame: Frame, across: number, ahead: number, euler?: number): Cell =>
  cellAt(...inFrame(frame, across, ahead), euler);

/** Returns the cells of a map that lie outside a strip along the frame. */
export const blockedOutside = (
  frame: Frame,
  [width, height]: readonly [number, number],
  halfWidthAt: (ahead: number) => number,
  [from, to]: readonly [number, number],
): Cell[] =>
  range(width * height)
    .map((index) => ({ x: index % width, y: Math.floor(index / width) }))
    .filter(({ x, y }) => {
      const [across, ahead] = outOfFrame(frame, -x - 0.5, y + 0.5);
      return Math.abs(across) > halfWidthAt(ahead) || ahead < from || ahead > to;
    });
