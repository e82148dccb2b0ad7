/*
 * Drives the item popup through its real buttons with one piece of equipment from the player's own
 * bag. The piece goes into storage, comes back and is worn by the first hero, so each step depends
 * on the one before.
 */
import { expect, test } from 'vitest';
import { bagOf } from '#server/features/bag/index';
import { ViewIdConst } from '#src/config/viewIds';
import { openClient, press } from '#src/game/testClient';
import type { Id } from '#src/proto';
import { BagPopUIView } from './BagPopUIView';
import { BagPopType } from './bagTypes';

test("the item popup's buttons store a piece, fetch it back and put it on", async () => {
  const { player, unlock, idle } = await openClient();
  await unlock(ViewIdConst.UI_EQUIP);
  // The starting bag must hold at least one piece that has an equipment row.
  const { id, kind } = bagOf(player).all.find(({ kind }) => m.st.getEquipItem(kind))!;
  const inBag = () => m.bag_m.getItemIdsByTabId(kind)?.[0];
  async function act(pieceId: Id | undefined, place: BagPopType, name: string): Promise<void> {
    await m.bag_m.setCurBagPopData(pieceId ?? null, kind, place);
    const button = m.uiMgr.getUI(BagPopUIView)!.ui.btn_group.getChildByName(name)!;
    expect(button.visible, name).toBe(true);
    // Equipping needs a chosen hero, so the hero is pressed first.
    if (name === 'equip') press(m.uiMgr.getUI(BagPopUIView)!.ui.hero1);
    press(button);
    await idle();
    expect(m.uiMgr.isShowing(BagPopUIView), name).toBe(false);
  }

  await act(id, BagPopType.bagPop, 'pushInStorage');
  expect(inBag()).toBeUndefined();
  await act(id, BagPopType.storagePop, 'pullOutStorage');
  // The id is read again from the bag after the trip through storage.
  const piece = inBag()!;
  await act(piece, BagPopType.bagPop, 'equip');
  expect(m.equip_m.isWearByUid(m.role_m.getRoleByIndex(0)!.h_id, piece)).toBe(true);
});
