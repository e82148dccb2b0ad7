/*
 * Plays main-line and task fights from entering the field to the result screen, with the real
 * battle module and a local server. The setup stubs the parts around it: the field, the replay,
 * the screen cover and the main view. Tests take control through `endFight`, which ends the
 * replay, and `onWave`, which reports a wave of the field. They then check the requests sent, the
 * screens open and the view that the player ends up in.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Signal } from '#engine';
import { isUnfinished } from '#src/Bus/Common/cutFight';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import type { Entity } from '#src/ecs/core';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { HeroMsg, StageMsg, TaskMsg } from '#src/proto';
import { WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';
import type { BattleModule } from './BattleModule';
import { FIELD_FIGHT_STATE } from './field/fieldStates';
import { BattleUIView } from './screens/BattleUIView';
import { MatchDetailsUIView } from './screens/MatchDetailsUIView';
import { MatchResultUIView } from './screens/MatchResultUIView';
import { MissionCopyResultUIView } from './screens/MissionCopyResultUIView';

const FIRST = 200001;
/**
 * Builds a stage row with a boss and four points; `more` overrides single fields.
 */
const stage = (id: number, more = {}) => ({
  id,
  chapter: 1,
  section: 1,
  name: `stage ${id}`,
  map: 5,
  map_afk: 5,
  boss: [[9, 1] as const],
  point_num: 4,
  ...more,
});

const settle = () => idle();
/**
 * Moves the clock in steps of 100 ms and lets promises settle after each one, so that a timer set
 * by a reply still gets its share of the time. One big jump would pass before such a timer exists.
 * Times are rounded up to whole steps: 250 passes 300 ms.
 */
const passSlowly = async (ms: number) => {
  for (let at = 0; at < ms; at += 100) {
    pass(100);
    await settle();
  }
};

let line: Client['line'];
let idle: Client['idle'];
let showTip: Client['showTip'];
let battle: BattleModule;
/**
 * Set when the replay starts; calling it plays the end of the fight.
 */
let endFight: (() => void) | undefined;
/** Callback that the field calls at each wave. */
let onWave: ((wave: number) => void) | undefined;

/** The local server cannot be made to pick a winner, so the reports are canned. */
const report = (war_res: number) => ({ war_res, bs: [{}] });

/** Stubs the server's report of the stage with the given result. */
const fought = (war_res: number) => {
  // The reply names `FIRST` as its stage, whatever stage the test is at.
  const war_command = report(war_res);
  line.stubReply(StageMsg.StartBattleProto, { customs_id: FIRST, war_command });
};

