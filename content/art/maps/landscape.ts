/*
 * Paints terrain, a road and scattered objects onto one canvas, back to front: ground facets row
 * by row, then the road, then objects sorted by y. Noise, the region and the distance to the road
 * decide height and water. Facets and objects ask the same `Ground`, so they agree on both. Height
 * only moves a point up the picture by that many units. One random source made from the seed
 * serves corner jitter, facet tints, object placement and the objects themselves.
 */
import { Canvas, type Drawing, type Point } from '../Canvas';
import { randomOf } from '../random';
import { clamp, lit, mix, type Rgb, rgb, smooth } from './light';
import { hills } from './noise';
import { face, type Place } from './solids';
import type { Thing } from './things';

export interface Region {
  /** Ground colours from the valleys up to the peaks. */
  readonly ground: readonly string[];
  readonly road: string;
  readonly water: string;
  /** How much of the region is under water. `relief` is the height of its hills. */
  readonly flood: number;
  readonly relief: number;
  /** Objects scattered over the region, each with its share. */
  readonly things: readonly (readonly [thing: Thing, share: number])[];
}

export interface Landscape {
  readonly width: number;
  readonly height: number;
  readonly seed: number;
  /**
   * Runs many times per facet, and `drawFacet` calls it detached from its object, so it must not
   * rely on `this`.
   */
  readonly regionAt: (x: number, y: number) => Region;
  /** The road's corners. */
  readonly route: readonly Point[];
  readonly roadWidth?: number;
  /** Returns true where nothing may be placed, because a label goes there. */
  readonly isTaken?: (x: number, y: number) => boolean;
  /** Size of the ground facets. `spacing` is the distance between objects. */
  readonly grain?: number;
  readonly spacing?: number;
}

/** Draws a landscape from above, in the low-poly style of the 3D scenes. */
export function landscape(land: Landscape): Drawing {
  const { width, height, seed, route, grain = 30, spacing = 62 } = land;
  const canvas = new Canvas(width, height);
  const random = randomOf(seed);
  const ground = new Ground(land);

  const columns = Math.ceil(width / grain) + 2;
  // Heights lift points up the picture, so spare rows below the bottom edge keep it covered.
  const rows = Math.ceil(height / grain) + 5;
  const corners = Array.from({ length: rows + 1 }, (_, row) =>
    Array.from({ length: columns + 1 }, (_, column) => {
      const shift = () => random(-0.32, 0.32) * grain;
      return ground.pointAt((column - 1 + (row % 2) / 2) * grain + shift(), (row - 1) * grain + shift());
    }),
  );
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const [a, b] = [corners[row]![column]!, corners[row]![column + 1]!];
      const [c, d] = [corners[row + 1]![column + 1]!, corners[row + 1]![column]!];
      // Odd rows sit half a facet to the right, so the diagonal flips to stay the short one. Both
      // splits list corners in the same turning direction, which `lightOn` needs for an upward
      // normal.
      const halves = row % 2 ? [[a, b, c] as const, [a, c, d] as const] : [[a, b, d] as const, [b, c, d] as const];
      for (const half of halves) ground.drawFacet(canvas, half, random(-0.05, 0.05));
    }
  }
  // The route is drawn unlifted, which fits because `heightAt` is 0 within 30 of it.
  ground.drawRoad(canvas, route);

  const places: Place[] = [];
  // Rows continue below the picture because objects standing there can still reach into it.
  for (let y = 0; y < height + 60; y += spacing * 0.72) {
    for (let x = -20; x < width + 40; x += spacing) {
      places.push({ x: x + random(-0.45, 0.45) * spacing, y: y + random(-0.3, 0.3) * spacing });
    }
  }
  for (const { x, y } of places.sort((a, b) => a.y - b.y)) {
    const thing = choose(land.regionAt(x, y), random(0, 1));
    // Noise below 0.3 always leaves a clearing and noise above 0.62 never does; between them
    // chance decides, which frays the edges.
    const isClearing = random(0.3, 0.62) > hills(x, y, 210, seed + 77);
    if (!thing || isClearing || ground.isWater(x, y) || ground.isAtRoad(x, y) || land.isTaken?.(x, y)) continue;
    thing(canvas, { x, y: y - ground.heightAt(x, y) }, random);
  }
  return canvas.drawing;
}

/**
 * Walks the running sum of shares. With shares 0.24 and 0.16, a dice of 0.35 passes 0.24 and stops
 * at 0.40, the second thing. A dice beyond the total gives undefined, so shares adding up to 0.8
 * leave a fifth of the places empty.
 */
function choose({ things }: Region, dice: number): Thing | undefined {
  let sum = 0;
  return things.find(([, share]) => {
    sum += share;
    return dice < sum;
  })?.[0];
}

interface Corner extends Place {
  readonly z: number;
}

const SAND: Rgb = [206, 188, 142];
const around: readonly Point[] = [
  [0, 0],
  [45, 20],
  [-45, -20],
  [20, -45],
  [-20, 45],
  [70, -50],
  [-70, 50],
];

class Ground {
  constructor(private readonly land: Landscape) {}

  /** Returns the terrain height, which flattens along the road and at shores. */
  heightAt(x: number, y: number): number {
    const { relief } = this.land.regionAt(x, y);
    // Both factors are 0 at the road and on water, so these stay level. Noise of 0.5 with relief
    // 60 gives about 20, halved to 10 at 80 from the road.
    const flat = smooth(30, 130, this.distanceToRoad(x, y)) * smooth(0, 0.1, this.dryness(x, y));
    return hills(x, y, 260, this.land.seed) ** 1.6 * relief * flat;
  }

