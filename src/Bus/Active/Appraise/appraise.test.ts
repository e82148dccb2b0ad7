/*
 * Plays the appraise lottery through a test client, from the start button to the reward popup, and
 * checks the server's rules by direct requests. The tests move the clock by hand with pass() and
 * let pending replies settle with idle(). By holding or cutting the line they place a reply
 * before, during or after a page change. The recurring checks are that a deal is charged once and
 * that one deal gives one reward.
 */
import { expect, test, vi } from 'vitest';
import { passSecond } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { ask } from '#src/framework/network/replies';
import { openDevelopedClient, pass, press } from '#src/game/testClient';
import { AppraiseMsg } from '#src/proto';
import { AppraiseView } from './AppraiseView';

const PRICE = 30;

/**
 * The reward popup is replaced by a spy, so its call count tells how many rewards were shown since
 * the page opened.
 */
async function openPage() {
  const client = await openDevelopedClient({}, { YMain: { isLoginEnd: true } });
  const gains = vi.spyOn(m.common_popUp_m, 'showGainGoodsV2').mockResolvedValue();
  await m.active_m.showAppraiseView();
  await client.idle();
  const { ui } = m.uiMgr.getUI(AppraiseView)!;
  return { ...client, gains, ui, box: (index: number) => ui.box_area.getChildByName(`box${index}`)! };
}

test('a player deals the boxes and opens one; double taps act once', async () => {
  const { ui, box, idle, line, gains } = await openPage();
  const diamonds = m.YMain.Diamond;
  press(ui.btn_start);
  press(ui.btn_start);
  await idle();
  expect([m.YMain.Diamond, ui.txt_times.text]).toEqual([diamonds - PRICE, '剩余次数：4']);
  // The boxes are still in flight, so this tap must be ignored; the empty openBox list below
  // proves it.
  press(box(0));
  // The last box lands after 16 * 300 = 4800 ms and the countdown starts at 30. At 5400 ms its
  // next tick, due at 5800 ms, has not come yet.
  pass(5400);
  expect([ui.txt_seconds.text, box(15).x, box(15).y]).toEqual(['30', 669, 961]);
  // The countdown shows 0 after 30 seconds and hides itself one tick later. Running out of time
  // opens no box.
  pass(32_000);
  await idle();
  expect([ui.txt_seconds.visible, line.bodies(AppraiseMsg.openBox)]).toEqual([false, []]);
  // Two taps and the closing of the page compete for the same deal, and a single request may go
  // out.
  press(box(3));
  press(box(4));
  m.common_tab.hideETabView();
  await idle();
  expect(line.bodies(AppraiseMsg.openBox)).toHaveLength(1);
  expect(gains).toHaveBeenCalledTimes(1);
  expect(m.active_m.isLottery).toBe(false);
});

test('closing the page opens one of its boxes, and keeps those that arrive later for the next visit', async () => {
  const { ui, box, idle, line, gains } = await openPage();
  press(ui.btn_start);
  await idle();
  m.common_tab.hideETabView();
  await idle();
  expect([gains.mock.calls.length, m.active_m.isLottery]).toEqual([1, false]);

  const diamonds = m.YMain.Diamond;
  await m.active_m.showAppraiseView();
  await idle();
  // Holding the line makes the boxes arrive after the page has closed, when nobody can choose one.
  line.hold();
  press(ui.btn_start);
  m.common_tab.hideETabView();
  await line.release();
  await m.active_m.showAppraiseView();
  await idle();
  // The count is still 1 from the first round: the late deal was kept, not opened, and its boxes
  // lie on the shelf again.
  expect([box(0).visible, ui.box_idle.visible, gains.mock.calls.length]).toEqual([true, false, 1]);
  expect([m.YMain.Diamond, ui.txt_times.text]).toEqual([diamonds - PRICE, '剩余次数：3']);
});

// The cut comes at three moments: before the request gets through, before its reply is handled,
// and after the boxes have arrived. In each case the deal must be charged once and stay open.
test.each(['request', 'reply', 'boxes'])(
  'the player chooses a box also when the connection was cut and the %s got lost',
  async (lost) => {
    const { ui, box, idle, line, gains } = await openPage();
    const diamonds = m.YMain.Diamond;
    const reconnected = new Promise<void>((done) => m.gEventMgr.once(RECONNECTED_EVENT, done, null));
    if (lost === 'request') line.hold();
    press(ui.btn_start);
    if (lost === 'boxes') await idle();
    line.cut();
    if (lost === 'request') void line.release();
    await reconnected;
    await idle();
    expect([m.YMain.Diamond, ui.txt_times.text, ui.box_idle.visible]).toEqual([diamonds - PRICE, '剩余次数：4', false]);
    pass(5400);
    press(box(3));
    await idle();
    expect([gains.mock.calls.length, ui.box_idle.visible]).toEqual([1, true]);
  },
);

test('the server repeats an open deal at no charge, and allows only dealt boxes and five deals a day', async () => {
  const { gm } = await openPage();
  const deal = () => ask(AppraiseMsg.deal, {});
  const open = async (stall_id: number) => (await ask(AppraiseMsg.openBox, { stall_id })).res.result;
  for (let round = 0; round < 5; round++) {
    const { info_list } = await deal();
    const diamonds = m.YMain.Diamond;
    // A second request while the deal is open returns the same boxes and leaves the diamonds
    // unchanged.
    expect([(await deal()).info_list, m.YMain.Diamond]).toEqual([info_list, diamonds]);
    const id = Number(info_list[0]);
    // In order: a box that was not dealt is refused, a dealt one opens with result 1, and opening
    // it again is refused.
    expect([await open(id + 1), await open(id), await open(id)]).toEqual([Code.badRequest, 1, Code.alreadyClaimed]);
  }
  expect((await deal()).res.result).toBe(Code.noTriesLeft);
  await gm('pass_time 14');
  expect((await deal()).res.result).toBe(Code.campaignOver);
});

test('the last deal is settled when the campaign ends', async () => {
  const { ui, idle, gm, gains, server } = await openPage();
  press(ui.btn_start);
  await idle();
  await gm('pass_time 14');
  // The server settles the open deal in its next tick, without a request from the page.
  passSecond(server.game);
  await idle();
  expect([gains.mock.calls.length, ui.box_idle.visible]).toEqual([1, true]);
});
