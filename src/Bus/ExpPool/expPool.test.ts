/*
 * Tests the pool page and its two popups with small tables whose numbers can be followed by hand.
 * Before each test a client is opened, two heroes are set up, and the pool, the bag counts and the
 * requests are replaced by controllable values. A test changes a value, dispatches the matching
 * signal and reads the drawn nodes. Tests that need the real course of buying and using open a
 * client of their own with a server behind it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Button, type DisplayNode, NodeEvent, stage } from '#engine';
import { takeItems } from '#server/features/bag/index';
import { EquipPart } from '#src/config/itemKinds';
import { type Client, openClient, openDevelopedClient, override, pass, press, textsOf } from '#src/game/testClient';
import { ShopMsg } from '#src/proto';
import { ExpPoolExpBabyView } from './ExpPoolExpBabyView';
import { ExpPoolExpCardView } from './ExpPoolExpCardView';
import { ExpPoolUIView } from './ExpPoolUIView';

/** Two of them are a newcomer's gift. */
const TRAINING_CARD = 200301;
/**
 * `CARD` and `PET` are sold as goods 8 and 9. `LOOSE_CARD` is listed among the cards, but no goods
 * row sells it.
 */
const [CARD, LOOSE_CARD, PET] = [50, 51, 52];
/**
 * Replaces the heroes with one for each grade, with ids and places counted from 1. The first grade
 * therefore belongs to hero 1 in cell 0.
 */
function haveHeroes(...grades: number[]): void {
  const hero_list = grades.map((grade, i) => ({
    id: i + 1,
    hero_id: 1,
    index_id: i + 1,
    grade,
    hero_name: `hero ${i + 1}`,
  }));
  m.role_m.rolesMapInit({ hero_list, military_lv: 1 });
}

/**
 * The replaced bag functions read this object on every call, so a test can change a count at any
 * time. `beforeEach` resets it in place, because those functions keep their reference to it.
 */
const counts: Record<number, number> = {};
/**
 * Only records the request. No level changes by itself, so a test sets the new level and
 * dispatches the signal.
 */
const levelUp = vi.fn();
const floating = vi.fn();

const child = (cell: DisplayNode, name: string) => cell.getChildByName(name)!;
/**
 * The listeners expect the list of changed ids wrapped in another array.
 */
const bagChanged = (itemId: number) => m.bag_m.item_num_change.dispatch([[itemId]]);

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  Object.assign(counts, { [CARD]: 0, [LOOSE_CARD]: 0, [PET]: 0 });

  client = await openClient({
    cfg_general: [
      { id: 27, value2: [[390603], [390604]] },
      { id: 29, value: 9 },
      { id: 30, value2: [[8], [LOOSE_CARD]] },
      { id: 58, remark: 'a;b;c;d' },
    ],
    cfg_uiview: [
      { id: 390603, name: 'cards' },
      { id: 390604, name: 'pets' },
      { id: 390905, name: 'shop' },
    ],
    cfg_herolvl: [
      { lvl: 40, exp: 127_000 },
      { lvl: 59, exp: 100 },
      { lvl: 60, exp: 200, lv_limit: [2, 60] },
      { lvl: 61, exp: 0 },
    ],
    cfg_item: [CARD, LOOSE_CARD, PET].map((id) => ({ id, name: `item ${id}`, state_id: [0, 104] })),
    cfg_stateNofight: [{ id: 104, num: 5000 }],
    cfg_marketItemgene: [
      { id: 8, type: 1, item: [[CARD, 1]], discount: [[2, 30]] },
      { id: 9, type: 1, item: [[PET, 1]], discount: [[1, 98]] },
    ],
  });
  // Hero 1 waits at 60, where `lv_limit` asks for two heroes of that level, and hero 2 can still
  // grow from 59.
  haveHeroes(60, 59);
  override({
    YMain: { expPool: 500, getExpPoolMax: () => 1000 },
    role_m: { RoleUpateRank: levelUp },
    bag_m: { getBagNumByItemId: (id) => counts[Number(id)] ?? 0, useBagItem: vi.fn() },
    common_tips: { showNoBgTips: floating },
    main_m: { noField: true },
    military: { showMilitaryView: vi.fn() },
  });
  // Finds an item exactly when its count is not 0, in agreement with the replaced count function.
  vi.spyOn(m.bag_m, 'getBagItemByItemId').mockImplementation(
    (id) => (counts[Number(id)] ? { id: 1000 + Number(id), tab_id: id } : null) as never,
  );
  vi.spyOn(m.equip_m, 'wear');
  // Purchases are refused unless a test opens its own client.
  vi.spyOn(m.shop.model, 'requestBuyGoods').mockResolvedValue(false);
});

const openPool = async () => (await m.uiMgr.showUI(ExpPoolUIView))!.ui;

