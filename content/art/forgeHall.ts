/*
 * Draws the backdrop of the forge and, as a separate picture, the round press that goes on top of
 * it. The hall is painted from back to front: wall colour, plates, furnace glow, a faint gear,
 * sparks and a shade that darkens the corners. The helpers paint onto the canvas they are given
 * and share the size, the glow's centre and its colour.
 */
import { Canvas, cut, type Drawing } from './Canvas';
import { ink } from './colors';
import { outline } from './icons';
import { randomOf } from './random';

/** Drawn at half its display size. */
const [width, height] = [480, 853];
/** Centre of the furnace's glow. */
const [x, y] = [240, 330];
const glow = '#ff9a3c';

/** A furnace wall with sparks that rise past it. */
export function forgeHall(): Drawing {
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#0a0d14', '#1c1c24', '#3a2318', '#1a1210', '#07080c']) });
  plates(canvas);
  canvas.circle(x, y, 235, { fill: canvas.radial([`${glow}99`, [0.45, `${glow}33`], `${glow}00`]) });
  gear(canvas);
  sparks(canvas);
  // Clear up to 0.35 of its radius and painted last, so it darkens the sparks and plates near the
  // edges too.
  const corners = canvas.radial([[0.35, '#00000000'], '#000000c8'], [0.5, 0.4], 0.7);
  return canvas.rect(0, 0, width, height, { fill: corners }).drawing;
}

/** Riveted walls. */
function plates(canvas: Canvas): void {
  const [wide, high] = [120, 96];
  for (let row = 0; row * high < height; row++) {
    // Starts at -1 because odd rows are shifted by 60, half a plate. Their first plate then begins
    // at -60 and covers the left edge.
    for (let column = -1; column * wide < width; column++) {
      const [left, top] = [column * wide + (row % 2) * 60, row * high];
      const fill = canvas.linear(['#2a2d36', '#16181f']);
      canvas.path(cut(left + 2, top + 2, wide - 4, high - 4, 10), { fill, stroke: ink, strokeWidth: 2, opacity: 0.55 });
      for (const [dx, dy] of [
        [14, 14],
        [wide - 14, 14],
        [14, high - 14],
        [wide - 14, high - 14],
      ] as const) {
        canvas.circle(left + dx, top + dy, 2.6, { fill: '#59606e', stroke: ink, strokeWidth: 1, opacity: 0.6 });
      }
    }
  }
}

function gear(canvas: Canvas): void {
  const scale = 0.78;
  // Puts the icon's point (256, 256) on the glow's centre: 240 - 256 × 0.78 gives an offset of
  // 40.32.
  const transform = `translate(${x - 256 * scale} ${y - 256 * scale}) scale(${scale})`;
  canvas.path(outline('gear-hammer'), { fill: '#ffb45c', opacity: 0.07, transform });
}

/** The round press that holds the selected item. Each page places it between its panels. */
export function forgePress(): Drawing {
  const side = 440;
  const canvas = new Canvas(side, side);
  const middle = side / 2;
  const ring = (radius: number, style: Parameters<Canvas['circle']>[3]) => canvas.circle(middle, middle, radius, style);
  ring(210, { fill: canvas.radial(['#2b1a10', [0.7, '#171218'], '#0d0f15']), stroke: ink, strokeWidth: 8 });
  ring(200, { stroke: canvas.linear(['#ffd79a', glow, '#7a3410']), strokeWidth: 8 });
  ring(184, { stroke: glow, strokeWidth: 12, opacity: 0.25, filter: canvas.blur(7) });
  ring(140, { stroke: '#ffcf8a', strokeWidth: 1.5, opacity: 0.5 });
  // 48 marks of 7.5 degrees make a full turn. Every fourth is long, which gives twelve long ones,
  // and they grow inwards from radius 174.
  for (let i = 0; i < 48; i++) {
    const turn = `rotate(${i * 7.5} ${middle} ${middle})`;
    const [long, fill] = i % 4 ? [8, '#c98a4c'] : [20, '#ffe0ae'];
    canvas.rect(middle - 1.5, middle - 174, 3, long, { fill, opacity: 0.8, transform: turn });
  }
  return ring(116, { fill: canvas.radial([`${glow}aa`, `${glow}00`]) }).drawing;
}

function sparks(canvas: Canvas): void {
  const random = randomOf(11);
  for (let i = 0; i < 90; i++) {
    // The fixed seed and the order of these calls decide the pattern, so the hall looks the same
    // each time.
    const [left, top, size] = [random(0, width), random(60, height), random(0.6, 2.2)];
    canvas.circle(left, top, size * 2.4, { fill: glow, opacity: 0.18 });
    canvas.circle(left, top, size, { fill: '#ffe6b8', opacity: random(0.35, 0.9) });
  }
}
