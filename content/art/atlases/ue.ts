/*
 * Produces two square pictures from light effects. Both are built around (100, 100), the middle of
 * their canvas, so that they don't wobble when rotated.
 */
import { Canvas, type Drawing } from '../Canvas';
import { beam, circlePath, glows, spot } from '../effects/light';

/** Pictures that the interface rotates around their centre. */

/** A ring of tick marks that indicates activity. */
function gear(): Drawing {
  const canvas = new Canvas(200, 200);
  beam(canvas, circlePath(100, 100, 78), 1.6, glows.gold, 0.7);
  for (let i = 0; i < 16; i++) {
    const angle = (i / 16) * Math.PI * 2;
    const [x, y] = [Math.cos(angle), Math.sin(angle)];
    beam(canvas, `M${100 + x * 84} ${100 + y * 84}L${100 + x * 92} ${100 + y * 92}`, 3, glows.gold, 0.8);
  }
  // Two opposite quarter arcs, from top to right and from bottom to left, break up the even ring
  // and make its rotation visible.
  beam(canvas, 'M100 32A68 68 0 0 1 168 100', 4, glows.gold);
  beam(canvas, 'M100 168A68 68 0 0 1 32 100', 4, glows.gold);
  return canvas.drawing;
}

/** A radar beam with its trail. */
function radar(): Drawing {
  const canvas = new Canvas(200, 200);
  const steps = 28;
  for (let i = 0; i < steps; i++) {
    // The trail spans about 112.5 degrees in 28 wedges. Each is 1.1 steps wide, so neighbours
    // overlap and leave no gaps. Negative angles run anticlockwise from the beam, which puts the
    // trail behind a clockwise turn.
    const [from, to] = [-i / steps, -(i + 1.1) / steps].map((share) => (share * Math.PI) / 1.6);
    const [x1, y1, x2, y2] = [Math.cos(from!), Math.sin(from!), Math.cos(to!), Math.sin(to!)].map(
      (way) => 100 + way * 92,
    );
    const path = `M100 100L${x1} ${y1}L${x2} ${y2}Z`;
    // Squaring makes the trail fade quickly at first: 0.5 at the beam, 0.125 halfway.
    canvas.path(path, { fill: glows.green.color, opacity: 0.5 * (1 - i / steps) ** 2 });
  }
  beam(canvas, 'M100 100H192', 2.4, glows.green);
  spot(canvas, 100, 100, 12, glows.green);
  return canvas.drawing;
}

export default { gear: gear(), radar: radar() };
