/*
 * Checks where monsters and heroes are placed, and in which order, and how a wave's reward is
 * divided, with a fixed random function for exact results.
 */
import { expect, test } from 'vitest';
import { heroPlaces, monsterPlaces, shareAward } from './waves';

const pairs = (points: readonly { x: number; y: number }[]) => points.map(({ x, y }) => [x, y]);

test('monsters stand in rows that face the heroes', () => {
  const around = { x: 10, y: 10 };
  // Five monsters need 3 rows of 2 columns. The sixth cell, [9, 12], is cut off, and it lies in
  // the row farthest from the heroes.
  const fromBelow = monsterPlaces(5, around, { x: 4, y: 4 });
  expect(pairs(fromBelow)).toEqual([
    [11, 8],
    [9, 8],
    [11, 10],
    [9, 10],
    [11, 12],
  ]);
  const fromAbove = monsterPlaces(5, around, { x: 12, y: 12 });
  expect(pairs(fromAbove)).toEqual([
    [9, 11],
    [11, 11],
    [9, 9],
    [11, 9],
    [9, 7],
  ]);
  expect(pairs(heroPlaces({ x: 4, y: 4 }).reverse().slice(0, 5))).toEqual([
    [6, 2],
    [4, 2],
    [2, 2],
    [6, 4],
    [4, 4],
  ]);
});

test('a reward is split over the monsters of a wave without losing anything', () => {
  const award = {
    award_goods: [1, 2, 3, 4, 5].map((base_id) => ({ base_id, num: 1 })),
    award_asset: [{ asset_type: 2, asset_num: 40 }],
    award_genome: [{ id: 9, base_id: 1, strg_rank: 0, star_rank: 0, limit_id: 0 }],
    exp: 7,
  };
  expect(shareAward(award, 1)).toEqual([award]);
  // With 0.99, the first drop takes round(0.99 * ceil(5 / 3)) = 2 goods, the second takes
  // round(0.99 * ceil(3 / 3)) = 1, and 2 remain for the last.
  const drops = shareAward(award, 3, () => 0.99);
  expect(drops.map(({ award_goods }) => award_goods.length)).toEqual([2, 1, 2]);
  expect(new Set(drops.flatMap(({ award_goods }) => award_goods))).toEqual(new Set(award.award_goods));
  expect(drops.flatMap(({ award_asset }) => award_asset)).toEqual(award.award_asset);
  expect(drops.flatMap(({ award_genome }) => award_genome)).toEqual(award.award_genome);
  expect(drops.map(({ exp }) => exp)).toEqual([0, 0, 7]);
  // Entries are taken out of copied lists, so the award passed in keeps its goods.
  expect(award.award_goods).toHaveLength(5);
});
