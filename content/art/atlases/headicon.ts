/*
 * Collects the item icons, their quality frames and the head icons into one atlas. Most icons are
 * derived from the content lists: each list is turned into a table from picture name to sign and
 * tone, and one helper draws the table under `item_` keys. Mechas and mount cards are rendered
 * from models instead, where a card's picture name leads to its model by replacing `ka_` with
 * `ride_`. The groups are merged by spreading, so their order decides which picture wins when two
 * share a key.
 */
import { pictures as stonePictures } from '#content/features/energyStones';
import { equipment, pets } from '#content/features/equipment';
import { goods } from '#content/features/goods';
import { mounts } from '#content/features/mounts';
import { parts, pictureOf } from '#content/features/suits';
import { stones as talentStones } from '#content/features/talents';
import { badge } from '../badges';
import { Canvas, type Drawing } from '../Canvas';
import { band, cell, portrait, qualities } from '../cells';
import { icon, type Signs, type Tone } from '../icons';
import { kitPictures } from '../kit';
import { selection } from '../popups';
import { headPicture, modelPicture } from '../rendered';

/**
 * Adds the `item_` prefix, so the tables passed in hold bare picture names.
 */
const drawItems = (signs: Signs): Record<string, Drawing> =>
  Object.fromEntries(Object.entries(signs).map(([name, [sign, tone]]) => [`item_${name}`, icon(sign, tone)]));

/**
 * Both stone lists store the picture name first and the look after it, so the rest pattern splits
 * an entry straight into key and value. A later entry with the same name replaces an earlier one.
 */
const items: Signs = {
  jingyan: ['upgrade', 'cyan'],
  ...Object.fromEntries(stonePictures.map(([name, ...look]) => [name, look])),
  ...Object.fromEntries(talentStones.map(({ art: [name, ...look] }) => [name, look])),
};

/**
 * Several pieces of equipment may share a picture; they collapse into one entry, and the last
 * one's sign and tone are used.
 */
const equips: Signs = Object.fromEntries(
  [...equipment, ...pets].map(({ picture, sign, tone }) => [picture, [sign, tone]]),
);

/** Icons of suit parts. */
const suits: Signs = Object.fromEntries(parts.map(({ part, sign }) => [pictureOf(part), [sign, 'gold']]));

/** Items that are shown as their models: mechas, and the cards of mounts. */
const modelItems = Object.fromEntries([
  ...[1, 2, 3, 4].map((grade) => [`item_equip_7_${grade}`, modelPicture(`mecha_${grade}`, [100, 100], { yaw: -12 })]),
  ...mounts.map(({ card: [picture] }) => [
    `item_${picture}`,
    modelPicture(picture.replace('ka_', 'ride_'), [100, 100], { yaw: -42 }),
  ]),
]);

/** Background colour of each head icon. The heroes have an atlas of their own, and boss heads are separate files. */
const heads: Record<string, Tone> = {
  npc_zhihuiguan: 'gold',
  npc_boshi: 'cyan',
  npc_jishi: 'steel',
  npc_buji: 'green',
  npc_heishi: 'purple',
  mon_fushechong: 'green',
  mon_tengyao: 'green',
  mon_liegou: 'orange',
  mon_juyuan: 'purple',
  mon_jijia: 'steel',
};

/**
 * This is a half turn about the centre and not a mirror image, so left and right change places
 * too. That doesn't show on a symmetrical sign.
 */
const upsideDown = (drawing: Drawing): Drawing => {
  const { width, height } = drawing;
  // The centre is taken from the drawing itself: a picture of 40 by 40 turns around 20, 20 and
  // stays exactly on its canvas.
  const transform = `rotate(180 ${width / 2} ${height / 2})`;
  return new Canvas(width, height).place(drawing, 0, 0, width, { transform }).drawing;
};

/**
 * Later spreads override earlier ones. The model pictures come after the flat icons, so a mecha
 * such as `item_equip_7_1` is shown as its model even if the equipment list also yields that key.
 * A quality gives two pictures, the cell under its own name and the band with `_bg` added.
 */
export default {
  ...Object.fromEntries(Object.entries(qualities).map(([name, look]) => [name, cell(look)])),
  ...Object.fromEntries(Object.entries(qualities).map(([name, look]) => [`${name}_bg`, band(look)])),
  ...drawItems(items),
  ...drawItems({ ...equips, ...suits }),
  ...drawItems(Object.fromEntries(goods.map(({ art: [picture, sign, tone] }) => [picture, [sign, tone]]))),
  ...modelItems,
  ...Object.fromEntries(Object.entries(heads).map(([model, tone]) => [`head_${model}`, headPicture(model, tone)])),
  /** Highlight around the selected item. */
  light: selection(110),
  ty_arrow_up: icon('upgrade', 'green', 40),
  ty_arrow_down: upsideDown(icon('upgrade', 'red', 40)),
  general: portrait('helix', 'cyan'),
  icon_achievement_point: modelPicture('trophy', [104, 104], { yaw: -10 }),
  icon_add: icon('health-normal', 'gold', 64),
  ty_icon_lock: icon('padlock', 'steel', 48),
  box2: icon('locked-chest', 'gold'),
  ty_01: kitPictures.btn_amber,
  ty_02: kitPictures.btn_steel,
  btn_automatic_1: badge('cycle', 'green'),
  btn_automatic_2: badge('cycle', 'steel'),
  icon_chat: badge('conversation', 'cyan'),
  icon_hearten: badge('enrage', 'orange'),
  icon_yaoshui: badge('dragon-head', 'red'),
  tab_battle_line: icon('crossed-swords', 'gold', 36),
  tab_bidding: icon('shaking-hands', 'cyan', 36),
};
