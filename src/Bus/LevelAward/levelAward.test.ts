import { beforeEach, expect, test, vi } from 'vitest';
import { openScreens, pass, press } from '#src/Bus/Common/testScreens';
import { LevelAwardType } from '#src/config/levelAwards';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LevelAwardModule } from './LevelAwardModule';
import { LevelAwardUIView } from './LevelAwardUIView';

const { HAS_GET, CAN_NOT_GET, CAN_GET_NO_NUM, CAN_GET } = LevelAwardType;
const showTip = vi.spyOn(D2TweenEffectUtil, 'showTipsDownToUp').mockReturnValue();
let answers: ((data: object) => void)[];
let sent: unknown[];
let inBag: number;

beforeEach(() => {
  vi.clearAllMocks();
  [answers, sent, inBag] = [[], [], 0];
  openScreens({
    cfg_general: [{ id: 1, value: 3 }],
    cfg_levelAward: [1, 2, 3, 4].map((id) => ({ id, level: [1, 5], awards: [[9, 1]], quota: id === 4 ? 0 : -1 })),
    cfg_language: [47_001, 47_003, 47_005, 47_006, 47_007, 47_009].map((id) => ({ id, zh: `${id}` })),
  });
  const request = (id: number, body: unknown, callback: (reply: object) => void): void => {
    sent.push([id, body]);
    answers.push((data) => callback({ data: { res: { result: 1 }, ...data } }));
  };
  Object.assign(m, {
    netMgr: { request },
    bag_m: { getAllBagGoodsId: () => Array(inBag) },
    role_m: { getRolesNum: () => 1, tallestLevel: 5 },
    common_tab: { refreshETabViewBtns: vi.fn() },
    common_popUp_m: { showGainGoodsV2: vi.fn() },
    levelAward_m: new LevelAwardModule(undefined as never),
  });
});

const stalls = (...states: [state: number, left: number][]) =>
  states.map(([reward_state, role_num], index) => ({ stall_id: index + 1, reward_state, role_num }));

test('stalls are sorted by what they offer, and a claim tells what stands in its way', async () => {
  const { ui } = (await m.uiMgr.showUI(LevelAwardUIView))!;
  const time = Math.floor(Date.now() / 1000) + 100;
  answers.pop()!({ time, state_info: stalls([HAS_GET, -1], [CAN_GET_NO_NUM, 0], [CAN_GET, -1], [CAN_NOT_GET, 5]) });
  pass(20);
  const cell = (row: number, name: string) => ui.list_stalls.getCell(row)!.getChildByName(name)!;
  const ids = () => ui.list_stalls.array.map((stall) => (stall as { cfg: { id: number } }).cfg.id);
  const told = () => showTip.mock.calls.map(([text]) => text);
  expect(ids()).toEqual([3, 2, 4, 1]);
  press(cell(1, 'lock'));
  press(cell(2, 'lock'));
  inBag = 3;
  press(cell(0, 'claim'));
  expect([told(), sent]).toEqual([['47005', '47003', '47006'], [[10530001, { id: 1 }]]]);
  inBag = 2;
  press(cell(0, 'claim'));
  expect(sent.at(-1)).toEqual([10530002, { stall_id: 3 }]);
  answers.pop()!({ stall_id: 3, reward_state: HAS_GET });
  expect(ids()).toEqual([2, 4, 1, 3]);
});

test('after its end the campaign gives nothing', async () => {
  const { ui } = (await m.uiMgr.showUI(LevelAwardUIView))!;
  answers.pop()!({ time: 5, state_info: stalls([CAN_GET, -1]) });
  pass(20);
  press(ui.list_stalls.getCell(0)!.getChildByName('claim')!);
  expect([showTip.mock.lastCall?.[0], sent]).toEqual(['47007', [[10530001, { id: 1 }]]]);
});

test('the red dot lights for stalls in reach until the page was opened once', () => {
  const { levelAward_m } = m;
  const dotWith = (...states: [number, number][]) => {
    void levelAward_m.getLevelAward();
    answers.pop()!({ time: 5, state_info: stalls(...states) });
    return levelAward_m.displayRedDot();
  };
  expect(dotWith([HAS_GET, 1], [HAS_GET, 1], [HAS_GET, 1], [CAN_GET, 1]), 'not for the one without a quota').toBe(
    false,
  );
  expect(dotWith([CAN_GET, 1])).toBe(true);
  levelAward_m.isFirstShow = false;
  expect(levelAward_m.displayRedDot()).toBe(false);
});
