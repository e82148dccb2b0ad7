/*
 * Draws a turning double helix as 24 still pictures, one per frame number, and returns them keyed
 * by that number. Nearness to the viewer sets the paint order, size and opacity of the lights.
 */
import { Canvas, type Drawing } from '../Canvas';

const frames = 24;

/** A helix seen from the side, turning: two strands of lights that pass before and behind each other. */
function turn(at: number): Drawing {
  const [width, height, count] = [220, 120, 11];
  const canvas = new Canvas(width, height);
  const soft = canvas.blur(5);
  // Frame 24 would equal frame 0, so the numbers stop at 23 and the loop has no doubled picture.
  const phase = (at / frames) * Math.PI * 2;
  const lights = Array.from({ length: count * 2 }, (_, i) => {
    const step = Math.floor(i / 2);
    const angle = phase + step * 0.56 + (i % 2) * Math.PI;
    const taper = Math.sin(((step + 0.9) / (count + 0.8)) * Math.PI);
    const color = i % 2 ? '#ffbe4d' : '#52d0ff';
    return { x: 20 + step * 18, y: 60 + Math.sin(angle) * 38 * taper, depth: Math.cos(angle), color };
  });
  // Pairs are neighbours only until the sort below reorders the array in place, so the links are
  // drawn first.
  for (let i = 0; i < lights.length; i += 2) {
    const [a, b] = [lights[i]!, lights[i + 1]!];
    canvas.path(`M${a.x} ${a.y}L${b.x} ${b.y}`, { stroke: '#a9d8ff', strokeWidth: 1.6, opacity: 0.35 });
  }
  for (const { x, y, depth, color } of lights.sort((a, b) => a.depth - b.depth)) {
    const near = (depth + 1) / 2;
    const radius = 3 + near * 4;
    canvas.circle(x, y, radius * 1.7, { fill: color, opacity: 0.25 + near * 0.45, filter: soft });
    canvas.circle(x, y, radius, {
      fill: canvas.radial(['#ffffff', color], [0.4, 0.35], 0.7),
      opacity: 0.5 + near * 0.5,
    });
  }
  return canvas.drawing;
}

export const loading = () =>
  Object.fromEntries(Array.from({ length: frames }, (_, at) => [String(at).padStart(2, '0'), turn(at)]));
