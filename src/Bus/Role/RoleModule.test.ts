/*
 * Exercises the hero module through m.role_m against a test client: team order, level conditions,
 * signals, attribute gains, worn equipment and the request flow. A new client with two small
 * config tables is opened before each test. Tests that need certain heroes set them with fill,
 * while the last one uses the role that the client already has. Server pushes are simulated with
 * client.push and awaited before their effects are checked.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Client, openClient, override } from '#src/game/testClient';
import { HeroMsg, type Pt_HeroMsg } from '#src/proto';

let client: Client;

beforeEach(async () => {
  client = await openClient({
    cfg_roleunlock: [{ id: 2, lvl_num: 0 }],
    cfg_heroCreate: [1, 2].map((id) => ({ id, type: 1, create_id: [[1], [2]] })),
  });
});

/**
 * The class defaults to the id, so a test names it only where it matters, such as when two heroes
 * share one.
 */
const hero = (id: number, index_id: number, hero_id = id, grade = 50): Pt_HeroMsg => ({
  id,
  hero_id,
  index_id,
  grade,
  hero_name: `${id}`,
});
const fill = (...hero_list: Pt_HeroMsg[]) => m.role_m.rolesMapInit({ hero_list, military_lv: 1 });

test('heroes are sorted by their position, and a new one is added at the end', () => {
  fill(hero(12, 3), hero(10, 2), hero(11, 1));
  // The new hero also has index_id 1, yet it goes last, because addRole appends without sorting.
  m.role_m.addRole({ res: { result: 1, param: [] }, hero_msg: hero(13, 1), military_lv: 1 });
  expect(m.role_m.getAllHeroids()).toEqual([11, 10, 12, 13]);
  expect(m.role_m.getRoleByIndex(0)?.h_id).toBe(11);
});

test('conditions on the number, levels and classes of the heroes are checked', () => {
  const { role_m } = m;
  fill();
  expect([role_m.tallestLevel, role_m.careerLimit(), role_m.careerLimit(1), m.YMain.plyLv]).toEqual([
    0,
    true,
    false,
    1,
  ]);
  fill(hero(1, 1, 7), hero(2, 2, 8), hero(3, 3, 7));
  // check wants levels above the given one: check(3, 50) needs three heroes at 51, while check(3,
  // 49) is met by three at 50. check(4, 0) fails on the number of heroes.
  expect([role_m.check(3, 50), role_m.lvLimit(50, 3), role_m.check(3, 49), role_m.check(4, 0)]).toEqual([
    false,
    true,
    true,
    false,
  ]);
  // Heroes 1 and 3 have class 7. The highest index is 2, as places count from 0, and the last id
  // is 3.
  expect([role_m.getMinIndexByRoleId(7), role_m.getMinIndexByRoleId(9), role_m.getHidByRoleId(7)]).toEqual([
    2,
    undefined,
    3,
  ]);
});

test('an empty team has no leader', () => {
  fill();
  m.YMain.resetHp();
  expect([m.role_m.getRoleByIndex(0), m.YMain.plyLv, m.YMain.hp_perc.size]).toEqual([undefined, 1, 0]);
});

test('only a higher level signals a level-up, and that of the leader is reported to the platform', () => {
  fill(hero(1, 1), hero(2, 2));
  override({ platform: { recordRole: vi.fn() } });
  const [rose, changed] = [vi.fn(), vi.fn()];
  m.role_m.onRoleUpGrade.add(rose);
  m.role_m.roleDataChange.add(changed);
  // The heroes start at 50. Level 49 raises nothing but still signals roleDataChange, so there are
  // 2 rises and 4 changes.
  for (const level of [49, 51]) for (const hid of [1, 2]) m.role_m.setRoleLv(hid, level);
  expect([rose.mock.calls, changed.mock.calls.length]).toEqual([[[1], [2]], 4]);
  // Both heroes rise, but only the one with index 0 is recorded.
  expect(m.platform.recordRole).toHaveBeenCalledOnce();
});

