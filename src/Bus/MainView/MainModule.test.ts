/*
 * Tests the buttons and screen states of `main_m` on a client that is opened anew from small
 * tables before each test. `showUI` is mocked to hand out a fake screen, which the module then
 * fills and draws on as if it were real. Results are read from the module's own state, the
 * recorded draw calls, the tips and the messages to the server.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { type Client, openClient } from '#src/game/testClient';
import { SceneMsg } from '#src/proto';
import { MainModule, type MainTaskBar } from './MainModule';
import type { MainScreen } from './MainScreen';
import { BtnLocalType, BtnViewState, MainViewState } from './mainTypes';

const { NONE, MAIN_CITY, FIELD, UN_SHOW_ALL } = MainViewState;
const { rightActivityFunc, midFloatBtn, leftMainBtn } = BtnLocalType;

let tip: Client['showTip'];
let line: Client['line'];
/** Records the draw calls of the fake screen. */
const drawn = vi.fn();
/**
 * Reading any property gives a function that records its name and arguments. `then` must be
 * undefined, because the screen is the result of a promise: with a `then` function it would be
 * taken for a promise itself, and awaiting it would never end.
 */
const screen = new Proxy(
  {},
  { get: (_, name) => (name === 'then' ? undefined : drawn.bind(null, name)) },
) as MainScreen;

const gene = {
  redDots: { a: 0, b: 0 },
  openA: vi.fn(),
  openB: vi.fn(),
  // Looks the count up through `gene` at each call, so it also sees the new `redDots` object that
  // `beforeEach` puts there.
  dotA: () => gene.redDots.a,
  dotB: () => gene.redDots.b,
};
const updateShow = vi.fn();
// Must be set before a screen is first shown, since `initScreen` creates the task bar from this
// static field.
MainModule.TaskBar = class implements MainTaskBar {
  updateShow = updateShow;
  updateTaskBox(): void {}
  async unfold(): Promise<void> {}
  onMilitaryTaskUpdate(): void {}
  checkCanCreateRole(): void {}
};

const button = { name: '', icon: '', show: BtnViewState.IN_MAIN, sort: 1, local: rightActivityFunc };
/**
 * Id of a feature whose condition, `lvl_num: [5, 100]`, is not met in these tests.
 */
const never = 99;

let main: MainModule;
const clicked = (id: number) => main.onBtnClick(main.getButton(id));

beforeEach(async () => {
  // Clears the recorded calls but keeps the implementations, which matters for the mocks that are
  // shared by all tests.
  vi.clearAllMocks();
  gene.redDots = { a: 0, b: 0 };
  ({ line, showTip: tip } = await openClient(
    {
      cfg_mainuibutton: [
        { ...button, id: 1000, local: leftMainBtn },
        { ...button, id: 1, name: '基因', sort: 2, fixed: 1, camp_show: 1, show: BtnViewState.ALL },
        { ...button, id: 2, name: '公会', show: BtnViewState.IN_FIELD },
        { ...button, id: 3, name: '组队', local: midFloatBtn, fixed: 1 },
        { ...button, id: 4, name: '无界面' },
      ],
      cfg_uiview: [
        { id: 390101, btnId: 1000, name: '主城', module: 'maincity_m', openfunc: 'show' },
        {
          id: 11,
          btnId: 1,
          order: 1,
          name: '甲',
          module: 'gene_m',
          openfunc: 'openA',
          dotfunc: 'dotA',
          openParam: [5],
        },
        { id: 12, btnId: 1, order: 2, name: '乙', module: 'gene_m', openfunc: 'openB', dotfunc: 'dotB' },
        { id: 21, btnId: 2, name: '公会', module: 'guild_m', func_id: never },
        { id: 31, btnId: 3, name: '组队', module: 'team_m' },
      ],
      cfg_functionopen: [{ id: never, lvl_num: [5, 100] }],
    },
    {
      gene_m: gene as object,
      battle_m: { hide: vi.fn() },
      maincity_m: { show: vi.fn() },
    },
  ));
  vi.spyOn(m.uiMgr, 'showUI').mockResolvedValue(screen as never);
  vi.spyOn(m.uiMgr, 'hideUI');
  main = m.main_m;
});

