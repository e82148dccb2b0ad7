/*
 * Maps the guild bosses to rows with separate awards for rank, joining and the kill. A rank drop's
 * position gives its place, so index 0 becomes place 1.
 */
import { guildBosses } from '#content/features/guildBosses';
import { modeMaps } from '#content/maps/modes';

export default guildBosses.map(({ id, name, monster, hp, rankDrops, joinDrop, killDrop }) => ({
  id,
  intance_type: 12,
  boss_name: name,
  map_id: modeMaps.breach,
  boss_id: [[monster, 1]] as const,
  resurrection: 60,
  time_limit: ['00:00:00', '24:00:00'] as const,
  hp_limit: hp,
  rank_award: rankDrops.map((drop, place) => [place + 1, drop] as const),
  join_award: [joinDrop],
  kill_award: [killDrop],
  sect_money: 100,
})) satisfies Tables['cfg_instanceBossSect'][];
