/*
 * Plays the fashion feature through a client and a test server with small tables, and checks
 * attributes, red dots, tips and what another player sees. Before each test a fresh client is
 * opened, `bob` enters as the second player, and the setup waits until bag and footprint data have
 * arrived. Attribute checks compare with a reading taken earlier in the same test, so whatever
 * else the hero has does not matter. Several steps build on the levels and items left by the step
 * before, so their order counts.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { takeItems } from '#server/features/bag/index';
import type { TestClient } from '#server/testServer';
import type { FixtureRows } from '#src/config/fixture';
import type { Pair } from '#src/config/rows/Row';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient, override } from '#src/game/testClient';
import { HeroMsg, type Id, SceneMsg } from '#src/proto';

/**
 * `NOTHING` is the price that cannot be paid: rows that ask for it are there to be refused.
 */
const [COAT, PRINT, FIBRE, DYE, NOTHING] = [200501, 200601, 200521, 200523, 299999];
const [ATTACK, HP] = [11009, 11001];
const CITY = 401001;
/**
 * Attack comes first, then HP. One dye below reverses this on purpose.
 */
const adds = (attack: number, hp: number): Pair[] => [
  [ATTACK, attack],
  [HP, hp],
];

/** Fashion 104 comes after a gap in the ids. The player cannot afford the second level of 101. */
const rows: FixtureRows = {
  cfg_functionopen: [],
  cfg_general: [{ id: 1, value: 60 }],
  cfg_language: [
    { id: 10114, zh: 'too little' },
    { id: 54006, zh: 'saved' },
  ],
  cfg_item: [COAT, PRINT, FIBRE, DYE, NOTHING].map((id) => ({ id, overlay_num: 999 })),
  cfg_skillV2: [{ id: 7, icon: 'seven' }],
  cfg_fashion: [
    { id: 101, name: 'coat', icon: '', activation_cost: [[COAT, 1]] },
    { id: 102, name: 'free', icon: '' },
    { id: 104, name: 'far', icon: '', activation_cost: [[COAT, 1]] },
  ],
  cfg_fashionUpgrade: [
    { id: 101001, upgrade_cost: [[FIBRE, 1]], skill: [[7, 1]], attributes: adds(10, 100) },
    { id: 101002, upgrade_cost: [[NOTHING, 1]], skill: [[7, 2]], attributes: adds(20, 200) },
    { id: 101003, attributes: adds(30, 300) },
  ],
  cfg_color: [
    { color_id: 10101, fasion_id: 101, name: '', attributes: adds(1, 10) },
    { color_id: 10102, fasion_id: 101, name: '', attributes: adds(2, 20), cost: [[DYE, 1]] },
    {
      color_id: 10103,
      fasion_id: 101,
      name: '',
      attributes: adds(3, 30).reverse(),
      cost: [
        [DYE, 1],
        [NOTHING, 1],
      ],
    },
  ],
  cfg_footEffect: [{ id: 201, name: 'print', icon: '', activation_cost: [[PRINT, 1]] }],
  cfg_footLv: [{ id: 201001, upgrade_cost: [[NOTHING, 1]], attributes: adds(5, 50) }, { id: 201002 }],
  cfg_closet: [{ collect_number: 2, collect_attributes: adds(7, 70) }],
};

/**
 * Replaces the popup that opens when materials are lacking. It outlives a single test, so
 * `beforeEach` clears its calls.
 */
const getWays = vi.fn();
let bob: TestClient;
let hid: Id;

let client: Client;

beforeEach(async () => {
  client = await openClient(rows, { common_popUp_m: { showCommonGetWay: getWays.mockClear() } });
  bob = await client.server.enter('bob');
  // The bag is filled some time after the client opens, so this retries until an item shows up.
  await vi.waitFor(() => expect(m.bag_m.getNumByTabId(FIBRE)).toBeGreaterThan(0));
  hid = m.role_m.getAllHeroids()[0]!;
  // Announces the footprint view as open. Its record arrives later, hence the wait that follows.
  m.gEventMgr.event(FUNC_OPEN_EVENT_KEY, { view_id: 401301 });
  await vi.waitFor(() => expect(m.fashion_m.getCurFootPrintDataByHid(hid)).toBeDefined());
  m.fashion_m.setCurHid(hid);
  // Most calls below pass no ids; fashion 101 and footprint 201 are their targets.
  override({ fashion_m: { curFid: 101, curTid: 201 } });
});

/**
 * Asks the server instead of adding up on the client. An attribute that is not in the reply counts
 * as 0.
 */
const attributes = async (): Promise<number[]> => {
  const { hero_att_list } = await ask(HeroMsg.RolesAttrValuesProto, { id: 1 });
  const value = (id: number) => hero_att_list[0]!.att_list.find(({ att_id }) => att_id === id)?.att_value ?? 0;
  return [value(ATTACK), value(HP)];
};

