/*
 * Maps the tower's levels to rows that share one map and one challenge time. Monsters become pairs
 * of id and count, and isLast decides between the two values of lv_type.
 */
import { tower } from '#content/features/tower';
import { modeMaps } from '#content/maps/modes';

const kind = { normal: 1, last: 2 };

export default tower.map(({ id, tier, level, isLast, open, close, start, monsters }) => ({
  id,
  instance_type: 1,
  instance_tier: tier,
  instance_lv: level,
  lv_type: isLast ? kind.last : kind.normal,
  open_lv: open,
  close_lv: close,
  jump_lv: start,
  map_afk: modeMaps.towerFloor,
  challenge_time: 60,
  afk_monster: monsters.map((monster) => [monster.id, monster.count]),
})) satisfies Tables['cfg_instanceTower'][];
