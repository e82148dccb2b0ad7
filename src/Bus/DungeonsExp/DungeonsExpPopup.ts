/*
 * Presents the finished run and offers its experience a second time for diamonds. `onUpdateUI`
 * fills the window from the reward state, which by then holds the server's totals, and starts a
 * countdown. Cancelling, a successful purchase and the end of the countdown all go through
 * `onHide`, and `afterHide` then closes the battle overlay as well.
 */
import { text } from '#src/Bus/Common/text';
import { VictoryPopWinComp } from '#src/Bus/Common/VictoryPopWinComp';
import { LanguageId } from '#src/config/LanguageId';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { DungeonsExpPopupUI } from '#src/ui/scenes/DungeonsExp/DungeonsExpPopupUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { extraPrice } from './DungeonsExpModel';
import { DungeonsExpUtil } from './DungeonsExpUtil';
import { ExpPopupType } from './dungeonsExpTypes';
import { rateCurrentRun } from './expLayers';

declare global {
  interface Views {
    DungeonsExpPopup: DungeonsExpPopup;
  }
}

const CLOSING_SECONDS = 10;

/** Shows the result of a run, then closes automatically along with the run's overlay. */
export class DungeonsExpPopup extends UIPanel<DungeonsExpPopupUI> {
  static readonly _name = 'DungeonsExpPopup';
  static readonly type = ExpPopupType;
  static readonly ress = [...DungeonsExpPopupUI.ress, 'res/atlas/uiRes/expDungeon.atlas'];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  declare private frame: VictoryPopWinComp;

  override afterInit(): void {
    this.ui = new DungeonsExpPopupUI();
    this.frame = this.ui.victoryPopWin.getComponent(VictoryPopWinComp)!;
    this.frame.submitCb = () => this.handler_GetExtraExp();
    this.frame.cancelCb = () => this.onHide();
  }

  override onUpdateUI(): void {
    // Skips updates that arrive while the popup is hidden, which would otherwise start the
    // countdown again.
    if (this.isShow()) this.open();
  }

  override afterHide(): void {
    this.frame.remoreEff();
    // The result has the run's only way out, whatever hides it.
    if (this.ui.panel_victory.visible) m.uiMgr.hideUI('DungeonsExpBattle');
  }

  private open(): void {
    const { frame } = this;
    // The panel's visibility doubles as state: `afterHide` reads it to decide whether the battle
    // overlay has to close too.
    this.ui.panel_victory.visible = m.dungeons_exp_m.popupType === ExpPopupType.victory;
    if (!this.ui.panel_victory.visible) return;
    frame.enableClickMaskClose(false);
    frame.updateBg('uiRes/battleWin/ty_flat_win.png');
    frame.tweenScale();
    this.showRun();
    frame.setSubmitText(text(LanguageId.DUN_EXP_SUBMIT));
    frame.setCancelText(text(LanguageId.DUN_EXP_CANCEL));
    frame.autoFixXPosition();
    // The cancel button counts down from 10 in its caption. At zero the popup closes as if the
    // player had cancelled.
    this.countDownWhileShown(CLOSING_SECONDS, (left) => {
      if (left > 0) frame.setCancelText(`${text(LanguageId.DUN_EXP_CANCEL)}(${left}秒)`);
      else this.onHide();
    });
  }

  private showRun(): void {
    const { _pass, _exp, _history, _rating, _newRecordImg, _extraExp, _cost } = this.ui;
    const { reward, exp } = m.dungeons_exp_m;
    const { kill_monster_num, isNewRecord, total_exp, old_max_exp } = reward;
    _pass.text = text(LanguageId.DUN_EXP_KILLNUM, kill_monster_num);
    _exp.text = text(LanguageId.DUN_EXP_BATTLEEXP, exp);
    _history.visible = _newRecordImg.visible = isNewRecord;
    // A total of 300 against an earlier best of 120 reads as 250 percent. With no earlier best it
    // reads 100. The line is visible only for a new record.
    _history.text = text(LanguageId.DUN_EXP_HISTORYEXP, shareOfBest(total_exp, old_max_exp));
    // Without a node for the sweeping light, the rating is drawn but not remembered in
    // `CUR_RATING_VAL`.
    DungeonsExpUtil.setImgRating(_rating, null, rateCurrentRun().rating);
    _extraExp.text = text(LanguageId.DUN_EXP_GETEXTEAEXP, DungeonsExpUtil.formatExp(total_exp));
    // The price goes in twice, as the number to compare with the player's diamonds and as the text
    // to show.
    FormatUtil.changeColorBySize(_cost, m.YMain.Diamond, extraPrice(), String(extraPrice()));
  }

  private async handler_GetExtraExp(): Promise<void> {
    // After a failed purchase the popup stays open. The model has already told the player why.
    if (await m.dungeons_exp_m.send_GetAgain()) this.onHide();
  }
}

/**
 * Returns the total as a percentage of the best run. Returns 100 if there is no earlier run or the total is at least
 * 100 times the best.
 */
const shareOfBest = (total: number, best: number): number =>
  total * best > 0 && total < 100 * best ? Math.ceil((total / best) * 100) : 100;
