import { Canvas, cut, type Drawing } from '../Canvas';
import { qualities } from '../cells';
import { gleam, ink } from '../colors';
import { icon, outline, type Tone } from '../icons';
import { goldFace, redFace, write } from '../popups';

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

/** Across what can't be bought any more. */
function soldOut(): Drawing {
  const [width, height] = [150, 84];
  const canvas = new Canvas(width, height);
  canvas.group({ transform: 'rotate(-12 75 42)' }, () => {
    canvas.path(cut(12, 18, 126, 48, 8), { fill: '#2a0807cc', stroke: '#ff6a52', strokeWidth: 4 });
    write(canvas, 54, { text: '已售罄', size: 34, face: redFace, edge: '#2a0807', line: 70 });
  });
  return canvas.drawing;
}

/** A corner that names something special. */
function flag(text: string, face: readonly [string, string]): Drawing {
  const canvas = new Canvas(96, 34);
  canvas.path('M2 2H94L84 17L94 32H2Z', { fill: canvas.linear(face), stroke: ink, strokeWidth: 2 });
  write(canvas, 24, { text, size: 21, face: ['#ffffff', '#ffe9c2'], edge: '#3b0a04', line: 90 });
  return canvas.drawing;
}

/** Words beside their sign, at the top of a page. */
function banner(text: string, words: string, sign: string, tone: Tone, light: string): Drawing {
  const [width, height] = [680, 150];
  const canvas = new Canvas(width, height);
  const shape = cut(1, 1, width - 2, height - 2, 14);
  canvas.path(shape, { fill: canvas.between([0, 0], [width, height], ['#101a26', `${light}66`, '#0c121b']) });
  canvas.group({ clip: canvas.clip(shape) }, () => {
    const beams = [380, 450, 520, 590, 660].map((x) => `M${x} -5H${x + 26}L${x - 90} 155H${x - 116}Z`).join('');
    canvas.path(beams, { fill: '#ffffff', opacity: 0.05 });
    canvas.circle(570, 75, 130, { fill: canvas.radial([`${light}cc`, `${light}00`]) });
    const pale = { fill: light, opacity: 0.16, transform: 'translate(250 -70) scale(0.5)' };
    canvas.path(outline(sign), pale);
    canvas.place(icon(sign, tone, 160), 500, 6, 140);
  });
  canvas.path(shape, { stroke: canvas.linear(['#ffffff88', light, '#1a2432']), strokeWidth: 2 });
  write(canvas, 74, { text, size: 50, face: goldFace, spacing: 3 }, 200);
  write(canvas, 116, { text: words, size: 23, face: ['#ffffff', '#cfe0f2'], edge: ink, line: 90 }, 200);
  return canvas.drawing;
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
  flag_rare: flag('稀有', ['#ffb04a', '#b3500c']),
  flag_first: flag('首充', ['#ff7a5c', '#a8170f']),
  flag_extra: flag('加赠', ['#5cb8ff', '#1250a0']),
  icon_vip: icon('crown', 'gold', 96),
  icon_gift: icon('present', 'red', 120),
  icon_gift_big: icon('open-treasure-chest', 'gold', 120),
  banner_gift: banner('超值礼包', '买齐整套，再送一份大礼', 'present', 'red', '#e0563f'),
  banner_prop: banner('军需商店', '缺什么，就带什么走', 'cargo-crate', 'gold', '#e89a3a'),
  banner_recharge: banner('钻石充值', '首次购买每一档都有额外惊喜', 'cut-diamond', 'cyan', '#35b9dd'),
  banner_nature: banner('天赋商店', '用天赋碎片换取稀有物资', 'tree-branch', 'green', '#58b947'),
  banner_water: banner('纯水商店', '在曙光城，水比金币贵', 'water-drop', 'blue', '#3a8fe6'),
  banner_mall: banner('黑 市', '七喜的私货，明天就不是这些了', 'hood', 'purple', '#8a55d8'),
  line_gleam: gleamLine(),
};

function gleamLine(): Drawing {
  const canvas = new Canvas(600, 6);
  return canvas.rect(0, 2, 600, 2, { fill: canvas.fading(gleam, 0.3) }).drawing;
}