beforeEach(async () => {
  vi.clearAllMocks();
  ({ line, idle, showTip } = await openClient({
    cfg_instanceplot: [
      stage(FIRST, { next_checkpoint: 1, gold_firstawd: [[2, 200]], item_firstawd: [[7, 3]], open_lv: [1, 5] }),
      stage(FIRST + 1, { continuous: 2, map_edit: 1 }),
      stage(FIRST + 2, { boss: undefined }),
    ],
    cfg_map: [{ id: 5, explain: '丛林', mapUrl: '' }],
    cfg_item: [{ id: 7, name: '芯片', rare: 1 }],
    cfg_monster: [{ id: 9, monstername: '虫后' }],
    cfg_currency: [{ id: 2, src: 'coin.png' }],
    cfg_advanceNotice: [
      { id: 1, instanceplot: FIRST + 1, type: 2, unlock_detail: '市场' },
      { id: 2, instanceplot: FIRST + 4, type: 2, unlock_detail: '竞技场' },
    ],
    cfg_language: [
      { id: 10101, zh: '确定' },
      { id: 54250, zh: '再通过$0关解锁$1' },
      { id: 59104, zh: '击败$0' },
    ],
    cfg_instanceMission: [
      { id: 1, map_id: 5, monster: [[9, 1]], gold_award: [[2, 500]], drop_award: [[7, 2]], view: 1 },
    ],
  }));
  // By default the player is at the first stage and the chapter is not finished. Tests replace
  // this reply to move the player on.
  line.stubReply(StageMsg.GetCurBattleIdProto, { customs_id: FIRST, state: 0 });
  line.stubReply(StageMsg.StopBattleProto, {});
  override({
    main_m: {
      curViewState: MainViewState.MAIN_CITY,
      noField: false,
      isHandBossOver: false,
      // Writes the state back, so tests can read from `curViewState` where the player was sent.
      showMainView: async (state) => override({ main_m: { curViewState: state } }),
      showMainChallengeBtn: vi.fn(),
      showMainScene: async () => {},
    },
    role_m: { lvNum: (level: number) => (level <= 5 ? 1 : 0) },
    YMain: { get_is_open: () => true },
    ecsCtrl: { resumeWorld: vi.fn() },
    map: { show_chapter: vi.fn(async () => true), show_world: vi.fn() },
    common_popUp_m: { startTweenCountDownTime: async (end) => end?.() },
  });
  battle = m.battle_m;
  // Plays the state of the field: entering sets it and stopping clears it. The getter below reads
  // it at each call, so the module sees the change.
  let field = FIELD_FIGHT_STATE.NONE;
  vi.spyOn(battle.fieldFightCtrl, 'fieldState', 'get').mockImplementation(() => field);
  // Keeps the wave callback for the tests and reports that the player has arrived.
  vi.spyOn(battle.fieldFightCtrl, 'gotoFrontFieldFight').mockImplementation(async (callback) => {
    onWave = callback;
    field = FIELD_FIGHT_STATE.FRONT_FIELD_FIGHT;
    return true;
  });
  vi.spyOn(battle.fieldFightCtrl, 'leaveWhenArriveNextPoint').mockReturnValue();
  vi.spyOn(battle.fieldFightCtrl, 'stopAllFieldFight').mockImplementation(async () => {
    field = FIELD_FIGHT_STATE.NONE;
  });
  const replay = battle.cmdFightCtrl;
  Object.assign(replay, {
    initPveFight: vi.fn(async () => {}),
    startFight: vi.fn((_report, onEnd) => {
      // The replay doesn't end by itself; a test has to call this.
      endFight = onEnd;
    }),
    exitFight: vi.fn((left?: () => void) => left?.()),
  });
  vi.spyOn(replay, 'isReady', 'get').mockReturnValue(true);
  // The cover finishes at once, so a start doesn't wait for its animation unless a test changes
  // this.
  vi.spyOn(battle.overlay, 'showScreenBlock').mockImplementation((end) => end?.());
  await battle.GetBattleId();
  // Drops the requests of the setup, so that tests see just their own.
  line.forget();
});

const requests = () => line.sent.map(([id]) => id);

test('the current stage never goes back', async () => {
  const listener = vi.fn();
  battle.curBattleIdChange.add(listener);
  // Each pair holds the stage that the server names and the one expected afterwards. A later stage
  // is taken over, while an earlier one and 0 are ignored.
  for (const [customs_id, expected] of [
    [FIRST + 1, FIRST + 1],
    [FIRST, FIRST + 1],
    [0, FIRST + 1],
  ]) {
    line.stubReply(StageMsg.GetCurBattleIdProto, { customs_id, state: 1 });
    await battle.GetBattleId();
    expect(battle.getCurBattleId()).toBe(expected);
  }
  // Three replies, but one change: the ignored ones don't call the listeners.
  expect(listener.mock.calls).toEqual([[FIRST + 1]]);
  expect([battle.getCurBattleName(), battle.chapterEnd]).toEqual([`丛林stage ${FIRST + 1}`, true]);
});

