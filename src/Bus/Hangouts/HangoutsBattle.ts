/*
 * Runs one lair fight as a sequence: fetch the report, set up the fight, count in, replay, pause,
 * then show victory or defeat. The sequence lives in `playStage` and runs inside `stageRun`, so
 * `stopStage` can cancel it when the view hides or another stage begins. The clock on screen
 * decides nothing, but its ticks supply the time reported with a victory. Leaving by the button
 * needs a confirmation and is refused once the replay has ended.
 */
import { timer } from '#engine';
import { forgetFight, rememberFight } from '#src/Bus/Common/cutFight';
import { FightClock } from '#src/Bus/Common/FightClock';
import { showClock } from '#src/Bus/Common/imageDigits';
import { showOrGoOn } from '#src/Bus/Common/showOrGoOn';
import { WarResult } from '#src/battle/battleTypes';
import { SingleRun } from '#src/framework/util/SingleRun';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { Hangouts_BattleUI } from '#src/ui/scenes/Hangouts/Hangouts_BattleUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { HangoutsPopup, type LairResult } from './HangoutsPopup';
import { colored, ON_Hangout_BATTLE_END, type Stage, stageName, stageRow } from './lairStages';

declare global {
  interface Views {
    HangoutsBattle: HangoutsBattle;
  }
}

const READY_SECONDS = 5;
const RESULT_AFTER = 2000;
const AMBER = '#FFC869';

/** Overlay of a lair fight. It runs the fight from the report to the result. */
export class HangoutsBattle extends UIPanel<Hangouts_BattleUI> {
  static readonly _name = 'HangoutsBattle';
  static readonly ress = [...Hangouts_BattleUI.ress, 'res/atlas/uiRes/neutralBossCopy.atlas'];
  static readonly ON_Hangout_BATTLE_END = ON_Hangout_BATTLE_END;
  override layerType = LayerType.OverPageUILayer;
  override labelType = LabelType.Dynamic;

  private readonly stageRun = new SingleRun();
  declare private clock: FightClock;
  /**
   * Counts the ticks of the clock, starting from 0 for each stage.
   */
  private elapsedSeconds = 0;
  /** The replay has ended and the result is about to show. */
  private isFinishing = false;

  override afterInit(): void {
    this.ui = new Hangouts_BattleUI();
    const { _ready, _second, _countdown, _min, _sec, div_pass, btn_exit } = this.ui;
    this.clock = new FightClock(this, {
      ready: _ready,
      digit: _second,
      clock: _countdown,
      showTime: (left) => {
        this.elapsedSeconds++;
        showClock(_min, _sec, left);
      },
    });
    RichTextUtil.setStyle(div_pass, { width: div_pass.width, fontSize: 22, color: '#ffffff' });
    EngineUtil.bindClickEvent(btn_exit, this.askToLeave, this);
  }

  override afterShow(): void {
    // Hiding the view for whatever reason also drops the record made by `rememberFight`.
    this.undoAtHide(forgetFight);
    void this.playStage();
  }

  override afterHide(): void {
    this.stopStage();
  }

  /** Fetches the report of the stage that was entered, and plays it. */
  async playStage(): Promise<void> {
    const lair = m.hangouts_m;
    const stage = stageRow(lair.instanceid);
    // Ends an earlier run first, so its timers and its elapsed time cannot leak into the new
    // stage.
    this.stopStage();
    rememberFight();
    if (stage) this.showStage(stage);
    // Each awaited step goes through the `wait` of this run, which is the run that `stopStage`
    // cancels. Steps added here should do the same.
    await this.stageRun.run(async ({ wait }) => {
      const report = (await wait(lair.send_request_battle())) && lair.battleCommand;
      // The checks run from left to right, so without a report the fight is not set up at all.
      if (!report || !(await wait(lair.initHangoutsFight(lair.instanceid, true, report.war_heros))) || !stage) return;
      m.battle_m.showCommandFight();
      // The clock and the replay start only after the countdown has called `done`.
      await wait((done) => this.clock.countIn(READY_SECONDS, done));
      // The clock is for display only: the stage ends with the replay.
      this.clock.run(stage.challenge_time, () => {});
      await wait((done) => lair.startClimbFight(report, done));

      // This must come before the pause below, whose timer is registered on the same object and
      // would be cleared too.
      timer.clearAll(this);
      // The question about leaving may still be open from `askToLeave`. It is closed here, and
      // `isFinishing` keeps it from opening again during the pause.
      m.common_tips.hideTipsDialog();
      this.isFinishing = true;
      await wait((done) => timer.once(RESULT_AFTER, this, done));
      this.isFinishing = false;
      // A lost fight asks for no reward. After a win the result appears from the callback of the
      // reward request, which brings the experience. If that request fails, the fight is left
      // without a result popup.
      if (report.war_res !== WarResult.WON) this.showResult({ index: HangoutsPopup.BattleDefeat });
      else if (!(await wait(lair.send_request_reward((exp) => this.showVictory(stage, exp))))) void lair.leaveFight();
    });
  }

  stopStage(): void {
    this.stageRun.cancel();
    timer.clearAll(this);
    this.clock.hide();
    this.isFinishing = false;
    this.elapsedSeconds = 0;
  }

  private showStage(stage: Stage): void {
    const { _title, box_reward, unlock_icon, div_pass } = this.ui;
    const unlock = m.hangouts_m.getUnlockCfg();
    const item = m.st.GetItemData(unlock?.item_unlock ?? 0);
    _title.text = `当前关卡：${stageName(stage)}`;
    box_reward.visible = Boolean(item);
    // Without an unlock row or its item the reward box stays hidden, so its icon and text need no
    // update.
    if (!unlock || !item) return;
    unlock_icon.skin = item.src ?? '';
    div_pass.innerHTML = `通关${colored(stageName(unlock), AMBER)}解锁${colored(item.name, AMBER)}`;
  }

  private showVictory({ id }: Stage, exp: number): void {
    this.showResult({ index: HangoutsPopup.BattleVictory, data: { id, time: this.elapsedSeconds, exp } });
  }

  /**
   * The fight is over, so its record is dropped even if the view is already hidden. The popup
   * itself opens only while the view is shown.
   */
  private showResult(result: LairResult): void {
    forgetFight();
    if (this.isShow()) void showOrGoOn(HangoutsPopup, () => m.hangouts_m.leaveFight(), result);
  }

  /**
   * Confirming only sends the exit request. The fight goes on while the question is open.
   */
  private askToLeave(): void {
    if (this.isFinishing) return;
    void m.common_tips.showTipsDialog({
      content: '是否退出挑战',
      sureBtn: { btnName: '退出', cb: () => void m.hangouts_m.send_request_exit() },
      cancelBtn: {},
    });
  }
}
