import type { Id } from '#src/proto';

/** Returns the portrait of one of the player's heroes, or an empty string for an empty slot. */
export function headOf(hid: Id | undefined): string {
  const hero = m.role_m.getRoleById(hid);
  return hero ? (m.st.GetHeroHeadRes(hero.role_id) ?? m.YMain.default_skin) : '';
}
