import { kitPictures } from '../kit';

/** A section of a window that isn't chosen. */
export default { ty_btn_01_bg: kitPictures.tab };
