/*
 * Plays the task features through a test client and a game server, and checks the state that
 * `m.task_m` shows and the requests it sends. Some tests let the server answer for real. Others
 * call `listenAlone`, which swaps in a fresh manager and holds back its requests, so that the
 * state follows from pushed messages alone. `state` and `sent` condense the two results into short
 * arrays for comparison.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { handlerOf } from '#server/game/handlers';
import { second } from '#server/game/moments';
import { type Client, openClient, override } from '#src/game/testClient';
import { withCuts } from '#src/game/testCuts';
import { HeroMsg, type Pt_TaskItem, TaskMsg } from '#src/proto';
import { TaskModule } from './TaskModule';
import { type MissionRow, TaskStatus } from './taskTypes';

const { UNACCEPT, ACCEPT, COMPLETE, GET } = TaskStatus;

/**
 * The defaults give a main-line task that reaches its goal at a progress of 1; tests override only
 * what matters to them.
 */
const task = (mis_id: number, more: Partial<MissionRow> = {}): MissionRow => ({
  mis_id,
  mis_line: 1,
  mis_name: `${mis_id}`,
  progress_detection: [1],
  ...more,
});

const showGains = vi.fn();
/** Returns the task requests that were sent, with their task ids. */
const sent = () =>
  client.line.sent.filter(([, body]) => 'task_id' in body).map(([id, body]) => [id, Reflect.get(body, 'task_id')]);

let client: Client;

// The main line runs from 310001 to 310002 and ends there, since 310002 has no next_mis; 310003
// stands outside that chain. Team level 1 has two tasks and level 2 has none, which makes level 2
// the highest.
beforeEach(async () => {
  client = await openClient({
    cfg_mission: [
      task(310001, { next_mis: [310002], receive_type: 1, target1_type: 1 }),
      task(310002, { target1_type: 23, award_item: [[200104, 2]] }),
      task(310003, { progress_detection: [3], auto_complete: 1 }),
      task(320001, { mis_line: 2, target1_type: 23 }),
      task(320002, { mis_line: 2, target1_type: 23, need_level: [2, 1], progress_detection: [0] }),
      task(330001, { mis_line: 3 }),
      task(340001, { mis_line: 4 }),
    ],
    cfg_team: [
      { team_level: 1, team_name: '青铜', team_mission: [320001, 320002] },
      { team_level: 2, team_name: '白银', team_mission: [] },
    ],
    cfg_item: [
      { id: 2, rare: 2 },
      { id: 200104, overlay_num: 99 },
      { id: 7, name: '药剂', rare: 4 },
    ],
    cfg_gene: [{ id: 5, name: '豹' }],
    cfg_roleunlock: [{ id: 2, lvl_num: 0 }],
    cfg_heroCreate: [1, 2].map((id) => ({ id, type: 1, create_id: [[1], [2]] })),
  });
  showGains.mockClear();
  override({ common_popUp_m: { showGainGoodsV2: showGains } });
});

/** Installs a new task manager. The server gets no requests, so only the test's pushes count. */
function listenAlone(): void {
  // The handlers of the manager created with the client must go before initModule adds the new
  // ones; otherwise the old manager would react to the pushes too, and its requests would show up
  // in `sent`.
  for (const id of [TaskMsg.list, TaskMsg.progressed] as const) m.netMgr.offAll(id);
  m.task_m = new TaskModule();
  m.task_m.initModule();
  client.line.hold();
}

/**
 * Gives id, status and progress while a task is current, and otherwise whether the line has ended,
 * so a plain `true` means the end.
 */
const state = () => {
  const { mainTask, isMainTaskEnd } = m.task_m;
  return mainTask ? [mainTask.t_tabid, mainTask.status, mainTask.cur_num] : isMainTaskEnd;
};
/**
 * With task_type 0 the task is routed by its table row; only an id without a row depends on the
 * type.
 */
const item = (t_id: number, status = ACCEPT, task_type = 0): Pt_TaskItem => ({
  t_id,
  status,
  task_type,
  nojoin_type: 0,
  timer: 0,
});
const pushProgress = (t_id: number, cur_num: number) =>
  client.push(TaskMsg.progressed, { task_doing: [{ t_id, pt_cur: [{ type: 1, cur_num }] }] });

