/*
 * Celebrates a rise in VIP level with two effects, the new level drawn from digit images, and the
 * summed rewards of the levels passed. `onUpdateUI` gets the old and the new level and arranges
 * everything from them. The effects start when the panel is shown and stop when it hides, and the
 * button leads on to the VIP view.
 */
import { range } from 'es-toolkit';
import { drawNamedItem, showCentred } from '#src/Bus/Shop/itemCells';
import { sumById } from '#src/config/sumById';
import { cellsOf } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { VipChangeTipUI } from '#src/ui/scenes/shop/VipChangeTipUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { VipUIView } from './VipUIView';

declare global {
  interface Views {
    VipChangeTip: VipChangeTip;
  }
}

const { UE_VIP_LV_UP, UE_VIP_LV_UP_LIZI } = UEConst;
/** Y position of the VIP level, with and without the rewards below it. */
const gradeY = { high: 420, low: 520 };

const digit = (value: number): string => `uiRes/shop/fclip_vip_upgrade_${value}.png`;

/** Celebrates a new VIP level. */
export class VipChangeTip extends UIPanel<VipChangeTipUI> {
  static readonly _name = 'VipChangeTip';
  static readonly ress = VipChangeTipUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new VipChangeTipUI();
    cellsOf(this.ui.list_gains, { draw: drawNamedItem });
    EngineUtil.bindClickEvent(this.ui.btn_check, () => void this.check());
  }

  override afterShow(): void {
    m.ueMgr.show(UE_VIP_LV_UP, this.ui.ue_title, { x: 140, y: 40 });
    m.ueMgr.show(UE_VIP_LV_UP_LIZI, this.ui.lab_more, { x: 100, y: 30 });
  }

  override afterHide(): void {
    // Each effect is hidden on the same node that it was shown on, so the pairs here must match
    // those in `afterShow`.
    m.ueMgr.hide(UE_VIP_LV_UP, this.ui.ue_title);
    m.ueMgr.hide(UE_VIP_LV_UP_LIZI, this.ui.lab_more);
  }

  override onClickMask(): void {
    this.onHide();
  }

  /** Shows the rewards of all levels gained since `before`. */
  override onUpdateUI({ grade, before }: { readonly grade: number; readonly before: number }): void {
    const { img_tens, img_units, box_grade, box_gains, list_gains } = this.ui;
    // Level 12 gives the tens digit 1 and the units digit 2.
    const tens = Math.floor((grade % 100) / 10);
    img_tens.visible = grade >= 10;
    img_tens.skin = digit(tens);
    img_units.skin = digit(grade % 10);
    // A single digit moves left, into the space of the hidden tens image.
    img_units.x = grade >= 10 ? 270 : 210;
    // The end of `range` is exclusive: from level 3 to 5 it gives 4 and 5, so the old level isn't
    // rewarded again.
    const passed = range(before + 1, grade + 1);
    const items = [...sumById(passed.flatMap((level) => m.st.getVipLVData(level)?.item ?? []))];
    box_gains.visible = items.length > 0;
    // Without rewards the level moves down from 420 to 520.
    box_grade.y = items.length > 0 ? gradeY.high : gradeY.low;
    showCentred(list_gains, items);
  }

  private async check(): Promise<void> {
    // This panel and the open tab view are closed before the VIP view is shown.
    this.onHide();
    m.common_tab.hideETabView();
    await m.uiMgr.showAndUpdateUI(VipUIView);
  }
}
