/*
 * Offers a training, with its length, permanent bonus, remaining uses and price. Each showing
 * requests fresh data through m.battle_q, and the reply comes back to onUpdateUI, which keeps the
 * count of used trainings and redraws from it and the table row. A click reads that stored count,
 * so it relies on an update having arrived.
 */
import { type HtmlText, set } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { Sc_10320001 } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BattleQuickDialogUI } from '#src/ui/scenes/battlequick/BattleQuickDialogUI';
import { HtmlText as span } from '#src/ui/text/HextText';
import { ColorConst } from '#src/ui/text/textColors';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { isPaid, priceAfter, showUse, usesLeft } from './offer';

declare global {
  interface Views {
    BattleQuickDialog: BattleQuickDialog;
  }
}

const green = (text: string): string => span.text(text).color(ColorConst.COLOR_GREEN).fontSize(22).format();

/** Offers a training and shows its rewards, remaining uses and price. */
export class BattleQuickDialog extends UIPanel<BattleQuickDialogUI> {
  static readonly _name = 'BattleQuickDialog';
  static readonly ress = BattleQuickDialogUI.ress;
  override layerType = LayerType.TipsUILayer;
  override labelType = LabelType.Dynamic;
  /** Uses already made today. */
  private made = 0;

  override afterInit(): void {
    // Without this, requestBattleQuickInfo has no dialog to give its reply to.
    m.battle_q.registQuickDialog(this);
    this.ui = new BattleQuickDialogUI();
    const { popView, btn_use, desc1, desc2 } = this.ui;
    popUpOf(popView, () => this.onHide());
    EngineUtil.bindClickEvent(btn_use, this.use, this);
    styleLine(desc1, 500);
    styleLine(desc2, 578);
  }

  override afterShow(): void {
    m.battle_q.requestBattleQuickInfo();
  }

  override onUpdateUI(info?: Sc_10320001): void {
    const row = m.st.getQuickBattleData();
    if (!info || !row) return;
    this.made = info.innum;
    // A missing time_limit falls back to time, which makes the largest bonus 0 instead of NaN.
    const { time = 0, time_add = 0, time_limit = time, buff_add = [] } = row;
    const { ui, made } = this;
    // In minutes: a time of 7200 and a limit of 10800 seconds allow a bonus of up to 60.
    const most = (time_limit - time) / 60;
    // The bonus outlasts the day, so today's uses are only a fallback for when the server sends no time.
    const extraSeconds = info.war_time ? info.war_time - time : made * time_add;
    // With a time of 7200, a war_time of 7500 leaves 300 extra seconds and shows + 5. The cap
    // keeps the shown bonus within the maximum named in the second line.
    const bonus = Math.min(most, Math.floor(extraSeconds / 60));
    ui.desc1.innerHTML = `每次可获得${time / 60}${green(` ( + ${bonus} )`)}分钟挂机收益`;
    ui.desc2.innerHTML = `每用1次${green('永久增加1分钟收益')}，最多增加${green(`${most}分钟`)}`;
    ui.validTime.text = m.st.table.cfg_stateNofight.row(buff_add[0])?.describe ?? '';
    const left = usesLeft(made);
    // Keeps the main button's dot in step with the count shown here.
    m.battle_q.setRedDot(left > 0);
    showUse(ui, left, priceAfter(made));
  }

  private use(): void {
    const { YMain, battle_q } = m;
    // Uses and the experience pool are checked before the price, so a player is not sent to
    // recharge for a training that could not start anyway.
    if (usesLeft(this.made) === 0) Toast.Show('战斗次数已经达到上限！');
    else if (YMain.checkExpPoolisFull()) YMain.tipExpPoolisFull(() => this.onHide());
    else if (isPaid(priceAfter(this.made))) battle_q.requestAccountInfo();
  }
}

function styleLine({ style }: HtmlText, width: number): void {
  set(style, {
    width,
    fontSize: 22,
    align: 'center',
    color: ColorConst.COLOR_WHITE_BRIGHT,
  });
}
