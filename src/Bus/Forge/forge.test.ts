/*
 * Tests the rules of strengthening on a small set of table rows. The first test goes through a
 * real sequence of requests with a test client: wearing a helmet, raising its slot to the highest
 * level, and wearing it again. The others call single functions for the cost and level check, the
 * sum of bonuses and the choice of the next slot. They all share the rows below and a client
 * opened anew for each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { FixtureRows } from '#src/config/fixture';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import { type Client, openClient } from '#src/game/testClient';
import { EquipMsg } from '#src/proto';
import type { ForgeSlotCell } from './ForgeSlotCell';
import { nextPart } from './nextSlot';
import { sumOfAdditions } from './sumOfAdditions';

const [HELMET, MECHA, NANO] = [100101, 110107, 200102];
const [ATTACK, LUCK] = [11009, 12015];

/**
 * Three rows form one chain of levels for parts 2 and 3. Row 1002 has no cost and no successor, so
 * it is the highest level. Its bonuses are listed in another order than those of 1001, so a sum
 * has to go by attribute and not by place.
 */
const rows: FixtureRows = {
  cfg_general: [
    { id: 1, value: 40 },
    {
      id: 66,
      value2: [
        [6, 12],
        [2, 3],
      ],
    },
  ],
  cfg_item: [
    { id: HELMET, type: 2 },
    { id: MECHA, type: 2 },
    { id: NANO, overlay_num: 999 },
  ],
  cfg_itemequip: [
    { id: HELMET, name: '头盔', rare: 1, parts: 2, base_attribute: [] },
    { id: MECHA, name: '机甲', rare: 1, parts: 7, base_attribute: [] },
  ],
  cfg_itemequipstrengthen: [
    { id: 1000, lv: 0, parts: [2, 3], attribute: [[ATTACK, 0]], item: [[NANO, 8]], level_limit: 1 },
    {
      id: 1001,
      lv: 1,
      parts: [2, 3],
      attribute: [[ATTACK, 5]],
      item: [[NANO, 8]],
      level_limit: 1,
      addition: [
        [ATTACK, 1],
        [LUCK, 2],
      ],
    },
    {
      id: 1002,
      lv: 2,
      parts: [2, 3],
      attribute: [[ATTACK, 9]],
      addition: [
        [LUCK, 3],
        [ATTACK, 1],
      ],
    },
  ],
};

const getWay = vi.fn();

let client: Client;

beforeEach(async () => {
  // `mockClear` returns the mock itself, so the calls of earlier tests are dropped while it is
  // passed on.
  client = await openClient(rows, { common_popUp_m: { showCommonGetWay: getWay.mockClear() } });
});

test('a slot can be strengthened while the materials last, and keeps its level when the piece is taken off', async () => {
  await vi.waitFor(() => expect(m.bag_m.getNumByTabId(NANO)).toBe(20));
  const hid = m.role_m.getAllHeroids()[0]!;
  // The piece is looked up in the bag at each call, so the helper also works after the helmet has
  // been taken off.
  const wear = () =>
    new Promise<void>((done) =>
      m.netMgr.request(EquipMsg.WearEquipProto, { hid, eid: m.bag_m.getBagItemByItemId(HELMET)!.id }, () => done()),
    );
  await wear();

  const { forge, forge_m } = m;
  const tabs = vi.spyOn(m.common_tab, 'registETabBtn');
  m.gEventMgr.event(FUNC_OPEN_EVENT_KEY, { view_id: 390204 });
  expect(tabs, 'of another page').not.toHaveBeenCalled();
  await client.gm('open_function 382001');
  m.gEventMgr.event(FUNC_OPEN_EVENT_KEY, { view_id: 392001 });
  await vi.waitFor(() => expect(forge.displayRedDot()).toBe(true));
  // The hero with the helmet has a red dot, the unknown id 999 has none, and the button of the
  // main screen counts 1.
  expect([forge.displayRedDot(hid), forge.displayRedDot(999), forge_m.getActiveNum()]).toEqual([true, false, 1]);

  const strengthen = () => forge.send_StrongSlot(hid, 2);
  const helmet = m.st.getEquipItem(HELMET);
  // The elements are evaluated from left to right, so the first is the level before the request
  // and the second the level after it.
  expect([forge.getStrongId(hid, helmet), (await strengthen())?.strong_id]).toEqual([1000, 1001]);
  // One step costs 8 of the 20 materials, which leaves 12.
  await vi.waitFor(() => expect(m.bag_m.getNumByTabId(NANO)).toBe(12));
  expect([forge.getStrongId(hid, helmet), (await strengthen())?.strong_id]).toEqual([1001, 1002]);
  expect(forge.displayRedDot(), 'the highest level').toBe(false);

  // At the highest level an attempt brings no reply.
  expect(await strengthen()).toBeUndefined();
  expect([client.showTip.mock.calls.length, getWay.mock.calls]).toEqual([1, [[[390905, 390902, 392701]]]]);

  await new Promise<void>((done) => m.netMgr.request(EquipMsg.UnWearEquipProto, { hid, pos: 2 }, () => done()));
  await wear();
  await forge.send_EquipList(hid);
  // The level belongs to the slot: the helmet was taken off and put on again, and the slot is
  // still at 1002.
  expect(forge.getStrongId(hid, helmet)).toBe(1002);
});

// The columns are the hero's level, the row of the slot, the number of materials held and the
// expected answer. Row 1000 asks for level 1 and 8 materials, so 7 are too few, while at row 1002
// even 99 do not help.
test.each([
  ['enough of both', 5, 1000, 8, true],
  ['too few materials', 5, 1000, 7, false],
  ['the level is too low', 0, 1000, 8, false],
  ['the highest level is reached', 5, 1002, 99, false],
])('a slot can be strengthened with the level and the materials: %s', (_, level, strongId, held, isPossible) => {
  vi.spyOn(m.bag_m, 'getBagNumByItemId').mockReturnValue(held);
  expect(m.forge.soltIsCanForge(level, strongId)).toBe(isPossible);
});

test('the bonuses of several slots are summed up by attribute', () => {
  expect(sumOfAdditions([1000, 1001, 1002])).toEqual([
    [ATTACK, 2],
    [LUCK, 5],
  ]);
});

// Group 0 is parts 6 and 12, group 1 is parts 2 and 3, and the records map parts to rows. In the
// first case part 12 at level 1 beats part 6 at level 2, and part 2 at level 0 is passed over
// because it is in another group.
test.each([
  ['the lowest of the current group', 0, { 6: 1002, 12: 1001, 2: 1000 }, 12],
  ['the first of equal ones', 1, { 2: 1001, 3: 1001 }, 2],
  ['one of another group if the current one is empty', 0, { 3: 1001 }, 3],
  ['none without equipment', 0, {}, undefined],
])('the next slot to strengthen is %s', (_, group, levels: Readonly<Record<number, number>>, part) => {
  // Holds just the two fields that `nextPart` reads. A part missing from the record gets item 0
  // and counts as empty.
  const cellOf = (one: number) => ({ itemId: levels[one] ? 1 : 0, strongId: levels[one] ?? 0 }) as ForgeSlotCell;
  expect(nextPart(cellOf, group, () => true)).toBe(part);
});
