/*
 * Checks how the shop cache counts progress within a grid and when it reports a red dot, using
 * five configured packs and rows passed straight to the cache.
 */
import { beforeEach, expect, test } from 'vitest';
import { openClient } from '#src/game/testClient';
import { GiftShopCache } from './GiftShopCache';

/**
 * Config entry 105 names the grid whose packs do not build on each other.
 */
const [ALONE, GRID] = [1, 2];
const gift = (id: number, shop_grid: number, price: number, type_id?: number) => ({
  id,
  shop_grid,
  item: [[9, 1]] as const,
  discount: [[1, price]] as const,
  ...(type_id && { type_id }),
});

beforeEach(async () => {
  await openClient({
    cfg_general: [{ id: 105, value: ALONE }],
    cfg_marketGift: [gift(1, ALONE, 5), gift(2, ALONE, 0), gift(3, GRID, 5), gift(4, GRID, 5), gift(5, GRID, 0, 1)],
  });
});

test('packs before the one on offer count as bought, and packs of the rotating grid are independent', () => {
  const cache = new GiftShopCache();
  cache.updateShop([
    { goods_id: 1, goods_value: 0, timestamp: 0 },
    { goods_id: 4, goods_value: 1, timestamp: 0 },
  ]);
  // Pack 1 is a group of its own. Packs 3, 4 and 5 share a grid with 4 on offer, so they have 0, 1
  // and 2 purchases before them.
  const progress = [1, 3, 4, 5].map((id) => [cache.getGridShops(id).length, cache.getBuyProcess(id)]);
  expect(progress).toEqual([
    [1, 1],
    [3, 0],
    [3, 1],
    [3, 2],
  ]);
});

// The extra gift also costs 0, so it counts as free.
test.each([
  ['a pack that costs something', 4, 1, false],
  ['a free pack', 2, 1, true],
  ['a free pack that is sold out', 2, 0, false],
  ['the extra gift', 5, 1, true],
])('only free packs in stock have a red dot: %s', (_, goods_id, goods_value, isRed) => {
  const cache = new GiftShopCache();
  cache.updateShop([{ goods_id, goods_value, timestamp: 0 }]);
  expect(cache.shopRed).toBe(isRed);
});
