/*
 * Plays the world bosses through a test client with stubbed replies and pushed messages, from the
 * page and the camp to the fight and back. Most checks look at the ids of the sent requests, the
 * views that are showing, or the calls to mocked parts of the game. The setup before each test
 * provides four bosses, of which boss 1 is dead and boss 4 belongs to a second tier. Tests hold
 * replies back or advance the clock to hit the moments between a request and its answer.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type DisplayNode, Label, stage } from '#engine';
import { BossResult } from '#src/Bus/BossCommon/bossCommonTypes';
import { IfRelifeUIView } from '#src/Bus/BossCommon/IfRelifeUIView';
import { ME, openField, player } from '#src/Bus/BossCommon/testField';
import { EVipFunction } from '#src/Bus/Vip/CopyFunctions';
import { LOGIN_END_EVENT } from '#src/framework/events/playerEvents';
import { type Client, override, pass, press, textsOf } from '#src/game/testClient';
import { WorldBossMsg } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { WorldBossBattleUIView } from './WorldBossBattleUIView';
import { WorldBossSafeZoneUIView } from './WorldBossSafeZoneUIView';
import { WorldBossUIView } from './WorldBossUIView';

/** Row of `cfg_uiview`. */
const WORLD_BOSSES = 391101;
/**
 * Shared by all rows as their safe zone, and expected again as the map entered after a reconnect.
 */
const CAMP = 5;
/**
 * The level goes into lvl_limit as one character of that level. The attribute entries start with
 * the number of rivals they ask for, here 1 and 3.
 */
const row = (id: number, sort: number, level = 1) => ({
  id,
  sort,
  name: `boss ${id}`,
  boss_id: [9],
  blood_num: 3,
  map_safety_id: CAMP,
  map_boss_id: 6,
  lvl_limit: [1, level] as const,
  attribute: [
    [1, 11, 100],
    [3, 11, 250],
  ] as const,
});
/**
 * Describes a living boss at 456 of 1000 health, which the list rounds to 46%. Fields in `more`
 * come last and so replace these defaults.
 */
const state = (id: number, more: object) => ({
  id,
  boss_id: 9,
  boss_alive: 1,
  focus_falg: 0,
  boss_init_hp: 1000,
  boss_now_hp: 456,
  team_num: 2,
  cool_time: 0,
  role_info_list: [],
  ...more,
});
const showCaption = vi.spyOn(D2TweenEffectUtil, 'showColorTipsLeftOrRight').mockReturnValue();
/** Whether the client still follows the fight's pushes. */
const isListening = () => m.netMgr.getNet().getEventMgr().hasOber('10120008');
const sentIds = () => client.line.sent.map(([id]) => id);

let client: Client;

beforeEach(async () => {
  client = await openField({
    cfg_instance: [{ instance_type: 2, instance_name: '', tired_limit: 2 }],
    cfg_instanceBossWorld: [row(1, 1), row(2, 1, 10), row(3, 1, 50), row(4, 2)],
  });
  // A stubbed 1 is taken as success, while the 42 used further down is taken as a refusal.
  for (const id of [WorldBossMsg.WdBEntryProto, WorldBossMsg.WBExitProto, WorldBossMsg.leave] as const)
    client.line.stubReply(id, 1);
  // 3725 seconds are 1 hour, 2 minutes and 5 seconds, hence the 01:02:05 expected in the list.
  const dead = { boss_alive: 0, boss_now_hp: 0, cool_time: 3725 };
  client.line.stubReply(WorldBossMsg.WorldBossInfo, {
    fatigue_value: 0,
    boss_msg_list: [state(1, dead), state(2, {}), state(3, {}), state(4, {})],
  });
});

async function openPage() {
  await m.wboss_m._getInfoAndShowView();
  await client.idle();
  pass(400);
  return m.uiMgr.getUI(WorldBossUIView)!.ui;
}
/**
 * Searches the tree depth first and returns the color of the first label with exactly this text,
 * or undefined if there is none.
 */
const colorOf = (node: DisplayNode, text: string): string | undefined =>
  node instanceof Label && node.text === text ? node.color : node.children.map((c) => colorOf(c, text)).find(Boolean);

