/*
 * Turns solids into flat polygons, with no depth buffer behind them. Base outlines from `ring` or
 * `block` go to `prism`, which adds a raised copy, paints the sides that face the viewer and puts
 * the roof over them. Bases must run clockwise on screen, because the sign of a side's area
 * decides whether it shows. Later shapes cover earlier ones, so callers paint from back to front.
 */
import { type Canvas, type Point, polygon } from '../Canvas';
import { clamp, hex, lit, mix, type Rgb } from './light';

/** A position on the ground plane. Height (`z`) goes straight up in the picture. */
export interface Place {
  readonly x: number;
  readonly y: number;
  readonly z?: number;
}

export interface Prism extends Place {
  /** Corners relative to the centre, clockwise. */
  readonly base: readonly Point[];
  readonly height: number;
  readonly color: Rgb;
  /** Size of the top relative to the base. */
  readonly taper?: number;
  readonly roof?: Rgb;
  /** Rows and columns of windows on each side. */
  readonly windows?: { readonly rows: number; readonly columns: number; readonly color: Rgb; readonly lit?: number };
}

/**
 * Squashes the circle to 0.72 in y for the view from above. With y pointing down, a growing angle
 * runs clockwise, as `prism` needs.
 */
export function ring(sides: number, radius: number, turn = 0): Point[] {
  return Array.from({ length: sides }, (_, i) => {
    const angle = ((i + 0.5) / sides) * 2 * Math.PI + turn;
    return [Math.cos(angle) * radius, Math.sin(angle) * radius * 0.72];
  });
}

/** A rectangle, turned a little so that two of its sides show. */
export function block(width: number, depth: number, turn = 0.5): Point[] {
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
  const corners: Point[] = [
    [-width / 2, -depth / 2],
    [width / 2, -depth / 2],
    [width / 2, depth / 2],
    [-width / 2, depth / 2],
  ];
  // Turning comes before squashing, so the foreshortening stays vertical in the picture whatever
  // the turn.
  return corners.map(([x, y]) => [x * cos - y * sin, (x * sin + y * cos) * 0.72]);
}

const round = ([x, y]: Point): Point => [Math.round(x * 10) / 10, Math.round(y * 10) / 10];

/**
 * The stroke in the fill's own colour hides hairline gaps between neighbouring faces.
 */
export function face(canvas: Canvas, points: readonly Point[], fill: string): void {
  canvas.path(polygon(points.map(round)), { fill, stroke: fill, strokeWidth: 0.7 });
}

/** Draws a prism as seen from the front and above. */
export function prism(canvas: Canvas, solid: Prism): void {
  const { x, y, z = 0, base, height, color, taper = 1, roof = color, windows } = solid;
  const low = base.map(([dx, dy]): Point => [x + dx, y + dy - z]);
  const high = base.map(([dx, dy]): Point => [x + dx * taper, y + dy * taper - z - height]);
  low.forEach((a, i) => {
    const next = (i + 1) % low.length;
    const [b, c, d] = [low[next]!, high[next]!, high[i]!];
    const side = [a, b, c, d];
    // Sides at the back run counterclockwise and sum below zero. A front edge from (10, 10) to
    // (-10, 10) with its top at y 0 gives 400 and is drawn.
    if (area(side) <= 0) return;
    const length = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
    // Goes from -1 on a left side to 1 on a right side, so upright walls get light 0.92 on the
    // left, 0.62 in front and 0.32 on the right.
    const facing = (b[1] - a[1]) / length;
    const light = 0.62 - 0.3 * facing + 0.35 * clamp(1 - taper);
    face(canvas, side, lit(color, light));
    if (windows) drawWindows(canvas, [a, b, c, d], windows, light);
  });
  if (taper > 0.05) face(canvas, high, lit(roof, 1.06));
}

function area(points: readonly Point[]): number {
  return points.reduce((sum, [x, y], i) => {
    const [nextX, nextY] = points[(i + 1) % points.length]!;
    return sum + x * nextY - nextX * y;
  }, 0);
}

function drawWindows(
  canvas: Canvas,
  [a, b, c, d]: readonly [Point, Point, Point, Point],
  { rows, columns, color, lit: share = 0.6 }: NonNullable<Prism['windows']>,
  light: number,
): void {
  // Interpolates along the bottom and top edges first, then between them, so windows lean with a
  // tapered side.
  const at = (right: number, up: number): Point => {
    const along = (from: Point, to: Point, part: number): Point => [
      from[0] + (to[0] - from[0]) * part,
      from[1] + (to[1] - from[1]) * part,
    ];
    return along(along(a, b, right), along(d, c, right), up);
  };
  const dark: Rgb = [24, 32, 52];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const [left, bottom] = [(column + 0.22) / columns, (row + 0.3) / rows];
      const [right, top] = [(column + 0.78) / columns, (row + 0.8) / rows];
      // Depends on position and not on a random draw, so windows use up no random numbers. A share
      // of 0.6 lights remainders 0 to 5.
      const isLit = ((a[0] * 7 + row * 13 + column * 29 + a[1] * 3) | 0) % 10 < share * 10;
      const glass = isLit ? hex(mix(dark, color, 0.55 + light * 0.4)) : hex(dark);
      canvas.path(polygon([at(left, bottom), at(right, bottom), at(right, top), at(left, top)].map(round)), {
        fill: glass,
      });
    }
  }
}

/** Draws the soft shadow that an object casts to its right. */
export function shade(canvas: Canvas, { x, y }: Place, radius: number, strength = 0.34): void {
  // The strength must give two hex digits, so it has to be at least about 0.061. The default 0.34
  // becomes 87, written 57.
  const fill = canvas.radial([`#0a1024${Math.round(strength * 255).toString(16)}`, '#0a102400']);
  canvas.ellipse(x + radius * 0.45, y + radius * 0.12, radius * 1.35, radius * 0.8, { fill });
}
