/*
 * Puts the money tree page into the welfare window once its function is open, and stands between
 * that page and the model that holds the numbers. The getters and setters each touch one field of
 * the same CashewModel, and requests and dialogs are handed on to it as well. The model is created
 * in afterStart, so nothing here that uses it can be called earlier.
 */
import { text } from '#src/Bus/Common/text';
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { openWelfare } from '#src/Bus/SignIn/welfare';
import { TopCoinType } from '#src/config/currency';
import { LanguageId } from '#src/config/LanguageId';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import { addPage } from '#src/ui/tab/addPage';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { CashewModel } from './CashewModel';
import { CashewUIView } from './CashewUIView';

declare global {
  interface Modules {
    cashew_m: CashewModule;
  }
}

const VIEW_ID: ViewId = 400801;

/** The money tree gives gold when shaken. Some shakes are free; the rest cost diamonds. */
@Injectable(moduleInjector)
export class CashewModule extends Module {
  static override readonly _name = 'cashew_m';

  declare private model: CashewModel;

  override afterStart(): void {
    this.model = new CashewModel();
  }

  initModule(): void {
    whenOpen(VIEW_ID, this.onFuncOpen, this);
  }

  private onFuncOpen(): void {
    // The text is needed twice below: as the description itself and as the first half of the pair
    // in params.
    const rules = text(LanguageId.CASHEW_NOTICE_1);
    addPage(CashewUIView, VIEW_ID, {
      window: TabViewType.Welfare,
      coins: [TopCoinType.honner, TopCoinType.gold_coin, TopCoinType.diamond],
      dot: this.displayRedDot,
      viewDesText: rules,
      viewDesTextConfig: { x: 19, y: 1066, sink: 1, params: [[rules, text(LanguageId.CASHEW_RULE_DES_1)]] },
    });
    // The method is handed over without its receiver, so the module goes along as the second
    // argument.
    keepFresh(this.sendCashewData, this);
  }

  readonly showCashewUIView = (): Promise<void> => openWelfare(CashewUIView);

  /**
   * An arrow field, because addPage gets it as a bare function that still has to find this module.
   * Both counts matter: with a free flag of 1 and a rest count of 0 the dot stays off.
   */
  readonly displayRedDot = (): boolean => this.getFreeTime() > 0 && this.getRestTime() > 0;

  // ── The server ──

  sendCashewData(): Promise<boolean> {
    return this.model.sendCashewData();
  }
  sendCashewAction(): Promise<void> {
    return this.model.sendCashewAction();
  }
  popupBuyDialog(price: number): void {
    this.model.popupBuyDialog(price);
  }
  popupTimeDialog(): void {
    this.model.popupTimeDialog();
  }

  // ── The tree ──

  /** Returns the paid shakes left today. */
  getRestTime(): number {
    return this.model.purchasesLeft;
  }
  setRestTime(count: number): void {
    this.model.purchasesLeft = count;
  }
  /** Returns the seconds until the next free shake, or -1 if today's are used up. */
  getEndTime(): number {
    return this.model.freeTime;
  }
  setEndTime(seconds: number): void {
    this.model.freeTime = seconds;
  }
  /** Returns 1 if a free shake is available. */
  getFreeTime(): number {
    return this.model.freeFlag;
  }
  setFreeTime(flag: number): void {
    this.model.freeFlag = flag;
  }
  getLeast_gold(): number {
    return this.model.gold;
  }
  getNeed_diamond(): number {
    return this.model.price;
  }
  /** Returns the VIP bonus in hundredths of a percent. */
  getVip_percent(): number {
    return this.model.vipBonus;
  }
  getMultiple(): number {
    return this.model.multiple;
  }
  /**
   * The page sets this back to 1 once it has read it, so a value above 1 lasts for a single
   * update.
   */
  setMultiple(multiple: number): void {
    this.model.multiple = multiple;
  }
}
