/*
 * Paints a wide dark panel with red veins spreading to the right from a ringed spot near its left
 * end. Whatever lies inside the frame is clipped to its cut corners, because many veins run past
 * the edges.
 */
import { Canvas, cut, type Drawing } from './Canvas';
import { ink } from './colors';
import { randomOf } from './random';

const [width, height] = [680, 236];
const light = '#ff4a3a';

/** Veins that run out from the place of a bloodline's sign. */
export function bloodHall(): Drawing {
  const canvas = new Canvas(width, height);
  const frame = cut(0, 0, width, height, 18);
  canvas.path(frame, { fill: canvas.linear(['#2a0a0e', '#1a0a10', '#0c0a12'], 20), stroke: ink, strokeWidth: 3 });
  const [x, y] = [119, 119];
  canvas.group({ clip: canvas.clip(frame) }, () => {
    canvas.circle(x, y, 190, { fill: canvas.radial([`${light}88`, [0.5, `${light}2a`], `${light}00`]) });
    const random = randomOf(21);
    // Angles stay within 0.9 radians of straight right. The nine points of a vein lie 70 to 566
    // from the spot, with the height halved to suit the flat panel and up to 14 of swing to bend
    // the line.
    for (let i = 0; i < 26; i++) {
      const angle = random(-0.9, 0.9);
      const steps = Array.from({ length: 9 }, (_, step) => {
        const far = 70 + step * 62;
        const swing = random(-14, 14);
        return `${Math.round(x + Math.cos(angle) * far)} ${Math.round(y + Math.sin(angle) * far * 0.5 + swing)}`;
      });
      const path = `M${steps.join('L')}`;
      const strokeWidth = random(0.8, 3);
      // A faint line three times as wide goes under each vein as its glow.
      canvas.path(path, { stroke: light, strokeWidth: strokeWidth * 3, opacity: 0.07 });
      canvas.path(path, { stroke: canvas.fading(light, 0.2, 'aa'), strokeWidth, opacity: random(0.25, 0.7) });
    }
    for (const radius of [92, 104]) canvas.circle(x, y, radius, { stroke: '#ffb0a0', strokeWidth: 1.5, opacity: 0.5 });
    // Drawn last to dim the veins increasingly towards the right; left of 220 they keep their full
    // strength.
    canvas.rect(220, 0, 460, height, { fill: canvas.between([220, 0], [680, 0], ['#0c0a1200', '#0c0a12cc']) });
  });
  return canvas.drawing;
}
