/*
 * Tests equipment from end to end against a test client with a small set of table rows: wearing,
 * expiry and renewal, melting, the search for better pieces, and the slot and chat helpers. Each
 * test gets a newly opened client, and most first call `enter`, which selects the first hero and
 * loads the equipment. Changes go through the server's reply, so a test must fetch or wait before
 * it reads attributes or worn pieces.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { List, set } from '#engine';
import type { FixtureRows } from '#src/config/fixture';
import { type Client, openClient, override, press } from '#src/game/testClient';
import { BagMsg, type Draft, type Pt_GoodsMsg } from '#src/proto';
import { ChatTextUtil } from './ChatTextUtil';
import { EquipMeltUIView } from './EquipMeltUIView';
import { slotsOf } from './slots';

/** Items that a new player starts with. */
const [VEST, DRONE, GUN, DOG] = [100101, 110101, 110106, 110191];
const [HP, ATTACK] = [11003, 11011];

/**
 * The rows are tuned to each other. Drone and dog compete for part 1, the gun needs level 2 and is
 * an ingredient of the vest's recipe, and the dog expires after 100 seconds and has no melting
 * value.
 */
const rows: FixtureRows = {
  cfg_general: [
    { id: 1, value: 20 },
    { id: 2, value: 9 },
  ],
  cfg_item: [
    { id: VEST, type: 2, sort: [3, 1] },
    { id: DRONE, type: 2, sort: [5, 1], price: [2, 50] },
    { id: GUN, type: 2, sort: [3, 2], src: 'gun.png', rare: 2 },
    { id: DOG, type: 2, sort: [5, 3], time: 100, activation_time: 1 },
  ],
  cfg_itemequip: [
    { id: VEST, parts: 3, base_attribute: [[11001, 40]], melting: 5 },
    { id: DRONE, parts: 1, base_attribute: [[11001, 10]], melting: 5 },
    { id: GUN, parts: 6, base_attribute: [[11009, 30]], equip_lvl: 2, melting: 12 },
    { id: DOG, parts: 1, base_attribute: [[11001, 90]] },
  ],
  cfg_compound: [{ id: 1, item_id: VEST, equipments: [[GUN], [GUN]] }],
  cfg_melting: [
    { lvl: 1, melting: 10 },
    { lvl: 2, melting: 0, attribute_melting: [[11009, 7]] },
  ],
  cfg_marketItemgene: [{ id: 4, type: 1, item: [[DOG, 1]], discount: [[1, 30]] }],
};

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
});

/** Sets up a new player on the equipment page. */
async function enter() {
  const { h_id, role_id } = m.role_m.getRoleByIndex(0)!;
  // `getEquipUIData` fetches nothing and returns false while no hero is current, so this must come
  // first.
  m.equip_m.setCurShowHeroId(h_id, role_id);
  const fetch = () => m.equip_m.getEquipUIData();
  await fetch();
  const idOf = (kind: number) => m.bag_m.getItemIdsByTabId(kind)![0]!;
  return { ...client.server, hid: h_id, fetch, idOf };
}

/**
 * An attribute that the hero lacks counts as 0, so differences work even before the first gain.
 */
const attribute = (id: number) =>
  m.role_m.getRoleByIndex(0)?.attrlist?.find(({ att_id }) => att_id === id)?.att_value ?? 0;
const wornKinds = () => m.role_m.getRoleByIndex(0)!.equips!.map(({ item_id }) => item_id);

test('worn equipment leaves the bag, strengthens the hero and returns when it is taken off', async () => {
  const { hid, fetch, idOf } = await enter();
  const { equip_m, bag_m } = m;
  const [before, vest] = [attribute(HP), idOf(VEST)];
  expect(equip_m.hadBetterEquip(3)).toBe(vest);
  expect([equip_m.getIfDot(hid), equip_m.displayRedDot()]).toEqual([true, true]);

  await equip_m.model.wearEquipProto(vest, hid);
  await fetch();
  // The 40 is the vest's `base_attribute`, and the count of 0 shows that the piece has left the
  // bag.
  expect([attribute(HP) - before, equip_m.isWearByUid(hid, vest), bag_m.getNumByTabId(VEST)]).toEqual([40, true, 0]);
  expect(equip_m.hadBetterEquip(3)).toBe(0);

  await equip_m.model.unWearEquipProto(3, hid);
  await fetch();
  // The piece is looked up by its own id, so it must come back as the same piece, not as a new one
  // of its kind.
  expect([attribute(HP), bag_m.getBagItemById(vest)?.num]).toEqual([before, 1]);
});

test('all better equipment that the level allows is put on at once', async () => {
  const { hid, fetch } = await enter();
  await m.equip_m.model.wearAllEquipsProto(hid);
  await fetch();
  // The dog with 90 beats the drone with 10 for part 1, and the gun stays in the bag because its
  // `equip_lvl` is 2.
  expect(wornKinds().sort()).toEqual([VEST, DOG]);
  // Nothing better is left after the first round, so this one ends in a tip with code 60.
  m.equip_m.WearAllEquips();
  await vi.waitFor(() => expect(client.showTip.mock.lastCall?.[0]).toContain('resCode=60'));
});

