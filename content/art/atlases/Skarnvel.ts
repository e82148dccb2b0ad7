import { kitPictures } from '../kit';

/** Rows of a choice. The names are swapped: "unselected" marks the chosen row. */
export default {
  btn_expedition_unselected: kitPictures.row_on,
  btn_expedition_selected: kitPictures.row,
};
