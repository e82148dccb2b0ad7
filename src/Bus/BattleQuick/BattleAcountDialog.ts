/*
 * Shows what one training granted and offers the next from the same window. A reply enters through
 * onUpdateUI, which fills the two reward lists, fits the window to them and hands the count of
 * used trainings to showNext. That count is the state from which the remaining uses and the price
 * are worked out. A click on the button checks both before it asks m.battle_q for another
 * training, whose reply is shown here in turn.
 */
import { itemLook } from '#src/Bus/Common/itemLook';
import type { PopUpWindowComp } from '#src/Bus/Common/PopUpWindowComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { ResConfig } from '#src/config/ResConfig';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_BaseGoods, Sc_10320002 } from '#src/proto';
import { showRecords } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BattleAcountDialogUI } from '#src/ui/scenes/battlequick/BattleAcountDialogUI';
import { Toast } from '#src/ui/tips/Toast';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { isPaid, priceAfter, showUse, usesLeft } from './offer';

declare global {
  interface Views {
    BattleAcountDialog: BattleAcountDialog;
  }
}

/** Heights of the window's sections. `button` includes the frame. */
const heights = { gained: 334, melted: 206, button: 240 };

/** Shows the rewards of a training and offers the next one. */
export class BattleAcountDialog extends UIPanel<BattleAcountDialogUI> {
  static readonly _name = 'BattleAcountDialog';
  static readonly ress = [...BattleAcountDialogUI.ress, ResConfig.engineUIRes.atlas.battleQuick];
  override layerType = LayerType.TipsUILayer;
  override labelType = LabelType.Dynamic;
  /** Uses already made today. */
  private made = 0;
  declare private frame: PopUpWindowComp;

  override afterInit(): void {
    this.ui = new BattleAcountDialogUI();
    this.frame = popUpOf(this.ui.popView, () => this.onHide());
    EngineUtil.bindClickEvent(this.ui.btn_use, this.useAgain, this);
  }

  override onUpdateUI(result?: Sc_10320002): void {
    // Without a reply the window keeps what it showed before.
    if (!result) return;
    const { innum, war_time, instance_map, rapid_award } = result;
    const { ui } = this;
    ui.mapName.text = m.st.getBattleItem(instance_map)?.name ?? '';
    // Part minutes are dropped, so 7199 seconds read as 119 minutes.
    ui.battleTime.text = `${Math.floor(war_time / 60)}分钟`;
    ui.expNum.text = FormatUtil.numTranfer(rapid_award?.exp || 0);
    ui.coinNum.text = FormatUtil.numTranfer(rapid_award?.gold || 0);
    ui.txt_smeltName.visible = false;
    ui.smeltNum.text = '';
    showRecords(ui.list_outline, ['rare', 'icon', 'num', 'name'], (rapid_award?.goods ?? []).map(lookOf));
    showRecords(ui.list_smelt, ['rare', 'icon', 'num', 'name'], (rapid_award?.melt_goods ?? []).map(lookOf));
    // Must follow the filling of list_smelt, because the length of that list decides whether the
    // section appears.
    this.showMelted(ui.list_smelt.array.length > 0);
    this.showNext(innum);
  }

  /** Offers the next use, after `made` uses today. */
  showNext(made: number): void {
    this.made = made;
    showUse(this.ui, usesLeft(made), this.price);
  }

  /** Shows or hides the smelting section and resizes the window to fit. */
  private showMelted(isShown: boolean): void {
    const { smelt_box, use_box } = this.ui;
    smelt_box.visible = isShown;
    // With melted goods the button section starts at 206 + 334 = 540 and the window is 780 high.
    // Without them it starts at 334 and the height is 574.
    use_box.y = isShown ? heights.melted + heights.gained : heights.gained;
    this.frame.setHeight(use_box.y + heights.button);
  }

  /** Price of the next use, or of the last one if none are left. */
  private get price(): number {
    // With a limit of 3, two uses made give the price at index 2, and so do three, so the line
    // keeps the last price instead of moving past it. Math.max keeps the index from becoming -1
    // when the limit is 0 and nothing was used.
    return priceAfter(usesLeft(this.made) > 0 ? this.made : Math.max(0, this.made - 1));
  }

  private useAgain(): void {
    // The count is checked first because the price getter still returns a price when no uses are
    // left. isPaid itself offers the recharge when diamonds are short, so that case needs no
    // branch here.
    if (usesLeft(this.made) === 0) Toast.Show('当前次数已用完！');
    else if (isPaid(this.price)) m.battle_q.requestAccountInfo();
  }
}

function lookOf({ base_id, num }: Pt_BaseGoods) {
  const { frame: rare, icon } = itemLook(base_id);
  return { rare, icon, num: `x${FormatUtil.numTranfer(num)}`, name: m.st.GetItemData(base_id)?.name ?? '' };
}
