/*
 * Tests the wishing page, the luck rewards and the prize storage through a test client whose
 * server replies are stubbed. `beforeEach` opens the client with a small config in which each text
 * is its own id, so '29015' in an expectation means the text with that id. The bag and the wallet
 * are overridden and read `stored` and `diamonds` when called, so a test can change both halfway.
 * `open` shows the wishing page and then holds the line, which lets tests look at a request before
 * its reply arrives.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { PrayMsg } from '#src/proto';
import { PrayLuckyPopView } from './PrayLuckyPopView';
import { PrayStorageUIView } from './PrayStorageUIView';
import { PrayUIView } from './PrayUIView';

const showDetail = vi.fn();

const record = (role_name: string) => ({ role_name, type_id: 7 });
/**
 * Number of occupied storage places, and the balance reported for whichever currency is asked for.
 */
let stored: number;
let diamonds: number;

/**
 * Default info reply. The luck rewards are sorted neither by luck nor by status, so a missing sort
 * would show in the tests.
 */
const state = {
  res: { result: 1 },
  lucky_value: 60,
  draw_times: 6,
  free_draw_times: 1,
  end_time: 5,
  log: [],
  server_log: ['a', 'b', 'c', 'd', 'e'].map(record),
  lucky_reward: [
    { lucky: 50, status: 3 },
    { lucky: 200, status: 2 },
    { lucky: 60, status: 1 },
  ],
};

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  // 10 is less than both prices, 60 and 500, so by default only the free wish is possible.
  [stored, diamonds] = [0, 10];
  client = await openClient({
    cfg_wishingwell: [
      {
        id: 1,
        awards_show1: [[7, 1]],
        awards_show2: [[7, 2]],
        vow1: [1, 60],
        vow2: [1, 500],
        vow_integral: 2,
        luck_award: [
          [7, 1],
          [7, 2],
          [7, 3],
        ],
      },
    ],
    cfg_item: [{ id: 7, name: 'gem', rare: 4 }],
    cfg_language: [16_030, 29_011, 29_012, 29_013, 29_014, 29_015, 29_016, 29_018, 29_019].map((id) => ({
      id,
      zh: `${id}`,
    })),
  });
  override({
    YMain: { getCoinById: () => diamonds },
    bag_m: {
      _PrayStorageUpperLimit: 100,
      // Only the length counts here; the array has no ids in it.
      getAllPrayStorageGoodsId: () => Array(stored),
      sortedPrayStorageGoods: [11, 12],
      // Item 11 gets number 1 and no expiry, item 12 gets number 2 and an expiry of 5, a moment
      // long past.
      getPrayStorageItemById: (id) =>
        ({ id, base_id: 7, num: Number(id) - 10, valid_time: id === 12 ? 5 : 0 }) as never,
      showDetail,
    },
  });
});

async function open(changes: object = {}) {
  client.line.stubReply(PrayMsg.info, { ...state, ...changes });
  const view = (await m.uiMgr.showUI(PrayUIView))!;
  await client.idle();
  // Drops the requests made while opening, so that `sent` holds just what the test itself causes.
  client.line.forget();
  client.line.hold();
  pass(20);
  return view;
}

test('a free wish costs nothing, and is given back when the server refuses it', async () => {
  m.pray_m.initPrayModel();
  const { ui } = await open();
  // The `end_time` of 5 is long past, so the countdown shows the end text, yet the free wish is
  // still offered.
  expect([ui.btn_getOne.label, ui.one_consume.visible, ui.countDownDate.text]).toEqual(['29018', false, '29015']);
  press(ui.btn_getOne);
  // The reply is still held, but the free wish already counts as used.
  expect([client.line.sent.at(-1), m.pray_m.getFreeTime()]).toEqual([[PrayMsg.pray, { times: 1 }], 0]);
  client.line.stubReply(PrayMsg.pray, 25);
  await client.line.release();
  // The info reply still reports 1 free wish, so fetching it after the refusal restores the count
  // and the label.
  expect([m.pray_m.getFreeTime(), ui.btn_getOne.label]).toEqual([1, '29018']);
  client.line.stubReply(PrayMsg.pray, { per_log_list: [record('me')] });
  const after = { lucky_value: 62, draw_times: 7, free_draw_times: 0, log: [record('me')] };
  client.line.stubReply(PrayMsg.info, { ...state, ...after });
  press(ui.btn_getOne);
  await client.idle();
  expect([ui.curSignNum.text, ui.delaySignNum.text, ui.btn_getOne.label]).toEqual(['7', '62', '29016']);
  client.line.forget();
  press(ui.btn_getOne);
  // 10 diamonds don't cover the price of 60. As the campaign is over, the tip is the end text and
  // not the one about money.
  expect([client.showTip.mock.lastCall?.[0], client.line.sent]).toEqual(['29015', []]);
  press(ui.playerRecord);
  pass(20);
  expect(textsOf(ui.list_record)).toEqual(expect.arrayContaining(['me', 'gem']));
  await client.push(PrayMsg.othersDrew, { server_log_list: [record('x')] });
  pass(20);
  expect(m.pray_m.getAllRecord().at(-1)?.role_name).toBe('x');
  expect(textsOf(ui.list_record), 'the own records stay').not.toContain('x');
});

