/*
 * Tests map loading, walkability, points, heights and paths of `MapUtitl` without real files or a
 * scene. Its dependencies are replaced by functions that read `files` and `kinds` and write to
 * `logged`, so tests can count loads and rays. Each test gets a new instance and new files, and
 * has to await `initMap` before it asks about a map.
 */
import { beforeEach, expect, test } from 'vitest';
import type { Scene3D } from '#d3';
import type { MapFile } from './MapFile';
import { MapUtitl } from './MapUtitl';

/**
 * Monster types by id. 49999 is missing on purpose: the map has a point for it, but no row is
 * found.
 */
const kinds: Record<number, number> = { 40000: 0, 44101: 4, 45150: 6 };
/**
 * Can stay empty, since the fake `getGround` ignores it.
 */
const scene = {} as Scene3D;

let logged: string[];
let files: Record<string, MapFile>;
let maps: MapUtitl;

beforeEach(() => {
  logged = [];
  files = {
    'map/map_1.json': mapOf(10, 10, [
      { x: 4, y: 4 },
      { x: 5, y: 4 },
    ]),
  };
  maps = new MapUtitl({
    loadFile: async (url) => {
      // Looks the file up at the time of the call, so a test can add one after a failed load.
      logged.push(url);
      return files[url];
    },
    getMonster: (id) => (id in kinds ? ({ id, monstertype: kinds[id] } as Tables['cfg_monster']) : undefined),
    getGround: (_scene, x) => {
      logged.push(`ray at ${x}`);
      // There is no ground beyond x = -5, which gives a height that can't be measured.
      return x < -5 ? undefined : 0;
    },
    error: (text) => logged.push(text),
    warn: (text) => logged.push(text),
  });
});

function mapOf(mapWidth: number, mapHeight: number, blocked: { x: number; y: number }[]): MapFile {
  const itemData = {
    40000: blocked,
    44101: [{ x: 5, y: 4, euler: '270' }],
    45150: [{ x: 1, y: 2 }],
    49999: [{ x: 0, y: 0 }],
  };
  return { mapId: 1, mapWidth, mapHeight, itemData };
}

test('a map is loaded once, and a failed load can be repeated', async () => {
  // The second call starts while the first is still loading, and has to share its result.
  const [first, second] = await Promise.all([maps.initMap(1), maps.initMap(1)]);
  expect(first).toBe(second);
  expect(logged.filter((line) => line === 'map/map_1.json').length).toBe(1);
  expect(await maps.initMap(2)).toBeUndefined();
  files['map/map_2.json'] = mapOf(1, 1, []);
  expect(await maps.initMap(2)).toBeDefined();
});

// Positions are floored to cells after x loses its sign: -5.9 and 4.1 give (5, 4), where the
// figure wins over the block. On a map 10 wide, -9.9 is still in column 9, but -10 is in column 10
// and outside.
test.each([
  { at: 'a blocked cell', x: -4.5, y: 4.5, free: false },
  { at: 'a blocked cell with a figure', x: -5.9, y: 4.1, free: true },
  { at: 'a point without a row', x: -0.5, y: 0.5, free: false },
  { at: 'a free cell', x: -9.9, y: 9.9, free: true },
  { at: 'a cell beyond the map', x: -10, y: 5, free: false },
  { at: 'an invalid point', x: Number.NaN, y: 5, free: undefined },
])('$at can be walked on: $free', async ({ x, y, free }) => {
  await maps.initMap(1);
  expect(maps.checkCanMove(x, y, 1)).toBe(free);
  // Map 3 was never loaded, so nothing on it can be walked on.
  expect(maps.checkCanMove(1, 1, 3)).toBe(false);
});

test('map points are returned as copies, in client coordinates', async () => {
  await maps.initMap(1);
  const [npc] = maps.getPointsById(1, 44101);
  expect(npc).toEqual({ x: -5.5, y: 4.5, euler: '270' });
  // Changes the returned point; the next query must not show it.
  npc!.x = 0;
  expect(maps.getPointsById(1, 44101)[0]!.x).toBe(-5.5);
  expect(maps.getSelfBornPoint(1)).toEqual([{ x: -1.5, y: 2.5 }]);
  expect(maps.getPointsById(1, 47001)).toEqual([]);
  expect(maps.getPointsByType(1, 4)).toMatchObject([{ id: 44101, poss: [{ x: -5.5, y: 4.5, euler: '270' }] }]);
  // Empty although 40000 has type 0 and two cells: blocked cells are not listed as points.
  expect(maps.getPointsByType(1, 0)).toEqual([]);
});

test('heights are measured once for each place', async () => {
  await maps.initMap(1);
  // Removes the entry for the map's file, which leaves just the rays.
  logged = [];
  expect(maps.getHeight(1, scene, { x: -2.5, y: 1 })).toBe(0);
  expect(maps.getHeight(1, scene, { x: -2.5, y: 1 })).toBe(0);
  expect(logged).toEqual(['ray at -2.5']);
  expect(maps.getHeight(1, scene, { x: -7, y: 1 })).toBeUndefined();
});

test('a path is listed from its end, with the height of the ground', async () => {
  await maps.initMap(1);
  // Cell (4, 4) blocks the straight way, so this path needs a detour. The goal comes first in the
  // list.
  expect(maps.findPath(1, { x: -4.5, y: 2.5 }, { x: -4.5, y: 7.5 }, scene)[0]).toEqual({ x: -4.5, y: 7.5, h: 0 });
  // Without a way to go, or without a loaded map, the list is empty and not undefined.
  expect(maps.findPath(1, { x: -4.5, y: 2.5 }, { x: -4.5, y: 2.5 })).toEqual([]);
  expect(maps.findPath(9, { x: 0, y: 0 }, { x: -1, y: 1 })).toEqual([]);
});
