import { icon } from '../icons';
import { kitPictures } from '../kit';

export default { ...kitPictures, icon_water: icon('water-drop', 'cyan', 64) };
