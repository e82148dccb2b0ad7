/*
 * Plays through composing with a test client and checks both what the client shows and what the
 * server keeps. A test works with the small recipe set in `rows`, opened afresh before it, or
 * opens a developed player instead. The usual path is to open a page, fill the slots with
 * `autoSelect` or `selectOneItem`, call `compose` or `itemCompose`, and compare the bag and the
 * worn pieces afterwards. Changes made directly on the server side have to reach the client first,
 * hence the waits for idle between steps. The last two tests replace the bag counts with mocks to
 * check `hasMaterials` and `BatchCount` by themselves.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { equipmentId } from '#content/features/equipment';
import { Button, NodeEvent, stage, TextInput } from '#engine';
import { bagOf, giveItems, takeItems } from '#server/features/bag/index';
import { wornBy } from '#server/features/equipment/worn';
import { heroesOf } from '#server/features/heroes/Hero';
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import type { FixtureRows } from '#src/config/fixture';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient, openDevelopedClient, override, pass, textsOf } from '#src/game/testClient';
import { EquipMsg, HeroMsg, type Id } from '#src/proto';
import { BatchCount } from './BatchCount';
import { ComposeType, composeViewIds } from './ComposeConst';
import { hasMaterials } from './recipeRules';

/** Items that a new player starts with. */
const [ARMOUR, HELMET, NANO, POTION] = [100101, 110102, 200102, 200104];
/** Slot for helmets. */
const HEAD = 2;
const [SWORD, ALLOY] = [5001, 5002];
/** The card of a mount that the developed player lacks. */
const MOUNT_CARD = 200402;
const { EQUIP, ITEM } = ComposeType;

/**
 * Each entry of `equipments` is one slot with the item ids it accepts, so `sword` has a single
 * slot that takes armour or helmet, while `other` has two slots. `props` holds pairs of item id
 * and count, and `cost` a currency and an amount. `choose_wear` lets pieces worn by heroes count
 * as material.
 */
const recipes = {
  sword: { id: 1, item_id: SWORD, equipments: [[ARMOUR, HELMET]], choose_wear: 1, props: [[NANO, 5]], cost: [2, 100] },
  alloy: { id: 2, item_id: ALLOY, props: [[NANO, 3]], max: 4 },
  /** A new player never has this item. */
  other: { id: 3, item_id: SWORD, equipments: [[SWORD], [SWORD]] },
  hopeless: { id: 4, item_id: SWORD, equipments: [[HELMET]], choose_wear: 1, probability: 0 },
} as const;

/**
 * The order in `group_id` decides the second index that tests pass to `showComposeUIView` and
 * `setSelectItem`: in the equipment category 0 is `sword`, 1 is `other` and 2 is `hopeless`.
 * `compose_ui` is what leads from the nano item to the alloy recipe in
 * `showComposeUIViewByBagBtn`.
 */
const rows: FixtureRows = {
  cfg_general: [{ id: 1, value: 40 }],
  cfg_functionopen: [],
  cfg_item: [
    ...[ARMOUR, HELMET, SWORD].map((id) => ({ id, type: 2 })),
    ...[ALLOY, NANO, POTION].map((id) => ({ id, overlay_num: 99, compose_ui: ALLOY })),
  ],
  cfg_itemequip: [
    { id: ARMOUR, parts: 3, base_attribute: [[11001, 10]] },
    { id: HELMET, parts: 2, base_attribute: [[11001, 90]] },
    { id: SWORD, parts: 6, base_attribute: [] },
  ],
  cfg_compound: Object.values(recipes),
  cfg_compoundAll: [
    { id: 1, name: '装备', open_id: EQUIP, sort: 1, group_id: [1, 3, 4] },
    { id: 2, name: '材料', open_id: ITEM, sort: 1, group_id: [2], batch: 1 },
  ],
};

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
  await client.unlock(composeViewIds[EQUIP]!, composeViewIds[ITEM]!);
});