test('a victory is reported and paid, and the next stage opens by itself', async () => {
  fought(1);
  expect(await battle.showMatchUI()).toBe(true);
  expect(await battle.showMatchUI(), 'the player is there').toBe(false);
  // Not awaited, because the fight stays open until `endFight` is called.
  void battle.startBattle();
  await passSlowly(300);
  expect(isUnfinished()).toBe(true);
  endFight?.();
  // The one-minute limit ends the same fight again; the result must be handled only once.
  endFight?.();
  await passSlowly(1200);
  expect(line.sent.filter(([id]) => id === StageMsg.StopBattleProto)).toEqual([
    [StageMsg.StopBattleProto, { customs_id: FIRST, war_res: 1 }],
  ]);
  // These are the rewards for the first victory, taken from the row of the stage.
  expect(battle.getCurGainGood()).toEqual({ coins: [[2, 200]], goods: [[7, 3]] });

  const result = m.uiMgr.getUI(MatchResultUIView)!;
  expect(isUnfinished()).toBe(false);
  const texts = textsOf(result.ui);
  expect(texts).toContain(`丛林stage ${FIRST}`);
  expect(texts).toContain('再通过3关解锁竞技场');
  expect(texts.filter((text) => text.startsWith('x'))).toEqual(['x200', 'x3']);
  // The result is still open after these 8.5 seconds and gone two seconds later, when the details
  // of the next stage have taken its place.
  await passSlowly(8500);
  expect(result.isShow()).toBe(true);
  await passSlowly(2000);
  expect([result.isShow(), m.uiMgr.isShowing(MatchDetailsUIView)]).toEqual([false, true]);
  expect(m.main_m.curViewState).toBe(MainViewState.FIELD);
});

test('whoever has won returns to the field even if the chapter’s map can’t be shown', async () => {
  fought(1);
  // The map of the chapter refuses to open, so the way back can't depend on it.
  override({ main_m: { isHandBossOver: true }, map: { show_chapter: async () => false } });
  void battle.startBattle();
  await passSlowly(300);
  endFight?.();
  // Long enough for the result screen to close by itself, as nobody presses its button.
  await passSlowly(15_000);
  expect([m.uiMgr.isShowing(BattleUIView), m.main_m.curViewState]).toEqual([false, MainViewState.FIELD]);
});

test('a lost stage sends no result to the server', async () => {
  fought(2);
  void battle.startBattle();
  await passSlowly(300);
  endFight?.();
  await passSlowly(1200);
  const result = m.uiMgr.getUI(MatchResultUIView)!;
  expect(textsOf(result.ui)).toContain('提升实力后再来挑战');
  // Leaving the result leads to the field without any report to the server.
  press(result.ui.btn_sure2);
  await settle();
  expect(requests()).not.toContain(StageMsg.StopBattleProto);
  expect([battle.warRes, m.main_m.curViewState]).toEqual([2, MainViewState.FIELD]);
});

test('a player who has left a fight can try again if the field cannot be loaded', async () => {
  fought(2);
  void battle.startBattle();
  await passSlowly(300);
  // Leaves the player without a view or a field, so that the failed loading below can't fall back
  // on an old one.
  override({ main_m: { noField: true, curViewState: MainViewState.NONE } });
  // Just the first attempt fails; the next one uses the stub of the setup and arrives.
  vi.mocked(battle.fieldFightCtrl.gotoFrontFieldFight).mockResolvedValueOnce(false);
  // Closes the dialog at once and runs its callback, which starts the next attempt without a
  // press.
  const ask = vi.spyOn(m.common_tips, 'showTipsDialog').mockImplementation(async ({ onClose }) => onClose?.());
  await battle.stopBattleFight();
  expect(ask).toHaveBeenCalledTimes(1);
  expect(m.main_m.curViewState).toBe(MainViewState.FIELD);
});

test('a player whom the next chapter’s field does not reach can try again', async () => {
  const { FIELD, NONE } = MainViewState;
  // The stub keeps both values in step: there is no field exactly while the view is NONE.
  const showMainView = async (state: MainViewState) =>
    override({ main_m: { curViewState: state, noField: state === NONE } });
  override({ main_m: { showMainView, curViewState: FIELD, updateHandUpInfoShow() {}, isShowHandIncome() {} } });
  // State 1 marks the chapter as finished, as the first test shows through `chapterEnd`.
  line.stubReply(StageMsg.GetCurBattleIdProto, { customs_id: FIRST, state: 1 });
  line.stubReply(StageMsg.nextChapter, { customs_id: FIRST + 1 });
  await battle.GetBattleId();
  // Three attempts fail and the fourth arrives. The player is asked twice, so one of the failures
  // is followed by another attempt without a dialog.
  for (let tries = 0; tries < 3; tries++) {
    vi.mocked(battle.fieldFightCtrl.gotoFrontFieldFight).mockResolvedValueOnce(false);
  }
  const ask = vi.spyOn(m.common_tips, 'showTipsDialog').mockImplementation(async ({ onClose }) => onClose?.());
  await battle.goNextChapter();
  expect([ask.mock.calls.length, m.main_m.curViewState]).toEqual([2, FIELD]);
});

