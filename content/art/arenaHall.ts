/*
 * Paints the hall from back to front on one canvas: a background gradient, six rows of spectators,
 * a dark floor, the ring with its glow, and three beams of light. Later shapes cover earlier ones,
 * so the order of the calls is the depth of the picture.
 */
import { Canvas, type Drawing } from './Canvas';
import { ink } from './colors';
import { randomOf } from './random';

/** The floor of the arena under its lights, with the crowd around it. */
export function arenaHall(): Drawing {
  const [width, height] = [680, 640];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, {
    fill: canvas.linear(['#0a1018', [0.45, '#1a2c42'], [0.62, '#25405f'], '#0b121b']),
  });
  const pick = randomOf(17);
  for (let row = 0; row < 6; row++) {
    // Rows go down the picture while heads and gaps grow, so the nearer rows are larger and
    // overlap the ones behind them.
    const y = 186 + row * 32;
    const step = 26 + row * 4;
    for (let x = -10; x < width + 20; x += step) {
      const size = 9 + row * 1.6;
      // Zero in the middle and -22.5 at x = 0, so the rows curve upwards at both sides.
      const bend = ((x - width / 2) / width) ** 2 * -90;
      const fill = ['#1c2a3a', '#223449', '#2b3f57'][Math.floor(pick(0, 3))]!;
      canvas.circle(x + pick(-4, 4), y + bend, size, { fill, opacity: 0.9 });
      canvas.ellipse(x, y + bend + size * 2, size * 1.6, size * 1.5, { fill, opacity: 0.9 });
    }
  }
  // Fades in from clear to opaque over the first 14%, about 39 units, which hides the lower edge
  // of the crowd without a hard line.
  canvas.rect(0, 360, width, height - 360, { fill: canvas.linear(['#0b121b00', [0.14, '#0b121b'], ink]) });
  for (const [rx, ry, color] of [
    [330, 96, '#33465a'],
    [318, 90, '#101923'],
    [250, 70, '#2b3f57'],
    [242, 66, '#0d151f'],
  ] as const) {
    canvas.ellipse(width / 2, 500, rx, ry, { fill: color });
  }
  canvas.ellipse(width / 2, 500, 284, 80, {
    stroke: '#2f98f0',
    strokeWidth: 3,
    opacity: 0.8,
    filter: canvas.blur(1.5),
  });
  canvas.ellipse(width / 2, 500, 200, 54, { fill: canvas.radial(['#82d9ffaa', [0.5, '#2f98f044'], '#2f98f000']) });
  for (const [from, to] of [
    [60, 250],
    [width - 60, width - 250],
    [width / 2, width / 2],
  ] as const) {
    const light = canvas.linear(['#cfeaff55', [0.6, '#7fc4ff1c'], '#7fc4ff00']);
    // Widens from 28 at the top to 180 at y = 500.
    canvas.path(`M${from - 14} 0H${from + 14}L${to + 90} 500H${to - 90}Z`, {
      fill: light,
      filter: canvas.blur(9),
      blend: 'screen',
    });
  }
  return canvas.drawing;
}
