/*
 * Tests the boss dialogs through a test client: the health bar, the revival dialog, respawn
 * announcements, inspiring and the result panel. The tests call `m.bossCommon_m` or
 * `m.WarResult_m`, then read texts and visibility from the real views and press their buttons.
 * Time moves by `pass`, so countdowns are checked without waiting. `beforeEach` opens a client
 * with the config rows that the expected numbers are derived from, so a change to a row can break
 * several tests.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { TowerMsg } from '#src/proto';
import { BossHpUIView } from './BossHpUIView';
import type { BossRelifePopUIView } from './BossRelifePopUIView';
import { BossResult } from './bossCommonTypes';
import { IfRelifeUIView } from './IfRelifeUIView';
import { InspireUIView } from './InspireUIView';
import { WorldBossResultUIView } from './WorldBossResultUIView';

/**
 * Pairs of a death count and the seconds to wait. Both copies below share them, but only the world
 * boss adds a lag and a price.
 */
const times = [
  [1, 5],
  [2, 10],
  [3, 20],
] as const;

let client: Client;

beforeEach(async () => {
  // Bosses and monsters exist for ids 1 and 2 only. The announcement test relies on 3 being
  // unknown.
  client = await openClient({
    cfg_item: [{ id: 5, name: 'ore', src: 'ore.png', rare: 2 }],
    cfg_instance: [
      { instance_type: ECopy.WorldBoss, reborn_time: times, reborn_lag: 5, reborn_cost: [[1, 50]] },
      { instance_type: ECopy.RedJungle, reborn_time: times },
    ],
    cfg_inspire: [
      { id: 3, inspire2: [[1, 100]], property: [[11011, 1000]] },
      {
        id: 4,
        inspire1: [
          [1, 10],
          [2, 20],
        ],
        inspire2: [[1, 100]],
        property: [[11011, 1000]],
      },
    ],
    cfg_language: [{ id: 10172, zh: '$0+$1%' }],
    cfg_attribute: [{ id: 11011, display_name: '攻击加成' }],
    cfg_instanceBossWorld: [1, 2].map((id) => ({ id, sort: 1, boss_id: [id] })),
    cfg_monster: [1, 2].map((id) => ({ id, monstername: `boss ${id}`, profession: 1 })),
    cfg_hero: [{ id: 1, model_id: 1 }],
    cfg_mode: [{ id: 1, headicon: 'a.png' }],
  });
  // `setTipsUI` only records its calls, which lets the announcement test get at the pop-ups
  // through the mock's arguments.
  override({ main_m: { noField: false, setTipsUI: vi.fn() } });
});

test("the boss's health bar shows the layers left, and is redrawn after it was hidden", async () => {
  const { bossCommon_m } = m;
  const seen = () => textsOf(m.uiMgr.getUI(BossHpUIView)!.ui);
  await bossCommon_m.showBossHpUI({ lvl: 9, name: '', headIcon: '', bloodNum: 10 });
  expect(seen()).toEqual(['9级·首领', 'x10']);
  // Each of the 10 layers stands for 10 HP, so 55 HP are 5.5 layers, counted as 6. At 10 HP one
  // layer is left and the counter disappears.
  bossCommon_m.updateBossHpBar({ curHp: 55, initHp: 100 });
  expect(seen()).toContain('x6');
  bossCommon_m.updateBossHpBar({ curHp: 10, initHp: 100 });
  expect(seen()).toEqual(['9级·首领']);

  const { hpBar } = m.uiMgr.getUI(BossHpUIView)!.ui;
  const draw = vi.spyOn(hpBar, 'setPer');
  // The HP is the same as in the last update, so nothing is redrawn.
  bossCommon_m.updateBossHpBar({ curHp: 10, initHp: 100 });
  expect(draw).not.toHaveBeenCalled();
  bossCommon_m.hideBossHpUI();
  await bossCommon_m.showBossHpUI({ headIcon: '', bloodNum: 10 });
  // The same HP once more, but hiding the bar must have made it forget what it drew: 10 of 100 is
  // drawn as 0.1.
  bossCommon_m.updateBossHpBar({ curHp: 10, initHp: 100 });
  expect(draw).toHaveBeenLastCalledWith(0.1);
});

test('each death lengthens the wait for revival, which can be skipped for diamonds', async () => {
  const revive = vi.fn();
  override({ wboss_m: { WBMeSelRelife: revive } });
  await m.bossCommon_m.showIfRelife(4, 'wolf', ECopy.WorldBoss);
  const view = m.uiMgr.getUI(IfRelifeUIView)!;
  const { ui } = view;
  // The 25 seconds are the 20 of the last row in `times` plus the `reborn_lag` of 5; 50 is the
  // price from `reborn_cost`.
  expect(textsOf(ui)).toEqual(expect.arrayContaining(['wolf', '复活疲劳3层', '25s', '50']));
  expect(ui.btn_safe.mouseEnabled).toBe(false);
  press(ui.btn_here);
  // After 20 of the 25 seconds only the lag is left, and during it the player may already choose
  // the safe zone.
  pass(20_000);
  expect([ui.countL.text, ui.btn_safe.mouseEnabled]).toEqual(['5s', true]);
  press(ui.btn_safe);
  // The values are those of `ReviveKind`: 2 revives in place, 1 in the safe zone.
  expect(revive.mock.calls).toEqual([[2], [1]]);
  pass(5000);
  expect(view.isShow()).toBe(false);

  await m.bossCommon_m.showIfRelife(1, 'wolf', ECopy.RedJungle);
  expect(ui.btn_here.visible, 'without a price').toBe(false);
  pass(4000);
  // Without a lag the safe zone button stays disabled during the wait, and the dialog closes after
  // the 5 seconds of the first row.
  expect([view.isShow(), ui.btn_safe.mouseEnabled]).toEqual([true, false]);
  pass(1000);
  expect(view.isShow()).toBe(false);
});

