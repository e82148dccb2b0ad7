/*
 * Checks that fights, a countdown and a display of gains go on when the popup that belongs to them
 * never opens. `openWithout` replaces what shows maps and fights, and makes `showUI` return
 * nothing for one chosen view. `endRun` takes a run from its start to the confirmed exit, after
 * which the tests look at the overlay, the way home and the result. The mocks `goHome` and `fight`
 * are shared, so `openWithout` clears their calls and has to run before anything is counted.
 */
import { expect, test, vi } from 'vitest';
import { ArenaBattle } from '#src/Bus/Arena/ArenaBattle';
import { ArenaPopup } from '#src/Bus/Arena/ArenaPopup';
import { ArenaPanel } from '#src/Bus/Arena/arenaTypes';
import { CountDownView } from '#src/Bus/CommonPopUp/CountDownView';
import { PrayGetAwardTip } from '#src/Bus/CommonPopUp/PrayGetAwardTip';
import { TipsDialogUIViewV2 } from '#src/Bus/CommonTips/TipsDialogUIViewV2';
import { DungeonsBattle } from '#src/Bus/Dungeons/DungeonsBattle';
import { DungeonsPopup } from '#src/Bus/Dungeons/DungeonsPopup';
import { DungeonsExpBattle } from '#src/Bus/DungeonsExp/DungeonsExpBattle';
import { DungeonsExpPopup } from '#src/Bus/DungeonsExp/DungeonsExpPopup';
import { EffectUtil } from '#src/ui/tween/EffectUtil';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { type Client, openDevelopedClient, override, pass, press } from './testClient';

const goHome = vi.fn(async () => {});
/** Starts a fight, which goes on until the player ends it. */
const fight = vi.fn(() => new Promise<void>(() => {}));

/** Opens a client on which the view's files never arrive. Maps and replays need a browser, so they only end. */
async function openWithout(missing?: ViewClass): Promise<Client> {
  const client = await openDevelopedClient();
  const done = async () => {};
  // Calls back at once when it is given a function, so whoever waits for the fight to stop goes
  // on.
  const stop = (end?: unknown) => void (typeof end === 'function' && end());
  // `mockClear` returns the mock itself: the earlier calls are forgotten, but the fight that
  // doesn't end by itself stays.
  const acts = { init: async () => true, start: fight.mockClear(), stopFight() {}, exitFight() {} };
  override({
    main_m: { showMainScene: goHome.mockClear() },
    maincity_m: { hide() {} },
    battle_m: {
      hide: done,
      stopAllFieldFight: done,
      initClimbFight: done,
      startClimbFight: fight,
      stopClimbFight: stop,
      stopCommandFight: stop,
    },
  });
  vi.spyOn(m.battle_m.cmdFightCtrl, 'isReady', 'get').mockReturnValue(true);
  Object.assign(m.battle_m.brushFight, acts);
  // Kept before the spy takes its place; the replacement would otherwise call itself without end.
  const { showUI } = m.uiMgr;
  // Callers may pass a view's class or its name, so both are compared. If `missing` is undefined,
  // no real view matches and each one opens as usual.
  vi.spyOn(m.uiMgr, 'showUI').mockImplementation((view, ...rest) =>
    view === missing || view === missing?._name ? Promise.resolve(undefined) : showUI.call(m.uiMgr, view, ...rest),
  );
  return client;
}

/**
 * The cast is only there for the type of `ui`; other views are passed, too. Throwing the name
 * tells which button was not found.
 */
const nodeOf = (view: ViewClass, name: string) => {
  const node = (m.uiMgr.getUI(view) as DungeonsBattle).ui.findDeep(name);
  if (!node) throw new Error(name);
  return node;
};

const runs = [
  ['tower', DungeonsBattle, DungeonsPopup, () => m.dungons.send_EnterBattle(1)],
  ['experience dungeon', DungeonsExpBattle, DungeonsExpPopup, () => m.dungeons_exp_m.send_EnterBattle(1, 1)],
] as const;

/** Begins a run in the tower or the experience dungeon, and ends it with the exit button during the fight. */
async function endRun({ idle }: Client, overlay: ViewClass, enter: () => Promise<unknown>): Promise<void> {
  await enter();
  await m.uiMgr.showUI(overlay);
  await idle();
  pass(5000);
  await idle();
  // The exit button is to be pressed during a fight, so exactly one must have started by now.
  expect(fight).toHaveBeenCalledOnce();
  press(nodeOf(overlay, 'btn_exit'));
  await idle();
  // The exit button only brings up a question; the run ends when it is confirmed.
  press(nodeOf(TipsDialogUIViewV2, 'btn_confirm'));
  await idle();
  pass(2000);
  await idle();
}

test.each(runs)(
  'without the result, a player who ends a run in the %s still goes home',
  async (_, overlay, popup, enter) => {
    await endRun(await openWithout(popup), overlay, enter);
    // The overlay must be gone, and the player sent home exactly once.
    expect([m.uiMgr.isShowing(overlay), goHome.mock.calls.length]).toEqual([false, 1]);
  },
);

test.each(runs)('the result of a run in the %s appears and sounds once', async (_, overlay, popup, enter) => {
  // Clears the calls in case the spy from the row before is still in place.
  const sound = vi.spyOn(EffectUtil, 'playSound').mockClear();
  await endRun(await openWithout(), overlay, enter);
  expect([m.uiMgr.isShowing(popup), sound.mock.calls.length]).toEqual([true, 1]);
});

test('without its popup, an arena fight begins without its prelude and ends without its result', async () => {
  const { idle } = await openWithout(ArenaPopup);
  const leave = vi.spyOn(ArenaBattle.prototype, 'onHide');
  // Keeps the fight from doing anything once it is shown. The test itself ends it by asking for
  // the popup of a victory.
  vi.spyOn(ArenaBattle.prototype, 'afterShow').mockResolvedValue();
  await m.arena_m.showPopup(ArenaPanel.vs);
  expect(m.uiMgr.isShowing(ArenaBattle)).toBe(true);
  await m.arena_m.showPopup(ArenaPanel.victory);
  await idle();
  // Leaving the battle is what shows that the missing result hasn't held up the end.
  expect(leave).toHaveBeenCalled();
});

test.each([
  ['countdown', CountDownView, (goOn: () => void) => m.common_popUp_m.startTweenCountDownTime(goOn)],
  [
    'gains',
    PrayGetAwardTip,
    (goOn: () => void) => m.common_popUp_m.showGainGoodsV2([{ base_id: 200102, num: 1 }], [], goOn),
  ],
] as const)('whoever waits for the %s goes on without its popup', async (_, popup, show) => {
  await openWithout(popup);
  // Has to be called exactly once: not at all would leave the caller waiting, and twice would do
  // the next step again.
  const goOn = vi.fn();
  await show(goOn);
  expect(goOn).toHaveBeenCalledOnce();
});
