/*
 * Checks the limited gift packs, the gift for the first recharge and the switching of campaigns.
 * Every test gets a new client with a few small config rows, while claims and recharges end in
 * mocks, so the tests see what would be requested and decide the replies themselves. Packs arrive
 * as pushed lists through `offer`; the recharge gift is set up by writing the day and the claims
 * straight into `active_m`.
 */
import { setImmediate as nextTurn } from 'node:timers/promises';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { DateUtil } from '#src/framework/time/DateUtil';
import { type Client, openClient, override, pass, press } from '#src/game/testClient';
import { AppraiseMsg, GiftPackMsg } from '#src/proto';
import { LayerType } from '#src/ui/layers/LayerType';
import { Toast } from '#src/ui/tips/Toast';
import { FirstChargeGiftView } from './FirstChargeGift/FirstChargeGiftView';
import { TimeLimlitedGiftView } from './TimeLimlitedGift/TimeLimlitedGiftView';

const requestGetReward = vi.fn();
const reqRecharge = vi.fn();

let client: Client;

beforeEach(async () => {
  // The request mocks are shared by the whole module. Calls left over from an earlier test would
  // break the comparisons with exact call lists.
  vi.clearAllMocks();

  // Packs 11 and 12 share trigger type 1 and so the mid 412, while pack 13 has type 3 and 414. The
  // tests use this to tell packs of one kind from those of another.
  client = await openClient({
    cfg_first_recharge: [1, 2, 3].map((date) => ({ date, add_diamond: [501, 502, 503, 504], award: [[9, 1]] })),
    cfg_recharge: [501, 502, 503, 504].map((id) => ({ id, type: 5, charge_count: 600, gain: 60, first: 60 })),
    cfg_timeLimlitedGift: [1, 1, 3].map((trigger_type, index) => ({
      id: 11 + index,
      name: `pack ${index}`,
      mid: 411 + trigger_type,
      trigger_type,
      gift_content: [[9, 1]],
      cost: 6,
    })),
    cfg_language: [53_601, 53_602, 53_603, 53_604, 53_605, 53_607, 53_608, 53_609, 29_012].map((id) => ({
      id,
      zh: `${id} $0`,
    })),
  });
  override({ main_m: { curViewState: MainViewState.MAIN_CITY } });
  for (const name of ['updateBtnOpen', 'lockBtnById'] as const) vi.spyOn(m.main_m, name);
  vi.spyOn(m.recharge.proxy, 'requestGetReward').mockImplementation(requestGetReward);
  vi.spyOn(m.recharge.proxy, 'reqRecharge').mockImplementation(reqRecharge);
});

/**
 * Pushes the complete list of offers, so a pack left out of a later call counts as gone. Times are
 * in seconds, and each pack stays valid for 100 of them.
 */
async function offer(...packs: [id: number, isFirst?: number][]): Promise<void> {
  const end_time = Math.floor(Date.now() / 1000) + 100;
  const gift_package = packs.map(([id, is_first = 0]) => ({ id, is_first, end_time }));
  await client.push(GiftPackMsg.CS_TIME_LIMLITED_ACTIVE, { gift_package });
}

test('new packs pop up one after the other, the newest first', async () => {
  // Packs 11 and 13 are marked as new and pop up by themselves. Pack 12 is not, and can only be
  // reached by paging from 11.
  await offer([11, 1], [13, 1], [12]);
  const shown = () => m.uiMgr.isShowing(TimeLimlitedGiftView) && m.uiMgr.getUI(TimeLimlitedGiftView)!.getSelectedItem();
  await vi.waitFor(() => expect(shown()).toBe(13));
  m.uiMgr.hideUI(TimeLimlitedGiftView);
  await vi.waitFor(() => expect(shown()).toBe(11));
  const { ui } = m.uiMgr.getUI(TimeLimlitedGiftView)!;
  press(ui.btn_right);
  // One press reaches pack 12 and the second must stay there; a list that wrapped around would be
  // back at 11.
  press(ui.btn_right);
  press(ui.btn_buy);
  expect([shown(), reqRecharge.mock.calls]).toEqual([12, [[312]]]);
  await offer([13]);
  expect(shown(), 'no other pack of this kind is left').toBe(false);
  // The last push removed packs 11 and 12 and kept 13, so the button of mid 412 goes off and that
  // of 414 stays on.
  expect(vi.mocked(m.main_m.updateBtnOpen).mock.calls.slice(-2)).toEqual([
    [412, false],
    [414, true],
  ]);
});

