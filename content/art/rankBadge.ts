/*
 * Turns a rank's order, counted from 0, into a badge: the order picks both the metal and the
 * number of chevrons, which are painted over three nested shields.
 */
import { Canvas, type Drawing, polygon } from './Canvas';
import { ink } from './colors';
import { type Tone, tones } from './icons';

const classes: readonly Tone[] = ['bronze', 'silver', 'gold'];
const SIZE = 64;

/**
 * Three classes of four ranks. Valid orders run from 0 to 11; 12 would index past `classes`.
 */
export const RANKS = 12;

/** A military rank: one to four chevrons on a shield, in the metal of its class. */
export function rankBadge(order: number, size = SIZE): Drawing {
  // Other sizes scale the standard badge, so the coordinates below can assume 64. The inner call
  // uses the default size and thus recurses only once.
  if (size !== SIZE) return new Canvas(size, size).place(rankBadge(order), 0, 0, size).drawing;
  const canvas = new Canvas(size, size);
  const [light, bright, color, deep] = tones[classes[Math.floor(order / 4)]!];
  const shield = (inset: number) =>
    polygon([
      [8 + inset, 6 + inset],
      [32, 2 + inset],
      [56 - inset, 6 + inset],
      [56 - inset, 40],
      [32, 61 - inset * 1.3],
      [8 + inset, 40],
    ]);
  canvas.path(shield(0), { fill: ink, filter: canvas.shadow(0, 1.5, 1.5, '#000000', 0.7) });
  canvas.path(shield(1.6), { fill: canvas.linear([light, bright, color, deep], 70) });
  canvas.path(shield(5), { fill: canvas.linear(['#2f4155', '#16202c']), stroke: ink, strokeWidth: 1.4 });
  // Order 5 gives class 1, silver, and 5 % 4 + 1 = 2 chevrons.
  const marks = (order % 4) + 1;
  // More chevrons start higher to keep the stack near the middle: one starts at 20.5, four at 10.
  const top = 24 - marks * 3.5;
  const chevrons = Array.from({ length: marks }, (_, i) => {
    const y = top + i * 7.5;
    return `M18 ${y + 6}L32 ${y - 3}L46 ${y + 6}V${y + 11.5}L32 ${y + 2.5}L18 ${y + 11.5}Z`;
  });
  canvas.path(chevrons.join(''), { fill: canvas.linear([light, bright, color]), stroke: ink, strokeWidth: 1.2 });
  return canvas.drawing;
}