test('each respawned boss is announced once, above the earlier announcements', async () => {
  const { bossCommon_m, main_m } = m;
  const goTo = vi.fn();
  // The second 1 is a duplicate and 3 has no config row, so four calls give two pop-ups.
  await Promise.all([1, 1, 2, 3].map((id) => bossCommon_m.addOneBossRelifeUI(id, ECopy.WorldBoss, goTo)));
  const pops = vi.mocked(main_m.setTipsUI).mock.calls.map(([pop]) => pop as BossRelifePopUIView);
  expect(pops.map(({ ui }) => ui.nameL.text)).toEqual(['boss 1', 'boss 2']);
  // A smaller `centerY` lies higher on the screen.
  expect(pops[1]!.ui.card.centerY).toBeLessThan(Number(pops[0]!.ui.card.centerY));
  Object.assign(main_m, { noField: true });
  press(pops[0]!.ui.btn_go);
  // While `noField` is set, the button explains itself with a tip instead of calling `goTo`.
  expect([goTo.mock.calls.length, client.showTip.mock.lastCall?.[0]]).toEqual([0, '在副本中']);
  Object.assign(main_m, { noField: false });
  press(pops[0]!.ui.btn_go);
  expect(goTo).toHaveBeenCalledOnce();
  // Boss 1 may be announced again once its pop-up has been used, which makes the third call.
  await bossCommon_m.addOneBossRelifeUI(1, ECopy.WorldBoss);
  expect(main_m.setTipsUI).toHaveBeenCalledTimes(3);
});

test('an inspire is paid with the chosen currency', async () => {
  const copyIdToInspireIdMap = new Map([
    [ECopy.WorldBoss, 3],
    [ECopy.Dungeons, 4],
  ]);
  override({ dungons: { times: 2 }, vip: { copyIdToInspireIdMap } });
  await m.bossCommon_m.showInspire(0, ECopy.WorldBoss);
  const { ui } = m.uiMgr.getUI(InspireUIView)!;
  const chosen = () => [ui.btn_diamon, ui.btn_coin].map((button) => button.getChildByName('front')!.visible);
  // Row 3 has no `inspire1`, so diamonds are not offered and coins are preselected.
  expect([ui.diamonBox.visible, ui.coinBox.visible, ...chosen()]).toEqual([false, true, false, true]);
  // Tapping the chosen currency deselects it. With no other currency to switch to, nothing is
  // chosen and confirming only shows a tip.
  press(ui.btn_coin);
  press(ui.btn_sure);
  expect(client.showTip.mock.lastCall?.[0]).toBe('请选择鼓舞类型');

  await m.bossCommon_m.showInspire(5, ECopy.Dungeons);
  expect(chosen(), 'a new dialog starts with the default choice').toEqual([false, true]);
  // Row 4 offers both currencies, so the same tap switches to diamonds here.
  press(ui.btn_coin);
  expect(chosen()).toEqual([true, false]);
  expect(ui.stateH.innerHTML).toContain('攻击+100%');
  client.line.stubReply(TowerMsg.inspire, { diamond_inspire: 6 });
  press(ui.btn_sure);
  // Pressed before the reply has arrived, so this tap must not send a second request.
  press(ui.btn_sure);
  await client.idle();
  expect(client.line.bodies(TowerMsg.inspire), 'a second tap awaits the reply').toEqual([{ inspire_type: 1 }]);
  // Five inspires gave 100% and the reply raises them to six, which adds 20%.
  expect(ui.stateH.innerHTML).toContain('攻击+120%');
  expect(chosen()).toEqual([true, false]);
});

test.each([
  [BossResult.won, ['win_box']],
  [BossResult.lost, ['lose_box']],
  [BossResult.jungle, ['rad_box']],
] as const)('result %i shows its own panel and closes by itself, once', async (result, panels) => {
  const closed = vi.fn();
  // Must come before the gains are set, since the panel reads `war_res` as it opens.
  m.WarResult_m.war_res = result;
  await m.WarResult_m.setGainGoods(
    Array.from({ length: 6 }, () => ({ base_id: 5, num: 2 })),
    [],
    closed,
  );
  const { ui } = m.uiMgr.getUI(WorldBossResultUIView)!;
  expect((['win_box', 'lose_box', 'rad_box'] as const).filter((name) => ui[name].visible)).toEqual(panels);
  // Six entries are wider than the four columns, so the width stops at four cells and the three
  // gaps between them.
  if (result === BossResult.won) expect(ui.item_list.width).toBe(4 * ui.item_list.cellWidth + 3 * ui.item_list.spaceX);
  const list = result === BossResult.jungle ? ui.rad_list : ui.item_list;
  // Two rows hold 8 items after a win and 10 in the jungle, so six fit and neither hint for more
  // appears.
  if (result !== BossResult.lost) expect(list.height, 'all six are in sight').toBe(2 * list.cellHeight);
  expect([ui.more_items.visible, ui.more_finds.visible]).toEqual([false, false]);
  pass(9000);
  expect(closed).not.toHaveBeenCalled();
  pass(1000);
  // The countdown has already closed the panel after ten seconds. A late press must not call
  // `closed` again.
  press(ui.btn_sure);
  expect(closed).toHaveBeenCalledOnce();
});
