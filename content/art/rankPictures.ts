import { Canvas, cut, type Drawing } from './Canvas';
import { ink } from './colors';
import { icon, outline } from './icons';
import { RANKS, rankBadge } from './rankBadge';

/** Colours of the rank cards, by file name. */
const colours = {
  gray: ['#8d9aa8', '#465361', '#1b232c'],
  bule: ['#6fc0ff', '#24588f', '#0c1d33'],
  violet: ['#c49bff', '#5a3797', '#1a1034'],
  orange: ['#ffc46a', '#9a5716', '#2d1706'],
  red: ['#ff8b74', '#97261f', '#2b0807'],
} as const;
type Colours = (typeof colours)[keyof typeof colours];

/** The banner behind a rank badge. The highest rank's also becomes its ribbon, squeezed to a tenth of the height. */
function banner([light, color, deep]: Colours, isRibbon: boolean): Drawing {
  const [width, height] = [300, 500];
  const canvas = new Canvas(width, height);
  const shape = (inset: number) => cut(inset, inset, width - 2 * inset, height - 2 * inset, 24);
  canvas.path(shape(1), { fill: ink });
  canvas.path(shape(3), { fill: canvas.linear([light, color, light], 60) });
  canvas.path(shape(6), { fill: canvas.linear([color, [0.45, deep], '#0c1118']) });
  canvas.group({ clip: canvas.clip(shape(6)) }, () => {
    if (isRibbon) canvas.path('M0 6H300V24H0ZM0 476H300V494H0Z', { fill: canvas.linear([light, color]) });
    else canvas.path(outline('laurels'), { fill: light, opacity: 0.16, transform: 'translate(8 30) scale(0.555)' });
    canvas.ellipse(150, 150, 170, 130, { fill: canvas.radial([`${light}77`, `${light}00`]) });
  });
  return canvas.drawing;
}

/** The ribbon below a rank badge. */
function ribbon([light, color, deep]: Colours): Drawing {
  const canvas = new Canvas(260, 54);
  canvas.path('M0 4H260L242 27L260 50H0L18 27Z', { fill: ink });
  canvas.path('M6 7H253L237 27L253 47H6L23 27Z', { fill: canvas.linear([light, color, deep]) });
  return canvas.path('M30 12H230', { stroke: '#ffffff', strokeWidth: 1.5, opacity: 0.5 }).drawing;
}

/** A rank badge between laurels, shown when the rank is reached. */
function figure(order: number): Drawing {
  const size = 230;
  const canvas = new Canvas(size, size);
  const leaves = { transform: 'translate(4 12) scale(0.434)' };
  canvas.path(outline('laurels'), { ...leaves, fill: ink, stroke: ink, strokeWidth: 16 });
  canvas.path(outline('laurels'), { ...leaves, fill: canvas.linear(['#fff1b0', '#f5b13d', '#9a5a12']) });
  return canvas.place(rankBadge(order), 50, 42, 130).drawing;
}

const orders = Array.from({ length: RANKS }, (_, order) => order);

/** Pictures of the rank screens. They are separate files because the city loads the atlas with the small badges. */
export const rankPictures: Record<string, () => Drawing> = {
  // The fingerprint before and after the scan.
  'uiRes/advanced/img_finger.png': () => icon('finger-print', 'steel', 170),
  'uiRes/advanced/img_wait.png': () => icon('finger-print', 'cyan', 170),
  ...Object.fromEntries(orders.map((order) => [`uiRes/imgs/icon_rank_${order + 1}.png`, () => rankBadge(order, 150)])),
  ...Object.fromEntries(
    Object.entries(colours).flatMap(([name, look]) => [
      [`uiRes/advanced/jx_lab_${name}.png`, () => banner(look, name === 'red')],
      ...(name === 'red' ? [] : [[`uiRes/advanced/jx_light_${name}.png`, () => ribbon(look)] as const]),
    ]),
  ),
  // File numbers start at 2 for the first rank, which is skipped because nobody is promoted to it.
  ...Object.fromEntries(
    orders
      .slice(1)
      .map((order) => [`uiRes/advanced/fclip_advanced_${String(order + 2).padStart(2, '0')}.png`, () => figure(order)]),
  ),
};
