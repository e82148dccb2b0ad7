/*
 * Checks with a held line that repeated requests are sent once and that the `tapWait` mark on the
 * stage follows the tap that caused a request. Holding the line keeps replies back, so `pass` can
 * let the waiting time run out before `release` delivers them.
 */
import { expect, test } from 'vitest';
import { stage } from '#engine';
import { openDevelopedClient, pass } from '#src/game/testClient';
import { HeroMsg, MailMsg } from '#src/proto';

const isMarked = () => Boolean(stage.getChildByName('tapWait'));

test('impatient presses count once, and the place of a tap is marked until its reply arrives', async () => {
  const { line } = await openDevelopedClient();
  const { h_id } = m.role_m.getRoleByIndex(0)!;
  line.hold();
  for (let presses = 0; presses < 3; presses++) {
    void m.role_m.RoleUpateRank(h_id);
    pass(500);
  }
  expect([line.bodies(HeroMsg.RoleUpateRankProto).length, isMarked()]).toEqual([1, true]);
  await line.release();
  expect(isMarked()).toBe(false);

  line.hold();
  const fetchMails = () => m.netMgr.request(MailMsg.CS_GET_MAIL_LIST_INFO, {}, () => {});
  fetchMails();
  pass(1000);
  expect(isMarked(), 'no tap caused this request').toBe(false);
  stage.pointer.press(100, 200);
  fetchMails();
  pass(1000);
  expect(isMarked()).toBe(true);
  await line.release();
  expect(isMarked()).toBe(false);

  await m.bag_m.showBag();
  line.hold();
  stage.pointer.press(100, 200);
  fetchMails();
  pass(1000);
  expect(isMarked()).toBe(true);
  // The reply is still held back here, so closing the window alone has to remove the mark.
  stage.pointer.press(100, 200);
  m.common_tab.hideETabView();
  expect(isMarked(), 'the player has closed the window').toBe(false);
  await line.release();
});
