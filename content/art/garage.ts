/*
 * Paints a workshop back to front on one canvas: back wall and floor, panels and grid, lamp light,
 * the stand, and last a vignette that darkens the corners. The helpers return nothing; they draw
 * on the canvas passed to them, so the order of calls decides what covers what. The lower variant
 * draws the full scene anew and squeezes it.
 */
import { Canvas, type Drawing, polygon } from './Canvas';
import { gleam, ink } from './colors';
import { outline } from './icons';

const [width, height] = [680, 560];
const horizon = 300;
const light = '#5fd8ff';

/** A workshop at night, with ceiling lamps and a lit display stand. */
export function garage(): Drawing {
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, horizon, { fill: canvas.linear(['#0b1420', '#16283a', '#1f3a4f']) });
  canvas.rect(0, horizon, width, height - horizon, { fill: canvas.linear(['#16222f', '#22313f', '#0d151e']) });
  wall(canvas);
  floor(canvas);
  // Each cone widens from 92 at the lamp to 300 at 90 below the horizon, so light also falls on
  // the floor. The stand is painted later and stays in front of it.
  for (const x of [150, 340, 530]) {
    canvas.path(`M${x - 46} 8H${x + 46}L${x + 150} ${horizon + 90}H${x - 150}Z`, {
      fill: canvas.linear([`${light}55`, `${light}00`]),
      filter: canvas.blur(10),
      blend: 'screen',
    });
    canvas.rect(x - 50, 1, 100, 8, { fill: '#eafcff', radius: 3, filter: canvas.shadow(0, 0, 8, light) });
  }
  stand(canvas);
  canvas.rect(0, 0, width, height, {
    fill: canvas.radial(['#00000000', [0.6, '#00000000'], `${ink}cc`], [0.5, 0.5], 0.75),
  });
  return canvas.drawing;
}

/** The same workshop for a lower stage. */
export function lowGarage(): Drawing {
  const canvas = new Canvas(width, 440);
  // Only the height shrinks, by 440 / 560 or about 0.79, so nothing is cropped but round shapes
  // become flatter.
  canvas.group({ transform: `scale(1 ${440 / height})` }, () => canvas.place(garage(), 0, 0));
  return canvas.drawing;
}

/** Panels, and tools that hang between them. */
function wall(canvas: Canvas): void {
  for (let i = 0; i < 6; i++) {
    // Six panels of 104 with gaps of 8 leave 8 at each side: the last runs from 568 to 672.
    const x = 8 + i * 112;
    canvas.rect(x, 46, 104, horizon - 60, { fill: '#0c1825', opacity: 0.55, stroke: '#3a5870', strokeWidth: 1 });
    canvas.rect(x + 8, horizon - 34, 88, 3, { fill: i % 2 ? gleam : light, opacity: 0.5 });
  }
  const tools = ['monkey-wrench', 'gears', 'tire-iron-cross', 'car-wheel', 'gear-hammer', 'turbine'];
  for (const [index, sign] of tools.entries()) {
    const transform = `translate(${30 + index * 112} 96) scale(0.12)`;
    canvas.path(outline(sign), { fill: '#9fc6dd', opacity: 0.2, transform });
  }
}

function floor(canvas: Canvas): void {
  for (let i = -9; i <= 9; i++) {
    canvas.path(`M${340 + i * 34} ${horizon}L${340 + i * 130} ${height}`, { stroke: '#4d6a80', opacity: 0.3 });
  }
  for (const y of [312, 332, 364, 412, 480]) canvas.path(`M0 ${y}H${width}`, { stroke: '#4d6a80', opacity: 0.28 });
  for (let i = 0; i < 17; i++) {
    const x = i * 42;
    const stripe = polygon([
      [x, height - 12],
      [x + 20, height - 12],
      [x + 8, height],
      [x - 12, height],
    ]);
    canvas.path(stripe, { fill: gleam, opacity: 0.6 });
  }
}

function stand(canvas: Canvas): void {
  const y = 440;
  canvas.ellipse(340, y + 16, 272, 66, { fill: ink, opacity: 0.7, filter: canvas.blur(6) });
  // The lower disc shows 10 below the upper one (508 against 498) and so forms the stand's edge.
  canvas.ellipse(340, y + 8, 262, 60, { fill: canvas.linear(['#5d7488', '#1a2733']) });
  canvas.ellipse(340, y, 262, 58, { fill: canvas.linear(['#31475a', '#16222e']), stroke: light, strokeWidth: 2.5 });
  canvas.ellipse(340, y, 214, 45, { stroke: `${light}`, strokeWidth: 1.2, opacity: 0.6 });
  canvas.ellipse(340, y, 190, 38, { fill: canvas.radial([`${light}88`, `${light}00`]) });
}
