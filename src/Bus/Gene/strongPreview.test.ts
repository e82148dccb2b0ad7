/*
 * Checks how many levels previewStrong can pay for and which total it shows when items, gold or
 * the hero's level run out.
 */
import { beforeEach, expect, test } from 'vitest';
import { openClient, override } from '#src/game/testClient';
import { previewStrong } from './strongPreview';

const [SERUM, GOLD] = [50, 2];
/**
 * Changed by each case and read by the overrides at call time.
 */
const held = { [SERUM]: 0, [GOLD]: 0 };

// Level n requires hero level 10n, and every level costs 2 items and 100 gold. From level 1, five
// more exist.
beforeEach(async () => {
  await openClient({
    cfg_genelv: [1, 2, 3, 4, 5, 6].map((lv) => ({
      lv,
      hero_lv: 10 * lv,
      cost_item: [[SERUM, 2]],
      cost_gold: [[GOLD, 100]],
    })),
  });
  override({
    bag_m: { getBagNumByItemId: () => held[SERUM] },
    YMain: { getCoinById: () => held[GOLD] },
  });
});

// Each triple is items, gold and hero level. With 250 gold, two levels are paid (200), but the
// costs include the unaffordable third: 6 items and 300 gold.
test.each([
  ['enough for all wanted levels', [9, 900, 99], 3, { counted: 3, items: 6, gold: 300 }],
  ['items for three levels', [7, 900, 99], 10, { counted: 3, items: 6, gold: 300 }],
  ['too few items for the first level', [1, 900, 99], 10, { counted: 0, items: 2, gold: 100, upLimit: 1 }],
  ['the hero is too low for the first level', [9, 900, 19], 10, { counted: 0, items: 2, gold: 100, upLimit: 2 }],
  ['the hero is high enough for two levels', [99, 900, 39], 10, { counted: 2, items: 4, gold: 200 }],
  [
    'gold for two levels, and the price of the third is shown',
    [99, 250, 99],
    10,
    { counted: 2, items: 6, gold: 300, goldLimit: true },
  ],
  ['no further levels', [99, 900, 99], 10, { counted: 5, items: 10, gold: 500 }],
] as const)('levels that can be paid: %s', (_, [items, gold, heroLevel], steps, wanted) => {
  Object.assign(held, { [SERUM]: items, [GOLD]: gold });
  const { costs, ...preview } = previewStrong(1, steps, heroLevel);
  const { items: allItems, gold: allGold, ...more } = wanted;
  expect(preview).toEqual({ upLimit: 0, goldLimit: false, ...more });
  // Costs are sorted by id, so gold (2) precedes the serum (50).
  expect(costs).toEqual([
    [GOLD, allGold],
    [SERUM, allItems],
  ]);
});
