import { showRefusal } from '#src/ui/tips/refusals';

/** Returns whether the player is in a copy or waiting for a match to start. */
export const isInCopy = (): boolean => m.main_m.noField || Boolean(m.groupPvp?.cover.isShown);

/** Like `isInCopy`, and shows a tip if so. */
export function isHeldByCopy(): boolean {
  const isHeld = isInCopy();
  if (isHeld) showRefusal('在副本中');
  return isHeld;
}
