/*
 * Drives the task bar with a hand-built node tree and replaced managers, and checks what it
 * displays and which calls a tap leads to. The main task sits in an observable, so `hold` alone
 * makes the bar redraw. The military task is a plain object, so tests call `updateTaskBox` after
 * changing it. Effects are recorded as a set of ids, and time passes for tweens only when `wait`
 * updates the stage.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Box, type DisplayNode, HBox, type HtmlText, Label, NodeEvent, stage } from '#engine';
import type { MainScreen } from '#src/Bus/MainView/MainScreen';
import { openClient, override } from '#src/game/testClient';
import { UEConst } from '#src/ui/effects/UEConst';
import { observable, runInAction } from '#src/ui/view/observable';
import { MainTaskUIView } from './MainTaskUIView';
import { type MainTask, TaskStatus } from './taskTypes';

const { ACCEPT, COMPLETE } = TaskStatus;
const completeMainTask = vi.fn();
const execTask = vi.fn();
const showMilitaryView = vi.fn();
/** The effects that are currently playing. */
const effects = new Set<number>();

/**
 * The names matter: `part` looks nodes up by their path of names, such as 'mainTask/dot'.
 */
function named<Node extends DisplayNode>(node: Node, name: string, ...children: DisplayNode[]): Node {
  node.name = name;
  node.addChildren(...children);
  return node;
}

/**
 * Stands for the task store. Replacing the task or changing its `cur_num` inside an action must
 * both reach the bar.
 */
class Held {
  @observable accessor mainTask: MainTask | null = null;
}

let held: Held;
let military: { task?: { t_id: number; status: number }; rank: number; taskProgressNum: number };
let box: Box;
let tab: Box;
let bar: MainTaskUIView;

beforeEach(async () => {
  // The mocks and the effect set are shared by the whole module, so calls from one test would
  // otherwise count in the next.
  vi.clearAllMocks();
  effects.clear();
  await openClient({
    cfg_mission: [
      { mis_id: 1, mis_goal: '报到', progress_detection: [3], prompt: 1, award_gold: [[2, 0]] },
      { mis_id: 2, mis_goal: '招募', progress_detection: [1], target1_type: 23 },
      { mis_id: 3, mis_goal: '巡逻', progress_detection: [5] },
    ],
    cfg_heroMilitaryrank: [{ military_rank: 1, name: '列兵' }],
  });
  held = new Held();
  military = { rank: 1, taskProgressNum: 0 };
  override({
    task_m: {
      // A getter reads the observable at each access, so the bar sees later tasks; a plain
      // property would keep the initial null.
      get mainTask() {
        return held.mainTask;
      },
      completeMainTask,
      execTask,
    },
    military: { cache: military as typeof m.military.cache, showMilitaryView },
    role_m: { canCreateNextRole: true },
    ueMgr: { show: (id) => void effects.add(id), hide: (id) => void effects.delete(id) },
  });
  const award = named(new HBox(), 'awardDescBox', named(new Label(), 'awardName'), named(new Label(), 'awardNum'));
  box = named(
    new Box(),
    'taskBox',
    named(new Box(), 'mainTask', named(new Box(), 'desc_box'), award, named(new Box(), 'dot')),
    named(new Box(), 'feederTask', named(new Box(), 'desc_box')),
    named(new Box(), 'task_off'),
  );
  tab = new Box();
  // The open state: the box is at the edge and the tab lies just outside, at minus its own width.
  // Folded, they swap roles, with the box at -400 and the tab at 0.
  Object.assign(box, { width: 400, left: 0 });
  Object.assign(tab, { width: 40, left: -40 });
  stage.addChildren(box, tab);
  bar = new MainTaskUIView(box as MainScreen['taskBox'], tab);
  bar.updateShow(true);
});

/**
 * Replaces the whole record in one action, so the bar sees one change. `more` comes last and
 * overrides the defaults.
 */
const hold = (id: number, cur_num = 0, more: Partial<MainTask> = {}): void =>
  runInAction(() => {
    const flags = { isAutoAccept: false, isAutoGet: false, isAutoGuide: false };
    held.mainTask = { t_tabid: id, t_type: 1, cur_num, target_num: 1, status: ACCEPT, ...flags, ...more };
  });
const part = <T extends DisplayNode>(path: string): T => box.find<T>(path)!;
const goal = (path: string): string => part<HtmlText>(path).innerHTML;
const click = (name: string) => part(name).event(NodeEvent.CLICK);
/**
 * Advances in steps of 50 ms, so that tweens run through intermediate positions: 350 gives seven
 * updates.
 */
const wait = (ms: number): void => {
  for (let passed = 0; passed < ms; passed += 50) stage.update(50);
};

