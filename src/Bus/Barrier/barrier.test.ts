/*
 * Tests the barrier from the server's replies to what the screens show, on a test client with
 * fixture tables and stubbed answers. Each test starts with a new client, five heroes of the
 * player and stubs in place of the battle engine and the 3D models. Time moves when a test calls
 * pass, and client.idle lets pending work finish before the checks. startFight brings the game
 * into a running fight and hands back a way to end it, which the fight tests share.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type DisplayNode, type List, NodeEvent, runCallback } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { WarResult } from '#src/battle/battleTypes';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import type { FixtureRows } from '#src/config/fixture';
import { localZone, zoneOf } from '#src/config/timeZone';
import { DateUtil } from '#src/framework/time/DateUtil';
import { type Client, openClient, override, pass, press } from '#src/game/testClient';
import { AssistMsg, type Draft, type Pt_BarrierHero, type Sc_10610021 } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';
import { BarrierBattleView } from './BarrierBattleView';
import { mopupCells } from './BarrierMopupView';
import { BarrierRankView } from './BarrierRankView';
import { BarrierResultView } from './BarrierResultView';
import { rewardsOf } from './BarrierReward';
import { BarrierSecView, candidatesFor } from './BarrierSecView';
import { BarrierView } from './BarrierView';
import { BarrierText } from './barrierTypes';

const text = (id: number, zh: string) => ({ id, zh });
/**
 * Both layer rows have the same layer number but different maps, so a test can tell by the map
 * which row was used. The award rows cover the four shapes that rewardsOf distinguishes: items, an
 * attribute buff, a percentage buff and an offer. The order values of the two buffs run against
 * their ids, which makes sorting visible.
 */
const rows: FixtureRows = {
  cfg_instanceSingleRole: [
    { id: 1, name: 'outside', layer: 1, map_id: 7, monster_id: [[5, 1]] },
    { id: 2, name: 'inside', layer: 1, map_id: 8, monster_id: [[5, 1]] },
  ],
  cfg_instanceSingleAward: [
    {
      id: 1,
      type: 1,
      item_award: [
        [10, 2],
        [11, 3],
      ],
    },
    { id: 2, type: 2, buff_type: 1, attribute: [12003, 500], order: 2 },
    { id: 3, type: 2, buff_type: 2, percent: 2000, order: 1 },
    { id: 4, type: 3, sell_item: [10, 5], sell_price: [1, 60] },
  ],
  cfg_language: [
    text(BarrierText.closed, 'closed'),
    text(BarrierText.heroFallen, 'fallen'),
    text(BarrierText.placesFree, 'free'),
    text(BarrierText.timeLeft, 'left $0'),
    text(BarrierText.date, '$0/$1 $2:$3'),
    text(BarrierText.layer, '$0 $1'),
  ],
};

/**
 * The smallest report that can start a fight; tests spread it and override what they need.
 */
const report = { war_res: 1, war_heros: [], bs: [] };

/**
 * Gives one record per number, with ids counted from 1: heroes(0, 7) is a fallen hero 1 and a hero
 * 2 with 7 of 100 blood.
 */
const heroes = (...bloods: number[]): Pt_BarrierHero[] =>
  bloods.map((blood, index) => ({ hid: index + 1, blood, blood_max: 100, grade: 60 }));
/**
 * The protocol's dates are in seconds, while serverTime is in milliseconds.
 */
const now = () => Math.floor(DateUtil.serverTime / 1000);
/**
 * By default the event began a minute ago and ends in an hour, so it is open. Fields in more come
 * last and win.
 */
