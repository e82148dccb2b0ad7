import { kitPictures } from '../kit';

/** The last of a boss's layers. */
export default { gblood_02: kitPictures.bar_amber };
