/*
 * Buys one dungeon challenge through the page's add button and the confirm dialog, then checks
 * that it cost one ticket.
 */
import { expect, test } from 'vitest';
import { TipsDialogUIViewV2 } from '#src/Bus/CommonTips/TipsDialogUIViewV2';
import { openDevelopedClient, pass, press } from '#src/game/testClient';

const TICKET = 200142;

test('a ticket from the bag buys a challenge', async () => {
  const { gm, idle } = await openDevelopedClient();
  await gm(`get_item ${TICKET} 2`);
  const tickets = m.bag_m.getNumByTabId(TICKET);
  await m.dungons.showPanel();
  await idle();
  pass(400);
  // Destructuring keeps the number from before the purchase, so later changes to the challenge
  // object do not affect the comparison.
  const { challenge_num } = m.dungons.challenge;

  press(m.uiMgr.getUI('DungeonsMain')!.ui.btn_add);
  await idle();
  press(m.uiMgr.getUI(TipsDialogUIViewV2)!.ui.btn_confirm);
  await idle();

  expect([m.bag_m.getNumByTabId(TICKET), m.dungons.challenge.challenge_num]).toEqual([tickets - 1, challenge_num + 1]);
});
