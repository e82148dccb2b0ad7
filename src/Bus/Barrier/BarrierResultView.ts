/*
 * Presents the outcome of a barrier fight: rewards after a victory, or links to screens for
 * strengthening heroes after a defeat. The report and the rewards come from the barrier cache, so
 * both must be stored before the panel is shown. A countdown on the visible confirm button closes
 * the panel by itself. Choosing a link replaces the normal exit before hiding, so that the chosen
 * screen opens instead of the barrier page.
 */
import { text } from '#src/Bus/Common/text';
import { VictoryPopWinComp } from '#src/Bus/Common/VictoryPopWinComp';
import { WarResult } from '#src/battle/battleTypes';
import { ResultPanel } from '#src/battle/screens/ResultPanel';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { cellsOf } from '#src/ui/cells';
import type { RecordOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BarrierResultUI } from '#src/ui/scenes/barrier/BarrierResultUI';
import { type RewardCell, rewardCell, showItemTip } from './BarrierReward';
import { AwardType, awardRow, BarrierText } from './barrierTypes';

const { headicon, mainView } = ResConfig.engineUIRes.atlas;
/** Row of `cfg_general`: seconds until the result closes. */
const CLOSING_TIME = 67;
const DEFAULT_SECONDS = 10;
/** Ids of the `cfg_uiview` screens where heroes can be made stronger. */
const WAYS: readonly ViewId[] = [390301, 390303, 390601];
const MOST_REWARDS = 5;

interface WayCell extends RecordOf<BarrierResultUI['list_way'], 'name' | 'icon'> {
  readonly viewId: ViewId;
}

/** Shows the result of a fight, then closes automatically. */
export class BarrierResultView extends ResultPanel<BarrierResultUI> {
  static readonly _name = 'BarrierResultView';
  static readonly ress = [...BarrierResultUI.ress, 'res/atlas/uiRes/barrier.atlas', headicon, mainView];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new BarrierResultUI();
    const { btn_win, btn_lose, btn_winStat, btn_loseStat, list_reward, list_way } = this.ui;
    // The win and lose boxes have their own buttons, but only one box is visible at a time, so
    // both pairs can share their handlers.
    for (const button of [btn_win, btn_lose]) EngineUtil.bindClickEvent(button, this.onHide, this);
    for (const button of [btn_winStat, btn_loseStat]) EngineUtil.bindClickEvent(button, this.showStatistics, this);
    cellsOf(list_reward, { tap: ({ item }: RewardCell) => showItemTip(item) });
    cellsOf(list_way, { tap: ({ viewId }: WayCell) => this.leaveFor(viewId) });
  }

  override afterShow(): void {
    const { box_win, box_lose, btn_win, btn_lose, resultFrame } = this.ui;
    // A missing report counts as a defeat, since undefined does not equal WON.
    const isWon = m.barrier.cache.battleCmd?.war_res === WarResult.WON;
    box_win.visible = isWon;
    box_lose.visible = !isWon;
    if (isWon) this.showRewards();
    else this.showWays();
    const frame = resultFrame.getComponent(VictoryPopWinComp);
    frame?.tweenScale(isWon ? WarResult.WON : WarResult.LOST);
    frame?.updateBg(`uiRes/battleWin/ty_flat_${isWon ? 'win' : 'lose'}.png`);
    const caption = m.st.getLanguage(LanguageId.COM_CONFIRM);
    // A setting of 0 or a missing row falls back to 10 seconds, because a countdown from 0 would
    // leave no time to read the result.
    this.countDownWhileShown(m.st.generalCfg(CLOSING_TIME) || DEFAULT_SECONDS, (left) => {
      this.setBtnTxt(isWon ? btn_win : btn_lose, caption + text(BarrierText.secondsLeft, left));
      // The remaining time is written before this check, so the button shows 0 when the panel
      // closes.
      if (left === 0) this.onHide();
    });
  }

  override afterHide(): void {
    this.ui.resultFrame.getComponent(VictoryPopWinComp)?.removeAllEff();
    super.afterHide();
  }

  private showRewards(): void {
    const { list_reward } = this.ui;
    const rewards = m.barrier.cache.rewards.map((reward) => {
      const cell = rewardCell(reward);
      // An offer has no item to frame, so the plain frame set by rewardCell is blanked here. The
      // mop-up list keeps that frame.
      return awardRow(reward.id)?.type === AwardType.offer ? { ...cell, frame: '' } : cell;
    });
    list_reward.array = rewards;
    EngineUtil.resetListWidth(rewards.length, list_reward, MOST_REWARDS);
  }

  private showWays(): void {
    // A screen without a configuration row yields an empty array, which flatMap drops, so no dead
    // link appears.
    this.ui.list_way.array = WAYS.flatMap((viewId): WayCell[] => {
      const row = m.st.getUIViewItem(viewId);
      return row ? [{ viewId, name: row.name, icon: row.btnpath ?? '' }] : [];
    });
  }

  /** Exits without reopening the barrier page, which would cover the other screen. */
  private leaveFor(viewId: ViewId): void {
    // The exit must be replaced before onHide, which would otherwise leave the fight in the usual
    // way. The other screen is opened from the callback of exitBattle.
    this.leave = () => m.barrier.exitBattle(false, () => void m.task_m.openOther(viewId));
    this.onHide();
  }
}
