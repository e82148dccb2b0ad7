/*
 * The first test plays a whole promotion with a client and the server's code, and waits for the
 * cache to follow before each next step. The second feeds the cache of a fresh module by hand, so
 * it checks the handling of progress without any messages. Both rely on the small config below.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { giveItems } from '#server/features/bag/index';
import { second } from '#server/game/moments';
import type { FixtureRows } from '#src/config/fixture';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient, override } from '#src/game/testClient';
import { type Draft, HeroMsg, type Pt_task_doing, TaskMsg } from '#src/proto';
import { MilitaryModule } from './MilitaryModule';
import { MilitaryUpgradeUIView } from './MilitaryUpgradeUIView';

const [MEDAL, HP] = [200421, 11001];
const [CREATE_HERO, HAND_IN] = [23, 3];
const MAIN_TASK = 310001;

const rank = (military_rank: number) => ({ military_rank, name: `rank ${military_rank}`, icon: '' });

/**
 * The numbers are chosen to fit each other. Each of the two missions of rank 1 pays 2 medals,
 * which together make the 4 that the promotion costs, and level 50 at rank 2 blocks the promotion
 * after that.
 */
const rows: FixtureRows = {
  // Unlock all functions.
  cfg_functionopen: [],
  cfg_roleunlock: [{ id: 2, lvl_num: 0 }],
  cfg_heroCreate: [1, 2].map((id) => ({ id, type: 1, create_id: [[1], [2]] })),

  cfg_general: [{ id: 1, value: 40 }],
  cfg_item: [{ id: MEDAL, name: 'medal', overlay_num: 99 }],
  cfg_mission: [
    { mis_id: 1, mis_line: 3, progress_detection: [1], target1_type: CREATE_HERO, award_item: [[MEDAL, 2]] },
    { mis_id: 2, mis_line: 3, progress_detection: [1], target1_type: HAND_IN, award_item: [[MEDAL, 2]] },
    { mis_id: MAIN_TASK, mis_line: 1, progress_detection: [1], target1_type: 1 },
  ],
  cfg_heroMilitaryrank: [
    { ...rank(1), need_lv: [1, 1], need_combat: 10, need_item: [[MEDAL, 4]], need_mis: [1, 2] },
    { ...rank(2), need_lv: [1, 50], attribute: [[HP, 500]] },
    rank(3),
  ],
};

const showAndUpdateUI = vi.fn();

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
  override({ uiMgr: { showAndUpdateUI } });
});

test('two tasks and their medals lead to the next rank, which strengthens the heroes', async () => {
  const { military } = m;
  const { cache } = military;
  // The server moves the tasks on when a second passes, so the test triggers that moment itself
  // instead of waiting for a clock.
  const passSecond = () => second.happen(client.world);
  const comesTo = (t_id: number, status: number) => vi.waitFor(() => expect(cache.task).toEqual({ t_id, status }));

  await comesTo(1, 1);
  passSecond();
  await comesTo(1, 2);
  // The first task is still open here, so the request has to fail, which shows as exactly one tip.
  military.rise();
  await vi.waitFor(() => expect(client.showTip).toHaveBeenCalledTimes(1));
  // A second hero fulfils mission 1. Its 2 medals arrive and mission 2 becomes the current task.
  await ask(HeroMsg.createRoleProto, { hero_id: 2 });
  passSecond();
  await comesTo(2, 2);
  expect([cache.taskCompleteNum, m.bag_m.getNumByTabId(MEDAL)]).toEqual([1, 2]);
  m.netMgr.request(TaskMsg.reportStep, { task_id: MAIN_TASK });
  await ask(TaskMsg.handIn, { task_id: MAIN_TASK });
  // The server has not looked yet whether the last task is done, and still owes its medals.
  giveItems(client.player, [[MEDAL, 2]]);
  await vi.waitFor(() => expect(m.bag_m.getNumByTabId(MEDAL)).toBe(4));
  // Without an argument the question is about rank 2, which is now possible. Rank 1 is already
  // held, so it gets no dot.
  expect([cache.isTaskComplete, military.getBtnIfDot(), military.getBtnIfDot(1)]).toEqual([true, true, false]);

  const before = m.YMain.fightPower;
  military.rise();
  await vi.waitFor(() => expect(showAndUpdateUI).toHaveBeenCalledWith(MilitaryUpgradeUIView, 2));
  // The bag held 4 medals and the promotion took 4. The 2 left are those that the server still
  // owed for mission 2.
  expect([cache.rank, m.bag_m.getNumByTabId(MEDAL), m.role_m.getRolesArr()[0]?.rank]).toEqual([2, 2, 2]);
  expect(m.YMain.fightPower - before, 'two heroes with 500 HP more').toBe(200);
  expect(military.getBtnIfDot(), 'the third rank asks for level 50').toBe(false);
});

const doing = (t_id: number, cur_num: number): Draft<Pt_task_doing> => ({ t_id, pt_cur: [{ type: 3, cur_num }] });

test('progress can arrive before its task, and decides whether the task is done', () => {
  const { cache } = new MilitaryModule();
  cache.updateTaskProgress(doing(1, 0) as Pt_task_doing);
  // No task was known, so the cache makes one from the progress, with the status of an accepted
  // task.
  expect(cache.task).toEqual({ t_id: 1, status: 2 });
  cache.updateTaskProgress(doing(1, 1) as Pt_task_doing);
  expect([cache.task?.status, cache.taskProgressNum, cache.taskCompleteNum]).toEqual([3, 1, 1]);
  cache.updateTaskStatus({ t_id: 2, status: 2 });
  // A task with another id drops the old progress, so the count falls back to 0. Mission 1 still
  // counts as complete, because it stands before mission 2 in the rank's list.
  expect([cache.taskProgressNum, cache.taskCompleteNum, cache.isTaskComplete]).toEqual([0, 1, false]);
  cache.updateRank(1, null);
  // Without a current task all tasks of the rank count as done, here 2 of 2.
  expect([cache.taskCompleteNum, cache.isTaskComplete]).toEqual([2, true]);
});
