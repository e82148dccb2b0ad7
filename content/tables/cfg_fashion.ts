import { dyeModel, fashions, heroClasses, patternOf } from '#content/features/wardrobe';

export default fashions.map(({ id, name, detail, art: [picture] }) => ({
  id,
  name,
  detail,
  // The first dye is the one that a fashion comes with.
  mod_id: heroClasses.map((classId) => [classId, dyeModel(id, 0, classId)] as const),
  activation_cost: [[patternOf(id), 1]] as const,
  icon: `uiRes/Fashion/fashion_${picture}.png`,
  closet_icon: `fashion_${picture}.png`,
})) satisfies Tables['cfg_fashion'][];