test('the main line is played to its end', async () => {
  const onComplete = vi.fn();
  m.task_m.onTaskComplete.add(onComplete);
  expect(state()).toEqual([310001, ACCEPT, 0]);
  m.netMgr.request(TaskMsg.reportStep, { task_id: 310001 });
  await vi.waitFor(() => expect(state()).toEqual([310001, COMPLETE, 1]));
  await m.task_m.completeMainTask();
  expect(state()).toEqual([310002, ACCEPT, 0]);
  // Neither main task may open the gains window, not even 310002, which has an award_item.
  expect(showGains).not.toHaveBeenCalled();

  m.netMgr.request(HeroMsg.createRoleProto, { hero_id: 2 });
  await vi.waitFor(() => expect(state()).toEqual([310002, COMPLETE, 1]));
  await m.task_m.completeMainTask();
  expect(state()).toBe(true);
  expect(showGains).not.toHaveBeenCalled();
  expect(onComplete.mock.calls).toEqual([[310001], [310002]]);
});

test('the team level can be raised once all of its tasks are claimed', async () => {
  const { task_m } = m;
  const tasks = () => [320001, 320002].map((id) => task_m.getOneTeamtask_NET(id)?.status);
  // The first call finds no data, answers false and starts the request whose reply the next line
  // waits for.
  expect(task_m.teamTaskIsShowRedDot()).toBe(false);
  await vi.waitFor(() => expect(tasks()).toEqual([ACCEPT, UNACCEPT]));
  expect([task_m.getCurTeamLv(), task_m.lv_prog, task_m.next_teamName]).toEqual([1, { cur: 0, aim: 2 }, '白银']);

  m.netMgr.request(HeroMsg.createRoleProto, { hero_id: 2 });
  await vi.waitFor(() => expect(tasks()[0]).toBe(COMPLETE));
  // No task is claimed yet, but one finished task is enough for the dot.
  expect(task_m.teamUpgradeHasDot).toBe(true);
  // 320002 needs two heroes of level 1. The second hero now exists, and the server's next second
  // brings the task to completion.
  second.happen(client.world);
  await vi.waitFor(() => expect(tasks()[1]).toBe(COMPLETE));
  for (const id of [320001, 320002]) task_m.completeTeamTask(id);
  await vi.waitFor(() => expect(tasks()).toEqual([GET, GET]));
  // Both tasks are claimed, so 2 of 2 is reached, and level 2 exists: the dot now stands for the
  // upgrade.
  expect([task_m.lv_prog.cur, task_m.teamTaskIsShowRedDot()]).toEqual([2, true]);

  task_m.upgradeTeamLv();
  await vi.waitFor(() => expect(task_m.getCurTeamLv()).toBe(2));
  // Level 2 has 0 tasks, so 0 of 0 would count as ready, but without a level 3 there is no upgrade
  // to announce.
  expect(task_m.teamTaskIsShowRedDot(), 'nothing is left to do').toBe(false);
});

test('a team task that was completed during a lost connection can be claimed', async () => {
  const line = await withCuts(client);
  m.task_m.initTeamUpgrade();
  // The first reply must be in before the cut, so that COMPLETE can only come from what happens
  // after it.
  await client.idle();
  await line.cut();
  // Running the handler directly on the server finishes the task while the client is cut off. The
  // client learns of it only through the fetch that follows the reconnect.
  handlerOf(HeroMsg.createRoleProto)!.run(client.player, { hero_id: 2 });
  await line.reconnect();
  expect(m.task_m.getOneTeamtask_NET(320001)?.status).toBe(COMPLETE);
});

// Each case gives the listed tasks, the last completed id, the expected state and the expected
// requests. A listed main task wins over the successor of the last one. Id 9 has no row, so as a
// listed task it is passed over, and as the last task it ends the line.
test.each([
  ['a new player takes the first task', [], 0, [310001, UNACCEPT, 0], [[TaskMsg.accept, 310001]]],
  ['the next task after the last one', [], 310001, [310002, UNACCEPT, 0], []],
  ['the end of the line', [], 310002, true, []],
  ['an unknown last task', [], 9, true, []],
  ['the running task', [item(310002, COMPLETE)], 310001, [310002, COMPLETE, 0], []],
  ['a task without a row', [item(9, ACCEPT, 1)], 310001, [310002, UNACCEPT, 0], []],
])('the task list sets the main task: %s', async (_, tasks, lastCompleted, expected, requests) => {
  listenAlone();
  await client.push(TaskMsg.list, { all_rank_tasks: tasks, last_complete_task_id: lastCompleted });
  expect(state()).toEqual(expected);
  expect(sent()).toEqual(requests);
});

test('a later list does not change the current main task', async () => {
  listenAlone();
  // The first list makes 310002 current. The empty list and the one with a newer status must both
  // leave it at ACCEPT.
  for (const tasks of [[item(310002)], [], [item(310002, COMPLETE)]]) {
    await client.push(TaskMsg.list, { all_rank_tasks: tasks, last_complete_task_id: 310001 });
    expect(state()).toEqual([310002, ACCEPT, 0]);
  }
});

