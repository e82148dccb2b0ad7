/*
 * Follows the main task line through a client: progress is reported, the task is handed in, and
 * the reply names the next one. Two tests supply their own task rows, and the others run on the
 * test server's default tables. Numeric results are the codes that a request returns, with 1 for
 * success.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '#server/testServer';
import { BagMsg, HeroMsg, LoginMsg, MailMsg, QuickBattleMsg, TaskMsg } from '#src/proto';

test('the first task is done by talking, handed in and paid once', async () => {
  const { enter } = await startTestServer();
  const client = await enter('ann');
  const task = { task_id: 310001 };
  expect(await client.pushed(TaskMsg.list)).toMatchObject({ all_rank_tasks: [{ t_id: 310001, status: 2 }] });
  expect(await client.try(TaskMsg.handIn, task), 'nothing done yet').toBe(31);

  // Only the first report for 310001 counts. The one for 310002 is ignored because that task is
  // not current, and the repeated one because the goal of 1 is already reached, so the count stays
  // at 1.
  client.send(TaskMsg.reportStep, { task_id: 310002 });
  client.send(TaskMsg.reportStep, task);
  client.send(TaskMsg.reportStep, task);
  expect(await client.pushed(TaskMsg.progressed)).toMatchObject({
    task_doing: [{ t_id: 310001, pt_cur: [{ cur_num: 1 }] }],
  });
  expect(await client.ask(TaskMsg.handIn, task)).toMatchObject({ res: { result: 1 }, next_task_id: 310002 });
  expect((await client.pushed(LoginMsg.unpdateCurrentProto)).asset).toEqual([
    expect.objectContaining({ asset_type: 2, asset_num: 1100 }),
  ]);
  expect((await client.pushed(HeroMsg.ExpPoolProto)).exper_pool).toBe(150);
  // The first hand-in has moved the line on to 310002, so 310001 is now refused as an unknown
  // task, not as an unfinished one.
  expect(await client.try(TaskMsg.handIn, task), 'sent again').toBe(30);
  // A single asset message shows that the refused request paid nothing.
  expect(client.received.filter(({ id }) => id === LoginMsg.unpdateCurrentProto)).toHaveLength(1);
});

test('the reward of a task comes by mail when the bag is full', async () => {
  const PARCEL = 200101;
  const task = { mis_line: 1, mis_name: '搬运', progress_detection: [1] };
  const { enter } = await startTestServer({
    cfg_general: [{ id: 1, value: 3 }],
    cfg_mission: [{ ...task, mis_id: 310001, target1_type: 1, award_item: [[PARCEL, 1]], award_gold: [[2, 100]] }],
  });
  const client = await enter('ann');
  client.send(TaskMsg.reportStep, { task_id: 310001 });
  // The hand-in succeeds although the parcel doesn't fit, so a full bag can't block the main line.
  expect(await client.try(TaskMsg.handIn, { task_id: 310001 })).toBe(1);
  const { mail_list } = await client.ask(MailMsg.CS_GET_MAIL_LIST_INFO, {});
  expect(mail_list.map(({ title }) => title)).toEqual([['任务奖励']]);
  const { goods } = await client.ask(MailMsg.CS_READ_MAIL_MESSAGE, { mail_id: mail_list[0]!.id });
  expect(goods).toMatchObject([{ base_id: PARCEL, num: 1 }]);
});

test('finished tasks stay finished after a new login, and the end of the main line is reported', async () => {
  const { enter } = await startTestServer();
  const client = await enter('ann');
  client.send(TaskMsg.reportStep, { task_id: 310001 });
  await client.ask(TaskMsg.handIn, { task_id: 310001 });
  await client.ask(HeroMsg.createRoleProto, { hero_id: 2 });
  // With no next task the handler returns no reply body of its own, and the client reads the id as
  // 0.
  expect((await client.ask(TaskMsg.handIn, { task_id: 310002 })).next_task_id).toBe(0);

  const again = await enter('ann');
  // The current id is 0 now, which empties the list, while the last finished task is kept
  // separately and still sent.
  expect(await again.pushed(TaskMsg.list)).toMatchObject({ all_rank_tasks: [], last_complete_task_id: 310002 });
  const { bag_msg } = await again.pushed(BagMsg.FirstBagStorageProto);
  expect(bag_msg.find(({ base_id }) => base_id === 200104)?.num).toBe(5);
});

test('a task counts what the player did before it began', async () => {
  const task = { mis_line: 1, mis_name: '', progress_detection: [1] };
  const { enter } = await startTestServer({
    cfg_mission: [
      { ...task, mis_id: 310001, target1_type: 1, next_mis: [310002] },
      { ...task, mis_id: 310002, target1_type: 7 },
    ],
  });
  const client = await enter('ann');
  // The battle is fought while 310001 is current, so it can't advance 310002 directly. It is kept
  // in the lifetime count of deeds, from which 310002 takes its 1 when it starts.
  expect((await client.ask(QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT, { id: 0 })).innum).toBe(1);
  client.send(TaskMsg.reportStep, { task_id: 310001 });
  await client.ask(TaskMsg.handIn, { task_id: 310001 });
  expect(await client.pushed(TaskMsg.progressed)).toMatchObject({
    task_doing: [{ t_id: 310002, pt_cur: [{ cur_num: 1 }] }],
  });
  // The goal is 1, so the earlier battle alone completes the task.
  expect(await client.try(TaskMsg.handIn, { task_id: 310002 })).toBe(1);
});
