/*
 * Floods each map from its first arrival cell through unblocked neighbours, then checks that the
 * other spawn points were reached and that every id in `itemData` has a monster row.
 */
import { expect, test } from 'vitest';
import monsters from '#content/tables/cfg_monster';
import { maps } from './index';

const FIRST_FIELD_BOSS = 5_400_000;
const kinds = new Map(monsters.map(({ id, monstertype }) => [id as number, monstertype as number]));

test.each(maps)('whoever stands on map $mapId can be reached from where players begin', (map) => {
  const { mapWidth: width, mapHeight: height, itemData } = map;
  const isBlocked = new Set((itemData[40000] ?? []).map(({ x, y }) => x + y * width));
  const [start] = itemData[45150]!;
  const reached = new Set([start!.x + start!.y * width]);
  // A Set's loop also visits entries added while it runs, so `reached` is both the queue and the
  // record of visited cells. Duplicates are ignored, which ends the loop.
  for (const cell of reached) {
    const [x, y] = [cell % width, Math.floor(cell / width)];
    for (const [right, up] of [
      [x + 1, y],
      [x - 1, y],
      [x, y + 1],
      [x, y - 1],
    ] as const) {
      // The bounds come first because a packed index wraps: at width 50, column 50 of row 3 would
      // read as column 0 of row 4.
      const isInside = right >= 0 && up >= 0 && right < width && up < height;
      if (isInside && !isBlocked.has(right + up * width)) reached.add(right + up * width);
    }
  }
  for (const [id, cells] of Object.entries(itemData)) {
    expect(kinds.has(Number(id)), `a row for ${id}`).toBe(true);
    if (id === '40000' || id === '40001') continue;
    // A boss blocks the cells that it stands on.
    const reach = Number(id) > FIRST_FIELD_BOSS ? 3 : 0;
    for (const { x, y } of cells) {
      const isNear = (cell: number) => Math.hypot((cell % width) - x, Math.floor(cell / width) - y) <= reach;
      expect([...reached].some(isNear), `${id} at ${x}, ${y}`).toBe(true);
    }
  }
});
