/*
 * Checks the bag's windows against a small made-up item table: the bag page, the sell and gift
 * dialogs, the offers to use new items, and the item popup. Each test fills a fresh bag as a login
 * would, presses real buttons, and then reads the texts on screen or the last request sent. The
 * line is held, so requests are recorded and the bag changes only when a test feeds it an update.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type List, MOUSE_ID, type Panel, stage } from '#engine';
import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { DateUtil } from '#src/framework/time/DateUtil';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { middleOf } from '#src/game/testFinger';
import { BagMsg, type Draft, type Id, type Pt_GoodsMsg } from '#src/proto';
import { frame } from '#src/ui/testUi';
import { BagModule } from './BagModule';
import { BagPopUIView } from './BagPopUIView';
import { BagUIView } from './BagUIView';
import { BagItemType, BagLocation, BagPopType } from './bagTypes';
import { CountMode } from './CurrentItem';
import { EasyUseUIView } from './EasyUseUIView';
import { NSelOneGoodsUIView } from './NSelOneGoodsUIView';
import { UseGoodsUIView } from './UseGoodsUIView';

const NOW = 1_700_000_000;
const SECOND = 1000;
const [ORE, GIFT, GUN, CARD] = [10, 20, 30, 40];
const MOUNT = 7;

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  client = await openClient({
    cfg_general: [1, 2, 55].map((id) => ({ id, value: 200 })),
    cfg_item: [
      { id: ORE, name: 'ore', type: BagItemType.materials, src: 'ore.png', price: [2, 10], use_tips: 1 },
      {
        id: GIFT,
        name: 'gift',
        type: BagItemType.gifts,
        src: 'a.png',
        dropid: 1,
        time: 9,
        contained_items: [[ORE, 2]],
      },
      { id: GUN, name: 'gun', type: BagItemType.equips, src: 'gun.png' },
      {
        id: CARD,
        name: 'card',
        type: BagItemType.levelUp,
        src: 'b.png',
        choose: 1,
        hero: 2,
        use_tips: 1,
        activation_id: [MOUNT],
      },
    ],
    cfg_itemequip: [
      {
        id: GUN,
        parts: 6,
        equip_lvl: 5,
        base_attribute: [[1, 7]],
        high_num: 1,
        high_attribute: [
          [1, 9],
          [2, 9],
        ],
      },
    ],
    cfg_attribute: [
      { id: 1, display_name: 'power', display_rule: 1 },
      { id: 2, display_name: 'speed', display_rule: 1 },
    ],
    cfg_drop: [
      {
        id: 1,
        package_id: [2],
        show_item: [[ORE, 3]],
        show_gene: [
          [5, 1, 1, 1],
          [6, 1, 1, 1],
        ],
      },
    ],
    cfg_dropPackage: [{ id: 2, type: 3 }],
    cfg_gene: [
      { id: 5, name: 'for others', role_limit: 9 },
      { id: 6, name: 'for all' },
    ],
  });
  // Only Date is faked, so promises and real timers keep running while the tests wait for views.
  vi.useFakeTimers({ now: NOW * 1000, toFake: ['Date'] });
  // Reads the clock at each call, so a later setSystemTime also moves the server time.
  vi.spyOn(DateUtil, 'serverTime', 'get').mockImplementation(() => Date.now());
  // The heroes have classes 1 and 2. The gene limited to role 9 therefore suits neither, and the
  // card for hero 2 suits only the second.
  const hero_list = [1, 2].map((hero_id) => ({
    id: 70 + hero_id,
    hero_id,
    index_id: hero_id,
    grade: 3,
    hero_name: '',
  }));

  m.role_m.rolesMapInit({ hero_list, military_lv: 1 });
  // The server does not know the stacks that these tests make up.
  client.line.hold();
  override({ YMain: { isLoginEnd: true } });
  // A fresh bag, which has seen no login yet.
  m.bag_m = new BagModule();
  m.bag_m.initModule();
});

const stack = (id: Id, base_id: number, num = 1, more: Draft<Pt_GoodsMsg> = {}): Pt_GoodsMsg =>
  ({ id, base_id, num, score: 0, valid_time: 0, refine_attr: [], high_arr: [], ...more }) as Pt_GoodsMsg;

/**
 * Takes the stacks in as a login does, then rebuilds the count map from them.
 */
function fill(...bag: readonly Pt_GoodsMsg[]): void {
  m.bag_m.takeLogin(bag, []);
  m.bag_m.initBagNumMap();
}

/**
 * The panel's children are pages, each a list of its own; this joins their cells in page order.
 */
const cellsIn = ({ contentBox }: Panel) => contentBox.children.flatMap((page) => (page as List).array);
const lastRequest = () => client.line.sent.at(-1);

