/*
 * Runs the jungle module and its two views against a simulated line, on which replies are stubbed
 * or held back and pushes are sent in by hand. `beforeEach` opens a new field with three bosses in
 * two areas and no tonics in the bag. A test that needs other replies stubs them before the
 * request goes out. Results are read from the views, from the messages sent and from the mocked
 * managers.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { BossResult } from '#src/Bus/BossCommon/bossCommonTypes';
import { IfRelifeUIView } from '#src/Bus/BossCommon/IfRelifeUIView';
import { ME, openField, player } from '#src/Bus/BossCommon/testField';
import { TipsDialogUIViewV2 } from '#src/Bus/CommonTips/TipsDialogUIViewV2';
import { type Client, override, pass, press, textsOf } from '#src/game/testClient';
import { JungleMsg } from '#src/proto';
import { RadiationJungleUIView } from './RadiationJungleUIView';
import { RadJungleModule } from './RadJungleModule';
import { RadJungleSafeZoneUIView } from './RadJungleSafeZoneUIView';

const TONIC = 5;
/**
 * Configuration of one boss. `sort` is the area, which becomes the label of a page button; bosses
 * 1 and 3 share one.
 */
const row = (id: number, sort: string) => ({
  id,
  sort,
  name: `boss ${id}`,
  boss_id: [9],
  blood_num: 3,
  map_safety_id: 7,
  map_boss_id: 6,
  radiation_add: 2,
  lvl_limit: [2, 30] as const,
});
/**
 * Server state of one boss. A health of 0 also marks it as dead.
 */
const state = (id: number, now: number) => ({
  id,
  boss_id: 9,
  boss_alive: now ? 1 : 0,
  boss_init_hp: 1000,
  boss_now_hp: now,
  team_num: 2,
  cool_time: 0,
  role_info_list: [],
});
/**
 * Ids of the messages sent since the last `forget`.
 */
const sentIds = () => client.line.sent.map(([id]) => id);
/**
 * Number of tonics in the bag. The override of `getNumByTabId` reads it at each call, so a test
 * can change the stock at any time by assigning to it.
 */
let tonics = 0;

let client: Client;

beforeEach(async () => {
  client = await openField({
    cfg_item: [{ id: TONIC, src: 'tonic.png', rare: 1 }],
    cfg_instance: [
      {
        instance_type: 7,
        instance_name: '',
        challenge_num: 5,
        radiation_limit: 600,
        reborn_time: [[1, 10]],
        reborn_cost: [[3, 20]],
        item_cost: [
          [TONIC, 1],
          [TONIC, 2],
        ],
      },
    ],
    cfg_instanceBossRadiation: [row(1, 'edge'), row(2, 'heart'), row(3, 'edge')],
  });
  // The variable outlives a test, so it is reset here.
  tonics = 0;
  override({ bag_m: { getNumByTabId: () => tonics } });
  client.line.stubReply(JungleMsg.fight, 1);
  client.line.stubReply(JungleMsg.bosses, {
    challenge_num: 0,
    boss_msg_list: [state(1, 991), state(2, 5), state(3, 0)],
  });
});

test.each([
  { used: 0, held: 0, cost: 1, dot: true, why: 'the first entry is free' },
  { used: 1, held: 1, cost: 2, dot: false },
  { used: 4, held: 2, cost: 2, dot: true, why: 'later entries cost what the last row says' },
  { used: 5, held: 9, cost: 2, dot: undefined, why: 'none is left' },
])('after $used entries the next one costs $cost tonics; the dot shows with $held: $dot', async (state) => {
  // The login has already fetched the entries, so the test uses a new manager.
  m.RadJungle_m = new RadJungleModule();
  // Taken after the replacement above; a reference from before would still point to the manager
  // that has fetched its entries.
  const { RadJungle_m } = m;
  client.line.stubReply(JungleMsg.challenges, { challenge_num: state.used });
  // Set before the request, so that the stock is in place when the reply is handled.
  tonics = state.held;
  await RadJungle_m.getEntryNum();
  expect([RadJungle_m.isFirst, RadJungle_m.canEntryNum]).toEqual([state.used === 0, 5 - state.used]);
  // With four entries used there is no fifth cost row to read, so the last of the two rows applies
  // and the cost is 2.
  expect([RadJungle_m.item_cost, RadJungle_m.dotFunc()]).toEqual([[TONIC, state.cost], state.dot]);
  const drawn = vi.mocked(m.main_m.updateBtnById).mock.calls;
  // When the dot is undefined, no redraw of the main screen's button is expected.
  expect(drawn, 'the main screen’s button follows').toEqual(state.dot === undefined ? [] : [[302]]);
});

test('the page shows the bosses of one area, and entering needs tonics', async () => {
  // One used entry leaves four of five, and the next one is no longer free. That gives `4/5` and
  // the plain start label below.
  client.line.stubReply(JungleMsg.challenges, { challenge_num: 1 });
  client.line.stubReply(JungleMsg.bosses, {
    challenge_num: 1,
    boss_msg_list: [state(1, 991), state(2, 5), state(3, 0)],
  });
  await m.uiMgr.showUI(RadiationJungleUIView);
  await client.idle();
  pass(400);
  const { ui } = m.uiMgr.getUI(RadiationJungleUIView)!;
  expect([ui.page1.label, ui.page2.label, ui.startBtn.label, ui.chanllenge.text]).toEqual([
    'edge',
    'heart',
    '进 入',
    '4/5',
  ]);
  const texts = textsOf(ui.bossList);
  // Boss 1 has 991 of 1000 health, which is rounded up to 100%. Boss 3 is dead with no time left
  // to wait, hence `00:00:00`.
  expect(texts).toEqual(expect.arrayContaining(['boss 1', '100%', 'boss 3', '00:00:00', '2个角色达到30级可挑战']));
  // Boss 2 belongs to the other area.
  expect(texts).not.toContain('boss 2');
  press(ui.startBtn);
  expect(client.showTip.mock.lastCall?.[0]).toBe('道具不足');
  // No change of the bag is announced here; the press works because the cost is checked again when
  // the button is tapped.
  tonics = 2;
  press(ui.startBtn);
  // 7 is the `map_safety_id` of the configured rows.
  expect(m.ecsCtrl.onEnterSafeMap).toHaveBeenCalledWith(7, false);
});