test('a renewed list keeps the pack that the player has chosen, and so does a purchase', async () => {
  await offer([11, 1], [12]);
  await vi.waitFor(() => expect(m.uiMgr.isShowing(TimeLimlitedGiftView)).toBe(true));
  const view = m.uiMgr.getUI(TimeLimlitedGiftView)!;
  press(view.ui.btn_right);
  // The same packs come again, now without the mark for new ones. The view must stay on pack 12
  // instead of jumping back to the first.
  await offer([11], [12]);
  press(view.ui.btn_buy);
  expect([view.ui.txt_name.text, reqRecharge.mock.calls]).toEqual(['pack 1', [[312]]]);
  // The list after a purchase lacks the bought pack, so the selection has to fall back to the one
  // that remains.
  await offer([11]);
  expect([view.getSelectedItem(), view.ui.txt_name.text], 'the other one is gone').toEqual([11, 'pack 0']);
});

test('a new pack waits until the open popup closes', async () => {
  const popUp = m.gLayerMgr.getLayerByType(LayerType.PopUpUILayer)!;
  await m.uiMgr.showAndUpdateUI(FirstChargeGiftView, [1, 2, 3]);
  await offer([11, 1]);
  // Gives waiting promise callbacks a turn, in which a pack that ignored the open popup could show
  // up.
  await Promise.resolve();
  expect([m.uiMgr.isShowing(TimeLimlitedGiftView), popUp.numChildren]).toEqual([false, 1]);
  m.uiMgr.hideUI(FirstChargeGiftView);
  await vi.waitFor(() => expect(m.uiMgr.isShowing(TimeLimlitedGiftView)).toBe(true));
});

// Claims are a bit mask in which day n owns bit n - 1. On day 2 the mask 0b001 leaves day 2 open,
// while 0b011 has both days taken. Day 9 shows that nothing is left after the third day.
test.each([
  [1, 0b000, true],
  [1, 0b001, false],
  [2, 0b001, true],
  [2, 0b011, false],
  [3, 0b011, true],
  [9, 0b111, false],
])('on day %i with the claims %i a day of the gift can be claimed: %s', (curDay, claimed, canClaim) => {
  const { active_m } = m;
  Object.assign(active_m, { curDay, hasCharged: true });
  active_m.setHasGotNum(claimed);
  expect(active_m.FirstChargeRedDot()).toBe(canClaim);
});

test('after the first recharge a gift replaces the offer, and is claimed day by day', async () => {
  const { active_m } = m;
  const warn = vi.spyOn(Toast, 'showWarn').mockReturnValue();
  active_m.curDay = 0;
  await active_m.showFirstChargeView();
  const view = m.uiMgr.getUI(FirstChargeGiftView)!;
  const { btn_tier2, btn_claim, list_days, txt_time } = view.ui;
  press(btn_tier2);
  expect([reqRecharge.mock.calls, btn_claim.visible]).toEqual([[[502]], false]);
  pass(20);
  // Selects day 2 while the recharge is still on offer. The claim that becomes possible after it
  // is for day 1, as the reply's mask of 1 shows.
  press(list_days.getCell(1)!);
  active_m.onRecharge();
  expect([btn_tier2.visible, btn_claim.visible, btn_claim.gray]).toEqual([false, true, false]);
  requestGetReward.mockResolvedValueOnce({ left_num: 1 });
  press(btn_claim);
  // Lets the reply be handled first, so the next press meets a day that is already claimed.
  await nextTurn();
  press(btn_claim);
  pass(20);
  press(list_days.getCell(1)!);
  m.gEventMgr.event(RECONNECTED_EVENT);
  press(btn_claim);
  // The two warnings come from pressing again on the claimed day and from pressing on day 2, which
  // has not come yet. Neither sends a request, so the count stays at one.
  expect([warn.mock.calls.length, requestGetReward.mock.calls.length, txt_time.visible]).toEqual([2, 1, true]);
  Object.assign(active_m, { curDay: 3 });
  active_m.onRecharge();
  // 7 is 0b111, all three days claimed, so the view closes and its button gets locked.
  requestGetReward.mockResolvedValueOnce({ left_num: 7 });
  press(btn_claim);
  await nextTurn();
  expect([view.isShow(), vi.mocked(m.main_m.lockBtnById).mock.lastCall]).toEqual([false, [504]]);
});