test('expired equipment cannot be worn', async () => {
  const { hid, fetch, idOf, clock } = await enter();
  // The clock runs in milliseconds: 150 seconds exceed the dog's 100.
  clock.now += 150_000;
  m.equip_m.wear(idOf(DOG), hid);
  await vi.waitFor(() => expect(client.showTip.mock.lastCall?.[0]).toContain('resCode=28'));
  await m.equip_m.model.wearAllEquipsProto(hid);
  await fetch();
  // With the dog expired, the drone takes part 1.
  expect(wornKinds().sort()).toEqual([VEST, DRONE]);
});

test('a change of equipment is signalled, even if the equipment page was never opened', async () => {
  const { hid, idOf } = await enter();
  const changed = vi.fn();
  m.equip_m.equip_change.add(changed);
  m.equip_m.wear(idOf(VEST), hid);
  // The signal comes after the new list is stored, so the worn pieces can be read below without
  // another fetch.
  await vi.waitFor(() => expect(changed).toHaveBeenCalledWith(hid));
  expect(wornKinds()).toEqual([VEST]);
});

test('an expired pet gives no attributes until it is renewed', async () => {
  const { hid, fetch, idOf, clock } = await enter();
  const dog = idOf(DOG);
  await m.equip_m.model.wearEquipProto(dog, hid);
  await fetch();
  const strong = attribute(HP);
  const timeOf = async () => {
    const state = await m.equip_m.model.getEquipsPetProto(dog);
    return [state?.is_activity, state?.time];
  };
  expect(await timeOf()).toEqual([1, 100]);

  clock.now += 150_000;
  // Time passing changes nothing on the client by itself; the fetch brings the attributes without
  // the dog's 90.
  await fetch();
  expect([await timeOf(), strong - attribute(HP)]).toEqual([[1, 0], 90]);
  // The renewal reports through a callback, which the promise wraps; 1 is the result passed to it.
  expect(await new Promise((done) => m.equip_m.renewPetGoods(dog, DOG, hid, 1, done))).toBe(1);
  await fetch();
  expect([await timeOf(), attribute(HP)]).toEqual([[1, 100], strong]);
});

test('melting equipment raises a level that strengthens the heroes', async () => {
  const { fetch, idOf } = await enter();
  await m.equip_m.EquipMeltUIs();
  // The drone is left over because the dog is better for its part. The vest is wanted for an empty
  // part, and the recipe uses the gun.
  const candidates = m.equip_m.getCurMeltData()!.item_list;
  expect(
    candidates.map(({ item_id }) => item_id),
    'only the surplus',
  ).toEqual([DRONE]);
  const before = attribute(ATTACK);
  // An empty selection is refused with result 61.
  expect((await m.equip_m.EquipMelt([])).res.result).toBe(61);
  // Melting asks for confirmation first; the mock presses the confirm button at once.
  vi.spyOn(m.common_tips, 'showTipsDialog').mockImplementation(async ({ sureBtn }) => sureBtn!.cb!());
  await m.equip_m.EquipMelt([{ id: idOf(GUN), item_id: GUN }]);
  // Level 1 needs 10 points and the gun gives 12, so level 2 starts with 2. The one piece left is
  // the drone.
  expect(m.equip_m.getCurMeltData()).toMatchObject({ melting_lvl: 2, melting_exp: 2, item_list: [{}] });
  await fetch();
  expect([attribute(ATTACK) - before, m.bag_m.getNumByTabId(GUN)]).toEqual([7, 0]);
  const gold = m.YMain.goldCoin;
  // Level 2 needs 0 points and so is the highest; the drone brings its price of 50 instead of
  // experience.
  await m.equip_m.EquipMelt([{ id: idOf(DRONE), item_id: DRONE }]);
  expect(m.YMain.goldCoin, 'sold, since there is no higher level').toBe(gold + 50);
});

test('all offered pieces are ticked but those that the player has left out', async () => {
  // The hero takes one, and a recipe two.
  await client.gm(`get_item ${GUN} 9`);
  await m.equip_m.showEquipMelt();
  const { ui } = m.uiMgr.getUI(EquipMeltUIView)!;
  // The panel holds several page lists, of which only the visible one has the cells to press.
  const list = ui.list_panel.contentBox.children.find((page): page is List => page instanceof List && page.visible)!;
  const ticks = () => (list.array as { ifTick: boolean }[]).map(({ ifTick }) => ifTick);
  const ticked = () => ticks().filter(Boolean).length;
  // Ten guns less the one for the hero and two for the recipe leave seven, which makes eight with
  // the drone, all ticked.
  const opened = [m.equip_m.getCurMeltData()!.item_list.length, ticked()];
  // One piece is unticked, so seven go into the first melting.
  press(list.getCell(ticks().indexOf(true))!);
  await client.gm(`get_item ${GUN} 1`);
  press(ui.btn_melt);
  // A second press before the reply must not melt anything more.
  press(ui.btn_melt);
  await client.idle();
  // Two pieces remain: the one left out, still unticked, and the gun that arrived meanwhile, which
  // is ticked as new.
  const melted = [m.equip_m.getCurMeltData()!.item_list.length, ticked()];
  press(ui.btn_melt);
  await client.idle();
  expect([opened, melted]).toEqual([
    [8, 8],
    [2, 1],
  ]);
  // The third press takes the new gun, and the piece left out survives every redraw.
  expect([m.equip_m.getCurMeltData()!.item_list.length, ticked()]).toEqual([1, 0]);
});

