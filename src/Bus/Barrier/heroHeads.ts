import type { Id } from '#src/proto';

/** The head of one of the player's heroes; none for a free place. */
export function headOf(hid: Id | undefined): string {
  const hero = m.role_m.getRoleById(hid);
  return hero ? (m.st.GetHeroHeadRes(hero.role_id) ?? m.YMain.default_skin) : '';
}