/**
 * Waits for two independent things: the bag, with the 20 nano items that later counts are reckoned
 * from, and the state that makes an item recipe possible. A test that acted earlier could find no
 * materials.
 */
async function loaded(): Promise<void> {
  await vi.waitFor(() => expect(m.bag_m.getNumByTabId(NANO)).toBe(20));

  await vi.waitFor(() => expect(m.compose_m.hasItemCompose()).toBe(true));
}

test('equipment is composed from the pieces that the player chooses', async () => {
  await loaded();
  const { compose_m, bag_m } = m;
  await compose_m.showComposeUIView(0, 0, EQUIP);
  expect([compose_m.selectedObject?.id, compose_m.hasEquipItemCompose()]).toEqual([1, true]);
  // Having the materials is not enough: `hasEquipItemCompose` is already true here, but the
  // equipment slot is still empty, so the attempt ends with a tip.
  expect(await compose_m.compose(), 'nothing was chosen').toBe(false);
  expect(client.showTip).toHaveBeenCalledTimes(1);

  compose_m.showSelectedUI(0);
  // One armour and one helmet from the bag fit the slot. Once one of them is chosen, it must drop
  // out of the offers.
  expect(compose_m.offers.map(({ score }) => score)).toHaveLength(2);
  compose_m.autoSelect();
  const chosen = (): Id | undefined => compose_m.selectedConditions[0]?.selected_data?.id;
  const first = chosen();
  expect(bag_m.getBagItemById(first!)?.base_id, 'the last kind that the slot takes').toBe(HELMET);
  expect(compose_m.offers.map(({ id }) => id)).not.toContain(first);

  expect(await compose_m.compose(), String(client.showTip.mock.lastCall)).toBe(true);
  // Despite its name, `tar_item_id` carries the id of the recipe, 1, and not that of the sword,
  // 5001.
  expect(client.line.bodies(EquipMsg.SyntheticEquip)).toMatchObject([{ tar_item_id: 1, compose_num: 1 }]);
  expect([compose_m.synfinishItemId, compose_m.synfinishItemBagId.length]).toEqual([SWORD, 1]);
  // The sword takes the helmet and 5 of the 20 nano items and leaves the armour. The counts are
  // polled because they need not be up to date at the moment `compose` resolves.
  await vi.waitFor(() =>
    expect([SWORD, HELMET, ARMOUR, NANO].map((id) => bag_m.getNumByTabId(id))).toEqual([1, 0, 1, 15]),
  );
  expect(chosen(), 'the recipe is reset').toBeUndefined();
});

/**
 * Puts the starting helmet on the first hero and chooses it for slot 0 of the given recipe. The
 * hero's `equips` are fetched again after the change, since the offers of worn pieces depend on
 * them. `recipe` is a position in the category, not a recipe id.
 */
async function chooseWornHelmet(recipe = 0): Promise<void> {
  await loaded();
  const { compose_m, bag_m, role_m } = m;
  const hero = role_m.getRoleByIndex(0)!;
  await ask(EquipMsg.WearEquipProto, { hid: hero.h_id, eid: bag_m.getBagItemByItemId(HELMET)!.id });
  hero.equips = (await ask(HeroMsg.RoleEquipProto, { hid: hero.h_id })).equip_list;
  await compose_m.showComposeUIView(0, recipe, EQUIP);
  compose_m.showSelectedUI(0);
  // Only worn pieces have a `pos`, the same test that `isWorn` makes, so this picks the helmet on
  // the hero and not the armour in the bag.
  compose_m.selectOneItem(compose_m.offers.find((piece) => 'pos' in piece)!);
}

