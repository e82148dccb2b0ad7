/*
 * Plays the booster armour through a test client and the server's own code, mostly by tapping
 * cells and pressing buttons as a player would. Each test starts from a new client, gives itself
 * parts by GM commands and then compares views, client model and server state. The helpers wait
 * for replies and timers themselves, so a test must settle by hand only after a bare `press` or
 * `tapCell`. Buttons of the details tip are found through a spy, whose last call belongs to the
 * tip opened last.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { List } from '#engine';
import { partsInBag } from '#server/features/boosterArmor/partBag';
import { slotsOf } from '#server/features/boosterArmor/slots';
import { totalPower, warHeroes } from '#server/features/heroes/attributes';
import { heroesOf } from '#server/features/heroes/Hero';
import { Code } from '#server/game/Refusal';
import { DetailsView } from '#src/Bus/Tip/DetailsView';
import type { DetailButton } from '#src/Bus/Tip/detailTypes';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient, pass, press, tapCell, textsOf } from '#src/game/testClient';
import { withCuts } from '#src/game/testCuts';
import { ArmorMsg, type Pt_ArmorEquip } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { BoosterArmorCollectionView } from './BoosterArmorCollectionView';
import { BoosterArmorPopup } from './BoosterArmorPopup';
import { BoosterArmorView } from './BoosterArmorView';
import { BoosterBagView } from './BoosterBagView';
import { BoosterPartSelectTip } from './BoosterPartSelectTip';

/** One-star parts. The first three count for the suit "疾行". */
const [THRUSTER, SERVO, TURBINE, CHIP] = [300301, 367101, 367201, 367801];
const PAGE = 401501;

let client: Client;
let hero: number;
/**
 * The spy has no replacement body, so the real method still runs. It records the buttons passed in
 * and the view they were passed to.
 */
const addButtons = vi.spyOn(DetailsView.prototype, 'comp_BtnArray');

beforeEach(async () => {
  client = await openClient({}, {}, ['open_function 401501', 'pass_stage 4', 'get_item 2 100000']);
  hero = heroesOf(client.player)[0]!.id;
  // The spy outlives a test, so without this `tipButtons` could return the buttons of the test
  // before.
  addButtons.mockClear();
});

/**
 * The second `idle` waits for requests that the timers have set off in between.
 */
async function settle(): Promise<void> {
  await client.idle();
  pass(40);
  await client.idle();
}

/**
 * The commands are awaited one after another, so the parts are added in the order given.
 */
async function give(...parts: readonly (readonly [configId: number, count: number])[]): Promise<void> {
  for (const [id, count] of parts) await client.gm(`add_armor_equip ${id} ${count}`);
}

async function openPage() {
  await m.main_m.openViewById(PAGE);
  await settle();
  return m.uiMgr.getUI(BoosterArmorView)!.ui;
}

async function openBag() {
  await m.boosterArmor_m.showArmorBagView();
  await settle();
  return m.uiMgr.getUI(BoosterBagView)!.ui;
}

async function tap(list: List, index: number): Promise<void> {
  tapCell(list, index);
  await settle();
}

/**
 * Looks at the first page only, so the part must be among the cells of that page.
 */
async function tapPart(view: typeof BoosterBagView | typeof BoosterPartSelectTip, configId: number): Promise<void> {
  const { list_panel } =
    view === BoosterBagView ? m.uiMgr.getUI(BoosterBagView)!.ui : m.uiMgr.getUI(BoosterPartSelectTip)!.ui;
  const page = list_panel.contentBox.children[0] as List<Pt_ArmorEquip>;
  await tap(
    page,
    page.array.findIndex(({ config_id }) => config_id === configId),
  );
}

const tipButtons = (): readonly DetailButton[] => addButtons.mock.lastCall?.[0] ?? [];

/**
 * The tip that made the latest `comp_BtnArray` call is the one pressed. The label is turned into
 * an index because the buttons are cells of a list.
 */
async function pressTip(label: string): Promise<void> {
  const { ui } = addButtons.mock.contexts.at(-1) as DetailsView;
  await tap(
    ui.comp_list_btn,
    tipButtons().findIndex(([name]) => name === label),
  );
}

/**
 * `slot` counts from 0. An empty slot opens the selection directly, while a filled one first shows
 * its part, whose replace button leads there. The last press confirms the chosen part.
 */
async function insert(slot: number, configId: number): Promise<void> {
  await tap(m.uiMgr.getUI(BoosterArmorView)!.ui.partList, slot);
  if (!m.uiMgr.isShowing(BoosterPartSelectTip)) await pressTip('替换');
  await tapPart(BoosterPartSelectTip, configId);
  await pressTip('替换');
}

/**
 * Ordered by slot number, with empty slots left out, so positions in the result need not match
 * slots.
 */
