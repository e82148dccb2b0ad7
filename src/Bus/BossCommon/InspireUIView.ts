/*
 * Sells inspires for diamonds or gold, in one popup that serves several copy types. onUpdateUI
 * receives how many were bought with each currency, finds the price steps in the row chosen by
 * m.bossCommon_m.inspire_type, and redraws prices, bonus and selection. The buy button then sends
 * the selected payment. For the two dungeon types the reply comes back here and passes through
 * redraw into onUpdateUI; for other types a seller from the table is called and its result is not
 * used here.
 */
import type { HtmlText } from '#engine';
import type { InspireCounts } from '#src/Bus/Common/inspires';
import { text } from '#src/Bus/Common/text';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { LanguageId } from '#src/config/LanguageId';
import type { Pair } from '#src/config/rows/Row';
import { ExpDungeonMsg, TowerMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { InspireViewUI } from '#src/ui/scenes/BossCommon/InspireViewUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { showDone } from '#src/ui/tips/showDone';
import { UIPanel } from '#src/ui/view/UIPanel';

declare global {
  interface Views {
    InspireUIView: InspireUIView;
  }
}

enum Payment {
  none,
  diamond,
  gold,
}

/** The y of a single payment option, halfway between the positions of two. */
const ALONE = 45;

interface Counts {
  readonly diamonSpireNum: number;
  readonly coinSpireNum: number;
  readonly copyType: number;
}

/** Buys an inspire. The shared bosses update the popup themselves. */
const sellers: Readonly<Partial<Record<ECopy, () => unknown>>> = {
  [ECopy.WorldBoss]: () => m.wboss_m.WBInspire(),
  [ECopy.RedJungle]: () => m.RadJungle_m.RBInspire(),
  [ECopy.NeutralBoss]: () => m.neutral_m.clickNeutralCopyInspire(),
};

/** These requests have no guard, because a dungeon run orders several at once. */
const unguarded = [TowerMsg.inspire, ExpDungeonMsg.inspire] as const;

/** A dungeon run takes fewer challenges than the VIP setting asks for when fewer are left. */
function multipleOf(copyType: number): number {
  if (copyType === ECopy.Dungeons) return m.dungons.times;
  if (copyType === ECopy.DungeonsExp) return m.dungeons_exp_m.times;
  // Here the multiplier only applies to the drops.
  if (copyType === ECopy.NeutralBoss) return 1;
  // A setting of 0 or none counts as a single challenge, so prices and bonus are never multiplied
  // by zero.
  return m.vip.getTimesChallengeStatus(copyType) || 1;
}

/** Sells inspires, which strengthen the player in the current copy. */
export class InspireUIView extends UIPanel<InspireViewUI> {
  static readonly _name = 'InspireUIView';
  static readonly ress = InspireViewUI.ress;
  override layerType = LayerType.PopUpUILayer;

  /**
   * The inspire_type drawn last. The row getter looks up its data by this id, so it must be
   * updated before anything reads the steps.
   */
  private rowId = 0;
  private payment = Payment.none;
  private copyType = 0;

  override afterInit(): void {
    this.ui = new InspireViewUI();
    const { btn_close, btn_cancel, closeMask, btn_sure, btn_diamon, btn_coin, diamonL, coinL } = this.ui;
    for (const node of [btn_close, btn_cancel, closeMask]) EngineUtil.bindClickEvent(node, this.onHide, this);
    EngineUtil.bindClickEvent(btn_sure, this.buy, this);
    EngineUtil.bindClickEvent(btn_diamon, this.toggle, this, false, [Payment.diamond]);
    EngineUtil.bindClickEvent(btn_coin, this.toggle, this, false, [Payment.gold]);
    diamonL.text = m.st.getLanguage(LanguageId.DIAMIN_DES);
    coinL.text = m.st.getLanguage(LanguageId.COIN_DES);
  }

  override onUpdateUI(counts?: Counts): void {
    const { inspire_type } = m.bossCommon_m;
    // A different row resets the selection, because the old payment may have no steps there. For
    // the same row the player's selection survives the redraw after a purchase.
    if (inspire_type !== this.rowId) {
      this.rowId = inspire_type;
      this.choose(this.firstPayment);
    }
    const { row } = this;
    if (!counts || !row) {
      this.onHide();
      return;
    }
    const { diamonSpireNum, coinSpireNum, copyType } = counts;
    this.copyType = copyType;
    const times = multipleOf(copyType);
    this.showBonus(times, diamonSpireNum + coinSpireNum);
    const { diamonBox, coinBox, diamonPriceL, coinPriceL } = this.ui;
    const prices = [
      [diamonBox, diamonPriceL, this.stepsOf(Payment.diamond), diamonSpireNum],
      [coinBox, coinPriceL, this.stepsOf(Payment.gold), coinSpireNum],
    ] as const;
    for (const [box, label, steps, bought] of prices) {
      // The price follows the number already bought and stays at the last step: with three steps,
      // 0, 1 and 2 bought pick steps 0, 1 and 2, and 5 bought still picks step 2. Without steps
      // the index is -1, which yields undefined, so the option is hidden and its price cleared.
      const step = steps[Math.min(bought, steps.length - 1)];
      box.visible = Boolean(step);
      label.text = step ? text(LanguageId.COM_NUMBER, step[1] * times) : '';
    }
    // Two options sit at 0 and 90; one alone sits at 45. Both visibilities must be settled by the
    // loop above first.
    diamonBox.y = coinBox.visible ? 0 : ALONE;
    coinBox.y = diamonBox.visible ? 2 * ALONE : ALONE;
    // Toggling can leave nothing selected, so a redraw selects a payment again if the row offers
    // one.
    if (this.payment === Payment.none) this.choose(this.firstPayment);
  }

  private showBonus(times: number, bought: number): void {
    const { property = [] } = this.row ?? {};
    // The value is stored in hundredths of a percent, and the first attribute's value stands for a
    // pair as well. For example, 500 with 2 challenges gives 10 per inspire; with 3 diamond and 2
    // gold steps, the most is 50.
    const percent = ((property[0]?.[1] ?? 0) / 100) * times;
    const most = percent * (this.stepsOf(Payment.diamond).length + this.stepsOf(Payment.gold).length);
    const names = property.map(([id]) => m.st.table.cfg_attribute.row(id)?.display_name.slice(0, 2) ?? '');
    const isPair = names.length > 1;
    const { COM_INSPIREDES, COM_INSPIREDES1, COM_INSPIREDES2, COM_INSPIREDES3 } = LanguageId;
    // A second name moves the arguments after it along by one, so a pair needs its own text: the
    // maximum is the third argument after one name and the fourth after two.
    write(this.ui.descH, text(isPair ? COM_INSPIREDES : COM_INSPIREDES1, percent, ...names, most));
    write(this.ui.stateH, text(isPair ? COM_INSPIREDES2 : COM_INSPIREDES3, ...names, percent * bought));
  }

  // ── Payment ──

  private get row() {
    return m.st.getInspireData(this.rowId);
  }

  private stepsOf(payment: Payment): readonly Pair[] {
    const { inspire1 = [], inspire2 = [] } = this.row ?? {};
    return payment === Payment.diamond ? inspire1 : inspire2;
  }

  private get firstPayment(): Payment {
    // Gold comes first, so diamonds are preselected only when the row has no gold steps.
    return [Payment.gold, Payment.diamond].find((payment) => this.stepsOf(payment).length > 0) ?? Payment.none;
  }

  /** A second tap switches to the other payment method, if there is one. */
  private toggle(payment: Payment): void {
    // A payment without steps cannot be selected, which lets buy assume that the selected one
    // exists in the row.
    if (this.stepsOf(payment).length === 0) return;
    const other = payment === Payment.diamond ? Payment.gold : Payment.diamond;
    if (this.payment !== payment) this.choose(payment);
    else this.choose(this.stepsOf(other).length > 0 ? other : Payment.none);
  }

  private choose(payment: Payment): void {
    this.payment = payment;
    childrenOf(this.ui.btn_diamon).front.visible = payment === Payment.diamond;
    childrenOf(this.ui.btn_coin).front.visible = payment === Payment.gold;
  }

  private async buy(): Promise<void> {
    // Both values are read before any await, so a tap during the request cannot change what this
    // purchase is for.
    const { payment, copyType } = this;
    if (payment === Payment.none) {
      showRefusal('请选择鼓舞类型');
    } else if (unguarded.some((id) => m.netMgr.isUnanswered(id))) {
      // While one of these requests awaits its answer, further taps are dropped silently, so a
      // double tap does not order twice.
      return;
    } else if (copyType === ECopy.Dungeons) {
      this.redraw(await m.dungons.send_Inspire(payment));
    } else if (copyType === ECopy.DungeonsExp) {
      const counts = await m.dungeons_exp_m.send_Inspire(payment);
      this.redraw(counts);
      if (counts) showDone('鼓舞成功！');
    } else {
      // A copy type without an entry in the table does nothing here.
      sellers[copyType as ECopy]?.();
    }
  }

  private redraw(counts: InspireCounts | undefined): void {
    const { copyType } = this;
    // The popup may have been closed while the request ran. Missing counts must stop here as well,
    // since onUpdateUI would hide the popup on them.
    if (!counts || !this.isShow()) return;
    this.onUpdateUI({ diamonSpireNum: counts.diamond_inspire, coinSpireNum: counts.gold_inspire, copyType });
  }
}

function write(element: HtmlText, text: string): void {
  RichTextUtil.setStyle(element, { width: element.width, height: element.height, align: 'center', fontSize: 24 });
  element.innerHTML = RichTextUtil.convertAll(text);
}
