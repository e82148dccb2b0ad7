/*
 * Checks the texts and visibility of the equipment screens against small hand-written tables, with
 * server calls replaced by fixed replies. Before each test a client is opened and two heroes are
 * created, the first wearing a pet and a gun. Tests then change the shared `petTime` or `isOpen`,
 * choose a hero or tap a slot, and read the view. The order matters in setup: the client must
 * exist before its modules can be overridden.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { set } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import type { DetailButton } from '#src/Bus/Tip/detailTypes';
import { UIModelShowScene } from '#src/d3/display/UIModelShowScene';
import { openClient, override, pass, press, textsOf } from '#src/game/testClient';
import type { Id } from '#src/proto';
import { frame } from '#src/ui/testUi';
import { BuffMenuView } from './BuffMenuView';
import { EquipUIView } from './EquipUIView';
import { SelEquipUIView } from './SelEquipUIView';
import { SuperMasterUIView } from './SuperMasterUIView';

// The 3D parts are replaced by empty functions, so the page opens without loading or drawing
// models.
vi.spyOn(UIModelShowScene.prototype, 'init').mockReturnValue();
vi.spyOn(UID3ModelShowComp.prototype, 'showModel').mockReturnValue();

/**
 * Each number serves as item id, slot id and position at once, which keeps the tables and worn
 * pieces short.
 */
const [PET, GUN] = [1, 6];
const isOpen = vi.fn(() => true);
const choose = (hid: Id) => m.common_tab.selectRoleByHid(hid);
/**
 * Holds the button list that the faked popup received last; labelsOf reads it after a tap.
 */
let buttons: readonly DetailButton[] = [];
/** The server's reply about a pet's remaining time. */
let petTime = { is_activity: 0, time: 0 };

const worn = (item_id: number) => ({
  id: 100 + item_id,
  item_id,
  pos: item_id,
  score: 10,
  strg_num: 0,
  att_list: [],
  refine_attr: [],
  skill_list: [],
});

beforeEach(async () => {
  // The row index of `cfg_itemequiphigh` is the number of superior attributes: 1 to 3 give level
  // 1, and 4 to 6 give level 2.
  await openClient({
    cfg_item: [PET, GUN].map((id) => ({ id, type: 2, src: `${id}.png`, activation_time: 1 })),
    cfg_itemequip: [PET, GUN].map((id) => ({ id, parts: id })),
    cfg_itemequiphigh: [0, 1, 1, 1, 2, 2, 2].map((lvl, count) => ({ count, lvl, attribute_high: [[5, lvl]] })),
    cfg_attribute: [{ id: 5, display_name: '攻击', display_rule: 1 }],
    cfg_uiview: [{ id: 390201, name: '野外' }],
    cfg_general: [{ id: 52, value2: [[390201]] }],
  });
  const panel = {
    comp_BtnArray(list: readonly DetailButton[]) {
      buttons = list;
    },
  };
  // The bag is always empty here, so choosing a piece leads to the links for obtaining one.
  override({ YMain: { get_is_open: isOpen }, bag_m: { getBagEquipsByPart: () => [] } });
  vi.spyOn(m.tip_m, 'showDetail').mockResolvedValue({ equip: async () => panel } as never);
  const { equip_m, role_m } = m;
  role_m.rolesMapInit({
    hero_list: ['安安', '贝贝'].map((hero_name, i) => ({
      id: 7 + i,
      hero_id: 1,
      index_id: 1 + i,
      grade: 1,
      hero_name,
    })),
    military_lv: 1,
  });
  // Only hero 7 gets pieces and a power; hero 8 is left without, and the page shows his power as
  // 0.
  Object.assign(role_m.getRoleById(7)!, { equips: [worn(PET), worn(GUN)], h_power: 1234 });
  vi.spyOn(equip_m, 'getEquipUIData').mockResolvedValue(true);
  // Reads `petTime` at each call, so a test changes the reply by assigning a new value.
  vi.spyOn(equip_m.model, 'getEquipsPetProto').mockImplementation(async () => petTime as never);
});

async function openPage() {
  const view = (await m.uiMgr.showUI(EquipUIView))!;
  // Lets pending promises finish before the client's time moves on by 700 ms.
  await new Promise(setImmediate);
  pass(700);
  return view;
}

