/*
 * Turns icon outlines into finished pictures with relief. A name is looked up as SVG path data,
 * and the path is then painted several times on one canvas, from the shadow at the bottom to the
 * lit body on top, in the colours of a tone. The plated version takes such a finished picture and
 * places it on nested hexagons in the same tone.
 */
import { createRequire } from 'node:module';
import { Canvas, type Drawing, type Point, polygon } from './Canvas';
import { ink } from './colors';
import { helix } from './helix';

interface IconSet {
  icons: Record<string, { body: string }>;
}

const { icons }: IconSet = createRequire(import.meta.url)('@iconify-json/game-icons/icons.json');

/** Gradient colours of each icon material, from the lit top down. */
export const tones = {
  gold: ['#fff7d1', '#ffd65e', '#f5a01f', '#b85e08'],
  silver: ['#ffffff', '#d9e6f2', '#a3b9cd', '#62788f'],
  steel: ['#e6f1fb', '#9db4ca', '#627b94', '#34485c'],
  bronze: ['#ffe5c4', '#e0a066', '#b06a34', '#6a3714'],
  red: ['#ffe3d6', '#ff8465', '#e53d31', '#8f1519'],
  orange: ['#fff0cf', '#ffb55a', '#f57d1f', '#a3400a'],
  green: ['#f0ffd9', '#a2f06a', '#45bf3a', '#14702a'],
  blue: ['#e6faff', '#82d9ff', '#2f98f0', '#114f9e'],
  cyan: ['#eaffff', '#86f3f7', '#28bfd2', '#0b6480'],
  purple: ['#f7e8ff', '#cf9bff', '#8a4df0', '#46189a'],
  pink: ['#fff0f8', '#ffa6d4', '#f0559c', '#94185a'],
  dark: ['#a9b8c7', '#5c6c7d', '#34414f', '#1a232d'],
} satisfies Record<string, readonly [string, string, string, string]>;

export type Tone = keyof typeof tones;

/** Maps picture names to an icon of the icon set and a tone. */
export type Signs = Record<string, readonly [sign: string, tone: Tone]>;

/** Icons of our own. */
const drawn: Record<string, string> = { helix };

/** Returns the SVG path of an icon, in a 512 × 512 box. */
export function outline(name: string): string {
  if (drawn[name]) return drawn[name];
  const body = icons[name]?.body;
  if (!body) throw new Error(`there is no icon "${name}"`);
  // An icon may consist of several paths; their data is joined into one. The space before `d` in
  // the pattern keeps attributes such as `id` from matching.
  return [...body.matchAll(/ d="([^"]+)"/g)].map(([, path]) => path).join('');
}

/** Draws an icon from the set as a solid object, with a dark outline, a body in the tone and lit top edges. */
export function icon(name: string, tone: Tone, size = 90): Drawing {
  const canvas = new Canvas(size, size);
  const path = outline(name);
  // The icon takes 86% of the picture. At size 90 that is 77.4 pixels, a scale of about 0.151,
  // with 6.3 free on the left and 5.4 above, which leaves 7.2 below for the shadow.
  const scale = (size * 0.86) / 512;
  const transform = `translate(${size * 0.07} ${size * 0.06}) scale(${scale})`;
  // Strokes are scaled along with the path, so the width is divided by the scale first: 2.4 pixels
  // become about 15.9 units at size 90.
  const line = 2.4 / scale;
  canvas.path(path, {
    fill: '#000000',
    opacity: 0.5,
    filter: canvas.blur(size * 0.022),
    transform: `translate(0 ${size * 0.03}) ${transform}`,
  });
  canvas.path(path, { fill: ink, stroke: ink, strokeWidth: line * 1.5, transform });
  // The blurred alpha serves as a height map, so the distant light catches on the rounded edges.
  // The result is cut to the shape and 85% of it is added to the colours.
  const shine = canvas.filter(
    `<feGaussianBlur in="SourceAlpha" stdDeviation="${size * 0.011}" result="round"/>
     <feSpecularLighting in="round" surfaceScale="${size * 0.045}" specularConstant="1.1" specularExponent="16" lighting-color="#ffffff" result="light">
       <feDistantLight azimuth="245" elevation="42"/>
     </feSpecularLighting>
     <feComposite in="light" in2="SourceAlpha" operator="in" result="edge"/>
     <feComposite in="SourceGraphic" in2="edge" operator="arithmetic" k1="0" k2="1" k3="0.85" k4="0"/>`,
  );
  // The filter sits on a group without a transform, so its blur and height are measured in canvas
  // pixels and not in scaled icon units.
  canvas.group({ filter: shine }, () =>
    canvas.path(path, { fill: canvas.between([0, 20], [0, 500], tones[tone]), transform }),
  );
  return canvas.drawing;
}

const hexagon = (x: number, y: number, radius: number): string => {
  const points = Array.from({ length: 6 }, (_, i): Point => {
    // Starting at −90° puts the first corner straight above the centre; the others follow
    // clockwise in steps of 60°.
    const angle = (Math.PI / 3) * i - Math.PI / 2;
    return [x + Math.cos(angle) * radius, y + Math.sin(angle) * radius];
  });
  return polygon(points);
};

/** A feature's entry icon on a hexagonal plate of dark steel. */
export function emblem(name: string, tone: Tone, size = 96): Drawing {
  const canvas = new Canvas(size, size);
  const middle = size / 2;
  const radius = size * 0.475;
  const [light, , color, deep] = tones[tone];
  canvas.path(hexagon(middle, middle, radius), {
    fill: ink,
    filter: canvas.shadow(0, size * 0.02, size * 0.02, '#000000', 0.7),
  });
  canvas.path(hexagon(middle, middle, radius - 1.5), { fill: canvas.linear([light!, color!, deep!]) });
  canvas.path(hexagon(middle, middle, radius - 4), { fill: ink });
  canvas.path(hexagon(middle, middle, radius - 5), { fill: canvas.linear(['#42566c', '#1f2c3a', '#121b26']) });
  // The alpha is appended as two hex digits, so tones have to be written as six-digit colours.
  const glow = canvas.radial([`${color}aa`, `${color}00`], [0.5, 0.62], 0.55);
  canvas.path(hexagon(middle, middle, radius - 5), { fill: glow });
  canvas.place(icon(name, tone, 120), size * 0.19, size * 0.18, size * 0.62);
  return canvas.drawing;
}
