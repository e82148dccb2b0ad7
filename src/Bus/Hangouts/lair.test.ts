/*
 * Plays the lair through a test client, partly by pressing the buttons of its pages and partly by
 * sending requests directly. openLair replaces the scenes and the replay with mocks, and seconds
 * moves the time on step by step, so countdowns run without real waiting. Requests sent with ask
 * bypass HangoutsModule, so tests that use them call showPanel, or signal a reconnect, before they
 * rely on what the page shows. The tests cover winning, losing, leaving, sweeping, the ranking and
 * the order in which stages may be won.
 */
import { expect, test, vi } from 'vitest';
import { droneParts, drones } from '#content/features/drones';
import type { DisplayNode } from '#engine';
import { amountOf, Currency } from '#server/features/assets';
import { bagOf } from '#server/features/bag/stores';
import { Code } from '#server/game/Refusal';
import { isUnfinished } from '#src/Bus/Common/cutFight';
import { TotalRankView } from '#src/Bus/Rank/TotalRankView';
import { FIRST_LAIR_STAGE as FIRST } from '#src/config/lair';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { LairMsg, RaceMsg } from '#src/proto';
import { HangoutsBattle } from './HangoutsBattle';
import { HangoutsMain } from './HangoutsMain';
import { HangoutsPopup } from './HangoutsPopup';

let client: Client;

/** Opens the lair's page. Scenes and replays need a browser, so a replay ends as soon as it starts. */
async function openLair(commands = ['develop']) {
  // The commands replace the default 'develop', so a test that passes its own list starts without
  // it.
  client = await openClient({}, {}, commands);
  override({
    maincity_m: { hide: vi.fn() },
    main_m: { showMainScene: vi.fn(async () => {}) },
    task_m: { openOther: vi.fn(async () => {}) },
    battle_m: {
      initCommandFight: vi.fn(async () => {}),
      showCommandFight: vi.fn(),
      startCommandFight: vi.fn((_, onEnd) => onEnd?.()),
      stopCommandFight: (done) => done?.(),
    },
  });
  await client.unlock(392010);
  await m.hangouts_m.showPanel();
  await seconds(1);
  return m.uiMgr.getUI(HangoutsMain)!.ui;
}

/**
 * Time moves in steps of one second with an idle before each, so that work waiting on promises can
 * go on between timers. One big jump would not give it that chance.
 */
async function seconds(count: number): Promise<void> {
  for (let second = 0; second < count; second++) {
    await client.idle();
    pass(1000);
  }
  await client.idle();
}

/**
 * Presses all nodes before any time passes, so naming a button twice makes a double tap.
 */
async function tap(...nodes: DisplayNode[]): Promise<void> {
  for (const node of nodes) press(node);
  await seconds(1);
}

/**
 * Eight seconds are enough for the fight to end and the popup to open, but too few for its default
 * countdown of 10 to close it.
 */
async function result() {
  await seconds(8);
  expect([m.uiMgr.isShowing(HangoutsPopup), isUnfinished()]).toEqual([true, false]);
  return m.uiMgr.getUI(HangoutsPopup)!.ui;
}

/** Fights a stage without the screens, and returns the reply to the claim. */
async function clear(stageId: number) {
  await ask(LairMsg.enter, { instance_tier: stageId });
  await ask(LairMsg.fight, {});
  return ask(LairMsg.claimReward, {});
}

