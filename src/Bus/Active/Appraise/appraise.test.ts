import { expect, test, vi } from 'vitest';
import { Code } from '#server/game/Refusal';
import { ask } from '#src/framework/network/replies';
import { openDevelopedClient, pass, press } from '#src/game/testClient';
import { AppraiseMsg } from '#src/proto';
import { AppraiseView } from './AppraiseView';

const PRICE = 30;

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
  press(box(0));
  pass(5400);
  expect([ui.txt_seconds.text, box(15).x, box(15).y]).toEqual(['30', 669, 961]);
  pass(32_000);
  await idle();
  expect([ui.txt_seconds.visible, line.bodies(AppraiseMsg.openBox)]).toEqual([false, []]);
  press(box(3));
  press(box(4));
  m.common_tab.hideETabView();
  await idle();
  expect(line.bodies(AppraiseMsg.openBox)).toHaveLength(1);
  expect(gains).toHaveBeenCalledTimes(1);
  expect([m.active_m.isLottery, ui.box_idle.visible]).toEqual([false, true]);
});

test.each(['before', 'after'])('closing the page %s the boxes arrive opens one of them', async (when) => {
  const { ui, idle, gains } = await openPage();
  press(ui.btn_start);
  if (when === 'after') await idle();
  m.common_tab.hideETabView();
  await idle();
  expect([gains.mock.calls.length, m.active_m.isLottery]).toEqual([1, false]);
});

test('a deal left open by a cut connection is settled after the reconnect', async () => {
  const { ui, idle, line, gains } = await openPage();
  press(ui.btn_start);
  await idle();
  line.cut();
  await vi.waitFor(() => expect(gains).toHaveBeenCalledTimes(1));
  await idle();
  expect([m.active_m.isLottery, ui.box_idle.visible, ui.txt_times.text]).toEqual([false, true, '剩余次数：4']);
});

test('the server allows one open deal, only dealt boxes, five deals a day and none after the campaign', async () => {
  const { gm } = await openPage();
  const deal = () => ask(AppraiseMsg.deal, {});
  const open = async (stall_id: number) => (await ask(AppraiseMsg.openBox, { stall_id })).res.result;
  for (let round = 0; round < 5; round++) {
    const id = Number((await deal()).info_list[0]);
    expect((await deal()).res.result).toBe(Code.dealOpen);
    expect([await open(id + 1), await open(id), await open(id)]).toEqual([Code.badRequest, 1, Code.alreadyClaimed]);
  }
  expect((await deal()).res.result).toBe(Code.noTriesLeft);
  await gm('pass_time 14');
  expect((await deal()).res.result).toBe(Code.campaignOver);
});
