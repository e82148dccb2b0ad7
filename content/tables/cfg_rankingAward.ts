/*
 * Lists the corps awards, each paying out one drop whose id corpsDropOf derives from the award's
 * id.
 */
import { corpsAwards, corpsDropOf } from '#content/features/activities';

const CORPS = 1;

export default corpsAwards.map(({ id, activity, ranks, name, icon }) => ({
  id,
  type: CORPS,
  award_name: name,
  rank1: ranks,
  activity_id: activity,
  awards: [[corpsDropOf(id), 1]],
  icon_path: `uiRes/corps/icon_${icon}.png`,
})) satisfies Tables['cfg_rankingAward'][];
