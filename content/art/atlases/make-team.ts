import { kitPictures } from '../kit';

/** An unselected tab. */
export default { ty_btn_01_bg: kitPictures.tab };
