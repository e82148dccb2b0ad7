import type { MapFile, WalkGrid } from './MapFile';
import type { MapServices } from './MapUtitl';

export function pointIds({ itemData }: MapFile): number[] {
  return Object.keys(itemData)
    .map(Number)
    .sort((a, b) => a - b);
}

/** Points of type 0 block their cells. Higher point ids win, so anything placed on a blocked cell makes it walkable. */
export function buildWalkGrid(file: MapFile, { getMonster, warn }: Pick<MapServices, 'getMonster' | 'warn'>): WalkGrid {
  const grid: WalkGrid = Array.from({ length: file.mapWidth }, () => new Array(file.mapHeight).fill(0));
  for (const id of pointIds(file)) {
    const row = getMonster(id);
    if (!row) warn(`表格：怪物基础表中的数据和地遍导出的数据不一致 ,怪物基础表中无：key:${id}`);
    const value = (row?.monstertype ?? 0) >= 1 ? 0 : 1;
    for (const { x, y } of file.itemData[id]!) {
      const column = grid[x];
      if (column && y in column) column[y] = value;
    }
  }
  return grid;
}
