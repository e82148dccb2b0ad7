/*
 * Maps each swarm to a row for one level range, with its waves, its ratings and the experience
 * gain to show.
 */
import { swarms } from '#content/features/experienceDungeon';
import { modeMaps } from '#content/maps/modes';

const EXPERIENCE = 3;

export default swarms.map(({ id, open, close, waves, ratings, gain }) => ({
  id,
  instance_type: 13,
  open_lv: open,
  close_lv: close,
  map_afk: modeMaps.mine,
  challenge_time: 90,
  afk_monster: waves,
  layer_timeexp: ratings,
  item_show: [[EXPERIENCE, gain]] as const,
})) satisfies Tables['cfg_instanceBrushMonster'][];
