/*
 * Plays the idle field and quick training through a test server with one client, and checks the
 * replies, the pushed messages and the player's state. Each test starts its own server and lets
 * time pass by raising clock.now. try yields 1 for a request that went through and otherwise the
 * refusal code, while ask yields the reply.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '#server/testServer';
import { BagMsg, LoginMsg, QuickBattleMsg, StageMsg } from '#src/proto';
import { amountOf, Currency } from './assets';
import { bagOf } from './bag';
import { experienceOf } from './heroes/experience';

test('the idle field sends waves while it runs, and their drops wait in the idle reward', async () => {
  const { enter, clock } = await startTestServer();
  const client = await enter('ann');
  expect(await client.try(StageMsg.NextFieldMonsters, { type: 2 }), 'before the start').toBe(6);
  const { hb, award } = await client.ask(StageMsg.StartFieldFight, { id: 1 });
  // Walking for 4 s and fighting a normal wave for 8 s make 12 s of idle income, which is worth
  // the 2 exp and 4 gold below.
  expect(hb).toEqual({ m_type: 1, m_id: 5100101, num: 3, run_time: 4000, fight_time: 8000 });
  expect(award).toMatchObject({ exp: 2, award_asset: [{ asset_type: 2, asset_num: 4 }], award_goods: [] });

  clock.now += 600_000;
  // 600 s at 300 s per find is floor(2 + random) = 2 items, whatever the random number below 1.
  const found = [{ base_id: 200102, num: 2 }];
  expect((await client.ask(StageMsg.NextFieldMonsters, { type: 2 })).award?.award_goods).toEqual(found);
  // No time has passed since the last wave, so it drops nothing new, but the two earlier finds
  // still wait in the reward.
  expect((await client.ask(StageMsg.NextFieldMonsters, { type: 1 })).award?.award_goods).toEqual([]);
  expect((await client.ask(StageMsg.hangUpAward, {})).arward_list?.award_goods).toEqual(found);
  const count = async () => (await client.pushed(BagMsg.ListenBagStorageProto)).goods_msg.at(-1)?.num;
  expect(await client.try(StageMsg.collectHangUp, {})).toBe(1);
  expect(await count()).toBe(22);
  expect((await client.ask(StageMsg.hangUpAward, {})).arward_list?.award_goods).toEqual([]);

  clock.now += 86_400_000;
  // Starting again settles the finds of the whole day, and a full box makes the next wave count as
  // 0 seconds of income.
  await client.ask(StageMsg.StartFieldFight, { id: 1 });
  const full = await client.ask(StageMsg.NextFieldMonsters, { type: 2 });
  expect(full.award, 'the idle reward is full').toMatchObject({ exp: 0, award_asset: [], award_goods: [] });

  await client.ask(StageMsg.StopFieldFight, { id: 1 });
  expect(await client.try(StageMsg.NextFieldMonsters, { type: 2 })).toBe(6);
});

test('quick training pays idle income at once, a few times a day at a rising price', async () => {
  const { enter, clock, game } = await startTestServer();
  const client = await enter('ann');
  expect(await client.ask(QuickBattleMsg.CS_BATTLE_QUICK_INFO, {})).toMatchObject({ innum: 0, war_time: 1200 });
  const first = await client.ask(QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT, {});
  expect(first).toMatchObject({ err_type: 0, innum: 1, war_time: 1200, instance_map: 200001 });
  // 1200 s is 100 times the 12 s wave of the first test, hence 200 exp and 400 gold, and 1200 /
  // 300 gives 4 finds.
  expect(first.rapid_award).toMatchObject({ exp: 200, gold: 400, goods: [{ base_id: 200102, num: 4 }] });
  const player = game.worlds.get(1)!.playerByName('ann')!;
  expect([experienceOf(player), amountOf(player, Currency.gold), bagOf(player).count(200102)]).toEqual([
    200,
    1000 + 400,
    20 + 4,
  ]);
  expect(await client.ask(QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT, {})).toMatchObject({ innum: 2, war_time: 1260 });
  const diamonds = async () =>
    (await client.pushed(LoginMsg.unpdateCurrentProto, ({ asset }) => asset.some(({ asset_type }) => asset_type === 1)))
      .asset[0]?.asset_num;
  expect(await diamonds()).toBe(30);
  expect(await client.try(QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT, {})).toBe(42);

  clock.now += 86_400_000;
  expect(await client.try(QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT, {}), 'the first one of a day is free').toBe(1);
  expect(await client.try(QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT, {})).toBe(20);
  // Neither the free training nor the refused one has taken diamonds.
  expect(await diamonds()).toBe(30);
});
