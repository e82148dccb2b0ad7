/*
 * Tabulates a monster's base HP, attack and defence for each level up to HIGHEST_LEVEL, as
 * computed by monsterGains.
 */
import { HIGHEST_LEVEL, monsterGains } from '#content/features/balance';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';

/** Attributes that monsters gain by level. */
export default Array.from({ length: HIGHEST_LEVEL }, (_, index) => {
  // Levels start at 1, so index 0 holds level 1.
  const lv = index + 1;
  const { hp, attack, defence } = monsterGains(lv);
  return {
    id: lv,
    lv,
    attribute: [
      [RoleAttrMap.base_hp, hp],
      [RoleAttrMap.base_attack, attack],
      [RoleAttrMap.base_defense, defence],
    ] as const,
  };
}) satisfies Tables['cfg_monsterexp'][];
