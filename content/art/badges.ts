/*
 * Composes entry icons from an emblem's outline and a tone. `badge` stacks ever smaller copies of
 * one gem outline, each covering all but the rim of the last, then adds rays, the emblem and a
 * gloss on top. Measurements are given for a size of 96 and scaled by `unit`, or taken as shares
 * of `size`, so the proportions hold at other sizes.
 */
import { Canvas, type Drawing, type Point, polygon } from './Canvas';
import { ink } from './colors';
import { outline, type Tone, tones } from './icons';

/** A six-sided outline with rounded corners, standing on a point. */
function gem(x: number, y: number, radius: number, round: number): string {
  // The first corner is at -90 degrees, which is the top because y grows downwards.
  const corners = Array.from({ length: 6 }, (_, i): Point => {
    const angle = (Math.PI / 3) * i - Math.PI / 2;
    return [x + Math.cos(angle) * radius, y + Math.sin(angle) * radius];
  });
  // The sides of a regular hexagon are as long as its radius, so this share of a side measures
  // exactly `round`. Keep it below one half, or the curves of neighbouring corners would overlap.
  const share = round / radius;
  const toward = ([ax, ay]: Point, [bx, by]: Point): Point => [ax + (bx - ax) * share, ay + (by - ay) * share];
  const parts = corners.map((corner, i) => {
    // Adding 5 modulo 6 steps back to the previous corner without a negative index. The curve
    // starts before the corner, bends towards it and ends after it.
    const from = toward(corner, corners[(i + 5) % 6]!);
    const to = toward(corner, corners[(i + 1) % 6]!);
    return `${i ? 'L' : 'M'}${from.join(' ')}Q${corner.join(' ')} ${to.join(' ')}`;
  });
  return `${parts.join('')}Z`;
}

/** A feature's entry icon: a light metal emblem on a glowing gem in a steel setting. */
export function badge(sign: string, tone: Tone, size = 96): Drawing {
  const canvas = new Canvas(size, size);
  const unit = size / 96;
  const middle = size / 2;
  const [light, bright, color, deep] = tones[tone];
  // A larger inset also rounds the corners less. At size 96, an inset of 7.2 gives a radius of
  // 38.8 and a rounding of 6.12.
  const shape = (inset: number) => gem(middle, middle - unit, (46 - inset) * unit, (9 - inset * 0.4) * unit);

  canvas.path(shape(0), { fill: ink, filter: canvas.shadow(0, 2 * unit, 2 * unit, '#000000', 0.75) });
  canvas.path(shape(1.4), { fill: canvas.linear(['#ffffff', '#b9c9da', '#5f7489', '#2c3a49'], 70) });
  canvas.path(shape(4.4), { fill: ink });
  canvas.path(shape(5.4), { fill: canvas.linear([light, color, deep], 80) });
  canvas.path(shape(7.2), { fill: canvas.radial([bright, [0.38, color], [0.95, deep], deep], [0.5, 0.36], 0.66) });

  canvas.group({ clip: canvas.clip(shape(7.2)) }, () => {
    // Twelve wedges, 30 degrees apart and 0.2 radians wide. They reach 60 units out, past the gem,
    // and the clip trims them.
    const rays = Array.from({ length: 12 }, (_, i) => {
      const [a, b] = [(Math.PI / 6) * i, (Math.PI / 6) * i + 0.2];
      const far = 60 * unit;
      return `M${middle} ${middle}L${middle + Math.cos(a) * far} ${middle + Math.sin(a) * far}L${middle + Math.cos(b) * far} ${middle + Math.sin(b) * far}Z`;
    });
    canvas.path(rays.join(''), { fill: '#ffffff', opacity: 0.13 });
    canvas.ellipse(middle, size * 1.02, size * 0.42, size * 0.26, {
      fill: canvas.radial([`${light}cc`, `${bright}00`]),
      blend: 'screen',
    });
  });

  // Outlines use a grid of 512. At size 96 the scale is 57.6 / 512 = 0.1125.
  const scale = (size * 0.6) / 512;
  const transform = `translate(${size * 0.2} ${size * 0.19}) scale(${scale})`;
  const path = outline(sign);
  canvas.path(path, {
    fill: '#000000',
    opacity: 0.55,
    filter: canvas.blur(1.6 * unit),
    transform: `translate(0 ${2.4 * unit}) ${transform}`,
  });
  // The transform shrinks the stroke as well, so its width is divided by `scale` to come out as 3
  // units. The face drawn next covers the inner half.
  canvas.path(path, { fill: deep, stroke: `${ink}cc`, strokeWidth: (3 * unit) / scale, transform });
  canvas.path(path, { fill: canvas.between([0, 30], [0, 490], ['#ffffff', '#ffffff', light, bright]), transform });

  const gloss = polygon([
    [0, 0],
    [size, 0],
    [size, size * 0.3],
    [0, size * 0.46],
  ]);
  // The gloss comes after the emblem so that it shines over both emblem and gem.
  canvas.group({ clip: canvas.clip(shape(7.2)) }, () =>
    canvas.path(gloss, { fill: canvas.linear(['#ffffff55', '#ffffff12']) }),
  );
  return canvas.path(shape(7.6), { stroke: canvas.linear(['#ffffffaa', '#ffffff00']), strokeWidth: unit }).drawing;
}
