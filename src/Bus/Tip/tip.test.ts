/*
 * Exercises the detail tips through a test client, from the builder call to the words on the
 * panel. Before each test a new client is opened with a few small config tables whose rows refer
 * to each other. Most tests go through `open`, which fills a tip, lets time pass and returns the
 * panel; they then read its texts or press its buttons. Managers and server replies are replaced
 * per test with `override` or the client's line.
 */
import { beforeEach, describe, expect, it, test, vi } from 'vitest';
import type { Button, DisplayNode } from '#engine';
import { Box, hitTest, runCallback, set, stage } from '#engine';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { EquipMsg } from '#src/proto';
import { LayerType } from '#src/ui/layers/LayerType';
import type { DetailsView } from './DetailsView';
import type { DetailPrefab } from './detailTypes';

/**
 * Rule 1 is expected to print the value as it is, and rule 3 as a percentage: 50 of attribute 2
 * appears as 0.5%.
 */
const attribute = (id: number, display_name: string, display_rule = 1) => ({ id, display_name, display_rule });

/**
 * Some entries are comma-separated lists from which a tip takes one part: item 7 has `parts` 2 and
 * is expected to show '头盔', which is at index 2 of 12007.
 */
const language = [
  [10125, '{0}级'],
  [10128, '无'],
  [10129, '价格：{0}'],
  [10130, '不可出售,出售：'],
  [10131, '随机属性'],
  [12009, '基础属性'],
  [12011, '卓越属性'],
  [12013, '获取途径'],
  [12007, '无,宠物,头盔'],
  [12008, '需要{0}级'],
  [15004, '类型,普通,主动,被动'],
] as const;

let client: Client;

beforeEach(async () => {
  // The expected texts rest on links between these rows. Gift 6 leads to drop 60, which lists item
  // 5 four times with counts 1 to 4; gene 4 uses skill 3; shop row 1 sells item 5 for 30.
  client = await openClient({
    cfg_language: language.map(([id, zh]) => ({ id, zh })),
    cfg_attribute: [attribute(1, '生命'), attribute(2, '暴击', 3)],
    cfg_item: [
      { id: 5, name: '矿石', type: 4, rare: 2, des1: '石头', access: '野外，商店', acquire: [7], price: [2, 30] },
      { id: 6, name: '礼盒', type: 1, rare: 1, dropid: 60, des1: '内有：#送给你#其他' },
      { id: 7, name: '头盔', type: 2, rare: 3, des1: '结实#耐用' },
      { id: 8, name: '左翼', type: 16, rare: 3 },
      { id: 9, name: '右翼', type: 16, rare: 3 },
      { id: 10, name: '坐骑', type: 4, rare: 3, activation_time: 60 },
    ],
    cfg_itemequip: [
      {
        id: 7,
        parts: 2,
        equip_lvl: 5,
        base_attribute: [[1, 100]],
        high_num: 1,
        high_attribute: [
          [1, 5],
          [2, 5],
        ],
      },
    ],
    cfg_armorEquip: [
      { id: 8, attribute: [[1, 10]] },
      { id: 9, attribute: [[1, 20]] },
    ],
    cfg_drop: [
      {
        id: 60,
        show_item: [
          [5, 1],
          [5, 2],
          [5, 3],
          [5, 4],
        ],
      },
    ],
    cfg_skillV2: [{ id: 3, name: '重锤', desc: '伤害{lv}倍', skill_type: 1, cd: 8 }],
    cfg_gene: [{ id: 4, name: '岩甲', skill_id: [[3, 0]] }],
    cfg_marketItemgene: [{ id: 1, item: [[5, 1]], discount: [[2, 30]] }],
  });

  override({ YMain: { getMoney: () => 100 } });
});

/**
 * Fills a tip and returns its panel. The fill is awaited only after `pass`, so one that needs time
 * to pass can finish. The cast hides that the result is undefined for an unknown item.
 */
async function open(fill: (details: DetailPrefab) => Promise<unknown>): Promise<DetailsView> {
  const built = fill(await m.tip_m.showDetail());
  // A builder may have waited for something before it asks for the layout.
  await new Promise(setImmediate);
  pass(40);
  return (await built) as DetailsView;
}

