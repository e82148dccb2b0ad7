import { buttonOf, type DisplayNode, hitTestFinger, type Point, stage } from '#engine';

const FINGER = 7;
const FINGER_SIZE = 32;

export const middleOf = (node: DisplayNode): Point => node.localToGlobal({ x: node.width / 2, y: node.height / 2 });

/** Returns what a finger would press there. */
export const buttonAt = ({ x, y }: Point): DisplayNode | null => buttonOf(hitTestFinger(stage, x, y, FINGER_SIZE));

/** Taps with a finger. `time` in ms decides which taps are double taps. */
export function tapAt({ x, y }: Point, time: number): void {
  stage.pointer.press(x, y, FINGER);
  stage.pointer.release(x, y, FINGER, time);
  stage.pointer.leave(FINGER);
}