const info = (hero_blood: Pt_BarrierHero[], more: Draft<Sc_10610021> = {}) => ({
  id: 2,
  date_begin: now() - 60,
  date_end: now() + 3600,
  hero_blood,
  att_list: [],
  hero_battle: 0,
  clearance: false,
  ...more,
});

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
  // These methods become no-ops, so the page can open without a real 3D model.
  for (const name of ['onAwake', 'onEnable', 'hide'] as const)
    vi.spyOn(UID3ModelShowComp.prototype, name).mockReturnValue();
  // Heroes 1 to 5 stand at positions 0 to 4, so the own hero of a position has that position's
  // number plus 1.
  const hero_list = [1, 2, 3, 4, 5].map((id) => ({ id, hero_id: id, index_id: id, grade: 60, hero_name: '' }));
  m.role_m.rolesMapInit({ hero_list, military_lv: 1 });
  // stopCommandFight calls its callback at once, so that an exit waiting for the engine to stop
  // can go on.
  override({
    YMain: { get_is_open: () => true },
    common_tab: { showETabViewByType: vi.fn() },
    common_tips: { showTipsDialog: vi.fn() },
    nGuide: { runTasksByIds: vi.fn() },
    main_m: { showMainView: vi.fn(), showMainScene: vi.fn() },
    battle_m: {
      initCommandFight: vi.fn(),
      showCommandFight: vi.fn(),
      startCommandFight: vi.fn(),
      stopCommandFight: vi.fn(async (done) => done?.()),
    },
  });
  Object.defineProperty(m.battle_m, 'cmdFightCtrl', { value: { isReady: true } });
});

// The numbers are offsets from now in seconds. The first window closed a minute ago and the second
// opens in a minute, so now lies outside both.
test.each([
  ['is over', -3600, -60],
  ['has not started', 60, 3600],
])('an event that %s does not open', async (_, begin, end) => {
  client.line.stubReply(AssistMsg.barrierSeason, info(heroes(9), { date_begin: now() + begin, date_end: now() + end }));
  m.barrier.showView();
  await client.idle();
  expect(Toast.Show).toHaveBeenCalledWith('closed');
  // The message alone would not show that the page stayed shut.
  expect(m.common_tab.showETabViewByType).not.toHaveBeenCalled();
});

test('the first visit starts the guide, and the page opens once heroes are chosen', async () => {
  // An empty hero_blood stands for a player who has not chosen a team yet.
  client.line.stubReply(AssistMsg.barrierSeason, info([]));
  for (let visit = 0; visit < 2; visit++) {
    m.barrier.showView();
    await client.idle();
    // The selection is closed between the visits so that the second one starts from the same state
    // as the first.
    m.uiMgr.hideUI(BarrierSecView);
  }
  // Two visits but one guide run: the stored mark prevents the second.
  expect(m.nGuide.runTasksByIds).toHaveBeenCalledTimes(1);
  expect(client.stored.get('FIRST_FIGHT')).toBe('1');
  // A single living hero in the reply is enough for the page to open instead of the selection.
  client.line.stubReply(AssistMsg.barrierSeason, info(heroes(9)));
  m.barrier.showView();
  await client.idle();
  expect(m.common_tab.showETabViewByType).toHaveBeenCalledWith('BarrierView', 'BarrierView');
});

test('the chosen hero fights until it falls, then the first living one', () => {
  const { cache } = m.barrier;
  // Heroes 1 and 2 have fallen, 3 and 4 are alive.
  cache.updateHero(heroes(0, 0, 7, 8));
  cache.battleHid = 4;
  // Hero 4 is alive and stays chosen, although hero 3 comes first in the list.
  expect([cache.selectedBattleHid(), cache.battleHid]).toEqual([true, 4]);
  cache.battleHid = 1;
  // Hero 1 has fallen, so the choice moves on to hero 3, the first one alive.
  expect([cache.selectedBattleHid(), cache.battleHid]).toEqual([true, 3]);
  cache.updateHero(heroes(0, 0, 0));
  // With no one alive the result is false, and battleHid keeps its last value.
  expect([cache.selectedBattleHid(), cache.battleHid]).toEqual([false, 3]);
});

