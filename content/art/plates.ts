import { Canvas, cut, type Drawing, type Stop } from './Canvas';
import { ink } from './colors';

/** Colours of a material: body gradient (top to bottom), rim (lit to shaded) and outline. */
interface Material {
  body: readonly Stop[];
  rim: readonly Stop[];
  line: string;
  /** Strength of the shine on the upper half. */
  gloss: number;
}

export const steel: Material = {
  body: ['#35455a', '#222e3d', '#18212d'],
  rim: ['#a9bdd2', '#5d7188', '#2c3948'],
  line: ink,
  gloss: 0.1,
};
export const steelButton: Material = {
  body: ['#6884a3', '#486583', '#365069', '#2d4459'],
  rim: ['#d3e4f5', '#7c96b1', '#3a4f66'],
  line: '#0b121b',
  gloss: 0.2,
};
/** For buttons that do nothing yet. */
export const dullButton: Material = {
  body: ['#878a8e', '#66696d', '#505357', '#45484b'],
  rim: ['#d6d8db', '#94979b', '#4b4e52'],
  line: '#121314',
  gloss: 0.14,
};
export const amber: Material = {
  body: ['#ffdf86', '#ffc04b', '#f6a02a', '#ea8a1b'],
  rim: ['#fff6cf', '#ffd67a', '#b8600c'],
  line: '#3b1a04',
  gloss: 0.34,
};
export const crimson: Material = {
  body: ['#f27a62', '#d9483a', '#b62c26', '#9c211f'],
  rim: ['#ffd0bf', '#ef7c66', '#6e1513'],
  line: '#2c0606',
  gloss: 0.24,
};

interface Plate {
  width: number;
  height: number;
  material: Material;
  /** Size of the cut corners, clockwise from the upper left. */
  cuts: readonly number[];
  /** Space left for the shadow. */
  margin?: number;
}

/** A raised plate with shadow, outline, lit rim, body and shine. All raised interface elements use it. */
export function plate({ width, height, material, cuts, margin = 4 }: Plate): Canvas {
  const canvas = new Canvas(width, height);
  const shape = (inset: number) => {
    const shrink = inset * 0.59;
    const all = cuts.map((size) => (size ? Math.max(0, size - shrink) : 0));
    return cut(margin + inset, margin + inset - 1, width - 2 * (margin + inset), height - 2 * (margin + inset), ...all);
  };
  const { body, rim, line, gloss } = material;
  canvas.path(shape(0), { fill: line, filter: canvas.shadow(0, 2, margin / 2.4, '#000000', 0.7) });
  canvas.path(shape(1.5), { fill: canvas.linear(rim) });
  canvas.path(shape(3.5), { fill: canvas.linear(body) });
  const upper = `M0 0H${width}V${height * 0.47}H0Z`;
  const shine = canvas.linear([`#ffffff${alpha(gloss)}`, `#ffffff${alpha(gloss * 0.35)}`]);
  canvas.group({ clip: canvas.clip(shape(3.5)) }, () => canvas.path(upper, { fill: shine }));
  return canvas;
}

const alpha = (share: number): string =>
  Math.round(share * 255)
    .toString(16)
    .padStart(2, '0');

/** Recessed background for lists and text: dark at the top, with a light bottom edge. */
export function inset(width: number, height: number, cuts: readonly number[] = [8]): Drawing {
  const canvas = new Canvas(width, height);
  canvas.path(cut(0.5, 0.5, width - 1, height - 1, ...cuts), {
    fill: canvas.linear([`${ink}ee`, '#0b111aee', '#101823e6']),
    stroke: canvas.linear(['#02040777', '#3b4b5e', '#7189a3']),
    strokeWidth: 1,
  });
  const shade = canvas.linear(['#000000aa', [0.16, '#00000000'], [1, '#00000000']]);
  canvas.path(cut(1, 1, width - 2, height - 2, ...cuts), { fill: shade });
  return canvas.drawing;
}