describe('the contents of a tip', () => {
  // Each row gives a name, a builder call and all words of the panel in order. In the gene row the
  // 2 in `[4, 0, 2]` is the level, which appears in the title and replaces `{lv}` in the skill's
  // text. The last 1 of the shop row is the count.
  test.each<[string, (details: DetailPrefab) => Promise<unknown>, string]>([
    ['an item', ({ items }) => items(5), '矿石 石头 获取途径 野外 商店 获取途径'],
    ['an item without ways to get it', ({ items }) => items(5, null, false), '矿石 石头'],
    ['a gift', ({ items }) => items(6), '礼盒 内有： 1 矿石 2 矿石 3 矿石 4 矿石 送给你'],
    ['equipment', ({ items }) => items(7), '头盔 头盔 需要5级 基础属性 生命: 100 卓越属性 随机属性 结实耐用'],
    ['an armour part', ({ items }) => items(9), '右翼 属性 生命: 20 不可出售'],
    ['a skill', ({ skill }) => skill(3, true, { descParams: [4] }), '重锤 伤害4倍'],
    ['a gene', ({ gene }) => gene([4, 0, 2]), '2级·岩甲 伤害2倍 类型: 主动 冷却时间: 8秒'],
    ['goods of a shop', ({ shop }) => shop(1, 1), '矿石 石头 获取途径 野外 商店 价格： 30 获取途径 1'],
  ])('are complete for %s', async (_, fill, expected) => {
    // Piece 8 is the selected one while the armour row shows piece 9. The expected 20 is piece 9's
    // own value; piece 8 has 10.
    override({ boosterArmor_m: { getCurSelectConfigId: () => 8 } });
    const { ui } = await open(fill);
    // The keypad is hidden so that its labels don't mix with the words of the tip.
    const keypad = ui.numInputBox.getChildAt(2);
    if (keypad) keypad.visible = false;
    const words = textsOf(ui.view_common).filter((text) => !['', '−', '+'].includes(text));
    expect(words.join(' ')).toBe(expected);
  });

  it('are missing for an unknown item, and no panel opens', async () => {
    const built = await open(({ items }) => items(404));
    expect([built, m.uiMgr.isShowing('DetailsView')]).toEqual([undefined, false]);
  });

  it('include the attributes of the piece in the bag', async () => {
    // The refined 11 is added to the base value 100 and gives 111. The 50 of attribute 2 appears
    // as 0.5%.
    const goods = { refine_attr: [{ attr_id: 1, attr_val: 11 }], high_arr: [{ attr_id: 2, attr_val: 50 }] };
    override({ bag_m: { getStackById: () => goods as never } });
    const { ui } = await open(({ bag }) => bag(7, 1));
    expect(textsOf(ui.view_common)).toEqual(expect.arrayContaining(['生命: 111', '暴击: 0.5%']));
  });
});

test('the tip of a piece that another player wears shows its attributes', async () => {
  // `pos` equals the `parts` value of item 7 in the tables.
  const worn = { pos: 2, strg_num: 0, refine_attr: [], att_list: [{ att_id: 2, att_value: 50 }] };
  override({ role_m: { getOtherRoleEquipById: () => [worn as never] } });
  const { ui } = await open(({ equip }) => equip(7, 99));
  expect(textsOf(ui.view_common)).toContain('暴击: 0.5%');
});

describe('nested tips', () => {
  it('use two panels, and closing one returns to the first', async () => {
    const first = await open(({ items }) => items(5));
    const second = await open(({ items }) => items(7));
    const third = await open(({ items }) => items(6));
    // The third tip takes over the second panel, so no third one is created, and the first stays
    // hidden behind it.
    expect([third === second, second === first, first.isShow()]).toEqual([true, false, false]);
    press(third.ui.black_mask);
    // The first panel must come back with its old contents, not just become visible.
    expect([first.isShow(), textsOf(first.ui.view_common)[0]]).toEqual([true, '矿石']);
  });

  it('return to the first one when the item is unknown', async () => {
    const first = await open(({ items }) => items(5));
    await open(({ items }) => items(404));
    expect([first.isShow(), textsOf(first.ui.view_common)[0]]).toEqual([true, '矿石']);
  });

  it('close together', async () => {
    const panels = [await open(({ items }) => items(5)), await open(({ items }) => items(7))];
    // Without an argument the call closes the whole stack, including the hidden first panel.
    m.tip_m.hideDetail();
    expect(panels.map((panel) => panel.isShow())).toEqual([false, false]);
    const next = await open(({ items }) => items(5));
    // Naming a panel and passing `true` must leave both closed as well.
    m.tip_m.hideDetail(next, true);
    expect(panels.map((panel) => panel.isShow())).toEqual([false, false]);
  });
});

describe('a tip that loads slowly', () => {
  it('opens one panel after several taps, with the last item', async () => {
    const finish: (() => void)[] = [];
    // Each load is held back until the test calls its callback, so both taps happen while nothing
    // has loaded yet.
    override({ resMgr: { loadWithShowV2: (_, complete) => void finish.push(() => runCallback(complete)) } });
    for (const id of [7, 5]) void m.tip_m.showDetail().then(({ items }) => items(id));
    for (const complete of finish) complete();
    await new Promise(setImmediate);
    pass(40);
    const panels = m.gLayerMgr.getLayerByType(LayerType.TipsUILayer)!.children;
    // One inner list means one panel, and its name is that of item 5, the last one tapped.
    expect(panels.map((panel) => textsOf(panel.findDeep('_name')!))).toEqual([['矿石']]);
  });

  it('adds nothing to the next tip', async () => {
    override({ bag_m: { getStackById: () => ({ refine_attr: [], high_arr: [] }) as never } });
    client.line.stubReply(EquipMsg.CS_GET_PET_OVERTIME, { is_activity: 1, time: 60 });
    // From here the reply is held back, so the builder is still waiting when its tip is closed.
    client.line.hold();
    // Not awaited, because this fill can't finish before the reply is released.
    void open(({ bag }) => bag(10, 1));
    await new Promise(setImmediate);
    m.tip_m.hideDetail();
    const next = await open(({ items }) => items(5));
    const before = textsOf(next.ui.view_common);
    // Proves that the request is really pending. Without it the test would also pass if nothing
    // had been asked.
    expect(client.line.sent).toHaveLength(1);
    await client.line.release();
    pass(40);
    // The late reply belongs to the closed tip and must leave the new one's texts unchanged.
    expect(textsOf(next.ui.view_common)).toEqual(before);
  });
});