test('an area that is chosen before the replies stays on the page, and until then no boss looks dead', async () => {
  // Held before the page opens, so the page has to draw itself without any boss state.
  client.line.hold();
  const { ui } = (await m.uiMgr.showUI(RadiationJungleUIView))!;
  press(ui.page2);
  pass(400);
  expect(ui.bossList.getCell(0)!.getChildByName('if_dead')!.visible).toBe(false);
  await client.line.release();
  pass(400);
  // Boss 2 has 5 of 1000 health, which is rounded up to 1%. Its presence shows that the late
  // replies didn't bring back the first area.
  expect(textsOf(ui.bossList)).toEqual(expect.arrayContaining(['boss 2', '1%']));
});

test('a player at the radiation limit returns to the main scene, but not before the rewards are closed', async () => {
  const { RadJungle_m } = m;
  await RadJungle_m.maincityEntrySafeZone();
  await client.push(JungleMsg.ownState, { role_info: player(ME, 50) });
  expect([RadJungle_m.rb_radNum, m.uiMgr.isShowing(RadJungleSafeZoneUIView)]).toEqual([7, true]);
  await RadJungle_m.getrdInfo();
  // Both calls start before either is answered, like a double tap.
  await Promise.all([RadJungle_m.RBEntry(1), RadJungle_m.RBEntry(1)]);
  expect(
    sentIds().filter((id) => id === JungleMsg.fight),
    'in spite of a second tap',
  ).toHaveLength(1);
  // Makes any view count as showing while the pushes arrive, so the rewards seem to be open and
  // the way back has to wait.
  const isShowing = vi.spyOn(m.uiMgr, 'isShowing').mockReturnValue(true);
  await client.push(JungleMsg.bossDied, { base_goods_list: [{ base_id: TONIC, num: 1 }], base_gene_list: [] });
  await client.push(JungleMsg.radiationFull, { fuben_id: 1 });
  isShowing.mockRestore();
  expect([m.WarResult_m.war_res, vi.mocked(m.main_m.showMainScene).mock.calls.length]).toEqual([BossResult.jungle, 0]);
  client.line.forget();
  // The third argument is the callback that leads on from the rewards. Calling it stands for
  // closing them.
  vi.mocked(m.WarResult_m.setGainGoods).mock.lastCall![2]!();
  // The return to the main scene sends no message of its own.
  expect([sentIds(), vi.mocked(m.main_m.showMainScene).mock.calls.length]).toEqual([[], 1]);

  await RadJungle_m.maincityEntrySafeZone();
  client.line.forget();
  // This time the player is in the safe zone, not in a fight. The overlay has to close without a
  // request to the server.
  await client.push(JungleMsg.radiationFull, { fuben_id: 0 });
  expect([sentIds(), m.uiMgr.isShowing(RadJungleSafeZoneUIView)]).toEqual([[], false]);
  expect(m.uiMgr.isShowing(TipsDialogUIViewV2), 'the reason is given').toBe(true);
});

test.each([
  { end: 'the radiation is full', id: JungleMsg.radiationFull, push: { fuben_id: 1 }, wayOn: undefined },
  {
    end: 'the drops are shown',
    id: JungleMsg.bossDied,
    push: { base_goods_list: [{ base_id: TONIC, num: 1 }], base_gene_list: [] },
    // The radiation case has no such callback, since no rewards are shown there.
    wayOn: () => vi.mocked(m.WarResult_m.setGainGoods).mock.lastCall![2]!(),
  },
])('a late reply to the back button changes nothing once $end', async ({ id, push, wayOn }) => {
  const { RadJungle_m, ecsCtrl } = m;
  await RadJungle_m.maincityEntrySafeZone();
  await RadJungle_m.RBEntry(1);
  client.line.stubReply(JungleMsg.leaveFight, 1);
  // From here on the reply to leaving is kept back, so the push is handled first.
  client.line.hold();
  // Not awaited, because the reply comes only after `release` below.
  void RadJungle_m.RBExit();
  await client.push(id, push);
  await client.line.release();
  // The one call comes from entering the safe zone at the start of the test.
  expect(ecsCtrl.onEnterSafeMap, 'entering again would cost a tonic, and hide the drops').toHaveBeenCalledOnce();
  wayOn?.();
  await client.idle();
  // After the drops the way on leads back to the safe zone, which makes a second call. Full
  // radiation adds none.
  expect(ecsCtrl.onEnterSafeMap).toHaveBeenCalledTimes(wayOn ? 2 : 1);
});

// Both values are below the configured limit of 600, yet the offer ends between them.
test.each([
  [560, true],
  [562, false],
])('after a death with a radiation of %d, a revival is for sale: %s', async (radiation, isForSale) => {
  const { RadJungle_m, bossCommon_m, uiMgr } = m;
  await RadJungle_m.maincityEntrySafeZone();
  await RadJungle_m.getrdInfo();
  await RadJungle_m.RBEntry(1);
  RadJungle_m.rb_radNum = radiation;
  await bossCommon_m.showIfRelife(1, 'boss', 7);
  expect(uiMgr.getUI(IfRelifeUIView)!.ui.btn_here.visible).toBe(isForSale);
});
