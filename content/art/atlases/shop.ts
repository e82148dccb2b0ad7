/*
 * Draws the pictures of the shops and VIP pages: quality backgrounds, diamond heaps, digits,
 * ribbons and page banners. Backgrounds and banners are painted in layers from the bottom up, with
 * rendered models set into the banners. Digits use the shared popup lettering. The quality
 * backgrounds depend on two lists staying in the same order, the colour names here and the
 * qualities of the item cells.
 */
import { Canvas, cut, type Drawing } from '../Canvas';
import { qualities } from '../cells';
import { ink } from '../colors';
import { write } from '../popups';
import { bustPicture, modelPicture } from '../rendered';

/** Background of a mystery shop item, in its quality colour. */
function ground({ rim, glow, ground }: (typeof qualities)[string]): Drawing {
  const [width, height] = [200, 220];
  const canvas = new Canvas(width, height);
  // Shrinks the card evenly on all sides and its corner cuts with it: an inset of 1 gives a cut of
  // 13.4, an inset of 6.5 one of 10.1. Painted in turn, the insets leave a dark line, a coloured
  // rim, another dark line and the face.
  const shape = (inset: number) => cut(inset, inset, width - 2 * inset, height - 2 * inset, 14 - inset * 0.6);
  canvas.path(shape(1), { fill: ink });
  canvas.path(shape(2.5), { fill: canvas.linear(rim, 60) });
  canvas.path(shape(5), { fill: ink });
  canvas.path(shape(6.5), { fill: canvas.linear([ground, '#0b1018']) });
  // Alpha digits are appended to `glow`, so it has to be a six-digit hex colour. The last stop is
  // fully transparent and lets the ground show at the edges.
  canvas.path(shape(6.5), { fill: canvas.radial([`${glow}cc`, [0.6, `${glow}33`], `${glow}00`], [0.5, 0.42], 0.6) });
  return canvas.drawing;
}

/**
 * Matched by position with the entries of `qualities`, so the order must agree. Qualities beyond
 * the fifth get no background here.
 */
const colours = ['white', 'blue', 'purple', 'orange', 'red'];

/** Diamonds in a heap that grows with their price. */
function heap(grade: number): Drawing {
  const canvas = new Canvas(150, 130);
  // Grade 1 is 80 wide and grade 6 is 150, which fills the canvas exactly. A seventh grade would
  // need a wider canvas.
  const width = 66 + 14 * grade;
  canvas.circle(75, 66, 60, { fill: canvas.radial(['#43d3f566', '#43d3f500']) });
  return canvas.place(modelPicture(`diamonds${grade}`, [width, 112], { yaw: 0 }), 75 - width / 2, 12).drawing;
}

/** A digit of the VIP level just reached. */
function digit(value: number): Drawing {
  const canvas = new Canvas(96, 132);
  write(canvas, 112, { text: String(value), size: 124, line: 80 });
  return canvas.drawing;
}

/** The "sold out" plate. */
function soldOut(): Drawing {
  const canvas = new Canvas(150, 56);
  // Only the two frames are drawn; the picture itself holds no words.
  canvas.path(cut(3, 3, 144, 50, 8), { fill: '#2a0807e6', stroke: '#ff6a52', strokeWidth: 4 });
  return canvas.path(cut(9, 9, 132, 38, 5), { stroke: '#ff6a5288', strokeWidth: 1.5 }).drawing;
}

/** Ribbon for a special offer. */
function flag(light: string, deep: string): Drawing {
  const canvas = new Canvas(96, 34);
  // The right edge is notched inwards from 94 to 84 to give the ribbon its swallowtail end.
  const shape = 'M2 2H94L84 17L94 32H2Z';
  return canvas.path(shape, { fill: canvas.linear([light, deep]), stroke: ink, strokeWidth: 2 }).drawing;
}

/** Page banner with space for text on the left. */
function banner(light: string, ...shown: readonly Drawing[]): Drawing {
  const [width, height] = [680, 150];
  const canvas = new Canvas(width, height);
  const shape = cut(1, 1, width - 2, height - 2, 14);
  canvas.path(shape, { fill: '#0d141e' });
  // The colour grows stronger from left to right, alpha `14` to `77`, which keeps the text side
  // dark.
  canvas.path(shape, { fill: canvas.between([0, 0], [width, 0], [`${light}14`, `${light}38`, `${light}77`]) });
  // The beams run from -5 to 155 and tall pictures pass the lower edge, so both are clipped to the
  // banner's cut corners.
  canvas.group({ clip: canvas.clip(shape) }, () => {
    const beams = [380, 450, 520, 590, 660].map((x) => `M${x} -5H${x + 26}L${x - 90} 155H${x - 116}Z`).join('');
    canvas.path(beams, { fill: '#ffffff', opacity: 0.05 });
    canvas.circle(570, 75, 130, { fill: canvas.radial([`${light}cc`, `${light}00`]) });
    // The corner at the right stays free for a help button.
    let right = 622;
    for (const picture of shown) {
      // Pictures are set from right to left, the first one outermost. On the gift banner the 126
      // wide present starts at 622 - 126 = 496 and the 84 wide one at 412.
      right -= picture.width;
      // Pictures stand 6 above the lower edge: one of 136 starts at 8. One too tall for that, such
      // as the bust of 230, starts at 0 instead, so its head stays visible and its lower part is
      // cut off.
      canvas.place(picture, right, Math.max(0, height - 6 - picture.height));
    }
  });
  // The outline is drawn after the clipped group, so the pictures can't cover it and its outer
  // half isn't cut away.
  return canvas.path(shape, { stroke: canvas.linear(['#ffffff88', light, '#1a2432']), strokeWidth: 2 }).drawing;
}

/**
 * The default height of 136 fits a banner of 150, with 8 free above and 6 below.
 */
const thing = (name: string, width: number, height = 136): Drawing => modelPicture(name, [width, height], { yaw: -18 });

/** Pictures for the shops and VIP levels. */
export default {
  ...Object.fromEntries(
    Object.values(qualities)
      .slice(0, colours.length)
      .map((look, i) => [`lab_Mysterious_${colours[i]}`, ground(look)]),
  ),
  ...Object.fromEntries([1, 2, 3, 4, 5, 6].map((count) => [`img_diamonds_${count}`, heap(count)])),
  ...Object.fromEntries(Array.from({ length: 10 }, (_, value) => [`fclip_vip_upgrade_${value}`, digit(value)])),
  img_sold_out: soldOut(),
  /** Crosses an old price out. */
  strike: new Canvas(90, 3).rect(0, 0, 90, 3, { fill: '#ff5c4d', opacity: 0.85 }).drawing,
  flag_rare: flag('#ffb04a', '#b3500c'),
  flag_first: flag('#ff7a5c', '#a8170f'),
  flag_extra: flag('#5cb8ff', '#1250a0'),
  icon_vip: thing('crown', 220, 220),
  icon_gift_big: thing('openChest', 120, 120),
  banner_gift: banner('#e0563f', thing('redPresent', 126), thing('purplePresent', 84, 90)),
  banner_prop: banner('#e89a3a', thing('supplies', 230)),
  banner_recharge: banner('#35b9dd', thing('diamonds6', 200)),
  banner_nature: banner('#58b947', thing('talentCrystals', 190)),
  banner_water: banner('#3a8fe6', thing('waterTanks', 200)),
  banner_mall: banner('#8a55d8', bustPicture('npc_heishi', [200, 230])),
};
