import { caves } from '#content/features/activities';

const CAVE_MAP = 406551;

export default caves.map(({ floor, monster, drop }) => ({
  id: floor,
  lv: floor,
  scene: CAVE_MAP,
  challenge_time: 90,
  boss_id: [[monster.id, 1]],
  award: [drop],
})) satisfies Tables['cfg_treasurecaves'][];
