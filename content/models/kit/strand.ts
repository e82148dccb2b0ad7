import type { Paint } from './Paints';
import { ball, box, Solid } from './Solid';

interface StrandPlan {
  readonly steps: number;
  /** Rotation per step in radians. `rise` is the height per step in metres. */
  readonly twist: number;
  readonly rise: number;
  readonly radius: number;
  readonly ball: number;
  /** More facets make the balls rounder. */
  readonly facets?: number;
  readonly paints: readonly [one: Paint, other: Paint, rung: Paint];
}

/** A DNA double helix: two rows of balls with rungs between them. */
export function strand({
  steps,
  twist,
  rise,
  radius,
  ball: size,
  facets = 7,
  paints: [one, other, rung],
}: StrandPlan): Solid {
  const parts = Array.from({ length: steps }, (_, step) => {
    const angle = step * twist;
    const [x, y, z] = [Math.cos(angle) * radius, step * rise, Math.sin(angle) * radius];
    const balls = [ball(size, one, facets).move(x, y, z), ball(size, other, facets).move(-x, y, -z)];
    if (step % 2) return balls;
    const across = box(2 * radius - size, size * 0.4, size * 0.4, rung).turn(0, (-angle * 180) / Math.PI, 0);
    return [...balls, across.move(0, y, 0)];
  });
  return Solid.join(...parts.flat());
}
