/*
 * Gathers what the login screens need into one atlas, mostly pieces of the shared kit under their
 * own names, plus two emblems and the state lamps. Other atlases aren't loaded there, so a kit
 * picture used on these screens has to be listed here.
 */
import { emblem } from '../icons';
import { kitPictures, lamps } from '../kit';

const { panel, panel_title, inset, input, row, row_on, plate, tip } = kitPictures;
const { btn_amber, btn_steel, btn_close, btn_back, mask, thumb } = kitPictures;

/** The login screens load no other atlas. */
export default {
  panel,
  panel_title,
  inset,
  input,
  row,
  row_on,
  plate,
  tip,
  btn_amber,
  btn_steel,
  btn_close,
  btn_back,
  mask,
  thumb,
  icon_notice: emblem('megaphone', 'gold'),
  icon_agreement: emblem('scroll-quill', 'blue'),
  clip_state: lamps(),
};
