import { Canvas, type Drawing } from './Canvas';
import { icon, outline } from './icons';

/** The faint sign on the ground of a page whose list may be short. */
const signs = {
  forge: 'anvil-impact',
  medal: 'ribbon-medal',
  wardrobe: 'clothes',
};

export type PageMark = keyof typeof signs;

function mark(sign: string): Drawing {
  const side = 360;
  const canvas = new Canvas(side, side);
  const scale = side / 512;
  const fill = canvas.linear(['#6f93b8', '#34506c']);
  return canvas.path(outline(sign), { fill, opacity: 0.16, transform: `scale(${scale})` }).drawing;
}

export const pageMarks: Record<string, () => Drawing> = {
  ...Object.fromEntries(Object.entries(signs).map(([name, sign]) => [`uiRes/imgs/mark_${name}.png`, () => mark(sign)])),
  'uiRes/imgs/img_nothing.png': () => icon('knapsack', 'dark', 120),
  'uiRes/imgs/img_nobody.png': () => icon('three-friends', 'dark', 120),
};