test('the liquid shows how full the pool is, and changes float up from it', async () => {
  const ui = await openPool();
  const look = () => [ui.cur_and_total.text, ui.exp_percent.text, ui.effect_box.y];
  // 500 of 1000 puts the liquid halfway between 360 and -20, at 170. The first drawing floats
  // nothing.
  expect([look(), floating.mock.calls.length]).toEqual([['500.0/1000.0', '50.0%', 170], 0]);
  for (const [expPool, percent, y] of [
    [0, '0.0%', 360],
    [1200, '120.0%', -20],
  ] as const) {
    // The page reads the amount from `YMain` and not from the signal, so the value has to be
    // replaced before the dispatch.
    override({ YMain: { expPool } });
    m.YMain.poolExpChange.dispatch({ old: 0, now: expPool });
    expect(look().slice(1)).toEqual([percent, y]);
  }
  // Each change is measured from the amount drawn before: 0 - 500, then 1200 - 0.
  expect(floating.mock.calls.map((call) => call[17])).toEqual(['-500', '+1200']);
  // The amount stays at 1200, which is half of the new maximum.
  override({ YMain: { getExpPoolMax: () => 2400 } });
  m.role_m.roleDataChange.dispatch();
  expect(ui.exp_percent.text, 'once a higher level has made the pool larger').toBe('50.0%');
});

test('large amounts are abbreviated, in the pool with one decimal', async () => {
  // Level 40 costs 127000. The row shows this as 12万, cut to whole units, while the pool shows its
  // 125000 as 12.5万.
  haveHeroes(40);
  override({ YMain: { expPool: 125_000, getExpPoolMax: () => 500_000 } });
  const { cur_and_total, role_list } = await openPool();
  expect(cur_and_total.text).toBe('12.5万/50.0万');
  expect(textsOf(role_list.getCell(0)!)).toContain('消耗12万经验');
});

test('a held button levels up faster after a while, and stops at a level limit', async () => {
  const { role_list } = await openPool();
  const button = child(role_list.getCell(1)!, 'btn') as Button;
  const down = (node: DisplayNode) => node.event(NodeEvent.DOWN, { kind: NodeEvent.DOWN, touchId: 0 });
  down(button);
  // The first request comes with the press itself, the next three follow 400 ms apart, and from
  // then on it is one every 200 ms.
  const sent = [0, 400, 400, 400, 200, 200].map((ms) => {
    pass(ms);
    return levelUp.mock.calls.length;
  });
  expect([sent, levelUp.mock.lastCall]).toEqual([[1, 2, 3, 4, 5, 6], [2]]);
  stage.event(NodeEvent.UP, { kind: NodeEvent.UP });
  // After the release even a long wait adds no request.
  pass(1000);
  expect(levelUp).toHaveBeenCalledTimes(6);

  const first = child(role_list.getCell(0)!, 'btn') as Button;
  expect([first.enabled, first.label], 'the other one has to catch up').toEqual([false, '升 级']);
  expect(textsOf(role_list.getCell(0)!)).toContain('消耗200经验，需2名英雄达到60级');
  // With both heroes at 60 the condition of `lv_limit` is met, and the button of hero 1 becomes
  // usable.
  m.role_m.setRoleLv(2, 60);
  m.role_m.roleDataChange.dispatch(2);
  pass(20);
  expect(first.enabled).toBe(true);

  // The press itself sends the seventh request. Level 61 is the limit of the rank, so the hold
  // stops although the finger is still down.
  down(first);
  m.role_m.setRoleLv(1, 61);
  m.role_m.roleDataChange.dispatch(1);
  pass(1000);
  expect(levelUp, 'only a higher rank leads on').toHaveBeenCalledTimes(7);
});

test('at the highest level of a rank the button opens the rank page, and empty places show their conditions', async () => {
  haveHeroes(61);
  const { role_list } = await openPool();
  const button = child(role_list.getCell(0)!, 'btn') as Button;
  expect(button.label).toBe('前往进阶');
  const down = () => button.event(NodeEvent.DOWN, { kind: NodeEvent.DOWN, touchId: 0 });
  down();
  // `noField` is true at first, so the press only shows a tip and neither page nor request
  // follows.
  expect([client.showTip.mock.calls, levelUp.mock.calls]).toEqual([[['在副本中', 26, true]], []]);
  override({ main_m: { noField: false } });
  down();
  expect(m.military.showMilitaryView).toHaveBeenCalledOnce();
  // Cell 0 has the only hero, so cell 1 shows the first condition and cell 4 the fourth.
  expect([1, 4].map((place) => textsOf(role_list.getCell(place)!))).toEqual([
    ['解锁条件', '通关关卡a解锁'],
    ['解锁条件', '通关关卡d解锁'],
  ]);
});

