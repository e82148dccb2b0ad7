/*
 * Runs the training feature between the server, its two dialogs and the red dot on the main
 * button. Information replies refresh the offer and the dot, while a training request ends either
 * in the settlement dialog or in a tip that names what is full. The used count in each reply goes
 * through usesLeft to decide the dot. The dialogs do their own checks of uses and price before
 * they call requestAccountInfo, which repeats neither.
 */
import { type HtmlText, set } from '#engine';
import { onceOpened } from '#src/Bus/FuncOpen/whenOpen';
import { MainButton } from '#src/config/buttonIds';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { EventName } from '#src/framework/events/EventName';
import { keepFresh } from '#src/framework/network/keepFresh';
import { ask, askFor, isFine } from '#src/framework/network/replies';
import { QuickBattleMsg } from '#src/proto';
import { catchSecondTap } from '#src/ui/layers/strayTaps';
import { HtmlText as span } from '#src/ui/text/HextText';
import { HtmlUtil } from '#src/ui/text/HtmlUtil';
import { ColorConst } from '#src/ui/text/textColors';
import { BattleAcountDialog } from './BattleAcountDialog';
import { BattleQuickDialog } from './BattleQuickDialog';
import { usesLeft } from './offer';

declare global {
  interface Modules {
    battle_q: BattleQuickModel;
  }
}

const VIEW_ID: ViewId = 391401;
const FUNC_ID: FuncId = 380904;
/** Reasons for which the server refuses a training. */
const Obstacle = { none: 0, poolFull: 1, bagFull: 2 };

/** Training: instantly grants several hours of idle earnings, a few times a day. */
@Injectable(moduleInjector)
export class BattleQuickModel extends Module {
  static override readonly _name = 'battle_q';

  /** The offer dialog, which sets this field itself. */
  quickDialog: BattleQuickDialog | undefined;
  /**
   * Holds the last value given to setRedDot, so showRedDot can answer without a request.
   */
  isShowDot = false;

  override afterStart(): void {
    m.uiMgr.registUI(BattleQuickDialog);
    m.uiMgr.registUI(BattleAcountDialog);
    onceOpened(VIEW_ID, () => {
      keepFresh(this.checkBattleQuickDot, this);
      // A higher grade allows more uses.
      m.gEventMgr.on(EventName.VIP_GRADE_CHANGE, this.checkBattleQuickDot, this);
    });
  }

  // ── Dialogs ──

  async openBattQuickDialog(): Promise<void> {
    if (!m.funcOpen.cache.notFuncOpen(FUNC_ID, true)) await m.uiMgr.showUI(BattleQuickDialog);
  }
  openBattleAcountDialog(): void {
    // The settlement has nothing to show without a training's reply, so this requests a training
    // and can spend a use. It does not merely open the window.
    this.requestAccountInfo();
  }
  closeBattleAcountDialog(): void {
    m.uiMgr.hideUI(BattleAcountDialog);
  }
  registQuickDialog(dialog: BattleQuickDialog): void {
    this.quickDialog = dialog;
  }

  // ── Red dot ──

  showRedDot(): boolean {
    return this.isShowDot;
  }
  setRedDot(isShown: boolean): void {
    // Stored before the button update, so a listener that calls showRedDot during the update reads
    // the new value.
    this.isShowDot = isShown;
    m.main_m.updateBtnById(MainButton.quickBattle);
  }
  /** Also updates the open dialogs, whose uses return every day. */
  async checkBattleQuickDot(): Promise<void> {
    const reply = await ask(QuickBattleMsg.CS_BATTLE_QUICK_INFO, { id: 0 });
    // On a failed reply the dot and the open dialogs stay as they were.
    if (!isFine(reply)) return;
    this.setRedDot(usesLeft(reply.innum) > 0);
    m.uiMgr.shownUI(BattleQuickDialog)?.onUpdateUI(reply);
    // The settlement gets only the count, so the rewards on display stay while its uses and price
    // change.
    m.uiMgr.shownUI(BattleAcountDialog)?.showNext(reply.innum);
  }

  // ── Requests ──

  async requestBattleQuickInfo(): Promise<void> {
    const reply = await askFor(QuickBattleMsg.CS_BATTLE_QUICK_INFO, { id: 0 });
    if (reply) this.quickDialog?.onUpdateUI(reply);
  }

  /** Requests a training and shows its rewards. */
  async requestAccountInfo(): Promise<void> {
    const reply = await askFor(QuickBattleMsg.CS_BATTLE_QUICK_ACCOUNT, { id: 0 });
    if (!reply) return;
    // A reply that arrives can still refuse the training, so err_type decides between the rewards
    // and a tip.
    if (reply.err_type === Obstacle.none) {
      // A free training may be followed by a paid one, on the same button.
      catchSecondTap();
      this.hideQuickDialog();
      // With a limit of 3, an innum of 3 leaves 0 uses and turns the dot off.
      this.setRedDot(usesLeft(reply.innum) > 0);
      await m.uiMgr.showAndUpdateUI(BattleAcountDialog, reply);
      return;
    }
    // A refusal can come from the button in the settlement, so that window closes before a tip
    // opens. Any other err_type closes it without a tip.
    this.closeBattleAcountDialog();
    if (reply.err_type === Obstacle.poolFull) this.openExpPoolFullTip();
    if (reply.err_type === Obstacle.bagFull) this.openBagFullTip();
  }

  // ── Full bag or experience pool ──

  openBagFullTip(): void {
    this.askToMakeRoom('背包已满', '请分配好背包后再继续', '前往背包', () => void m.bag_m.showBag());
  }
  openExpPoolFullTip(): void {
    this.askToMakeRoom('经验池已满', '请分配好经验后再继续', '分配经验', () => m.YMain.showExpPool());
  }

  /** Applies the text style for prices. */
  setDefultStyle(element: HtmlText): void {
    HtmlUtil.setSize(element, 235, 70);
    set(element.style, {
      fontSize: 30,
      align: 'center',
      color: ColorConst.COLOR_WHITE_BRIGHT,
    });
  }

  private askToMakeRoom(obstacle: string, advice: string, btnName: string, go: () => void): void {
    const content = `${span.text(obstacle).color(ColorConst.COLOR_RED).fontSize(28).format()}, 无法进行快速战斗，${advice}`;
    // Confirming closes the offer before going to the place where room can be made. The cancel
    // button has no callback, so the offer stays open behind the tip.
    const cb = (): void => {
      this.hideQuickDialog();
      go();
    };
    void m.common_tips.showTipsDialog({
      title: '提示',
      content,
      sureBtn: { btnName, cb },
      cancelBtn: { btnName: '取消' },
    });
  }

  private hideQuickDialog(): void {
    m.uiMgr.hideUI(BattleQuickDialog);
  }
}