const worn = (): number[] =>
  m.boosterArmor_m
    .getCurEquipedParts()
    .map(({ config_id }) => config_id)
    .filter(Boolean);

/** Returns the configs in the bag, after checking that client and server agree. */
function bag(): number[] {
  expect(new Set(m.boosterArmor_m.getBagParts())).toEqual(new Set(partsInBag(client.player)));
  return partsInBag(client.player)
    .map(({ config_id }) => config_id)
    .sort();
}

test('parts can be installed, completed to a suit, composed and replaced', async () => {
  // Four SERVO are enough to wear one and compose the other three.
  await give([THRUSTER, 1], [SERVO, 4]);
  const page = await openPage();
  const power = totalPower(client.player);
  const suit = () => childrenOf(page.armorSkillList.getCell(0)!).num;

  await insert(0, THRUSTER);
  // One of the two parts needed is worn, so the count is red. The second part turns it green
  // below.
  expect([page.r_power.text, suit().text, suit().color]).toEqual(['120', '1/2', '#FD3F3F']);
  expect(m.YMain.fightPower).toBeGreaterThan(power);

  await insert(1, SERVO);
  expect([page.r_power.text, suit().text, suit().color]).toEqual(['320', '2/2', '#2ce309']);
  expect(warHeroes(client.player)[0]!.p_skill_items).toContainEqual({ cfg_skill_id: 168001, lvl: 1 });
  const dots = page.partList.cells.map((cell) => childrenOf(cell).itemRedDot.visible);
  // Slot 1 has a dot because the three SERVO left in the bag can be composed and the result is not
  // worn yet. The empty slot 2 has none, since the bag's only config is worn already.
  expect(dots.slice(0, 4)).toEqual([false, true, false, false]);

  await tap(page.armorSkillList, 0);
  const popup = m.uiMgr.getUI(BoosterArmorPopup)!;
  expect([popup.ui.skillName.text, popup.ui.box_skill_1.gray, popup.ui.box_skill_2.gray]).toEqual([
    '疾行 Lv.1',
    false,
    true,
  ]);
  popup.onHide();

  await openBag();
  await tapPart(BoosterBagView, SERVO);
  await pressTip('合成');
  press(popup.ui.btn_upgrade);
  // The second press comes before any reply and must not send a second request, as the count of
  // one below checks.
  press(popup.ui.btn_upgrade);
  await settle();
  expect(client.line.bodies(ArmorMsg.REQ_ARMOR_COMPOSE)).toHaveLength(1);
  // Three SERVO have become one part of the next config, and the popup has closed itself.
  expect([bag(), popup.isShow()]).toEqual([[SERVO + 1], false]);

  await openPage();
  await insert(1, SERVO + 1);
  // The replaced SERVO goes back to the bag and is not lost.
  expect([worn(), bag()]).toEqual([[THRUSTER, SERVO + 1], [SERVO]]);
  const stars = childrenOf(page.partList.getCell(1)!).stars.children;
  expect(stars.filter(({ visible, gray }) => visible && !gray)).toHaveLength(2);

  await tap(page.partList, 0);
  await pressTip('卸下');
  expect([worn(), bag()]).toEqual([[SERVO + 1], [THRUSTER, SERVO]]);
});

test('as many parts are composed as chosen', async () => {
  await give([SERVO, 7]);
  await openBag();
  await tapPart(BoosterBagView, SERVO);
  await pressTip('合成');
  const { ui } = m.uiMgr.getUI(BoosterArmorPopup)!;
  const { _max, _num } = childrenOf(ui.numBatchBox);
  press(_max);
  // Seven parts allow two compositions of three, so the text names 6 used out of 7.
  expect([_num.text, ui.partCount.text]).toEqual(['2', '消耗6个，背包中有7个']);
  press(ui.btn_upgrade);
  await settle();
  // One SERVO is left over, next to the two composed parts.
  expect(bag()).toEqual([SERVO, SERVO + 1, SERVO + 1]);
});

test('popups that are opened again before the reply then offer only the parts that are left', async () => {
  await give([SERVO, 3], [THRUSTER, 1]);
  await openBag();
  await tapPart(BoosterBagView, SERVO);
  await pressTip('合成');
  const popup = m.uiMgr.getUI(BoosterArmorPopup)!;
  const { btn_upgrade, partCount } = popup.ui;
  // Replies are held back from here, so the popup is closed and opened again while the bag on the
  // client is still the old one.
  client.line.hold();
  press(btn_upgrade);
  popup.onHide();
  await m.boosterArmor_m.showComposeTip();
  await client.line.release();
  // Once the reply is in, the popup that was reopened shows 0 parts left and hides its button.
  expect([popup.isShow(), btn_upgrade.visible, partCount.text]).toEqual([true, false, '消耗3个，背包中有0个']);
  popup.onHide();

  await openPage();
  client.line.hold();
  // The same race for the selection: it is opened again before the reply to the insertion arrives.
  await insert(0, THRUSTER);
  await m.boosterArmor_m.showArmorSelect();
  await client.line.release();
  const { list_panel } = m.uiMgr.shownUI(BoosterPartSelectTip)!.ui;
  const [page] = list_panel.contentBox.children as List<Pt_ArmorEquip>[];
  // THRUSTER is now worn and no longer offered. `filter(Boolean)` removes the free cells, whose
  // config is 0.
  expect(page!.array.map(({ config_id }) => config_id).filter(Boolean)).toEqual([SERVO + 1]);
});

