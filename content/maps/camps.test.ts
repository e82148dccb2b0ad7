import { expect, test } from 'vitest';
import { worldBosses } from '#content/features/fieldBosses';
import monsters from '#content/tables/cfg_monster';
import { getPosInTarCircle } from '#src/battle/rules/facing';
import { type MapData, toClientPos } from '#src/map/MapFile';
import { MapPathFinder } from '#src/map/MapPathFinder';
import { buildWalkGrid } from '#src/map/walkGrid';
import { huntersCamp } from './camps';
import type { Cell } from './plan';

test('a player walks around the bosses and stops in front of the chosen one', () => {
  const getMonster = (id: number) => monsters.find((row) => row.id === id);
  const data = buildWalkGrid(huntersCamp, { getMonster, warn: expect.fail });
  const finder = new MapPathFinder({ data } as MapData);
  const points: Readonly<Record<number, readonly Cell[]>> = huntersCamp.itemData;
  const placeOf = (id: number) => toClientPos(points[id]![0]!);
  const bosses = worldBosses.map(({ monster }) => placeOf(monster));
  let from = placeOf(45150);
  for (const boss of [...bosses, ...bosses.toReversed()]) {
    const path = finder.onFindPath(from, getPosInTarCircle(from, boss, 1.5) ?? from) ?? [from];
    from = path.at(-1)!;
    expect(Math.hypot(from.x - boss.x, from.y - boss.y)).toBeLessThan(4.5);
    for (const { x, y } of path) {
      for (const other of bosses) expect(Math.hypot(x - other.x, y - other.y)).toBeGreaterThan(2.4);
    }
  }
});
