/*
 * Plays equipment, renewal and buff scenarios through a client joined to a game server, using the
 * real configuration tables. Tests give goods on the server, act through the client's modules or
 * its buttons, and then compare texts, balances and worn pieces. Time is driven by hand: the
 * server clock is moved explicitly, while `pass` advances the client. After each action a test has
 * to settle, or it would read the state from before the reply.
 */
import { expect, test } from 'vitest';
import { pets } from '#content/features/equipment';
import { growthItems } from '#content/features/growthGoods';
import { stage } from '#engine';
import { Currency, giveAssets, pay } from '#server/features/assets';
import { bagOf, giveItems } from '#server/features/bag/index';
import { wornBy } from '#server/features/equipment/worn';
import { heroesOf } from '#server/features/heroes/Hero';
import { passSecond } from '#server/game/moments';
import { BagItemType } from '#src/Bus/Bag/bagTypes';
import { ViewIdConst } from '#src/config/viewIds';
import {
  openClient,
  openDevelopedClient,
  pass,
  press,
  pressDetailButton,
  tapCell,
  textsOf,
} from '#src/game/testClient';
import { BuffMenuView } from './BuffMenuView';
import { EquipPopUIView } from './EquipPopUIView';
import { EquipUIView } from './EquipUIView';
import { EquipPartId, equipFuncBtn } from './equipParts';
import type { Slot } from './slots';

/**
 * Gives each test a level 60 player with the equipment page already open, along with the id of the
 * current hero.
 */
async function openEquipPage() {
  const client = await openClient({}, {}, ['set_level 60']);
  // Idles twice: first for the replies to the last action, then for whatever the 200 ms of client
  // time set off.
  const settle = async () => {
    await client.idle();
    pass(200);
    await client.idle();
  };
  await client.unlock(ViewIdConst.UI_EQUIP);
  m.equip_m.showEquipUIByIndex(0);
  await settle();
  return { ...client, settle, hid: m.equip_m.curHid! };
}

test('an expired pet is renewed from its slot for the price in the dialog', async () => {
  const { player, server, toast, settle } = await openEquipPage();
  // Picks the first item with an activation time, so the test depends on no particular item id.
  const pet = [...m.st.table.cfg_item!.rows.values()].find(({ activation_time }) => activation_time)!;
  // Takes the price by the same route as the renewal itself, with `delay` before the item's own
  // id, so the expected amount follows the tables.
  const [, price] = m.st.getMakertGenensData(m.equip_m.findCionCostByItemId(pet.delay || pet.id)!)!.discount![0]!;
  giveItems(player, [[pet.id, 1]]);
  giveAssets(player, [[Currency.diamond, price]]);
  await settle();
  m.equip_m.wearInEquip(m.bag_m.getItemIdsByTabId(pet.id)![0]);
  await settle();
  // The clock counts milliseconds and `time` seconds. A rental of 3600 moves it by 3601000, one
  // second past the end.
  server.clock.now += (pet.time! + 1) * 1000;
  m.equip_m.updateEquipUI();
  await settle();

  const { left_list, right_list } = m.uiMgr.getUI(EquipUIView)!.ui;
  // The pet slot may be in either list; findIndex returns -1 for the one without it, which is then
  // skipped.
  for (const list of [left_list, right_list]) {
    const slot = list.array.findIndex((one) => (one as Slot).type === EquipPartId.PET_PARTID);
    if (slot >= 0) tapCell(list, slot);
  }
  await settle();
  pass(100);
  expect(textsOf(stage)).toEqual(expect.arrayContaining(['已过期', '续费']));
  pressDetailButton('续费');
  await settle();
  const { lab_bg, btn_cost, btn_htmls } = m.uiMgr.getUI('EquipGuardTipUIView')!.ui;
  expect([lab_bg.visible, textsOf(btn_htmls)[0]]).toEqual([true, expect.stringContaining(`${price}`)]);
  // Read just before paying, so that the difference below is the cost of the renewal alone.
  const diamonds = m.YMain.Diamond;
  press(btn_cost);
  await settle();

  expect([toast.mock.lastCall?.[0], diamonds - m.YMain.Diamond]).toEqual(['续费成功！', price]);
  expect(m.uiMgr.isShowing('EquipGuardTipUIView')).toBe(false);
});

