/*
 * Maps each jungle boss to a row, with the tier setting how hard it is. Tier 0 gets 3 layers, 2
 * radiation and a respawn of 60, while tier 2 gets 5, 4 and 150.
 */
import { jungleBosses, jungleParts, ownerBonus } from '#content/features/fieldBosses';
import { jungleCamp } from '#content/maps/camps';
import { modeMaps } from '#content/maps/modes';

/**
 * Tiers count from 0, and each needs its own entry in jungleParts.
 */
export default jungleBosses.map(({ id, tier, name, monster, heroes, level, hp, strike, drop }) => ({
  id,
  instance_type: 7,
  sort: jungleParts[tier]!,
  name,
  boss_id: [monster],
  map_safety_id: jungleCamp.mapId,
  map_boss_id: modeMaps.clearing,
  lvl_limit: [heroes, level] as const,
  blood_num: 3 + tier,
  reborn_cd: tier === 0 ? 60 : 150,
  hp_limit: hp,
  minus_hp: strike,
  radiation_add: 2 + tier,
  attribute: ownerBonus,
  award: [drop],
})) satisfies Tables['cfg_instanceBossRadiation'][];