test('a line that has ended on another device stays at its end when the reply to an earlier task arrives', async () => {
  m.netMgr.request(TaskMsg.reportStep, { task_id: 310001 });
  await vi.waitFor(() => expect(state()).toEqual([310001, COMPLETE, 1]));
  // Held from here on, the hand-in of 310001 stays unanswered while the list already reports
  // 310002 as completed. Once released, the late reply must not bring 310002 back as the current
  // task.
  client.line.hold();
  void m.task_m.completeMainTask();
  await client.push(TaskMsg.list, { all_rank_tasks: [], last_complete_task_id: 310002 });
  await client.line.release();
  await client.idle();
  expect(state()).toBe(true);
});

test('accepting sends the id of the current task', async () => {
  listenAlone();
  await client.push(TaskMsg.list, { all_rank_tasks: [], last_complete_task_id: 310001 });
  // The current task is still UNACCEPT, so the same call that hands in a finished task sends an
  // accept request here.
  void m.task_m.completeMainTask();
  expect(sent()).toEqual([[TaskMsg.accept, 310002]]);
});

test('a task that completes automatically is handed in at its goal', async () => {
  listenAlone();
  // No list came first: progress alone makes 310003 the current task. Its goal is 3, so 2 leaves
  // it at ACCEPT, while 3 completes it and sends the hand-in without a call from the test.
  await pushProgress(310003, 2);
  expect([state(), sent()]).toEqual([[310003, ACCEPT, 2], []]);
  await pushProgress(310003, 3);
  expect([state(), sent()]).toEqual([[310003, COMPLETE, 3], [[TaskMsg.handIn, 310003]]]);
});

test('military and daily tasks are passed to their features', async () => {
  const [updateTaskStatus, updateTaskProgress, updataDailyTask] = [vi.fn(), vi.fn(), vi.fn()];
  override({ military: { updateTaskStatus, updateTaskProgress }, dailyTask_m: { updataDailyTask } });
  listenAlone();
  await client.push(TaskMsg.list, {
    all_rank_tasks: [item(330001), item(340001), item(310002)],
    last_complete_task_id: 0,
  });
  // The listed daily task 340001 reaches no feature, because the list has no handler for its line.
  expect(updateTaskStatus.mock.calls).toEqual([[item(330001)]]);
  // Id 9 has no row and is dropped, which is why the military mock is called just once.
  for (const id of [330001, 340001, 9]) await pushProgress(id, 2);
  expect(updateTaskProgress).toHaveBeenCalledOnce();
  expect(updataDailyTask).toHaveBeenCalledWith(340001, 2);
  expect(state()).toEqual([310002, ACCEPT, 0]);
});

test('tasks before the current one count as done, and the current one at its goal', async () => {
  listenAlone();
  const { taskIsComplete } = m.task_m;
  // Before any list there is no current task; 310001 then counts as done, but id 0 does not.
  expect([taskIsComplete(0), taskIsComplete(310001)]).toEqual([false, true]);
  await client.push(TaskMsg.list, { all_rank_tasks: [item(310002)], last_complete_task_id: 0 });
  const done = () => [310001, 310002, 310003].map(taskIsComplete);
  expect(done()).toEqual([true, false, false]);
  // The goal of 310002 is 1, so it counts as done before it is handed in.
  await pushProgress(310002, 1);
  expect(done()).toEqual([true, true, false]);
});

// Only one requirement is named: combat power comes before level, and level before earlier tasks.
// Earlier tasks without a row are left out of the text, so [9] alone leaves the sentence without
// names.
test.each([
  [{ need_combat: 500, need_level: [2, 30] }, '达到500战斗力可接任务'],
  [{ need_level: [2, 30], need_mis: [310001] }, '2角色达到30级可接任务'],
  [{ need_mis: [310001, 9, 310002] }, '需要完成前置任务310001、310002后可接任务'],
  [{ need_mis: [9] }, '需要完成前置任务'],
  [{}, '未满足接取条件'],
] satisfies [Partial<MissionRow>, string][])('a task with the requirements %o shows "%s"', (needs, text) => {
  expect(m.task_m.getUnMeetTips(task(1, needs))).toBe(text);
});

// The result runs from genes through items and gold to experience. Item 8 has no row in cfg_item
// and is dropped.
test('awards are listed with their colours, without unknown items', () => {
  const row = task(1, {
    award_exp: 30,
    award_gold: [[2, 100]],
    award_item: [
      [7, 2],
      [8, 1],
    ],
    award_gene: [[5, 1, 1, 0]],
  });
  expect(m.task_m.formatReward(row)).toEqual([
    { color: '#7B68EE', name: '豹', num: 1 },
    { color: '#FFA500', name: '药剂', num: 2 },
    { color: '#4797F9', name: '金币', num: 100 },
    { color: '#bebebe', name: '经验值', num: 30 },
  ]);
});
