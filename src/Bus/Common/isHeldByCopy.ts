import { showRefusal } from '#src/ui/tips/refusals';

/** Whether the player is inside a copy, or waits for a match to begin. If so, a tip says so. */
export function isHeldByCopy(): boolean {
  const isHeld = m.main_m.noField || Boolean(m.groupPvp?.cover.isShown);
  if (isHeld) showRefusal('在副本中');
  return isHeld;
}