test('a worn piece is used only when the player agrees', async () => {
  await chooseWornHelmet();
  // The mocked dialog answers nothing by itself, so `compose` stays pending and must not be
  // awaited yet. The test presses the confirm button later by calling its callback.
  const dialog = vi.spyOn(m.common_tips, 'showTipsDialog').mockResolvedValue();
  const made = m.compose_m.compose();
  await client.idle();
  expect(dialog.mock.lastCall![0].content).toContain('穿戴中');
  const wornKinds = () => m.role_m.getRoleByIndex(0)!.equips!.map(({ item_id }) => item_id);
  // Until the player agrees, no sword exists and the helmet is still on the hero.
  expect([m.bag_m.getNumByTabId(SWORD), wornKinds()]).toEqual([0, [HELMET]]);
  dialog.mock.lastCall![0].sureBtn!.cb!();
  expect(await made).toBe(true);
  await client.idle();
  expect([SWORD, HELMET, ARMOUR].map((id) => m.bag_m.getNumByTabId(id))).toEqual([1, 0, 1]);
  expect(wornKinds()).toEqual([]);
});

test('the automatic choice takes a worn piece once the bag has none', async () => {
  await chooseWornHelmet();
  const { compose_m } = m;
  const chosen = (): unknown => compose_m.selectedConditions[0]?.selected_data;
  // Empties the slot that `chooseWornHelmet` filled, so that the automatic choice decides afresh.
  // With the helmet worn, the armour is the one fitting piece in the bag and wins, although the
  // helmet comes later in the slot's list.
  compose_m.clearItemData();
  compose_m.autoSelect();
  expect(chosen()).toMatchObject({ base_id: ARMOUR });
  takeItems(client.player, [[ARMOUR, 1]]);
  await client.idle();
  compose_m.clearItemData();
  compose_m.autoSelect();
  expect(chosen()).toMatchObject({ item_id: HELMET, pos: expect.anything() });
});

test('the automatic choice keeps a piece that a hero would rather wear, if there is another', async () => {
  await loaded();
  giveItems(client.player, [[HELMET, 1]]);
  await client.idle();
  const { compose_m, bag_m } = m;
  await compose_m.showComposeUIView(0, 0, EQUIP);
  const choice = (): Id | undefined => {
    compose_m.clearItemData();
    compose_m.autoSelect();
    return compose_m.selectedConditions[0]?.selected_data?.id;
  };
  // There are two helmets now, the starting one and the one just given. Each is marked as wanted
  // in turn, and the other must be chosen, so a fixed preference for the first or the last could
  // not pass both rounds.
  const helmets = bag_m.getItemIdsByTabId(HELMET)!;
  for (const wanted of helmets) {
    override({ equip_m: { isWanted: ({ id }) => id === wanted } });
    expect(choice()).toBe(helmets.find((id) => id !== wanted));
  }
});

test('a worn piece stays on when the attempt fails', async () => {
  // Position 2 is `hopeless`, whose probability of 0 makes the attempt fail after the player has
  // agreed in the dialog.
  await chooseWornHelmet(2);
  vi.spyOn(m.common_tips, 'showTipsDialog').mockImplementation(async ({ sureBtn }) => sureBtn!.cb!());
  expect(await m.compose_m.compose()).toBe(false);
  expect(client.showTip.mock.lastCall?.[0]).toContain('合成失败');
  // Asks the server rather than reading the client's copy, which could still list a helmet that
  // the server had already taken off.
  const { equip_list } = await ask(HeroMsg.RoleEquipProto, { hid: m.role_m.getRoleByIndex(0)!.h_id });
  expect(equip_list.map(({ item_id }) => item_id)).toEqual([HELMET]);
});

test('a worn piece stays on when other materials are missing', async () => {
  await chooseWornHelmet();
  // Leaves 4 of the 20 nano items, one fewer than the sword needs. The attempt must stop before
  // the helmet is taken off.
  takeItems(client.player, [[NANO, 16]]);
  await client.idle();
  expect(await m.compose_m.compose()).toBe(false);
  expect((await ask(HeroMsg.RoleEquipProto, { hid: m.role_m.getRoleByIndex(0)!.h_id })).equip_list).toHaveLength(1);
});

