import { VIP_VIEW } from '#src/Bus/Vip/VipModule';
import { EventName } from '#src/framework/events/EventName';
import { onPush } from '#src/framework/network/onPush';
import { ask, askFor } from '#src/framework/network/replies';
import { type Sc_10340002, type Sc_10440001, ShopMsg, VipMsg } from '#src/proto';

declare global {
  interface GameEvents {
    [EventName.VIP_GRADE_CHANGE]: [grade: number];
  }
}

const PAGE = 'VipUIView';
const UPGRADE = 'VipUpgradeTip';

/** The server requests for shops and VIP levels. */
export class ShopModel {
  /** Resolves when all VIP pushes so far have been applied. */
  private vipChanges: Promise<void> = Promise.resolve();

  /** Resolves with whether the goods were bought. This does not refresh the lists. */
  async requestBuyGoods(goodsId: number, count = 1): Promise<boolean> {
    return Boolean(await askFor(ShopMsg.CS_SHOP_BUY_CARGO, { id: goodsId, value: count }));
  }

  /** Requests the purchase counts of limited goods. */
  async requestCheckShopingInfo(): Promise<Sc_10340002 | undefined> {
    const reply = await askFor(ShopMsg.CS_SHOP_SHOPING_INFO, { id: 0 });
    if (!reply) return undefined;
    m.shop.HasBuyList = reply.buy_list;
    m.shop.needs = new Map(reply.need_list.map(({ base_id, num }) => [base_id, num]));
    return reply;
  }

  // ── VIP ──

  async requestVipLvData(): Promise<void> {
    const { level, exp, gift_list } = await ask(VipMsg.CS_GET_VIPINFO, { id: 0 });
    m.vip.set_vipGrade(level);
    m.vip.set_vipExp(exp);
    m.vip.hasGifts = gift_list;
    this.redrawVip();
  }

  reciveVipLvChange(): void {
    onPush(VipMsg.CS_GET_VIPINFO, (vip) => {
      // Queue the changes, so that one that waits for its popup can't overwrite a later one.
      const change = (): Promise<void> => this.changeVip(vip);
      this.vipChanges = this.vipChanges.then(change, change);
    });
  }

  async requestVipGift(level: number): Promise<void> {
    const reply = await askFor(VipMsg.CS_GET_VIP_GIFT, { level });
    if (!reply) return;
    m.vip.hasGifts = reply.gift_list;
    if (m.uiMgr.isShowing(PAGE)) m.shop.vipView?.updateGiftBox();
    m.vip.upDateVipRedDot();
  }

  /** Uses one or all of an item that gives VIP experience. */
  async requestUseeXPDan(type: number, itemId: number): Promise<void> {
    const reply = await askFor(VipMsg.CS_USE_EXPdAN, { type, goods_id: itemId });
    if (!reply) return;
    const { level, exp } = reply;
    m.vip.set_vipGrade(level);
    m.vip.set_vipExp(exp);
    m.shop.vipView?.updateExpProgress();
    for (const view of [PAGE, UPGRADE] as const) m.uiMgr.shownUI(view)?.onUpdateUI(level);
    m.vip.upDateVipRedDot();
  }

  /** Shows the level-up popup, if the VIP page is open to the player, before listeners are notified of the new level. */
  private async changeVip({ level, exp, gift_list }: Sc_10440001): Promise<void> {
    const { vip } = m;
    const before = vip.vipGrade;
    if (level > before && m.YMain.get_is_open(VIP_VIEW))
      await m.uiMgr.showAndUpdateUI('VipChangeTip', { grade: level, before });
    if (level !== before) {
      vip.set_vipGrade(level);
      m.gEventMgr.event(EventName.VIP_GRADE_CHANGE, level);
    }
    vip.set_vipExp(exp);
    vip.hasGifts = gift_list;
    this.redrawVip();
  }

  private redrawVip(): void {
    m.shop.vipView?.refreshVipViewData();
    m.uiMgr.shownUI(UPGRADE)?.onUpdateUI();
    m.vip.upDateVipRedDot();
  }
}