describe('buttons', () => {
  // Button 2 waits for feature 99, button 3 is a floating one that `onFuncOpen` skips, and button
  // 4 has no view and so is not even registered. Locking button 1 leaves it active because
  // `updateBtnOpen` takes the lock from the `funcOpen` cache, not from its argument.
  it('are active once one of their views is unlocked, and floating ones once their feature unlocks them', () => {
    expect([1, 2, 3, 4].map((id) => main.isBtnActive(id))).toEqual([true, false, false, false]);
    main.unLockBtnById(3);
    expect(main.isBtnActive(3)).toBe(true);
    main.lockBtnById(1);
    expect(main.isBtnActive(1)).toBe(true);
  });

  // Button 1 is already active, so activating it again checks that no list gets it twice. In
  // `field`, button 2 comes first because locked buttons precede unlocked ones.
  it('appear once in each list that their row allows', async () => {
    await main.showMainView(MAIN_CITY);
    main.activeBtn(1);
    main.activeBtn(2);
    // A recorded call is the method's name followed by its arguments, so `slice(1)` leaves the
    // lists in front.
    const [lists] = drawn.mock.calls
      .filter(([name]) => name === 'updateRightOrLeftBtnList')
      .at(-1)!
      .slice(1);
    const ids = Object.entries(lists).map(([name, list]) => [name, (list as { id: number }[]).map(({ id }) => id)]);
    expect(Object.fromEntries(ids)).toEqual({
      fixed_main: [1],
      fixed_camp: [1],
      camp: [1],
      main: [1],
      fixed_field: [1],
      field: [2, 1],
    });
  });

  // With both counts at 0 the view with `order` 1 opens and gets its `openParam`. Once only the
  // second view has a red dot, that one opens instead.
  it('open their first view with a red dot, or else their first one', async () => {
    await clicked(1);
    expect(gene.openA).toHaveBeenCalledWith(5);
    gene.redDots.b = 1;
    await clicked(1);
    expect(gene.openB).toHaveBeenCalledTimes(1);
    expect(main.getViewRedDotById(12)).toBe(1);
    expect(main.getViewRedDotById(21)).toBe(0);
  });

  it('show a tip with the reason when they are locked', async () => {
    await clicked(2);
    expect(tip).toHaveBeenLastCalledWith('5角色100级开启', 26, true);
    await clicked(3);
    expect(tip).toHaveBeenLastCalledWith('组队未开启', 26, true);
    expect(await main.openViewById(21)).toBe(false);
    expect(tip).toHaveBeenLastCalledWith('5角色100级开启', 24, true);
  });
});

