/*
 * Paints a room in one-point perspective. The helpers share one canvas and add their shapes from
 * the farthest layer to the nearest, so the door comes first and the light with its dark edges
 * last; another order would change what covers what. The door, floor and light are centred on the
 * vanishing point, and the racks are drawn towards it.
 */
import { Canvas, cut, type Drawing, type Point, polygon } from './Canvas';
import { ink } from './colors';
import { randomOf } from './random';

/** Drawn at half its display size, since it is only a backdrop for the hero. */
const width = 480;
const height = 853;
/**
 * The vanishing point. Its x must stay at half the width, because the racks are mirrored about the
 * middle after they have been projected.
 */
const horizon: Point = [width / 2, 372];
/** The y at which the far wall meets the floor. */
const floor = 505;

/**
 * Moves a point towards the vanishing point: a share of 0 leaves it in place and 1 reaches the
 * point. For x = -150 and a share of 0.27 the result is -150 + 390 * 0.27 = -44.7, just off the
 * canvas.
 */
const toward = ([x, y]: Point, share: number): Point => [x + (horizon[0] - x) * share, y + (horizon[1] - y) * share];

/** A hangar in which heroes are armed: racks on both sides, light from above, an empty middle. */
export function armoury(): Drawing {
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#070c14', '#15263a', '#1d3650', '#0b1420']) });
  farDoor(canvas);
  racks(canvas);
  ground(canvas);
  light(canvas);
  return canvas.drawing;
}

/** A gate of slanted plates with a glowing seam. */
function farDoor(canvas: Canvas): void {
  // Leaves 118 free on both sides, which matches the far corners of the floor in `ground`.
  const [left, top, wide] = [118, 120, width - 236];
  canvas.rect(left, top, wide, floor - top, { fill: canvas.linear(['#0e1d2d', '#203d57', '#172e44']) });
  for (let row = 0; row < 7; row++) {
    const y = top + 18 + row * 54;
    for (const side of [-1, 1]) {
      // Turns a distance from the middle into an x on the current side, so one list of corners
      // gives both mirrored plates.
      const at = (x: number): number => horizon[0] + side * x;
      const plate = polygon([
        [at(7), y],
        [at(wide / 2 - 6), y - 14],
        [at(wide / 2 - 6), y + 30],
        [at(7), y + 44],
      ]);
      canvas.path(plate, { fill: canvas.linear(['#274761', '#15293c']), stroke: '#0a131e', strokeWidth: 2 });
    }
  }
  canvas.rect(horizon[0] - 3, top, 6, floor - top, { fill: '#7fd6ff', filter: canvas.blur(7) });
  canvas.rect(horizon[0] - 1.2, top, 2.4, floor - top, { fill: '#d9f4ff' });
  // The hero's head is in front of this plate, so it stays empty: parts of a sign would look like horns.
  canvas.path(cut(horizon[0] - 46, 236, 92, 92, 26), { fill: '#0f2032', stroke: '#6f9cc0', strokeWidth: 3 });
}

