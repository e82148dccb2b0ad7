/*
 * Draws the pictures of the expedition: event cards, option backgrounds, map marks, reward boxes
 * and wish badges. Cards and options start from the shared steel plate and change only some of its
 * colours, so they follow any change to that material. The objects come from the exploration
 * models at one common size, and the signs for winning and losing are taken from the battle result
 * atlas, so both places show the same pictures.
 */
import { wishes } from '#content/features/exploration';
import { badge } from '../badges';
import { Canvas, cut, type Drawing } from '../Canvas';
import { gleam, ink } from '../colors';
import { fallenStar, fieldRadio, lighthouse, medicalCase, supplyChest, watchFire } from '../exploration';
import { icon, type Tone, tones } from '../icons';
import { amber, plate, steel } from '../plates';
import battleWin from './battleWin';

/** A card's face: a lit window for its picture above, and room for texts below. */
function card(tone: Tone): Drawing {
  const [width, height] = [236, 400];
  const [light, bright, color, deep] = tones[tone];
  // A copy with its own rim, so the shared `steel` isn't changed for its other users.
  const material = { ...steel, rim: [light, color, deep], gloss: 0 };
  const canvas = plate({ width, height, material, cuts: [22, 8, 22, 8] });
  const window = cut(14, 62, width - 28, 176, 10);
  canvas.path(window, {
    fill: canvas.radial([color, [0.55, deep], ink], [0.5, 0.55], 0.75),
    stroke: ink,
    strokeWidth: 2,
  });
  // Without the clip the rays would cross the frame and the space for texts, as they reach 176
  // from their centre while the window is only 176 high in total.
  canvas.group({ clip: canvas.clip(window) }, () => {
    // Twelve wedges, 30 degrees apart, make a full circle around 118, 156, the horizontal middle
    // of the card. A wedge spans about 13 degrees, which leaves gaps of about 17 between them.
    for (let ray = 0; ray < 12; ray++) {
      canvas.path('M118 156L98 -20L138 -20Z', {
        fill: '#ffffff',
        opacity: 0.06,
        transform: `rotate(${ray * 30} 118 156)`,
      });
    }
  });
  return canvas.rect(20, 56, width - 40, 2, { fill: canvas.fading(bright, 0.35) }).drawing;
}

function cardGlow(): Drawing {
  const canvas = new Canvas(120, 120);
  // The inset of 12 leaves room for the glow: the stroke reaches 5 outwards, and the remaining 7
  // take up the blur.
  const shape = cut(12, 12, 96, 96, 24, 10, 24, 10);
  // The wide blurred stroke goes first and the sharp thin one on top, so the edge stays crisp
  // inside its glow.
  canvas.path(shape, { stroke: gleam, strokeWidth: 10, filter: canvas.blur(4) });
  return canvas.path(shape, { stroke: tones.gold[0], strokeWidth: 3 }).drawing;
}

/** Background of an option. The middle stretches. */
const choice = (isPicked: boolean): Drawing =>
  plate({
    width: 96,
    height: 96,
    cuts: [14],
    material: isPicked
      ? { ...steel, body: ['#6b5228', '#40321e', '#2c2418'], rim: amber.rim, gloss: 0 }
      : { ...steel, gloss: 0 },
  }).drawing;

function pin(): Drawing {
  const canvas = new Canvas(64, 84);
  // The tip is at 32, 78 and not at the lower edge of the picture, which matters when the pin is
  // set on a spot.
  const shape = 'M32 78C22 62 6 48 6 30A26 26 0 0 1 58 30C58 48 42 62 32 78Z';
  // The shadow is centred on the tip and drawn first, so the pin seems to stand in it. It ends at
  // 83, just inside the canvas.
  canvas.ellipse(32, 78, 14, 5, { fill: '#000000', opacity: 0.45 });
  canvas.path(shape, { fill: canvas.linear(amber.body), stroke: ink, strokeWidth: 3 });
  return canvas.circle(32, 29, 20, { fill: canvas.linear(steel.body), stroke: amber.line, strokeWidth: 2 }).drawing;
}

function exclamation(): Drawing {
  // Bar and dot are centred on 17, half the width. The bar narrows from 9 to 5 towards the dot.
  const canvas = new Canvas(34, 38);
  const fill = tones.gold[1];
  return canvas.path('M12.5 5H21.5L19.5 23H14.5Z', { fill }).circle(17, 30, 3.8, { fill }).drawing;
}

/** Body and glow colours of the reward box, by level. */
const chests = [
  [0x7d8896, 0xe9f3ff],
  [0x3f7fd0, 0x8fe0ff],
  [0x8552d6, 0xe2b8ff],
  [0xd8a62e, 0xfff2b0],
  [0xe07a26, 0xffe08a],
  [0xc8352e, 0xffd0a0],
] as const;

/**
 * Box keys count from 1, so the grey box at index 0 is `img_expedition_box_01`. Wish badges take
 * their keys from the content list; one named like an entry above it would replace that entry. Of
 * the four options, 06 and 09 are the picked look, 07 and 08 the plain one.
 */
export default {
  card_fight: card('red'),
  card_wish: card('purple'),
  card_cure: card('green'),
  card_supply: card('gold'),
  card_help: card('blue'),
  card_glow: cardGlow(),
  icon_expedition_box: supplyChest(0x6f8248, 0xffd166, 160),
  icon_expedition_cure: medicalCase(160),
  icon_expedition_help: fieldRadio(160),
  icon_expedition_tower: lighthouse(160),
  icon_expedition_stone: fallenStar(160),
  icon_expedition_beacon: watchFire(160),
  ...Object.fromEntries(
    chests.map(([body, light], level) => [`img_expedition_box_0${level + 1}`, supplyChest(body, light, 160)]),
  ),
  ...Object.fromEntries(wishes.map(({ picture, sign: [sign, tone] }) => [picture, badge(sign, tone, 110)])),
  lab_expedition_02: pin(),
  icon_expedition_01: exclamation(),
  lab_expedition_06: choice(true),
  lab_expedition_07: choice(false),
  lab_expedition_08: choice(false),
  lab_expedition_09: choice(true),
  icon_expedition_win: battleWin.img_win_01,
  icon_expedition_lose: battleWin.img_lose_01,
  img_expedition_win_bg: battleWin.ty_flat_win,
  img_expedition_lose_bg: battleWin.ty_flat_lose,
  icon_energy: icon('power-lightning', 'cyan', 56),
  btn_switch: badge('cycle', 'blue', 60),
  btn_goods: badge('knapsack', 'orange'),
  btn_wishes: badge('sparkles', 'purple'),
};