test('the field of a stage that was reached on another device replaces the old one', async () => {
  await battle.showMatchUI();
  // The stubs don't change this getter, so it is set by hand to tell the module that the field is
  // running.
  vi.spyOn(battle.fieldFightCtrl, 'isInFieldState', 'get').mockReturnValue(true);
  const setCopyId = vi.spyOn(battle.fieldFightCtrl, 'setCopyId');
  line.stubReply(StageMsg.GetCurBattleIdProto, { customs_id: FIRST + 1 });
  await battle.catchUp();
  await settle();
  // The first call comes from `showMatchUI`, the second from catching up with the server's stage.
  expect(battle.fieldFightCtrl.gotoFrontFieldFight).toHaveBeenCalledTimes(2);
  expect(setCopyId).toHaveBeenLastCalledWith(FIRST + 1);
});

// Each case puts an open promise where the module looks for something that the player is busy
// with.
test.each<[string, (way: Promise<never>) => void]>([
  ['a story loads', (loading) => override({ story_m: { loading } })],
  ['a story runs', (way) => override({ story_m: { finish: () => way } })],
  ['the player is on the way to the city', (arrival) => override({ maincity_m: { arrival } })],
])('the field does not begin anew while %s, but once the player is back', async (_, begin) => {
  await battle.showMatchUI();
  vi.spyOn(battle.fieldFightCtrl, 'isInFieldState', 'get').mockReturnValue(true);
  // Replaced before `begin` runs, since a promise calls its executor at once.
  let end = (): void => {};
  begin(
    new Promise((resolve) => {
      end = () => resolve(undefined as never);
    }),
  );
  await battle.catchUp();
  await settle();
  // The one call is that of `showMatchUI`; the new beginning waits for the promise.
  expect(battle.fieldFightCtrl.gotoFrontFieldFight).toHaveBeenCalledTimes(1);
  end();
  await settle();
  expect(battle.fieldFightCtrl.gotoFrontFieldFight).toHaveBeenCalledTimes(2);
});

test('a field that begins anew twice, as after a refused fight, stays on the screen', async () => {
  await battle.showMatchUI();
  const goToField = vi.mocked(battle.fieldFightCtrl.gotoFrontFieldFight);
  const ends: ((isThere: boolean) => void)[] = [];
  // Both restarts hang on their way to the field, and their endings are kept in order, so the
  // older one can be answered first.
  for (let times = 0; times < 2; times++) {
    goToField.mockImplementationOnce(() => new Promise((end) => ends.push(end)));
    void battle.restartField();
    await settle();
  }
  const showMainView = vi.fn();
  override({ main_m: { showMainView } });
  // The older way fails after a newer one has begun. Its failure must not change the view, so the
  // only call expected is that of the second way.
  for (const isThere of [false, true]) {
    ends.shift()!(isThere);
    await settle();
  }
  expect(showMainView.mock.calls).toEqual([[MainViewState.FIELD]]);
});

