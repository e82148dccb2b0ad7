/*
 * Keeps the server's latest answer about the player's cards and tells the rest of the client when
 * it changes. Every successful list request passes through `noteCards`, which stores the answer
 * and refreshes the red dots, and `fetchCards` then redraws the page if it is open. The page and
 * its refreshes are set up only once the function is open.
 */
import { text } from '#src/Bus/Common/text';
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { onPush } from '#src/framework/network/onPush';
import { PaymentMsg, type Sc_10540001 } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { YueKaDlg } from './YueKaDlg';
import { YueKaProxy } from './YueKaProxy';

declare global {
  interface Modules {
    yueka_m: YueKaModule;
  }
}

const VIEW_ID: ViewId = 400602;

/** The week and the month card. */
@Injectable(moduleInjector)
export class YueKaModule extends Module {
  static override readonly _name = 'yueka_m';

  /** The cards that the player holds. */
  serverData: Sc_10540001 | undefined;
  /**
   * Must stay above the two fields below, which read it while the instance is being built.
   */
  private readonly proxy = new YueKaProxy();

  readonly tagLogReq = this.proxy.tagLogReq;
  readonly tagLogReqReward = this.proxy.tagLogReqReward;

  readonly initModule = (): void => {
    whenOpen(VIEW_ID, this.onOpened, this);
  };

  readonly showYueKaView = (): Promise<void> => m.common_tab.showETabViewByType(TabViewType.Welfare, YueKaDlg._name);

  /** Returns whether a daily reward can be claimed. */
  readonly showYueKaDot = (): boolean => this.serverData?.card_info.some(({ flag }) => !flag) ?? false;

  /** Whether the player holds any card, which VIP functions require. */
  get hasCard(): boolean {
    return Boolean(this.serverData?.card_info.length);
  }

  /** Called with every reply about the cards. */
  noteCards(cards: Sc_10540001): void {
    // Has to be read before `serverData` is replaced, since `hasCard` is computed from it.
    const hadCard = this.hasCard;
    this.serverData = cards;
    // Fires only on the step from some cards to none. A first reply with an empty list does not
    // count, because nothing was held before it.
    if (hadCard && !this.hasCard) m.vip.onCardsEnd();
    // The reply may have changed what `showYueKaDot` returns, so the tab buttons and the main
    // button are refreshed.
    m.common_tab.refreshETabViewBtns(TabViewType.Welfare);
    m.main_m.updateBtnById(MainButton.welfare);
  }

  private onOpened(): void {
    const { MOUTH_CARD, MOUTH_CARD_RULE, MOUTH_CARD_RULE_DES_1 } = LanguageId;
    addPage(YueKaDlg, VIEW_ID, {
      window: TabViewType.Welfare,
      dot: this.showYueKaDot,
      viewDesText: text(MOUTH_CARD),
      viewDesTextConfig: { x: 32, y: 1149, sink: 1, params: [[text(MOUTH_CARD_RULE), text(MOUTH_CARD_RULE_DES_1)]] },
    });
    keepFresh(this.fetchCards, this);
    // A card may be delivered long after its payment.
    onPush(PaymentMsg.SC_RECHARGE_RESULT, () => this.fetchCards());
  }

  private async fetchCards(): Promise<void> {
    const cards = await this.tagLogReq();
    // `tagLogReq` has already stored the cards and refreshed the buttons, so only an open page is
    // left to redraw. Without a reply it stays as it is.
    if (cards && m.uiMgr.isState(YueKaDlg)) m.uiMgr.updateUI(YueKaDlg, cards);
  }
}