test('composing a worn part leaves it in its slot until the bag holds enough', async () => {
  await give([SERVO, 3]);
  const page = await openPage();
  // One of the three is worn, which leaves two in the bag, one short of a composition.
  await insert(0, SERVO);
  client.line.forget();
  await tap(page.partList, 0);
  await pressTip('合成');
  // The empty `sent` shows that the client refuses by itself, without asking the server.
  expect([client.tips().at(-1), client.line.sent, worn()]).toEqual(['合成零件数量不足', [], [SERVO]]);

  await give([SERVO, 1]);
  await tap(page.partList, 0);
  await pressTip('合成');
  // Three of the four SERVO are used up. The result takes the slot and the fourth part is in the
  // bag.
  expect([worn(), bag()]).toEqual([[SERVO + 1], [SERVO]]);
});

test('a worn part is not composed into one that its hero wears already', async () => {
  await give([SERVO, 4], [SERVO + 1, 1]);
  const page = await openPage();
  await insert(0, SERVO);
  await insert(1, SERVO + 1);
  // The three SERVO in the bag would be enough, so the dot is off only because slot 1 already
  // holds the part that would result.
  expect(childrenOf(page.partList.getCell(0)!).itemRedDot.visible).toBe(false);
  client.line.forget();
  await tap(page.partList, 0);
  await pressTip('合成');
  expect([client.tips().at(-1), client.line.sent, worn()]).toEqual(['该英雄已镶嵌相同的零件', [], [SERVO, SERVO + 1]]);
});

test('a worn part stays on if the player is gone before its better one is composed', async () => {
  const line = await withCuts(client);
  await give([SERVO, 4]);
  await openPage();
  await insert(0, SERVO);
  // The connection breaks during the action, so the client can't carry out any later step. The
  // hero must still wear the old part then, and not have an empty slot.
  await line.cutAfter(0, m.boosterArmor_m.reqComposePartByRole);
  expect([...slotsOf(heroesOf(client.player)[0]!).values()]).toMatchObject([{ config_id: SERVO }]);
});

test.each(['reqEquipPart', 'reqUnEquipPart', 'reqComposePartByRole', 'reqOneKeyCompose'] as const)(
  '%s leaves client and server in agreement when its reply is lost',
  async (action) => {
    const line = await withCuts(client);
    await give([SERVO, 4], [THRUSTER, 1]);
    await openPage();
    await insert(0, SERVO);
    const armor = m.boosterArmor_m;
    // Chooses THRUSTER as the part for `reqEquipPart`, which takes no argument here.
    armor.setCurSelectPartId(armor.getPartBagItemsByConfigId(THRUSTER)[0]!.armor_id);
    await line.cutAfter(0, armor[action]);
    await line.reconnect();
    await settle();
    const onServer = [...slotsOf(heroesOf(client.player)[0]!).values()].map(({ config_id }) => config_id);
    expect(worn()).toEqual(onServer);
    // Five parts were given. Equipping and taking off only move them, while composing turns three
    // into one and leaves three in all.
    expect(bag().length + onServer.length).toBe(action.includes('Compose') ? 3 : 5);
  },
);

test('the one-key buttons compose through all ranks, fill and upgrade the slots, and refuse when nothing changes', async () => {
  await give([SERVO, 11], [THRUSTER, 1], [TURBINE, 1]);
  await openPage();
  await insert(0, SERVO);
  const { composeAllBtn, insertAllBtn } = await openBag();
  // Composing comes first, so that the insertion can use the parts it makes.
  for (const button of [composeAllBtn, insertAllBtn]) {
    expect(childrenOf(button).getRedDot.visible).toBe(true);
    press(button);
    await settle();
    expect(childrenOf(button).getRedDot.visible).toBe(false);
  }
  // One SERVO is worn and ten are in the bag. Nine of them make three of the next config, and
  // these make one `SERVO + 2`, with one SERVO left. The insertion then swaps the worn SERVO for
  // the best one, so two SERVO end up in the bag.
  expect([worn(), bag()]).toEqual([
    [SERVO + 2, THRUSTER, TURBINE],
    [SERVO, SERVO],
  ]);
  // Called to discard the tips so far, since the check below expects exactly the two refusals.
  client.tips();
  press(composeAllBtn);
  press(insertAllBtn);
  await settle();
  expect(client.tips()).toEqual([
    expect.stringContaining('没有可合成的零件'),
    expect.stringContaining('没有可镶嵌的零件'),
  ]);
});

