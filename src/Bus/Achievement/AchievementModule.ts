import { timer } from '#engine';
import { openAndRequest } from '#src/Bus/Common/openAndRequest';
import { whenOpen } from '#src/Bus/FuncOpen/whenOpen';
import { refreshWelfareButton } from '#src/Bus/SignIn/welfare';
import { TopCoinType } from '#src/config/currency';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { keepFresh } from '#src/framework/network/keepFresh';
import type { Sc_10460002, Sc_10460004 } from '#src/proto';
import { addPage } from '#src/ui/tab/addPage';
import { TabViewType } from '#src/ui/tab/tabTypes';
import { AchievementModel } from './AchievementModel';
import { AchievementUIView } from './AchievementUIView';
import { type AchievementGroup, listedSteps } from './achievementSteps';

declare global {
  interface Modules {
    achievement_m: AchievementModule;
  }
}

const VIEW_ID: ViewId = 392701;

/** Achievements: chains of goals that give points, which in turn unlock rewards. */
@Injectable(moduleInjector)
export class AchievementModule extends Module {
  static override readonly _name = 'achievement_m';

  private readonly model = new AchievementModel();
  /** The red dot as it was last drawn. */
  private lastDot = false;

  readonly initModule = (): void => {
    whenOpen(VIEW_ID, this.onOpened, this);
  };

  readonly showAchievementUIView = (): Promise<boolean> =>
    openAndRequest(TabViewType.Welfare, AchievementUIView._name, async () => {
      await this.model.send_Get_Achieved();
      // After a failure the page shows what it last knew.
      return true;
    });

  // ── Steps ──

  getAchievement(): Promise<boolean> {
    return this.model.send_Get_Achieved();
  }
  getAchievementAward(id: number): Promise<Sc_10460002 | undefined> {
    return this.model.send_Get_Achieve_Award(id);
  }
  /** Builds a new array on every call. */
  getAchievementData(): AchievementGroup[] {
    return this.model.achievementItem;
  }
  readonly sortFunc = listedSteps;

  // ── Awards for points ──

  getAchievementValueAward(): Promise<Sc_10460004 | undefined> {
    return this.model.send_Get_Achieve_Value_Award();
  }
  getAwardId(): number {
    return this.model.awardId;
  }
  /** Returns true when all point rewards are claimed. */
  getValueServerFlag(): boolean {
    return this.model._value_flag;
  }
  /** Returns true when the next point reward cannot be claimed yet. */
  getValueFlag(): boolean {
    return !this.model.canClaimAward;
  }
  get nextAward(): Tables['cfg_achievementAwards'] | undefined {
    return this.model.nextAward;
  }

  // ── Red dots ──

  readonly displayRedDot = (): boolean => {
    this.lastDot = this.model.displayRedDotGetAward();
    return this.lastDot;
  };

  readonly updateCostAndRefreshRedDot = (): void => {
    const { lastDot } = this;
    if (this.displayRedDot() !== lastDot) refreshWelfareButton();
    timer.callLater(this, this.redraw);
  };

  /** Called through `callLater`, so it runs once even if a reward changes several currencies. */
  private redraw(): void {
    m.uiMgr.shownUI(AchievementUIView)?.redraw();
  }

  private onOpened(): void {
    addPage(AchievementUIView, VIEW_ID, {
      window: TabViewType.Welfare,
      coins: [TopCoinType.honner, TopCoinType.gold_coin, TopCoinType.diamond],
      dot: this.displayRedDot,
    });
    this.model.listenAchievementChange(this.updateCostAndRefreshRedDot);
    m.YMain.coinItemChange.add(this.updateCostAndRefreshRedDot);
    keepFresh(this.refetch, this);
  }

  private async refetch(): Promise<void> {
    if (await this.getAchievement()) this.updateCostAndRefreshRedDot();
  }
}
