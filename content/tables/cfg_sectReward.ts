/*
 * Sets the guild missions' limits, refresh prices and draw weights for each hall level.
 */
import { missionRows } from '#content/features/guild';

const [diamond, contribution] = [1, 4];
const HALL_LEVELS = 8;

/**
 * Weights are matched to these ids by position, so both must come from missionRows in the same
 * order. At hall level 1 a three-star mission weighs 3 with luck 2, but 18 with luck 7.
 */
const ids = missionRows.map(({ id }) => id);
/** Mission weights. Higher hall levels and paid refreshes favour better missions. */
const weights = (level: number, luck: number) =>
  missionRows.map(({ star }) => Math.max(1, 20 - star * (8 - luck) + level));

export default Array.from({ length: HALL_LEVELS }, (_, index) => {
  const sect_lvl = index + 1;
  return {
    sect_lvl,
    reward_num: 2 + Math.floor(index / 2),
    free_refresh: 2 + Math.floor(index / 3),
    auto_mission: ids,
    free_mission_id: ids,
    gold_mission_id: ids,
    auto_mission_rate: weights(sect_lvl, 2),
    free_mission_rate: weights(sect_lvl, 2),
    gold_mission_rate: weights(sect_lvl, 7),
    gold_cost: [[diamond, 5]],
    contribution_award: [[contribution, 10]],
    contribution_up_limit: [[contribution, 100 + 20 * index]],
  } satisfies Tables['cfg_sectReward'];
});
