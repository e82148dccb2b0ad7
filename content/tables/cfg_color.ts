/*
 * Builds one row per dye of each fashion. The dye's place decides its id, its cost and its share
 * of the fashion's attributes: a value of 10 gives 3, 5 and 8 at the first three places.
 */
import { dyeId, dyeModel, fashions, heroClasses, wardrobeItems } from '#content/features/wardrobe';

const { dye, rareDye } = wardrobeItems;
/** Cost of each dye. The first one comes with the fashion. */
const costs = [
  undefined,
  [[dye, 1]],
  [
    [dye, 1],
    [rareDye, 1],
  ],
] as const;

export default fashions.flatMap((fashion) =>
  fashion.dyes.map(({ name, plate }, place) => ({
    color_id: dyeId(fashion.id, place),
    fasion_id: fashion.id,
    name,
    icon: `uiRes/Fashion/img_fashion_${plate}.png`,
    attributes: fashion.adds.map(([id, value]) => [id, Math.round((value * (place + 1)) / 4)] as const),
    ...(costs[place] && { cost: costs[place] }),
    model: heroClasses.map((classId) => [classId, dyeModel(fashion.id, place, classId)] as const),
  })),
) satisfies Tables['cfg_color'][];