test('award rows are converted to rewards, and buffs are sorted by their order', () => {
  expect([1, 2, 3, 4].map(rewardsOf)).toEqual([
    [
      { id: 1, params1: 10, params2: 2 },
      { id: 1, params1: 11, params2: 3 },
    ],
    [{ id: 2, params1: 12003, params2: 500 }],
    [{ id: 3, params2: 2000 }],
    [{ id: 4, params1: 10, params2: 5 }],
  ]);
  // Only the two buff rows appear, and row 3 comes first because its order is 1 against 2 for row
  // 2.
  expect(m.barrier.cache.buffItemCfgs.map(({ id }) => id)).toEqual([3, 2]);
});

test('a purchase removes one item from the shop, and a used buff is counted', async () => {
  const { cache, proxy } = m.barrier;
  client.line.stubReply(AssistMsg.buyBarrierGoods, {});
  client.line.stubReply(AssistMsg.useBarrierBuff, { hero_blood: heroes(50) });
  // The id 4 is listed twice, to show that buying removes a single entry. The remaining [2, 4]
  // shows that it is the first one.
  cache.updateShop([4, 2, 4]);
  await proxy.shopBuyReq(4);
  expect(cache.shopList).toEqual([2, 4]);
  cache.updateBuffItem([{ id: 3, num: 2, use_num: 0 }]);
  await proxy.buffItemUseReq(3);
  // One use moves a unit from num to use_num, and the blood of 50 comes from the reply to the same
  // request.
  expect([cache.getBuffItem(3), cache.heros[0]?.blood]).toEqual([{ id: 3, num: 1, use_num: 1 }, 50]);
});

// ── Fights ──

async function startFight(): Promise<(end: 'replay' | 'time') => void> {
  const { barrier } = m;
  // A layer of 0 stands for a report that names none, so the cache falls back to its current
  // layer.
  barrier.cache.updateBattleCmd(report, 0);
  await barrier.battleInit();
  // The second argument of startCommandFight is the callback that ends the replay. It is taken
  // from the stub so that a test can choose when the replay finishes.
  const endReplay = vi.mocked(m.battle_m.startCommandFight).mock.lastCall![1]!;
  // The second way to end lets a whole minute go by, which outlasts the fight's countdown.
  return (end) => (end === 'replay' ? endReplay() : pass(60_000));
}

test('a report without a layer uses the current one, and the fight ends only once', async () => {
  // Layer 2 uses map 8, while layer 1 would give map 7, so the check on mapId below proves that
  // this value was used.
  m.barrier.cache.copyId = 2;
  client.line.stubReply(AssistMsg.barrierResult, { award_config_id: 1 });
  const end = await startFight();
  expect(m.battle_m.initCommandFight).toHaveBeenCalledWith(expect.objectContaining({ mapId: 8, isUseSvrAtt: true }));
  // Both endings occur one after the other, yet the result may be requested only once.
  end('time');
  end('replay');
  pass(2000);
  await client.idle();
  expect(client.line.bodies(AssistMsg.barrierResult)).toEqual([{ id: 0 }]);
  // Award row 1 contains two items, and each becomes a reward of its own.
  expect(m.barrier.cache.rewards).toHaveLength(2);
});

test('a refused reward leads back to the main scene', async () => {
  // No reply is stubbed for the result here, so the request fails and the fight has no reward to
  // show.
  const end = await startFight();
  end('replay');
  pass(1100);
  await client.idle();
  expect(m.main_m.showMainScene).toHaveBeenCalled();
  expect(m.uiMgr.isShowing(BarrierBattleView)).toBe(false);
});

test('a resumed fight whose screen cannot be shown leads back to the main scene', async () => {
  // Returning undefined stands for a screen that could not be opened.
  override({ uiMgr: { showUI: async () => undefined } });
  m.barrier.cache.updateBattleCmd(report, 0);
  await m.barrier.battleInit();
  await client.idle();
  // The engine must not be prepared for a fight that has no screen.
  expect(m.battle_m.initCommandFight).not.toHaveBeenCalled();
  expect(m.main_m.showMainScene).toHaveBeenCalled();
});

