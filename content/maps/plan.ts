/** An object on a map. The scene is built from these, and the walk grid avoids them. */
export interface Item {
  readonly kind: string;
  /** Scene coordinates. Maps extend towards −x and +z. */
  readonly x: number;
  readonly z: number;
  /** Rotation in degrees. At 0 the front faces −z. */
  readonly yaw?: number;
  readonly size?: number;
  /** Footprint before rotation: [width, depth], or one number for a round object. */
  readonly takes?: readonly [number, number] | number;
  readonly seed?: number;
}

export interface Cell {
  readonly x: number;
  readonly y: number;
  /** Direction in degrees: 0 faces +y and 270 faces +x. */
  readonly euler?: string;
}

/** Clearance between characters and objects. */
const MARGIN = 0.25;

/** Returns the cells whose centre is covered by an item. */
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

/** Returns the cell at a scene position. */
export const cellAt = (x: number, z: number, euler?: number): Cell => ({
  x: Math.floor(-x),
  y: Math.floor(z),
  ...(euler !== undefined && { euler: `${euler}` }),
});
