/*
 * Runs one player through a two-step achievement chain and the points rewards it leads to.
 * Purchases raise the count, claimed steps pay potions and points, and the points unlock two
 * further rewards. The calls build on each other's state, so their order matters.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { AchievementMsg, ShopMsg } from '#src/proto';
import { bagOf } from './bag';

const [GOLD, POINTS, POTION] = [2, 6, 200104];

const rows: FixtureRows = {
  cfg_item: [
    { id: GOLD, type: 13 },
    { id: POINTS, type: 13 },
    { id: POTION, overlay_num: 99 },
  ],
  cfg_marketItemgene: [{ id: 5, item: [[POTION, 1]], discount: [[GOLD, 1]] }],
  cfg_drop: [{ id: 9, show_item: [[POTION, 1]] }],
  cfg_achievement: [
    { id: 11, des: '', type: 4, condition: 1117, condition_para: 1, award: 9, achievement_point: 10 },
    { id: 12, des: '', type: 4, condition: 1117, condition_para: 2, award: 9, achievement_point: 10, pre_achieve: 11 },
    { id: 21, des: '', type: 1, condition: 1008, condition_para: 200_001, award: 9 },
  ],
  cfg_achievementAwards: [
    { id: 1, point: 10, awards: [[POTION, 1]] },
    { id: 2, point: 15, awards: [[POTION, 1]] },
  ],
};

test('achievements of a chain are claimed in order, and their points earn rewards', async () => {
  const { enter, game } = await startTestServer(rows);
  const client = await enter('ann');
  const bag = bagOf(game.worlds.get(1)!.playerByName('ann')!);
  const before = bag.count(POTION);
  const buy = () => client.ask(ShopMsg.CS_SHOP_BUY_CARGO, { id: 5, value: 1 });
  const claim = (achieve_id: number) => client.try(AchievementMsg.claimReward, { achieve_id });
  // The id stays 1 for the second reward too, because the server goes by the reward that was
  // claimed last.
  const award = () => client.ask(AchievementMsg.claimPointsReward, { id: 1 });
  const steps = async () =>
    (await client.ask(AchievementMsg.list, { id: 1 })).achieve_list.map(({ achieve_id, num, flag }) => [
      achieve_id,
      num,
      flag,
    ]);

  // Each chain shows its first unclaimed step, so 12 stays hidden behind 11.
  expect(await steps()).toEqual([
    [11, 0, false],
    [21, 0, false],
  ]);
  expect(await claim(11)).toBe(31);
  await buy();
  await client.pushed(AchievementMsg.progressed);
  await buy();
  // Step 12 is refused although two purchases would satisfy it, because step 11 is still
  // unclaimed.
  expect([
    await claim(12),
    await client.ask(AchievementMsg.claimReward, { achieve_id: 11 }),
    await claim(11),
  ]).toMatchObject([31, { next_achieve_item: { achieve_id: 12, num: 2, flag: false } }, 32]);
  expect(await award()).toMatchObject({ achieve_cur_award_id: 1, achieve_award_state: true });
  // Reward 2 needs 15 points in total, and step 11 gave 10.
  expect(await client.try(AchievementMsg.claimPointsReward, { id: 1 }), '10 of 15 points').toBe(31);
  expect((await client.ask(AchievementMsg.claimReward, { achieve_id: 12 })).next_achieve_item).toBeNull();
  expect((await steps())[0]).toEqual([12, 2, true]);
  // Step 12 brings the total to 20. This passes 15 because claiming reward 1 spent no points.
  expect(await award()).toMatchObject({ achieve_cur_award_id: 2, achieve_award_state: false });
  expect(await client.try(AchievementMsg.claimPointsReward, { id: 1 })).toBe(32);
  expect(bag.count(POTION) - before, 'bought, for the steps and for their points').toBe(2 + 2 + 2);
});
