/*
 * Maps appraisal picture names to chests in three looks and a shelf, drawn on load.
 */
import { chest, chestLooks, shelf } from '../hoard';

const SIDE = 128;

export default {
  icon_appraisal_box: chest(chestLooks.plain, SIDE),
  icon_appraisal_box2: chest(chestLooks.silver, SIDE),
  icon_appraisal_box3: chest(chestLooks.gold, SIDE),
  img_prize_box: chest(chestLooks.gold, 380),
  img_shelf: shelf(),
};
