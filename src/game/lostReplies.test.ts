/**
 * Presses buttons whose request or reply is lost with the connection. Afterwards each page must show the same as after a
 * reload. A page that counts something gets a row here.
 */
import { expect, test } from 'vitest';
import { stage } from '#engine';
import { found } from '#server/features/guild/Guild';
import { settle as deliver, placeOrder } from '#server/features/payments/orders';
import { FirstChargeGiftView } from '#src/Bus/Active/FirstChargeGift/FirstChargeGiftView';
import { ReChargeTip } from '#src/Bus/Recharge/ReChargeTip';
import { ReChargeView } from '#src/Bus/Recharge/ReChargeView';
import { VipUIView } from '#src/Bus/Vip/VipUIView';
import { VipUpgradeTip } from '#src/Bus/Vip/VipUpgradeTip';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { type Client, openDevelopedClient, override, pass, press, tapCell, textsOf } from './testClient';
import { withCuts } from './testCuts';

/**
 * The second `idle` waits for whatever the frames have set going.
 */
async function settle({ idle }: Client): Promise<void> {
  await idle();
  pass(300);
  await idle();
}

/** Presses the buttons from the page to the one that sends the request, which is pressed by `last`. */
async function follow(client: Client, buttons: readonly string[], last: (tap: () => void) => unknown): Promise<void> {
  // Each button is looked up only when its turn comes, since the press before may be what brings
  // it up. With 'btn_decompose' and 'btn_resolve', the first is simply tapped and the second goes
  // through `last`; a single button goes there at once.
  for (const [index, name] of buttons.entries()) {
    const tap = () => press(stage.findDeep(name)!);
    await (index < buttons.length - 1 ? tap() : last(tap));
    await settle(client);
  }
}

// Each row names the view whose texts are compared, the id that opens it, and the buttons to
// press, of which the last sends the request.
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
  // Starts a new page, so nothing that the old one remembered is left. Cuts and overrides are set
  // up again each time. Dialogs confirm themselves, so the rows needn't list their buttons.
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
  // After a lost reply the server may have acted without the page knowing; after a lost request it
  // has not. The page has to agree with the server in both cases. Both rounds use the same player,
  // so the second starts from what the first has left.
  for (const lost of ['reply', 'request']) {
    const line = await open();
    await follow(client, buttons, (tap) => (lost === 'request' ? line.cutBefore(tap) : line.cutAfter(0, tap)));
    await line.reconnect();
    await settle(client);
    // Has to be read before `open`, which reloads the page and so replaces what is compared.
    const shown = texts();
    await open();
    expect(shown, `after a lost ${lost}`).toEqual(texts());
  }
});

/** Two products for diamonds. */
const [PRODUCT, OTHER] = [101, 102];

/** `hasPaid`: whether the window is only for who has made his first payment. */
test.each<{ view: ViewClass; open: () => unknown; hasPaid?: boolean }>([
  {
    view: FirstChargeGiftView,
    open: async () => {
      await m.active_m.showFirstChargeView();
      pass(300);
      // Before the first payment the cell with index 1 is tapped. The last look, after the reload,
      // finds `hasCharged` set and leaves the choice to the window.
      if (!m.active_m.hasCharged) tapCell(m.uiMgr.getUI(FirstChargeGiftView)!.ui.list_days, 1);
    },
  },
  { view: ReChargeView, open: () => m.shop.showReChargeView(), hasPaid: true },
  {
    view: ReChargeTip,
    open: () => m.uiMgr.showAndUpdateUI(ReChargeTip, m.st.getRechargeData(PRODUCT)!),
    hasPaid: true,
  },
  { view: VipUIView, open: () => m.vip.openVipView() },
  { view: VipUpgradeTip, open: () => m.uiMgr.showAndUpdateUI(VipUpgradeTip) },
])('$view._name shows what was paid for while the connection was lost', async ({ view, open, hasPaid }) => {
  const client = await openDevelopedClient();
  const { player } = client;
  // Pays for the other product, so that `PRODUCT` is still unpaid when the connection is cut.
  if (hasPaid) deliver(placeOrder(player, OTHER));
  const line = await withCuts(client);
  const look = async () => {
    await open();
    await settle(client);
    return textsOf(m.uiMgr.shownUI(view)!.ui!);
  };
  const before = await look();
  await line.cut();
  // Falls between the cut and the reconnect, so the page can learn of the payment only once it is
  // connected again.
  deliver(placeOrder(player, PRODUCT));
  await line.reconnect();
  await settle(client);
  const after = textsOf(m.uiMgr.shownUI(view)!.ui!);
  // Makes sure that the payment shows in this window at all. Otherwise the comparison with the
  // reloaded page would also hold for one that never changes.
  expect(after).not.toEqual(before);
  await client.reload();
  expect(after).toEqual(await look());
});
