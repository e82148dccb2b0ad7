/*
 * Paints back to front: a blurred cone of light, three stacked discs, then a thin rim and a glow
 * that share the top disc's centre at y 434.
 */
import { Canvas, type Drawing } from './Canvas';
import { gleam, ink } from './colors';

/** A lit stand for whoever is presented, with the light that falls on it. */
export function podium(): Drawing {
  const [width, height] = [500, 500];
  const canvas = new Canvas(width, height);
  const light = canvas.linear([`${gleam}00`, [0.5, `${gleam}22`], `${gleam}66`]);
  canvas.path('M170 0H330L450 440H50Z', { fill: light, filter: canvas.blur(14) });
  for (const [y, radius, color] of [
    [452, 210, ink],
    [440, 206, '#6a3a0c'],
    [434, 196, '#2a1a0c'],
  ] as const) {
    // The height is a fifth of the width, so radius 210 gives 42 and the discs look tilted.
    canvas.ellipse(250, y, radius, radius * 0.2, { fill: color });
  }
  canvas.ellipse(250, 434, 176, 34, { stroke: gleam, strokeWidth: 3, filter: canvas.blur(1) });
  return canvas.ellipse(250, 434, 150, 28, { fill: canvas.radial([`${gleam}88`, `${gleam}00`]) }).drawing;
}