test('the new piece takes the slot of the worn one that went into it, if the hero may wear it', async () => {
  const { player, idle } = await openDevelopedClient();
  const [leader] = heroesOf(player);
  const worn = wornBy(player, leader!);
  const [weak, better] = [1, 2].map((quality) => equipmentId(HEAD, quality)) as [number, number];
  vi.spyOn(m.common_tips, 'showTipsDialog').mockImplementation(async ({ sureBtn }) => sureBtn!.cb!());
  // The two levels are meant to fall on either side of the level that the better helmet requires.
  // `isWearable` derives the expected outcome from the configuration instead of fixing it per
  // level.
  for (const level of [60, 1]) {
    leader!.level = level;
    // Each round starts from the same state: neither helmet in the bag, no hero with anything in
    // the head slot, and then one weak helmet on the leader. What the first round made would
    // otherwise be left over in the second.
    bagOf(player).takeKinds([weak, better].map((kind) => [kind, bagOf(player).count(kind)]));
    for (const hero of heroesOf(player)) wornBy(player, hero).delete(HEAD);
    worn.set(HEAD, { id: player.game.nextId(), kind: weak, count: 1 });
    // The worn pieces were changed directly on the server, so the client has to fetch them before
    // the page can offer the weak helmet.
    m.equip_m.refetchWorn();
    await idle();
    await m.compose_m.showComposeUIViewByBagBtn(m.st.GetItemData(weak)!);
    m.compose_m.autoSelect();
    expect(await m.compose_m.compose()).toBe(true);
    await idle();
    const isWearable = level >= (m.st.getEquipItem(better)?.equip_lvl ?? 0);
    // A wearable result goes straight to the head slot and leaves none in the bag. Otherwise the
    // slot stays empty, since its piece was used up, and the result lies in the bag.
    expect([worn.get(HEAD)?.kind, bagOf(player).count(better)]).toEqual(isWearable ? [better, 0] : [undefined, 1]);
    void m.bag_m.showDetail(m.compose_m.synfinishItemBagId[0]!, better, BagPopType.ComposePop);
    await idle();
    pass(40);
    const texts = textsOf(stage);
    expect([texts.includes('卓越属性'), texts.includes('随机属性')], 'the details are its own').toEqual([true, false]);
    m.tip_m.hideDetail();
  }
});

test('chosen pieces stay when the server lists other recipes, or when another recipe gets its reply', async () => {
  await loaded();
  const { compose_m } = m;
  const chosen = (): unknown => compose_m.selectedConditions[0]?.selected_data;
  await compose_m.showComposeUIView(0, 0, EQUIP);
  compose_m.autoSelect();
  const piece = chosen();
  expect(piece).toBeDefined();
  // Lists recipes 1 and 3 with no uses so far. The chosen piece must survive as the very same
  // object, which `toBe` checks.
  await client.push(EquipMsg.REQ_SMALLCALD, {
    compound_list: [1, 3].map((small_card_id) => ({ small_card_id, compound_times: 0 })),
  });
  expect(chosen()).toBe(piece);

  // Holds the traffic back so that the reply for recipe 1 arrives after the player has moved on to
  // recipe 3. A reply that reset whatever is selected, instead of the recipe it belongs to, would
  // clear the armour chosen meanwhile.
  client.line.hold();
  const composing = compose_m.compose();
  compose_m.setSelectItem(0, 1);
  const [armour] = m.bag_m.getItemGroupByItemGroup(ARMOUR)!;
  compose_m.selectOneItem(armour!, 0);
  await client.line.release();
  expect(await composing).toBe(true);
  expect([compose_m.selectedObject?.id, chosen()]).toEqual([3, armour]);
});

test('a double tap composes one item', async () => {
  await m.compose_m.showComposeUIViewByBagBtn(m.st.GetItemData(NANO)!);
  // The second call comes before the first has its reply. The 20 nano items and the limit of 4
  // would both allow a second alloy, so a count of 1 shows that the repeated tap was dropped.
  void m.compose_m.itemCompose(1);
  void m.compose_m.itemCompose(1);
  await client.idle();
  expect(m.bag_m.getNumByTabId(ALLOY)).toBe(1);
});

