/*
 * Tests the bag module with made-up config rows and stacks. logIn and change push what a server
 * would send, the full contents or single changes, and requests shows what the client sent in
 * return. The usual order is logIn, then initBagNumMap, which ends the login and builds the
 * counts, and then the changes or uses under test. The clock stands still at NOW, so that expiry
 * can be tested to the second.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { FixtureRows } from '#src/config/fixture';
import { DateUtil } from '#src/framework/time/DateUtil';
import { type Client, openClient, override } from '#src/game/testClient';
import { BagMsg, type Draft, EquipMsg, LoginMsg, type Pt_GoodsMsg } from '#src/proto';
import { BagModule } from './BagModule';
import { BagItemType, BagPopType } from './bagTypes';
import { CountMode } from './CurrentItem';

const NOW = 1_700_000_000;
const [ORE, GIFT, TICKET, GUN, PET, CHOICE, GUARDED, MAP, POTION] = [10, 20, 30, 40, 50, 60, 70, 80, 90];
/** More than a new player has. */
const PRICE = 1_000_000;
const { gifts, equips, materials, canUse } = BagItemType;

/**
 * The rows depend on each other by id. GUN and MAP both name screen 5, which separates an item
 * that is worn from one that opens a screen; that screen belongs to function 1, which the tests
 * unlock with level 5. CHOICE leads through drop 2 to package 3. The 200 in cfg_general is the
 * upper limit that the first test expects.
 */
const rows: FixtureRows = {
  cfg_general: [1, 2, 55].map((id, index) => ({ id, value: [200, 140, 90][index] })),
  cfg_item: [
    { id: ORE, type: materials, sort: [5, 1], price: [2, 10], show: 1, put_entrepot: 1 },
    { id: GIFT, type: gifts, sort: [5, 3], dropid: 1, use_id: 1, auto_use: 1 },
    { id: TICKET, type: canUse, sort: [7, 0], use_tips: 1 },
    { id: GUN, type: equips, sort: [1, 0], use_tips: 1, overlay_num: 1, open_ui: 5 },
    { id: PET, type: equips, sort: [1, 0], activation_time: 1, price: [2, 1], show: 1 },
    { id: CHOICE, type: gifts, sort: [1, 0], dropid: 2, buy_price: [1, PRICE] },
    { id: GUARDED, type: canUse, sort: [1, 0], userank: [2, 30], use_tips: 1 },
    { id: MAP, type: canUse, sort: [1, 0], open_ui: 5 },
    { id: POTION, type: canUse, sort: [1, 0], use_id: 1 },
  ],
  cfg_itemequip: [{ id: GUN, parts: 6 }],
  cfg_drop: [{ id: 2, package_id: [3] }],
  cfg_dropPackage: [{ id: 3, type: 3 }],
  cfg_functionopen: [{ id: 1, lvl_num: [1, 5] }],
  cfg_uiview: [{ id: 5, module: 'achievement_m', openfunc: 'displayRedDot', func_id: 1 }],
};

let ids = 0;
/**
 * Each call takes a new id, so two stacks of one kind stay distinct and `ids` is the id of the
 * latest. The fields in `more` come last and replace the defaults. A valid_time of 0 means that
 * the stack does not expire.
 */
const stack = (base_id: number, num = 1, more: Draft<Pt_GoodsMsg> = {}) => ({
  id: ++ids,
  base_id,
  num,
  score: 0,
  valid_time: 0,
  high_arr: [],
  refine_attr: [],
  ...more,
});

const logIn = (bag: readonly Draft<Pt_GoodsMsg>[], storage: readonly Draft<Pt_GoodsMsg>[] = []) =>
  client.push(BagMsg.FirstBagStorageProto, { bag_msg: [...bag], entrepot_msg: [...storage], wish_entrepot_msg: [] });
/**
 * A pushed stack replaces the one with the same id, and a num of 0 removes it. Location 1 is the
 * bag.
 */
const change = (goods: readonly Draft<Pt_GoodsMsg>[], location = 1) =>
  client.push(BagMsg.ListenBagStorageProto, { location, goods_msg: [...goods] });

