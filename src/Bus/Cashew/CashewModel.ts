import { timer } from '#engine';
import { text } from '#src/Bus/Common/text';
import { refreshWelfareDots } from '#src/Bus/SignIn/welfare';
import { VIP_VIEW } from '#src/Bus/Vip/VipModule';
import { isTop } from '#src/Bus/Vip/vipProgress';
import { LanguageId } from '#src/config/LanguageId';
import { ViewIdConst } from '#src/config/viewIds';
import { askFor, isFine } from '#src/framework/network/replies';
import { requestInTime } from '#src/framework/network/requestInTime';
import { countingDown } from '#src/framework/time/countingDown';
import { MoneyTreeMsg, type Pt_TreeMsg, type Sc_10570001 } from '#src/proto';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { showRefusal } from '#src/ui/tips/refusals';
import { CashewUIView } from './CashewUIView';

/** The money tree's state as sent by the server. */
export class CashewModel {
  /** 1 if a free shake is available. */
  freeFlag = 0;
  /** Paid shakes left today. */
  purchasesLeft = 0;
  /** Seconds until the next free shake, counting down; 0 if it is available, -1 if today's are used up. */
  freeTime = 0;
  gold = 0;
  price = 0;
  /** VIP bonus in hundredths of a percent. */
  vipBonus = 0;
  /** Reward multiplier of the last shake. Reset once the page has shown it. */
  multiple = 1;

  constructor() {
    countingDown(this, 'freeTime');
  }

  async sendCashewData(): Promise<boolean> {
    const judge = (reply: Sc_10570001): boolean => {
      if (isFine(reply) && reply.tree_msg) this.take(reply.tree_msg, false);
      return isFine(reply);
    };
    return (await requestInTime(MoneyTreeMsg.info, { id: 1 }, judge, text(LanguageId.COM_OVER_TIME))) ?? false;
  }

  async sendCashewAction(): Promise<void> {
    const reply = await askFor(MoneyTreeMsg.shake, { id: 1 });
    if (!reply) return;
    // The first use may have been free, and the next one costs.
    catchSecondTap();
    this.multiple = reply.dorp_multiple;
    if (reply.tree_msg) this.take(reply.tree_msg, true);
  }

  private take(tree: Pt_TreeMsg, isShaken: boolean): void {
    this.freeFlag = tree.free_time === 0 ? 1 : 0;
    this.purchasesLeft = tree.surplus_innum;
    this.freeTime = tree.free_time;
    this.gold = tree.least_gold;
    this.price = tree.consume;
    this.vipBonus = tree.vip_ratio;
    timer.clear(this, this.endWait);
    if (tree.free_time > 0) timer.once(1000 * tree.free_time, this, this.endWait);
    m.uiMgr.shownUI(CashewUIView)?.onUpdateUI(isShaken);
    refreshWelfareDots();
  }

  private endWait(): void {
    this.freeFlag = 1;
    this.freeTime = 0;
    m.uiMgr.shownUI(CashewUIView)?.onUpdateUI(false);
    refreshWelfareDots();
  }

  /** Offers a recharge when the player lacks diamonds. */
  popupBuyDialog(price: number): void {
    const question = text(LanguageId.CASHEW_LACK_DIAMOND, price);
    const content = price > m.YMain.Diamond ? question.replace('#2CE402', '#FD3F3F') : question;
    offer(`${content}<br>`, () => {
      if (!m.YMain.get_is_open(ViewIdConst.CHARGE)) return;
      m.uiMgr.hideUI(CashewUIView);
      m.shop.showReChargeView();
    });
  }

  /** Offers the VIP page when today's shakes are used up, since higher VIP levels get more. */
  popupTimeDialog(): void {
    if (isTop()) {
      showRefusal(text(LanguageId.CASHEW_LIMIT));
      return;
    }
    offer(text(LanguageId.CASHEW_TIP_1), () => {
      if (!m.funcOpen.isOpenOrExplain(VIP_VIEW)) return;
      m.uiMgr.hideUI(CashewUIView);
      m.common_tab.hideETabView();
      void m.vip.openVipView();
    });
  }
}

function offer(content: string, accept: () => void): void {
  const sureBtn = { btnName: text(LanguageId.COM_CONFIRM), cb: accept };
  void m.common_tips.showTipsDialog({ content, sureBtn, cancelBtn: {} });
}
