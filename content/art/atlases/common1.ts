/*
 * Assembles the shared interface pictures: the whole kit, a small head for each class, and a set
 * of single icons and cells. Some names are aliases, such as `blood_red` for the kit's `bar_red`,
 * so a change to the kit's bar shows under both names.
 */
import { cell, qualities } from '../cells';
import { classTones } from '../classTones';
import { gleam } from '../colors';
import { emblem, icon } from '../icons';
import { kitPictures } from '../kit';
import { headPicture } from '../rendered';
import { emptySlot, namePlate } from '../slots';

/** Small class icons. */
const classes = Object.fromEntries(
  Object.entries(classTones).map(([name, tone]) => [`cj_icon_${name}`, headPicture(name, tone, 84)]),
);

/**
 * The spreads come first, so a name written out below them wins over an equal name from the kit or
 * the classes.
 */
export default {
  ...kitPictures,
  ...classes,
  blood_red: kitPictures.bar_red,
  blood_blue: kitPictures.bar_blue,
  progress_02: kitPictures.bar_green,
  cel_01: emptySlot(),
  chip: icon('jigsaw-piece', 'gold', 40),
  icon_luck: emblem('clover', 'green'),
  icon_add: icon('health-normal', 'green', 48),
  icon_lock: icon('padlock', 'steel', 48),
  ty_non_chose: cell(qualities.ty_quality_white!),
  ty_chose: cell({ rim: ['#fff6cf', gleam, '#d9851f'], glow: '#c98a2a', ground: '#3d2808', gems: 0 }),
  ty_a01: namePlate(true),
  ty_a02: namePlate(false),
  icon_water: icon('water-drop', 'cyan', 64),
  icon_diamond: icon('cut-diamond', 'cyan', 40),
  coins: icon('two-coins', 'gold', 40),
};