test('the player wins, continues with the next stage, sweeps for free and is in the ranking', async () => {
  const page = await openLair();
  const screws = () => bagOf(client.player).count(droneParts.screws);
  const before = screws();
  expect(page.btn_sweep.visible).toBe(false);
  await tap(page.btn_challenge, page.btn_challenge);
  const popup = await result();
  expect(textsOf(popup)).toContain('通关: 废弃站台1关');

  // While the line is held, the request for the next stage stays open. The second press, the
  // confirm button and 12 seconds of waiting must all be ignored meanwhile, which the single enter
  // for FIRST + 1 and the untouched main scene prove.
  client.line.hold();
  for (const button of [popup.vicbtn_next, popup.vicbtn_next, popup.btn_confirm]) press(button);
  pass(12_000);
  await client.line.release();
  await result();
  expect(client.line.bodies(LairMsg.enter)).toEqual([{ instance_tier: FIRST }, { instance_tier: FIRST + 1 }]);
  expect(m.main_m.showMainScene).not.toHaveBeenCalled();

  // Nobody presses anything here: the countdown runs out and leads back to the lair page.
  await seconds(11);
  expect([HangoutsBattle, HangoutsPopup, HangoutsMain].map((view) => m.uiMgr.isShowing(view))).toEqual([
    false,
    false,
    true,
  ]);
  expect(textsOf(page)).toEqual(expect.arrayContaining(['第3关', '免费扫荡(2/2)']));
  // The double tap may use only one of the two free sweeps.
  await tap(page.btn_sweep, page.btn_sweep);
  expect(textsOf(page)).toContain('免费扫荡(1/2)');
  // The 12 screws come from two wins and one sweep, three payouts in all.
  expect(screws() - before).toBe(3 * 4);

  const board = await ask(RaceMsg.ranking, { id: 103 });
  // The score is the id of the last stage won, not the number of wins.
  expect([board.score, board.rank_id > 1]).toEqual([FIRST + 1, true]);
});

test('Back closes the ranking that the lair has opened', async () => {
  await tap((await openLair()).btn_rank);
  expect([m.uiMgr.isShowing(TotalRankView), m.uiMgr.isShowing(HangoutsMain)]).toEqual([true, false]);
  await tap(m.common_tab.etabView!.ui.goback);
  // Back closes the whole tab window and doesn't return to the lair page.
  expect([m.uiMgr.isShowing(TotalRankView), m.uiMgr.isShowing(HangoutsMain)]).toEqual([false, false]);
});

test('a suggestion chosen after a defeat opens once the main scene is back', async () => {
  await openLair(['open_function 382010', 'pass_stage 5']);
  let stage = FIRST;
  // Fix the random numbers, so that a lucky win can't disturb the search for a stage that is too hard.
  vi.spyOn(client.player.game, 'random').mockReturnValue(0.5);
  // Climbs until a claim is refused, which leaves `stage` at the first one the player can't win.
  while ((await clear(stage)).res.result === Code.success) stage++;
  // Fetches the progress again, since the wins above went past the module and its instanceid is
  // out of date.
  await m.hangouts_m.showPanel();
  await tap(m.uiMgr.getUI(HangoutsMain)!.ui.btn_challenge);
  const popup = await result();
  expect([popup.panel_defeat.visible, m.hangouts_m.instanceid]).toEqual([true, stage]);

  // Holds the main scene back until the test releases it, to show that the suggestion waits for
  // it.
  let finishMainScene = (): void => {};
  vi.mocked(m.main_m.showMainScene).mockReturnValue(
    new Promise((done) => {
      finishMainScene = done;
    }),
  );
  // Cell 2 is the third suggestion, view 390601.
  await tap(popup.list_lose.getCell(2)!);
  expect(m.task_m.openOther).not.toHaveBeenCalled();
  finishMainScene();
  // Waits past the 10 seconds of the default countdown, which must not leave a second time or open
  // the lair page.
  await seconds(12);
  expect(m.task_m.openOther).toHaveBeenCalledExactlyOnceWith(390601);
  expect(m.uiMgr.isShowing(HangoutsMain)).toBe(false);
});

test('without the files of its result, a fight leads back to the lair', async () => {
  const page = await openLair();
  const { showUI } = m.uiMgr;
  // Only the result popup fails to open. Other views go to the real showUI, called on m.uiMgr
  // because taking it out of the object has cut it off from its `this`.
  vi.spyOn(m.uiMgr, 'showUI').mockImplementation((view, ...rest) =>
    view === HangoutsPopup ? Promise.resolve(undefined) : showUI.call(m.uiMgr, view, ...rest),
  );
  await tap(page.btn_challenge);
  expect(m.uiMgr.isShowing(HangoutsMain)).toBe(false);
  await seconds(10);
  expect([m.uiMgr.isShowing(HangoutsBattle), m.uiMgr.isShowing(HangoutsMain)]).toEqual([false, true]);
});

