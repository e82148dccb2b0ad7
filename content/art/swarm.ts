import { Canvas, type Drawing, polygon } from './Canvas';
import { ink } from './colors';
import { outline } from './icons';
import { randomOf } from './random';

const [width, height] = [680, 230];

/** From the back of the mine to the front. */
const rows = [
  { y: 92, size: 46, step: 44, fill: '#5b2a1c', signs: ['scarab-beetle', 'maggot', 'flying-beetle'] },
  { y: 112, size: 72, step: 70, fill: '#371611', signs: ['wolf-head', 'scarab-beetle', 'spider-alt'] },
  { y: 134, size: 106, step: 104, fill: '#190a0b', signs: ['scarab-beetle', 'wolf-howl', 'centipede', 'beetle-shell'] },
] as const;

/** Monsters that pour out of a glowing mine. */
export function swarm(): Drawing {
  const canvas = new Canvas(width, height);
  const random = randomOf(11);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#180d18', '#4a1a1c', '#8a3313']) });
  canvas.ellipse(width / 2, 96, 250, 84, {
    fill: canvas.radial(['#ffe2a0', [0.3, '#ff9a3c'], '#ff6a1e00']),
    blend: 'screen',
  });
  for (const { y, size, step, fill, signs } of rows) {
    for (let x = -size / 2, i = 0; x < width; x += step, i++) {
      const place = `translate(${x} ${y + random(0, 12) - size * 0.15}) scale(${size / 512})`;
      canvas.path(outline(signs[i % signs.length]!), { fill, transform: place });
    }
    canvas.rect(0, y + size * 0.62, width, height, { fill });
  }
  for (let i = 0; i < 46; i++) {
    const [x, y, size] = [random(0, width), random(20, 190), random(0.8, 2.8)];
    canvas.ellipse(x, y, size, size, { fill: '#ffc76a', opacity: random(0.35, 0.95) });
  }
  for (const side of [0, 1]) {
    const edge = [0, 40, 70, 104, 150, 190, 230].map((y) => [random(14, 70), y] as const);
    const rock = polygon([[0, 0], ...edge, [0, height]].map(([x = 0, y = 0]) => [side ? width - x : x, y]));
    canvas.path(rock, { fill: canvas.linear(['#1a1420', ink]), stroke: '#6b3a2c', strokeWidth: 1.5 });
  }
  return canvas.drawing;
}
