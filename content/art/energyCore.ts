/*
 * Draws the reactor board and exports the places of its sockets, so that the picture and its users
 * share the same coordinates. The backdrop with its signs and specks is clipped to the frame, then
 * come the ellipse, the lines from the sockets and finally the glow and rings, which cover the
 * ends of the lines in the middle.
 */
import { Canvas, cut, type Drawing } from './Canvas';
import { ink } from './colors';
import { outline } from './icons';
import { randomOf } from './random';

const [width, height] = [680, 540];
const [x, y] = [340, 270];
/** Radii of the ellipse on which the sockets lie. */
const way = { x: 256, y: 204 };
const colors = { fire: '#ff8a34', ice: '#4cc6ff', fused: '#b98aff' };

/** Positions of the nine outer sockets: fire above, ice below. */
export const holePlaces: readonly (readonly [x: number, y: number])[] = Array.from({ length: 9 }, (_, i) => {
  // Starts at 170 degrees and goes on in steps of 40. As y grows downwards, angles from 180 to 360
  // lie above the centre: socket 0 is at (88, 305), socket 7 at (340, 474), straight below.
  const angle = ((170 + i * 40) * Math.PI) / 180;
  return [Math.round(x + way.x * Math.cos(angle)), Math.round(y + way.y * Math.sin(angle))];
});
export const corePlace = [x, y] as const;

/** A reactor between fire and ice, with lines from every socket to the fused stone in the middle. */
export function energyCore(): Drawing {
  const canvas = new Canvas(width, height);
  const frame = cut(0, 0, width, height, 18);
  canvas.path(frame, {
    fill: canvas.linear(['#1d0f0c', '#120d12', '#0a1420', '#0a1c2c']),
    stroke: ink,
    strokeWidth: 3,
  });
  // The glows are wider than the frame, so without the clip they would spill over its cut corners.
  canvas.group({ clip: canvas.clip(frame) }, () => {
    canvas.ellipse(x, 20, 380, 250, { fill: canvas.radial([`${colors.fire}66`, `${colors.fire}00`]) });
    canvas.ellipse(x, height, 380, 230, { fill: canvas.radial([`${colors.ice}66`, `${colors.ice}00`]) });
    const signs = [
      { sign: 'flame', color: colors.fire, top: 8 },
      { sign: 'snowflake-1', color: colors.ice, top: 396 },
    ];
    for (const { sign, color, top } of signs) {
      for (const left of [14, 536]) {
        const transform = `translate(${left} ${top}) scale(0.25)`;
        canvas.path(outline(sign), { fill: color, opacity: 0.1, transform });
      }
    }
    const random = randomOf(12);
    for (let i = 0; i < 60; i++) {
      // Drawn before x because its half of the picture decides the colour. The order of the
      // `random` calls fixes the pattern.
      const top = random(8, height - 8);
      const color = top < y ? colors.fire : colors.ice;
      canvas.circle(random(10, width - 10), top, random(0.8, 2.6), { fill: color, opacity: random(0.2, 0.7) });
    }
  });
  canvas.ellipse(x, y, way.x, way.y, { stroke: '#c9d6e4', strokeWidth: 1.5, opacity: 0.35 });
  canvas.ellipse(x, y, way.x, way.y, { stroke: colors.fused, strokeWidth: 10, opacity: 0.1 });
  holePlaces.forEach(([toX, toY], i) => {
    // Sockets 6 to 8, at 50, 90 and 130 degrees, are the ice ones. Changing the angles above means
    // checking this split.
    const color = i < 6 ? colors.fire : colors.ice;
    const line = `M${toX} ${toY}L${x} ${y}`;
    canvas.path(line, { stroke: color, strokeWidth: 9, opacity: 0.3, filter: canvas.blur(4) });
    canvas.path(line, { stroke: canvas.between([toX, toY], [x, y], [color, colors.fused]), strokeWidth: 2.5 });
  });
  canvas.circle(x, y, 118, {
    fill: canvas.radial([`${colors.fused}aa`, [0.6, `${colors.fused}33`], `${colors.fused}00`]),
  });
  for (const [radius, strokeWidth, opacity] of [
    [86, 2, 0.8],
    [94, 7, 0.22],
    [106, 1, 0.5],
  ] as const) {
    canvas.circle(x, y, radius, { stroke: colors.fused, strokeWidth, opacity });
  }
  return canvas.drawing;
}