test('a fashion strengthens its hero, more with every level and dye', async () => {
  const { fashion_m } = m;
  const before = await attributes();
  // Difference from the reading before activation, as attack and HP.
  const gain = async () => (await attributes()).map((value, i) => value - before[i]!);
  expect([fashion_m.showFashionDot(), fashion_m.showWardRobeDot()]).toEqual([true, true]);
  await fashion_m.ActiveFashion();
  // Level 1 gives 10 and 100, and the dye without a cost adds 1 and 10, so the gain is 11 and 110.
  // One coat was paid and two are left.
  expect([m.bag_m.getNumByTabId(COAT), await gain()]).toEqual([2, [11, 110]]);
  // The two coats would pay for 104, but the ids break off at 103.
  expect(fashion_m.getCurFashionCanActive(hid), 'what lies behind a gap does not count').toBe(false);

  expect(fashion_m.getSkillAttrData()?.[0]).toEqual({
    curAttr: { att_id: ATTACK, att_value: 10 },
    nextAttr: { att_id: ATTACK, att_value: 20 },
  });
  await fashion_m.UpgradeFashion();
  // Level 2 gives 20 and 200, plus 1 and 10 from the first dye.
  expect([fashion_m.getCurSkillData(), await gain()]).toEqual([[[7, 2, 'seven']], [21, 210]]);
  await fashion_m.UpgradeFashion();
  // The next level asks for `NOTHING`, so the popup opens and the gain stays the same.
  expect([getWays.mock.calls, await gain()]).toEqual([[[[390905]]], [21, 210]]);

  expect(fashion_m.getRoleDotByHid(hid), 'a dye can be had').toBe(true);
  Object.assign(fashion_m, { curColorIndex: 1, curColorId: 10102 });
  // The totals cover all unlocked dyes: 1 now, and 1 + 2 = 3 with dye 10102.
  expect(fashion_m.getColorAttrData()?.[0]).toEqual({
    curAttr: { att_id: ATTACK, att_value: 1 },
    nextAttr: { att_id: ATTACK, att_value: 3 },
  });
  await fashion_m.ActiveColor();
  // 20 from the level and 3 from two dyes make 23 attack; HP is 200 + 30.
  expect([fashion_m.getRoleAllColorAttr()[0], await gain()]).toEqual([{ att_id: ATTACK, att_value: 3 }, [23, 230]]);
  expect(fashion_m.getRoleDotByHid(hid), 'the last dye asks for two things').toBe(false);
  // Index 2 is dye 10103, whose HP pair comes first: 10 + 20 = 30 now, and 60 with its own 30.
  fashion_m.curColorIndex = 2;
  expect(fashion_m.getColorAttrData()?.[0], 'its attributes come in another order').toEqual({
    curAttr: { att_id: HP, att_value: 30 },
    nextAttr: { att_id: HP, att_value: 60 },
  });
});

test('other players see the fashion of the leader', async () => {
  const { fashion_m } = m;
  await fashion_m.ActiveFashion();
  await fashion_m.ActiveFootPrint();
  // Both players enter the same map, so that `bob` is told about changes to the other one.
  await bob.ask(SceneMsg.enter, { map_id: CITY });
  await ask(SceneMsg.enter, { map_id: CITY });
  // Dye 10102 is not unlocked at this point, so saving it must not dress the hero.
  fashion_m.curColorId = 10102;
  await fashion_m.saveCurModelColor();
  expect(fashion_m.getFashion(hid), 'a locked dye').toBeUndefined();
  fashion_m.curColorId = 10101;
  await fashion_m.saveCurModelColor();
  await fashion_m.saveCurFootPrint();
  const dressed = { fashion_id: 101, fashion_color: 10101, foot_id: 201 };
  // Skips earlier pushes until one carries the footprint. That was saved last, so the fashion and
  // its dye are expected in the same push.
  const { sence_role } = await bob.pushed(SceneMsg.move, ({ sence_role: role }) => role?.role_info?.foot_id === 201);
  expect(sence_role?.role_info).toMatchObject(dressed);
  expect([fashion_m.getFashion(hid)?.use_dye, fashion_m.getFootPrint(hid)?.tid]).toEqual([10101, 201]);

  // Drops the tips of the earlier saves, so that only the repeated one is counted.
  client.showTip.mockClear();
  await fashion_m.saveCurModelColor();
  expect(client.showTip.mock.calls).toEqual([['已保存！']]);
});

test('footprints and fashions count for the same collection bonus', async () => {
  const { fashion_m } = m;
  await fashion_m.ActiveFashion();
  // One outfit is below the two that the `cfg_closet` row asks for.
  expect([fashion_m.getRoleAllWardrobeAttr(), fashion_m.getRoleHasWardrobeAttr()]).toEqual([[], false]);
  const before = await attributes();
  await fashion_m.ActiveFootPrint();
  // The footprint's first level gives 5 and 50, and the collection bonus adds 7 and 70.
  expect(
    (await attributes()).map((value, i) => value - before[i]!),
    'with the bonus',
  ).toEqual([12, 120]);
  // Two outfits are active out of three fashions and one footprint.
  expect([fashion_m.getCurRoleActivedFashionNum(), fashion_m.getCurRoleAllFashionNum()]).toEqual([2, 4]);
  await fashion_m.UpgradeFootPrint();
  expect(getWays).toHaveBeenCalledOnce();
});

test('activating without the material shows a tip', async () => {
  // Takes every coat away on the server; the client then gets time to hear of it before it tries
  // to activate.
  takeItems(client.player, [[COAT, m.bag_m.getNumByTabId(COAT)]]);
  await client.idle();
  await m.fashion_m.ActiveFashion(hid, 101);
  expect(client.showTip.mock.calls).toEqual([['too little', 26, true]]);
});
