import type { Bend, Direction } from './NatureLineItem';

interface Place {
  readonly x: number;
  readonly y: number;
}

/** The segment that a connector draws as it leaves a grid cell. */
export interface Step extends Place {
  readonly to: Direction;
  /** A turn, or a straight piece of which only the axis is known. */
  readonly through?: Bend | 'x' | 'y';
}

const COLUMNS = 3;
const steps: Readonly<Record<Direction, Place>> = {
  u: { x: 0, y: -1 },
  d: { x: 0, y: 1 },
  l: { x: -1, y: 0 },
  r: { x: 1, y: 0 },
};
const isUpright = (direction: Direction): boolean => direction === 'u' || direction === 'd';

/**
 * Returns the segment between two moves. A bend is named after the horizontal and vertical side that it leads away
 * from.
 */
function between(last: Direction, next: Direction): Bend | 'x' | 'y' {
  if (isUpright(last) === isUpright(next)) return isUpright(next) ? 'y' : 'x';
  if (isUpright(next)) return `${last as 'l' | 'r'}${next === 'd' ? 'u' : 'd'}`;
  return `${next as 'l' | 'r'}${last === 'u' ? 'd' : 'u'}`;
}

/** Finds a path from a talent to its prerequisite around the other talents. It ends early if they block every route. */
export function walk(from: Place, to: Place, isTaken: (x: number, y: number) => boolean): Step[] {
  const way: Step[] = [];
  let { x, y } = from;
  let last: Direction | undefined;
  const isFree = (direction: Direction): boolean => !isTaken(x + steps[direction].x, y + steps[direction].y);
  while (x !== to.x || y !== to.y) {
    const vertical: Direction = to.y > y ? 'd' : 'u';
    const sideways: Direction = to.x < x ? 'l' : 'r';
    let next: Direction | undefined;
    if (x === to.x) next = vertical;
    else if (y === to.y) next = sideways;
    else next = [vertical, sideways].find((one) => isFree(one) && x + steps[one].x <= COLUMNS);
    if (!next) break;
    const isStraightOn = x === to.x || y === to.y;
    way.push({ x, y, to: next, ...(last && isStraightOn && { through: between(last, next) }) });
    x += steps[next].x;
    y += steps[next].y;
    last = next;
  }
  return way;
}
