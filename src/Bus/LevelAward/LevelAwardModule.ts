import { openAndRequest } from '#src/Bus/Common/openAndRequest';
import { refreshWelfareDots } from '#src/Bus/SignIn/welfare';
import { TopCoinType } from '#src/config/currency';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { DateUtil } from '#src/framework/time/DateUtil';
import { addPage } from '#src/ui/tab/addPage';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { LevelAwardConst } from './LevelAwardConst';
import { LevelAwardModel } from './LevelAwardModel';
import { LevelAwardUIView } from './LevelAwardUIView';

declare global {
  interface Modules {
    levelAward_m: LevelAwardModule;
  }
}

/** Level rewards, available during a campaign and while their stock lasts. */
@Injectable(moduleInjector)
export class LevelAwardModule extends Module {
  static override readonly _name = 'levelAward_m';

  /** True until the page has been opened other than by its tab. After that its dot stays off. */
  isFirstShow = true;
  private readonly model = new LevelAwardModel();
  private lastDot = false;
  /** The page's latest request for its list. */
  private fetching: Promise<boolean> | undefined;

  /** Adds the page when the campaign opens. */
  readonly initLevelAwardModel = (): void => {
    if (m.common_tab.hasRegiestBtn({ type: TabViewType.Welfare, uiKey: LevelAwardUIView._name })) return;
    this.model.listenLevelAwardChange(({ state_info }) => {
      this.model.updateStalls(state_info);
      this.updateCostAndRefreshRedDot();
    });
    // The push of a level-up arrives before the new level.
    m.role_m.onRoleUpGrade.add(this.updateCostAndRefreshRedDot, this);
    addPage(LevelAwardUIView, LevelAwardConst.VIEW_ID, {
      window: TabViewType.Welfare,
      coins: [TopCoinType.honner, TopCoinType.gold_coin, TopCoinType.diamond],
      dot: this.displayRedDot,
    });
  };

  readonly showLevelAwardUIView = (): Promise<boolean> => {
    this.isFirstShow = false;
    return openAndRequest(TabViewType.Welfare, LevelAwardUIView._name, async () => {
      await this.fetching;
      // After a failure the page shows what it last knew.
      return true;
    });
  };

  // ── Stalls ──

  getLevelAward(): Promise<boolean> {
    this.fetching = this.model.send_Get_LevelAwardd();
    return this.fetching;
  }
  getLevelAwardAward(stallId: number): Promise<boolean> {
    return this.model.send_Get_LevelAward_Award(stallId);
  }
  /** Builds a new list on every call. */
  getLevelAwardData(): LevelAwardModel['levelAwardItem'] {
    return this.model.levelAwardItem;
  }

  // ── The end of the campaign ──

  /** Whatever was left to claim has come by mail. */
  async end(): Promise<void> {
    if (this.closeDate && (await this.getLevelAward())) m.uiMgr.shownUI(LevelAwardUIView)?.onUpdateUI();
  }

  /** End time of the campaign, in seconds. */
  get closeDate(): number {
    return this.model.closeDate;
  }
  /** Returns the milliseconds until the campaign ends; negative once it is over. */
  getEndTime(): number {
    return 1000 * this.closeDate - DateUtil.serverTime;
  }

  // ── Red dots ──

  readonly displayRedDot = (): boolean => this.isFirstShow && this.model.displayRedDotGetAward();

  readonly updateCostAndRefreshRedDot = (): void => {
    const dot = this.model.displayRedDotGetAward();
    if (dot !== this.lastDot) refreshWelfareDots();
    this.lastDot = dot;
    m.uiMgr.shownUI(LevelAwardUIView)?.onUpdateUI();
  };
}
