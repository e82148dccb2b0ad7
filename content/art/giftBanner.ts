import { Canvas, cut, type Drawing } from './Canvas';
import { icon, type Tone } from './icons';
import { modelPicture } from './rendered';

/** Positions and sizes of the objects in a full-height banner: one large and three small. */
const places = [
  [392, 26, 270],
  [346, 206, 100],
  [574, 204, 100],
  [596, 22, 72],
] as const;

/** Banner of a gift page, with space for text on the left. `shown` lists model names or icons. */
export function giftBanner(
  shown: readonly (string | readonly [sign: string, tone: Tone])[],
  light: string,
  height = 320,
): Drawing {
  const width = 680;
  const canvas = new Canvas(width, height);
  const shape = cut(1, 1, width - 2, height - 2, 18);
  canvas.path(shape, { fill: '#0d141e' });
  canvas.path(shape, { fill: canvas.between([0, 0], [width, height], [`${light}18`, `${light}44`, `${light}88`]) });
  canvas.group({ clip: canvas.clip(shape) }, () => {
    const beams = [330, 420, 510, 600, 690].map((x) => `M${x} -5H${x + 34}L${x - 150} 325H${x - 184}Z`).join('');
    canvas.path(beams, { fill: '#ffffff', opacity: 0.05 });
    canvas.circle(520, height / 2, 210, { fill: canvas.radial([`${light}dd`, `${light}00`]) });
    const zoom = height / 320;
    for (const [index, one] of shown.entries()) {
      const [x, y, side] = places[index]!;
      const picture = typeof one === 'string' ? modelPicture(one, [side, side], { yaw: -24 }) : icon(...one, side);
      canvas.place(picture, 620 + (x - 620) * zoom, y * zoom, side * zoom);
    }
  });
  return canvas.path(shape, { stroke: canvas.linear(['#ffffff99', light, '#1a2432']), strokeWidth: 2 }).drawing;
}
