/*
 * Maps each appraisal box to a row, writing its isStrong flag as text.
 */
import { appraiseBoxes } from '#content/features/activities';

export default appraiseBoxes.map(({ id, drop, weight, hint, isStrong }) => ({
  id,
  appear: weight,
  drop_id: drop,
  effect: hint,
  shake: isStrong ? '1' : '0',
})) satisfies Tables['cfg_identifyTreasures'][];