describe('the panel', () => {
  it('is at most 860 high, and scrolls longer contents', async () => {
    const panel = (await m.tip_m.detailPanel())!;
    // Sixty lines are meant to be too tall for the limit, so the rest has to be reached by
    // scrolling.
    const lines = Array.from({ length: 60 }, String);
    panel.compsQueue(panel.comp_HeadBox(5));
    panel.clipQueue(panel.comp_TextBox('', lines));
    void panel.buildView();
    pass(40);
    const { view_common, comp_clip } = panel.ui;
    expect(view_common.height).toBeLessThanOrEqual(860);
    expect(comp_clip.vScrollBar?.max).toBeGreaterThan(0);
  });

  it('keeps the count between one and the maximum', async () => {
    const { ui, outParam } = await open(({ shop }) => shop(1, 1, 3));
    const count = (button: DisplayNode, times: number): number => {
      for (let i = 0; i < times; i++) press(button);
      return outParam.count;
    };
    // The array is evaluated from left to right, and each entry goes on from the last count: minus
    // at 1 stays 1, five times plus stops at the maximum 3, and minus gives 2.
    expect([count(ui.btn_minus, 1), count(ui.btn_plus, 5), count(ui.btn_minus, 1)]).toEqual([1, 3, 2]);
    // The price follows the count: 2 pieces at 30 each.
    expect(textsOf(ui.view_common)).toContain('价格： 60');
  });

  it('puts later buttons before the earlier ones, none twice, and passes them the chosen hero and count', async () => {
    const panel = await open(({ items }) => items(5));
    const use = vi.fn();
    // The item's own tip already has a button for its sources, so the second entry repeats a label
    // while the first is new.
    panel.comp_BtnArray([
      ['使用', use],
      ['获取途径', () => {}],
    ]);
    pass(40);
    const cells = panel.ui.comp_list_btn.cells;
    expect(cells.map((cell) => (cell.getChildByName('btn') as Button).label)).toEqual(['使用', '获取途径']);
    press(cells[0]!);
    // Nothing was chosen, so the hero is 0 and the count is 1.
    expect(use).toHaveBeenCalledWith({ roleid: 0, count: 1 });
  });

  it('keeps the second tap of a double tap from what lies below a button that closes it', async () => {
    const panel = await open(({ items }) => items(5));
    panel.comp_BtnArray([['使用', () => m.tip_m.hideDetail(panel)]]);
    pass(400);
    // Taken while the panel is still open, since the same point is tested again after it has
    // closed.
    const { x, y } = panel.ui.comp_list_btn.cells[0]!.localToGlobal({ x: 20, y: 20 });
    // Under the panel, but above the rest of the stage.
    const below = set(new Box(), { width: stage.width, height: stage.height, mouseEnabled: true });
    // Index 0 puts the box behind the panel, where it would receive whatever the panel lets
    // through.
    panel.ui.parent!.addChildAt(below, 0);
    stage.pointer.press(x, y);
    stage.pointer.release(x, y);
    // Right after the tap the panel is gone, yet the point must not reach the box.
    expect([panel.isShow(), hitTest(stage, x, y) === below]).toEqual([false, false]);
    pass(400);
    // The block is temporary: once 400 more has passed, the box can be hit again.
    expect(hitTest(stage, x, y)).toBe(below);
    // The box covers the whole stage and would catch later presses if it stayed.
    below.destroy();
  });
});

it('gives a tester twice as many items with each tap, and starts again after a normal tip', async () => {
  const SendGMOrderProto = vi.fn().mockResolvedValue({ res: { result: 1, param: [] } });
  let isTester = true;
  override({ gm_m: { GetState: () => isTester }, YMain: { SendGMOrderProto } });
  for (let i = 0; i < 8; i++) await (await m.tip_m.showDetail()).items(5);
  // Six taps double the number from 1 to 32. The seventh drops to 6, and the eighth stays there.
  expect(SendGMOrderProto.mock.calls.map(([{ num }]) => num)).toEqual([1, 2, 4, 8, 16, 32, 6, 6]);
  isTester = false;
  await open(({ items }) => items(5));
  isTester = true;
  await (await m.tip_m.showDetail()).items(5);
  // Without the normal tip in between, this tap would have continued the series; 1 shows that it
  // started again.
  expect(SendGMOrderProto.mock.lastCall![0].num).toBe(1);
});
