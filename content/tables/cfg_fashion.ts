import { fashions, patternOf } from '#content/features/wardrobe';

export default fashions.map(({ id, name, detail, art: [picture] }) => ({
  id,
  name,
  detail,
  activation_cost: [[patternOf(id), 1]] as const,
  icon: `uiRes/Fashion/fashion_${picture}.png`,
  closet_icon: `fashion_${picture}.png`,
})) satisfies Tables['cfg_fashion'][];
