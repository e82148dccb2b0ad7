/*
 * Lists the guild technologies with their cost and required guild level.
 */
import { technologies } from '#content/features/guild';

const funds = [800, 1600, 3000, 5000, 8000];
const hallLevels = [1, 2, 3, 4, 5];

/**
 * Technologies past the fifth would get neither column.
 */
export default technologies.map(({ id, name }, index) => ({
  id: index + 1,
  techlogy_id: [id],
  techlogy_name: name,
  ...(funds[index] && { sect_money_cost: funds[index], need_sect_lv: hallLevels[index] }),
})) satisfies Tables['cfg_sectTechnology'][];
