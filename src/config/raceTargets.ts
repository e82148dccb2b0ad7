/** Row of `cfg_ranking`. Progress on this board is the highest id among the rewards whose target is reached. */
const LEVEL_BOARD = 101;

/** Returns whether a player with this progress has reached the row's target. */
export function isTargetMet(
  { id, ranking_id, reach_Parameters }: Tables['cfg_rankingActivityAwards'],
  score: number,
): boolean {
  const target = ranking_id === LEVEL_BOARD ? id : (reach_Parameters?.[0] ?? Number.POSITIVE_INFINITY);
  return target <= score;
}