test('the task bar shows only with a task, and makes space for the tasks it has', () => {
  expect(box.visible).toBe(false);
  hold(1);
  expect([box.visible, box.bottom, part('feederTask').visible]).toEqual([true, 322, false]);
  military.task = { t_id: 3, status: ACCEPT };
  bar.updateTaskBox();
  expect([box.bottom, part('feederTask').y]).toEqual([349, 72]);
  runInAction(() => {
    held.mainTask = null;
  });
  // Without the main task, the military one moves up from 72 to 0 and the box sits lower, at 309
  // instead of 349.
  expect([box.bottom, part('feederTask').y, part('mainTask').visible]).toEqual([309, 0, false]);
  // Hides the box although a military task is still there.
  bar.updateShow(false);
  expect([box.visible, tab.visible]).toEqual([false, false]);
});

test('the progress is red until the goal is reached, then the task is highlighted', () => {
  // `hold` leaves `target_num` at 1, yet the bar shows 2/3 in red: the goal of 3 comes from the
  // table row.
  hold(1, 2);
  expect(goal('mainTask/desc_box/awards_desc')).toMatch(/【主】报到\(.*#b24444.*2\/3/);
  expect(effects.has(UEConst.UE_TASK_LIGHT2)).toBe(false);
  // The status stays ACCEPT, so the highlight follows the numbers and not the status.
  runInAction(() => {
    held.mainTask!.cur_num = 3;
  });
  expect(goal('mainTask/desc_box/awards_desc')).toMatch(/#5cb348.*3\/3/);
  expect(effects.has(UEConst.UE_TASK_LIGHT2)).toBe(true);
  expect([part<Label>('mainTask/awardDescBox/awardName').text, part('mainTask/awardDescBox/awardNum').visible]).toEqual(
    ['金币', false],
  );
});

test('a military task never shows more than its goal', () => {
  // A progress of 7 against a goal of 5 is shown as 5/5.
  Object.assign(military, { task: { t_id: 3, status: ACCEPT }, taskProgressNum: 7 });
  bar.updateTaskBox();
  bar.onMilitaryTaskUpdate();
  expect(goal('feederTask/desc_box/freed_desc')).toContain('5/5');
  // A completed military task no longer counts, and with no main task either the box has nothing
  // to show.
  military.task = { t_id: 3, status: COMPLETE };
  bar.updateTaskBox();
  expect(box.visible).toBe(false);
});

test('an arrow points at a new task until it is tapped', () => {
  hold(1);
  expect(effects.has(UEConst.UE_TASK_ARROW)).toBe(true);
  click('mainTask');
  expect([completeMainTask.mock.calls.length, effects.has(UEConst.UE_TASK_ARROW)]).toEqual([1, false]);
  // Progress on the same task doesn't bring the arrow back after the tap.
  hold(1, 1);
  expect(effects.has(UEConst.UE_TASK_ARROW)).toBe(false);
});

test('the arrow comes back when a screen stops the walk to the task', async () => {
  const ifStopped = vi.fn<typeof m.ecsCtrl.ifStopped>();
  override({ ecsCtrl: { ifStopped } });
  hold(1);
  click('mainTask');
  // The bar registers its callback only after the tap's promise has settled, so give it a turn
  // before reading the mock.
  await Promise.resolve();
  // Runs the registered callback by hand, as if a screen had stopped the walk.
  ifStopped.mock.lastCall?.[0]();
  expect(effects.has(UEConst.UE_TASK_ARROW)).toBe(true);
  click('mainTask');
  expect(effects.has(UEConst.UE_TASK_ARROW)).toBe(false);
});

test('a task with an automatic guide starts it at every change', () => {
  hold(2, 0, { isAutoGuide: true });
  expect(completeMainTask).toHaveBeenCalledTimes(1);
  // The same task with new progress counts as a change, so the guide runs again without a tap.
  hold(2, 1, { isAutoGuide: true });
  expect(completeMainTask).toHaveBeenCalledTimes(2);
});

test('a task for a new hero has a red dot while one can be created', () => {
  hold(2);
  expect(part('mainTask/dot').visible).toBe(true);
  override({ role_m: { canCreateNextRole: false } });
  // `role_m` isn't observable here, so the bar has to be told to look again.
  bar.checkCanCreateRole();
  expect(part('mainTask/dot').visible).toBe(false);
});

test('the task bar ignores taps while it folds, and then the military task opens its window', async () => {
  hold(1);
  military.task = { t_id: 3, status: ACCEPT };
  bar.updateTaskBox();
  click('feederTask');
  expect([execTask.mock.calls, showMilitaryView.mock.calls.length]).toEqual([[[3]], 0]);
  click('task_off');
  // Part of the fold has run by now, and the tap has to be dropped without any call.
  wait(350);
  click('mainTask');
  expect(completeMainTask).not.toHaveBeenCalled();
  // Each attempt moves time on by another 350 ms, until box and tab have reached their folded
  // places.
  await vi.waitFor(() => {
    wait(350);
    expect([box.left, tab.left]).toEqual([-400, 0]);
  });
  // Before the fold this tap led to `execTask`. It is repeated until the bar accepts taps again,
  // and then it opens the window.
  await vi.waitFor(() => {
    click('feederTask');
    expect(showMilitaryView).toHaveBeenCalled();
  });
});
