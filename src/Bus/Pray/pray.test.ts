import { beforeEach, expect, test, vi } from 'vitest';
import { openScreens, pass, press, textsOf } from '#src/Bus/Common/testScreens';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { PrayLuckyPopView } from './PrayLuckyPopView';
import { PrayModule } from './PrayModule';
import { PrayStorageUIView } from './PrayStorageUIView';
import { PrayUIView } from './PrayUIView';

const showTip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp').mockReturnValue();
const request = vi.fn();
const request2 = vi.fn();
const showDetail = vi.fn();
const pushes = new Map<number, (message: { data: object }) => void>();
const record = (role_name: string) => ({ role_name, type_id: 7 });
let stored: number;
let diamonds: number;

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

beforeEach(() => {
  vi.clearAllMocks();
  [stored, diamonds] = [0, 10];
  openScreens({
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
  Object.assign(m, {
    netMgr: { request, request2, on: (id: number, heard: never) => pushes.set(id, heard) },
    YMain: { getCoinById: () => diamonds, coinItemChange: { add: vi.fn() } },
    bag_m: {
      _PrayStorageUpperLimit: 100,
      getAllPrayStorageGoodsId: () => Array(stored),
      sortedPrayStorageGoods: [11, 12],
      getPrayStorageItemById: (id: number) => ({ id, base_id: 7, num: id - 10, valid_time: id === 12 ? 5 : 0 }),
      clearAllPrayStorageItem: vi.fn(),
      arrangeBag: vi.fn(),
      showDetail,
    },
    audioMgr: {},
    common_tab: { refreshETabViewBtns: vi.fn(), registETabView: vi.fn() },
    main_m: { updateBtnById: vi.fn() },
    pray_m: new PrayModule(undefined as never),
  });
});

async function open(news: object = {}) {
  const view = (await m.uiMgr.showUI(PrayUIView))!;
  request.mock.lastCall![2]({ data: { ...state, ...news } });
  pass(20);
  return view;
}

test('one free wish needs no money, and comes back when nothing was drawn', async () => {
  const { ui } = await open();
  expect([ui.btn_getOne.label, ui.one_consume.visible, ui.countDownDate.text]).toEqual(['29018', false, '29015']);
  press(ui.btn_getOne);
  expect([request2.mock.lastCall?.slice(0, 2), m.pray_m.getFreeTime()]).toEqual([[10490002, { times: 1 }], 0]);
  request2.mock.lastCall![3](25);
  expect([m.pray_m.getFreeTime(), ui.btn_getOne.label]).toEqual([1, '29018']);
  press(ui.btn_getOne);
  request2.mock.lastCall![2]({ per_log_list: [record('me')] });
  expect([ui.curSignNum.text, ui.delaySignNum.text, ui.btn_getOne.label]).toEqual(['7', '62', '29016']);
  request2.mockClear();
  press(ui.btn_getOne);
  expect([showTip.mock.lastCall?.[0], request2.mock.calls]).toEqual(['16030', []]);
  press(ui.playerRecord);
  pass(20);
  expect(textsOf(ui.list_record)).toEqual(expect.arrayContaining(['me', 'gem']));
});

test.each([
  [91, false],
  [90, true],
])('with %i things in its storage of 100 the well takes ten wishes: %s', async (count, isFine) => {
  const { ui } = await open();
  [stored, diamonds] = [count, 500];
  press(ui.btn_getTen);
  expect(request2.mock.calls.length).toBe(isFine ? 1 : 0);
  if (!isFine) expect(showTip.mock.lastCall?.[0]).toBe('29019');
  m.pray_m.sendPrayAction(1);
  expect(request2.mock.lastCall?.[1]).toEqual({ times: 1 });
});

test('luck rewards: those to claim first, those claimed last', async () => {
  await open();
  const { ui } = (await m.uiMgr.showUI(PrayLuckyPopView))!;
  pass(20);
  const rows = ui.activity_list.array as { state: { lucky: number }; reward: unknown }[];
  expect(rows.map(({ state: { lucky }, reward }) => [lucky, reward])).toEqual([
    [60, [7, 2]],
    [200, [7, 3]],
    [50, [7, 1]],
  ]);
  const button = (row: number) => ui.activity_list.getCell(row)!.getChildByName('activity_go')!;
  press(button(1));
  expect([showTip.mock.lastCall?.[0], request2.mock.calls]).toEqual(['29011', []]);
  press(button(0));
  expect(request2.mock.lastCall?.slice(0, 2)).toEqual([10490003, { luck: 60 }]);
});

test('pushes are heard once, however often the campaign opens', async () => {
  const { pray_m } = m;
  const listened = vi.spyOn(m.netMgr, 'on');
  pray_m.initPrayModel();
  pray_m.initPrayModel();
  expect(listened).toHaveBeenCalledTimes(2);
  pushes.get(10490006)!({ data: { server_log_list: [record('x')] } });
  pushes.get(10490007)!({ data: { lucky_reward: state.lucky_reward } });
  expect(pray_m.getAllRecord()).toHaveLength(1);
  expect(pray_m.getAwardArr().map(({ lucky }) => lucky)).toEqual([50, 60, 200]);
  expect([pray_m.showRedot(), pray_m.getEndTime() < 0]).toEqual([true, true]);
});

test('the storage shows its things in pages and gives them back', async () => {
  const { ui } = (await m.uiMgr.showUI(PrayStorageUIView))!;
  pass(700);
  const pages = ui.list_panel.contentBox.children.map((page) => (page as typeof ui.goodsList).array.length);
  expect([pages, ui.cur_good_num.text, ui.page_radio.visible]).toEqual([[35, 35, 30], '2/100', true]);
  const [page] = ui.list_panel.contentBox.children as (typeof ui.goodsList)[];
  const skin = (index: number) => page!.getCell(index)!.getChildByName('skin')!;
  expect([skin(0).gray, skin(1).gray]).toEqual([false, true]);
  press(page!.getCell(0)!);
  expect(showDetail.mock.lastCall?.slice(0, 2)).toEqual([11, 7]);
  press(ui.getAllBtn);
  expect(request2.mock.calls).toEqual([]);
  stored = 2;
  press(ui.getAllBtn);
  expect(request2.mock.lastCall?.slice(0, 2)).toEqual([10490005, { id: 1 }]);
});
