/*
 * Runs the money tree page against a test client with stubbed replies and checks its texts, its
 * requests and the red dot. Each test opens the page with the basic tree message plus its own
 * changes, then presses the button or lets time pass. Requests made while opening are forgotten,
 * so the tests see only what follows.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { MoneyTreeMsg, type Pt_TreeMsg } from '#src/proto';
import { CashewUIView } from './CashewUIView';

const showTipsDialog = vi.fn();
/**
 * As it stands, this message offers a free shake: no wait, and 2 paid shakes left.
 */
const tree: Pt_TreeMsg = {
  use_num: 0,
  surplus_innum: 2,
  least_gold: 123_456,
  consume: 50,
  vip_ratio: 1050,
  free_num: 0,
  free_time: 0,
};

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  client = await openClient({
    cfg_tree: [1, 2].map((id) => ({ id, consume: 10, gold: 1, v2: 1590 })),
    cfg_language: [
      ...[48_002, 48_004, 48_005, 48_011, 48_013].map((id) => ({ id, zh: `${id}` })),
      { id: 10_158, zh: 'VIP' },
      { id: 48_006, zh: "[color='#2CE402']$0[-]" },
      { id: 48_007, zh: 'left $0' },
    ],
  });
  // With 40 diamonds against a price of 50, a paid shake can't be afforded. Grade 1 makes the page
  // preview grade 2.
  override({ YMain: { Diamond: 40 }, vip: { vipGrade: 1 }, common_tips: { showTipsDialog } });
});

async function open(changes: Partial<Pt_TreeMsg>) {
  client.line.stubReply(MoneyTreeMsg.info, { tree_msg: { ...tree, ...changes } });
  const { ui } = (await m.uiMgr.showUI(CashewUIView))!;
  await client.idle();
  client.line.forget();
  // Replies are held back from here on, so a test can look at a request before its answer takes
  // effect.
  client.line.hold();
  return ui;
}

test('a free shake costs no diamonds and needs no confirmation', async () => {
  const ui = await open({});
  expect(textsOf(ui)).toEqual(expect.arrayContaining(['VIP2', '+15%', '12万', '(VIP1+10%)', 'left 2', '48013']));
  expect([ui.box_price, ui.box_wait, ui.txt_none].map(({ visible }) => visible)).toEqual([false, false, false]);
  expect(m.cashew_m.displayRedDot()).toBe(true);
  press(ui.btn_shake);
  expect(client.line.sent.at(-1)).toEqual([MoneyTreeMsg.shake, { id: 1 }]);
  // 3661 seconds are one hour, one minute and one second, which fills each part of the clock text.
  const tree_msg = { ...tree, free_time: 3661, surplus_innum: 0 };
  client.line.stubReply(MoneyTreeMsg.shake, { tree_msg, dorp_multiple: 5 });
  await client.line.release();
  expect([ui.img_multiple.visible, ui.img_multiple.skin]).toEqual([true, 'uiRes/cashew/fclip_award_crit_5.png']);
  expect([ui.txt_time.text, m.cashew_m.displayRedDot()]).toEqual(['01:01:01', false]);
  // Longer than the half second after which the image is hidden.
  pass(700);
  expect(ui.img_multiple.visible).toBe(false);
});

test('the free shake becomes available again without a request', async () => {
  const ui = await open({ free_time: 2 });

  expect(ui.btn_shake.label).toBe('48002');
  // Just over two of the one-second steps, enough to bring a wait of 2 to 0.
  pass(2100);
  expect([ui.btn_shake.label, ui.box_wait.visible, client.line.sent]).toEqual(['48013', false, []]);
});

test('the red dot shows when the free shake becomes available while the page is closed', async () => {
  await open({ free_time: 2 });
  m.uiMgr.hideUI(CashewUIView);
  const refresh = vi.spyOn(m.main_m, 'updateBtnById');
  pass(2100);
  expect(refresh).toHaveBeenCalled();
  expect(m.cashew_m.displayRedDot()).toBe(true);
});

test.each([
  ['the player lacks diamonds', { free_time: -1, surplus_innum: 3 }, "[color='#FD3F3F']50[-]<br>"],
  ['no shakes are left today', { free_time: -1, surplus_innum: 0 }, '48011'],
])('a dialog opens instead of a shake when %s', async (_, changes, content) => {
  const ui = await open(changes);
  expect(ui.txt_none.visible).toBe(true);
  press(ui.btn_shake);
  // The first case expects the price of 50 in the dialog, the second the text for the daily limit.
  // Neither may send a request.
  expect([showTipsDialog.mock.lastCall?.[0].content, client.line.sent]).toEqual([content, []]);
});
