/*
 * Derives camp experience from hero level: level 10 gives 50 and 800.
 */
import levels from './cfg_herolvl';

export default levels.map(({ lvl }) => ({
  id: lvl,
  feast_exp: 10 + 4 * lvl,
  'pass_exp ': 200 + 60 * lvl,
})) satisfies Tables['cfg_sectCampAward'][];
