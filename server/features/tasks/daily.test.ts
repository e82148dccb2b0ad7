/*
 * Plays through several days of daily tasks on a test server, with a small set of rows and a clock
 * moved by hand. The first day covers claiming, boxes and the daily limit, the next one making up
 * for missed runs, and the last a longer absence. Each step builds on the points and claims of
 * those before it, so their order matters.
 */
import { expect, test } from 'vitest';
import { amountOf } from '#server/features/assets';
import { bagOf } from '#server/features/bag/index';
import { startTestServer } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import { DailyTaskMsg, ShopMsg, TaskMsg } from '#src/proto';

const [GOLD, POTION] = [2, 200104];
const [LOG_IN, STRENGTHEN, BUY] = [1, 2, 3];
const DAY = 86_400_000;

/**
 * The limit divided by the 10 points of a run gives the runs per day: 10 allows one, 20 allows
 * two.
 */
const task = (id: number, deed: number, count: number, award_limit = 10) => ({
  mission: { mis_id: 900 + id, mis_line: 4, mis_name: '', progress_detection: [count], target1_type: deed },
  row: {
    id,
    classify_id: 1,
    mis_id: 900 + id,
    title: '',
    icon: '',
    award: [[GOLD, 5]] as const,
    active_award: 10,
    award_limit,
    recover_times: 1,
    recover_cost: 10,
  },
});
/**
 * Strengthening needs three deeds and none happens in this test, so it is the task that stays
 * unfinished.
 */
const tasks = [task(LOG_IN, 8, 1), task(STRENGTHEN, 15, 3), task(BUY, 17, 1, 20)];

const rows: FixtureRows = {
  cfg_mission: tasks.map(({ mission }) => mission),
  cfg_missionDaily: tasks.map(({ row }) => row),
  cfg_missionDailyactive: [10, 30].map((vitality, i) => ({ id: i + 1, vitality, active_award: [[POTION, 1]] })),
  cfg_item: [
    { id: GOLD, type: 13 },
    { id: POTION, overlay_num: 99 },
  ],
  cfg_marketItemgene: [{ id: 5, item: [[POTION, 1]], discount: [[GOLD, 1]] }],
};

test('finished daily tasks earn points that open boxes, and missed tasks can be made up for', async () => {
  const { enter, clock, game } = await startTestServer(rows);
  const client = await enter('ann');
  const player = game.worlds.get(1)!.playerByName('ann')!;
  // The potions held at the start are subtracted later, so that only the one from the box is
  // counted.
  const potions = bagOf(player).count(POTION);
  const taskOf = async (id: number) =>
    (await client.ask(DailyTaskMsg.list, { id: 0 })).task_msg.find(({ daily_id }) => daily_id === id)!;
  const claim = (daily_id: number) => client.try(DailyTaskMsg.claimAward, { daily_id });
  const open = (award_id: number) => client.try(DailyTaskMsg.claimActivityAward, { award_id });

  // Entering the game has already finished the login task, but its points come only with the
  // claim.
  expect(await taskOf(LOG_IN)).toMatchObject({ is_join: true, award_num: 1, vitality: 0 });
  // The calls run one after another. Code 1 is success and 31 means not done yet: the first box
  // needs 10 points, and the login task has a single run to claim.
  expect([await claim(STRENGTHEN), await open(1), await claim(LOG_IN), await claim(LOG_IN)]).toEqual([31, 31, 1, 31]);
  // The 10 points open box 1 once, and box 2 needs 30. There is no box 9.
  expect([await open(1), await open(1), await open(2), await open(9)]).toEqual([1, 32, 31, 6]);
  expect(bagOf(player).count(POTION) - potions).toBe(1);

  await client.ask(ShopMsg.CS_SHOP_BUY_CARGO, { id: 5, value: 1 });
  // Progress is pushed under the mission's id, 903, not under the daily task's id, 3.
  expect(
    (await client.pushed(TaskMsg.progressed, ({ task_doing }) => task_doing[0]?.t_id === 903)).task_doing,
  ).toMatchObject([{ pt_cur: [{ cur_num: 1 }] }]);
  // Five purchases in all, of which two count.
  for (let i = 0; i < 4; i++) await client.ask(ShopMsg.CS_SHOP_BUY_CARGO, { id: 5, value: 1 });
  expect((await taskOf(BUY)).award_num, 'no more runs than the day allows').toBe(2);
  expect([await claim(BUY), await claim(BUY), await claim(BUY)]).toEqual([1, 1, 31]);
  // Two claimed runs of 10 points make 20, and both deeds are used up.
  expect(await taskOf(BUY)).toMatchObject({ vitality: 20, award_num: 0, pt_cur: [{ cur_num: 0 }] });

  clock.now += DAY;
  expect(await client.ask(DailyTaskMsg.list, { id: 0 })).toMatchObject({
    total_active: 0,
    award_msg: { award_ids: [] },
  });
  // One login and two purchases earned 30 points, which outlast the day although the activity is
  // back at 0.
  expect(await client.ask(DailyTaskMsg.missed, { id: 0 })).toMatchObject({
    total_points: 30,
    ret_msg: [{ daily_id: STRENGTHEN, ret_num: 1 }],
  });
  const retrieve = (daily_id: number) => client.try(DailyTaskMsg.makeUp, { daily_id });
  const gold = amountOf(player, GOLD);
  // Purchases were complete yesterday, so nothing is left to make up. Strengthening can be made up
  // once, for 10 points and 5 gold.
  expect([await retrieve(BUY), await retrieve(STRENGTHEN), await retrieve(STRENGTHEN)]).toEqual([42, 1, 42]);
  expect(amountOf(player, GOLD) - gold).toBe(5);
  expect(await client.ask(DailyTaskMsg.missed, { id: 0 })).toMatchObject({ total_points: 20, ret_msg: [] });

  await claim(LOG_IN);
  // Two days on, the day before has passed without a call, so the login claimed just above does
  // not count for it.
  clock.now += 2 * DAY;
  const { ret_msg } = await client.ask(DailyTaskMsg.missed, { id: 0 });
  expect(
    ret_msg.map(({ daily_id }) => daily_id),
    'who was away yesterday missed all of it',
  ).toEqual([1, 2, 3]);
});