// Ten prizes need ten free places: 91 + 10 = 101 is over the limit of 100, while 90 + 10 fits
// exactly.
test.each([
  [91, false],
  [90, true],
])('with %i of 100 storage places taken, ten wishes at once are possible: %s', async (count, isFine) => {
  const { ui } = await open();
  // 500 is exactly the price of ten wishes, so storage space alone decides the outcome.
  [stored, diamonds] = [count, 500];
  press(ui.btn_getTen);
  expect(client.line.sent.length).toBe(isFine ? 1 : 0);
  if (!isFine) expect(client.showTip.mock.lastCall?.[0]).toBe('29019');
  await client.line.release();
  // A single wish fits in both cases, as 91 + 1 = 92 is within 100. It also shows that the earlier
  // attempt doesn't block the next one.
  void m.pray_m.sendPrayAction(1);
  expect(client.line.sent.at(-1)?.[1]).toEqual({ times: 1 });
});

test('luck rewards are listed with the claimable ones first and the claimed ones last', async () => {
  await open();
  const { ui } = (await m.uiMgr.showUI(PrayLuckyPopView))!;
  pass(20);
  const rows = ui.activity_list.array as { state: { lucky: number }; reward: unknown }[];
  // Prizes go with the rewards in ascending order of luck: 50, 60 and 200 get the first, second
  // and third entry of `luck_award`. That is why 60 has [7, 2] although it is listed first.
  expect(rows.map(({ state: { lucky }, reward }) => [lucky, reward])).toEqual([
    [60, [7, 2]],
    [200, [7, 3]],
    [50, [7, 1]],
  ]);
  const button = (row: number) => ui.activity_list.getCell(row)!.getChildByName('activity_go')!;
  press(button(1));
  expect([client.showTip.mock.lastCall?.[0], client.line.sent]).toEqual(['29011', []]);
  press(button(0));
  expect(client.line.sent.at(-1)).toEqual([PrayMsg.claimLuckReward, { luck: 60 }]);
});

test('pushes are handled once, even if the campaign opens twice', async () => {
  const { pray_m } = m;
  client.line.stubReply(PrayMsg.info, { ...state, server_log: [] });

  // If the second call listened for pushes again, the one pushed record would be stored twice and
  // the length would be 2.
  pray_m.initPrayModel();
  pray_m.initPrayModel();
  await client.idle();
  await client.push(PrayMsg.othersDrew, { server_log_list: [record('x')] });
  await client.push(PrayMsg.luckRewardsChanged, { lucky_reward: state.lucky_reward });
  expect(pray_m.getAllRecord()).toHaveLength(1);
  expect(pray_m.getAwardArr().map(({ lucky }) => lucky)).toEqual([50, 60, 200]);
  expect([pray_m.showRedot(), pray_m.getEndTime() < 0]).toEqual([true, true]);
});

test('the storage shows its items in pages, and they can be taken out', async () => {
  const { ui } = (await m.uiMgr.showUI(PrayStorageUIView))!;
  client.line.hold();
  pass(700);
  const pages = ui.list_panel.contentBox.children.map((page) => (page as typeof ui.goodsList).array.length);
  // 100 places make two full pages of 35 and one of 30. The counter shows the 2 stored items
  // against the limit.
  expect([pages, ui.cur_good_num.text, ui.page_radio.visible]).toEqual([[35, 35, 30], '2/100', true]);
  const shown = [ui.l_arrow, ui.r_arrow, ui.r_arrow, ui.r_arrow, ui.l_arrow].map((arrow) => {
    press(arrow);
    pass(200);
    return ui.page_radio.selectedIndex;
  });
  // The first tap goes left from page 0 and the fourth goes right from page 2; both leave the page
  // where it is.
  expect(shown, 'after taps on the arrows').toEqual([0, 1, 2, 2, 1]);
  const [page] = ui.list_panel.contentBox.children as (typeof ui.goodsList)[];
  const skin = (index: number) => page!.getCell(index)!.getChildByName('skin')!;
  // The expired item 12 is in the second cell and is drawn gray.
  expect([skin(0).gray, skin(1).gray]).toEqual([false, true]);
  press(page!.getCell(0)!);
  expect(showDetail.mock.lastCall?.slice(0, 2)).toEqual([11, 7]);
  client.line.forget();
  // `stored` is still 0, so nothing may be sent. The tap after it is set to 2 sends the request.
  press(ui.getAllBtn);
  expect(client.line.sent).toEqual([]);
  stored = 2;
  press(ui.getAllBtn);
  expect(client.line.sent.at(-1)).toEqual([PrayMsg.takeAll, { id: 1 }]);
});
