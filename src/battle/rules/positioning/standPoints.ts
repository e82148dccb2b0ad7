import { cloneDeep, sumBy } from 'es-toolkit';
import type { Point } from '../facing';
import { rowOf } from '../fightTables';

/** Positions for one side, taken from the end of each row. */
export interface StandRows {
  front: Point[];
  back: Point[];
}

/** Rows by side: 1 is the player's, 2 the enemy's. */
export type StandPoints = Record<1 | 2, StandRows>;

const DEFAULT_INTERVAL = 1.5;
/** Width in metres of the widest row that the camera of a fight shows. */
const WIDEST = 6.6;
/** Sideways offsets from the first position, in the order they are taken. */
const LATERAL = [0, 1, -1, 2, -2];

export function getCfgStandInternel(): number {
  const interval = Number(rowOf('cfg_general', 62)?.value ?? Number.NaN);
  return Number.isNaN(interval) ? DEFAULT_INTERVAL : interval;
}

/** Returns the dominant axis direction from `b` to `a`. */
export function getDirFromPos(a: Point, b: Point): Point {
  const dx = a.x - b.x;
  const dy = a.y - b.y;
  return Math.abs(dy) > Math.abs(dx) ? { x: 0, y: Math.sign(dy) } : { x: Math.sign(dx), y: 0 };
}

const standPoints = new Map<string, StandPoints>();

/** Returns a copy, so the caller may remove points. */
export function getStandPointsByMapIdAndPId(
  mapId: number,
  enemyPoint: Point,
  ownPoint: Point,
  interval = DEFAULT_INTERVAL,
): StandPoints {
  const key = [mapId, enemyPoint.x, enemyPoint.y, ownPoint.x, ownPoint.y].join();
  let points = standPoints.get(key);
  if (!points) {
    points = createStandPointsV2(enemyPoint, ownPoint, getDirFromPos(enemyPoint, ownPoint), interval);
    standPoints.set(key, points);
  }
  return cloneDeep(points);
}

/** Creates two rows for each side, perpendicular to the line between the sides. */
export function createStandPointsV2(enemyPoint: Point, ownPoint: Point, direction: Point, interval = 1): StandPoints {
  const isAlongX = direction.y === 0;
  const step = (isAlongX ? direction.x : direction.y) * interval;
  const row = ({ x, y }: Point, depth: number): Point[] =>
    LATERAL.map((lateral) =>
      isAlongX ? { x: x + depth, y: y + lateral * step } : { x: x + lateral * step, y: y + depth },
    ).reverse();
  return {
    1: { front: row(ownPoint, step / 2), back: row(ownPoint, -step / 2) },
    2: { front: row(enemyPoint, -step / 2), back: row(enemyPoint, step / 2) },
  };
}

/**
 * Moves a row sideways so that the next `count` positions lie around its middle, and closer together where the row would
 * be wider than the view.
 */
function centreRow(row: Point[], count: number, widest: number): void {
  const taken = row.slice(-count);
  const first = row.at(-1);
  if (count === 0 || !first) return;
  const { x, y } = first;
  const middle = { x: meanOf(taken, 'x'), y: meanOf(taken, 'y') };
  const width = 2 * Math.max(...taken.map((point) => Math.hypot(point.x - middle.x, point.y - middle.y)));
  const share = Math.min(1, widest / width);
  for (const point of row) {
    point.x = x + (point.x - middle.x) * share;
    point.y = y + (point.y - middle.y) * share;
  }
}

const meanOf = (points: readonly Point[], axis: 'x' | 'y'): number =>
  sumBy(points, (point) => point[axis]) / points.length;

/** Centres both rows of a side on the fighters that will take their positions. */
export function centreRows({ front, back }: StandRows, areInFront: readonly boolean[], widest = WIDEST): void {
  const frontCount = areInFront.filter(Boolean).length;
  centreRow(front, frontCount, widest);
  centreRow(back, areInFront.length - frontCount, widest);
}

/** Creates a grid of positions, to be taken from the end of the list. */
export function createGrid(center: Point, columns: number, rows: number, columnStep = 1, rowStep = 1): Point[] {
  const x = center.x + Math.round((columns * columnStep) / 4);
  const y = center.y - Math.round((rows * rowStep) / 4);
  return Array.from({ length: columns * rows }, (_, i) => ({
    x: x - (i % columns) * columnStep,
    y: y + Math.floor(i / columns) * rowStep,
  })).reverse();
}
