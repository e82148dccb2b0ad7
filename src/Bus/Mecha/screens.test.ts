/*
 * Opens the real mecha page over replaced neighbours and checks its texts, colours and button.
 * Worn equipment and bag contents come from the variables `equips` and `bag`, which a test sets
 * before calling open(). Refine requests, the equipment selection and the composing page are
 * mocks, so the tests check which calls a click causes.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import { ComposeType, composeViewIds } from '#src/Bus/Compose/ComposeConst';
import { ViewIdConst } from '#src/config/viewIds';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import type { Pt_EquipList } from '#src/proto';
import { MechaMainView } from './MechaMainView';
import { OuterMechaView } from './OuterMechaView';

const COMPOSING = composeViewIds[ComposeType.WING]!;
const [MECHA, CORE, HP, ATTACK, SKILL] = [5, 50, 1, 2, 9];
// Stubs the model component for the whole file, so no 3D model is needed. clearAllMocks in
// beforeEach wipes recorded calls but keeps these stubs.
for (const method of ['onAwake', 'onEnable', 'show', 'hide', 'showModel'] as const) {
  vi.spyOn(UID3ModelShowComp.prototype, method).mockReturnValue();
}
let client: Client;
/**
 * Read when the page asks for the hero's equipment, not when the override is made. beforeEach
 * resets `bag` but not this, so a test has to assign it.
 */
let equips: readonly Pt_EquipList[];
let bag: readonly number[];
const showComposeUIView = vi.fn();
const requestRefine = vi.fn();
const ShowSelEquip = vi.fn();

/**
 * A missing or zero value leaves its attribute out of refine_attr. The empty skill_list makes the
 * page fall back on the skills listed in the refine row.
 */
const worn = (hp?: number, attack?: number): Pt_EquipList => ({
  id: 1,
  item_id: MECHA,
  pos: 7,
  strg_num: 0,
  att_list: [],
  score: 0,
  own_score: 0,
  valid_time: 0,
  skill_list: [],
  refine_attr: [
    ...(hp ? [{ attr_id: HP, attr_val: hp }] : []),
    ...(attack ? [{ attr_id: ATTACK, attr_val: attack }] : []),
  ],
});

beforeEach(async () => {
  vi.clearAllMocks();
  bag = [];
  client = await openClient({
    cfg_item: [{ id: CORE, name: 'core' }],
    cfg_attribute: [HP, ATTACK].map((id) => ({ id, display_name: `a${id}`, display_rule: 1 })),
    cfg_itemequip: [
      {
        id: MECHA,
        name: 'giant',
        rare: 1,
        parts: 7,
        equip_lvl: 99,
        base_attribute: [
          [HP, 40],
          [ATTACK, 4],
        ],
      },
    ],
    cfg_itemequiprefine: [
      {
        equip_id: MECHA,
        refine: [
          [HP, 1, 9],
          [ATTACK, 1, 2],
        ],
        refine_limit: [
          [HP, 100],
          [ATTACK, 100],
        ],
        item: [[CORE, 2]],
        activation: [[100, SKILL]],
      },
    ],
    cfg_skillV2: [{ id: SKILL, skill_name: 'ram', desc: 'hurts' }],
  });
  await client.unlock(ViewIdConst.UI_EQUIP, ViewIdConst.UI_MECHA);
  const { h_id, role_id } = m.role_m.getRoleByIndex(0)!;
  m.equip_m.setCurShowHeroId(h_id, role_id);
  // Three of the material against a cost of 2 lets the refine button send its request.
  // showRoleListIn resolves at once so that the page's loading can go on to selectRoleByHid.
  override({
    role_m: { getRoleEquipById: () => equips },
    bag_m: { getNumByTabId: () => 3, getBagEquips: () => bag },
    equip_m: { getUpdatedNewEquipData: async () => {}, ShowSelEquip },
    compose_m: { showComposeUIView },
    common_tab: { selectRoleByHid: vi.fn(), showRoleListIn: async () => {} },
  });
  vi.spyOn(m.mecha.model, 'requestRefine').mockImplementation(requestRefine);
});

