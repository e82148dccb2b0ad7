/*
 * Plays through the strengthening page and its popup by pressing their buttons in a test client.
 * `openPage` dresses the first hero, opens the page and returns `settle`, which the tests call so
 * that replies and timers can take effect before they go on.
 */
import { expect, test } from 'vitest';
import { openDevelopedClient, pass, press, textsOf } from '#src/game/testClient';
import { EquipMsg } from '#src/proto';
import { SLOTOFFSET } from './ForgeConst';
import { ForgeMain } from './ForgeMain';
import { ForgePopup } from './ForgePopup';

async function openPage() {
  const { idle, line } = await openDevelopedClient();
  const settle = async () => {
    await idle();
    // Longer than the page's pause of 100 ms after a success, so the next slot has been chosen by
    // then.
    pass(300);
    await idle();
  };
  const hid = m.role_m.getRoleByIndex(0)!.h_id;
  await m.equip_m.model.wearAllEquipsProto(hid);
  await settle();
  await m.forge.showPanel();
  m.common_tab.selectRoleByHid(hid);
  await settle();
  return { settle, line, ui: m.uiMgr.getUI(ForgeMain)!.ui };
}

test('strengthening a slot announces its new bonus, which the total then lists', async () => {
  const { settle, ui } = await openPage();
  const { btn_strong, btn_append } = ui;

  // Not every level raises a bonus, so it taps until the popup appears. The limit keeps a failure
  // from looping forever.
  for (let taps = 0; taps < 100 && !m.uiMgr.isShowing(ForgePopup); taps++) {
    press(btn_strong);
    await settle();
  }
  const { _list_active_attrs, _list_forge_attrs, _submitBtn, active_closeBtn } = m.uiMgr.getUI(ForgePopup)!.ui;
  await settle();
  const [name, amount] = textsOf(_list_active_attrs);
  expect(amount).toMatch(/^[\d.]+%$/);
  press(_submitBtn);
  await m.uiMgr.showUI(ForgePopup);
  press(active_closeBtn);
  expect(m.uiMgr.isShowing(ForgePopup)).toBe(false);

  press(btn_append);
  await settle();
  expect(textsOf(_list_forge_attrs)).toEqual(expect.arrayContaining([name, expect.stringMatching(/%$/)]));
});

test('a success leads on to the next slot, unless the player has chosen another one meanwhile', async () => {
  const { settle, line, ui } = await openPage();
  const { btn_strong, _equip_left } = ui;
  const [HELMET, VEST] = [2, 3];
  // The left column starts at part 2, so the helmet is cell 0 and the vest cell 1.
  const tapSlot = (part: number) => press(_equip_left.getCell(part - SLOTOFFSET)!);
  tapSlot(VEST);
  press(btn_strong);
  await settle();
  tapSlot(HELMET);
  // The reply is held back so that the tap on the vest falls between the request and its answer.
  line.hold();
  press(btn_strong);
  tapSlot(VEST);
  await line.release();
  await settle();
  press(btn_strong);
  await settle();
  press(btn_strong);
  const strengthened = line.bodies(EquipMsg.strengthen).map(({ pos }) => pos);
  // The third request is for the vest, because the late reply for the helmet did not replace the
  // player's choice. After that success the page moves on by itself, so the fourth is for another
  // part.
  expect(strengthened).toEqual([VEST, HELMET, VEST, expect.any(Number)]);
  expect(strengthened.at(-1)).not.toBe(VEST);
});
