import { Canvas, cut, type Drawing } from './Canvas';
import { ink } from './colors';
import { icon, outline, type Tone, tones } from './icons';

export interface Quality {
  /** Border colours, from the lit side to the shaded side. */
  rim: readonly [string, string, string];
  /** Glow colour at the centre. `ground` is the background colour around it. */
  glow: string;
  ground: string;
  /** Number of gems on the border. Every quality has one more than the last, for players who can't tell the colours apart. */
  gems: number;
}

/** Styles of the eight qualities, by file name. */
export const qualities: Record<string, Quality> = {
  ty_quality_white: { rim: ['#f4f8fc', '#a9b7c6', '#5d6a79'], glow: '#7d8c9d', ground: '#2a333e', gems: 0 },
  ty_quality_blue: { rim: ['#d6efff', '#4fa6f2', '#1c4f99'], glow: '#3f8fe0', ground: '#10294a', gems: 1 },
  ty_quality_purple: { rim: ['#f0dcff', '#a877f7', '#4b249c'], glow: '#8550e0', ground: '#251447', gems: 2 },
  ty_quality_orange: { rim: ['#fff0c9', '#ffab35', '#99480a'], glow: '#e88a22', ground: '#432208', gems: 3 },
  ty_quality_red: { rim: ['#ffd9cd', '#fb5a45', '#8c1316'], glow: '#dd3a30', ground: '#420c12', gems: 4 },
  rare_06: { rim: ['#fffbe0', '#ffdb45', '#a87405'], glow: '#f0c230', ground: '#453205', gems: 5 },
  rare_07: { rim: ['#eaffff', '#58d8cf', '#14302f'], glow: '#2d7f86', ground: '#07090d', gems: 6 },
  rare_08: { rim: ['#ffe0f2', '#e0356f', '#5c0a2a'], glow: '#b91e4a', ground: '#2b0512', gems: 7 },
};

const size = 110;

/** Background and border of an item icon. */
export function cell({ rim, glow, ground, gems }: Quality): Drawing {
  const canvas = new Canvas(size, size);
  const shape = (inset: number) => cut(inset, inset, size - 2 * inset, size - 2 * inset, 13 - inset * 0.55);
  canvas.path(shape(1), { fill: ink });
  canvas.path(shape(2.5), { fill: canvas.linear(rim, 60) });
  canvas.path(shape(6), { fill: ink });
  canvas.path(shape(7.5), { fill: ground });
  canvas.path(shape(7.5), { fill: canvas.radial([`${glow}ee`, [0.6, `${glow}55`], `${glow}11`], [0.5, 0.62], 0.62) });
  canvas.path(`M7.5 16L16 7.5H94L102.5 16V40L7.5 62Z`, { fill: canvas.linear(['#ffffff2e', '#ffffff08']) });
  canvas.path(shape(8), { stroke: `${rim[1]}66`, strokeWidth: 1 });
  const [near, middle, far] = [9.5, size / 2, size - 9.5];
  // The amount is written in the lower right corner.
  const places = [
    [near, near],
    [near, far],
    [far, near],
    [near, middle],
    [middle, near],
    [far, middle],
    [middle, far],
  ] as const;
  for (const [x, y] of places.slice(0, gems)) {
    const gem = `M${x} ${y - 7}L${x + 7} ${y}L${x} ${y + 7}L${x - 7} ${y}Z`;
    canvas.path(gem, { fill: canvas.linear(['#ffffff', rim[1], rim[2]]), stroke: ink, strokeWidth: 1.4 });
  }
  return canvas.drawing;
}

/** Header background in a quality colour. */
export function band({ rim, glow, ground }: Quality): Drawing {
  const [width, height] = [240, 130];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: ground });
  canvas.rect(0, 0, width, height, {
    fill: canvas.between([0, 0], [width, height], [`${glow}dd`, [0.6, `${glow}33`], `${glow}00`]),
  });
  canvas.rect(0, height - 3, width, 3, { fill: canvas.between([0, 0], [width, 0], [rim[0], rim[1], `${rim[1]}00`]) });
  return canvas.drawing;
}

/** The lit background of a portrait. */
export function portraitGround(tone: Tone, side: number): Drawing {
  const canvas = new Canvas(side, side);
  const [, , color, deep] = tones[tone];
  canvas.rect(0, 0, side, side, { fill: canvas.linear(['#2a3848', ink]) });
  canvas.rect(0, 0, side, side, {
    fill: canvas.radial([`${color}dd`, [0.55, `${deep}99`], `${deep}00`], [0.62, 0.36], 0.75),
  });
  const rays = [18, 40, 62, 84].map((x) => `M${x} -5L${x + 14} -5L${x - 46} 105H${x - 66}Z`).join('');
  return canvas.path(rays, { fill: '#ffffff', opacity: 0.07 }).drawing;
}

/** An emblem as a portrait, for speakers that have no model. */
export function portrait(name: string, tone: Tone, side = 100): Drawing {
  const canvas = new Canvas(side, side).place(portraitGround(tone, side), 0, 0);
  const color = tones[tone][2];
  canvas.path(outline(name), {
    fill: color,
    opacity: 0.7,
    filter: canvas.blur(5),
    transform: `translate(${side * 0.08} ${side * 0.1}) scale(${(side * 0.84) / 512})`,
  });
  return canvas.place(icon(name, tone, 140), side * 0.03, side * 0.07, side * 0.94).drawing;
}

/** A skill icon: an emblem in a round lens. */
export function skill(name: string, tone: Tone, side = 96): Drawing {
  const canvas = new Canvas(side, side);
  const middle = side / 2;
  const [light, , color, deep] = tones[tone];
  canvas.circle(middle, middle, middle - 1, { fill: ink });
  canvas.circle(middle, middle, middle - 2.5, { fill: canvas.linear([light!, color!, deep!], 60) });
  canvas.circle(middle, middle, middle - 6, { fill: ink });
  canvas.circle(middle, middle, middle - 7, {
    fill: canvas.radial([color!, [0.75, deep!], ink], [0.42, 0.32], 0.75),
  });
  canvas.ellipse(middle, side * 0.26, side * 0.33, side * 0.15, { fill: canvas.linear(['#ffffff66', '#ffffff00']) });
  const sign = icon(name, 'silver', 120);
  return canvas.place(sign, side * 0.17, side * 0.17, side * 0.66).drawing;
}
