/*
 * Makes one row per cave floor.
 */
import { caves } from '#content/features/activities';
import { modeMaps } from '#content/maps/modes';

/**
 * The floor number serves as both id and level, so it must be unique. The floors share one map and
 * time limit and differ in boss and award.
 */
export default caves.map(({ floor, monster, drop }) => ({
  id: floor,
  lv: floor,
  scene: modeMaps.treasureCave,
  challenge_time: 90,
  boss_id: [[monster.id, 1]],
  award: [drop],
})) satisfies Tables['cfg_treasurecaves'][];
