/*
 * Runs the drone feature from the pages through to the server's bag, fighters and refusals. Each
 * test starts with a new client, brings the drones into the needed state with `give` and
 * `activate`, opens a page and presses its nodes. Results are read from the page texts, the shared
 * model and the server's player, so both sides have to agree. Random rolls are mocked where an
 * upgrade's outcome matters.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { droneParts, drones } from '#content/features/drones';
import type { DisplayNode, List } from '#engine';
import { giveItems } from '#server/features/bag/Delivery';
import { bagOf } from '#server/features/bag/stores';
import { totalPower } from '#server/features/heroes/attributes';
import { playerFighters } from '#server/fights/fighters';
import { Code } from '#server/game/Refusal';
import { EquipFlag } from '#src/config/drones';
import type { Pair } from '#src/config/rows/Row';
import { ask } from '#src/framework/network/replies';
import { type Client, openClient, override, pass, press, textsOf } from '#src/game/testClient';
import { DroneMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { AssassinType } from './AssassinConst';
import { AssassinEquipSelectUIView } from './AssassinEquipSelectUIView';
import { AssassinEquipUIView } from './AssassinEquipUIView';
import { AssassinMainUIView } from './AssassinMainUIView';
import { AssassinSelectedUIView } from './AssassinSelectedUIView';
import { AssassinUpgradeUIView } from './AssassinUpgradeUIView';

const [first, second, third] = [drones[0]!, drones[1]!, drones[2]!];
const { screws, servo, module } = droneParts;

let client: Client;

beforeEach(async () => {
  client = await openClient({}, {}, ['open_function 382501', 'pass_stage 6', 'add_hero 2']);
  await client.unlock(392501, 392502, 392503);
});

/**
 * Taps start requests that nobody awaits here, so a test must settle before it reads a result.
 */
async function settle(): Promise<void> {
  await client.idle();
  pass(40);
}

/**
 * Presses all nodes in a row and settles once at the end. Passing the same button twice therefore
 * makes a double press, the second coming before the first has been dealt with.
 */
async function tap(...nodes: (DisplayNode | null | undefined)[]): Promise<void> {
  for (const node of nodes) press(node!);
  await settle();
}

const tapCell = (list: List, index: number) => tap(list.getCell(index));

async function give(...items: Pair[]): Promise<void> {
  giveItems(client.player, items);
  await settle();
}

/**
 * Sends the requests directly, without the main page. The client's model does not learn of them
 * that way, so the fresh main data is pushed to it at the end.
 */
async function activate(...list: typeof drones): Promise<void> {
  await give(...list.map(({ core }): Pair => [core, 1]));
  for (const { id } of list) await ask(DroneMsg.REQ_MAIN_ACTIVE, { id });
  await client.push(DroneMsg.REQ_MAIN_DATA, await ask(DroneMsg.REQ_MAIN_DATA, {}));
}

async function open(type: AssassinType): Promise<void> {
  await m.assassin_m.showAssassinUIView(0, 0, type);
  await settle();
}

async function upgradePage() {
  await open(AssassinType.UPGRADE);
  return m.uiMgr.getUI(AssassinUpgradeUIView)!.ui;
}

/** Presses the button of a slot, then that of a drone in the chooser, and returns the latter's label. */
async function equip(slot: number, droneId: number): Promise<string> {
  const { list_slots } = m.uiMgr.getUI(AssassinEquipUIView)!.ui;
  // Slots count from 1, cells from 0.
  await tap(childrenOf(list_slots.getCell(slot - 1)!).button);
  // The chooser's row is looked up by id, because the position in the list need not follow the
  // ids.
  const row = m.assassin_m.getModelAssassinItem().findIndex(({ id }) => id === droneId);
  const { button } = childrenOf(m.uiMgr.getUI(AssassinEquipSelectUIView)!.ui.list_drones.getCell(row)!);
  // Read before the tap, since the tap may change or close the chooser.
  const { label } = button;
  await tap(button);
  return label;
}

/** The drone skills of each fighter; the leader comes last. */
const droneSkills = () =>
  playerFighters(client.player).map(({ p_skill_items }) =>
    p_skill_items.map(({ cfg_skill_id }) => cfg_skill_id).filter((id) => drones.some(({ skill }) => skill === id)),
  );

