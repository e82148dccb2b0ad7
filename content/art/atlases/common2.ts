import { attributeIcons } from '../attributeIcons';
import { cell, qualities } from '../cells';
import { icon } from '../icons';
import { kitPictures } from '../kit';
import { common2Popups } from '../popups';
import { skillFrames } from '../skillFrames';
import { vipDigits } from '../vipDigits';

const { btn_amber, btn_steel, btn_gray, plate, mask, line, amount, tab, tab_on } = kitPictures;

/** Pictures that the game's code asks for by name. */
export default {
  ...common2Popups,
  icon_diamond: icon('cut-diamond', 'cyan', 64),
  coin: icon('two-coins', 'gold', 64),
  ty_btn_yellow_small: btn_amber,
  ty_btn_blue_small: btn_steel,
  ty_btn_gray_small: btn_gray,
  'ty_btn _yellow_mid': btn_amber,
  'ty_btn _blue_mid': btn_steel,
  'ty_btn _yellow_plane1': btn_amber,
  'ty_btn _bule_plane1': btn_steel,
  ty_btn_paging: tab_on,
  ty_btn_paging2: tab,
  ty_lab_tip_bg: plate,
  ty_lab_head: cell(qualities.ty_quality_white!),
  ty_img_line: line,
  /** Turns a strip on, and what it looks like at its end. */
  ty_btn_arrow_01: icon('play-button', 'gold', 48),
  ty_btn_arrow_02: icon('play-button', 'dark', 48),
  ty_icon_lock: icon('padlock', 'steel', 48),
  ty_icon_add: icon('health-normal', 'gold', 64),
  all_ui_mask: mask,
  ui_mask: mask,
  lab_font_bg: amount,
  ty_lab_attribute: kitPictures.inset,
  ty_lab_carve: kitPictures.pressed,
  lab_addition_01: kitPictures.plate,
  icon_attribute_attack: icon('bloody-sword', 'red', 48),
  ...attributeIcons,
  ...skillFrames,
  ...vipDigits,
};
