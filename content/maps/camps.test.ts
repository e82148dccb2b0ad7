/*
 * Checks the hunters' camp with the game's own grid builder and path finder. Paths lead from boss
 * to boss and must end near the chosen one without touching the space around any of them.
 */
import { expect, test } from 'vitest';
import { worldBosses } from '#content/features/fieldBosses';
import monsters from '#content/tables/cfg_monster';
import type { Point } from '#src/battle/rules/facing';
import { pointInFrontOf } from '#src/map/approach';
import { isWalkable, type MapData, toCell, toClientPos } from '#src/map/MapFile';
import { MapPathFinder } from '#src/map/MapPathFinder';
import { buildWalkGrid } from '#src/map/walkGrid';
import { huntersCamp } from './camps';
import type { Cell } from './plan';

test('a player walks around the bosses and stops in front of the chosen one, wherever he comes from', () => {
  const getMonster = (id: number) => monsters.find((row) => row.id === id);
  // A warning from the grid builder fails the test.
  const data = buildWalkGrid(huntersCamp, { getMonster, warn: expect.fail });
  const finder = new MapPathFinder({ data } as MapData);
  const points: Readonly<Record<number, readonly Cell[]>> = huntersCamp.itemData;
  const placeOf = (id: number) => toClientPos(points[id]![0]!);
  const canStand = (point: Point): boolean => {
    const { x, y } = toCell(point);
    return isWalkable(data, x, y);
  };
  const bosses = worldBosses.map(({ monster }) => placeOf(monster));
  const entrance = placeOf(45150);
  let from = entrance;
  // Out and back, as A, B, C, C, B, A, so bosses are approached from different sides.
  for (const boss of [...bosses, ...bosses.toReversed()]) {
    // This list is built before `from` changes below, so its second start is where the walk to the
    // previous boss ended.
    for (const start of [entrance, from]) {
      // Without a free point or a path, the player stays at `start`, which fails the next check
      // unless the boss is already near.
      const path = finder.onFindPath(start, pointInFrontOf(start, boss, 1.5, canStand) ?? start) ?? [start];
      from = path.at(-1)!;
      expect(Math.hypot(from.x - boss.x, from.y - boss.y)).toBeLessThan(3.1);
      for (const { x, y } of path) {
        // This includes the chosen boss, so a path must end between 2.4 and 3.1 from it.
        for (const other of bosses) expect(Math.hypot(x - other.x, y - other.y)).toBeGreaterThan(2.4);
      }
    }
  }
});