test('leaving during the countdown cancels the fight', async () => {
  const page = await openLair();
  const dialog = vi.spyOn(m.common_tips, 'showTipsDialog');
  await tap(page.btn_challenge);
  await tap(m.uiMgr.getUI(HangoutsBattle)!.ui.btn_exit);
  // Confirms the exit dialog through its callback. If no dialog had appeared, nothing would be
  // called and the fight would start, failing the checks below.
  dialog.mock.lastCall?.[0].sureBtn?.cb?.();
  await seconds(10);
  expect(m.battle_m.startCommandFight).not.toHaveBeenCalled();
  expect(m.uiMgr.isShowing(HangoutsMain)).toBe(true);
  // The stage was entered but never won, so there is nothing to claim.
  expect((await ask(LairMsg.claimReward, {})).res.result).toBe(Code.badRequest);
});

test('stages are won in order, fought once and paid once, and the fifth unlocks its item', async () => {
  await openLair();
  const cores = () => bagOf(client.player).count(drones[0]!.core);
  const before = cores();
  // The second stage can't be won before the first, and with no stage won there is nothing to
  // sweep.
  expect((await clear(FIRST + 1)).res.result).toBe(Code.badRequest);
  expect((await ask(LairMsg.sweep, {})).res.result).toBe(Code.nothingToSweep);
  for (let stage = FIRST; stage < FIRST + 4; stage++) await clear(stage);

  await ask(LairMsg.enter, { instance_tier: FIRST + 4 });
  const { war_command: report } = await ask(LairMsg.fight, {});
  // Asking for the fight again returns the same report, so a player can't repeat it for a better
  // outcome.
  expect((await ask(LairMsg.fight, {})).war_command).toEqual(report);
  const { mon_variation = [], player_variation = [] } = m.st.table.cfg_instanceZombie!.row(FIRST + 4)!;
  for (const { camp_type, p_skill_items } of report!.war_heros) {
    // Each fighter's last skill is the stage's variation for its side, where camp 1 is the
    // player's.
    expect(p_skill_items.at(-1)?.cfg_skill_id).toBe((camp_type === 1 ? player_variation : mon_variation)[0]);
  }
  expect((await ask(LairMsg.claimReward, {})).total_exp).toBeGreaterThan(0);
  expect((await ask(LairMsg.claimReward, {})).res.result).toBe(Code.badRequest);
  // Five stages won give one core, and the second claim adds none.
  expect(cores() - before).toBe(1);
});

test('sweeps cost diamonds after the free ones, up to the daily limit', async () => {
  const page = await openLair();
  await clear(FIRST);
  await m.hangouts_m.showPanel();
  const diamonds = amountOf(client.player, Currency.diamond);
  // Two sweeps are free, three cost 10 diamonds each, which makes 30, and the sixth is refused
  // with a tip.
  for (let sweep = 0; sweep < 6; sweep++) await tap(page.btn_sweep);
  expect(diamonds - amountOf(client.player, Currency.diamond)).toBe(3 * 10);
  expect(textsOf(page)).toEqual(expect.arrayContaining(['扫荡(0/3)', '10']));
  expect(client.tips().at(-1)).toContain('今日扫荡次数已用完');
});

test('after a reconnect, the page no longer offers the free sweeps that another device has used', async () => {
  const page = await openLair();
  await clear(FIRST);
  await m.hangouts_m.showPanel();
  // Sent directly, these sweeps don't raise challenge_total in the module, just as if another
  // device had made them.
  for (let sweep = 0; sweep < 2; sweep++) await ask(LairMsg.sweep, {});
  m.gEventMgr.event(RECONNECTED_EVENT);
  await seconds(1);
  expect(textsOf(page)).toEqual(expect.arrayContaining(['扫荡(3/3)', '10']));
});
