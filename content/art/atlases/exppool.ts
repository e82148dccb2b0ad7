import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { randomOf } from '../random';

const [width, height] = [240, 440];
const light = '#58e0ff';

/** Outline of the tank's glass window. */
const window = cut(16, 20, 208, 400, 22);

/** The back of the tank: a dark hollow with marks for its level. */
function tank(): Drawing {
  const canvas = new Canvas(width, height);
  canvas.path(cut(1, 1, width - 2, height - 2, 30), { fill: ink });
  canvas.path(window, { fill: canvas.linear(['#0a1826', '#0f2a3c', '#081521']) });
  canvas.ellipse(120, 400, 110, 150, { fill: canvas.radial([`${light}33`, `${light}00`]) });
  return canvas.drawing;
}

/** The front of the tank: metal frame, marks and the shine on the glass. */
function glass(): Drawing {
  const canvas = new Canvas(width, height);
  const edge = `${cut(2, 2, width - 4, height - 4, 29)}${cut(16, 20, 208, 400, 22)}`;
  const ring = canvas.linear(['#d8e6f4', '#7c93ab', '#3b4d61', '#8ba2ba', '#2d3b4b'], 75);
  canvas.path(cut(8, 10, width - 16, height - 20, 26), { stroke: ink, strokeWidth: 19 });
  canvas.path(cut(8, 10, width - 16, height - 20, 26), { stroke: ring, strokeWidth: 14 });
  canvas.path(edge, { stroke: ink, strokeWidth: 1.5 });
  for (let i = 1; i < 10; i++) {
    const y = 411 - i * 38;
    canvas.rect(20, y, i % 5 ? 14 : 28, 3, { fill: '#dff6ff', opacity: i % 5 ? 0.5 : 0.9 });
  }
  canvas.path('M40 34H66V404H40Z', { fill: canvas.linear(['#ffffff44', '#ffffff0a', '#ffffff22']) });
  canvas.path('M76 34H84V404H76Z', { fill: '#ffffff', opacity: 0.1 });
  canvas.path('M196 60H206V380H196Z', { fill: '#ffffff', opacity: 0.12 });
  for (const y of [5, height - 15]) {
    canvas.rect(70, y, 100, 10, { fill: canvas.linear(['#ffe9a8', '#f29a25']), stroke: ink, strokeWidth: 1.5 });
  }
  return canvas.drawing;
}

/** The liquid. Its surface is the top edge of the picture. */
function liquid(): Drawing {
  const canvas = new Canvas(208, 400);
  canvas.rect(0, 0, 208, 400, { fill: canvas.linear(['#59e4ff', [0.12, '#1fa8e8'], [0.6, '#1763c4'], '#1a2f8f']) });
  canvas.ellipse(104, 60, 96, 120, { fill: canvas.radial(['#d6fbff88', '#59e4ff00']) });
  const random = randomOf(9);
  for (let i = 0; i < 46; i++) {
    const radius = random(1.5, 6);
    const place = [random(10, 198), random(20, 390)] as const;
    canvas.circle(...place, radius, { fill: '#d9fbff', opacity: random(0.08, 0.3) });
    canvas.circle(...place, radius, { stroke: '#eefdff', strokeWidth: 1, opacity: random(0.2, 0.55) });
  }
  return canvas.drawing;
}

/** Layers of the experience tank, back to front. */
export default { tank: tank(), liquid: liquid(), glass: glass() };
