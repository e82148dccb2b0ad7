import { ownerBonus, worldBosses } from '#content/features/fieldBosses';
import { huntersCamp } from '#content/maps/camps';
import { modeMaps } from '#content/maps/modes';

export default worldBosses.map(({ id, tier, name, monster, heroes, level, hp, strike, drop }) => ({
  id,
  instance_type: 2,
  sort: tier + 1,
  name,
  boss_id: [monster],
  map_safety_id: huntersCamp.mapId,
  map_boss_id: modeMaps.crater,
  lvl_limit: [heroes, level] as const,
  blood_num: 3 + tier,
  // A task leads newcomers to the first tier, where nobody should wait long.
  reborn_cd: tier === 0 ? 60 : 180,
  hp_limit: hp,
  minus_hp: strike,
  attribute: ownerBonus,
  award: [drop],
})) satisfies Tables['cfg_instanceBossWorld'][];