/**
 * Stands in for the request about a pet's time; the pet test sets its replies.
 */
const getEquipsPetProto = vi.fn();

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
  // Timers stay real, because the labels helper waits for setImmediate. NOW is in seconds and Date
  // in milliseconds, hence the factor.
  vi.useFakeTimers({ now: NOW * 1000, toFake: ['Date'] });
  // Ties the server's time to the same fixed clock.
  vi.spyOn(DateUtil, 'serverTime', 'get').mockImplementation(() => Date.now());
  override({ uiMgr: { showUI: vi.fn(async () => undefined) } });
  vi.spyOn(m.equip_m.model, 'getEquipsPetProto').mockImplementation(getEquipsPetProto);
  // The server does not know the stacks that these tests make up.
  client.line.hold();
  // A fresh bag, which has seen no login yet.
  for (const id of [BagMsg.FirstBagStorageProto, BagMsg.ListenBagStorageProto] as const) m.netMgr.offAll(id);
  // The handlers of the module that openClient started are removed first, so that a push reaches
  // the new module alone.
  m.bag_m = new BagModule();
  m.bag_m.initModule();
});

const requests = () => client.line.sent;

describe('bag and storage', () => {
  it('the login and later pushes update the counts and signal the changed items', async () => {
    const ore = stack(ORE, 3);
    await logIn([ore], [stack(ORE, 50)]);
    expect(m.bag_m.getNumByTabId(ORE), 'the bag opens with the end of the login').toBe(0);
    m.bag_m.initBagNumMap();
    const changed = vi.fn();
    m.bag_m.item_num_change.add(changed);
    // The known stack rises from 3 to 5 and a new one adds 2, which makes 7. The 50 in storage
    // stay out of the count.
    await change([{ ...ore, num: 5 }, stack(ORE, 2)]);
    expect(m.bag_m.getNumByTabId(ORE)).toBe(7);
    await change([{ ...ore, num: 0 }]);
    expect(m.bag_m.getNumByTabId(ORE)).toBe(2);
    expect(m.bag_m.getBagItemById(ore.id)).toBeUndefined();
    // One signal per push, with an entry for each changed stack: the first push changed two stacks
    // of ore, so its id appears twice.
    expect(changed.mock.calls).toEqual([[[[ORE, ORE]]], [[[ORE]]]]);
    expect(m.bag_m._BagUpperLimit).toBe(200);
  });

  it('expired items do not count as available and are sorted last', async () => {
    // A stack whose time equals the clock has already expired, while one second more keeps it
    // valid.
    const old = stack(TICKET, 4, { valid_time: NOW });
    const fresh = stack(ORE, 1, { valid_time: NOW + 1 });
    const gun = stack(GUN);
    await logIn([old, fresh, gun, stack(GIFT), stack(TICKET)]);
    m.bag_m.initBagNumMap();
    // The first count leaves out the 4 expired tickets, and the second includes them: 4 + 1 = 5.
    expect([m.bag_m.getNumByTabId(TICKET), m.bag_m.getBagNumByItemId(TICKET)]).toEqual([1, 5]);
    const kinds = m.bag_m.sortedBagGoods.map((id) => m.bag_m.getBagItemById(id)?.base_id);
    // The `sort` pairs run downwards, [7, 0], [5, 3], [5, 1], [1, 0]. The expired ticket comes
    // last despite its 7.
    expect(kinds).toEqual([TICKET, GIFT, ORE, GUN, TICKET]);
  });

  it('changes pushed during the login are kept', async () => {
    const [ore, gone] = [stack(ORE, 9), stack(ORE, 1)];
    await logIn([ore, gone]);
    await change([
      { ...ore, num: 4 },
      { ...gone, num: 0 },
    ]);
    m.bag_m.initBagNumMap();
    // Neither 9, the number at login, nor 10, the sum of both stacks at login, may survive.
    expect(m.bag_m.getNumByTabId(ORE)).toBe(4);
  });

  it('the login after a lost connection replaces the contents', async () => {
    const ore = stack(ORE, 9);
    await logIn([ore, stack(GIFT)], [stack(ORE)]);
    m.bag_m.initBagNumMap();
    // The second login carries neither the gift nor any storage, so both must be gone afterwards.
    await logIn([{ ...ore, num: 2 }]);
    expect([m.bag_m.getNumByTabId(ORE), m.bag_m.getNumByTabId(GIFT)]).toEqual([2, 0]);
    expect(m.bag_m.sortedStorageGoods).toEqual([]);
  });

  it('an item that opens automatically is used once, with its whole count', async () => {
    const gift = stack(GIFT, 3);
    await logIn([gift]);
    m.bag_m.initBagNumMap();
    // The login itself sends nothing. The rise from 3 to 5 triggers the use with 5, and the
    // following drop to 4 must not trigger another.
    await change([{ ...gift, num: 5 }]);
    await change([{ ...gift, num: 4 }]);
    expect(requests()).toEqual([[BagMsg.UseGoodsProto, { id: gift.id, use_num: 5, select_id: undefined }]]);
  });
});

