/*
 * Supplies the pictures of the suit screen: a ribbon, a line background, three banners that differ
 * in their text, and a stamp for each suit part.
 */
import { ribbon } from '../slots';
import { lineGround, partStamp, tierBanner } from '../suitHall';

/** Icons of suit parts that are not activated yet. */
const parts = {
  '01': 'necklace',
  '02': 'earrings',
  '03': 'diamond-ring',
  '04': 'bolter-gun',
  '05': 'energy-sword',
  '06': 'boots',
  '07': 'armored-pants',
  '08': 'bracers',
  '09': 'chest-armor',
  '10': 'visored-helm',
};

/**
 * The part's number comes from its key, not its position, so the order in which `Object.entries`
 * returns the parts does not matter.
 */
export default {
  tab_suit_a: ribbon(),
  fclip_suit_a: tierBanner('恭喜升阶'),
  fclip_upgrade_01: tierBanner('升级完成'),
  fclip_activation_01: tierBanner('解锁完成'),
  lab_suit_a: lineGround(),
  ...Object.fromEntries(Object.entries(parts).map(([number, sign]) => [`img_suit_icon_${number}`, partStamp(sign)])),
};