test('the page opens at the last unlocked boss, and shows the state of each', async () => {
  const { bossList, startBtn } = await openPage();
  // Boss 3 asks for level 50 and is still locked, so boss 2 at index 1 is the last one open on
  // this page.
  expect([m.wboss_m.cur_copy_id, bossList.selectedIndex]).toEqual([2, 1]);
  const texts = textsOf(bossList);
  expect(texts).toEqual(expect.arrayContaining(['01:02:05', '46%', '1个角色达到50级开启']));
  expect(colorOf(bossList, '01:02:05')).toBe('#dd1a1a');
  bossList.selectedIndex = 0;
  await client.idle();
  // The gray button still takes presses, and answers with the reason for the refusal.
  expect(startBtn.gray).toBe(true);
  press(startBtn);
  bossList.selectedIndex = 2;
  await client.idle();
  press(startBtn);
  expect(client.showTip.mock.calls.map(([text]) => text)).toEqual(['副本冷却中', '等级不足']);
  const before = sentIds().length;
  pass(2000);
  // Two seconds pass without letting the reply in, so the second tick has to skip its request.
  expect(sentIds().length - before, 'asks once while the reply is on its way').toBe(1);
  await client.idle();
  pass(1000);
  expect(sentIds().length - before, 'asks every second').toBe(2);
  m.wboss_m.hideWBUIView();
  // The total stays at two, which shows that hiding the page stops its loop.
  pass(2000);
  expect(sentIds()).toHaveLength(before + 2);
});

test('the bosses of another page show at once, since the button enters them from then on', async () => {
  const { bossList, page2 } = await openPage();
  // Without any reply, the list of the second page can only come from the data already at hand.
  client.line.hold();
  press(page2);
  pass(400);
  expect([textsOf(bossList).filter((text) => text.startsWith('boss')), m.wboss_m.cur_copy_id]).toEqual([['boss 4'], 4]);
});

test('the fatigue on the open page is red only while it is full', async () => {
  const { plVal } = await openPage();
  const shown = [];
  // The limit is 2, so the first value fills the fatigue and the second drops below it. This order
  // also proves that the color changes back.
  for (const fatigue_value of [2, 1]) {
    client.line.stubReply(WorldBossMsg.WorldBossInfo, { fatigue_value, boss_msg_list: [] });
    await m.wboss_m.getWbInfo();
    shown.push([plVal.text, plVal.color]);
  }
  expect(shown).toEqual([
    ['2/2', '#FD3F3F'],
    ['1/2', '#E5E5E5'],
  ]);
});

test('a tired player has no red dot, and the reply to its request causes no further request', async () => {
  client.line.stubReply(WorldBossMsg.WorldBossInfo, { fatigue_value: 2, boss_msg_list: [] });
  expect(m.wboss_m.dotFunc()).toBe(true);
  await client.unlock(WORLD_BOSSES);
  // Makes an update of the main button ask for the dot again, as a reply could cause. A dotFunc
  // that sent a request each time would then go round in a circle, and more than one id would turn
  // up below.
  vi.mocked(m.main_m.updateBtnById).mockImplementation(() => void m.wboss_m.dotFunc());
  client.line.forget();
  expect(m.wboss_m.dotFunc()).toBeUndefined();
  await client.idle();
  expect(sentIds()).toEqual([WorldBossMsg.WorldBossInfo]);
});

