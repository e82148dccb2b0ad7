/*
 * Plays the exploration through its screens with a developed test client, from the home page
 * through cards and fights to patrols. Before each test, maps, replays and dialogs are replaced
 * with stubs that finish at once, so a test advances by taps and by `settle`, which alternates
 * between replies and passing time. Server state is prepared through `runOf`, and `stubReply`
 * supplies refusals and unusual replies. The checks read the visible UI and the requests recorded
 * by `client.line`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type DisplayNode, type List, NodeEvent } from '#engine';
import { amountOf } from '#server/features/assets';
import { runOf } from '#server/features/exploration/Run';
import { Code } from '#server/game/Refusal';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { CommandFightState } from '#src/battle/replay/CommandFightState';
import { finishPrice, SkarnvelChoiceType } from '#src/config/exploration';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { type Client, openDevelopedClient, override, pass, press, textsOf } from '#src/game/testClient';
import { ExploreMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { frame } from '#src/ui/testUi';
import { SkarnvelAwardView } from './SkarnvelAwardView';
import { SkarnvelEventView } from './SkarnvelEventView';
import { SkarnvelHandView } from './SkarnvelHandView';
import { SkarnvelScene } from './SkarnvelScene';

let client: Client;
/**
 * Shared by all tests. `mockClear` in `beforeEach` empties its call list, so call counts apply to
 * one test.
 */
const showTipsDialog = vi.fn();

/** Nothing is drawn here, so maps are entered at once and replays end at once. */
beforeEach(async () => {
  client = await openDevelopedClient();
  const road = new SkarnvelScene();
  // `setPos` would load a hero model; the other methods of the scene stay real.
  vi.spyOn(road, 'setPos').mockReturnValue();
  const setUp = async (): Promise<void> => {
    // The stub does no set-up work, so it has to enter the state of a finished set-up itself.
    m.battle_m.cmdFightCtrl.fightState = CommandFightState.INIT_FIGHT_END;
  };
  const replay = (_report: unknown, onEnd?: () => void): void => onEnd?.();
  Object.assign(m.battle_m.cmdFightCtrl, { startFight: replay });
  override({
    ecsCtrl: { onEnterSkarnMap: async () => road },
    battle_m: { initCommandFight: setUp, initPvpCmdFight: setUp, startPvpCmdFight: replay },
    main_m: { showMainScene: async () => {}, showMainView: async () => {} },
    common_tips: { showTipsDialog: showTipsDialog.mockClear() },
  });
});

/**
 * `home` and `screen` look the view up at each call, so they must not be used before it is open.
 */
const home = () => m.uiMgr.getUI('SkarnvelExploreView')!.ui;
const screen = () => m.uiMgr.getUI('SkarnvelView')!.ui;
const isHome = (): boolean => m.uiMgr.isShowing('SkarnvelExploreView') && !m.uiMgr.isShowing('SkarnvelView');
const showsCards = (): boolean =>
  [screen().card_list, screen().team_box, screen().btn_exit].every((node) => node.visible);

/** Alternates between waiting for replies and advancing the time. */
async function settle(seconds = 0): Promise<void> {
  // The first turn advances 20 ms and the later ones 500 ms each. `settle(1)` runs turns 0, 1 and
  // 2, which with the closing 20 ms makes 1040 ms. Alternating is needed because a reply can start
  // an animation whose end sends the next request.
  for (let turn = 0; turn <= 2 * seconds; turn++) {
    await client.idle();
    pass(turn ? 500 : 20);
  }
  await client.idle();
  pass(20);
}

async function tap(node: DisplayNode, seconds = 0): Promise<void> {
  // Pressed twice on purpose: the second press must have no effect, which the request and tip
  // counts of the tests rely on.
  press(node);
  press(node);
  await settle(seconds);
}

function tapCell(list: List, index: number): void {
  const kind = NodeEvent.CLICK;
  const cell = list.getCell(index)!;
  // The click goes straight to the cell as a handmade event, so its `stopPropagation` has to exist
  // even though it does nothing.
  cell.event(kind, { kind, currentTarget: cell, stopPropagation() {} });
  pass(20);
}

async function openHome(stage = 1): Promise<void> {
  // Set on the server's run before the page opens, so that the page starts from this stage.
  runOf(client.player).stage = stage;
  await m.skarnvel_m.showSkarnvelExplore();
  await settle();
}

async function enter(stage = 1): Promise<void> {
  await openHome(stage);
  await tap(home().btn_challenge, 1);
  // Entering can take longer than the second already granted, so time advances until the screen is
  // up.
  while (!m.uiMgr.isShowing('SkarnvelView')) await settle(1);
}

