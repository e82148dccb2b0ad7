/*
 * Runs the three windows against a test client whose server pushes and connection the tests
 * control. One test follows a player from the alert to an accepted registration, the other a
 * forced logout with two reasons in a row. Both compare the complete list of open windows, so an
 * unexpected extra one fails them too.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Client, openClient, override, pass, press } from '#src/game/testClient';
import { IdentityMsg } from '#src/proto';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { FatigueAlertUI } from './FatigueAlertUI';
import { FatigueMsgUI } from './FatigueMsgUI';
import { FatigueRegUI } from './FatigueRegUI';

const updateFatigueIcon = vi.fn();

/**
 * Waits, since the windows open asynchronously. The views must be given in the order of the list
 * in `showing`.
 */
const shows = (...views: ViewClass[]) => vi.waitFor(() => expect(showing()).toEqual(views));
const showing = () => [FatigueAlertUI, FatigueRegUI, FatigueMsgUI].filter((view) => m.uiMgr.isShowing(view));

let client: Client;

beforeEach(async () => {
  vi.clearAllMocks();
  client = await openClient({
    cfg_error: [
      { id: 620, errorMsg: 'unfit' },
      { id: 621, errorMsg: 'over' },
    ],
  });
  // Replaces the main module's icon refresh by a mock whose calls can be counted.
  override({ main_m: { updateFatigueIcon } });
});

test('the alert leads to the identity form, which stays open until the server accepts it', async () => {
  await client.push(IdentityMsg.playedLong, {});
  await shows(FatigueAlertUI);
  // The form must not open over the alert, so the icon has been refreshed once, by the first push
  // alone.
  await client.push(IdentityMsg.required, {});
  expect([m.fatigue.cache.regResult, updateFatigueIcon.mock.calls.length]).toEqual([false, 1]);
  press((await m.uiMgr.showUI(FatigueAlertUI))!.ui.btn_ok);
  await shows(FatigueRegUI);
  await client.push(IdentityMsg.playedLong, {});

  const { ui } = (await m.uiMgr.showUI(FatigueRegUI))!;
  Object.assign(ui.input_name, { text: '林晓' });
  Object.assign(ui.input_card, { text: '12' });
  press(ui.btn_ok);
  // The second press falls into the locked time, so only one request is sent.
  press(ui.btn_ok);
  expect(client.line.sent).toEqual([[IdentityMsg.register, { name: '林晓', card: '12' }]]);
  const showNetError = vi.spyOn(m.netMgr, 'showNetError');
  await client.idle();
  // The number "12" is refused with code 620, which leaves the form open and its button usable.
  expect([showNetError.mock.lastCall, m.fatigue.cache.regResult, ui.btn_ok.enabled]).toEqual([[620, []], false, true]);
  ui.input_card.text = '110101199001011234';
  client.line.hold();
  press(ui.btn_ok);
  // Goes just past the form's limit of 3000 ms while the reply is held back.
  pass(3100);
  expect(ui.btn_ok.enabled, 'without an answer').toBe(true);
  // The late reply still completes the registration and closes the form.
  await client.line.release();
  expect([m.fatigue.cache.regResult, showing()]).toEqual([true, []]);
});

test('a forced logout shows its latest reason', async () => {
  await client.push(IdentityMsg.required, {});
  await shows(FatigueRegUI);
  await client.push(IdentityMsg.forcedOffline, { res: { result: 999, param: [] } });
  await shows(FatigueRegUI, FatigueMsgUI);
  const { ui } = (await m.uiMgr.showUI(FatigueMsgUI))!;
  // The code 999 has no row in `cfg_error`, so the number itself is shown.
  expect(ui.txt_reason.text).toBe('999');
  await client.push(IdentityMsg.forcedOffline, { res: { result: 621, param: [] } });
  await vi.waitFor(() => expect(ui.txt_reason.text).toBe('over'));
  client.line.cut();
  await vi.waitUntil(() => !m.netMgr.isConnected);
  // With the connection gone, closing the message takes the form with it.
  press(ui.btn_ok);
  expect(showing()).toEqual([]);
});
