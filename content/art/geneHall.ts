/*
 * Paints a tall dark hall with a glowing centre. Two faint helices stand at x 50 and 430, and the
 * corner shade goes on last so that it dims them too.
 */
import { Canvas, type Drawing } from './Canvas';

/** Drawn at half its display size. */
const [width, height] = [480, 853];
const middle = width / 2;
const light = '#58c8ff';

/** Dark backdrop with a glow, for the DNA strand. */
export function geneHall(): Drawing {
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#04070d', '#0b1a2a', '#10283c', '#0a1827', '#04070d']) });
  canvas.ellipse(middle, height / 2, 210, 420, {
    fill: canvas.radial([`${light}44`, [0.5, `${light}18`], `${light}00`]),
  });
  for (const side of [-1, 1]) strand(canvas, middle + side * 190, side);
  const corners = canvas.radial([[0.45, '#00000000'], '#000000aa'], [0.5, 0.5], 0.75);
  return canvas.rect(0, 0, width, height, { fill: corners }).drawing;
}

/** A blurred strand in the distance. */
function strand(canvas: Canvas, x: number, phase: number): void {
  // A turn of π flips the sign of the offset, so the two lines mirror each other around x and
  // cross where the sine is zero; the rungs shrink to nothing there.
  const at = (y: number, turn: number) => x + Math.sin(y / 46 + phase + turn) * 34;
  // Gives 72 steps, the last at y 852, just short of the bottom.
  const steps = Array.from({ length: Math.ceil(height / 12) }, (_, i) => i * 12);
  const rungs = steps.map((y) => `M${at(y, 0).toFixed(1)} ${y}L${at(y, Math.PI).toFixed(1)} ${y}`).join('');
  canvas.path(rungs, { stroke: light, strokeWidth: 1.5, opacity: 0.14 });
  for (const turn of [0, Math.PI]) {
    const line = steps.map((y, i) => `${i ? 'L' : 'M'}${at(y, turn).toFixed(1)} ${y}`).join('');
    canvas.path(line, { stroke: light, strokeWidth: 4, opacity: 0.2, filter: canvas.blur(2) });
  }
}
