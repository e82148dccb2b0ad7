/*
 * Counts a fight down and offers a way out of it. The user of this overlay sets the callbacks and
 * starts the timer; a tick each second updates the text, and the last one calls the end callback.
 * The fight counts as remembered from showing until hiding.
 */
import { timer } from '#engine';
import { forgetFight, rememberFight } from '#src/Bus/Common/cutFight';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BattleViewUI } from '#src/ui/scenes/battle/BattleViewUI';
import { buttonFeedback } from '#src/ui/tips/buttonFeedback';
import { UIPanel } from '#src/ui/view/UIPanel';

/** Overlay for a stage or task fight, with the countdown and the exit button. */
export class BattleUIView extends UIPanel<BattleViewUI> {
  static readonly _name = 'BattleUIView';
  static readonly ress = BattleViewUI.ress;
  override layerType = LayerType.PageLayer;
  override isPage = true;

  private onTimeEnd: (() => void) | undefined;
  private onExit: (() => void) | undefined;
  private count = 0;

  override afterInit(): void {
    this.ui = new BattleViewUI();
    buttonFeedback.AllBtnControl(this.ui.btn_exit);
    EngineUtil.bindClickEvent(this.ui.btn_exit, this.askExit, this);
    // The button stays hidden until `onUpdateUI` enables it, and is hidden again after each
    // showing.
    this.ui.btn_exit.visible = false;
  }

  override afterShow(): void {
    rememberFight();
    this.undoAtHide(forgetFight);
    this.ui.clock_box.visible = false;
  }

  override afterHide(): void {
    this.ui.btn_exit.visible = false;
    this.stopTimer();
    // An exit dialog left open would outlast the overlay, and confirming it would still call
    // `onExit`.
    m.common_tips.hideTipsDialog();
  }

  override onUpdateUI({ enableSkipBtn = false }: { readonly enableSkipBtn?: boolean } = {}): void {
    this.ui.btn_exit.visible = enableSkipBtn;
  }

  startTimer(ms: number): void {
    // For 5000 ms the count starts at 4. It is shown at once and again by the first tick, then
    // come 3, 2, 1 and 0, so the end falls on the fifth tick, after 5 seconds.
    this.count = ms / 1000 - 1;
    this.ui.clock_box.visible = true;
    this.showCount();
    // Removes an earlier loop, so that a restart does not count twice as fast.
    this.stopTimer();
    timer.loop(1000, this, this.tick);
  }

  stopTimer(): void {
    timer.clear(this, this.tick);
  }

  /** The callback is called only once. */
  setOnTimeEnd(callback: () => void): void {
    this.onTimeEnd = callback;
  }

  /** The callback is called when the player confirms leaving. */
  setOnExit(callback: () => void): void {
    this.onExit = callback;
  }

  private tick(): void {
    this.showCount();
    if (this.count > 0) {
      this.count--;
      return;
    }
    this.stopTimer();
    const { onTimeEnd } = this;
    // Dropped before the call, so that the callback can set its successor for another countdown.
    this.onTimeEnd = undefined;
    onTimeEnd?.();
  }

  private showCount(): void {
    this.ui.timerText.text = FormatUtil.getMSShowBySecond(this.count);
  }

  private askExit(): void {
    // The countdown goes on while the dialog is open; only confirming stops it. `onExit` is looked
    // up at that moment and stays set.
    const leave = (): void => {
      this.stopTimer();
      this.onExit?.();
    };
    void m.common_tips.showTipsDialog({
      content: '确定要离开副本吗？将失去收益哦',
      sureBtn: { btnName: '退出', cb: leave },
      cancelBtn: { btnName: '取消' },
    });
  }
}
