import { kitPictures } from '../kit';
import { modelPicture } from '../rendered';

export default {
  /** The last of a boss's layers. */
  gblood_02: kitPictures.bar_amber,
  /** The button that previews a boss's drops. */
  icon_001: modelPicture('openChest', [96, 96]),
};
