import { expect, test } from 'vitest';
import { openDevelopedClient, pass, press, textsOf } from '#src/game/testClient';
import { ForgeMain } from './ForgeMain';
import { ForgePopup } from './ForgePopup';

test('strengthening a slot announces its new bonus, which the total then lists', async () => {
  const { idle } = await openDevelopedClient();
  const settle = async () => {
    await idle();
    pass(300);
    await idle();
  };
  await m.equip_m.model.wearAllEquipsProto(m.role_m.getRoleByIndex(0)!.h_id);
  await settle();
  await m.forge.showPanel();
  await settle();
  const { btn_strong, btn_append } = m.uiMgr.getUI(ForgeMain)!.ui;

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