/** Lit shelves that run into the depth, with dark shapes on them. */
function racks(canvas: Canvas): void {
  const random = randomOf(29);
  for (const side of [0, 1]) {
    const mirrored = ([x, y]: Point): Point => [side ? width - x : x, y];
    // `level` is a height on the rack, from 0 at the top to 1 at the bottom, measured before the
    // perspective shrinks it. `share` is the depth.
    const across = (level: number, share: number): Point => mirrored(toward([-150, -160 + level * 1060], share));
    for (let bay = 0; bay < 4; bay++) {
      // Bays start 0.1 apart but are 0.092 deep, which leaves a narrow gap between them. The last
      // ends at 0.662, or x = 108, just short of the door at 118.
      const [near, far] = [0.27 + bay * 0.1, 0.362 + bay * 0.1];
      for (let shelf = 0; shelf < 5; shelf++) {
        const [upper, lower] = [0.12 + shelf * 0.16, 0.265 + shelf * 0.16];
        const corners = [across(upper, near), across(upper, far), across(lower, far), across(lower, near)];
        canvas.path(polygon(corners), {
          fill: canvas.linear(['#35240f', [0.5, '#16202c'], '#0a1119']),
          stroke: '#3f5a74',
          strokeWidth: 1.4,
        });
        const strip = [
          across(upper, near),
          across(upper, far),
          across(upper + 0.012, far),
          across(upper + 0.012, near),
        ];
        // Drawn twice: a blurred strip for the glow, then a sharp one on top as the lamp itself.
        canvas.path(polygon(strip), { fill: '#ffb347', filter: canvas.blur(4), opacity: 0.75 });
        canvas.path(polygon(strip), { fill: '#ffe2ad' });
        for (let thing = 0; thing < 3; thing++) {
          // The last thing starts at 0.72 of the bay and is 0.014 deep, so it still ends before
          // `far`.
          const at = near + (far - near) * (0.18 + thing * 0.27);
          const tall = random(0.05, 0.1);
          const shape = [
            across(lower - tall, at),
            across(lower - tall, at + 0.014),
            across(lower - 0.006, at + 0.014),
            across(lower - 0.006, at),
          ];
          canvas.path(polygon(shape), { fill: '#060a10', stroke: '#7a5a2e', strokeWidth: 0.8 });
        }
      }
    }
  }
}

function ground(canvas: Canvas): void {
  const area = polygon([
    [118, floor],
    [width - 118, floor],
    [width + 190, height],
    [-190, height],
  ]);
  canvas.path(area, { fill: canvas.between([0, floor], [0, height], ['#2b4f6d', [0.3, '#132437'], '#060b12']) });
  const seams: string[] = [];
  for (let column = -6; column <= 6; column++) {
    // A thin wedge, 1 wide at the wall and 3 at the lower edge. The spacing grows from 26 to 120,
    // so the seams fan out towards the viewer.
    seams.push(`M${horizon[0] + column * 26} ${floor}h1L${horizon[0] + column * 120 + 2} ${height}h-3Z`);
  }
  for (let row = 1; row < 7; row++) {
    // The power crowds the rows near the wall: the first lies about 10 below it, the second 36 and
    // the sixth 264.
    const y = floor + (height - floor) * (row / 7) ** 1.8;
    seams.push(`M0 ${y}H${width}V${y + 1 + row * 0.3}H0Z`);
  }
  // As a single path, the seams are filled once where they cross; separate shapes at this opacity
  // would be darker there. Rows and columns both run clockwise, so their crossings don't cancel
  // out under the default fill rule.
  canvas.path(seams.join(''), { fill: ink, opacity: 0.6 });
}

function light(canvas: Canvas): void {
  const cone = polygon([
    [horizon[0] - 46, -10],
    [horizon[0] + 46, -10],
    [horizon[0] + 180, 600],
    [horizon[0] - 180, 600],
  ]);
  canvas.path(cone, { fill: canvas.linear(['#d5f1ff88', '#8fd3ff22', '#8fd3ff00']), filter: canvas.blur(16) });
  canvas.ellipse(horizon[0], 560, 200, 52, { fill: canvas.radial(['#aee4ff77', '#aee4ff00']), blend: 'screen' });
  // Clear up to 40% of the radius, then darker towards the corners, which keeps the middle bright.
  const corners = canvas.radial([[0.4, '#00000000'], '#000000cc'], [0.5, 0.44], 0.7);
  canvas.rect(0, 0, width, height, { fill: corners });
  canvas.rect(0, 0, width, 190, { fill: canvas.linear(['#04080ee6', '#04080e00']) });
  canvas.rect(0, height - 330, width, 330, { fill: canvas.linear(['#04080e00', [0.5, '#04080ecc'], '#04080ef2']) });
}
