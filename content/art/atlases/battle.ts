/*
 * Gathers the battle screen's chests, search sign, mask and map signs into one table. The chests
 * are rendered models, and the rest comes ready-made from other modules. `mapSigns` is spread
 * last, so a name in it would replace an equal one listed before.
 */
import { searchSign } from '../battleSigns';
import { kitPictures } from '../kit';
import { mapSigns } from '../maps/signs';
import { modelPicture } from '../rendered';

/**
 * One shared size and yaw keep the chest in place when one picture replaces another.
 */
const chest = (name: string) => modelPicture(name, [120, 120], { yaw: -24 });

/** The idle reward chest. It fills up in the order 01, 05, 04, 02, 03. */
export default {
  img_box_01: chest('greyChest'),
  img_box_05: chest('brownChest'),
  img_box_04: chest('blueChest'),
  img_box_02: chest('openPurpleChest'),
  img_box_03: chest('openChest'),
  icon_box_01: chest('redChest'),
  icon_box_02: chest('openChest'),
  lab_search_01: searchSign(),
  all_ui_mask: kitPictures.mask,
  ...mapSigns,
};
