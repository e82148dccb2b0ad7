import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';

const highest = 100;

/** What monsters have more with each level. */
export default Array.from({ length: highest }, (_, index) => {
  const lv = index + 1;
  return {
    id: lv,
    lv,
    attribute: [
      [RoleAttrMap.base_hp, 60 * lv],
      [RoleAttrMap.base_attack, 6 * lv],
      [RoleAttrMap.base_defense, 3 * lv],
    ] as const,
  };
}) satisfies Tables['cfg_monsterexp'][];
