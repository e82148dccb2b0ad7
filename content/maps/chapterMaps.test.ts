/*
 * Checks every row of the stage table against the generated chapter maps: scene, site, facing
 * order and wave points. A map id that is not found makes the lookups throw.
 */
import { expect, test } from 'vitest';
import stages from '#content/tables/cfg_instanceplot';
import mapRows from '#content/tables/cfg_map';
import { chapterMaps, siteX } from './chapterMaps';
import { cellAt } from './plan';

const pointsOf = (id: number): Record<number, readonly { x: number; y: number }[]> =>
  chapterMaps.find(({ mapId }) => mapId === id)!.itemData;
const sceneOf = (id: number) => mapRows.find((row) => row.id === id)!.mapUrl;

test.each(stages)('$name is fought at its own site, and its field has points for every wave', (stage) => {
  expect(sceneOf(stage.map)).toBe(sceneOf(stage.map_afk!));
  // Sections count from 1 and sites from 0, so section 3 is expected at x = -40.5.
  expect(pointsOf(stage.map)[40001]![0]!.x).toBe(cellAt(siteX(stage.section - 1), 0).x);
  const [own, middle, enemy] = [49001, 40001, 49031].map((id) => pointsOf(stage.map)[id]![0]!.y);
  expect(own! < middle! && middle! < enemy!, 'the sides face each other').toBe(true);
  const field = pointsOf(stage.map_afk!);
  for (const first of [45150, 47001, 50001]) {
    // Comparing the leftover monsters with an empty list shows in a failure which waves lack
    // points.
    expect(stage.afk_monster.filter((_, wave) => !field[first + wave])).toEqual([]);
  }
});
