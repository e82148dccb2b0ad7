import { Canvas, cut, type Drawing } from '../Canvas';
import { qualities } from '../cells';
import { ink } from '../colors';
import { icon, outline, type Tone } from '../icons';
import { write } from '../popups';

/** Ground of a thing in the mystery shop, in the colour of its quality. */
function ground({ rim, glow, ground }: (typeof qualities)[string]): Drawing {
  const [width, height] = [200, 220];
  const canvas = new Canvas(width, height);
  const shape = (inset: number) => cut(inset, inset, width - 2 * inset, height - 2 * inset, 14 - inset * 0.6);
  canvas.path(shape(1), { fill: ink });
  canvas.path(shape(2.5), { fill: canvas.linear(rim, 60) });
  canvas.path(shape(5), { fill: ink });
  canvas.path(shape(6.5), { fill: canvas.linear([ground, '#0b1018']) });
  canvas.path(shape(6.5), { fill: canvas.radial([`${glow}cc`, [0.6, `${glow}33`], `${glow}00`], [0.5, 0.42], 0.6) });
  return canvas.drawing;
}

const colours = ['white', 'blue', 'purple', 'orange', 'red'];

/** Diamonds in a heap that grows with their price. */
function heap(count: number): Drawing {
  const canvas = new Canvas(150, 130);
  canvas.ellipse(75, 108, 30 + 7 * count, 12, { fill: '#000000', opacity: 0.45, filter: canvas.blur(5) });
  canvas.circle(75, 66, 60, { fill: canvas.radial(['#43d3f566', '#43d3f500']) });
  const places = [
    [75, 64, 74],
    [38, 80, 48],
    [112, 80, 48],
    [56, 40, 42],
    [96, 38, 42],
    [75, 92, 44],
  ] as const;
  const shown = places.slice(0, count);
  for (const [x, y, size] of shown.toReversed()) {
    canvas.place(icon('cut-diamond', 'cyan', 90), x - size / 2, y - size / 2, size);
  }
  return canvas.drawing;
}

/** A digit of the grade that was reached. */
function digit(value: number): Drawing {
  const canvas = new Canvas(96, 132);
  write(canvas, 112, { text: String(value), size: 124, line: 80 });
  return canvas.drawing;
}

/** Plate across what can't be bought any more. */
function soldOut(): Drawing {
  const canvas = new Canvas(150, 56);
  canvas.path(cut(3, 3, 144, 50, 8), { fill: '#2a0807e6', stroke: '#ff6a52', strokeWidth: 4 });
  return canvas.path(cut(9, 9, 132, 38, 5), { stroke: '#ff6a5288', strokeWidth: 1.5 }).drawing;
}

/** A ribbon that names something special. */
function flag(light: string, deep: string): Drawing {
  const canvas = new Canvas(96, 34);
  const shape = 'M2 2H94L84 17L94 32H2Z';
  return canvas.path(shape, { fill: canvas.linear([light, deep]), stroke: ink, strokeWidth: 2 }).drawing;
}

/** The top of a page, with room for its words at the left. */
function banner(sign: string, tone: Tone, light: string): Drawing {
  const [width, height] = [680, 150];
  const canvas = new Canvas(width, height);
  const shape = cut(1, 1, width - 2, height - 2, 14);
  canvas.path(shape, { fill: '#0d141e' });
  canvas.path(shape, { fill: canvas.between([0, 0], [width, 0], [`${light}14`, `${light}38`, `${light}77`]) });
  canvas.group({ clip: canvas.clip(shape) }, () => {
    const beams = [380, 450, 520, 590, 660].map((x) => `M${x} -5H${x + 26}L${x - 90} 155H${x - 116}Z`).join('');
    canvas.path(beams, { fill: '#ffffff', opacity: 0.05 });
    canvas.circle(570, 75, 130, { fill: canvas.radial([`${light}cc`, `${light}00`]) });
    canvas.path(outline(sign), { fill: light, opacity: 0.14, transform: 'translate(230 -70) scale(0.5)' });
    canvas.place(icon(sign, tone, 160), 500, 6, 140);
  });
  return canvas.path(shape, { stroke: canvas.linear(['#ffffff88', light, '#1a2432']), strokeWidth: 2 }).drawing;
}

/** Pictures of the shops and of the VIP grades. */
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
  icon_vip: icon('crown', 'gold', 96),
  icon_gift: icon('present', 'red', 120),
  icon_gift_big: icon('open-treasure-chest', 'gold', 120),
  banner_gift: banner('present', 'red', '#e0563f'),
  banner_prop: banner('cargo-crate', 'gold', '#e89a3a'),
  banner_recharge: banner('cut-diamond', 'cyan', '#35b9dd'),
  banner_nature: banner('tree-branch', 'green', '#58b947'),
  banner_water: banner('water-drop', 'blue', '#3a8fe6'),
  banner_mall: banner('hood', 'purple', '#8a55d8'),
};
