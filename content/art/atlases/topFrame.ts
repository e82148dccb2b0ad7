import { kitPictures } from '../kit';
import { modelPicture } from '../rendered';

export default {
  /** A boss's last HP bar. */
  gblood_02: kitPictures.bar_amber,
  /** The button that previews a boss's drops. */
  icon_001: modelPicture('openChest', [96, 96]),
};
