import { showRefusal } from '#src/ui/tips/refusals';

/** Whether the player has to leave a copy first; if so, he is told. */
export function isHeldByCopy(): boolean {
  const isHeld = m.main_m.noField;
  if (isHeld) showRefusal('在副本中');
  return isHeld;
}
