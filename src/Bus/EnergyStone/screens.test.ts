/*
 * Drives the stone pages through button presses and checks what they display and which requests
 * they send. The client's line is held, so a request stays in the sent list until a test supplies
 * a reply with replyWith. The hero's holes, the bag and the shard count are made up through
 * overrides, which wear and the shards variable let a test change midway. The tip is mocked too,
 * and pressTip runs the action of a button that was handed to it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type DisplayNode, NodeEvent } from '#engine';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { EnergyStoneMsg, type Pt_embed_stone } from '#src/proto';
import { ETabUIView } from '#src/ui/tab/ETabUIView';
import type { UIBaseComp, ViewClass } from '#src/ui/view/UIBaseComp';
import { EnergyStoneCombinationView } from './EnergyStoneCombinationView';
import { EnergyStoneDecomView } from './EnergyStoneDecomView';
import { EnergyStoneInsertView } from './EnergyStoneInsertView';
import { EnergyStoneIntensifyView } from './EnergyStoneIntensifyView';
import { EnergyStoneSelectView } from './EnergyStoneSelectView';
import { EnergyStoneUnlockView } from './EnergyStoneUnlockView';
import type { StoneEntry } from './stoneLook';
import { stoneViews } from './stoneViews';

const [HERO, SHARD, HP, ATTACK] = [70, 5, 1, 2];
const [EMBER, BLAZE, LAVA, FROST] = [11, 12, 13, 14];

const buttons = vi.fn();
const itemTip = vi.fn();
/**
 * Read through closures on each lookup, so assigning it changes what the bag seems to hold at
 * once.
 */
let shards = 0;
const choose = (hid: number) => m.common_tab.selectRoleByHid(hid);

/**
 * Decomposing yields as many shards as the stone's id, which lets a sum reveal the stones that
 * were counted.
 */
const stone = (id: number, part: number, subclass: number, attribute = HP): Partial<Tables['cfg_energystone']> => ({
  id,
  part,
  type: part,
  subclass,
  rare: 2,
  lv_limit: 2,
  resolve_item: [[SHARD, id]],
  conbination_property: 1,
  energystone_attribute: [[attribute, 10]],
});
/**
 * Without an item this is an open, empty hole. Holes left out of the list are locked.
 */
const worn = (hole_id: number, item_id = 0, strong_lv = 0): Pt_embed_stone => ({
  id: item_id,
  item_id,
  strong_lv,
  hole_id,
});
const wear = (...stone_list: Pt_embed_stone[]): void => {
  // Tier 2 of the set is reported as reached whatever stones are worn, because the pages take it
  // from the record.
  const combination_info = [{ combination_id: 1, combination_lvl: 2 }];
  override({ energystone_m: { equipData: { energy_list: [{ hero_id: HERO, stone_list, combination_info }] } } });
};
const requests = () => client.line.sent;
/**
 * The reply is prepared before the line is released, and the line is held again so that later
 * requests wait as well.
 */
async function replyWith(...reply: Parameters<Client['line']['stubReply']>): Promise<void> {
  client.line.stubReply(...reply);
  await client.line.release();
  client.line.hold();
}
/** Presses a button of the open tip. */
const pressTip = (place: number): void => buttons.mock.lastCall?.[0][place][1]();

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  shards = 100;
  client = await openClient({
    cfg_general: [{ id: 24, value: 90 }],
    cfg_item: [EMBER, BLAZE, LAVA, FROST].map((id) => ({ id, name: `${id}`, src: `${id}` })),
    cfg_attribute: [
      { id: HP, display_name: 'HP' },
      { id: ATTACK, display_name: 'AT' },
    ],
    cfg_energystone: [stone(EMBER, 1, 1), stone(BLAZE, 1, 1), stone(LAVA, 1, 2, ATTACK), stone(FROST, 2, 3)],
    cfg_energystoneStrengthen: [1, 2, 3].map((lv) => ({ lv, cost: [[SHARD, 10]], attribute: [[HP, lv]] })),
    cfg_energystoneUnlock: [{ unlock_num: 1, unlock_cost: [[SHARD, 50]] }],
    cfg_energystoneConbination: [
      {
        id: 1,
        type: 1,
        rare: 1,
        name: 'set',
        energystone_id: [EMBER, LAVA],
        num_1: 1,
        attribute_1: [[HP, 100]],
        num_2: 2,
        attribute_2: [[HP, 200]],
        num_3: 3,
        attribute_3: [],
      },
    ],
  });
  m.role_m.rolesMapInit({
    hero_list: [{ id: HERO, hero_id: 1, index_id: 1, grade: 5, hero_name: 'ann' }],
    military_lv: 1,
  });
  // All items share the one count, since the lookups ignore which item is asked for.
  override({ bag_m: { getBagNumByItemId: () => shards, getNumByTabId: () => shards } });
  vi.spyOn(m.common_tips, 'showTipsDialog');
  // Hands the tip's buttons to a mock, where pressTip finds the latest array.
  vi.spyOn(m.tip_m, 'showDetail').mockResolvedValue({
    energy: async () => ({ comp_BtnArray: buttons }),
    items: itemTip,
  } as never);
  // The server knows nothing of the state that these tests make up.
  client.line.hold();
  // Bag ids are 100 above the item ids, so they differ from the ids that worn gives to stones in
  // holes.
  const stone_list = [EMBER, BLAZE, LAVA, FROST].map((item_id) => ({ id: 100 + item_id, item_id }));
  override({ energystone_m: { bagData: { stone_list, auto_decompose: true, rare: 3 } } });
});

