import { HIGHEST_LEVEL, levelCost, levelGains, poolAt } from '#content/features/balance';

/** Level caps as [level, heroes]: no hero passes the level until that many heroes have reached it. */
const gates = new Map([
  [30, 2],
  [50, 3],
  [70, 4],
  [90, 5],
]);

export default Array.from({ length: HIGHEST_LEVEL }, (_, index) => {
  const lvl = index + 1;
  const { hp, attack, defence } = levelGains(lvl);
  return {
    lvl,
    exp: lvl < HIGHEST_LEVEL ? levelCost(lvl) : 0,
    // Heroes at the highest level use no experience, and a full pool would withhold their idle income.
    ...(lvl < HIGHEST_LEVEL && { limit_exp: poolAt(lvl) }),
    attribute: [
      [11001, hp],
      [11009, attack],
      [11012, defence],
    ] as const,
    ...(gates.has(lvl) && { lv_limit: [gates.get(lvl)!, lvl] as const }),
  };
}) satisfies Tables['cfg_herolvl'][];