describe('states of the main screen', () => {
  // A function, because `line` is replaced before each test.
  const reported = () => line.bodies(SceneMsg.reportScreen);

  // Four calls give three reports: the second city call has the same state as the first and
  // returns before `enterMainScene`.
  it('are reported to the server once per change', async () => {
    for (const state of [MAIN_CITY, MAIN_CITY, FIELD, NONE]) await main.showMainView(state);
    expect(reported()).toEqual([{ map_type: true }, { map_type: true }, { map_type: false }]);
    expect(main.noField).toBe(true);
  });

  // The state is `MAIN_CITY` both times, but the `noField` left by the camp keeps the second call
  // from counting as the same.
  it('change back from the guild camp to the city', async () => {
    await main.showMainView(MAIN_CITY, true);
    expect([main.noField, updateShow.mock.lastCall]).toEqual([true, [false]]);
    await main.showMainView(MAIN_CITY);
    expect([main.noField, updateShow.mock.lastCall]).toEqual([false, [true]]);
    expect(reported()).toHaveLength(2);
  });

  it('stay the same while the whole screen is hidden', async () => {
    await main.showMainView(MAIN_CITY);
    await main.showMainView(UN_SHOW_ALL);
    expect(m.uiMgr.hideUI).toHaveBeenCalled();
    expect(main.curViewState).toBe(MAIN_CITY);
  });

  // From the field, one failed try is the end of it. After `NONE` there are two more tries with a
  // dialog between them, which makes `show` succeed before it closes: 1 + 2 = 3 calls.
  it('return to the city, and after a fight only a retry helps if that fails', async () => {
    const show = vi.mocked(m.maincity_m.show).mockResolvedValue(false);
    const ask = vi.spyOn(m.common_tips, 'showTipsDialog').mockImplementation(async ({ onClose }) => {
      show.mockResolvedValue(undefined);
      onClose?.();
    });
    await main.showMainView(FIELD);
    await main.showMainScene();
    expect([show.mock.calls.length, ask.mock.calls.length]).toEqual([1, 0]);
    await main.showMainView(NONE);
    await main.showMainScene();
    expect([show.mock.calls.length, ask.mock.calls.length]).toEqual([3, 1]);
  });

  it('are noted only once the screen is there, and the player can load its files again', async () => {
    vi.mocked(m.uiMgr.showUI).mockResolvedValueOnce(undefined);
    vi.spyOn(m.uiMgr, 'isState').mockReturnValue(true);
    // This dialog does not close by itself, so the test decides when the player tries again.
    const ask = vi.spyOn(m.common_tips, 'showTipsDialog').mockResolvedValue();
    const opened = main.showMainView(MAIN_CITY);
    await vi.waitFor(() => expect(ask).toHaveBeenCalledOnce());
    expect(main.curViewState).toBeUndefined();
    ask.mock.lastCall![0].onClose?.();
    await opened;
    expect(main.curViewState).toBe(MAIN_CITY);
  });

  // The city is change 1 and the fight change 2. When the city's screen arrives, 1 no longer
  // equals the counter and the city gives up.
  it('are those of the last change, also if a fight begins while the city opens', async () => {
    await Promise.all([main.showMainView(MAIN_CITY), main.showMainView(NONE)]);
    expect([main.curViewState, main.noField]).toEqual([NONE, true]);
  });

  // Hiding raises the change counter, so the retry finds itself outdated and stops before it asks
  // for the screen.
  it('keep the screen out of a fight that begins while the player is asked to load its files again', async () => {
    const ask = vi.spyOn(m.common_tips, 'showTipsDialog').mockResolvedValue();
    vi.mocked(m.uiMgr.showUI).mockResolvedValueOnce(undefined);
    vi.spyOn(m.uiMgr, 'isState').mockReturnValue(true);
    const opened = main.showMainView(MAIN_CITY);
    await vi.waitFor(() => expect(ask).toHaveBeenCalledOnce());
    await main.showMainView(UN_SHOW_ALL);
    vi.mocked(m.uiMgr.showUI).mockClear();
    ask.mock.lastCall![0].onClose?.();
    await opened;
    expect(m.uiMgr.showUI).not.toHaveBeenCalled();
  });

  // The repeated state must call `showUI` once more, yet add no second report to the one from the
  // first call.
  it('come back where something has hidden the screen and the player has stayed', async () => {
    await main.showMainView(MAIN_CITY);
    await main.showMainView(UN_SHOW_ALL);
    vi.mocked(m.uiMgr.showUI).mockClear();
    await main.showMainView(MAIN_CITY);
    expect([vi.mocked(m.uiMgr.showUI).mock.calls.length, reported().length]).toEqual([1, 1]);
  });

  // Each row gives the expected final state and what happens while the city is opening. In the
  // second, showing `NONE` again still raises the change counter, because `noField` is true by
  // then, and so the field is not brought back.
  it.each([
    ['the field is left as it was', FIELD, async () => {}],
    ['a fight that has begun meanwhile keeps the screen', NONE, () => main.showMainView(NONE)],
  ])('if the city cannot be entered, %s', async (_, state, meanwhile) => {
    vi.mocked(m.battle_m.hide).mockImplementation(() => main.showMainView(NONE));
    vi.mocked(m.maincity_m.show).mockImplementationOnce(async () => {
      // The field must already have been left when the city is tried.
      expect(main.curViewState).toBe(NONE);
      await meanwhile();
      return false;
    });
    await main.showMainView(FIELD);
    await main.openViewById(390101);
    expect([main.curViewState, main.noField]).toEqual([state, state === NONE]);
  });

  it('hide the field before the city opens', async () => {
    await main.openViewById(390101);
    expect(m.battle_m.hide).toHaveBeenCalledBefore(vi.mocked(m.maincity_m.show));
  });
});
