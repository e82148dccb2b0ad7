import { classHead } from '#src/Bus/Common/classHead';
import type { Id } from '#src/proto';

/** Returns the portrait of one of the player's heroes, or an empty string for an empty slot. */
export function heroPortrait(hid: Id | undefined): string {
  const hero = m.role_m.getRoleById(hid);
  return hero ? classHead(hero.role_id) : '';
}