test('a drone is activated, raised through its first grade and equipped', async () => {
  const power = totalPower(client.player);
  expect(m.assassin_m.hasItemAssassin()).toBe(false);
  // One core pays for the activation and the other for the grade at the end.
  await give([second.core, 2], [servo, 30]);
  expect(m.assassin_m.hasItemAssassin()).toBe(true);

  await open(AssassinType.MAIN);
  const main = m.uiMgr.getUI(AssassinMainUIView)!.ui;
  await tapCell(main.list_drones, 1);
  // The last text says that 2 cores are owned and 1 is needed.
  expect(textsOf(main)).toEqual(expect.arrayContaining(['未激活', '满级属性', '2/1']));
  // The double press must activate only once, so one of the two cores has to remain.
  await tap(main.btn_active, main.btn_active);
  expect(bagOf(client.player).count(second.core)).toBe(1);
  expect(textsOf(main)).toEqual(expect.arrayContaining([second.name, '已激活', '当前属性']));
  expect(totalPower(client.player)).toBeGreaterThan(power);

  const ui = await upgradePage();
  // Such a high roll lets an upgrade succeed only if its chance is practically certain, which the
  // automatic choice has to reach each time.
  vi.spyOn(client.player.game, 'random').mockReturnValue(0.99);
  for (let level = 1; level <= 5; level++) {
    await tap(ui.btn_auto);
    expect(ui.txt_rate.text).toBe('成功率：100%');
    // A double press again: the level may rise by one only, or the next line fails.
    await tap(ui.btn_upgrade, ui.btn_upgrade);
    expect(ui.txt_state.text).toBe(`1阶${level}级`);
  }
  // After level 5 the same button offers the grade, and the automatic choice is hidden because a
  // grade takes no luck materials.
  expect([ui.btn_upgrade.label, ui.btn_auto.visible]).toEqual(['升阶', false]);
  await tap(ui.btn_upgrade);
  // A new grade starts at level 1, not 0, so 4 of its 5 levels are left.
  expect([ui.txt_state.text, ui.txt_nextTip.text]).toEqual(['2阶1级', '再提升4级可升至3阶']);
  expect(ui.list_nextAttr.array).toEqual(m.st.table.cfg_uavstrength.row(207)?.attributes);
  expect(bagOf(client.player).count(second.core)).toBe(0);

  await open(AssassinType.EQUIP);
  expect(await equip(1, second.id)).toBe('装备');
  // Only the leader, who comes last, carries the skill of the equipped drone.
  expect(droneSkills()).toEqual([[], [second.skill]]);
});

test('drones move between slots, and a newly unlocked slot is usable when the page opens again', async () => {
  await activate(first, second, third);
  await open(AssassinType.EQUIP);
  expect(textsOf(m.uiMgr.getUI(AssassinEquipUIView)!.ui)).toContain('英雄达到25级解锁');
  // Leaving the equip page and returning makes it open again after the level has changed, which is
  // what the test is about.
  await open(AssassinType.MAIN);
  await client.gm('set_level 25');
  await open(AssassinType.EQUIP);

  // Each row gives the slot, the drone, the expected button label and the leader's drones in slot
  // order afterwards. The rows build on each other. In the fourth, the second drone moves from
  // slot 2 to slot 1 and pushes out the third, so slot 2 is left empty and one skill remains. The
  // last row takes it off again.
  for (const [slot, drone, label, inOrder] of [
    [2, first, '装备', [first]],
    [1, third, '装备', [third, first]],
    [2, second, '更换', [third, second]],
    [1, second, '更换', [second]],
    [1, second, '卸下', []],
  ] as const) {
    // The label depends on the slot: it offers to equip for an empty one, to replace for one held
    // by another drone, and to take off for the drone already in it.
    expect(await equip(slot, drone.id)).toBe(label);
    expect(droneSkills().at(-1)).toEqual(inOrder.map(({ skill }) => skill));
  }
});

test('the drone chooser does not open again while the choice is being sent', async () => {
  await activate(first);
  await open(AssassinType.EQUIP);
  const slotButton = childrenOf(m.uiMgr.getUI(AssassinEquipUIView)!.ui.list_slots.getCell(0)!).button;
  await tap(slotButton);
  const chooser = m.uiMgr.getUI(AssassinEquipSelectUIView)!;
  // Both presses come without a pause, so the slot button is pressed before the choice has been
  // answered.
  await tap(childrenOf(chooser.ui.list_drones.getCell(0)!).button, slotButton);
  // The changed label proves that the choice itself went through and only the second opening was
  // stopped.
  expect([chooser.isShow(), slotButton.label]).toEqual([false, '更换']);
});

test('materials stay chosen while the bag holds them, and a failed upgrade uses them up', async () => {
  await activate(first);
  await give([screws, 2]);
  const ui = await upgradePage();
  await tapCell(ui.list_materials, 0);
  const picker = m.uiMgr.getUI(AssassinSelectedUIView)!.ui;
  await tapCell(picker.list_candidates, 0);
  // The first cell is tapped again because one screw is still spare. After this tap both are in
  // slots, so the candidates are empty and the chance is 2 × 25%.
  await tapCell(picker.list_candidates, 0);
  expect([picker.txt_empty.visible, picker.txt_rate.text]).toEqual([true, '成功率：50%']);
  await tapCell(picker.list_materials, 0);
  await tap(picker.btn_cancel);
  // A change in the bag must not disturb the one screw that is still chosen.
  await give([module, 1]);
  expect(ui.txt_rate.text).toBe('成功率：25%');

  // The roll equals the chance of 25% exactly and must fail, so only a roll below the chance
  // succeeds.
  vi.spyOn(client.player.game, 'random').mockReturnValue(0.25);
  client.tips();
  await tap(ui.btn_upgrade);
  expect(client.tips()).toEqual(['改装失败，材料已消耗']);
  // Only the chosen screw is used up. The one taken out of its slot earlier is still in the bag.
  expect([ui.txt_state.text, ui.txt_rate.text, bagOf(client.player).count(screws)]).toEqual([
    '0阶0级',
    '成功率：0%',
    1,
  ]);

  await tap(ui.btn_auto);
  // The last screw fills one of five slots, and each of the other four gives a refusal.
  expect(client.tips()).toEqual(Array(4).fill('【材料不足】'));
  await client.gm('get_item 200102 1');
  expect(m.assassin_m.getcurAssassinData()?.chosenIds).toEqual([screws]);
  // This request goes past the page and spends the last screw. The slot must then be emptied,
  // because the bag no longer holds what was chosen.
  await ask(DroneMsg.REQ_UPGRADE_DATA, { id: first.id, info_list: [screws], xid: 101 });
  await settle();
  expect(m.assassin_m.getcurAssassinData()?.chosenIds).toEqual([]);
});

