/*
 * Runs the daily task cache, its red dot and its views against a test client. Each test gets a
 * newly opened client with small config tables and a held line, so it writes task and activity
 * data into the cache itself. It then reads the sort order, the drawn nodes or the messages in
 * `client.line.sent`. Timed behaviour is driven by `pass`, whose argument is in milliseconds.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { hitTest, set, stage } from '#engine';
import { GameUtil } from '#src/framework/game/GameUtil';
import { type Client, openClient, override, pass, press } from '#src/game/testClient';
import { DailyTaskMsg, type Pt_Daily_Task_Msg } from '#src/proto';
import { EDailyType } from './DailyTaskCache';
import { DailyTaskMainView } from './DailyTaskMainView';
import { TaskDescribeUIView } from './TaskDescribeUIView';
import { DailyTaskItem } from './view/DailyTaskItem';

const { normal, active } = EDailyType;

/**
 * Defaults describe a task that is unlocked and open, with no progress, no cooldown and nothing to
 * claim, so each test names only what differs.
 */
const task = (daily_id: number, more: Partial<Pt_Daily_Task_Msg> = {}): Pt_Daily_Task_Msg => ({
  daily_id,
  is_join: true,
  vitality: 0,
  award_num: 0,
  may_innum: 0,
  buy_num: 0,
  cd_time: 0,
  is_open: true,
  pt_cur: [{ type: 4, cur_num: 0 }],
  ...more,
});

let client: Client;

beforeEach(async () => {
  // Task `id` belongs to mission `900 + id` and needs a progress of 2. Only task 5 is of the
  // active type, and ten points complete a task. Each language text is its own id, so a label
  // shows which entry was used.
  client = await openClient({
    cfg_mission: [1, 2, 3, 4, 5].map((id) => ({
      mis_id: 900 + id,
      mis_line: 4,
      mis_name: '',
      progress_detection: [2],
    })),
    cfg_missionDaily: [1, 2, 3, 4, 5].map((id) => ({
      id,
      classify_id: id === 5 ? active : normal,
      mis_id: 900 + id,
      title: `task ${id}`,
      icon: '',
      award_limit: 10,
      time: '18:00',
    })),
    cfg_missionDailyactive: [20, 50, 80].map((vitality, i) => ({ id: i + 1, vitality, active_award: [[7, 3]] })),
    cfg_language: [46_001, 46_002].map((id) => ({ id, zh: String(id) })),
  });
  // Replaced so that the calls can be counted without touching the main screen.
  vi.spyOn(m.main_m, 'updateBtnById').mockReturnValue();
  // The tests fill the cache themselves, so replies must not overwrite it.
  client.line.hold();
});

test('claimable tasks are listed first and locked ones last', () => {
  const { cache } = m.dailyTask_m;
  const order = () => cache.getTaskMsgSorted(normal).map(({ daily_id }) => daily_id);
  // Task 4 has reached its limit of 10 and task 1 is locked, so the open tasks 2 and 3 come first,
  // by id.
  cache.updateTasks([task(4, { vitality: 10 }), task(3), task(2), task(1, { is_join: false })]);
  expect(order()).toEqual([2, 3, 4, 1]);
  // A reward to claim outweighs the lock, which moves task 1 from last to first.
  cache.updateTask(task(1, { is_join: false, award_num: 1 }));
  expect(order()).toEqual([1, 2, 3, 4]);
  // While a guide is running, the task whose `guide` equals the main task's `t_tabid` goes ahead
  // even of claimable ones.
  override({ nGuide: { Guiding: true }, task_m: { mainTask: { ...m.task_m.mainTask!, t_tabid: 31 } } });
  set(m.st.getDailyTaskData(4)!, { guide: 31 });
  expect(order()).toEqual([4, 1, 2, 3]);
});

test('the red dot fetches the tasks once, then follows the tasks of its type and the activity chests', () => {
  const { cache, dailyTaskIsShowRedDot } = m.dailyTask_m;
  // The array is evaluated from left to right, so the message count is read after both calls and
  // shows that the second one sent nothing.
  expect([dailyTaskIsShowRedDot(), dailyTaskIsShowRedDot(), client.line.sent.length]).toEqual([false, false, 1]);
  cache.updateTasks([task(1), task(5, { pt_cur: [] })]);
  const dots = () => [EDailyType.all, normal, active].map((type) => dailyTaskIsShowRedDot(type));
  expect(dots()).toEqual([false, false, false]);
  // Mission 901 belongs to task 1, and 2 is exactly the progress it needs.
  m.dailyTask_m.updataDailyTask(901, 2);
  expect(dots()).toEqual([true, true, false]);
  // No task has mission 999, so the button's update count must stay at one.
  m.dailyTask_m.updataDailyTask(999, 2);
  expect(m.main_m.updateBtnById).toHaveBeenCalledTimes(1);
  // 20 points are just enough for the first chest. Its dot counts for the active type and goes out
  // once award 1 is listed as received.
  cache.updateTotalActive(20);
  expect(dots()).toEqual([true, true, true]);
  cache.updateAwards({ award_ids: [1] });
  expect(dots()).toEqual([true, true, false]);
});