test('the player goes from the camp into the fight, attacks a rival and returns without drops', async () => {
  await m.wboss_m.getWbInfo();
  await m.wboss_m.maincityEntrySafeZone(() => {
    // The second tap comes before the first entry is answered, yet a single entry request is
    // expected.
    for (let taps = 0; taps < 2; taps++) m.wboss_m.gotoWorldBoss(2, 9);
  });
  await client.idle();
  expect(m.battle_m.startWorldBossFight).toHaveBeenCalledWith(2);
  expect(
    sentIds().filter((id) => id === WorldBossMsg.WdBEntryProto),
    'in spite of a second tap',
  ).toHaveLength(1);
  expect(m.uiMgr.isShowing(WorldBossSafeZoneUIView)).toBe(false);

  const boss_info = { boss_id: 9, now_hp: 300, init_hp: 1000 };
  await client.push(WorldBossMsg.WBWarAdProto, {
    boss_info,
    bel_role_info: player(8),
    com_role_info: [player(ME, 50), player(7)],
  });
  // The owner, player 8, isn't counted among the rivals, but the player is.
  expect([...m.wboss_m.wb_rivals.keys()]).toEqual([ME, 7]);
  const [own, others] = vi.mocked(m.battle_m.onBossFightPlayersUpdate).mock.lastCall!;
  // The battle gets the player's own data separately. The others are the remaining rival and the
  // owner.
  expect([own?.hero_info_list[0]?.hero_now_hp, [...others.keys()]]).toEqual([50, [7, 8]]);
  expect(m.YMain.set_hp_perc).toHaveBeenLastCalledWith(new Map([[10, 0.5]]));
  // Two rivals reach the entry for 1 but not the one for 3, so the first entry applies.
  expect(m.wboss_m.getOwnerHPAdd(), 'two rivals').toEqual([1, 11, 100]);
  expect(m.bossCommon_m.updateBossHpBar).toHaveBeenLastCalledWith({ curHp: 300, initHp: 1000 });

  client.line.stubReply(WorldBossMsg.WBDoPKProto, 1);
  await m.wboss_m.WBDoPK(7, 'p7');
  expect([m.wboss_m.ifAttackerOrAttackee(7), showCaption.mock.lastCall?.[0]]).toEqual([true, '我对玩家p7发起了攻击']);
  // After this push player 7 no longer counts as an opponent, although the attack above had made
  // them one.
  await client.push(WorldBossMsg.WBSufferPKOrEndProto, { play_id: 7, flag: 2, nickname: 'p7' });
  expect(m.wboss_m.ifAttackerOrAttackee(7)).toBe(false);

  client.line.forget();
  await client.push(WorldBossMsg.bossDied, { base_goods_list: [], base_gene_list: [] });
  await client.idle();
  // Empty drop lists turn the boss's death into a lost result. The one request is the refresh of
  // the boss data, so the exit hasn't been sent yet.
  expect([m.WarResult_m.war_res, sentIds()]).toEqual([BossResult.lost, [WorldBossMsg.WorldBossInfo]]);
  // Calls the callback that was given to the result screen, which is what starts the exit.
  vi.mocked(m.WarResult_m.showBossResult_lose).mock.lastCall![0]!();
  await client.idle();
  // The exit is second to last because the safe zone asks for the boss data as soon as it shows
  // again.
  expect(client.line.sent.at(-2)).toEqual([WorldBossMsg.WBExitProto, { ser_num: 1, id: 2 }]);
  expect(m.uiMgr.isShowing(WorldBossSafeZoneUIView)).toBe(true);
  expect(isListening()).toBe(false);
});

test('the inspires set for every fight are bought at its start, minus those that are kept', async () => {
  override({ bossCommon_m: { showInspire: vi.fn() } });
  client.line.stubReply(WorldBossMsg.WBInspireInfoProto, { inspire: 1 });
  client.line.stubReply(WorldBossMsg.WBInspireProto, 1);
  const costs = { isAutoCost: false, costDiamonds: 0, costGold: 0, countDiamonds: 0, countGold: 0 };
  m.wboss_m.autoInspire = { type: EVipFunction.AUTON_INSPIRE, isAutoAction: true, percent: 4, ...costs };
  await m.wboss_m.getWbInfo();
  await m.wboss_m.maincityEntrySafeZone(() => m.wboss_m.gotoWorldBoss(2, 9));
  await client.idle();
  // The setting asks for 4 and the server reports 1, so 3 purchases remain.
  expect(sentIds().filter((id) => id === WorldBossMsg.WBInspireProto)).toHaveLength(3);
});

test('an inspire shows in its popup, though the player has fallen and tapped before the reply', async () => {
  client.line.stubReply(WorldBossMsg.WBInspireInfoProto, { inspire: 0 });
  client.line.stubReply(WorldBossMsg.WBInspireProto, { inspire: 1 });
  await m.wboss_m.getWbInfo();
  await m.wboss_m.maincityEntrySafeZone(() => m.wboss_m.gotoWorldBoss(2, 9));
  await client.idle();
  await m.wboss_m.WBInspireInfo();
  const { btn_sure, stateH } = m.uiMgr.getUI('InspireUIView')!.ui;
  const before = stateH.innerHTML;
  // Keeps the reply away until the revival popup has opened and the stage has been tapped. The
  // popup's text may then change only through the late reply.
  client.line.hold();
  press(btn_sure);
  await m.uiMgr.showUI(IfRelifeUIView);
  stage.pointer.press(1, 1);
  stage.pointer.release(1, 1);
  await client.line.release();
  expect(stateH.innerHTML).not.toBe(before);
});