test('an attribute gain is the difference to the last value, and the first value is no gain', async () => {
  const pushHealth = (...values: number[]) => {
    const hero_att_list = values.map((att_value, i) => ({
      hid: i + 1,
      hero_id: 1,
      index_id: i + 1,
      att_list: [{ att_id: 11003, att_value }],
    }));
    return client.push(HeroMsg.RolesAttrValuesProto, { hero_att_list });
  };
  await pushHealth(9, 9);
  await pushHealth(10, 10);
  expect(client.addProperty).not.toHaveBeenCalled();
  override({ YMain: { isLoginEnd: true } });
  await pushHealth(5, 10);
  await pushHealth(7, 11);
  // The first push after isLoginEnd yields an empty list. Then 5 to 7 gives + 2 and 10 to 11 gives
  // + 1.
  expect(client.addProperty.mock.calls).toEqual([[[]], [['生命上限 + 2', '生命上限 + 1']]]);
});

test('a rate is announced in per cent each time it is gained, and internal values are left out', async () => {
  override({ YMain: { isLoginEnd: true } });
  // The first empty list uses up the push that counts as no gain. The second takes the attribute
  // away, so the same 30 is announced again, as 0.3%.
  for (const gained of [[], [11001, 11004, 12003], [], [12003]]) {
    const att_list = gained.map((att_id) => ({ att_id, att_value: 30 }));
    await client.push(HeroMsg.RolesAttrValuesProto, { hero_att_list: [{ hid: 1, hero_id: 1, index_id: 1, att_list }] });
  }
  const gains = ['攻击加成 + 0.3%'];
  expect(client.addProperty.mock.calls).toEqual([[[]], [gains], [[]], [gains]]);
});

test('worn equipment can be looked up by item and by slot', () => {
  fill(hero(1, 1), hero(2, 2), hero(3, 3));
  const panel = (...items: number[]) =>
    ({
      heropanel: { power: 9 },
      att_list: [{ att_id: 11003, att_value: 80 }],
      equip_list: items.map((item_id, i) => ({ id: item_id * 10, item_id, pos: i + 1, strg_num: 0 })),
      highatt_num: 2,
    }) as never;
  m.role_m.setRoleData(1, panel(7, 8));
  m.role_m.setRoleData(2, panel(7));
  m.role_m.setCurShowRoleId(1, 1);
  const { role_m } = m;
  // Heroes 1 and 2 both wear item 7, and the later one is returned.
  expect([role_m.getHeroIdByItemId(7), role_m.getHeroIdByItemId(99), role_m.getHasPowerEquipByItemId(8)]).toEqual([
    2, 1, 2,
  ]);
  // Two heroes wear item 7, and 2 + 1 pieces are worn in all. Slot 2 of the shown hero 1 holds
  // item 8, whose id is 80.
  expect([role_m.getRoleIsEquip(7).length, role_m.getAllRoleEquips().length, role_m.getRoleEquipByPos(2)]).toEqual([
    2, 3, 80,
  ]);
  expect(role_m.getRoleById(1)?.attMap).toEqual({ hp: 80 });
});

test('a player can rename the first hero, read its details and create a second one', async () => {
  const { role_m } = m;

  // No hero is shown yet, so the rename ends with a tip before a request is sent.
  expect(await role_m.ChangeRoleName('贝贝')).toBeUndefined();
  expect(client.showTip.mock.lastCall?.[0]).toBe('参数错误！');
  const leader = role_m.getRoleByIndex(0)!;
  role_m.setCurShowRoleId(leader.h_id, leader.role_id);
  await role_m.ChangeRoleName('贝贝');
  expect(role_m.getCurRoleName()).toBe('贝贝');
  expect((await role_m.getRoleDetails())?.size).toBeGreaterThan(0);

  expect(await role_m.RolesAttrValues()).toBe(true);
  expect(role_m.getRolsAttrs()).toMatchObject([{ id: leader.h_id, hero_id: 1, grade: 1 }]);

  await role_m.requestRoleUnlock();
  expect(role_m.canCreateNextRole).toBe(true);
  expect(await role_m.createRole(2)).toBe(true);
  expect(role_m.getAllRoleJobId()).toEqual([1, 2]);
  await role_m.requestRoleUnlock();
  expect(role_m.canCreateNextRole, 'no row for a third hero').toBe(false);

  // The player inspects itself here, so the renamed leader comes back through the map of the
  // inspected heroes.
  await role_m.getOtherRoleEquipProto(m.YMain.plyId);
  expect(role_m.getOtherRoleById()).toMatchObject({ h_name: '贝贝', index: 0 });
});