test('cards not for sale are listed only if the bag has them', async () => {
  const { list } = (await m.uiMgr.showUI(ExpPoolExpCardView))!.ui;
  // Only `CARD` is on sale, and neither card is held. Its state has a `num` of 5000, which adds 50
  // to the normal 100 percent.
  expect([list.array.length, textsOf(list.getCell(0)!)]).toEqual([1, expect.arrayContaining(['150%'])]);
  counts[LOOSE_CARD] = 1;
  bagChanged(LOOSE_CARD);
  expect(list.array).toHaveLength(2);
});

test('a card can be bought and then used', async () => {
  const { player, idle, tips } = await openDevelopedClient();
  const { list } = (await m.uiMgr.showUI(ExpPoolExpCardView))!.ui;
  // Removes the cards the player starts with, so that the first tap has to buy.
  takeItems(player, [[TRAINING_CARD, m.bag_m.getNumByTabId(TRAINING_CARD)]]);
  await idle();
  // The pause before each press keeps the two from being taken for a double tap. The label is read
  // after the reply and therefore shows what the next tap would do.
  const tap = async () => {
    pass(400);
    const button = child(list.getCell(0)!, 'btn_use') as Button;
    press(button);
    await idle();
    pass(20);
    return [button.label, m.bag_m.getNumByTabId(TRAINING_CARD)];
  };
  // The purchase gives one card and no message; using it brings the count back to 0 and reports
  // success.
  expect([await tap(), tips()]).toEqual([['使  用', 1], []]);
  expect([await tap(), tips()]).toEqual([['购  买', 0], ['使用成功']]);
});

test('an item from elsewhere does not count as the result of a refused request', async () => {
  counts[CARD] = 1;
  const cards = (await m.uiMgr.showUI(ExpPoolExpCardView))!.ui.list;
  press(child(cards.getCell(0)!, 'btn_use'));
  // The request was made with 1 card held. A rise to 2 is no sign that a card was used, so no
  // message may appear.
  counts[CARD] = 2;
  bagChanged(CARD);
  expect(client.showTip).not.toHaveBeenCalled();

  const pets = (await m.uiMgr.showUI(ExpPoolExpBabyView))!.ui.list;
  press(child(pets.getCell(0)!, 'btn_use'));
  // The purchase must have been refused first, since that ends the wait. The pet that turns up
  // afterwards must stay in the bag.
  await vi.waitFor(() => expect(m.shop.model.requestBuyGoods).toHaveResolved());
  counts[PET] = 1;
  bagChanged(PET);
  expect(m.equip_m.wear).not.toHaveBeenCalled();
});

test('a bought pet is put on the hero chosen last, until all have one', async () => {
  const { line, idle } = await openDevelopedClient();
  const pool = await openPool();
  const shown = m.equip_m.curHid;
  const { list } = (await m.uiMgr.showUI(ExpPoolExpBabyView))!.ui;
  const give = (place: number) => {
    pass(400);
    press(child(list.getCell(place)!, 'btn_use'));
  };
  const havePets = () => m.role_m.getLineUpIds().map((hid) => m.equip_m.isWearByPart(hid, EquipPart.Pet));
  expect(pool.btnList.array).toHaveLength(2);
  // Both taps happen before any reply, so the second wait replaces the first and the pet goes to
  // the hero in place 1.
  line.hold();
  give(0);
  give(1);
  await line.release();
  await idle();
  expect([havePets(), list.array.length]).toEqual([[false, true, false, false, false], 4]);
  // The list loses each hero who gets a pet, so place 0 is a different hero every time.
  for (let left = 4; left > 0; left--) {
    give(0);
    await idle();
  }
  // With everyone equipped the popup is empty, and the pool page offers only the cards.
  expect([havePets(), list.array, pool.btnList.array]).toEqual([
    Array(5).fill(true),
    [],
    [expect.objectContaining({ id: 390603 })],
  ]);
  expect(m.equip_m.curHid, 'the equipment page keeps its hero').toBe(shown);
});

test('before the shop opens, both popups tell when their offers can be had', async () => {
  const { line, player, tips } = await openClient();
  // Without the two gift cards the first button buys instead of using one.
  takeItems(player, [[TRAINING_CARD, 2]]);
  await line.idle();
  for (const view of [ExpPoolExpCardView, ExpPoolExpBabyView]) {
    press(child((await m.uiMgr.showUI(view))!.ui.list.getCell(0)!, 'btn_use'));
    expect(tips(), view._name).toEqual(['完成七喜的货架任务开启']);
  }
  // The tip replaces the purchase: no request to buy has reached the line.
  expect(line.bodies(ShopMsg.CS_SHOP_BUY_CARGO)).toEqual([]);
});
