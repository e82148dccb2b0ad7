/*
 * Runs a cave fight from the request to its result as one cancellable sequence. `play` fetches the
 * report, prepares the fight, counts in, replays it and shows the outcome. Any failure on the way,
 * the exit button and the result's buttons all end in `leave`, which cancels that sequence and
 * starts a second one that takes the player back to the treasures. Timers belong to the view and
 * are dropped together with the fight.
 */
import { timer } from '#engine';
import { forgetFight, rememberFight } from '#src/Bus/Common/cutFight';
import { FightClock } from '#src/Bus/Common/FightClock';
import { showClock } from '#src/Bus/Common/imageDigits';
import { showRewards } from '#src/Bus/Common/rewardCells';
import { text } from '#src/Bus/Common/text';
import { VictoryPopWinComp } from '#src/Bus/Common/VictoryPopWinComp';
import { WarResult } from '#src/battle/battleTypes';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { type Run, SingleRun } from '#src/framework/util/SingleRun';
import type { Pt_BaseGoods } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { TreasuresBattleViewUI } from '#src/ui/scenes/Treasures/TreasuresBattleViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { currentCave } from './treasureState';

const READY_SECONDS = 5;
const RESULT_AFTER_MS = 2000;
/** Row of cfg_general: the seconds after which a victory closes by itself. */
const CLOSES_AFTER = 67;
const [VICTORY, DEFEAT] = [1, 2];

/** Replays the fight in a cave and shows its result. */
export class TreasuresBattleView extends UIPanel<TreasuresBattleViewUI> {
  static readonly _name = 'TreasuresBattleView';
  static readonly ress = [
    ...TreasuresBattleViewUI.ress,
    'res/atlas/uiRes/neutralBossCopy.atlas',
    ResConfig.engineUIRes.atlas.headicon,
  ];
  override layerType = LayerType.OverPageUILayer;
  override labelType = LabelType.Dynamic;

  private readonly fight = new SingleRun();
  /**
   * Separate from `fight`, because hiding the view cancels the fight while the way back to the
   * treasures must still run to its end.
   */
  private readonly leaving = new SingleRun();
  declare private clock: FightClock;
  declare private frame: VictoryPopWinComp;

  override afterInit(): void {
    this.ui = new TreasuresBattleViewUI();
    const { _ready, _second, _countdown, _min, _sec, btn_exit, result } = this.ui;
    const showTime = (left: number): void => showClock(_min, _sec, left);
    this.clock = new FightClock(this, { ready: _ready, digit: _second, clock: _countdown, showTime });
    this.frame = result.getComponent(VictoryPopWinComp)!;
    this.frame.submitCb = this.frame.closeCb = () => this.leave();
    if (this.frame.cancelBtn) this.frame.cancelBtn.visible = false;
    EngineUtil.bindClickEvent(btn_exit, this.askToLeave, this);
  }

  override afterShow(): void {
    rememberFight();
    // Covers a view that is hidden before any result; `showResult` forgets the fight earlier.
    this.undoAtHide(forgetFight);
    this.ui.box_result.visible = false;
    this.ui.btn_exit.visible = false;
    this.clock.hide();
    // Started last, once the result, exit button and clock of an earlier fight are out of sight.
    void this.fight.run((run) => this.play(run));
  }

  override afterHide(): void {
    this.stop();
    this.frame.removeAllEff();
    // Whatever else hides the overlay takes the player's only way out of the fight with it.
    if (!this.leaving.isRunning) m.active_m.stopClimbFight(() => void m.main_m.showMainScene());
  }

  private async play({ wait }: Run): Promise<void> {
    const { active_m } = m;
    // Looked up before the awaits and kept, as claiming the rewards replaces the stored cave id
    // and the messages must name the layer that was fought.
    const cave = currentCave();
    const report = await wait(active_m.reqTreasuresStartBattle());
    if (cave && report) await wait(active_m.initTreasuresFight(cave.id, true, false, report.war_heros));
    // Without a cave, a report or a prepared battle there is nothing to replay, so the player is
    // taken back at once.
    if (!cave || !report || !m.battle_m.cmdFightCtrl.isReady) return this.leave();

    await wait((done) => this.clock.countIn(READY_SECONDS, done));
    this.ui.btn_exit.visible = true;
    // Waits for the replay to end or the time to run out, whichever comes first.
    await wait((done) => {
      active_m.startClimbFight(report, done);
      this.clock.run(cave.challenge_time, done);
    });
    // Stops the clock if the replay ended first. It must precede the delay and the countdown
    // below, because it drops every timer of this view.
    timer.clearAll(this);
    this.ui.btn_exit.visible = false;
    // A question about leaving may still be open, and would otherwise cover the result.
    m.common_tips.hideTipsDialog();
    await wait((done) => this.delayWhileShown(RESULT_AFTER_MS, done));

    // A defeat claims nothing and has no countdown; it stays until the player closes it.
    if (report.war_res !== WarResult.WON) return this.showResult(DEFEAT, `第${cave.lv}层挑战失败`, []);
    const award = await wait(active_m.reqTreasuresAward());
    if (!award) return this.leave();
    this.showResult(VICTORY, `通过第${cave.lv}层，获得奖励`, award);
    // A missing or zero setting gives 10 seconds. Confirming earlier calls the same `leave`, which
    // also stops this countdown.
    this.countDownWhileShown(m.st.generalCfg(CLOSES_AFTER) || 10, (left) => {
      this.frame.setSubmitText(`${text(LanguageId.COM_CONFIRM)}(${left}秒)`);
      if (left === 0) this.leave();
    });
  }

  private showResult(kind: number, message: string, award: readonly Pt_BaseGoods[]): void {
    // From here on the outcome is settled, so the fight need not be remembered while the result is
    // on screen.
    forgetFight();
    const { box_result, txt_result, txt_advice, list_award } = this.ui;
    this.clock.hide();
    box_result.visible = true;
    txt_result.text = message;
    txt_advice.visible = kind === DEFEAT;
    list_award.visible = kind === VICTORY;
    EngineUtil.resetListWidth(award.length, list_award);
    showRewards(
      list_award,
      award.map(({ base_id, num }) => [base_id, num]),
    );
    this.frame.setSubmitText();
    this.frame.autoFixXPosition();
    this.frame.updateByType(kind);
  }

  private askToLeave(): void {
    void m.common_tips.showTipsDialog({
      content: '是否退出挑战',
      sureBtn: { btnName: '退出', cb: () => this.leave() },
      cancelBtn: {},
    });
  }

  private stop(): void {
    this.fight.cancel();
    timer.clearAll(this);
  }

  private leave(): void {
    // Several paths can lead here, and once the view is hidden there is nothing left to leave.
    if (!this.isShow()) return;
    this.stop();
    void this.leaving.run(async ({ wait }) => {
      await wait(m.active_m.stopClimbFight);
      // Hiding calls `afterHide`, which sees `leaving` running and so does not stop the battle and
      // open the main scene a second time.
      m.uiMgr.hideUI(TreasuresBattleView);
      m.YMain.resetHp();
      await m.main_m.showMainScene();
      await m.active_m.showTreasuresView();
    });
  }
}