test('the bag shows its stacks, then free cells up to its capacity', async () => {
  fill(...Array.from({ length: 40 }, (_, i) => stack(i + 1, ORE, 123_456)));
  const { ui } = (await m.uiMgr.showUI(BagUIView))!;
  expect([ui.cur_good_num.text, ui.list_panel.numChildren]).toEqual(['40/200', 6]);
  expect(cellsIn(ui.list_panel)).toHaveLength(200);
  // A page holds 35 cells, so 200 cells need 6 pages. The 40th stack is then cell 4 of the second
  // page, and cell 5 is the first free one. Its count of 123,456 is shown in units of ten
  // thousand, as 12.
  expect((ui.list_panel.getChildAt(1) as List).array.slice(4, 6)).toMatchObject([{ num: '12万' }, { id: null }]);

  // A count of 0 removes the stack, and the open page must follow without being shown again.
  m.bag_m.gainAllItems([stack(1, ORE, 0)], 1);
  expect(ui.cur_good_num.text, 'by itself').toBe('39/200');
  m.uiMgr.hideUI(BagUIView);
  // Closing the bag page is what sends the request to arrange the bag.
  expect(lastRequest()).toEqual([BagMsg.ArrangeBagProto, { id: 1 }]);
});

test('the sell dialog starts with the whole stack, and the player can lower the count', async () => {
  fill(stack(1, ORE, 7));
  m.bag_m.setCurGoodId(1, ORE);
  await m.bag_m.showsSelGoodsNumByType(CountMode.sell);
  const { ui } = m.uiMgr.getUI(UseGoodsUIView)!;
  expect([ui.g_num.text, ui.g_selnum.text, ui.btn_sure.label]).toEqual(['7', '7', '出 售']);
  press(ui.num_cut);
  press(ui.btn_sure);
  // One press on the minus button takes the count from 7 to 6, and the request carries the lowered
  // count.
  expect(lastRequest()).toEqual([BagMsg.SaleGoodsProto, { id: 1, num: 6 }]);
  expect(m.uiMgr.isShowing(UseGoodsUIView)).toBe(false);
});

test('a choice gift lists what all opened pieces give, and needs a choice that suits the heroes', async () => {
  fill(stack(1, GIFT, 3));
  m.bag_m.setCurGoodId(1, GIFT);
  m.bag_m.setCur_num(3);
  m.bag_m.useGift(m.st.GetItemData(GIFT)!);
  await Promise.resolve();
  const { ui } = m.uiMgr.getUI(NSelOneGoodsUIView)!;
  pass(20);
  // Three gifts are opened, so the 3 ore of the drop become 9 and each single gene becomes 3. The
  // gene that suits the heroes comes before the unsuitable one, although the table lists them the
  // other way round.
  expect(textsOf(ui.sel_list)).toEqual(['x9', 'x3', 'for all', 'x3', 'for others']);
  // Confirming without a choice is refused, and the dialog stays open for the presses below.
  press(ui.btn_sure);
  expect(client.showTip).toHaveBeenLastCalledWith('请选择物品！', 26, true);
  press(ui.sel_list.getCell(2)!);
  expect(client.showTip).toHaveBeenLastCalledWith('未获得此职业，请选择其他基因组！', 26, true);
  press(ui.sel_list.getCell(0)!);
  expect(ui.txt_chosen.text).toBe('ore x9');
  press(ui.sel_list.getCell(1)!);
  expect(ui.txt_chosen.text).toBe('for all x3');
  press(ui.btn_sure);
  // The choice is sent as the gene's own id, 6, and not as its place in the list.
  expect(lastRequest()).toEqual([BagMsg.UseGoodsProto, { id: 1, use_num: 3, select_id: 6 }]);
});

test('an item that arrives in a fight is offered after it', async () => {
  await m.main_m.showMainView(MainViewState.NONE);
  fill(stack(1, ORE, 2));
  // Waiting until the client is idle gives an offer the chance to appear, so its absence shows
  // that the fight holds it back.
  await client.idle();
  expect(m.uiMgr.isShowing(EasyUseUIView)).toBe(false);
  await m.main_m.showMainView(MainViewState.MAIN_CITY);
  await vi.waitFor(() => expect(m.uiMgr.isShowing(EasyUseUIView)).toBe(true));
});

test('new items are offered for use one after the other', async () => {
  fill(stack(1, ORE, 2), stack(2, CARD));

  await client.idle();
  const { ui } = m.uiMgr.getUI(EasyUseUIView)!;
  // The last stack filled in is offered first; closing its offer brings up the one before it, and
  // closing that leaves nothing to offer.
  expect(ui.g_name.text).toBe('card');
  press(ui.close_sure);
  expect([ui.g_name.text, ui.g_num.text]).toEqual(['ore', '2']);
  press(ui.close_sure);
  expect(m.uiMgr.isShowing(EasyUseUIView)).toBe(false);
});

