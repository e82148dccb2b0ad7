import type { SimulatedPlayer } from '../SimulatedPlayer';

/** Does one thing once, such as one level-up or one run of a copy. Returns false if that is not possible now. */
export type Move = (me: SimulatedPlayer) => boolean;

/** Makes a move that is possible only while its row of `cfg_functionopen` is open. */
export const whenOpen =
  (functionId: number, move: Move): Move =>
  (me) =>
    me.isOpen(functionId) && move(me);

/** Makes a move that plays the first possible one of several. */
export const firstOf =
  (...moves: readonly Move[]): Move =>
  (me) =>
    moves.some((move) => move(me));

/** Plays a move on its screen as often as it is possible. Returns whether it was possible at all. */
export function exhaust(me: SimulatedPlayer, move: Move): boolean {
  me.openScreen();
  let count = 0;
  while (move(me)) count++;
  return count > 0;
}
