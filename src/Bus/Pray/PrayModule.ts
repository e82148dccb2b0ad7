import { text } from '#src/Bus/Common/text';
import { MainButton } from '#src/config/buttonIds';
import { LanguageId } from '#src/config/LanguageId';
import { PrayLuckStatus } from '#src/config/wishingWell';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { DateUtil } from '#src/framework/time/DateUtil';
import type { Id, Pt_GoodsMsg, Pt_lucky_reward, Pt_person_log } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { PrayConst, STORAGE_VIEW_ID } from './PrayConst';
import { PrayModel } from './PrayModel';
import { PrayStorageUIView } from './PrayStorageUIView';
import { PrayUIView } from './PrayUIView';

declare global {
  interface Modules {
    pray_m: PrayModule;
  }
}

const { TAB_PRAY_NAME, VIEW_ID } = PrayConst;

/** The wishing well, a time-limited campaign. Its prizes stay in a separate storage until the player takes them. */
@Injectable(moduleInjector)
export class PrayModule extends Module {
  static override readonly _name = 'pray_m';

  private readonly model = new PrayModel();
  /** True until the page has been opened other than by its tab. After that only the storage lights the dot. */
  private isFirst = true;
  private isListening = false;

  /** Called each time the campaign opens; only the first call does anything. */
  initPrayModel(): void {
    if (this.isListening) return;
    this.isListening = true;
    this.model.listen();
    const window = TAB_PRAY_NAME;
    const title = text(LanguageId.PRAY_TAB_TITLE_1);
    addPage(PrayUIView, VIEW_ID, { window, title, dot: this.showRedot });
    addPage(PrayStorageUIView, STORAGE_VIEW_ID, { window, dot: this.showPrayStorageDot });
    m.YMain.coinItemChange.add(this.onItemNumChange, this);
    m.gEventMgr.on(NEW_DAY_EVENT, this.beginDay, this);
  }

  /** The free wishes are back. */
  private async beginDay(): Promise<void> {
    if (await this.sendPrayData()) this.updateRedDot();
  }

  // ── Requests ──

  sendPrayData(): Promise<boolean> {
    return this.model.sendPrayData();
  }
  /** Resolves with whether anything was drawn. */
  sendPrayAction(times: number): Promise<boolean> {
    return this.model.sendPrayAction(times);
  }
  sendPrayReward(luck: number): Promise<void> {
    return this.model.sendPrayReward(luck);
  }
  sendPrayStorageOne(instanceId: Id, _itemId?: number): Promise<void> {
    return this.model.sendPrayStorageOne(instanceId);
  }
  sendPrayStorageAll(): Promise<boolean> {
    return this.model.sendPrayStorageAll();
  }

  // ── Screens ──

  showGetTip(gains: readonly Pt_GoodsMsg[]): void {
    void m.common_popUp_m.showGainGoodsV2(gains);
  }

  readonly showPrayUIView = (): Promise<void> => {
    this.isFirst = false;
    return m.common_tab.showETabViewByType(TAB_PRAY_NAME, PrayUIView._name);
  };

  readonly showPrayStorage = (): Promise<void> =>
    m.common_tab.showETabViewByType(TAB_PRAY_NAME, PrayStorageUIView._name);

  /** Offers a recharge when the player lacks the diamonds for one or ten wishes. */
  popupBuyDialog(_callback?: unknown, isTen = false, price = 0): void {
    const { PRAY_LACKCHALLENGE, PRAY_BUYCHALLENGE_1, PRAY_BUYCHALLENGE_10, COM_CONFIRM } = LanguageId;
    const warning = isTen ? `[color='#ff0000']${text(PRAY_LACKCHALLENGE)}[-]<br>` : '';
    const question = warning + text(isTen ? PRAY_BUYCHALLENGE_10 : PRAY_BUYCHALLENGE_1, price);
    const content = price > m.YMain.Diamond ? question.replace('#2CE402', '#FD3F3F') : question;
    const buy = (): void => {
      m.uiMgr.hideUI(PrayUIView);
      m.shop.showReChargeView();
    };
    const sureBtn = { btnName: text(COM_CONFIRM), cb: buy };
    void m.common_tips.showTipsDialog({ content: `${content}<br>`, sureBtn, cancelBtn: {} });
  }

  // ── Red dots ──

  readonly showRedot = (): boolean => this.isFirst && (this.model.free >= 1 || this.showLuckDot());

  readonly showLuckDot = (): boolean => this.model.rewards.some(({ status }) => status === PrayLuckStatus.CAN_GET);

  readonly showPrayStorageDot = (): boolean => m.bag_m.getAllPrayStorageGoodsId().length > 0;

  readonly showPrayDot = (): boolean => this.showRedot() || this.showPrayStorageDot();

  updateRedDot(): void {
    const isOpen = m.uiMgr.isShowing(PrayUIView) || m.uiMgr.isShowing(PrayStorageUIView);
    if (isOpen) m.common_tab.refreshETabViewBtns();
    m.main_m.updateBtnById(MainButton.pray);
  }

  /** Redraws the prices, which are red if the player can't pay them. */
  readonly updateCostAndRefreshRedDot = (): void => {
    if (!m.uiMgr.isShowing(PrayUIView)) return;
    m.uiMgr.updateUI(PrayUIView);
    this.updateRedDot();
  };
  readonly onItemNumChange = this.updateCostAndRefreshRedDot;

  end(): void {
    Object.assign(this.model, { free: 0, endTime: 0 });
    m.uiMgr.shownUI(PrayUIView)?.onUpdateUI();
    this.updateRedDot();
  }

  // ── The state ──

  isFirstShow(): boolean {
    return this.isFirst;
  }
  getLuckVal(): number {
    return this.model.luck;
  }
  setLuckVal(luck: number): void {
    this.model.luck = luck;
  }
  /** Returns the number of wishes made. */
  getAwardTime(): number {
    return this.model.times;
  }
  setAwardTime(times: number): void {
    this.model.times = times;
  }
  /** Returns the number of free wishes left. */
  getFreeTime(): number {
    return this.model.free;
  }
  setFreeTime(count: number): void {
    this.model.free = count;
  }
  getSelfRecord(): readonly Pt_person_log[] {
    return this.model.ownRecords;
  }
  getAllRecord(): readonly Pt_person_log[] {
    return this.model.worldRecords;
  }
  /** Returns the luck rewards, sorted by ascending luck. */
  getAwardArr(): readonly Pt_lucky_reward[] {
    return this.model.rewards;
  }
  /** Returns the milliseconds until the campaign ends; negative once it is over. */
  getEndTime(): number {
    return 1000 * this.model.endTime - DateUtil.serverTime;
  }
}
