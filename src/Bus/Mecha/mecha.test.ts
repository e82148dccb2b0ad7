/*
 * Plays one mecha through its whole course against the test client: worn, refined twice up to its
 * limits, refused a third time, taken off and worn again. The hero's health is asked for along the
 * way to show what each step adds. The steps build on one another's state, so their order has to
 * stay.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { FixtureRows } from '#src/config/fixture';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient } from '#src/game/testClient';
import { HeroMsg } from '#src/proto';

/** Starter items. The first one serves as a mecha here. */
const [MECHA, CORE] = [110101, 200561];
const [HP, ATTACK, SKILL] = [11001, 11009, 17001];

/**
 * Both ends of each refine range are equal, which makes the rolls predictable. Health goes 10,
 * then 20, right at its limit; attack goes 3, then 5, because 6 would pass the limit of 5.
 */
const rows: FixtureRows = {
  cfg_general: [
    { id: 1, value: 9 },
    { id: 2, value: 9 },
  ],
  cfg_item: [
    { id: MECHA, type: 2, sort: [3, 1] },
    { id: CORE, type: 4, overlay_num: 999 },
  ],
  cfg_itemequip: [{ id: MECHA, parts: 7, rare: 1, base_attribute: [[HP, 40]] }],
  cfg_itemequiprefine: [
    {
      equip_id: MECHA,
      refine: [
        [HP, 10, 10],
        [ATTACK, 3, 3],
      ],
      refine_limit: [
        [HP, 20],
        [ATTACK, 5],
      ],
      item: [[CORE, 25]],
      activation: [[100, SKILL]],
    },
  ],
};

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
});

async function enter(): Promise<number> {
  // The mecha has to be in the bag before the hero is chosen and the feature opened.
  await vi.waitFor(() => expect(m.bag_m.getNumByTabId(MECHA)).toBe(1));
  const { h_id, role_id } = m.role_m.getRoleByIndex(0)!;
  m.equip_m.setCurShowHeroId(h_id, role_id);
  m.mecha.onFuncOpen();
  return Number(h_id);
}

const health = async () => {
  const { hero_att_list } = await ask(HeroMsg.RolesAttrValuesProto, { id: 1 });
  return hero_att_list[0]!.att_list.find(({ att_id }) => att_id === HP)!.att_value;
};

test('a mecha can be worn and refined until it is perfect and unlocks its skill', async () => {
  const hid = await enter();
  const { mecha, equip_m, bag_m } = m;
  await vi.waitFor(() => expect(mecha.showMechaDot(), 'for a hero without one').toBe(true));
  expect(mecha.isNowCanUp()).toBe(false);

  const bare = await health();
  equip_m.wear(mecha.getAvailableMecha()[0]!, hid);
  await vi.waitFor(() => expect(mecha.getMeChaMap().get(hid)?.item_id).toBe(MECHA));
  const { id } = mecha.getMeChaMap().get(hid)!;
  // The 40 is the base attribute alone. The available list is empty because the single mecha is
  // now worn.
  expect([(await health()) - bare, mecha.isNowCanUp(), mecha.getAvailableMecha()]).toEqual([40, true, []]);

  await mecha.model.requestRefine(id);
  const refined = () =>
    mecha
      .getMeChaMap()
      .get(hid)!
      .refine_attr.map(({ attr_id, attr_val }) => [attr_id, attr_val]);
  expect(refined()).toEqual([
    [HP, 10],
    [ATTACK, 3],
  ]);
  // Health gains 40 + 10 = 50. One refinement costs 25 cores, which leaves 35, and the second
  // leaves 10.
  expect([(await health()) - bare, bag_m.getNumByTabId(CORE), mecha.checkHasMechaByHid(hid)]).toEqual([50, 35, true]);

  await mecha.model.requestRefine(id);
  expect(refined(), 'no more than the limits').toEqual([
    [HP, 20],
    [ATTACK, 5],
  ]);
  expect(mecha.getMeChaMap().get(hid)!.skill_list).toEqual([SKILL]);
  await vi.waitFor(() => expect(mecha.showMechaDot()).toBe(false));

  client.showTip.mockClear();
  await mecha.model.requestRefine(id);
  expect([bag_m.getNumByTabId(CORE), refined()[0]], 'nothing is paid for a perfect one').toEqual([10, [HP, 20]]);

  equip_m.unWear(7, hid);
  await vi.waitFor(() => expect(mecha.showMechaDot()).toBe(true));
  // Taking the mecha off removes the base value and the refined 20 together; wearing it again
  // below shows that the 20 stayed with the item.
  expect(await health(), 'it takes its refinement along').toBe(bare);
  equip_m.wear(mecha.getAvailableMecha()[0]!, hid);
  await vi.waitFor(() => expect(refined()[0]).toEqual([HP, 20]));
});
