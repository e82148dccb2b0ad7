/*
 * Draws the money tree page from the numbers in the cashew module and sends the player's shakes
 * through it. Every update goes through onUpdateUI, which restarts the countdown, redraws, shows a
 * multiplier and plays the shake effect if asked to. Between updates, tick redraws once a second
 * while a wait is running. The page keeps none of the numbers itself, so a redraw shows what the
 * module holds at that moment.
 */
import { Ease, Tween, timer } from '#engine';
import { text } from '#src/Bus/Common/text';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import { EventName } from '#src/framework/events/EventName';
import { DateUtil } from '#src/framework/time/DateUtil';
import { MiscUtil } from '#src/framework/util/MiscUtil';
import { MoneyTreeMsg } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { CashewUIViewUI } from '#src/ui/scenes/Cashew/CashewUIViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

declare global {
  interface Views {
    CashewUIView: CashewUIView;
  }
}

const { UE_CASHEW_TREE_1, UE_CASHEW_TREE_2 } = UEConst;
const crown = { x: 0, y: 235 };
const [white, red] = ['#E5E5E5', '#FD3F3F'];
/** Multipliers that have an image. */
const multiples = [2, 3, 5, 10];
/** Value of `freeTime` when today's free shakes are used up. */
const NONE_LEFT = -1;

/** `ratio` is in hundredths of a percent. */
const percent = (ratio: number): string => `+${Math.floor(ratio / 100)}%`;

/** The money tree page with its reward and the shake button. */
export class CashewUIView extends UIPanel<CashewUIViewUI> {
  static readonly _name = 'CashewUIView';
  static readonly ress = [
    ...CashewUIViewUI.ress,
    ResConfig.engineUIRes.atlas.common2,
    'uiRes/cashew/img_cash_cow_1.png',
    'uiRes/cashew/img_cash_cow_bg.png',
    'uiRes/cashew/lab_cash_cow_frame3.png',
  ];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new CashewUIViewUI();
    EngineUtil.bindClickEvent(this.ui.btn_shake, this.shake, this);
  }

  override onLanguage(): void {
    this.ui.txt_wait.text = text(LanguageId.CASHEW_DATE_DES);
    this.ui.txt_limit.text = text(LanguageId.CASHEW_LIMIT);
  }

  override afterShow(): void {
    m.ueMgr.show(UE_CASHEW_TREE_1, this.ui.box_tree, crown);
    // Draws the numbers already held, so that the page does not have to wait for the reply to the
    // request below.
    this.onUpdateUI(false);
    void m.cashew_m.sendCashewData();
    // The bonus in percent comes with the server's data, so a new grade needs a new request and
    // not just a redraw.
    this.whileShown(EventName.VIP_GRADE_CHANGE, () => m.cashew_m.sendCashewData());
  }

  override afterHide(): void {
    for (const effect of [UE_CASHEW_TREE_1, UE_CASHEW_TREE_2]) m.ueMgr.hide(effect, this.ui.box_tree);
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  override onUpdateUI(isShaken: boolean): void {
    // The old countdown is stopped first, because the new time may be 0 or -1, and then no tick is
    // wanted.
    timer.clear(this, this.tick);
    if (m.cashew_m.getEndTime() > 0) this.loopWhileShown(1000, this.tick);
    this.draw();
    this.celebrate();
    if (isShaken) m.ueMgr.show(UE_CASHEW_TREE_2, this.ui.box_tree, crown);
  }

  /**
   * The order of the cases decides what the player sees. A free shake is sent without looking at
   * the paid count or the diamonds. After that the daily limit comes before the price: with no
   * paid shakes left the time dialog opens, even if the diamonds would not suffice either. With 3
   * left, a price of 50 and 40 diamonds, the buy dialog opens.
   */
  private shake(): void {
    const { cashew_m, YMain } = m;
    const price = cashew_m.getNeed_diamond();
    if (cashew_m.getFreeTime() > 0) void cashew_m.sendCashewAction();
    else if (cashew_m.getRestTime() <= 0) cashew_m.popupTimeDialog();
    else if (YMain.Diamond >= price) void cashew_m.sendCashewAction();
    else cashew_m.popupBuyDialog(price);
  }

  private tick(): void {
    const { cashew_m, netMgr } = m;
    // The model's timer stands still while the device sleeps. Only the server knows whether the next shake is free.
    const isLate = cashew_m.getEndTime() === 0 && cashew_m.getFreeTime() === 0;
    // This runs every second, so without the check for an open request each tick would send
    // another one until the reply came.
    if (isLate && !netMgr.isUnanswered(MoneyTreeMsg.info)) void cashew_m.sendCashewData();
    this.draw();
  }

  private draw(): void {
    const { ui } = this;
    const { cashew_m } = m;
    const { vipGrade } = m.vip;
    const wait = cashew_m.getEndTime();
    const price = cashew_m.getNeed_diamond();
    const isFree = cashew_m.getFreeTime() > 0 && wait !== NONE_LEFT;
    this.drawNextGrade(vipGrade + 1);
    ui.txt_gold.text = MiscUtil.formatGreaterNumber(cashew_m.getLeast_gold());
    ui.txt_bonus.text = `(${text(LanguageId.COM_VIP)}${vipGrade}${percent(cashew_m.getVip_percent())})`;
    ui.txt_rest.text = text(LanguageId.CASHEW_PRAY_TIME, cashew_m.getRestTime());
    ui.btn_shake.label = text(isFree ? LanguageId.CASHEW_FREE_WIGGLE : LanguageId.CASHEW_WIGGLE);
    ui.box_price.visible = !isFree;
    ui.txt_price.text = String(price);
    ui.txt_price.color = m.YMain.Diamond >= price ? white : red;
    ui.box_wait.visible = wait > 0;
    // The wait can be -1, which is no time to format. The box around this text is hidden then.
    ui.txt_time.text = DateUtil.getFormatBySecond(Math.max(0, wait), DateUtil.TIME_FORMAT_1);
    ui.txt_none.visible = wait === NONE_LEFT;
  }

  private drawNextGrade(grade: number): void {
    const { box_next, txt_next, txt_next_bonus } = this.ui;
    const row = m.st.table.cfg_tree.row(grade);
    // There is no row above the highest grade, so the preview of the next one disappears.
    box_next.visible = row !== undefined;
    if (!row) return;
    txt_next.text = `${text(LanguageId.COM_VIP)}${grade}`;
    // Each grade has its own column in its row: grade 2 reads v2, and 1590 there becomes +15%. The
    // cast is needed because the key is built at run time.
    txt_next_bonus.text = percent(row[`v${grade}` as 'v1'] ?? 0);
  }

  private celebrate(): void {
    const { img_multiple } = this.ui;
    const multiple = m.cashew_m.getMultiple();
    // Reset before the check below, so that a later update does not celebrate the same shake
    // again.
    m.cashew_m.setMultiple(1);
    if (!multiples.includes(multiple)) return;
    img_multiple.skin = `uiRes/cashew/fclip_award_crit_${multiple}.png`;
    img_multiple.visible = true;
    img_multiple.scale(0.7, 0.7);
    const hide = (): void => {
      img_multiple.visible = false;
    };
    // The image grows from 0.7 to full size in half a second and is hidden when that ends.
    Tween.to(img_multiple, { scaleX: 1, scaleY: 1 }, 500, Ease.backOut, hide, 0, true);
  }
}
