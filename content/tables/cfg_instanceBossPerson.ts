/*
 * Maps the personal bosses to rows that share one lair map and cost one bossPass each. The monster
 * is looked up by the boss id.
 */
import { bossPass, monsterOf, personalBosses } from '#content/features/personalBosses';
import { modeMaps } from '#content/maps/modes';

const PERSONAL = 3;

export default personalBosses.map(({ id, classId, name, level, layers, time, drop }) => ({
  id,
  classify: classId,
  instance_type: PERSONAL,
  name,
  lv: [1, level] as const,
  map_boss_id: modeMaps.lair,
  monster_id: [monsterOf(id)],
  expend: [[bossPass, 1]] as const,
  time,
  award: [drop],
  blood_num: layers,
})) satisfies Tables['cfg_instanceBossPerson'][];