test('the back button leaves the fight at once, and once for two taps', async () => {
  await m.wboss_m.getWbInfo();
  await m.wboss_m.maincityEntrySafeZone(() => m.wboss_m.gotoWorldBoss(2, 9));
  await client.idle();
  const { goBack } = m.uiMgr.getUI(WorldBossBattleUIView)!.ui;
  client.line.forget();
  for (let taps = 0; taps < 2; taps++) press(goBack);
  // Checked before any reply is let in, so the second tap has to be stopped on the client, and the
  // request can't have waited for anything.
  expect(sentIds()).toEqual([WorldBossMsg.WBExitProto]);
  await client.idle();
  expect(m.uiMgr.isShowing(WorldBossSafeZoneUIView)).toBe(true);
});

test('a refused entry leaves the player in the camp, which closes after two minutes', async () => {
  client.line.stubReply(WorldBossMsg.WdBEntryProto, 42);
  // The refused leave keeps the player in the camp, so the presses below can be counted without
  // going home.
  client.line.stubReply(WorldBossMsg.leave, 42);
  await m.wboss_m.maincityEntrySafeZone(() => m.wboss_m.gotoWorldBoss(2, 9));
  await client.idle();
  expect([client.showTip.mock.lastCall?.[0], isListening()]).toEqual(['refused', false]);
  const { goBack } = m.uiMgr.getUI(WorldBossSafeZoneUIView)!.ui;
  client.line.forget();
  press(goBack);
  press(goBack);
  await client.idle();
  expect(sentIds(), 'once for both taps').toEqual([WorldBossMsg.leave]);
  client.line.stubReply(WorldBossMsg.leave, 1);
  // Showing the view again starts a new two minutes and clears the mark of the earlier attempt.
  m.uiMgr.hideUI(WorldBossSafeZoneUIView);
  await m.uiMgr.showUI(WorldBossSafeZoneUIView);
  // Stops 100 ms short of the 120,000 ms limit. The 200 ms after the check then cross it.
  pass(119_900);
  await client.idle();
  expect(m.main_m.showMainScene).not.toHaveBeenCalled();
  pass(200);
  await client.idle();
  expect(m.main_m.showMainScene).toHaveBeenCalledOnce();
});

test('a hero who reaches a boss while the player is leaving the camp stays out of the fight', async () => {
  // No boss has been chosen in this test, and without a copy id the back button would send no
  // leave request.
  m.wboss_m.cur_copy_id = 2;
  await m.wboss_m.maincityEntrySafeZone();
  // Leaves the request unanswered, which is the state that gotoWorldBoss checks on arrival.
  client.line.hold();
  press(m.uiMgr.getUI(WorldBossSafeZoneUIView)!.ui.goBack);
  m.wboss_m.gotoWorldBoss(2, 9);
  expect(sentIds()).not.toContain(WorldBossMsg.WdBEntryProto);
});

test('leaving the camp ends an entry that is under way, and the HP bar does not appear late', async () => {
  // Holds the function that completes the loading of the HP bar, so that the test can finish it
  // after the player has left.
  let endLoad = (): void => {};
  const showBossHpUI = () =>
    new Promise<void>((done) => {
      endLoad = done;
    });
  override({ bossCommon_m: { showBossHpUI } });
  await m.wboss_m.getWbInfo();
  await m.wboss_m.maincityEntrySafeZone(() => m.wboss_m.gotoWorldBoss(2, 9));
  await client.idle();
  expect(m.uiMgr.isShowing(WorldBossBattleUIView)).toBe(true);
  // The entry is still waiting for the HP bar here. Leaving has to cancel it, or the late load
  // would go on to update the bar.
  await m.wboss_m.WBExitSafeZone();
  endLoad();
  await client.idle();
  expect([m.uiMgr.isShowing(WorldBossBattleUIView), isListening()]).toEqual([false, false]);
  expect(m.bossCommon_m.updateBossHpBar).not.toHaveBeenCalled();
});

test('a player who was disconnected in the camp returns to it after the login', async () => {
  // With the login unfinished, the push may only note that a fight is to be resumed. The map must
  // not be entered yet.
  override({ YMain: { isLoginEnd: false } });
  await client.push(WorldBossMsg.resumed, { fuben_id: 4 });
  expect([m.YMain.isReconnect, vi.mocked(m.ecsCtrl.onEnterSafeMap).mock.calls.length]).toEqual([true, 0]);
  m.gEventMgr.event(LOGIN_END_EVENT);
  // The second event proves that the return happens once, not at each end of a login.
  m.gEventMgr.event(LOGIN_END_EVENT);
  expect(vi.mocked(m.ecsCtrl.onEnterSafeMap).mock.calls).toEqual([[CAMP, false]]);
});