/** Taps a slot and returns the labels of the buttons beside the worn piece. */
async function labelsOf(view: EquipUIView, place: number): Promise<string[]> {
  // Slots count from 1 and cells from 0, so the gun in slot 6 is cell 5.
  press(view.ui.left_list.getCell(place - 1)!);
  await new Promise(setImmediate);
  return buttons.map(([label]) => label);
}

test('the page shows the chosen hero, and any but the first can be renamed', async () => {
  const view = await openPage();
  const { hero_name, hero_power, btn_rename, left_box } = view.ui;
  expect([hero_name.text, hero_power.text, btn_rename.visible, left_box.x]).toEqual(['安安', '1234', false, 16]);
  choose(8);
  await new Promise(setImmediate);
  expect([hero_name.text, hero_power.text, btn_rename.visible]).toEqual(['贝贝', '0', true]);
});

test('the buttons of a piece depend on its slot, its expiry and the unlocked functions', async () => {
  const view = await openPage();
  expect(await labelsOf(view, GUN)).toEqual(['替换', '锻造', '卸下']);
  // With functions locked, 锻造 disappears while replacing and taking off remain.
  isOpen.mockReturnValue(false);
  expect(await labelsOf(view, GUN)).toEqual(['替换', '卸下']);
  expect(await labelsOf(view, PET)).toEqual(['替换', '卸下']);
  // It expires while the page is open.
  petTime = { is_activity: 1, time: 0 };
  // `is_activity` 1 with no time left means expired, which turns 替换 into 续费 for the same slot.
  expect(await labelsOf(view, PET)).toEqual(['续费', '卸下']);
});

test('a slot without a piece in the bag shows where to get one', async () => {
  m.equip_m.setEquipPart(GUN);
  const view = (await m.uiMgr.showUI(SelEquipUIView))!;
  await new Promise(setImmediate);
  pass(40);
  // The gun is neither pet, mecha nor armour, so its links come from `cfg_general` row 52, whose
  // view 390201 is named 野外.
  expect([view.ui.list_panel.visible, textsOf(view.ui.html_box)]).toEqual([false, ['野外']]);
});

test('the timer of a buff keeps running while another hero is shown', async () => {
  const { model } = m.equip_m;
  // The times are written straight into the model's map while the reply stays empty, so the view
  // has to take them from the map.
  vi.spyOn(model, 'getBuffsList').mockImplementation(async () => {
    for (const [hid, left_time] of [
      [7, 100],
      [8, 200],
    ] as const) {
      model.mBuffActiveMap.set(hid, [{ buff_id: GUN, left_time, flag: true }]);
    }
    return { buff_list: [] } as never;
  });
  const view = (await m.uiMgr.showUI(BuffMenuView))!;
  await new Promise(setImmediate);
  const left = () => textsOf(view.ui.buffList).find((text) => /^\d\d:/.test(text));
  pass(3000);
  // 100 seconds less 3 leave 97, shown as 00:01:37.
  expect(left()).toBe('00:01:37');
  choose(8);
  pass(40);
  // Hero 8 was not shown during those 3 seconds, yet his 200 have become 197. The extra 40 ms do
  // not make up another second.
  expect(left()).toBe('00:03:17');
  // The first frame after a look at another app.
  frame(60_000);
  // One frame of 60 seconds must take off the full minute: 197 less 60 is 137, or 00:02:17.
  expect(left()).toBe('00:02:17');
});

// The rows cover no level yet, a level with a next one, and the highest level. With 2 attributes,
// level 1 needs 1 and level 2 needs 4, hence (2/1) and (2/4).
test.each([
  [0, ['极品大师', '极品大师1级', '(0/1)']],
  [2, ['极品大师1级', '极品大师1级', '（当前）', '(2/1)', '极品大师2级', '(2/4)']],
  [5, ['极品大师2级', '极品大师2级', '（已满级）', '(5/4)']],
])('the page for %s superior attributes shows %j', async (superNum, texts) => {
  set(m.role_m.getRoleById(7)!, { superNum });
  m.role_m.setCurShowRoleId(7, 1);
  const view = (await m.uiMgr.showUI(SuperMasterUIView))!;
  // Keeps headings, flags and counters by their wording or brackets, and drops attribute lines and
  // texts of several lines.
  const shown = textsOf(view.ui).filter((text) => /极品大师\d?|（|\(/.test(text) && !text.includes('\n'));
  expect(shown.filter((text) => text !== '')).toEqual(texts);
});
