/** Returns the bonus of the strongest experience potion active on the leader, as a fraction (0.5 means +50%). */
export function potionBonus(): number {
  const hero = m.role_m.getRoleByIndex(0);
  const effects = hero ? (m.equip_m.model.mBuffActiveMap.get(hero.h_id) ?? []) : [];
  const percents = effects.map(({ buff_id, left_time }) => (buff_id && left_time > 0 ? percentOf(buff_id) : 0));
  return Math.round(Math.max(0, ...percents) * 0.1) / 10;
}

/** Parses the bonus from the start of the item's state name, such as "50%经验". */
function percentOf(itemId: number): number {
  const [, state] = m.st.GetItemData(itemId)?.state_id ?? [];
  const [strength = ''] = (state && m.st.getStateFight(state)?.state_name?.split('%')) || [];
  return Number(/\d[\d.]*$/.exec(strength)?.[0] ?? 0);
}
