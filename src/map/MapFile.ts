import type { Point } from '#src/battle/rules/facing';

/** A cell of the map's grid, counted from 0. `euler` is the facing in degrees of what is placed there. */
export interface MapCell extends Point {
  euler?: string;
}

/** The file format of the map editor. */
export interface MapFile {
  mapId: number;
  mapUrl?: string;
  mapWidth: number;
  mapHeight: number;
  /** Cells by point id. */
  itemData: Record<string, MapCell[]>;
  mapItems?: Record<string, unknown>;
}

/** Indexed by column, then row. 0 is walkable, 1 is blocked. */
export type WalkGrid = number[][];

/** The points of one id. */
export interface MapPointGroup {
  id: number;
  cfgItem: Tables['cfg_monster'];
  poss: MapCell[];
}

/** A loaded map. Its points are converted to client positions on first use. */
export interface MapData extends MapFile {
  data: WalkGrid;
  transItemData: Map<number, MapCell[]>;
  typeItemMap: Map<number, MapPointGroup[]>;
}

/** Returns the centre of a cell in 3D world coordinates, where x is mirrored. */
export function toClientPos<Cell extends Point>(cell: Cell): Cell {
  return { ...cell, x: -cell.x - 0.5, y: cell.y + 0.5 };
}

/** Returns the cell that contains a client position. */
export function toCell({ x, y }: Point): Point {
  return { x: Math.floor(Math.abs(x)), y: Math.floor(y) };
}

export function isWalkable(grid: WalkGrid, x: number, y: number): boolean {
  return grid[x]?.[y] === 0;
}
