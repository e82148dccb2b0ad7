/*
 * Builds one row per trial layer. Grades count from 1 while gradeLimits counts from 0, so the
 * condition for grade 3 reads index 2, and pass_time is the fifth limit.
 */
import { gradeLimits, trialLayers } from '#content/features/teamTrial';

/** The grade needed to advance and to unlock auto-manage, counted from 1. */
const GOOD = 3;

/**
 * The id picks the Chinese numeral in the name, so it must stay within 1 to 8.
 */
export default trialLayers.map(({ id, warden, map, passes, awards, helpAward }) => ({
  id,
  pass_name: `第${'一二三四五六七八'[id - 1]}考·${warden}`,
  map_safety_id: map,
  pass_time: gradeLimits[4],
  pass_id: passes.map((pass) => pass.id),
  layer_time: gradeLimits.map((limit, grade) => [grade + 1, limit] as const),
  layer_condition: [GOOD, gradeLimits[GOOD - 1]!] as const,
  layer_award: awards,
  help_award: helpAward,
  layer_describe: `自动清理各收容区的异种，<br/>最后挑战[color='#FFC861']${warden}[-]`,
  trusteeship_open: GOOD,
  icon: `icon_layer_${id}`,
  title: `title_layer_${id}.png`,
})) satisfies Tables['cfg_instanceBossTrials'][];
