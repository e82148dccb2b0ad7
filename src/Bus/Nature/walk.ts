import type { Bend, Direction } from './NatureLineItem';

interface Place {
  readonly x: number;
  readonly y: number;
}

/** What a connector draws at one place as it leaves it. */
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

/** The piece between the last move and the next one. A bend is named by the side and the height that it leads away from. */
function between(last: Direction, next: Direction): Bend | 'x' | 'y' {
  if (isUpright(last) === isUpright(next)) return isUpright(next) ? 'y' : 'x';
  if (isUpright(next)) return `${last as 'l' | 'r'}${next === 'd' ? 'u' : 'd'}`;
  return `${next as 'l' | 'r'}${last === 'u' ? 'd' : 'u'}`;
}

/** The way from a talent to the one before it, around the others. It ends early where they block every way. */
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
