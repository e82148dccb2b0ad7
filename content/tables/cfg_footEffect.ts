/*
 * Turns the footprints into rows. Unlocking costs one pattern of the footprint, and both icons use
 * its first picture.
 */
import { footprints, patternOf } from '#content/features/wardrobe';

const EFFECT = 1;

export default footprints.map(({ id, name, detail, effect, art: [picture] }) => ({
  id,
  name,
  detail,
  effect: [[EFFECT, effect]] as const,
  activation_cost: [[patternOf(id), 1]] as const,
  icon: `uiRes/Fashion/foot_${picture}.png`,
  closet_icon: `foot_${picture}.png`,
})) satisfies Tables['cfg_footEffect'][];