/** Opens a page and selects the hero. */
async function open<View extends UIBaseComp>(page: ViewClass<View>): Promise<View> {
  const view = await m.uiMgr.showUI(page);
  // The hero selector loads asynchronously, so the page must settle before a hero is chosen.
  await client.idle();
  choose(HERO);
  return view!;
}
const hasDot = (hole: DisplayNode): boolean => hole.getChildByName('red_dot')!.visible;

test('a hole offers stones that fit it and that the hero does not wear yet', async () => {
  wear(worn(2, EMBER, 1), worn(3), worn(9, FROST));
  const { ui } = await open(EnergyStoneInsertView);
  // These boxes are holes 2, 3 and 9. Only hole 3 is empty, and LAVA in the bag fits it.
  expect([ui.box1, ui.box2, ui.box8].map(hasDot)).toEqual([false, true, false]);
  // EMBER at level 2 gives 12, FROST at level 1 gives 11 and tier 2 gives 200, which makes 223.
  // The 100 of tier 1 is not added.
  expect([ui.list.array, ui.rating.text], 'the reached tier alone counts').toEqual([
    [{ attr_name: 'HP：', attr_num: '223' }],
    '223',
  ]);

  press(ui.box2);
  await vi.waitFor(() => expect(m.uiMgr.isShowing('EnergyStoneSelectView')).toBe(true));
  const { list } = (await m.uiMgr.showUI(EnergyStoneSelectView))!.ui;
  pass(20);
  // EMBER and BLAZE share the subclass that is already worn and FROST is of another part, so LAVA
  // is left; the other entries are empty cells.
  expect([list.array.length, (list.array as StoneEntry[]).flatMap(({ id }) => id || [])]).toEqual([90, [100 + LAVA]]);
  press(list.getCell(0)!.getChildByName('icon')!);
  await vi.waitFor(() => expect(buttons).toHaveBeenCalled());
  pressTip(0);
  expect(requests()).toEqual([[EnergyStoneMsg.insert, { id: 100 + LAVA, hero_id: HERO, hole_id: 3 }]]);
  await replyWith(EnergyStoneMsg.insert, {
    bag_stone: { id: 100 + LAVA, item_id: LAVA },
    hole_stone: worn(3, LAVA),
    combination_info: [],
  });
  // The reply reports no set, so the 200 is gone: 12 for EMBER, 11 for FROST and 11 for LAVA make
  // 34.
  expect([m.uiMgr.isShowing('EnergyStoneSelectView'), ui.rating.text]).toEqual([false, '34']);

  // This is hole 1, which is locked, so the page asks whether to go to the unlock page.
  press(ui.box10);
  expect(vi.mocked(m.common_tips.showTipsDialog).mock.lastCall?.[0].content).toBe('是否前往解锁界面');
});

test('any locked hole can be unlocked, and missing shards open their item tip', async () => {
  wear(worn(2), worn(3));
  const { ui, select_index } = await open(EnergyStoneUnlockView);
  // Holes 2 and 3 are open, so the first locked one, index 0, is preselected.
  expect([select_index, ui.btn_unlock.enabled]).toEqual([0, true]);
  press(ui.box1);
  expect(client.showTip).toHaveBeenCalledWith('孔位已经开启', 26);
  // The boxes start at hole 2, so box9 is hole 10.
  press(ui.box9);
  press(ui.btn_unlock);
  expect(requests()).toEqual([[EnergyStoneMsg.openHole, { hero_id: HERO, hole_id: 10 }]]);
  // One shard short of the price of 50, so the press opens the item tip.
  shards = 49;
  press(ui.btn_unlock);
  await vi.waitFor(() => expect(itemTip).toHaveBeenCalled());
  shards = 50;
  await replyWith(EnergyStoneMsg.openHole, {});
  // Three holes are open now and the table has no row for the next one, so the page shows that all
  // are unlocked.
  expect([ui.btn_unlock.label, ui.btn_unlock.enabled, ui.list.visible]).toEqual(['全部解锁', false, false]);
});

