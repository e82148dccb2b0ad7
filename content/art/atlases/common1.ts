import { icon } from '../icons';
import { kitPictures } from '../kit';

export default {
  ...kitPictures,
  icon_water: icon('water-drop', 'cyan', 64),
  icon_diamond: icon('cut-diamond', 'cyan', 40),
  coins: icon('two-coins', 'gold', 40),
};
