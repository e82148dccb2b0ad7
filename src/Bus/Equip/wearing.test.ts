/*
 * These tests drive the real managers on `m` together with a server, and compare what the client
 * shows with what the server holds. A test opens a client, unlocks the windows it needs, calls a
 * manager as a button would, and then waits with `idle` or `vi.waitFor` before it looks. `pass`
 * moves the clock on, and `line` delays replies so that the order of events can be chosen. Server
 * helpers such as `bagOf`, `wornBy` and `heroesOf` serve both to prepare a state and to check the
 * result.
 */
import { expect, test, vi } from 'vitest';
import { stage } from '#engine';
import { bagOf, giveItems, takeItems } from '#server/features/bag/index';
import { wornBy } from '#server/features/equipment/worn';
import { attributesOf } from '#server/features/heroes/attributes';
import { heroesOf } from '#server/features/heroes/Hero';
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { funcBtn } from '#src/Bus/Bag/funcBtn';
import { bagButtons } from '#src/Bus/Bag/ItemActions';
import { ETabSocialType } from '#src/Bus/Social/SocialModule';
import { RoleAttrMap as att } from '#src/battle/rules/RoleAttrMap';
import { EquipPart } from '#src/config/itemKinds';
import { ViewIdConst } from '#src/config/viewIds';
import { openClient, openDevelopedClient, pass, pressDetailButton, textsOf } from '#src/game/testClient';

/**
 * A function rather than a constant, because the table can only be read once a client has been
 * opened and `m.st` is filled.
 */
const pieces = () => [...m.st.table.cfg_itemequip!.rows.values()];

test('every piece of equipment asks for a hero, and can be shown and stored', async () => {
  const { player, idle } = await openClient();
  for (const { id } of pieces()) {
    const item = m.st.GetItemData(id)!;
    expect(item.choose, item.name).toBe(1);
    expect(bagButtons(item), item.name).toEqual(expect.arrayContaining([funcBtn.show, funcBtn.pushInStorage]));
  }
  // The first item in the bag that has an equipment row. The test relies on a new player owning at
  // least one.
  const piece = bagOf(player).all.find(({ kind }) => m.st.getEquipItem(kind))!;
  // `pushInStorageFunc` takes no argument, so the piece to store has to be selected first.
  m.bag_m.setCurGoodId(piece.id, piece.kind);
  m.bag_m.pushInStorageFunc();
  await idle();
  expect(bagOf(player).all.map(({ id }) => id)).not.toContain(piece.id);
});

test('a change of equipment is signalled when the new list has arrived, even on a slow connection', async () => {
  const { unlock, idle } = await openClient();
  await unlock(ViewIdConst.UI_EQUIP);
  m.equip_m.showEquipUIByIndex(0);
  await idle();
  const hid = m.equip_m.curHid!;
  const worn: number[] = [];
  // The length is read at the moment of the signal. A signal sent before the reply would record 0,
  // and a repeated one would add a second entry; the checks below rule out both.
  m.equip_m.equip_change.add(() => worn.push(m.role_m.getRoleEquipById(hid)?.length ?? 0));

  await m.equip_m.model.wearAllEquipsProto(hid);
  // The new list has been requested, but the reply has not arrived yet.
  pass(500);
  await idle();

  expect(worn).toHaveLength(1);
  expect(worn[0]).toBeGreaterThan(0);
});

test("after viewing another player's heroes, the player's own hero is selected again", async () => {
  const { server, world, unlock, idle } = await openClient();
  await unlock(ViewIdConst.UI_EQUIP);
  await server.enter('bob');
  const bob = world.playerOfAccount('bob')!;
  // The own hero is selected explicitly, so that there is a known choice to return to.
  const own = m.role_m.getRoleByIndex(0)!;
  m.role_m.set_Er_CurRoleId(own.h_id, own.role_id);

  m.equip_m.checkOtherPlayerInfo(bob.id);
  await idle();
  // The other player's heroes arrive with a reply. Only once their first hero is selected does
  // closing the window have anything to restore.
  await vi.waitFor(() => expect(m.equip_m.curHid).toBe(heroesOf(bob)[0]!.id));
  m.uiMgr.hideUI('OtherEquipUIView');

  expect([m.role_m.getCurHid(), m.equip_m.curHid]).toEqual([own.h_id, own.h_id]);
});

