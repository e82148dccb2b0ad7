/*
 * Draws a short ripple as nine small frames, keyed 00 to 08. A ring grows quickly and slows down
 * while its glow, its core and six short sparks fade with it. In the last frame everything has
 * faded out completely.
 */
import { Canvas, type Drawing } from '../Canvas';

const frames = 9;

/** A ripple of light where the screen was touched. */
function ripple(at: number): Drawing {
  const canvas = new Canvas(120, 120);
  const share = at / (frames - 1);
  // Grows from 10 to 52, fast at first: halfway through it is already about 44, which leaves room
  // for the stroke within the 120 canvas.
  const radius = 10 + 42 * (1 - (1 - share) ** 2.4);
  const fade = (1 - share) ** 1.2;
  canvas.circle(60, 60, radius, {
    stroke: '#ffc861',
    strokeWidth: 9 * fade + 1,
    opacity: fade * 0.8,
    filter: canvas.blur(4),
  });
  canvas.circle(60, 60, radius, { stroke: '#fff3cf', strokeWidth: 3.4 * fade + 0.4, opacity: fade });
  const core = canvas.radial(['#ffffff', [0.3, '#ffe2a0'], [1, '#ffb02e00']]);
  canvas.circle(60, 60, 26 * (1 - share * 0.5), { fill: core, opacity: fade ** 2 });
  for (let spark = 0; spark < 6; spark++) {
    const angle = (spark / 6) * 2 * Math.PI + 0.4;
    const [x, y] = [Math.cos(angle), Math.sin(angle)];
    // The sparks begin just inside the ring and shorten as they fade, so they seem to be pushed
    // out by it.
    const [from, to] = [radius * 0.86, radius * 0.86 + 9 * fade];
    const path = `M${60 + x * from} ${60 + y * from}L${60 + x * to} ${60 + y * to}`;
    canvas.path(path, { stroke: '#fff0c4', strokeWidth: 2.4 * fade, opacity: fade });
  }
  return canvas.drawing;
}

export const click = () =>
  Object.fromEntries(Array.from({ length: frames }, (_, at) => [String(at).padStart(2, '0'), ripple(at)]));
