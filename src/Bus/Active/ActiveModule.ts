/*
 * Gives the rest of the game one entry point, `m.active_m`, to limited-time content. Most members
 * forward to five helpers that hold the state: gift packs, first charge, appraise lottery,
 * treasures and campaigns. `onMonitor` subscribes to events, and `afterLogin` registers the
 * campaign windows and arranges the fetch of the appraise data. Purchases, new days and
 * reconnections are handled here, because they change the first-charge state and then have to
 * update its view and its main-screen button.
 */
import { noop } from 'es-toolkit';
import { MainButton } from '#src/config/buttonIds';
import { TimeLimlitedType } from '#src/config/limitedGifts';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { NEW_DAY_EVENT, RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { refetchLater } from '#src/framework/network/keepFresh';
import { askFor } from '#src/framework/network/replies';
import { CampaignMsg, type Pt_war_command, type Sc_10500001 } from '#src/proto';
import { Appraise } from './Appraise/Appraise';
import { Campaigns } from './Campaigns';
import { CampaignWindow } from './campaignTypes';
import { registerCampaignWindows } from './campaignWindows';
import { FirstCharge } from './FirstCharge';
import { FirstChargeGiftView } from './FirstChargeGift/FirstChargeGiftView';
import { LimitedGifts } from './LimitedGifts';
import { initTreasuresFight } from './Treasures/caveFight';
import { Treasures } from './Treasures/Treasures';

declare global {
  interface Modules {
    active_m: ActiveModule;
  }
}

const GIFT_DAYS = [1, 2, 3];

const { ROLE_LEVEL, SCENE_LEVEL, STORY, REWARD, MAT, EQUIP_PET } = TimeLimlitedType;

/** Limited-time content: campaigns, gift packs and the first-recharge gift. */
@Injectable(moduleInjector)
export class ActiveModule extends Module {
  static override readonly _name = 'active_m';

  /**
   * The helpers must stay above the members that forward to them. Class fields are initialised
   * from top to bottom, and lines such as `this.appraise.reqDeal` read the helper during
   * construction.
   */
  private readonly gifts = new LimitedGifts();
  private readonly charge = new FirstCharge();
  private readonly appraise = new Appraise();
  private readonly treasures = new Treasures();
  /**
   * Shares the same `Appraise` and `Treasures` instances, so what `Campaigns` changes in them is
   * also seen through the getters of this module.
   */
  private readonly campaigns = new Campaigns(this.appraise, this.treasures);

  /** Registers the push listeners. Must run before the server sends anything. */
  readonly onMonitor = (): void => {
    this.checkOpen();
    // This call and the next only register push handlers of the appraise lottery; neither sends a
    // request.
    this.onGetAward();
    this.onAppraiseTimes();
    this.initTreasuresData();
    this.gifts.lockButtons();
    this.timeLimitedGift();
    // `onNewDay` and `onReconnected` are ordinary methods, so `this` is passed along for the call.
    m.gEventMgr.on(NEW_DAY_EVENT, this.onNewDay, this);
    m.gEventMgr.on(RECONNECTED_EVENT, this.onReconnected, this);
  };

  override afterLogin(): void {
    registerCampaignWindows();
    // `fetch` is an ordinary method too, unlike the arrow fields of `Appraise`, so it needs its
    // owner beside it. Its reply fills the data that the appraise red dot reads.
    refetchLater(this.appraise.fetch, this.appraise);
  }

  // ── Campaigns ──

  readonly checkOpen = this.campaigns.checkOpen;

  // ── The Corps ranking ──

  readonly showCorpsView = (): Promise<void> => m.common_tab.showETabViewByType(CampaignWindow.corps);
  /**
   * Wrapped in a function so that the value is read on every call. Copying it into a field would
   * freeze it at its state during construction.
   */
  readonly corpsRedDot = (): boolean => this.campaigns.initCorpRedDot;
  readonly reqCorps = this.campaigns.reqCorps;

  get corpsIsOpen(): boolean {
    return this.campaigns.corpsIsOpen;
  }

  /** Fetches how many players this player has overtaken, for the map's `rank`. */
  readonly reqRank = async (): Promise<boolean> => {
    // After a failure `m.map.rank` keeps its previous value, and the caller learns of it from the
    // false result.
    const reply = await askFor(CampaignMsg.playersBehind, {});
    if (!reply) return false;
    m.map.rank = reply.rank;
    return true;
  };

  // ── The appraise lottery ──

  get isLottery(): boolean {
    return this.appraise.isLottery;
  }
  /** The boxes of the appraise deal that is paid for. */
  get boxIds(): readonly number[] {
    return this.appraise.boxIds;
  }

  readonly showAppraiseView = (): Promise<void> => m.common_tab.showETabViewByType(CampaignWindow.appraise);
  /**
   * These fields copy function references. That works because `Appraise` declares them as arrow
   * functions, which keep their own `this`; turning one into an ordinary method there would break
   * the copy here.
   */
  readonly appraiseRedDot = this.appraise.appraiseRedDot;
  readonly reqLottery = this.appraise.reqLottery;
  readonly reqDeal = this.appraise.reqDeal;
  readonly reqGetAward = this.appraise.reqGetAward;
  readonly onAppraiseTimes = this.appraise.onAppraiseTimes;
  readonly onGetAward = this.appraise.onGetAward;

  // ── Treasures ──

  get treasuresData(): Sc_10500001 | undefined {
    return this.treasures.treasuresData;
  }
  /**
   * Reads the deadline through `treasures` on each access, so a replaced `deadline` is picked up
   * as well.
   */
  get treasuresSecondsLeft(): number {
    return this.treasures.deadline.secondsLeft;
  }

  readonly showTreasuresView = (): Promise<void> =>
    m.common_tab.showETabViewByType(CampaignWindow.treasures, 'TreasuresHoleView');
  readonly treasuresDot = this.treasures.treasuresDot;
  readonly initTreasuresData = this.treasures.initTreasuresData;
  readonly reqTreasuresSelectAward = this.treasures.reqTreasuresSelectAward;
  readonly reqTreasuresChangeAward = this.treasures.reqTreasuresChangeAward;
  readonly reqTreasuresLottry = this.treasures.reqTreasuresLottry;
  readonly reqTreasuresBuy = this.treasures.reqTreasuresBuy;
  readonly reqTreasuresStarChallage = this.treasures.reqTreasuresStarChallage;
  readonly reqTreasuresStartBattle = this.treasures.reqTreasuresStartBattle;
  readonly reqTreasuresAward = this.treasures.reqTreasuresAward;
  readonly initTreasuresFight = initTreasuresFight;
  readonly startClimbFight = (report: Pt_war_command, onEnd?: () => void): void =>
    m.battle_m.startCommandFight(report, onEnd);
  readonly stopClimbFight = (done?: () => void): void => m.battle_m.stopCommandFight(done);

  // ── Limited-time gift packs ──

  readonly timeLimitedGift = this.gifts.timeLimitedGift;
  readonly sendTimeLimlitedData = this.gifts.sendTimeLimlitedData;
  readonly getTimeLimlitedGiftIds = this.gifts.getTimeLimlitedGiftIds;
  readonly getActiveEndTime = this.gifts.getActiveEndTime;
  readonly showTimeLimlitedWin = this.gifts.showTimeLimlitedWin;
  readonly showTimeLimitByAllTypes = this.gifts.showTimeLimitByAllTypes;
  readonly popTimeLimlitedId = this.gifts.popTimeLimlitedId;
  readonly hideTimeLimlitedWin = this.gifts.hideTimeLimlitedWin;
  readonly checkUpTimeLimlitedView = this.gifts.checkUpTimeLimlitedView;
  readonly isTimeLimlitedOpen = this.gifts.isTimeLimlitedOpen;
  readonly checkLimlitedOpen = this.gifts.checkLimlitedOpen;

  // Buttons of the main screen call these by name.
  readonly showTimeLimlitByType1 = (): Promise<void> => this.showTimeLimlitedWin(ROLE_LEVEL, true);
  readonly showTimeLimlitByType2 = (): Promise<void> => this.showTimeLimlitedWin(SCENE_LEVEL, true);
  readonly showTimeLimlitByType3 = (): Promise<void> => this.showTimeLimlitedWin(STORY, true);
  readonly showTimeLimlitByType4 = (): Promise<void> => this.showTimeLimlitedWin(REWARD, true);
  readonly showTimeLimlitByType5 = (): Promise<void> => this.showTimeLimlitedWin(MAT, true);
  readonly showTimeLimlitByType6 = (): Promise<void> => this.showTimeLimlitedWin(EQUIP_PET, true);

  // The gift buttons carry no red dot.
  readonly checkRedTimeLimlitByType1 = noop;
  /**
   * `noop` returns undefined, which counts as false for a caller that tests for a dot.
   */
  readonly checkRedTimeLimlitByType2 = noop;
  readonly checkRedTimeLimlitByType3 = noop;
  readonly checkRedTimeLimlitByType4 = noop;
  readonly checkRedTimeLimlitByType5 = noop;
  readonly checkRedTimeLimlitByType6 = noop;
  readonly checkLimlitedReds = noop;

  // ── The first-recharge gift ──

  get hasCharged(): boolean {
    return this.charge.hasCharged;
  }
  set hasCharged(hasCharged: boolean) {
    this.charge.hasCharged = hasCharged;
  }
  get curDay(): number {
    return this.charge.curDay;
  }
  /**
   * Together with the getter, this lets `||=` and `++` below work directly on the state held in
   * `FirstCharge`.
   */
  set curDay(day: number) {
    this.charge.curDay = day;
  }

  readonly setHasGotNum = this.charge.setHasGotNum;
  readonly getHasGot = this.charge.getHasGot;
  readonly setHasGot = this.charge.setHasGot;
  readonly getActRestTime = this.charge.getActRestTime;

  get canGetOne(): boolean {
    return this.charge.canGetOne;
  }

  /**
   * Both conditions are needed: before the first purchase there is no dot, whatever `canGetOne`
   * says.
   */
  readonly FirstChargeRedDot = (): boolean => this.hasCharged && this.canGetOne;

  readonly showFirstChargeView = async (): Promise<void> => {
    await m.uiMgr.showAndUpdateUI(FirstChargeGiftView, GIFT_DAYS);
  };

  /** Called after a real-money purchase. The first one, whatever it is, starts the gift. */
  readonly onRecharge = (): void => {
    // Sets day 1 only if the day is still 0. A further purchase on day 2 leaves it at 2, so the
    // gift does not start over.
    this.curDay ||= 1;
    // Must come before `hasCharged` is set, as the old value tells whether this is the first
    // purchase. With the two lines swapped, the button would not be opened here.
    if (!this.hasCharged) m.funcOpen.openBtnEarly(MainButton.firstCharge);
    this.hasCharged = true;
    // Redraws an open view with the new state first, and only then moves it to the current day.
    this.refreshFirstCharge();
    m.uiMgr.shownUI(FirstChargeGiftView)?.selectToday();
  };

  /**
   * Days count only once the gift has started. A purchase sets day 1, and the next new day makes
   * it 2; without a purchase the day is left alone.
   */
  private onNewDay(): void {
    if (!this.hasCharged) return;
    this.curDay++;
    this.refreshFirstCharge();
  }

  /** The push of a payment may have been lost with the connection. */
  private onReconnected(): void {
    // If the player has charged but the open view is still offering, `onRecharge` has not reached
    // that view, so it is run now. This can be repeated: `hasCharged` is already true, so the
    // button is not opened again, and a day already counted is kept.
    if (this.hasCharged && m.uiMgr.shownUI(FirstChargeGiftView)?.isOffering) this.onRecharge();
    else this.refreshFirstCharge();
  }

  private refreshFirstCharge(): void {
    // The view is redrawn only if it is open, but the button on the main screen is updated in
    // either case.
    m.uiMgr.shownUI(FirstChargeGiftView)?.onUpdateUI(GIFT_DAYS);
    m.main_m.updateBtnById(MainButton.firstCharge);
  }
}
