/*
 * Handles the reset of the selected part of one ladder. Opening it with a suit kind looks up the
 * part that was pressed last and remembers its step id, which both the refund list and the request
 * use. Confirming sends the request through SuitControl, which reports success and refetches the
 * data.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { showRecords } from '#src/ui/cells';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { EquipPartTipDialogUI } from '#src/ui/scenes/equipbuild/EquipPartTipDialogUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { SuitControl } from './SuitControl';
import { suitDataOf } from './SuitData';
import { returnRecords } from './suitLook';
import { SuitType, stepOf } from './suitSteps';

declare global {
  interface Views {
    EquipPartTipDialog: EquipPartTipDialog;
  }
}

/** Asks for confirmation before a part is reset, and shows the refund. */
export class EquipPartTipDialog extends UIPanel<EquipPartTipDialogUI> {
  static readonly _name = 'EquipPartTipDialog';
  static readonly ress = EquipPartTipDialogUI.ress;
  static readonly showDialog = (kind: SuitType) => m.uiMgr.showAndUpdateUI(EquipPartTipDialog, kind);
  override layerType = LayerType.TopUILayer;

  private kind = SuitType.GeneralSuit;
  private stepId = 0;

  override afterInit(): void {
    this.ui = new EquipPartTipDialogUI();
    const { popView, btn_cancel, btn_confirm } = this.ui;
    popUpOf(popView, () => this.onHide());
    EngineUtil.bindClickEvent(btn_cancel, this.onHide, this);
    EngineUtil.bindClickEvent(btn_confirm, this.split, this);
  }

  override onUpdateUI(kind: SuitType): void {
    this.kind = kind;
    // Fixed here, so that the confirmed step is the one whose refund is displayed. A hero without
    // the part gives step id 0, and a step that isn't found gives an empty refund list.
    this.stepId = SuitControl.getControl().findTableIdtemByPartId(suitDataOf(kind).SelectPartId, kind);
    showRecords(this.ui.list_return, ['num', 'frame', 'icon'], returnRecords(stepOf(kind, this.stepId)?.returns ?? []));
  }

  private split(): void {
    const control = SuitControl.getControl();
    // Both requests are arrow function fields, so they keep their `this` when taken off the
    // control.
    const request = this.kind === SuitType.EliteSuit ? control.requestEliteSuitSplit : control.requestSuitSplit;
    void request(control.SelectJobUid, this.stepId);
    // Closes without waiting for the reply.
    this.onHide();
  }
}