const cardAt = (index: number) => childrenOf(screen().card_list.getCell(index)!);

async function takeCard(index: number, seconds = 0): Promise<void> {
  tapCell(screen().card_list, index);
  await tap(cardAt(index).todo, seconds);
}

const confirmTalk = (seconds: number) => tap(m.uiMgr.getUI(SkarnvelEventView)!.ui.event_confirm, seconds);

function weaken(): void {
  // Just above zero: the heroes can still enter the next fight but lose it. The ids come from the
  // client's stage, so a stage must be loaded.
  for (const { id } of m.skarnvel_m.stage!.hero_info_list) runOf(client.player).health.set(id, 0.001);
}

test('the player wishes, wins an award and gets help after a defeat, and each double tap acts once', async () => {
  await enter();
  const ui = screen();
  expect([ui.current_num.text, ui.energy_num.text, m.skarnvel_m.redDot()]).toEqual(['第1关', '240', false]);
  await takeCard(0);
  // Confirming before anything is picked must only give the hint; the request count at the end
  // shows that no wish was sent.
  await tap(ui.wish_confirm);
  expect(client.tips()).toContain('请选择许愿');
  tapCell(ui.wish_list, 0);
  expect(ui.wish_result.text).toContain('攻击提升15%');
  await tap(ui.wish_confirm, 3);
  // The card cost 5 energy, 240 down to 235, and the granted wish led on to stage 2 with three
  // cards.
  expect([ui.current_num.text, ui.energy_num.text, ui.card_list.array.length]).toEqual(['第2关', '235', 3]);

  await takeCard(0, 5);
  expect([ui.battle_win.visible, ui.battle_tip.text]).toEqual([true, '请选择奖励']);
  await tap(ui.battle_confirm, 3);
  expect(client.line.bodies(ExploreMsg.claimReward)).toMatchObject([{ cur_id: 2, type_id: 5 }]);
  expect([ui.current_num.text, showsCards()]).toEqual(['第3关', true]);

  weaken();
  await takeCard(0);
  await confirmTalk(5);
  expect(ui.battle_tip.text).toBe('请选择退出方式');
  // The first way out offered for this card is a friend's help, which opens the list instead of
  // sending a request.
  tapCell(ui.win_list, 0);
  await tap(ui.battle_confirm);
  expect([ui.help_box.visible, ui.help_num.text]).toEqual([true, '助战次数：3']);
  await tap(childrenOf(ui.help_list.getCell(0)!).btn_help, 5);
  expect([ui.help_box.visible, ui.battle_win.visible]).toEqual([false, true]);
  // Buttons were pressed twice throughout, yet three cards, one wish and one friend's fight
  // reached the server.
  expect(
    ([ExploreMsg.takeCard, ExploreMsg.wish, ExploreMsg.fightWithFriend] as const).map(
      (id) => client.line.bodies(id).length,
    ),
  ).toEqual([3, 1, 1]);
  // The hint read earlier is not returned again, so this covers what came after it: no request was
  // refused.
  expect(client.tips()).toEqual([]);
});

test('the red dot goes out when a run begins, and does not return the next day', async () => {
  await m.skarnvel_m.refreshHome();
  expect(m.skarnvel_m.redDot()).toBe(true);
  await enter();
  await m.skarnvel_m.goHome();
  // The command moves the server's time; the event below has to be raised by hand to tell the
  // client about the new day.
  await client.gm('pass_time 1');
  m.gEventMgr.event(NEW_DAY_EVENT);
  await client.idle();
  expect(m.skarnvel_m.redDot()).toBe(false);
});

test('a player whose run is reset at 05:00 is told so and led home', async () => {
  await enter();
  await client.gm('pass_time 1');
  m.gEventMgr.event(NEW_DAY_EVENT);
  await client.idle();
  expect(showTipsDialog).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ content: '副本重置' }));
  // The dialog is a mock without a button, so its confirm callback is called directly.
  showTipsDialog.mock.lastCall![0].sureBtn.cb();
  await settle(1);
  expect(isHome()).toBe(true);
});

