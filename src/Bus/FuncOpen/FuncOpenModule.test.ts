/*
 * Runs a FuncOpenModule on small tables with stubbed role, task, stage and login state. The setup
 * first listens for opening events, then takes a second module through its login, so `opened` also
 * records what the login itself opens. Each test then changes `game` and dispatches a signal,
 * sends a server flag for a button, or queries the cache, and compares the recorded view ids, tips
 * or callbacks.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { Signal } from '#engine';
import { type Client, openClient, override } from '#src/game/testClient';
import { FuncOpenModule } from './FuncOpenModule';
import { onceOpened, whenOpen } from './whenOpen';

const opened = vi.fn();

/**
 * At login only `free` and `all` open with these values. One role reaches level 30 where `level`
 * needs two, and being at stage 3 means stage 2 was won last, where `stage` needs 3.
 */
const game = { levels: [35, 29], stage: 3, isLoginEnd: false };
const views = { free: 1, level: 2, gated: 3, stage: 4, all: 5 };
const functions = { level: 11, gated: 12, stage: 13, all: 14 };

let funcOpen: FuncOpenModule;

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  // Tests change `game` in place, so each one has to start from the same values again.
  Object.assign(game, { levels: [35, 29], stage: 3, isLoginEnd: false });
  client = await openClient({
    cfg_uiview: [
      { id: views.free, btnId: 7 },
      { id: views.level, func_id: functions.level },
      { id: views.gated, func_id: functions.gated, btnId: 8 },
      { id: views.stage, func_id: functions.stage },
      { id: views.all, func_id: functions.all },
    ],
    cfg_functionopen: [
      { id: functions.level, lvl_num: [2, 30] },
      { id: functions.gated, type: 2 },
      { id: functions.stage, instanceplot: 3 },
      { id: functions.all, lvl_num: [1, 30], task_id: 9, instanceplot: 2 },
    ],
    cfg_mission: [{ mis_id: 9, mis_name: '巡逻' }],
    cfg_instanceplot: [
      { id: 2, name: '车站' },
      { id: 3, name: '虫巢' },
    ],
  });
  const lvLimit = (level: number, count: number) => game.levels.filter((own) => own >= level).length >= count;
  override({
    YMain: {
      get isLoginEnd() {
        return game.isLoginEnd;
      },
    },
    // Fresh signals, so the manager that has already logged in does not listen to them.
    role_m: { lvLimit, onRoleUpGrade: new Signal() },
    task_m: { taskIsComplete: () => true },
    battle_m: { getCurBattleId: () => game.stage, curBattleIdChange: new Signal() },
  });
  // Has to listen before `afterLogin` below, which emits the first opening events.
  m.gEventMgr.on('onFuncOpen', ({ view_id }: { view_id: number }) => opened(view_id));
  // A second manager, so that the test sees its login.
  funcOpen = m.funcOpen = new FuncOpenModule();
  // The order matters: `start` creates the cache that `afterLogin` fills, and `beforeLogin`
  // subscribes to the signals that the tests dispatch.
  funcOpen.start();
  funcOpen.beforeLogin();
  funcOpen.afterLogin();
});

it('opens functions at the login or once their conditions are met', () => {
  expect(opened.mock.calls.flat()).toEqual([views.free, views.all]);
  game.isLoginEnd = true;
  game.levels = [35, 31];
  m.role_m.onRoleUpGrade.dispatch(1);
  game.stage = 4;
  m.battle_m.curBattleIdChange?.dispatch(0);
  // The first two entries come from the login. Views that are open already are skipped on a
  // recheck, so each signal adds just one id.
  expect(opened.mock.calls.flat().slice(2)).toEqual([views.level, views.stage]);
});

it('opens and closes a function that the server controls', () => {
  expect(funcOpen.isOpen(views.gated, false)).toBe(false);
  expect(client.showTip).not.toHaveBeenCalled();
  expect(funcOpen.isOpen(views.gated)).toBe(false);
  // The row has no unmet condition to name, so the general text for a closed function is shown.
  expect(client.showTip).toHaveBeenLastCalledWith('功能未开启', 26, true);
  for (const isOpen of [true, false, true]) {
    funcOpen.updateBtnOpenBySev(8, isOpen);
    expect(funcOpen.cache.isBtnOpen(8)).toBe(isOpen);
  }
  // Closing emits no event, so the three changes count as two openings.
  expect(opened.mock.calls.flat().filter((id) => id === views.gated)).toHaveLength(2);
});

it('runs callbacks that wait for a function once, when it opens', () => {
  const ran: string[] = [];
  whenOpen(views.free, () => ran.push('open already'));
  // This view opened during the login and doesn't open again, so the callback never runs.
  onceOpened(views.free, () => ran.push('too late'));
  whenOpen(views.level, () => ran.push('still closed'));
  onceOpened(views.gated, () => ran.push('once'));
  whenOpen(views.gated, () => ran.push('when'));
  const cancel = whenOpen(views.gated, () => ran.push('cancelled'));
  cancel();
  expect(ran).toEqual(['open already']);
  // The second opening finds no listeners left, because each wait cancels itself before it runs
  // its callback.
  for (const isOpen of [true, false, true]) funcOpen.updateBtnOpenBySev(8, isOpen);
  expect(ran).toEqual(['open already', 'once', 'when']);
});

it('shows the missing conditions of a locked function', () => {
  const { cache } = funcOpen;
  expect(cache.notFuncOpen(functions.level)).toBe('2角色30级开启');
  expect(client.showTip).toHaveBeenCalledWith('2角色30级开启', 26, true);
  expect(cache.notFuncOpen(functions.stage, false)).toBe('通关主线虫巢开启');
  expect(cache.notFuncOpen(functions.all, false)).toBe('');
  // With `check` off the text lists conditions that are already met, which is why it isn't empty
  // as above.
  expect(cache.notFuncOpen(functions.all, false, false)).toBe('1角色30级，完成巡逻任务，且通关主线车站开启');
  expect(cache.notUIOpen(views.free)).toBeUndefined();
  expect(cache.filterOpenViewIds([views.all, views.level, views.free])).toEqual([views.all, views.free]);
});
