/*
 * Opens the fashion page, the popup and the wardrobe on a client with small tables, presses their
 * nodes, and checks what is shown and which requests would be sent. The hero's outfits come from
 * spies on the fashion model and the bag counts from an override, so no test has to earn anything
 * first. The 3D component is replaced as well; only the path given to `showModel` is looked at.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { NodeEvent } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import type { Pair } from '#src/config/rows/Row';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { FashionPopup } from './FashionPopup';
import { FashionView } from './FashionView';
import { FashionPopupType } from './fashionConst';
import { WardrobeView } from './WardrobeView';

/**
 * `HERO` is the id of the player's own hero, `CLASS` its `cfg_hero` row. Dyes list their models by
 * the latter.
 */
const [HERO, CLASS, PATTERN, ATTACK] = [70, 2, 50, 9];
const showModel = vi.spyOn(UID3ModelShowComp.prototype, 'showModel').mockReturnValue();
// Keeps the component's own life cycle from running.
for (const method of ['onAwake', 'onEnable', 'show', 'hide'] as const) {
  vi.spyOn(UID3ModelShowComp.prototype, method).mockReturnValue();
}
/**
 * Records the prompt instead of showing it, so that a test can call the confirm button itself.
 */
const showTipsDialog = vi.fn();

/** 101 has one skill up to its highest level, 103 has none. */
const fashions = [101, 102, 103];
const attributes: readonly Pair[] = [[ATTACK, 10]];

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  client = await openClient({
    cfg_item: [{ id: PATTERN, name: 'pattern', rare: 2 }],
    cfg_attribute: [{ id: ATTACK, display_name: 'attack', display_rule: 1 }],
    cfg_language: [
      { id: 54014, zh: 'attack' },
      { id: 54013, zh: 'Lv.{0}' },
      { id: 54005, zh: 'not yours' },
      { id: 54017, zh: 'pay {0}?' },
    ],
    cfg_hero: [{ id: CLASS, model_id: 1 }],
    cfg_mode: [1, 2, 3].map((id) => ({ id, url: `${id}.lh` })),
    cfg_skillV2: [{ id: 7, icon: 'seven' }],
    cfg_fashion: fashions.map((id) => ({ id, name: `f${id}`, icon: '', activation_cost: [[PATTERN, 1]] })),
    cfg_fashionUpgrade: [
      { id: 101001, upgrade_cost: [[PATTERN, 1]], skill: [[7, 1]], attributes },
      { id: 101002, skill: [[7, 2]], attributes },
      { id: 102001, skill: [[7, 1]] },
      { id: 103001, upgrade_cost: [[PATTERN, 1]], attributes },
      { id: 103002, attributes },
    ],
    cfg_color: [1, 2].map((n) => ({
      color_id: 10100 + n,
      fasion_id: 101,
      name: `dye ${n}`,
      attributes,
      cost: [[PATTERN, 1]],
      model: [[CLASS, n + 1]],
    })),
  });
  m.role_m.rolesMapInit({
    hero_list: [{ id: HERO, hero_id: CLASS, index_id: 1, grade: 1, hero_name: '' }],
    military_lv: 1,
  });
  // Every item is reported as held once, which is enough for each cost in these tables.
  override({ bag_m: { getNumByTabId: () => 1, getBagNumByItemId: () => 1 }, common_tips: { showTipsDialog } });
  const owned = (fid: number) => ({ fid, lvl: 1, use_dye: 0, dye_ids: [] as number[] });
  // Fashion 103 is listed before the worn 101, so the page has to sort them to put 101 first.
  const record = {
    hid: HERO,
    use_fid: 101,
    fashion_msg: [owned(103), { ...owned(101), use_dye: 10101, dye_ids: [10101] }],
  };
  vi.spyOn(m.fashion_m.model, 'fashionIems', 'get').mockReturnValue([record]);
  vi.spyOn(m.fashion_m.model, 'getFashion').mockReturnValue(record.fashion_msg[1]);
});

/**
 * Returns the nodes only after the client has settled, as the tests read cells right away.
 */
const openPage = async () => {
  const view = (await m.uiMgr.showUI(FashionView))!;
  await client.idle();
  pass(40);
  return view.ui;
};