test('a late reply marks only the day that was claimed', async () => {
  const { active_m } = m;
  Object.assign(active_m, { curDay: 3, hasCharged: true });
  await active_m.showFirstChargeView();
  const { btn_claim, list_days } = m.uiMgr.getUI(FirstChargeGiftView)!.ui;
  // Collects the resolvers, so the test can answer the claim after the player has moved to another
  // day.
  const claims: ((reply: { left_num: number }) => void)[] = [];
  requestGetReward.mockImplementationOnce(() => new Promise((done) => claims.push(done)));
  press(btn_claim);
  pass(20);
  press(list_days.getCell(1)!);
  // The mask marks day 3, for which the claim was sent. Day 2 is selected by now and its button
  // must stay active; only going to day 3 turns it gray.
  claims[0]!({ left_num: 0b100 });
  await nextTurn();
  expect(btn_claim.gray).toBe(false);
  press(list_days.getCell(2)!);
  expect(btn_claim.gray).toBe(true);
});

test('the countdown to the next day of the gift goes on while the device sleeps', async () => {
  const { active_m } = m;
  // Only the date is faked; real timers go on working for the awaited steps.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  // Moves the server's clock, the device's date and the client's idea of server time together, so
  // that they never disagree.
  const moveTo = (hour: number) => {
    client.server.clock.now = new Date(2026, 0, 6, hour).getTime();
    vi.setSystemTime(client.server.clock.now);
    DateUtil.setServerTime(client.server.clock.now);
  };
  moveTo(12);
  active_m.setHasGotNum(1);
  Object.assign(active_m, { hasCharged: true, curDay: 1 });
  await active_m.showFirstChargeView();
  const { list_days, txt_time } = m.uiMgr.getUI(FirstChargeGiftView)!.ui;
  pass(20);
  press(list_days.getCell(1)!);
  // At 12:00 there are 17 hours left, which puts the change of day at 05:00.
  expect(txt_time.text).toContain('17:00:00');
  moveTo(15);
  // The date jumps three hours while just one second of ticks passes. A countdown that subtracted
  // its own ticks would show 16:59:59 here instead of 14:00:00.
  pass(1000);
  expect(txt_time.text).toContain('14:00:00');
});

test('after the last day the player picks the day to claim, and no recharge is offered', async () => {
  const { active_m } = m;
  Object.assign(active_m, { hasCharged: true, curDay: 5 });
  await active_m.showFirstChargeView();
  const { btn_tier1, btn_claim, list_days } = m.uiMgr.getUI(FirstChargeGiftView)!.ui;
  // Day 5 lies past the three days of the gift, so no day is selected in advance and the claim
  // button stays hidden until the player picks one.
  expect([btn_tier1.visible, btn_claim.visible]).toEqual([false, false]);
  pass(20);
  press(list_days.getCell(1)!);
  press(btn_claim);
  // The second cell is day 2, and the request carries the day and not the index.
  expect([btn_claim.visible, requestGetReward.mock.lastCall?.[0]]).toEqual([true, 2]);
});

test('the campaign of level awards opens and closes its own page only', async () => {
  const levelAward_m = { initLevelAwardModel: vi.fn() };
  vi.spyOn(m.levelAward_m, 'getLevelAward').mockResolvedValue(true as never);
  const set_is_open = vi.fn();
  override({ levelAward_m, YMain: { set_is_open } });
  await client.push(AppraiseMsg.campaignChanged, { campaign_id: 11, is_open: 1 });
  await vi.waitFor(() => expect(levelAward_m.initLevelAwardModel).toHaveBeenCalled());
  await client.push(AppraiseMsg.campaignChanged, { campaign_id: 11, is_open: 0 });
  // Campaign 7 comes last, so a handler that ignored the id would add a third call to the list
  // below.
  await client.push(AppraiseMsg.campaignChanged, { campaign_id: 7, is_open: 1 });
  expect(set_is_open.mock.calls).toEqual([
    [400_501, true],
    [400_501, false],
  ]);
  expect([m.active_m.corpsIsOpen, vi.mocked(m.main_m.lockBtnById).mock.calls]).toEqual([true, []]);
});
