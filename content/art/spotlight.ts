/*
 * Draws one blurred trapezoid, 160 wide at the top and 400 at the bottom, whose glow strengthens
 * downwards.
 */
import { Canvas, type Drawing } from './Canvas';
import { gleam } from './colors';

/** A spotlight beam from above. */
export function spotlight(): Drawing {
  const canvas = new Canvas(500, 500);
  const fill = canvas.linear([`${gleam}00`, [0.5, `${gleam}22`], `${gleam}55`]);
  return canvas.path('M170 0H330L450 470H50Z', { fill, filter: canvas.blur(16) }).drawing;
}