test('a fight ends after a minute, or when the player gives up', async () => {
  fought(1);
  void battle.startBattle();
  await passSlowly(300);
  const page = m.uiMgr.getUI(BattleUIView)!;
  expect(page.ui.timerText.text).toBe('00:59');
  // Together with the 300 ms before, 59.3 seconds have passed, which is still within the limit.
  await passSlowly(59_000);
  expect(requests()).not.toContain(StageMsg.StopBattleProto);
  // At 61.8 seconds the result has been sent, although `endFight` was never called.
  await passSlowly(2500);
  expect(requests()).toContain(StageMsg.StopBattleProto);

  // Giving up has no effect on the replay yet; it does once `fightState` is 3.
  battle.exitBattleFight();
  expect(battle.cmdFightCtrl.exitFight).not.toHaveBeenCalled();
  battle.cmdFightCtrl.fightState = 3;
  battle.exitBattleFight();
  expect(battle.cmdFightCtrl.exitFight).toHaveBeenCalled();
});

test('a stage can start by itself after some waves, at the place that the idle field has reached', async () => {
  // This stage has `continuous: 2`, the setting under test.
  battle.setCurBattleId(FIRST + 1);
  fought(1);
  // Pairs of the point reached and the place sent. The stage has four points, so 2 is sent as it
  // is, while 5 lies beyond the last and is sent as 1.
  for (const [reached, place] of [
    [2, 2],
    [5, 1],
  ]) {
    // Clears the field of the previous round; otherwise `showMatchUI` would find the player
    // already there and do nothing.
    await battle.stopAllFieldFight();
    await battle.showMatchUI();
    expect(m.main_m.showMainChallengeBtn).not.toHaveBeenCalled();
    vi.spyOn(battle.fieldFightCtrl, 'curMonsPointIndex', 'get').mockReturnValue(reached!);
    // Opened to show that the automatic start also closes it.
    await m.uiMgr.showAndUpdateUI(MatchDetailsUIView);
    line.forget();
    // Wave 2 is still too early and sends nothing; wave 3 starts the fight.
    onWave?.(2);
    await settle();
    expect(requests()).toEqual([]);
    onWave?.(3);
    await passSlowly(300);
    expect(m.uiMgr.isShowing(MatchDetailsUIView)).toBe(false);
    expect(line.sent).toContainEqual([StageMsg.StartBattleProto, { map_pos_index: place }]);
  }
});

test.each([
  [1, ['任务完成', '击败虫后']],
  [2, ['任务失败', '未能击败虫后']],
])('a task fight with result %i tells how it ended and then returns to the task', async (war_res, expected) => {
  line.stubReply(TaskMsg.fight, { war_command: report(war_res) });
  line.stubReply(TaskMsg.settleFight, {});
  const done = vi.fn();
  battle.startMissionBattle(77, 1, done);
  await passSlowly(1200);
  endFight?.();
  await passSlowly(1200);
  // A victory is settled with the server once, a defeat not at all.
  expect(line.sent.filter(([id]) => id === TaskMsg.settleFight)).toHaveLength(war_res === 1 ? 1 : 0);
  const { ui } = m.uiMgr.getUI(MissionCopyResultUIView)!;
  expect(isUnfinished()).toBe(false);
  expect(textsOf(ui).filter((text) => /任务|击败/.test(text))).toEqual(expected);
  // The caller hears of the end when the player closes the result, not when the fight is over.
  expect(done).not.toHaveBeenCalled();
  press(ui.btn_sure);
  await settle();
  expect(done).toHaveBeenCalledTimes(1);
});

test('a fight that can’t be set up leaves no broken screen over the field', async () => {
  fought(1);
  await battle.showMatchUI();
  // The replay never becomes ready, so the start has to take its cover away and return to the
  // field.
  vi.spyOn(battle.cmdFightCtrl, 'isReady', 'get').mockReturnValue(false);
  const hides = vi.spyOn(battle.overlay, 'hideScreenBlock');
  await battle.startBattle();
  expect(hides).toHaveBeenCalled();
  expect(m.main_m.curViewState).toBe(MainViewState.FIELD);
});

test('the chapter’s map no longer covers the field while the details of the next stage load', async () => {
  // Both stubs write to one list, which makes their order visible.
  const steps: string[] = [];
  override({ map: { hide_chapter: () => void steps.push('map closes') } });
  vi.spyOn(battle.fieldFlow, 'showGoMatchDetailsUI').mockImplementation(async () => void steps.push('details open'));
  // Makes the field open the details of the next stage as soon as the player arrives.
  battle.fieldFlow.opensNextStage = true;
  await battle.showMatchUI();
  expect(steps).toEqual(['map closes', 'details open']);
});