// Both ways take away stack 2, the ore: an update that sets its count to 0, and a new login whose
// bag lacks it. The card stays in the bag each time.
test.each([
  ['is used up elsewhere', () => m.bag_m.gainAllItems([stack(2, ORE, 0)], BagLocation.Bag)],
  ['went while the connection was lost', () => m.bag_m.takeLogin([stack(1, CARD)], [])],
])('an offer goes when its item %s, even if something remains that can only be sold', async (_, lose) => {
  // The card's mount counts as already active, so the card that remains is not offered for use.
  vi.spyOn(m.ride_m.model, 'isActiveRide').mockImplementation((id) => id === MOUNT);
  fill(stack(1, CARD), stack(2, ORE));
  await client.idle();
  expect(m.uiMgr.getUI(EasyUseUIView)!.ui.g_name.text).toBe('ore');
  lose();
  await client.idle();
  expect(m.uiMgr.isShowing(EasyUseUIView)).toBe(false);
});

test('a tap on an offer uses no newer item that takes its place meanwhile', async () => {
  fill(stack(1, ORE, 2));
  await client.idle();
  const { ui } = m.uiMgr.getUI(EasyUseUIView)!;
  frame(SECOND);
  // The stub keeps the item in the bag and records which one a tap would have used.
  const use = vi.spyOn(m.bag_m, 'useBagItem').mockReturnValue();
  const { x, y } = middleOf(ui.use_sure);
  // Runs the event between press and release, while the finger is still down on the button.
  const tapWhile = (happen: () => void, time: number): void => {
    stage.pointer.press(x, y);
    happen();
    stage.pointer.release(x, y, MOUSE_ID, time);
  };
  // The card replaces the ore during the tap. The release must not use it, because the player
  // pressed while the ore was shown.
  tapWhile(() => m.bag_m.gainAllItems([stack(2, CARD)], BagLocation.Bag), SECOND);
  expect(ui.g_name.text).toBe('card');
  expect(use).not.toHaveBeenCalled();
  frame(SECOND);
  // A full tap on the card, begun after it appeared, does use it. This proves that the button was
  // not simply left dead by the interrupted tap.
  tapWhile(() => {}, 3 * SECOND);
  expect(use).toHaveBeenCalledWith(expect.anything(), { id: 2, tab_id: CARD });
});

test('the item popup shows the time left and the contents', async () => {
  // 90,061 seconds are 86,400 + 3,600 + 60 + 1: one day, one hour, one minute and one second.
  fill(stack(1, GIFT, 1, { valid_time: NOW + 90_061 }));
  await m.bag_m.setCurBagPopData(1, GIFT, BagPopType.bagPop);
  const view = m.uiMgr.getUI(BagPopUIView)!;
  const { ui } = view;
  expect(ui.deadtime.text).toBe('1天1小时1分1秒后过期');
  // The clock is set to the exact second of expiry, which already counts as expired; the popup
  // notices once a second has passed.
  vi.setSystemTime((NOW + 90_061) * 1000);
  pass(1000);
  expect([ui.deadtime.text, ui.g_skin.gray]).toEqual(['已过期', true]);

  // A tap on one of the contents shows that item in the same popup, without the gift's grey. The
  // backdrop then leads back to the gift first and closes the popup only on the second press.
  press(ui.sel.getCell(0)!);
  expect([ui.g_name.text, ui.g_skin.gray]).toEqual(['ore', false]);
  press(ui.black);
  expect(ui.g_name.text, 'back to the gift').toBe('gift');
  press(ui.black);
  expect(view.isShow()).toBe(false);
});

test("the item popup shows the piece's own attributes, and only heroes of the right class can use a card", async () => {
  fill(stack(1, GUN, 1, { high_arr: [{ attr_id: 2, attr_val: 8 }] }), stack(2, CARD));
  await m.bag_m.setCurBagPopData(1, GUN, BagPopType.storagePop);
  const { ui } = m.uiMgr.getUI(BagPopUIView)!;
  // The piece's own bonus, speed 8, replaces the bonuses of 9 listed in the equipment table. The
  // base attribute still comes from the table.
  expect(textsOf(ui.attr)).toEqual(['基础属性', 'power : 7', '卓越属性', 'speed : 8']);
  expect(textsOf(ui.btn_group)).toEqual(['取出仓库']);
  m.uiMgr.hideUI(BagPopUIView);

  await m.bag_m.setCurBagPopData(2, CARD, BagPopType.bagPop);
  const use = ui.btn_group.getChildByName('use')!;
  press(ui.hero1);
  press(use);
  expect(client.showTip).toHaveBeenLastCalledWith('未选择职业或当前无可选择职业', 26, true);
  // The refusal happens in the client, before anything is sent.
  expect(client.line.sent).toEqual([]);

  // The use handler closes the popup even after a refusal, so it has to be opened again.
  await m.bag_m.setCurBagPopData(2, CARD, BagPopType.bagPop);
  press(ui.hero2);
  press(use);
  expect(lastRequest()).toEqual([BagMsg.UseGoodsProto, { id: 2, use_num: 1, select_id: undefined }]);
});
