/*
 * Shows how a lair stage ended and decides what happens next. onUpdateUI receives the result,
 * shows the victory or the defeat panel and starts a countdown on that panel's confirm button.
 * From there the player goes on to the next stage, looks at the statistics, picks a suggestion or
 * leaves, and an expired countdown leaves too. The ways out share isBusy: the first one to set it
 * shuts out the others, as well as the call to leave that afterHide makes. Entering a stage and
 * tearing down the fight are left to m.hangouts_m.
 */
import { type Button, timer } from '#engine';
import { text } from '#src/Bus/Common/text';
import { VictoryPopWinComp } from '#src/Bus/Common/VictoryPopWinComp';
import { wayLook } from '#src/Bus/Common/wayLook';
import { BattleDataStat } from '#src/battle/screens/BattleDataStat';
import { LanguageId } from '#src/config/LanguageId';
import { DateUtil } from '#src/framework/time/DateUtil';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { Hangouts_PopupUI } from '#src/ui/scenes/Hangouts/Hangouts_PopupUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ON_Hangout_BATTLE_END, showStageRewards, stageName, stageRow } from './lairStages';

declare global {
  interface Views {
    HangoutsPopup: HangoutsPopup;
  }
}

interface Victory {
  /** The stage that was won. */
  readonly id: number;
  /** Duration in seconds. */
  readonly time: number;
  readonly exp: number;
}

export type LairResult =
  | { readonly index: typeof HangoutsPopup.BattleVictory; readonly data: Victory }
  | { readonly index: typeof HangoutsPopup.BattleDefeat };

/** Row of `cfg_general`: seconds until the result is confirmed automatically. */
const CLOSING_TIME = 67;
const DEFAULT_SECONDS = 10;
/** Rows of `cfg_uiview`. */
const WAYS_TO_GROW: readonly ViewId[] = [390301, 390303, 390601];
const CONFIRM_X = { besideNext: 36, alone: 181 };
const FrameKind = { won: 1, lost: 2 };

/** The result of a stage in the lair. */
export class HangoutsPopup extends UIPanel<Hangouts_PopupUI> {
  static readonly _name = 'HangoutsPopup';
  static readonly ress = Hangouts_PopupUI.ress;
  /**
   * The readonly literals 2 and 3 are also the types that tell the two arms of LairResult apart.
   */
  static readonly BattleVictory = 2;
  static readonly BattleDefeat = 3;
  override layerType = LayerType.TopUILayer;
  override labelType = LabelType.Dynamic;

  declare private frame: VictoryPopWinComp;
  private isWon = false;
  /** True while the action of a pressed button is still running. */
  private isBusy = false;

  override afterInit(): void {
    this.ui = new Hangouts_PopupUI();
    const { frame, btn_confirm, btn_confirm_def, vicbtn_next, vicbtn_stat, defbtn_stat, list_lose } = this.ui;
    this.frame = frame.getComponent(VictoryPopWinComp)!;
    for (const button of [btn_confirm, btn_confirm_def]) EngineUtil.bindClickEvent(button, () => this.leave());
    for (const button of [vicbtn_stat, defbtn_stat]) EngineUtil.bindClickEvent(button, this.showStatistics, this);
    EngineUtil.bindClickEvent(vicbtn_next, () => void this.goOn());
    cellsOf(list_lose, {
      draw: (cell, viewId: ViewId) => {
        const { icon, name } = wayLook(m.st.table.cfg_uiview.row(viewId));
        cell.icon.skin = icon;
        cell.name.text = name;
      },
      // The view opens as the last step of leaveFight, in place of the lair page.
      tap: (viewId) => this.leave(() => m.task_m.openOther(viewId)),
    });
  }

  override onUpdateUI(result: LairResult): void {
    const { content_box, panel_victory, panel_defeat, list_lose, btn_confirm, btn_confirm_def } = this.ui;
    // A successful goOn and every leave keep the flag set, so without this reset the buttons of
    // the next result would do nothing.
    this.isBusy = false;
    this.isWon = result.index === HangoutsPopup.BattleVictory;
    content_box.visible = true;
    panel_victory.visible = this.isWon;
    panel_defeat.visible = !this.isWon;
    this.frame.updateByType(this.isWon ? FrameKind.won : FrameKind.lost);
    if (result.index === HangoutsPopup.BattleVictory) this.showVictory(result.data);
    else list_lose.array = WAYS_TO_GROW;
    this.countOn(this.isWon ? btn_confirm : btn_confirm_def);
  }

  /**
   * If something other than these buttons hides the popup, isBusy is still false and leave ends
   * the fight here. Otherwise leave returns at once.
   */
  override afterHide(): void {
    timer.clearAll(this);
    this.frame.removeAllEff();
    m.gEventMgr.event(ON_Hangout_BATTLE_END, this.isWon);
    this.leave();
  }

  private showVictory({ id, time, exp }: Victory): void {
    const { list_reward, challage_time, rewared_exp, pass_name, vicbtn_next, btn_confirm, panel_victory } = this.ui;
    const stage = stageRow(id);
    if (!stage) return;
    showStageRewards(list_reward, stage);
    // Centring must follow showStageRewards, which changes the width of the list.
    list_reward.x = (panel_victory.width - list_reward.width) / 2;
    challage_time.text = `挑战耗时: ${FormatUtil.showHMS3(time)}`;
    rewared_exp.text = `经验奖励: ${exp}`;
    pass_name.text = `通关: ${stageName(stage)}`;
    // After the last stage there is no row for id + 1, so the next button is hidden and confirm
    // moves to x = 181.
    vicbtn_next.visible = Boolean(stage.auto_challenge && stageRow(id + 1));
    btn_confirm.x = vicbtn_next.visible ? CONFIRM_X.besideNext : CONFIRM_X.alone;
  }

  private countOn(button: Button): void {
    timer.clearAll(this);
    // A setting of 0 counts as missing and gives 10 seconds.
    DateUtil.countdown(this, m.st.generalCfg(CLOSING_TIME) || DEFAULT_SECONDS, (left) => {
      button.label = `${text(LanguageId.COM_CONFIRM)}(${left}秒)`;
      if (left === 0) this.leave();
    });
  }

  private async goOn(): Promise<void> {
    if (this.isBusy) return;
    this.isBusy = true;
    timer.clearAll(this);
    // Stopping the timer would otherwise leave the last number of seconds on the button.
    this.ui.btn_confirm.label = text(LanguageId.COM_CONFIRM);
    m.gEventMgr.event(ON_Hangout_BATTLE_END, true);
    // On success the flag stays set, so that hiding this popup doesn't make afterHide leave the
    // stage just entered. After a refusal the buttons work again, but the countdown stays off.
    if (!(await m.hangouts_m.send_request_enter(m.hangouts_m.instanceid))) this.isBusy = false;
  }

  private leave(next?: () => unknown): void {
    if (this.isBusy) return;
    this.isBusy = true;
    timer.clearAll(this);
    void m.hangouts_m.leaveFight(next);
  }

  /**
   * Stops the countdown so that it can't leave while the statistics are open. isBusy stays false,
   * because the callback still has to get through leave.
   */
  private showStatistics(): void {
    if (this.isBusy) return;
    timer.clearAll(this);
    this.ui.content_box.visible = false;
    void BattleDataStat.show(() => this.leave());
  }
}