test('who cannot pay for a renewal and does not recharge stays on the page', async () => {
  const { player, settle, hid } = await openEquipPage();
  const pet = [...m.st.table.cfg_item!.rows.values()].find(({ activation_time }) => activation_time)!;
  giveItems(player, [[pet.id, 1]]);
  // Spends the whole diamond balance, which leaves 0 and makes any price too high.
  pay(player, [[Currency.diamond, m.YMain.Diamond]]);
  await settle();
  await m.equip_m.openRenewView(m.bag_m.getItemIdsByTabId(pet.id)![0]!, pet.id, hid, 1);
  press(m.uiMgr.getUI('EquipGuardTipUIView')!.ui.btn_cost);
  await settle();
  expect(textsOf(stage).join()).toContain('是否前往充值');
  // Closing the question stands for declining to recharge. The renewal dialog must be gone by
  // then, with the equipment page still showing.
  m.common_tips.hideTipsDialog();
  expect([m.uiMgr.isShowing('EquipGuardTipUIView'), m.uiMgr.isShowing(EquipUIView)]).toEqual([false, true]);
});

test('the open page shows when a rented pet expires, and the power without it', async () => {
  const { player, server, settle } = await openEquipPage();
  const pet = [...m.st.table.cfg_item!.rows.values()].find(({ activation_time }) => activation_time)!;
  const { hero_power } = m.uiMgr.getUI(EquipUIView)!.ui;
  // The power without a pet, kept as text because the last check expects exactly this value to
  // return.
  const power = hero_power.text;
  giveItems(player, [[pet.id, 1]]);
  await settle();
  m.equip_m.wearInEquip(m.bag_m.getItemIdsByTabId(pet.id)![0]);
  await settle();
  expect(Number(hero_power.text)).toBeGreaterThan(Number(power));

  passSecond(server.game);
  const worn = wornBy(player, heroesOf(player)[0]!).get(EquipPartId.PET_PARTID)!;
  // Sets the end one second ahead of the server's time, so the next passSecond reaches it without
  // waiting for the full rental.
  Object.assign(worn, { until: server.game.seconds + 1 });
  server.clock.now += 1000;
  passSecond(server.game);
  await settle();
  // Nothing is pressed or reopened before this check, so the page has to update from the expiry
  // itself.
  expect([hero_power.text, textsOf(m.uiMgr.getUI(EquipUIView)!.ui)]).toEqual([power, expect.arrayContaining(['过期'])]);
});

test('a pet that brings experience keeps its own score, though no stronger one is to replace it', async () => {
  const { player, settle, hid } = await openEquipPage();
  const { bag_m, equip_m, role_m } = m;
  giveItems(player, [[growthItems.owl, 1]]);
  await settle();
  // Remembers the score from the bag, to compare it with the worn piece's `own_score` afterwards.
  const { id, score } = bag_m.getBagEquipsByPart(EquipPartId.PET_PARTID)![0]!;
  equip_m.wearInEquip(id);
  await settle();
  // Puts a different pet into the bag, so that hadBetterEquip has a candidate to turn down.
  giveItems(player, [[pets.find(({ id }) => id !== growthItems.owl)!.id, 1]]);
  await settle();
  expect(equip_m.hadBetterEquip(EquipPartId.PET_PARTID, hid)).toBe(0);
  expect(role_m.getRoleEquipBySlot(hid, EquipPartId.PET_PARTID)).toMatchObject({ id, own_score: score });
});

