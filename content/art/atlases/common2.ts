/*
 * Maps a large set of interface names to pictures, many of them to the same few kit drawings. The
 * functions here draw only what the kit lacks: list backgrounds, completion stamps and the shade
 * behind a count. Names are looked up exactly as written, so their spaces and odd spellings have
 * to stay. Order matters where names coincide: the spreads at the top yield to the entries listed
 * after them, while those at the end override them.
 */
import { attributeIcons } from '../attributeIcons';
import { Canvas, cut, type Drawing } from '../Canvas';
import { cell, qualities } from '../cells';
import { gleam, ink } from '../colors';
import { icon } from '../icons';
import { kitPictures } from '../kit';
import { screenShades } from '../mainFrames';
import { common2Popups, gainPlate } from '../popups';
import { skillFrames } from '../skillFrames';
import { vipDigits } from '../vipDigits';

/**
 * Taken out of the kit because several names below share each button or tab; restyling one in the
 * kit changes them all.
 */
const { btn_amber, btn_steel, btn_gray, plate, mask, line, tab, tab_on } = kitPictures;

/** Stretchable background of a list item, framed while selected. */
function ground(isChosen: boolean): Drawing {
  const canvas = new Canvas(40, 40);
  // While selected, the fill is a faint tint of about 17% opacity (2c), so what lies behind shows
  // through. Otherwise it is a dark gradient that is mostly opaque.
  const fill = isChosen ? `${gleam}2c` : canvas.linear(['#2b3b4ed0', '#141d28e0']);
  canvas.path(cut(1, 1, 38, 38, 6), { fill, stroke: ink, strokeWidth: 2 });
  // The inner edge carries the selection: 3 wide in the highlight colour, against a thin grey line
  // of 1.2. Box and size stay the same, so a list item does not shift when it is chosen.
  const edge = isChosen ? { stroke: gleam, strokeWidth: 3 } : { stroke: '#5d7188', strokeWidth: 1.2 };
  return canvas.path(cut(3, 3, 34, 34, 5), edge).drawing;
}

/** Stamp across a completed entry. Its text is a separate label. */
function stamp(light: string, deep: string): Drawing {
  const [width, height] = [150, 56];
  const canvas = new Canvas(width, height);
  // The box is inset by 3 on all sides, which leaves room for the outer half of the stroke. `deep`
  // gets an opacity suffix here and `light` gets one below, so both must be six-digit hex colours.
  canvas.path(cut(3, 3, 144, 50, 8), { fill: `${deep}d8`, stroke: light, strokeWidth: 3 });
  return canvas.path(cut(9, 9, 132, 38, 5), { stroke: `${light}88`, strokeWidth: 1.5 }).drawing;
}

/** Shade behind a count in the corner of an item. */
function countShade(): Drawing {
  const canvas = new Canvas(66, 24);
  // The shade runs from clear at the left to 60% ink (99) at the right, so it has no hard left
  // edge over the item's picture.
  const fill = canvas.between([0, 0], [66, 0], [`${ink}00`, `${ink}99`]);
  return canvas.path(cut(0, 0, 66, 24, 0, 0, 8, 0), { fill }).drawing;
}

/** Pictures that the game's code asks for by name. */
export default {
  ...screenShades,
  ...common2Popups,
  icon_diamond: icon('cut-diamond', 'cyan', 64),
  coin: icon('two-coins', 'gold', 64),
  ty_btn_yellow_small: btn_amber,
  ty_btn_blue_small: btn_steel,
  ty_btn_gray_small: btn_gray,
  'ty_btn _yellow_mid': btn_amber,
  'ty_btn _blue_mid': btn_steel,
  'ty_btn _gray_mid': btn_gray,
  'btn _gray': btn_gray,
  ty_lab_completed_green: stamp('#62e643', '#0d2a12'),
  ty_lab_completed_bule: stamp('#5cb8ff', '#0b2340'),
  'ty_btn _yellow_plane': btn_amber,
  'ty_btn _yellow_plane1': btn_amber,
  'ty_btn _bule_plane1': btn_steel,
  'ty_btn _gary_plane1': btn_gray,
  'ty_btn _yellow': btn_amber,
  ty_btn_04: tab_on,
  ty_btn_02_bg: tab,
  ty_btn_paging: tab_on,
  ty_btn_paging2: tab,
  ty_lab_tip_bg: plate,
  ty_lab_head: cell(qualities.ty_quality_white!),
  ty_img_line: line,
  /** The paging arrow of a strip, enabled and disabled. */
  ty_btn_arrow_01: icon('play-button', 'gold', 48),
  ty_btn_arrow_02: icon('play-button', 'dark', 48),
  ty_icon_lock: icon('padlock', 'steel', 48),
  ty_icon_add: icon('health-normal', 'gold', 64),
  all_ui_mask: mask,
  ui_mask: mask,
  lab_font_bg: countShade(),
  ty_lab_attribute: kitPictures.inset,
  ty_lab_quality: ground(false),
  ty_clip_select_01: ground(true),
  /** Progress steps: done and pending. */
  ty_btn_work_bule: icon('check-mark', 'cyan', 56),
  ty_btn_work_gary: icon('plain-circle', 'dark', 56),
  ty_lab_carve: kitPictures.row,
  lab_addition_01: gainPlate(),
  'icon_star_light-': icon('round-star', 'gold', 50),
  icon_attribute_attack: icon('bloody-sword', 'red', 48),
  ...attributeIcons,
  ...skillFrames,
  ...vipDigits,
};