test('levels and new heroes unlock slots, and a suit with more parts than it needs stays green', async () => {
  const page = await openPage();
  await tap(page.partList, 3);
  // The cell at index 3 is still locked and names level 20, which the commands below go past.
  expect([client.tips(), textsOf(page.partList.getCell(3)!)]).toEqual([['该部位尚未解锁'], ['20级解锁']]);
  await client.gm('pass_stage 8');
  await client.gm('set_level 30');
  await give([SERVO, 1], [SERVO + 1, 1], [SERVO + 2, 1], [THRUSTER, 1], [TURBINE, 1]);
  await m.boosterArmor_m.reqOneKeyInsert();
  await settle();
  // Five parts of the suit are worn although its level needs four, so the count exceeds the need
  // and must not turn red.
  expect(childrenOf(page.armorSkillList.getCell(0)!).num).toMatchObject({ text: '5/4', color: '#2ce309' });

  await client.gm('add_hero 2');
  m.common_tab.selectRoleByHid(heroesOf(client.player)[1]!.id);
  // A new hero has the slots but no parts, so its score starts at 0.
  expect([page.partList.array.length, page.r_power.text]).toEqual([9, '0']);
});

test('the collection filters by suit and rank, and its tips offer no action', async () => {
  press((await openPage()).btn_collect);
  await settle();
  const { btn_sort_star, btn_sort_level, sort_list, partList, txt_none } =
    m.uiMgr.getUI(BoosterArmorCollectionView)!.ui;
  press(btn_sort_star);
  tapCell(sort_list, 1);
  press(btn_sort_level);
  // Entry 2 becomes filter index 1, which keeps ranks above 1 and up to 2. That is why each
  // expected id is the one-star id plus 1.
  tapCell(sort_list, 2);
  expect(partList.array).toMatchObject([THRUSTER, SERVO, TURBINE].map((id) => ({ id: id + 1 })));
  await tap(partList, 0);
  expect(tipButtons().map(([label]) => label)).toEqual(['获取途径']);
  press(btn_sort_level);
  // Entry 4 becomes index 3, which asks for ranks above 3. This suit has none, so the empty text
  // appears.
  tapCell(sort_list, 4);
  expect([partList.array, txt_none.visible]).toEqual([[], true]);
});

test('the server refuses invalid armour requests and changes nothing', async () => {
  await give([SERVO, 4], [CHIP + 2, 3]);
  // The bag holds the four SERVO first, then the three `CHIP + 2`, which `top` collects.
  const [a = 0, b = 0, c = 0, d = 0, ...top] = partsInBag(client.player).map(({ armor_id }) => armor_id);
  const install = (index_id: number, armor_id: number) =>
    ask(ArmorMsg.REQ_INSTALL_ARMOR_PART, { hero_id: hero, index_id, armor_id });
  const takeOff = (index_id: number) => ask(ArmorMsg.REQ_ARMOR_TAKE_OFF, { hero_id: hero, index_id });
  const compose = (...armor_id: number[]) => ask(ArmorMsg.REQ_ARMOR_COMPOSE, { armor_id });
  await install(1, a);
  // With three SERVO, three CHIP and these, the bag holds 175 parts, which leaves no room for the
  // part taken off.
  await give([THRUSTER, 169]);
  const before = partsInBag(client.player);
  // Part `a` is worn in slot 1, so it is gone from the bag, and `b` has the same config, so the
  // hero can't wear it too. The bad compositions repeat an id, bring too few parts, mix configs or
  // bring one too many with a repeat.
  for (const [request, code] of [
    [() => install(4, b), Code.partSlotClosed],
    [() => install(10, b), Code.partSlotClosed],
    [() => install(2, a), Code.noSuchItem],
    [() => install(2, b), Code.partWorn],
    [() => takeOff(2), Code.partSlotEmpty],
    [() => takeOff(1), Code.partBagFull],
    [() => compose(b, b, b), Code.badRequest],
    [() => compose(b, c), Code.badRequest],
    [() => compose(b, c, top[0]!), Code.badRequest],
    [() => compose(b, c, d, d), Code.badRequest],
    [() => compose(...top), Code.highestLevel],
  ] as const) {
    // The source of the request is the message, so a failure shows which case it was.
    expect((await request()).res.result, String(request)).toBe(code);
  }
  expect(partsInBag(client.player)).toEqual(before);
});