test('a hero that was jumped to is forgotten when the page is left for another window', async () => {
  const { idle } = await openDevelopedClient();
  // Opens the page, notes the selected hero, and then leaves by switching to the bag. The hero is
  // read before the switch, since leaving is what should make the page forget it.
  const open = async (show: () => unknown) => {
    await show();
    await idle();
    pass(20);
    const shown = m.equip_m.curHid;
    await m.common_tab.showETabViewByType('BagView');
    return shown;
  };
  const first = await open(() => m.equip_m.showEquipUIByIndex());
  const other = m.role_m.getLineUpIds().find((hid) => hid !== first)!;
  // The jump selects `other` for one visit only; the next plain opening has to give `first` again.
  expect(await open(() => m.equip_m.showEquipUIByJumpHid(other))).toBe(other);
  expect(await open(() => m.equip_m.showEquipUIByIndex())).toBe(first);
});

test("viewing another player's heroes closes the popup that would cover them", async () => {
  const { server, world, unlock } = await openClient();
  await unlock(ViewIdConst.UI_EQUIP);
  await server.enter('bob');
  await m.uiMgr.showUI('TeamUIView');
  expect(m.uiMgr.isShowing('TeamUIView')).toBe(true);

  m.equip_m.checkOtherPlayerInfo(world.playerOfAccount('bob')!.id);
  await vi.waitFor(() => expect(m.uiMgr.isShowing('OtherEquipUIView')).toBe(true));

  expect(m.uiMgr.isShowing('TeamUIView')).toBe(false);
});

test("another player's heroes do not replace a window that was opened since they were asked for", async () => {
  const { server, world, unlock, idle, line } = await openClient();
  await unlock(ViewIdConst.UI_EQUIP);
  await server.enter('bob');
  // With the replies held back, the friends window is certain to be opened after the heroes were
  // asked for and before they arrive.
  line.hold();
  const look = m.equip_m.checkOtherPlayerInfo(world.playerOfAccount('bob')!.id);
  void m.social_m.showFriendsView();
  await line.release();
  await look;
  await idle();
  // The late reply must leave the social window as the tab on show.
  expect(m.common_tab.shownType).toBe(ETabSocialType);
});

test('a mecha that was never refined has a red dot when the bag holds the cost', async () => {
  const { player, unlock, idle } = await openClient();
  const hero = heroesOf(player)[0]!;
  const kind = pieces().find(({ parts }) => parts === EquipPart.Mecha)!.id;
  // The piece is put straight into the server's record with nothing but an id, a kind and a count,
  // so it carries no refinement.
  wornBy(player, hero).set(EquipPart.Mecha, { id: player.game.nextId(), kind, count: 1 });
  await unlock(ViewIdConst.UI_EQUIP, ViewIdConst.UI_MECHA);
  const { item: cost } = m.st.getItemEquipRefineData(kind)!;
  // Removes the whole stock of each cost item, not just the amount needed. The exact cost given
  // back later is then the only reason for the dot to appear.
  takeItems(
    player,
    cost.map(([id]) => [id, bagOf(player).count(id)]),
  );
  await idle();
  expect(m.mecha.checkHasMechaByHid(hero.id, [])).toBe(false);
  giveItems(player, cost);
  await idle();
  expect(m.mecha.checkHasMechaByHid(hero.id, [])).toBe(true);
});

test('the "装备" button in the details of a piece puts it on the only hero', async () => {
  const { player, unlock, idle } = await openClient();
  await unlock(ViewIdConst.UI_EQUIP);
  const piece = bagOf(player).all.find(({ kind }) => m.st.getEquipItem(kind))!;
  void m.bag_m.showDetail(piece.id, piece.kind, BagPopType.bagPop);

  // The clock is moved on inside the wait, so each new attempt also gives the popup another 100 ms
  // to draw its button.
  await vi.waitFor(() => {
    pass(100);
    expect(textsOf(stage)).toContain('装备');
  });
  pressDetailButton('装备');
  await idle();

  // Comparing the complete list shows that the chosen piece is worn and that nothing else was put
  // on with it.
  expect([...wornBy(player, heroesOf(player)[0]!).values()].map(({ id }) => id)).toEqual([piece.id]);
});

test("a hero's details show the totals of the equipment page", async () => {
  const { player, idle } = await openClient();
  const hero = heroesOf(player)[0]!;
  m.role_m.set_Er_CurRoleId(hero.id, hero.classId);
  await m.role_m.setRoleIdShowdetails();
  await idle();
  pass(100);

  // The server's totals may have fractions, while the page shows whole numbers rounded down.
  const totals = [att.hp, att.attack, att.defendse].map((id) => `${Math.floor(attributesOf(player, hero).get(id)!)}`);
  expect(textsOf(stage)).toEqual(expect.arrayContaining(totals));
});
