import { searchSign } from '../battleSigns';
import { icon } from '../icons';
import { kitPictures } from '../kit';
import { mapSigns } from '../maps/signs';

/** The chest that fills while the heroes fight on their own; it grows richer in the order 01, 05, 04, 02, 03. */
export default {
  img_box_01: icon('locked-chest', 'steel', 112),
  img_box_05: icon('locked-chest', 'bronze', 112),
  img_box_04: icon('locked-chest', 'blue', 112),
  img_box_02: icon('open-treasure-chest', 'purple', 112),
  img_box_03: icon('open-treasure-chest', 'gold', 112),
  icon_box_01: icon('locked-chest', 'gold', 112),
  icon_box_02: icon('open-treasure-chest', 'gold', 112),
  lab_search_01: searchSign(),
  all_ui_mask: kitPictures.mask,
  ...mapSigns,
};