// The columns are the score of the piece in the bag, the hero's grade, whether the piece has
// expired and whether it should be found. The worn piece scores 10 and the gun needs level 2.
test.each([
  ['one point more', 11, 5, false, true],
  ['the same score', 10, 5, false, false],
  ['the level is just reached', 11, 2, false, true],
  ['the level is not reached', 11, 1, false, false],
  ['its time is over', 11, 5, true, false],
])('a better piece is found only if it can be worn: %s', async (_, score, grade, isOver, isBetter) => {
  m.role_m.rolesMapInit({
    hero_list: [{ id: 7, hero_id: 1, index_id: 1, grade, hero_name: '' }],
    military_lv: 1,
  });
  const worn = {
    id: 1,
    item_id: GUN,
    pos: 6,
    score: 10,
    own_score: 10,
    strg_num: 0,
    att_list: [],
    refine_attr: [],
    skill_list: [],
    valid_time: 0,
  };
  set(m.role_m.getRoleById(7)!, { equips: [worn] });
  const piece: Draft<Pt_GoodsMsg> = {
    id: 9,
    base_id: GUN,
    num: 1,
    score,
    valid_time: 0,
    high_arr: [],
    refine_attr: [],
  };
  await client.push(BagMsg.FirstBagStorageProto, { bag_msg: [piece], entrepot_msg: [], wish_entrepot_msg: [] });
  // The bag was replaced by a push, so its lookup by kind is rebuilt before the search.
  m.bag_m.initBagNumMap();
  override({ bag_m: { isOverTime: () => isOver } });
  expect(m.equip_m.hadBetterEquip(6, 7)).toBe(isBetter ? 9 : 0);
  // The result is 0 rather than an error, even in the cases where hero 7 gets a piece.
  expect(m.equip_m.hadBetterEquip(6, 8), 'an unknown hero').toBe(0);
  // The worn 99 points no longer count once the time is over, so even a piece with 5 or 10 points
  // would win; only grade and expiry still decide.
  set(m.role_m.getRoleById(7)!, { equips: [{ ...worn, score: 99, valid_time: 1 }] });
  expect(m.equip_m.hadBetterEquip(6, 7) > 0, 'an expired rental is worth nothing').toBe(grade > 1 && !isOver);
});

test('the effect plays only in a slot that was empty before for the same hero', () => {
  const gun = {
    id: 1,
    item_id: GUN,
    pos: 6,
    score: 10,
    own_score: 10,
    strg_num: 6012,
    att_list: [],
    refine_attr: [],
    skill_list: [],
    valid_time: 0,
  };
  const empty = slotsOf();
  // The second argument is the earlier state of the slots; the effect needs a slot that was empty
  // there.
  const first = slotsOf([gun], empty);
  // Part 6 sits at index 5, and a `strg_num` of 6012 is shown as +12.
  expect(first[5]).toMatchObject({ first: true, skin: 'gun.png', strg_num: '+12', type: 6 });
  // No effect if the slot was already filled, nor if there is no earlier state to compare with.
  expect([slotsOf([gun], first)[5]?.first, slotsOf([gun])[5]?.first]).toEqual([false, false]);
  expect(slotsOf([{ ...gun, item_id: 5 }])[5], 'an unknown item').toMatchObject(empty[5]!);
});

test('the experience bonus is formatted by the display rule of its attribute', () => {
  const { equip_m } = m;
  // For 1550 the ratio is 15.5 percent: rule 1 cuts it to the number 15, rules 2 and 3 give
  // strings with one and two decimals, and any other rule leaves 1550 undivided.
  const texts = [1, 2, 3, 4, undefined].map((display_rule) => {
    vi.spyOn(m.st, 'getAttrValType').mockReturnValue(display_rule);
    return equip_m.getKillExpPerCent(1550);
  });
  expect(texts).toEqual([1550, 15, '15.5', '15.50', 1550]);
});

// The lengths leave out the markup: seven Latin letters make 3.5. In the last case `[x]` is no
// known markup, so it stays as text and adds 1.5 to the 1 of the Chinese character.
test.each([
  ['ab[color:#ff0000]cde[-]fg', "<span>ab</span><span style='color:#ff0000;'>cde</span><span>fg</span>", 3.5],
  ['[prop_id:12,color:#fff]枪[-]', "<span style='color:#fff;text-decoration:underline;' name='12'>枪</span>", 1],
  ['[ply_id:3]你[-][x]', '<span>你</span><span>[x]</span>', 2.5],
])('the chat markup %s becomes HTML', (text, innerHtml, font_len) => {
  expect(ChatTextUtil.changeTxt(text)).toEqual({ innerHtml, font_len });
});