test('the last stage ends the run; a patrol follows, with a battle and a finish for diamonds', async () => {
  await enter(8);
  await takeCard(0);
  // The card's dialogue is still open and the card has not been sent, so the enemies can be
  // weakened in time for the fight.
  runOf(client.player).cards[0]!.health = [0.01, 0.01];
  await confirmTalk(5);
  await tap(screen().battle_confirm, 2);
  expect(screen().copy_end.visible).toBe(true);
  await tap(screen().btn_end_confirm, 1);
  expect([isHome(), home().r_value.text, home().is_over.visible]).toEqual([true, '8关', false]);
  await tap(home().btn_challenge);
  expect(client.tips()).toContain('今日副本已通关');

  // Leaves 42 of 240 energy, which buys a patrol of 42 minutes and is used up completely.
  runOf(client.player).energySpent = 240 - 42;
  await tap(home().btn_hand);
  await tap(m.uiMgr.getUI(SkarnvelHandView)!.ui.star_hand);
  // The clock may already have ticked once, so 41:59 is accepted as well.
  expect([home().hand_time.text, home().e_value.text]).toEqual([expect.stringMatching(/00:4(2:00|1:59)$/), '0']);

  // The patrol's event is the last node added to the box; tapping it opens the talk that leads to
  // the battle.
  await tap(home()._main_box.children.at(-1)!);
  await confirmTalk(6);
  expect(textsOf(screen().copy_end)).toEqual(expect.arrayContaining(['巡逻战斗奖励', 'x20']));
  await tap(screen().btn_end_confirm, 1);
  expect([isHome(), m.skarnvel_m.home?.event_list]).toEqual([true, []]);

  const diamonds = amountOf(client.player, 1);
  await tap(home().award_box);
  const { use_num, btn_clear } = m.uiMgr.getUI(SkarnvelAwardView)!.ui;
  // Nearly 42 minutes are left, about 2520 seconds. Divided by 300 that is 8.4, which is rounded
  // up to 9 diamonds.
  expect(use_num.text).toBe('9');
  await tap(btn_clear);
  expect([diamonds - amountOf(client.player, 1), home().award_box.visible]).toEqual([9, false]);
});

// The rows sit on both sides of the boundaries: nothing left is free, and one second past 300
// already costs a second diamond.
test.each([
  [0, 0],
  [1, 1],
  [300, 1],
  [301, 2],
])('finishing %i seconds costs %i diamonds', (seconds, price) => expect(finishPrice(seconds)).toBe(price));

// None of these replies opens a fight or a panel, so no later input would move the screen on. Each
// must therefore lead to `nextStage` by itself.
test.each([
  ['a refusal', Code.notEnoughEnergy],
  ['a store', { event_result: SkarnvelChoiceType.STORE }],
  ['a boss without a report', { event_result: SkarnvelChoiceType.BOSS }],
  ['an empty box', { event_result: SkarnvelChoiceType.AWARD_BOX }],
])('the cards come back after %s', async (_, reply) => {
  await enter();
  client.line.stubReply(ExploreMsg.takeCard, reply);
  await takeCard(0, 1);
  expect(showsCards()).toBe(true);
});

test('closing the friend list of a help card brings the cards back', async () => {
  await enter(5);
  await takeCard(2);
  expect([screen().help_box.visible, showsCards()]).toEqual([true, false]);
  // No result popup lies below the list here, so closing it has to redraw the cards. After a
  // defeat the popup would stay instead.
  await tap(screen().help_close);
  expect(showsCards()).toBe(true);
});

test('only the first refresh asks for confirmation, and a refused one unlocks the screen', async () => {
  await enter();
  const title = cardAt(1).title.text;
  // One press and not `tap`: nothing is locked until the dialog is confirmed, so a second press
  // would open a second dialog and spoil the count.
  press(cardAt(1).switch);
  showTipsDialog.mock.lastCall![0].sureBtn.cb();
  await settle(2);
  expect(cardAt(1).title.text).not.toBe(title);
  client.line.stubReply(ExploreMsg.replaceCard, Code.noOtherCard);
  await tap(cardAt(1).switch);
  // The second refresh opened no dialog, and its doubled tap produced one refusal, not two.
  expect([showTipsDialog.mock.calls.length, client.tips().length]).toEqual([1, 1]);
  await tap(screen().btn_exit, 1);
  expect(isHome()).toBe(true);
});

test.each([
  ['the stage', ExploreMsg.stage, false],
  ['the award', ExploreMsg.claimReward, false],
  ['the choices after a defeat', ExploreMsg.waysOn, true],
  ['a choice after a defeat', ExploreMsg.chooseWayOn, true],
] as const)('a refusal of %s after a fight leads to the home page', async (_, id, loses) => {
  await enter(2);
  if (loses) weaken();
  client.line.stubReply(id, Code.busy);
  await takeCard(0, 5);
  // A refusal of `waysOn` leads home straight after the replay. In the other cases a popup is open
  // first and has to be confirmed.
  if (!isHome()) await tap(screen().battle_confirm, 2);
  expect([isHome(), client.tips().length]).toEqual([true, 1]);
});