test('a late reply leaves the materials that were chosen for another drone meanwhile', async () => {
  await activate(first, second);
  await give([screws, 2], [servo, 2]);
  const ui = await upgradePage();
  await tap(ui.btn_auto);
  // Holds back the traffic, so that the reply to the first drone's upgrade comes only after the
  // second drone has its materials.
  client.line.hold();
  press(ui.btn_upgrade);
  m.assassin_m.setSelectItem(1);
  press(ui.btn_auto);
  // Taken before the reply arrives, to compare with what is left after it.
  const chosen = m.assassin_m.getcurAssassinData()!.chosenIds;
  await client.line.release();
  const drone = m.assassin_m.getcurAssassinData()!;
  // The length check matters: without it, two empty lists would also count as equal.
  expect([drone.id, chosen.length > 0, drone.chosenIds]).toEqual([second.id, true, chosen]);
});

test('the automatic choice takes the cheapest material if each alone is more than enough', async () => {
  await activate(first);
  await give([servo, 3], [module, 3]);
  const ui = await upgradePage();
  const drone = m.assassin_m.getcurAssassinData()!;
  // Both values are more than an upgrade can need, so neither material fits and the cheaper one
  // has to be taken.
  vi.spyOn(drone, 'luckOf').mockImplementation((id) => (id === module ? 300 : 150));
  client.tips();
  await tap(ui.btn_auto);
  // One servo is enough, so the loop ends there. The empty slots that remain must not cause
  // refusals.
  expect([drone.chosenIds, client.tips()]).toEqual([[servo], []]);
});

test('a full bag stops an operation before it is sent', async () => {
  await give([first.core, 1]);
  await open(AssassinType.MAIN);
  // Replaces the client's view of its bag only. The server would still accept the request, so the
  // stop has to come from the client.
  override({ bag_m: { getAllBagGoodsId: () => Array(200) } });
  // There are no model files here, which the page has said.
  client.tips();
  await tap(m.uiMgr.getUI(AssassinMainUIView)!.ui.btn_active);
  // The empty list of request bodies shows that nothing was sent, besides the tip being shown.
  expect([client.tips(), client.line.bodies(DroneMsg.REQ_MAIN_ACTIVE)]).toEqual([['背包已满，请先清理背包'], []]);
});

test('the server refuses invalid drone requests and takes no materials for them', async () => {
  await activate(first);
  // The player owns a spare core and more screws than a request uses, so a refused request that
  // took something would show in the counts.
  await give([first.core, 1], [screws, 9]);
  // Valid values are the defaults, so each case below spoils only what it is meant to test.
  const upgrade = (info_list: number[], xid = 101) => ask(DroneMsg.REQ_UPGRADE_DATA, { id: first.id, info_list, xid });
  const put = (type: number, weapon_id: number, flag = EquipFlag.equip) =>
    ask(DroneMsg.REQ_EQUIP_OPERATION, { type, weapon_id, flag });
  // Each request breaks one rule. Six screws are one more than there are slots, the servo is not
  // owned, and taking off fails because the drone was never put into slot 1.
  for (const [request, code] of [
    [() => ask(DroneMsg.REQ_MAIN_ACTIVE, { id: first.id }), Code.droneActive],
    [() => ask(DroneMsg.REQ_MAIN_ACTIVE, { id: second.id }), Code.notEnoughMaterial],
    [() => upgrade([]), Code.noDroneMaterial],
    [() => upgrade([screws], 102), Code.badRequest],
    [() => upgrade([0]), Code.badRequest],
    [() => upgrade([first.core]), Code.badRequest],
    [() => upgrade(Array(6).fill(screws)), Code.badRequest],
    [() => upgrade([screws, servo]), Code.notEnoughMaterial],
    [() => put(2, first.id), Code.droneSlotLocked],
    [() => put(1, second.id), Code.droneInactive],
    [() => put(1, first.id, EquipFlag.takeOff), Code.badRequest],
  ] as const) {
    // The request's source text is the message, which tells the failing case apart from the
    // others.
    expect((await request()).res.result, String(request)).toBe(code);
  }
  // Checked once after all the requests, so this covers the whole table: the 1 core and 9 screws
  // given above must still be there.
  expect([first.core, screws].map((id) => bagOf(client.player).count(id))).toEqual([1, 9]);
});
