/*
 * Shows the selected part of a suit kind together with the bonuses of its suit. The caller passes
 * just the kind; the part comes from that kind's data bean and its current step from SuitControl.
 * The dialog changes no data, so updating it again simply redraws the present state.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { LayerType } from '#src/ui/layers/LayerType';
import { EquipBuildMaxLvDialogUI } from '#src/ui/scenes/equipbuild/EquipBuildMaxLvDialogUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { SuitControl } from './SuitControl';
import { suitDataOf } from './SuitData';
import { showBonuses, showPart, suitTitle } from './suitLook';
import { type SuitType, stepOf } from './suitSteps';

declare global {
  interface Views {
    EquipBuildMaxLvDialog: EquipBuildMaxLvDialog;
  }
}

/** Shows a part at the highest tier and its suit's bonuses. */
export class EquipBuildMaxLvDialog extends UIPanel<EquipBuildMaxLvDialogUI> {
  static readonly _name = 'EquipBuildMaxLvDialog';
  static readonly ress = EquipBuildMaxLvDialogUI.ress;
  /**
   * The kind given here arrives as the argument of onUpdateUI, which also runs when the dialog is
   * updated again.
   */
  static readonly showDialog = (kind: SuitType) => m.uiMgr.showAndUpdateUI(EquipBuildMaxLvDialog, kind);
  override layerType = LayerType.TopUILayer;

  override afterInit(): void {
    this.ui = new EquipBuildMaxLvDialogUI();
    popUpOf(this.ui.popView, () => this.onHide());
  }

  override onUpdateUI(kind: SuitType): void {
    const control = SuitControl.getControl();
    const step = stepOf(kind, control.findTableIdtemByPartId(suitDataOf(kind).SelectPartId, kind));
    // A part without a step leaves the dialog as it was drawn before.
    if (!step) return;
    // Counts the parts at exactly this tier. The title and the active bonuses must use the same
    // count, or they would contradict each other.
    const count = control.getCurLvActivieNum(step.tier, step.part, kind);
    showPart(this.ui.cur_part, step);
    this.ui.txt_suitname.text = suitTitle(step.tier, step.part, count);
    showBonuses(this.ui.vbox, step.suit, count);
  }
}
