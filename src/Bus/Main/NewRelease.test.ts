/*
 * Takes one page through the release check: an unchanged page, a server error, a new release, a
 * postponed reload and finally the reload. Reconnects and loader errors both trigger the check.
 */
import { expect, test, vi } from 'vitest';
import { loader } from '#assets';
import type { TipsDialogConfig } from '#src/Bus/CommonTips/tipsTypes';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { openClient, override } from '#src/game/testClient';

test('the player is asked to reload when the server has a new release, and may do so later', async () => {
  const showTipsDialog = vi.fn(async (_: TipsDialogConfig) => {});
  // Clients of earlier tests still listen.
  loader.offAll();
  await openClient();
  override({ common_tips: { showTipsDialog } });
  vi.stubGlobal('location', { pathname: '/' });
  vi.stubGlobal('releaseId', 'old');
  const offerRetry = vi.fn();
  vi.stubGlobal('offerRetry', offerRetry);
  // A body can be read only once, so each fetch gets a clone.
  let page = new Response("releaseId = 'old'");
  vi.stubGlobal('fetch', async () => page.clone());
  const settle = () => new Promise((done) => setTimeout(done));
  m.gEventMgr.event(RECONNECTED_EVENT);
  await settle();
  // This body lacks the old id too, but a failed response must not count as a new release.
  page = new Response('busy', { status: 503 });
  m.gEventMgr.event(RECONNECTED_EVENT);
  await settle();
  expect(showTipsDialog).not.toHaveBeenCalled();

  page = new Response("releaseId = 'new'");
  // The second error arrives while the first check is busy, so only one dialog opens.
  loader.event('error', 'gone.png');
  loader.event('error', 'gone too.png');
  await vi.waitFor(() => expect(showTipsDialog).toHaveBeenCalledOnce());
  const [dialog] = showTipsDialog.mock.lastCall!;
  expect(offerRetry).toHaveBeenCalledOnce();
  // Closing starts the 60 s respite, in which the next error is ignored.
  dialog.onClose?.();
  await settle();
  loader.event('error', 'gone.png');
  await settle();
  expect(showTipsDialog).toHaveBeenCalledOnce();
  dialog.sureBtn?.cb?.();
  expect(m.preLoad.reload).toHaveBeenCalledOnce();
});