test('after a bribe the player picks an award despite the defeat', async () => {
  await enter(2);
  weaken();
  await takeCard(1, 5);
  // The first way out offered for this card is the bribe. Once it is granted, the same popup asks
  // for an award.
  tapCell(screen().win_list, 0);
  await tap(screen().battle_confirm);
  expect(screen().battle_tip.text).toBe('请选择奖励');
  await tap(screen().battle_confirm, 3);
  expect(screen().current_num.text).toBe('第3关');
});

test('a retreat heals the fallen heroes by half and deals the same stage again', async () => {
  await enter(2);
  weaken();
  await takeCard(1, 5);
  // No option is tapped, so the popup's preselected one is confirmed, which is the retreat.
  await tap(screen().battle_confirm, 3);
  expect([screen().current_num.text, showsCards()]).toEqual(['第2关', true]);
  for (const { hero_now_hp, hero_hp } of m.skarnvel_m.stage!.hero_info_list) {
    // One digit of precision accepts a deviation below 0.05, which leaves room for the sliver of
    // health the heroes still had.
    expect(hero_now_hp / hero_hp).toBeCloseTo(0.5, 1);
  }
});

test('ticking the automatic patrol starts one, which the page shows until it ends', async () => {
  // Stage 8 is the last, so 9 stands for a finished run, which a patrol requires.
  await openHome(9);
  await tap(home().btn_hand);
  const { auto_hand, star_hand } = m.uiMgr.getUI(SkarnvelHandView)!.ui;
  // A single press, because a second one would remove the tick again.
  press(auto_hand);
  await settle();
  expect([auto_hand.getComponent(CheckBoxComp)?.isCheck, star_hand.enabled]).toEqual([true, false]);
  expect([home().hand_bg.visible, home().award_box.visible]).toEqual([true, true]);
  expect(Number(home().e_value.text)).toBe(m.skarnvel_m.home?.energy);

  // Earlier requests are dropped, so only those caused by the end of the patrol are counted.
  client.line.forget();
  // A single frame as long as the rest of the patrol, converted from seconds to milliseconds.
  frame(1000 * m.skarnvel_m.home!.remain_time);
  expect(client.line.bodies(ExploreMsg.home), 'the next one may have started').toHaveLength(1);
});

test('a refused patrol settlement leads home, and the next stage has its side buttons again', async () => {
  await openHome(9);
  await tap(home().btn_hand);
  await tap(m.uiMgr.getUI(SkarnvelHandView)!.ui.star_hand);
  client.line.stubReply(ExploreMsg.settleEvent, Code.busy);
  await tap(home()._main_box.children.at(-1)!);
  await confirmTalk(6);
  expect(isHome()).toBe(true);
  // Back to stage 1, so that a run can be entered again. The patrol battle had hidden the side
  // buttons, and `onUpdateUI` has to show them for the new stage.
  runOf(client.player).stage = 1;
  await m.skarnvel_m.refreshHome();
  await tap(home().btn_challenge, 1);
  expect([screen().all_buff.visible, screen().all_reward.visible]).toEqual([true, true]);
});

test('a refused switch of the automatic patrol restores the tick', async () => {
  await openHome();
  await tap(home().btn_hand);
  const { auto_hand, star_hand } = m.uiMgr.getUI(SkarnvelHandView)!.ui;
  client.line.stubReply(ExploreMsg.setAutoPatrol, Code.busy);
  press(auto_hand);
  await settle();
  // The tick was sent as 1, and the stubbed refusal must undo it on the screen. Starting by hand
  // stays disabled as well, because the run at stage 1 is not finished.
  expect(client.line.bodies(ExploreMsg.setAutoPatrol)).toEqual([{ id: 1 }]);
  expect([auto_hand.getComponent(CheckBoxComp)?.isCheck, star_hand.enabled]).toEqual([false, false]);
});

test('a second camera movement shares the first one, and leaving the scene ends it', async () => {
  // The scene is never initialised and so has no camera; `Move` works without one and still
  // returns its promise.
  const road = new SkarnvelScene();
  const first = road.Move();
  expect(road.Move()).toBe(first);
  // `clear` stops the tween and resolves the promise. Without that the `await` below would hang,
  // as no time passes in this test.
  road.clear();
  await first;
  expect(road.Move()).not.toBe(first);
});