describe('offers to use new items', () => {
  it('a new item is offered once per kind, the newest first, and equipment only by its best piece', async () => {
    const [gun, better] = [stack(GUN, 1, { score: 5 }), stack(GUN, 1, { score: 9 })];
    await logIn([gun, stack(ORE), stack(GUARDED)]);
    m.bag_m.initBagNumMap();
    const ticket = stack(TICKET, 2);
    await change([ticket, better, stack(GUN, 1, { score: 7 })]);
    // The gun with score 7 is passed over for the one with 9. GUARDED has use_tips as well, but it
    // was there at login and so is not new. The gun was pushed after the ticket and therefore
    // stands first.
    expect(m.bag_m.bagEasyList).toEqual([
      [GUN, better.id],
      [TICKET, ticket.id],
    ]);
    // Losing the ticket must leave the gun's offer on top.
    await change([{ ...ticket, num: 0 }]);
    expect(m.bag_m.getTopEasyData()).toEqual([GUN, better.id]);
  });
});

describe('using an item', () => {
  // Logs in again on each call, so the bag holds just this one stack and `ids` is its id. A hero
  // of 0 means that none is chosen.
  const use = async (kind: number, hero = 0, count = 1): Promise<void> => {
    const goods = stack(kind, count);
    await logIn([goods]);
    m.bag_m.initBagNumMap();
    m.bag_m.useBagItem(hero, { id: goods.id, tab_id: kind });
  };

  it('equipment is put on, even if its row names a screen', async () => {
    await use(GUN);
    expect(client.showTip).toHaveBeenLastCalledWith('未选择职业或当前无可选择职业', 26, true);
    await use(GUN, 7);
    expect(requests()).toEqual([[EquipMsg.WearEquipProto, { hid: 7, eid: ids }]]);
  });

  it('a stack asks how many to use', async () => {
    // Four potions open the count screen, set to 4, and send nothing yet; a single one is sent at
    // once.
    await use(POTION, 0, 4);
    expect(m.uiMgr.showUI).toHaveBeenLastCalledWith('UseGoodsUIView');
    expect([m.bag_m.getCur_num(), m.bag_m.selectType]).toEqual([4, CountMode.use]);
    expect(requests()).toEqual([]);
    await use(POTION);
    expect(requests()).toEqual([[BagMsg.useItem, { id: ids, use_num: 1 }]]);
  });

  it('a choice gift needs its price, then lets the player choose', async () => {
    // A new player has less than PRICE, so the first attempt opens no choice. The push then raises
    // asset 1, the currency in buy_price, to exactly the price, which is enough.
    await use(CHOICE);
    expect(m.uiMgr.showUI).not.toHaveBeenCalledWith('NSelOneGoodsUIView');
    await client.push(LoginMsg.unpdateCurrentProto, { asset: [{ asset_type: 1, asset_num: PRICE }] });
    await use(CHOICE);
    expect(m.uiMgr.showUI).toHaveBeenLastCalledWith('NSelOneGoodsUIView');
    expect(requests()).toEqual([]);
  });

  it('an item opens its screen only when the function is unlocked', async () => {
    const show = vi.fn();
    // The cfg_uiview row names its module and function as strings, so a spy under the same names
    // takes the place of the screen. It is called with the item's base id.
    override({ achievement_m: { displayRedDot: show } });
    await use(MAP);
    expect(show).not.toHaveBeenCalled();
    await client.gm('set_level 5');
    await use(MAP);
    expect(show).toHaveBeenCalledWith(MAP);
  });

  it('an item can require a number of heroes and a level', async () => {
    // The pair [2, 30] is tested in order: one hero fails on the number, two heroes below level 30
    // fail on the level, and the request goes out when both are met.
    await use(GUARDED);
    expect(client.showTip).toHaveBeenLastCalledWith('角色数量不够', 26, true);
    await client.gm('add_hero 2');
    await use(GUARDED);
    expect(client.showTip).toHaveBeenLastCalledWith('等级不够', 26, true);
    await client.gm('set_level 30');
    await use(GUARDED);
    expect(requests().at(-1)).toEqual([BagMsg.useItem, { id: ids, use_num: 1 }]);
  });
});