test('a reached activity chest is claimed, and any other shows its contents', async () => {
  const { cache } = m.dailyTask_m;
  cache.updateTasks([]);
  cache.updateTotalActive(35);
  const view = (await m.uiMgr.showAndUpdateUI(DailyTaskMainView, normal))!;
  // The box holds the chests in reverse order, so the first child is the third chest.
  const [third, second, first] = view.ui.box_act.children as unknown as {
    img_pro: { fill: number };
    img_icon: never;
  }[];
  // With 35 points the first segment is full, the second is at (35 - 20) / (50 - 20) = 0.5, and
  // the third would be negative and is clamped to 0.
  expect([first, second, third].map((box) => box!.img_pro.fill)).toEqual([1, 0.5, 0]);
  press(first!.img_icon);
  expect(client.line.sent.at(-1)).toEqual([DailyTaskMsg.claimActivityAward, { award_id: 1 }]);
  const showItem = vi.fn();
  vi.spyOn(m.tip_m, 'showDetail').mockResolvedValue({ items: showItem } as never);
  press(second!.img_icon);
  await vi.waitFor(() => expect(showItem).toHaveBeenCalledWith(7));
});

test("a tap on a task's reward shows its details", async () => {
  const openItemsTip = vi.spyOn(GameUtil, 'openItemsTip').mockResolvedValue();
  await m.dailyTask_m.showDialog({
    ...m.st.getDailyTaskData(1)!,
    award: [
      [7, 3],
      [8, 1],
    ],
  });
  press(m.uiMgr.getUI(TaskDescribeUIView)!.ui.grid2);
  expect(openItemsTip.mock.calls).toEqual([[8]]);
});

test('rewards can be claimed as fast as the player taps, but a second tap on the last one does not lead away', async () => {
  const { cache } = m.dailyTask_m;
  cache.updateTasks([task(1, { award_num: 1 }), task(2, { award_num: 1 }), task(3)]);
  const { ui } = (await m.uiMgr.showAndUpdateUI(DailyTaskMainView, normal))!;
  pass(400);
  const cell = ui.list_task.getCell(0) as DailyTaskItem;
  const { x, y } = cell.btn_go.localToGlobal({ x: cell.btn_go.width / 2, y: cell.btn_go.height / 2 });
  const canTap = (): boolean => cell.btn_go.contains(hitTest(stage, x, y)!);
  stage.pointer.press(x, y);
  stage.pointer.release(x, y);
  // Finishing task 1 moves task 2, still claimable, into the top row, so the button stays
  // tappable. Finishing task 2 brings up task 3, which has nothing to claim, and there a quick tap
  // would leave the screen.
  const seen = [1, 2].map((id) => {
    cache.updateTask(task(id, { vitality: 10 }));
    m.dailyTask_m.onInfoRes();
    pass(20);
    return canTap();
  });
  expect(seen).toEqual([true, false]);
  // The block on the button is only temporary and has ended after another 400 ms.
  pass(400);
  expect(canTap()).toBe(true);
});

test('a task becomes available again when its cooldown ends', async () => {
  const { cache } = m.dailyTask_m;
  cache.updateTasks([task(1, { cd_time: 3 }), task(5, { is_open: false })]);
  const view = (await m.uiMgr.showAndUpdateUI(DailyTaskMainView, normal))!;
  const cell = () => {
    const found = view.ui.list_task.getCell(0);
    if (!(found instanceof DailyTaskItem)) throw new Error('no cell');
    return [found.txt_cd.visible && found.txt_cd.text, found.btn_go.label, found.btn_go.enabled];
  };
  pass(20);
  expect(cell()).toEqual(['00:00:02', '46002', false]);
  pass(2100);
  expect(cell()).toEqual([false, '46002', true]);
  view.onUpdateUI(active);
  pass(20);
  // Task 5 is closed, so its opening time takes the place of a countdown.
  expect(cell()).toEqual(['18:00', '未开启', false]);
});
