import { kitPictures } from '../kit';

/** Buttons of a screen's sections. */
export default { ty_btn_02: kitPictures.tab_on, ty_btn_02_bg: kitPictures.tab };