describe('the buttons beside an item', () => {
  // Opens the details with a fake panel and reads the labels from the first call of comp_BtnArray.
  // If no buttons were set, the result is an empty list.
  const labels = async (kind: number, from: BagPopType): Promise<string[]> => {
    const comp_BtnArray = vi.fn();
    const panel = { comp_BtnArray, comp_RoleList: vi.fn(), whileOpen: (promise: Promise<unknown>) => promise };
    vi.spyOn(m.tip_m, 'showDetail').mockResolvedValue({ bag: async () => panel } as never);
    await m.bag_m.showDetail(1, kind, from);
    // A pet's buttons appear once the server has told its time.
    await new Promise((done) => setImmediate(done));
    return (comp_BtnArray.mock.calls[0]?.[0] ?? []).map(([label]: [string]) => label);
  };

  // The place an item is opened from decides the buttons: the same ore has four in the bag and one
  // elsewhere. In the bag, an item with a buy_price offers buying alone.
  it.each([
    [ORE, BagPopType.bagPop, ['使用', '展示', '出售', '放入仓库']],
    [CHOICE, BagPopType.bagPop, ['购买']],
    [ORE, BagPopType.storagePop, ['取出仓库']],
    [ORE, BagPopType.prayStoragePop, ['取出']],
    [ORE, BagPopType.ComposePop, ['获取途径']],
  ])('item %i opened from %i has the buttons %j', async (kind, from, expected) => {
    expect(await labels(kind, from)).toEqual(expected);
  });

  it('an expired pet can be renewed', async () => {
    // A time of 0 means that the pet has run out, so renewing takes the place of wearing and
    // showing. With 60 left, those two return.
    getEquipsPetProto.mockResolvedValue({ is_activity: 1, time: 0 });
    expect(await labels(PET, BagPopType.bagPop)).toEqual(['出售', '续费']);
    getEquipsPetProto.mockResolvedValue({ is_activity: 1, time: 60 });
    expect(await labels(PET, BagPopType.bagPop)).toEqual(['装备', '展示', '出售']);
  });

  it('a single item is sold at once, and a stack asks how many', async () => {
    const [one, many] = [stack(ORE), stack(ORE, 5)];
    await logIn([one, many]);
    m.bag_m.initBagNumMap();
    // saleFunc sells the stack chosen here, so the choice must come first.
    m.bag_m.setCurGoodId(one.id, ORE);
    m.bag_m.saleFunc();
    expect(requests()).toEqual([[BagMsg.SaleGoodsProto, { id: one.id, num: 1 }]]);
    m.bag_m.setCurGoodId(many.id, ORE);
    m.bag_m.saleFunc();
    expect(m.bag_m.selectType).toBe(CountMode.sell);
    // Still the one request for the single ore, as the stack of 5 waits for a number.
    expect(requests()).toHaveLength(1);
  });
});
