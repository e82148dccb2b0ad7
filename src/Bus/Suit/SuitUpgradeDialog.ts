/*
 * Shows both the current and the next tier of a part and upgrades it. SuitUpgrade does the checks,
 * the cost and the request; this class adds the current tier's box, opens a description when
 * either box is tapped and sends a tapped material to the bag's pop-up.
 */
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { EngineUtil } from '#src/ui/EngineUtil';
import { EquipBuildStrongDialogUI } from '#src/ui/scenes/equipbuild/EquipBuildStrongDialogUI';
import { showDescription } from './SuitDescription';
import { SuitUpgrade } from './SuitUpgrade';
import { showPart } from './suitLook';
import type { SuitType } from './suitSteps';

declare global {
  interface Views {
    SuitUpgradeDialog: SuitUpgradeDialog;
  }
}

/** Raises an activated part by a tier. */
export class SuitUpgradeDialog extends SuitUpgrade<EquipBuildStrongDialogUI> {
  static readonly _name = 'SuitUpgradeDialog';
  static readonly ress = EquipBuildStrongDialogUI.ress;
  static readonly showDialog = (kind: SuitType) => m.uiMgr.showAndUpdateUI(SuitUpgradeDialog, kind);

  override afterInit(): void {
    this.ui = new EquipBuildStrongDialogUI();
    this.wire();
    for (const [box, isNext] of [
      [this.ui.cur_part, false],
      [this.ui.next_part, true],
    ] as const) {
      EngineUtil.bindClickEvent(box, () => {
        // Reads step at the time of the tap, so handlers bound once serve whichever part is shown
        // later.
        if (this.step) void showDescription(this.kind, this.step.part, isNext, true);
      });
    }
  }

  override onUpdateUI(kind: SuitType): void {
    super.onUpdateUI(kind);
    // Has to come after super, which sets step.
    if (this.step) showPart(this.ui.cur_part, this.step);
  }

  protected showItem(itemId: number): void {
    m.bag_m.setCurBagPopData(null, itemId, BagPopType.datailsPop, false);
  }
}
