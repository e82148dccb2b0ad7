/*
 * Paints a honeycomb of light between towers, with lit ground in front of it. Layers go from back
 * to front: sky, towers, glow, cells, ground. The cells fill an ellipse and fade towards its rim,
 * while `pick` varies their fill.
 */
import { Canvas, type Drawing, type Point, polygon } from './Canvas';
import { ink } from './colors';
import { randomOf } from './random';

/**
 * Radius of a cell's place in the grid. Cells are drawn 3 smaller, which leaves the dark joints
 * between them.
 */
const cell = 40;

const hexagon = (x: number, y: number, radius: number): string =>
  polygon(
    Array.from({ length: 6 }, (_, i): Point => {
      // Starting at -90 degrees stands the hexagon on a point, which the spacing of the grid
      // relies on.
      const angle = (Math.PI / 3) * i - Math.PI / 2;
      return [x + Math.cos(angle) * radius, y + Math.sin(angle) * radius];
    }),
  );

/** A wall of glowing cells that closes a road. */
export function barrierWall(): Drawing {
  const [width, height] = [680, 620];
  const canvas = new Canvas(width, height);
  const pick = randomOf(41);
  canvas.rect(0, 0, width, height, {
    fill: canvas.linear(['#07101c', [0.5, '#0f2740'], [0.74, '#14385a'], '#0a1420']),
  });
  // The towers that hold the wall.
  for (const [x, w, top] of [
    [0, 84, 60],
    [596, 84, 60],
    [84, 40, 150],
    [556, 40, 150],
  ] as const) {
    canvas.rect(x, top, w, 440, { fill: canvas.linear(['#1b2b3c', '#0d1722']) });
    canvas.rect(x + w / 2 - 3, top + 20, 6, 380, { fill: '#5fe3ff', opacity: 0.55, filter: canvas.blur(2) });
  }
  canvas.ellipse(340, 300, 330, 270, { fill: canvas.radial(['#56dcff66', [0.6, '#2f98f02e'], '#2f98f000']) });
  for (let row = 0; row < 11; row++) {
    for (let column = 0; column < 11; column++) {
      // Hexagons on a point are √3 radii wide, about 69.3 here, and their rows are 1.5 radii, or
      // 60, apart. Odd rows move half a cell to the right to interlock.
      const x = column * cell * Math.sqrt(3) + (row % 2 ? (cell * Math.sqrt(3)) / 2 : 0) - 10;
      const y = row * cell * 1.5 + 6;
      // Distance in ellipse terms: 0 at (340, 270) and 1 on the rim. Strength falls from 1 in the
      // middle to about 0.21 at the cutoff of 1.05, so it never gets negative.
      const distance = Math.hypot((x - 340) / 330, (y - 270) / 290);
      if (distance > 1.05) continue;
      const strength = 1 - distance * 0.75;
      canvas.path(hexagon(x, y, cell - 3), {
        fill: pick(0, 1) > 0.8 ? '#7ff0ff' : '#2f98f0',
        opacity: 0.14 * strength,
      });
      canvas.path(hexagon(x, y, cell - 3), { stroke: '#8ff2ff', strokeWidth: 1.8, opacity: 0.6 * strength });
    }
  }
  // The ground must follow the cells and towers, since it hides their lower ends: the towers reach
  // down to 500 and 590, the ground starts at 470.
  canvas.rect(0, 470, width, 150, { fill: canvas.linear(['#0d1722', ink]) });
  canvas.rect(0, 466, width, 6, { fill: '#8ff2ff', opacity: 0.8, filter: canvas.blur(3) });
  canvas.ellipse(340, 530, 250, 52, { fill: canvas.radial(['#82e9ff88', [0.6, '#2f98f033'], '#2f98f000']) });
  for (const [rx, ry] of [
    [214, 44],
    [170, 34],
  ] as const) {
    canvas.ellipse(340, 530, rx, ry, { stroke: '#5fe3ff', strokeWidth: 2, opacity: 0.6 });
  }
  return canvas.drawing;
}