test("a piece's popup lists its attributes, puts it on and takes it off", async () => {
  const { player, settle, hid } = await openEquipPage();
  // Takes a piece that the new player already has, provided that its kind has an equipment row.
  const { id, kind } = bagOf(player).all.find(({ kind }) => m.st.getEquipItem(kind))!;
  const { parts, base_attribute } = m.st.getEquipItem(kind)!;
  const [attribute, value] = base_attribute![0]!;

  // The mode names the state of the piece and not the action on offer: `unwear` shows a piece that
  // is not worn, with the button to wear it.
  await m.equip_m.showEquipPop(id, kind, parts, equipFuncBtn.unwear);
  const { more_panel, btn_group, wear_btn, unwear_btn } = m.uiMgr.getUI(EquipPopUIView)!.ui;
  const lines = textsOf(more_panel);
  expect(lines).toContain(`${m.st.getAttrDataById(attribute)!.display_name}: ${value}`);
  expect(textsOf(btn_group)).toEqual(['穿戴']);
  press(wear_btn);
  await settle();
  expect([m.equip_m.isWearByUid(hid, id), m.uiMgr.isShowing(EquipPopUIView)]).toEqual([true, false]);

  await m.equip_m.showEquipPop(id, kind, parts, equipFuncBtn.wear);
  // The worn piece must list at least the same lines as before; arrayContaining allows more.
  expect(textsOf(more_panel)).toEqual(expect.arrayContaining(lines));
  expect(textsOf(btn_group)).toEqual(expect.arrayContaining(['替换', '卸下']));
  press(unwear_btn);
  await settle();
  // Taking it off must also return the same piece, with its id unchanged, to the bag.
  expect([m.equip_m.isWearByUid(hid, id), m.bag_m.getItemIdsByTabId(kind)]).toEqual([
    false,
    expect.arrayContaining([id]),
  ]);
});

test('the menu of buffs shows one until its time is up', async () => {
  const { player, server, settle, hid } = await openEquipPage();
  const item = [...m.st.table.cfg_item!.rows.values()].find(({ type }) => type === BagItemType.buff)!;
  const { state_name, duration } = m.st.getStateFight(item.state_id![1]!)!;
  giveItems(player, [[item.id, 1]]);
  await settle();
  m.bag_m.useBagItem(hid, m.bag_m.getBagItemByItemId(item.id));
  await settle();
  const isListed: boolean[] = [];
  // The steps add up: for a duration of 60, the menu is opened at 59 seconds and again at 60. The
  // buff must be listed the first time and gone the second.
  for (const seconds of [duration! - 1, 1]) {
    server.clock.now += seconds * 1000;
    // Opens the view anew in each round, so this checks what it lists on opening and not a running
    // countdown.
    const view = (await m.uiMgr.showUI(BuffMenuView))!;
    await settle();
    isListed.push(textsOf(view.ui.buffList).includes(state_name!));
    m.uiMgr.hideUI(BuffMenuView);
  }
  expect(isListed).toEqual([true, false]);
});

test('the menu of buffs stays at the chosen hero when one of his buffs ends', async () => {
  const { player, server, idle } = await openDevelopedClient();
  const item = [...m.st.table.cfg_item!.rows.values()].find(({ type }) => type === BagItemType.buff)!;
  const { duration = 0 } = m.st.getStateFight(item.state_id![1]!)!;
  // Uses a hero chosen by index, because the point is that the selection stays on him.
  const { h_id } = m.role_m.getRoleByIndex(1)!;
  giveItems(player, [[item.id, 1]]);
  await idle();
  m.bag_m.useBagItem(h_id, m.bag_m.getBagItemByItemId(item.id));
  await m.uiMgr.showUI(BuffMenuView);
  await idle();
  m.common_tab.selectRoleByHid(h_id);
  server.clock.now += duration * 1000;
  // Moves the client by the same span as the server, so the buff runs out on both sides while the
  // menu is open.
  pass(duration * 1000);
  await idle();
  expect(m.role_m.getCurHid()).toBe(h_id);
});