test('the strengthened stone stays selected up to its highest level', async () => {
  wear(worn(2, EMBER), worn(3, LAVA));
  const { ui } = await open(EnergyStoneIntensifyView);
  press(ui.box2);
  // The button is driven by a raw press event here instead of a click.
  const hold = () => ui.btn_strong.event(NodeEvent.DOWN, { kind: NodeEvent.DOWN, touchId: 0 });
  hold();
  // The stone starts at level 1, and 100 shards cover the cost of 10, hence the red dot.
  expect([requests(), ui.next_lv.text, hasDot(ui.box2)]).toEqual([
    [[EnergyStoneMsg.strengthen, { hero_id: HERO, hole_id: 3 }]],
    '2',
    true,
  ]);
  await replyWith(EnergyStoneMsg.strengthen, {});
  pass(20);
  // Level 2 is the limit of these stones, so the button is disabled and the dot disappears.
  expect([ui.now_lv.text, ui.next_lv.text, ui.btn_strong.enabled, hasDot(ui.box2)]).toEqual([
    '2',
    '已满级',
    false,
    false,
  ]);
  expect(textsOf(ui.list_attr)).toEqual(['HP：+2', '已满级']);
  wear(worn(2));
  m.uiMgr.hideUI(EnergyStoneIntensifyView);
  await open(EnergyStoneIntensifyView);
  hold();
  // The only open hole is empty, so the press shows a tip and the request count stays at 1.
  expect([client.showTip.mock.lastCall, requests().length]).toEqual([['请选择要强化的插槽', 26, true], 1]);
});

test('the page sums up the shards of the selected stones, and sends changes of the automatic setting', async () => {
  const { ui } = (await m.uiMgr.showUI(EnergyStoneDecomView))!;
  pass(20);
  expect([ui.select_num.text, ui.select_sign.text]).toEqual(['0/90', '橙色及以下']);
  press(ui.btn_decom);
  expect(client.showTip).toHaveBeenCalledWith('没有选中能量石', 26, true);
  const toggle = (place: number) => press(ui.list.getCell(place)!.getChildByName('icon')!);
  // Place 0 is selected and then cleared again. Places 2 and 1 remain, worth 13 + 12 = 25 shards,
  // and are sent in the order they were chosen.
  for (const place of [2, 0, 1, 0]) toggle(place);
  expect([ui.select_num.text, ui.shard_num.text]).toEqual(['2 / 90', String(LAVA + BLAZE)]);
  press(ui.btn_decom);
  // Changes the quality limit to 2 and leaves automatic decomposing on.
  press(ui.box3);
  expect(requests()).toEqual([
    [EnergyStoneMsg.decompose, { id_list: [100 + LAVA, 100 + BLAZE] }],
    [EnergyStoneMsg.setAutoDecompose, { auto_decompose: true, rare: 2 }],
  ]);
});

test('a selected set shows its tiers, with those that are reached in green', async () => {
  wear(worn(2, EMBER));
  const { list, tier_list } = (await m.uiMgr.showAndUpdateUI(EnergyStoneCombinationView, HERO))!.ui;
  pass(20);
  // One of the set's two stones is worn, while the activated label follows the tier in the record.
  expect(textsOf(list.getCell(0)!)).toEqual(['B', 'set', '1/2', '(已激活)']);
  list.selectedIndex = 0;
  await vi.waitFor(() => expect(list.selectedIndex).toBe(0));
  // Tiers 1 and 2 are within the reached tier 2 and are green; tier 3 is grey.
  expect(tier_list.array).toMatchObject([
    { num_1: '【1个激活】', color: '#62E643' },
    { num_1: '【2个激活】', color: '#62E643' },
    { num_1: '【3个激活】', color: '#B2B2B2' },
  ]);
});

test('the bag opens when its stones have arrived, unless another page was chosen meanwhile', async () => {
  override({ common_tab: { refreshETabViewBtns: vi.fn() } });
  for (const view of stoneViews) m.uiMgr.registUI(view);
  const openAt = async (curUIKey: string): Promise<boolean> => {
    // The request is pending while the current page is set, so the reply arrives after the
    // player's choice.
    const opened = m.energystone_m.reqBag();
    override({ common_tab: { etabView: Object.assign(new ETabUIView(), { curUIKey, isShow: () => true }) } });
    await replyWith(EnergyStoneMsg.bag, { stone_list: [], auto_decompose: false, rare: 1 });
    await opened;
    await client.idle();
    return m.uiMgr.isShowing('EnergyStoneBagView');
  };
  // The case that must not open the bag runs first, before the other one leaves it showing.
  expect([await openAt('EnergyStoneUnlockView'), await openAt('EnergyStoneBagView')]).toEqual([false, true]);
});
