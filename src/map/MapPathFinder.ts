import type { Point } from '#src/battle/rules/facing';
import { hasFreeLine } from './freeLine';
import { isWalkable, type MapData, toCell } from './MapFile';
import { type PathNode, PathSearch } from './PathSearch';

/** Finds a path between two client positions on one map. */
export class MapPathFinder {
  constructor(readonly mapData: MapData) {}

  /** Returns the points after the start, or undefined if there is no path or the start is the goal. */
  onFindPath(from: Point, to: Point): Point[] | undefined {
    if (from.x === to.x && from.y === to.y) return undefined;
    const cells = this.findCells(toCell(from), toCell(to));
    if (!cells) return undefined;
    const points = this.floyd(cells).map(({ x, y }) => ({ x: -x, y }));
    const last = points.at(-1);
    if (last && Math.abs(last.x - to.x) < 1 && Math.abs(last.y - to.y) < 1) points[points.length - 1] = { ...to };
    return points;
  }

  isCanReachByIndex(x: number, y: number): boolean {
    return isWalkable(this.mapData.data, x, y);
  }

  /** Searches from both ends at once until the two meet. */
  private findCells(start: Point, goal: Point): Point[] | undefined {
    const ahead = new PathSearch(this.mapData.data, start, goal);
    const back = new PathSearch(this.mapData.data, goal, start);
    while (ahead.open.size > 0 || back.open.size > 0) {
      if (!ahead.expandNext() || !back.expandNext()) return undefined;
      const meeting = back.findMeeting(ahead);
      if (meeting) return [...chainOf(meeting[1].parentPoint).reverse(), ...chainOf(meeting[0])];
    }
    return undefined;
  }

  /** Smooths the path by dropping unnecessary points, and drops the start. */
  private floyd(cells: Point[]): Point[] {
    const path = cells.filter((cell, i) => !isOnStraightRun(cells[i - 1], cell, cells[i + 1]));
    for (let i = path.length - 1; i > 1; i--) {
      const earliest = path.findIndex((cell, j) => j <= i - 2 && hasFreeLine(this.mapData.data, cell, path[i]!));
      if (earliest < 0) continue;
      path.splice(earliest + 1, i - earliest - 1);
      i = earliest + 1;
    }
    return path.slice(1);
  }
}

/** Returns the cells from a node back to the start of its search. */
function chainOf(node: PathNode | undefined): Point[] {
  const cells: Point[] = [];
  for (let at = node; at; at = at.parentPoint) cells.push(at);
  return cells;
}

function isOnStraightRun(before: Point | undefined, cell: Point, after: Point | undefined): boolean {
  if (!before || !after) return false;
  return cell.x - before.x === after.x - cell.x && cell.y - before.y === after.y - cell.y;
}