  isWater(x: number, y: number): boolean {
    return this.dryness(x, y) < 0;
  }

  /** Negative values are water: the lower, the deeper. */
  private dryness(x: number, y: number): number {
    // The road raises dryness by up to 0.5: with noise 0.4 and flood 0.66, -0.26 turns into 0.24
    // and the ground is dry.
    const nearRoad = 1 - smooth(40, 170, this.distanceToRoad(x, y));
    return hills(x, y, 330, this.land.seed + 50) + nearRoad * 0.5 - this.land.regionAt(x, y).flood;
  }

  /** Also true where a tall object would hide the road behind it. */
  isAtRoad(x: number, y: number): boolean {
    return this.distanceToRoad(x, y) < 52 || this.distanceToRoad(x, y - 55) < 36;
  }

  private distanceToRoad(x: number, y: number): number {
    const { route } = this.land;
    // Stays infinite for a route of fewer than two points, which then neither flattens nor dries
    // the ground.
    let least = Number.POSITIVE_INFINITY;
    for (let i = 1; i < route.length; i++) least = Math.min(least, distance([x, y], route[i - 1]!, route[i]!));
    return least;
  }

  pointAt(x: number, y: number): Corner {
    return { x, y, z: this.heightAt(x, y) };
  }

  drawFacet(canvas: Canvas, corners: readonly [Corner, Corner, Corner], tint: number): void {
    const [a, b, c] = corners;
    const [x, y] = [(a.x + b.x + c.x) / 3, (a.y + b.y + c.y) / 3];
    const { seed, regionAt } = this.land;
    const region = regionAt(x, y);
    const points = corners.map(({ x, y, z }): Point => [x, y - z]);
    if (this.isWater(x, y)) {
      // Size and seed must match the noise in `dryness`. The range runs downwards: with flood
      // 0.34, noise 0.26 is half deep, and 0.18 or less shows the full water colour.
      const depth = smooth(region.flood, region.flood - 0.16, hills(x, y, 330, seed + 50));
      face(
        canvas,
        points,
        lit(mix(mix(rgb(region.water), [190, 235, 245], 0.35), rgb(region.water), depth), 0.98 + tint * 1.6),
      );
      return;
    }
    // Sand is strongest at the waterline, at 55 percent, and gone at a dryness of 0.045.
    const shore = smooth(0.045, 0, this.dryness(x, y)) * 0.55;
    face(canvas, points, lit(mix(this.groundAt(x, y), SAND, shore), Math.max(0.7, lightOn(a, b, c)) + tint));
  }

  /** Returns the ground colour, blended where two regions meet. */
  private groundAt(x: number, y: number): Rgb {
    // Stretches the middle of the noise over the whole palette: about 0.17 gives the first colour,
    // 0.83 the last.
    const share = clamp(hills(x, y, 170, this.land.seed + 9) * 1.5 - 0.25);
    const colors = around.map(([right, down]) => {
      const { ground } = this.land.regionAt(x + right, y + down);
      return along(ground.map(rgb), share);
    });
    // The shrinking weights 1/2, 1/3 and so on up to 1/7 give the samples equal parts in the
    // average.
    return colors.reduce((mixed, color, i) => mix(mixed, color, 1 / (i + 1)));
  }

  drawRoad(canvas: Canvas, route: readonly Point[]): void {
    if (route.length < 2) return;
    const [middle] = [route[Math.floor(route.length / 2)]!];
    const color = rgb(this.land.regionAt(...middle).road);
    const path = `M${route.map(([x, y]) => `${x} ${y}`).join('L')}`;
    const { roadWidth = 30 } = this.land;
    // The widest stroke reaches 0.6 of `roadWidth` to each side, so widths above 50 would leave
    // the level strip.
    canvas.path(path, { stroke: lit(color, 0.55), strokeWidth: roadWidth * 1.2, opacity: 0.5 });
    canvas.path(path, { stroke: lit(color, 0.92), strokeWidth: roadWidth });
    canvas.path(path, { stroke: lit(color, 1.12), strokeWidth: roadWidth * 0.55, opacity: 0.6 });
  }
}

function along(colors: readonly Rgb[], share: number): Rgb {
  const at = share * (colors.length - 1);
  // Stops at the last pair, so a share of 1 ends exactly on the last colour. Needs at least two
  // colours.
  const first = Math.min(colors.length - 2, Math.floor(at));
  return mix(colors[first]!, colors[first + 1]!, at - first);
}

/** Returns the brightness of a triangle, with the sun at the upper left. */
function lightOn(a: Corner, b: Corner, c: Corner): number {
  const [ux, uy, uz] = [b.x - a.x, b.y - a.y, b.z - a.z];
  const [vx, vy, vz] = [c.x - a.x, c.y - a.y, c.z - a.z];
  // The cross product gives the facet's normal. Level ground yields exactly 1, a 45 degree slope
  // rising to the right about 1.23, and one falling to the right about 0.18.
  const [x, y, z] = [uy * vz - uz * vy, uz * vx - ux * vz, ux * vy - uy * vx];
  return (-0.55 * x - 0.4 * y + 0.74 * z) / (Math.hypot(x, y, z) || 1) / 0.74;
}

function distance([x, y]: Point, [ax, ay]: Point, [bx, by]: Point): number {
  const [dx, dy] = [bx - ax, by - ay];
  // The clamp keeps the nearest point on the segment: from (13, 4) to the line (0, 0)-(10, 0) it
  // is the end, 5 away. A segment of no length counts as its start point.
  const at = clamp(((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy || 1));
  return Math.hypot(x - ax - dx * at, y - ay - dy * at);
}