test('the cracked screen falls from the first picture of a story', async () => {
  fought(1);
  // Gives the stage a story, which then has to begin before the pieces may fall.
  Object.assign(m.st.table.cfg_instanceplot.row(FIRST)!, { story_id: [15] });
  const onBegin = new Signal();
  override({ story_m: { startup: async () => true, onBegin, finish: async () => {} } });
  // Counts the calls whose second argument is set, which are those that let the pieces fall.
  const drops = () => vi.mocked(battle.overlay.showScreenBlock).mock.calls.filter(([, falls]) => falls).length;
  await battle.showMatchUI();
  void battle.startBattle();
  await passSlowly(1000);
  // A second has passed, but the story hasn't shown its first picture yet, so the screen stays
  // cracked.
  expect(drops()).toBe(0);
  onBegin.dispatch();
  await settle();
  expect(drops()).toBe(1);
  expect(battle.cmdFightCtrl.startFight).toHaveBeenCalledOnce();
});

test('a refused result leads back to the field, at the stage that the server names', async () => {
  fought(1);
  void battle.startBattle();
  await passSlowly(300);
  // A number instead of a body makes the server refuse the request.
  line.stubReply(StageMsg.StopBattleProto, 6);
  line.stubReply(StageMsg.GetCurBattleIdProto, { customs_id: FIRST + 1, state: 0 });
  endFight?.();
  await passSlowly(1500);
  expect(showTip).toHaveBeenCalledTimes(1);
  expect(m.uiMgr.isShowing(BattleUIView)).toBe(false);
  // The victory is not counted; the stage comes from the server's new answer.
  expect([battle.getCurBattleId(), m.main_m.curViewState]).toEqual([FIRST + 1, MainViewState.FIELD]);
});

test.each([
  ['while the screen breaks', false],
  ['while its pieces fall', true],
])('a start that is interrupted %s is given up, and the next one works', async (_, hangsAtDrop) => {
  fought(1);
  await battle.showMatchUI();
  const block = vi.mocked(battle.overlay.showScreenBlock);
  // Holds back the callback in the phase under test and runs it in the other. With `hangsAtDrop`
  // false the breaking hangs, with true the falling.
  block.mockImplementation((end, drop = false) => drop === hangsAtDrop || end?.());
  void battle.startBattle();
  await passSlowly(300);
  await battle.stopAllFieldFight();
  await passSlowly(300);
  expect(m.uiMgr.isShowing(BattleUIView)).toBe(false);
  // By the time the pieces fall the replay has been set up and must be left again. While the
  // screen breaks there is nothing to leave yet.
  expect(battle.cmdFightCtrl.exitFight).toHaveBeenCalledTimes(hangsAtDrop ? 1 : 0);
  expect(battle.cmdFightCtrl.startFight).not.toHaveBeenCalled();

  // With the cover working again, a second start must not be blocked by the one given up.
  block.mockImplementation((end) => end?.());
  await battle.showMatchUI();
  void battle.startBattle();
  await passSlowly(300);
  expect(battle.cmdFightCtrl.startFight).toHaveBeenCalledTimes(1);
});

test('the screen is covered while the field is being entered', async () => {
  override({ YMain: { isLoginEnd: true } });
  const isCovered = () => m.uiMgr.isShowing(WaitChangeUIView);
  const covers: boolean[] = [];
  // Holds the replies back, so the first look at the cover happens while the module waits for the
  // server.
  line.hold();
  const way = battle.showMatchUI();
  await vi.waitFor(() => expect(requests()).toContain(StageMsg.GetCurBattleIdProto));
  covers.push(isCovered());
  line.release();
  // The second look happens during the entry itself. `push` returns the new length, so the
  // comparison is true and reports an arrival.
  vi.mocked(battle.fieldFightCtrl.gotoFrontFieldFight).mockImplementationOnce(async () => covers.push(isCovered()) > 0);
  await way;
  expect([...covers, isCovered()]).toEqual([true, true, false]);
});