test('a suggestion chosen after a defeat opens in place of the barrier page', async () => {
  const openOther = vi.spyOn(m.task_m, 'openOther').mockResolvedValue();
  // There is no award row 0, so the list of rewards stays empty.
  client.line.stubReply(AssistMsg.barrierResult, { award_config_id: 0 });
  const end = await startFight();
  // The shared report is replaced before the replay ends, because the result screen reads the
  // outcome from the cache when it opens.
  m.barrier.cache.updateBattleCmd({ ...report, war_res: WarResult.LOST }, 0);
  end('replay');
  pass(1100);
  await client.idle();
  // Forgetting the earlier messages limits the last check to what the press itself causes.
  client.line.forget();
  // Cell 1 is the second suggestion, whose screen id is 390303.
  press(m.uiMgr.getUI(BarrierResultView)!.ui.list_way.getCell(1)!);
  await client.idle();
  expect([BarrierResultView, BarrierBattleView].map((view) => m.uiMgr.isShowing(view))).toEqual([false, false]);
  expect(vi.mocked(m.main_m.showMainScene).mock.calls).toHaveLength(1);
  expect(openOther).toHaveBeenCalledExactlyOnceWith(390303);
  // Opening the barrier page would begin with a request for the season, so an empty list shows
  // that it was not reopened.
  expect(client.line.sent).toEqual([]);
});

test('the countdown starts at 59 seconds, and a finished fight cannot be left', async () => {
  const end = await startFight();
  const { ui } = m.uiMgr.getUI(BarrierBattleView)!;
  expect(ui.txt_time.text).toBe('00:59');
  press(ui.skipFightBtn);
  // The confirm callback is kept from the dialog so that it can be called after the fight has
  // already ended.
  const leave = vi.mocked(m.common_tips.showTipsDialog).mock.lastCall![0].sureBtn!.cb!;
  end('replay');
  // Confirming late must not send a request to leave a fight that is over.
  leave();
  expect(client.line.sent).toEqual([]);
});

test("the overlay shows the health, level and present power of the player's first hero", async () => {
  // Health is sent as attributes: 30 of 120 gives the fill of 0.25 expected below.
  const fighter = (hid: number, camp_type: number) => ({
    heroatt: {
      hid,
      att_list: [[RoleAttrMap.now_hp, 30] as const, [RoleAttrMap.hp, 120] as const].map(([att_id, att_value]) => ({
        att_id,
        att_value,
      })),
    },
    camp_type,
    fightPower: 5,
    hero_lvl: 60,
  });
  // The fighter of camp 2 comes first, so the player's hero cannot be found simply by taking the
  // first entry.
  m.barrier.cache.battleCmd = { ...report, war_heros: [fighter(9, 2), fighter(3, 1)] } as never;
  // The hero's own record gets a power of 4 and the report has 5, so the expected 5 shows which of
  // them is displayed.
  m.role_m.getRoleById(3)!.h_power = 4;
  const { img_blood, txt_grade, txt_power } = (await m.uiMgr.showUI(BarrierBattleView))!.ui;
  expect([img_blood.fill, txt_grade.text, txt_power.text]).toEqual([0.25, '60', '5']);
});

// ── Screens ──

const cellAt = (list: List, index: number): DisplayNode => list.getCell(index)!;
/**
 * Calls the list's click handler directly with an index, so no pointer position is needed.
 */
const tap = (list: List, index: number): void => {
  runCallback(list.mouseHandler, [{ kind: NodeEvent.CLICK }, index]);
};

