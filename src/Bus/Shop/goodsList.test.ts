/*
 * Checks how limits, past purchases and the time decide whether goods are open, sold out or
 * hidden, and where the search for rows ends. A fixed time is passed in, so the expected seconds
 * are exact.
 */
import { beforeEach, expect, test } from 'vitest';
import { openClient } from '#src/game/testClient';
import type { Pt_goods_msg } from '#src/proto';
import { type GoodsRow, getShopItemData, rowsFrom } from './goodsList';

/** A Wednesday. */
const now = new Date(2026, 0, 7, 23, 59, 30);
const seconds = Math.floor(now.getTime() / 1000);
const row = (limits: Partial<GoodsRow>): GoodsRow => ({ id: 1, type: 1, ...limits });
/**
 * Makes the record for goods 1, the id that row uses too; ago is the age of the purchase in
 * seconds.
 */
const bought = (goods_value: number, ago = 0): Pt_goods_msg[] => [
  { goods_id: 1, goods_value, timestamp: seconds - ago },
];

beforeEach(async () => {
  // The gaps after 10_001 and before 29_950 are what the test of rowsFrom relies on.
  await openClient({ cfg_marketItemgene: [10_001, 10_003, 20_005, 29_950].map((id) => ({ id, type: 1 })) });
});

// Half a minute is left until midnight and the reset adds a minute, hence 90. From Wednesday, a
// reset on Friday adds one day; one on Wednesday adds six days, and its hour of 1 makes 3690.
test.each<[string, GoodsRow, Pt_goods_msg[], number | 'open' | 'gone']>([
  ['nothing was bought', row({ daily_purchase: 1 }), [], 'open'],
  ['something is left', row({ daily_purchase: 2, daily_reply: 0 }), bought(1), 'open'],
  ['the day is over soon', row({ daily_purchase: 1, daily_reply: 0 }), bought(1), 90],
  ['the day begins later', row({ daily_purchase: 1, daily_reply: 5 }), bought(1), 90 + 5 * 3600],
  ['the week ends in two days', row({ weekly_purchase: 1, weekly_reply: [5, 0] }), bought(1), 86_400 + 90],
  ['today is the day of the reset', row({ weekly_purchase: 1, weekly_reply: [3, 1] }), bought(1), 6 * 86_400 + 3690],
  ['a pause runs', row({ buy: 1, buy_time: 600 }), bought(1, 200), 400],
  ['a pause is over', row({ buy: 1, buy_time: 600 }), bought(1, 700), 'open'],
  ['a lifetime limit is used up', row({ permanent_purchase: 1 }), bought(1), 'gone'],
  ['the team is too weak', row({ buy_lv: [2, 5] }), [], 'gone'],
])('goods are open, sold out for a time or gone: %s', (_, goods, list, expected) => {
  const [entry] = getShopItemData([goods], list, now);
  expect(entry ? (entry.nReSetTime ?? 'open') : 'gone').toBe(expected);
  expect(entry?.bSoldOut ?? false).toBe(typeof expected === 'number');
});

test('rows of items end at the first missing id, and rows of genes only near the end', () => {
  // 10_003 is not reached because 10_002 is missing. With gaps, the search ends at 29_901, the
  // first missing id less than 100 before the end, so 29_950 is left out.
  expect(rowsFrom(10_001, 20_000).map(({ id }) => id)).toEqual([10_001]);
  expect(rowsFrom(20_001, 30_000, true).map(({ id }) => id)).toEqual([20_005]);
});