test('several items are composed at once, up to the limit of the recipe', async () => {
  await loaded();
  const { compose_m, bag_m } = m;
  await compose_m.showComposeUIViewByBagBtn(m.st.GetItemData(NANO)!);
  expect([compose_m.curType, compose_m.selectedObject?.id]).toEqual([ITEM, 2]);
  // The limit of 4 counts over several attempts: 3 are made, 2 more would give 5 and are refused,
  // and a single one reaches 4. After that 8 nano items are left, enough for two alloys, yet the
  // recipe is no longer offered as possible.
  expect(await compose_m.itemCompose(3)).toBe(true);
  await vi.waitFor(() => expect(bag_m.getNumByTabId(ALLOY)).toBe(3));
  expect(await compose_m.itemCompose(2), 'more than the recipe allows').toBe(false);
  expect(await compose_m.itemCompose()).toBe(true);
  expect([compose_m.entry?.composeSuccess, compose_m.hasItemItemCompose()]).toEqual([false, false]);
});

test('a recipe leaves the open page when the player has no more use for its product', async () => {
  const { gm, idle } = await openDevelopedClient();
  const { compose_m } = m;
  await compose_m.showComposeUIView(0, 0, ITEM);
  const isListed = () =>
    compose_m.categories.some(({ composeSmallItems }) =>
      composeSmallItems.some(({ composeCfg }) => composeCfg.item_id === MOUNT_CARD),
    );
  // The recipe must be listed at first, or its absence after the gift of the card would prove
  // nothing.
  expect(isListed()).toBe(true);
  await gm(`get_item ${MOUNT_CARD} 1`);
  await idle();
  expect(isListed()).toBe(false);
});

// Both slots accept armour and helmet, but one kind has to supply both. With one armour in the bag
// and one worn, `choose_wear` gives 1 + 1 = 2, which is enough; without it the count stays 1. One
// armour and one helmet fail because neither kind reaches 2.
test.each([
  ['one kind fills all slots', [2, 0], 0, true],
  ['two different kinds do not fill the slots', [1, 1], 0, false],
  ['worn pieces count if the recipe takes them', [1, 0], 1, true],
  ['worn pieces do not count otherwise', [1, 0], 0, false],
])('materials of a recipe: %s', (_, [first, second], choose_wear, isPossible) => {
  const held = new Map([
    [ARMOUR, first],
    [HELMET, second],
  ]);
  vi.spyOn(m.bag_m, 'getNumByTabId').mockImplementation((id) => held.get(id) ?? 0);
  vi.spyOn(m.role_m, 'getHasEquipedByItemId').mockImplementation((id) => (id === ARMOUR ? [{} as never] : []));
  const slots = [ARMOUR, HELMET];
  expect(hasMaterials({ id: 9, item_id: SWORD, equipments: [slots, slots], choose_wear })).toBe(isPossible);
});

test('a typed batch count is kept between 1 and 99, and the buttons keep it within the materials', () => {
  vi.spyOn(m.bag_m, 'getNumByTabId').mockReturnValue(10);
  const nodes = { _sub: new Button(), _add: new Button(), _max: new Button(), _num: new TextInput() };
  const batch = new BatchCount(nodes, () => recipes.alloy, vi.fn());
  // Ten nano items at 3 apiece allow three alloys. From the initial 1, the minus button stays at
  // 1, the maximum button gives 3, and the plus button cannot go beyond that.
  const counts = [nodes._sub, nodes._max, nodes._add].map((button) => {
    button.event(NodeEvent.CLICK);
    return batch.value;
  });
  expect(counts).toEqual([1, 3, 3]);
  // Typed text takes effect when the field loses focus. It is bound by 1 and 99 and not by the
  // materials, so 150 becomes 99 although they suffice for three; text that is not a number
  // becomes 1.
  const typed = ['150', '0', 'x'].map((text) => {
    nodes._num.text = text;
    nodes._num.event(NodeEvent.BLUR);
    return nodes._num.text;
  });
  expect(typed).toEqual(['99', '1', '1']);
});