test('the page counts down and then shows the dates, and a fallen hero cannot be chosen', async () => {
  const { cache } = m.barrier;
  // Hero 2 has fallen, hero 1 is the current fighter, and the event ends in two seconds.
  cache.updateInfo(info(heroes(50, 0, 70, 70, 70), { hero_battle: 1, date_end: now() + 2 }) as Sc_10610021);
  const view = (await m.uiMgr.showUI(BarrierView))!;
  const { list_hero, txt_time } = view.ui;
  // The last digit is left open, since the exact second depends on how the current time was
  // rounded.
  expect(txt_time.text).toMatch(/^left 00:00:0/);
  pass(20);
  expect(cellAt(list_hero, 1).gray).toBe(true);
  tap(list_hero, 1);
  // The tap on the fallen hero gives the message and leaves hero 1 chosen.
  expect([vi.mocked(Toast.Show).mock.lastCall?.[0], cache.battleHid]).toEqual(['fallen', 1]);
  tap(list_hero, 2);
  expect(cache.battleHid).toBe(3);
  // By the phone's clock, wherever the server is.
  DateUtil.zone = zoneOf('Pacific/Kiritimati');
  // Months count from 0, so these are dates in January. Both lie in the past, which leaves no time
  // to count down.
  cache.dateBegin = new Date(2023, 0, 4, 7, 5);
  cache.dateEnd = new Date(2023, 0, 11, 22);
  // The next one-second tick replaces the countdown with the dates.
  pass(1000);
  // The zone is shared state. It is restored before the check, so a failure there cannot affect
  // later tests.
  DateUtil.zone = localZone;
  expect(txt_time.text).toBe('1/4 07:05—1/11 22:00');
  m.uiMgr.hideUI(BarrierView);
});

test('assisting heroes can be chosen up to the first empty slot', async () => {
  override({ assister_m: { getSlotList: () => [6, -1, 0, 7, 8, 9, 10, 11, 0, 12, 13, 14, 15, 16] } });
  // Position 0 owns slots 0, 5 and 10 and gets all three heroes. Positions 1 and 2 begin with an
  // empty slot and keep just their own hero. Position 3 stops at the empty slot 8, so hero 16 is
  // left out.
  expect([0, 1, 2, 3].map(candidatesFor)).toEqual([[1, 6, 9, 13], [2], [3], [4, 7]]);
  const view = (await m.uiMgr.showUI(BarrierSecView))!;
  tap(view.ui.list_4, 0);
  press(view.ui.btn_ok);
  // So far only the last position has a fighter, so the team is incomplete and nothing may be
  // sent.
  expect(Toast.Show).toHaveBeenCalledWith('free');
  for (const list of [view.ui.list_0, view.ui.list_1, view.ui.list_2, view.ui.list_3]) tap(list, 0);
  // Two quick presses on the button must lead to a single request, as the next check shows.
  for (let tap = 0; tap < 2; tap++) press(view.ui.btn_ok);
  expect(client.line.sent).toEqual([[AssistMsg.chooseBarrierHeroes, { hid: [1, 2, 3, 4, 5] }]]);
});

test('the top three are listed apart from the others, also when the page opens again', async () => {
  const entry = (rank_id: number) => ({ rank_id, hero_id: 1, nickname: `${rank_id}`, role_rank: 1, role_id: rank_id });
  // The entries arrive out of order, and four of them leave one for the lower list.
  m.barrier.cache.updateRank([4, 1, 3, 2].map(entry));
  // The second round shows that drawing the panel does not use up the cached ranking.
  for (let time = 0; time < 2; time++) {
    const view = (await m.uiMgr.showUI(BarrierRankView))!;
    expect([view.ui.list_top.array.length, view.ui.list_rank.array.length]).toEqual([3, 1]);
    m.uiMgr.hideUI(BarrierRankView);
  }
  expect(m.barrier.cache.rankSelf).toBeUndefined();
});

test('the rewards of a sweep are padded to whole rows', () => {
  // 3 is raised to the minimum, 25 already fills five rows, and 27 needs a sixth row, which makes
  // 30.
  expect([3, 25, 27].map(mopupCells)).toEqual([25, 25, 30]);
});