test('the model shows the worn fashion first, then the tapped one', async () => {
  const { childBoxList, list_color, lab_level, r_attack, saveBtn, activeBtn, btn_upgrade } = await openPage();
  // The outfit's name is the last text in its cell.
  const names = [0, 1, 2].map((index) => textsOf(childBoxList.getCell(index)!).at(-1));
  // Worn, then owned, then not owned, although the table order is 101, 102, 103.
  expect(names, 'what the hero has comes first').toEqual(['f101', 'f103', 'f102']);
  // The worn dye 10101 maps the hero's class to model 2. Attack is the 10 of level 1; the dye's
  // own 10 is not part of it.
  expect([showModel.mock.lastCall?.[0], lab_level.text, r_attack.text]).toEqual(['d3Res/d3Models/2.lh', 'Lv.1', '10']);

  press(list_color.getCell(1)!);
  // The second dye maps the class to model 3 and becomes the chosen one even though it is not
  // unlocked.
  expect([showModel.mock.lastCall?.[0], m.fashion_m.curColorId]).toEqual(['d3Res/d3Models/3.lh', 10102]);
  expect(m.fashion_m.popupType, 'it is locked').toBe(FashionPopupType.color);

  // The third cell is 102, which the hero lacks: it can be activated but not saved, and counts as
  // level 0.
  press(childBoxList.getCell(2)!);
  expect([saveBtn.visible, activeBtn.visible, lab_level.text, r_attack.text]).toEqual([false, true, 'Lv.0', '0']);
  press(btn_upgrade);
  expect(client.showTip).toHaveBeenCalledWith('not yours', 26, true);
});

test('the popup is higher if there are skills, and each of its windows has a close button', async () => {
  await openPage();
  // Chosen before the popup is shown, since it decides which panel appears.
  m.fashion_m.popupType = FashionPopupType.upgrade;
  const view = (await m.uiMgr.showUI(FashionPopup))!;
  const { panel_upgrade } = view.ui;
  const window = panel_upgrade.findDeep('contentBg')!;
  expect([window.height, panel_upgrade.findDeep('_list_cur_attr')!.y]).toEqual([858, 383]);
  // Fashion 101 is at level 1 of 2, so it is not full yet.
  expect(panel_upgrade.findDeep('_label_full')!.visible).toBe(false);
  // Switches to the fashion without skills and redraws the open popup in place. The window is then
  // 100 lower.
  m.fashion_m.curFid = 103;
  view.onUpdateUI();
  expect([window.height, panel_upgrade.findDeep('_curSkill')!.visible]).toEqual([758, false]);

  const upgrade = vi.spyOn(m.fashion_m.model, 'reqUpgradeFashion').mockResolvedValue(true);
  const button = panel_upgrade.findDeep('_btn_upgrade')!;
  // The button reacts to the press itself, so no release is sent.
  button.event(NodeEvent.DOWN, { kind: NodeEvent.DOWN });
  expect(upgrade).toHaveBeenCalledWith(HERO, 103);
  // Without a next cost the fashion counts as fully upgraded, so the second press must not send
  // another request.
  vi.spyOn(m.fashion_m.fashions, 'upgradeCost').mockReturnValue(undefined);
  button.event(NodeEvent.DOWN, { kind: NodeEvent.DOWN });
  expect(upgrade, 'it is at its top level').toHaveBeenCalledOnce();

  // Reuses the same popup for every type, so each round also checks that it can be opened again
  // after closing.
  for (const type of Object.values(FashionPopupType)) {
    m.fashion_m.popupType = type;
    await m.uiMgr.showUI(FashionPopup);
    // The panels are siblings, and the visible one belongs to the type just set.
    const panel = view.ui.getChildByName('main_box')!.children.find(({ visible }) => visible)!;
    press(panel.findDeep('contentBg')!.children.find(({ name }) => name.endsWith('closeBtn'))!);
    expect(view.isShow(), `panel ${type}`).toBe(false);
  }
});

test('the wardrobe asks for confirmation before it spends materials', async () => {
  // Answers false without contacting the server; only the arguments matter here.
  const activate = vi.spyOn(m.fashion_m.model, 'reqActiveFashion').mockResolvedValue(false);
  const { childBoxList } = (await m.uiMgr.showUI(WardrobeView))!.ui;
  await client.idle();
  pass(40);
  // The wardrobe keeps table order, so the second cell is 102, which is not owned.
  press(childBoxList.getCell(1)!);
  const [{ content, sureBtn }] = showTipsDialog.mock.lastCall!;
  // The prompt names the price, and nothing has been requested so far.
  expect([content, activate.mock.calls]).toEqual([expect.stringContaining('【pattern】*1'), []]);
  sureBtn.cb();
  expect(activate).toHaveBeenCalledWith(HERO, 102);
});
