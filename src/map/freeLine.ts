import type { Point } from '#src/battle/rules/facing';
import { isWalkable, type WalkGrid } from './MapFile';

/** True when the straight line between the centres of two cells crosses only cells that can be walked on. */
export function hasFreeLine(grid: WalkGrid, from: Point, to: Point): boolean {
  const dx = to.x - from.x;
  const dy = to.y - from.y;
  const slope = dy / dx;
  const offset = from.y + 0.5 - slope * (from.x + 0.5);
  if (Math.abs(dx) > Math.abs(dy)) {
    return between(from.x, to.x).every((x) => isFreeCrossing(grid, x, dy === 0 ? from.y + 0.5 : slope * x + offset));
  }
  return between(from.y, to.y).every((y) => isFreeCrossing(grid, dx === 0 ? from.x + 0.5 : (y - offset) / slope, y));
}

/** Returns the grid lines between two cells. */
function between(a: number, b: number): number[] {
  const first = Math.min(a, b) + 1;
  return Array.from({ length: Math.abs(a - b) }, (_, i) => first + i);
}

/** Checks the cells that meet at a point on a grid line: two, or four at a corner. */
function isFreeCrossing(grid: WalkGrid, x: number, y: number): boolean {
  const columns = Number.isInteger(x) ? [x - 1, x] : [Math.floor(x)];
  const rows = Number.isInteger(y) ? [y - 1, y] : [Math.floor(y)];
  return columns.every((column) => rows.every((row) => isWalkable(grid, column, row)));
}