test('entering the field is cancelled when the player goes elsewhere', async () => {
  // Not awaited, so that the stop below arrives while the entry is still under way.
  const way = battle.showMatchUI();
  await battle.stopAllFieldFight();
  expect(await way).toBe(false);
  expect(battle.fieldFightCtrl.gotoFrontFieldFight).not.toHaveBeenCalled();
  // The cancellation applies to that one entry; the next works as usual.
  expect(await battle.showMatchUI()).toBe(true);
});

test('a mode’s fight that is stopped while the field ends is never set up', async () => {
  // The set-up first waits for the field to end, which leaves time to stop it before the replay is
  // touched.
  const setUp = battle.initCommandFight({ mapId: 5, warHeros: [] });
  battle.stopCommandFight();
  await setUp;
  expect(battle.cmdFightCtrl.initPveFight).not.toHaveBeenCalled();
});

test('a second start of a task’s fight leaves the first one alone', async () => {
  line.stubReply(TaskMsg.fight, { war_command: report(1) });
  const done = vi.fn();
  battle.startMissionBattle(77, 1, done);
  battle.startMissionBattle(77, 1, done);
  // A main-line fight must not push in either while the task's fight is running.
  void battle.startBattle();
  await passSlowly(1500);
  // Requests for the current stage and for hero attributes are left out, as they don't start a
  // fight. One request for the task's fight remains.
  expect(requests().filter((id) => id !== StageMsg.GetCurBattleIdProto && id !== HeroMsg.RolesAttrValuesProto)).toEqual(
    [TaskMsg.fight],
  );
  expect(battle.cmdFightCtrl.startFight).toHaveBeenCalledTimes(1);
  expect(done).not.toHaveBeenCalled();
});

test('without a report the player stays in the field', async () => {
  line.stubReply(StageMsg.StartBattleProto, 40);
  await battle.showMatchUI();
  await battle.startBattle();
  expect(showTip).toHaveBeenCalledTimes(1);
  expect(m.main_m.curViewState).toBe(MainViewState.FIELD);
  // The request fails before the replay is set up, so there is nothing to undo.
  expect(battle.cmdFightCtrl.initPveFight).not.toHaveBeenCalled();
});

test('the details of a stage open only where there is something to fight', async () => {
  await battle.showGoMatchDetailsUI();
  pass(40);
  const { ui } = m.uiMgr.getUI(MatchDetailsUIView)!;
  expect(textsOf(ui)).toEqual(expect.arrayContaining([`丛林stage ${FIRST}`, '虫后', '进入战斗']));
  // This row has no boss, so there is nobody to challenge.
  battle.setCurBattleId(FIRST + 2);
  await battle.showGoMatchDetailsUI();
  expect(showTip.mock.lastCall?.[0]).toBe('该关卡不可挑战');
  // No row has this id, which is told to the player as having cleared the stages.
  battle.setCurBattleId(FIRST + 9);
  await battle.showGoMatchDetailsUI();
  expect(showTip.mock.lastCall?.[0]).toBe('已通关');
});

test('statistics count only fighters that were there at the start', () => {
  override({ ecsCtrl: { getSelfTeam: () => [{ id: 3 } as Entity], getEnemys: () => [{ id: 7 } as Entity] } });
  // Creates the records for the fighters of both teams, here 3 and 7; later changes don't add new
  // ones.
  battle.initBattleStat();
  // A negative change is damage: 120 counts as dealt by 3 and as borne by 7.
  battle.updateState(3, 7, -120);
  battle.updateState(3, 3, 50);
  // Fighter 8 has no record, so this hit is dropped on both sides, and the damage of 3 stays at
  // 120 instead of 130.
  battle.updateState(3, 8, -10);
  expect([3, 7, 8].map(battle.getStatByEntityId)).toEqual([
    { hurt: 120, bear: 0, heal: 50 },
    { hurt: 0, bear: 120, heal: 0 },
    undefined,
  ]);
});
