/*
 * Maps each footprint effect's image path to a function that draws its preview. Nothing is drawn
 * until such a function is called, so building the map stays cheap however many effects there are.
 */
import { footprints } from '#content/features/wardrobe';
import { Canvas, type Drawing } from './Canvas';
import { icon, outline, tones } from './icons';

/** A wardrobe preview of a footprint effect: receding steps, each with an icon. */
function trail(sign: string, tone: keyof typeof tones): Drawing {
  const [width, height] = [222, 258];
  const canvas = new Canvas(width, height);
  const [light, , color] = tones[tone];
  canvas.circle(111, 128, 104, { fill: canvas.radial([`${color}66`, `${color}00`]) });
  const print = outline('footprint');
  for (const [x, y, turn, size, opacity] of [
    [34, 156, 24, 78, 1],
    [118, 104, 30, 64, 0.8],
    [104, 34, 24, 48, 0.5],
  ] as const) {
    // The operations apply from right to left: the outline is scaled first, then turned, then
    // moved. The pivot is therefore size / 2 in scaled units; for size 64 the scale is 0.125 and
    // the pivot (32, 32).
    const transform = `translate(${x} ${y}) rotate(${turn} ${size / 2} ${size / 2}) scale(${size / 512})`;
    canvas.path(print, { fill: canvas.linear([light!, color!]), opacity, transform });
  }
  return canvas.place(icon(sign, tone, 100), 118, 166, 88).drawing;
}

export const trails: Record<string, () => Drawing> = Object.fromEntries(
  footprints.map(({ art: [picture, sign, tone] }) => [`hero_pics/foot_${picture}.png`, () => trail(sign, tone)]),
);
