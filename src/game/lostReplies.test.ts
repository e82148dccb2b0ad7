/**
 * Presses buttons whose request or reply is lost with the connection. Afterwards each page must show the same as after a
 * reload. A page that counts something gets a row here.
 */
import { expect, test } from 'vitest';
import { stage } from '#engine';
import { found } from '#server/features/guild/Guild';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { type Client, openDevelopedClient, override, pass, press, textsOf } from './testClient';
import { withCuts } from './testCuts';

async function settle({ idle }: Client): Promise<void> {
  await idle();
  pass(300);
  await idle();
}

/** Presses the buttons from the page to the one that sends the request, which is pressed by `last`. */
async function follow(client: Client, buttons: readonly string[], last: (tap: () => void) => unknown): Promise<void> {
  for (const [index, name] of buttons.entries()) {
    const tap = () => press(stage.findDeep(name)!);
    await (index < buttons.length - 1 ? tap() : last(tap));
    await settle(client);
  }
}

test.each<[view: string, viewId: ViewId, ...buttons: string[]]>([
  ['GeneUnlockUIView', 390302, 'btn_unlock'],
  ['GeneBagUIView', 390306, 'btn_decompose', 'btn_resolve'],
  ['NatureShop', 390901, 'btn_fresh'],
  ['MallUIView', 390908, 'btn_ok'],
  ['PrayUIView', 391004, 'btn_getOne'],
  ['TeamTrialEnterUIView', 391803, 'addBtn'],
  ['DungeonsExpMain', 391804, 'btn_add'],
  ['GuildSystemView', 391901, 'guild_hall', 'btn_gold'],
  ['GuildSystemView', 391901, 'guild_task', 'btn_refresh2'],
  ['AppraiseView', 392013, 'btn_start'],
  ['ArenaMain', 392601, 'btn_add'],
  ['GroupPVPView', 393001, 'btn_add'],
  ['PvpRatingView', 393103, 'times_add'],
  ['CashewUIView', 400801, 'btn_shake'],
  ['SoulEquipView', 400901, 'btn_sure'],
])('%s', async (view, viewId, ...buttons) => {
  const client = await openDevelopedClient();
  found(client.player, '测试团');
  const open = async () => {
    await client.reload();
    const line = await withCuts(client);
    override({ common_tips: { showTipsDialog: async ({ sureBtn }) => sureBtn?.cb?.() } });
    await m.main_m.openViewById(viewId);
    await settle(client);
    return line;
  };
  // Countdowns go on meanwhile.
  const texts = () =>
    textsOf(m.uiMgr.shownUI(viewNamed(view))!.ui).map((text) =>
      text.replace(/(\d+[天时分])*\d+秒$|\d+:\d\d(:\d\d)?$/, ''),
    );
  for (const lost of ['reply', 'request']) {
    const line = await open();
    await follow(client, buttons, (tap) => (lost === 'request' ? line.cutBefore(tap) : line.cutAfter(0, tap)));
    await line.reconnect();
    await settle(client);
    const shown = texts();
    await open();
    expect(shown, `after a lost ${lost}`).toEqual(texts());
  }
});