async function open() {
  const view = (await m.uiMgr.showUI(MechaMainView))!;
  // The page selects the hero near the end of its loading and draws the mecha again right after
  // that, so this call marks the point from which the texts can be read.
  await vi.waitFor(() => expect(m.common_tab.selectRoleByHid).toHaveBeenCalled());
  pass(60);
  return { view, texts: () => textsOf(view.ui.outerMechaView).join('|') };
}

// Both limits are 100, so the values are percentages. The rows stand at the edges of colour bands:
// 15 ends the first, 16 starts the second, 59 ends the third and 99 is the last before perfect.
// The last row mixes 100 and 50 into 75, where one attribute is perfect and the mecha is not.
test.each([
  [15, 15, '15%', '#2ce309'],
  [16, 16, '16%', '#4797F9'],
  [59, 59, '59%', '#7B68EE'],
  [99, 99, '99%', '#FFA500'],
  [100, 50, '75%', '#FFA500'],
])('attributes refined to %i and %i percent show the degree %s', async (hp, attack, degree, color) => {
  equips = [worn(hp, attack)];
  const { view, texts } = await open();
  expect(texts()).toContain(`精炼度:${degree}`);
  const slot = view.ui.outerMechaView.getComponent(OuterMechaView)!;
  const progress = slot.owner.findDeep('progress') as unknown;
  expect(JSON.stringify((progress as { readonly innerHTML: string }).innerHTML)).toContain(color);
  expect(texts().includes('已精炼至完美'), 'the one at its limit').toBe(hp === 100);
  press(view.ui.btn_purify);
  // The 1 is the mecha's id from worn(), not the hero's.
  expect(requestRefine).toHaveBeenCalledWith(1);
});

test("the late reply to one hero's refinement does not show on another hero's page", async () => {
  equips = [worn(15, 15)];
  const { texts } = await open();
  const reply = { res: { result: 1, param: [] }, refine_attr: worn(99, 99).refine_attr, skill_list: [] };
  // Id 2 is not the mecha on display, so the page drops the reply and stays at 15%. The same reply
  // for id 1 is drawn.
  m.mecha.onRefined(2, reply);
  expect(texts()).toContain('精炼度:15%');
  m.mecha.onRefined(1, reply);
  expect(texts()).toContain('精炼度:99%');
});

test('a perfect mecha leads to the composing page once that is open', async () => {
  equips = [worn(100, 100)];
  const { view, texts } = await open();
  // Base plus refined value: 40 + 100 = 140 and 4 + 100 = 104.
  expect(texts()).toContain('a1 +140|已精炼至完美|a2 +104|已精炼至完美');
  expect(view.ui.btn_purify.label).toBe('前往进阶');
  press(view.ui.btn_purify);
  // While composing is locked, the click gives a tip, opens nothing and leaves the page up.
  expect([showComposeUIView.mock.calls, client.tips(), view.isShow()]).toEqual([[], [expect.any(String)], true]);
  await client.unlock(COMPOSING);
  press(view.ui.btn_purify);
  expect([showComposeUIView.mock.calls, requestRefine.mock.calls]).toEqual([[[0, 0, ComposeType.WING]], []]);
});

test('a mecha in the bag has a red dot for a hero without one, even if he has to rise first', async () => {
  equips = [];
  bag = [3];
  // Gives the bag's instance 3 the mecha as its item, so its level 99 reaches the hint.
  override({ bag_m: { getBagItemById: () => ({ base_id: MECHA }) as never } });
  const { view, texts } = await open();
  expect(texts()).toContain('尚未穿戴机甲');
  expect(texts()).toContain('需要英雄99级');
  expect([m.mecha.showMechaDot(), view.ui.outerMechaView.findDeep('red')!.visible]).toEqual([true, true]);
  press(view.ui.outerMechaView.findDeep('add')!);
  // With no mecha worn, the add button goes straight to the selection, without the detail panel.
  expect(ShowSelEquip).toHaveBeenCalledWith(7, 2);
  // The button can still be pressed without a mecha, but no request may follow.
  press(view.ui.btn_purify);
  expect(requestRefine).not.toHaveBeenCalled();
});
