/** What stands where on a map: the scene is built from it, and the walk grid goes around it. */
export interface Item {
  readonly kind: string;
  /** In the 3D scene: maps grow towards −x and +z. */
  readonly x: number;
  readonly z: number;
  /** Degrees; 0 shows its front to −z. */
  readonly yaw?: number;
  readonly size?: number;
  /** Ground that it takes, before it is turned: width and depth, or one number for a round one. */
  readonly takes?: readonly [number, number] | number;
  readonly seed?: number;
}

export interface Cell {
  readonly x: number;
  readonly y: number;
  /** Degrees: 0 looks along growing y, 270 along growing x. */
  readonly euler?: string;
}

/** Room that walkers keep from things. */
const MARGIN = 0.25;

/** Cells whose middle is taken by an item. */
export function blockedCells(items: readonly Item[], width: number, height: number): Cell[] {
  const cells: Cell[] = [];
  for (let x = 0; x < width; x++) {
    for (let y = 0; y < height; y++) {
      if (items.some((item) => covers(item, -x - 0.5, y + 0.5))) cells.push({ x, y });
    }
  }
  return cells;
}

function covers({ x, z, yaw = 0, takes, size = 1 }: Item, atX: number, atZ: number): boolean {
  if (takes === undefined) return false;
  const [dx, dz] = [atX - x, atZ - z];
  if (typeof takes === 'number') return Math.hypot(dx, dz) < takes * size + MARGIN;
  const angle = (-yaw * Math.PI) / 180;
  const [right, front] = [dx * Math.cos(angle) + dz * Math.sin(angle), -dx * Math.sin(angle) + dz * Math.cos(angle)];
  return Math.abs(right) < (takes[0] * size) / 2 + MARGIN && Math.abs(front) < (takes[1] * size) / 2 + MARGIN;
}

/** The cell of a place in the scene. */
export const cellAt = (x: number, z: number, euler?: number): Cell => ({
  x: Math.floor(-x),
  y: Math.floor(z),
  ...(euler !== undefined && { euler: `${euler}` }),
});
