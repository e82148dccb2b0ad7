/*
 * Offers the activation of a part, with SuitUpgrade doing the checks and the request. Only the
 * next tier has a box here; tapping it opens a description, and tapping a material opens its item
 * tip.
 */
import { GameUtil } from '#src/framework/game/GameUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { EquipBuildUpgradeDialogUI } from '#src/ui/scenes/equipbuild/EquipBuildUpgradeDialogUI';
import { showDescription } from './SuitDescription';
import { SuitUpgrade } from './SuitUpgrade';
import type { SuitType } from './suitSteps';

declare global {
  interface Views {
    SuitZeroUpgradeDialog: SuitZeroUpgradeDialog;
  }
}

/** Activates a part. */
export class SuitZeroUpgradeDialog extends SuitUpgrade<EquipBuildUpgradeDialogUI> {
  static readonly _name = 'SuitZeroUpgradeDialog';
  static readonly ress = EquipBuildUpgradeDialogUI.ress;
  static readonly showDialog = (kind: SuitType) => m.uiMgr.showAndUpdateUI(SuitZeroUpgradeDialog, kind);

  override afterInit(): void {
    this.ui = new EquipBuildUpgradeDialogUI();
    // The ui has to be assigned first, as wire binds to its nodes.
    this.wire();
    EngineUtil.bindClickEvent(this.ui.next_part, () => {
      if (this.step) void showDescription(this.kind, this.step.part, false, true);
    });
  }

  protected showItem(itemId: number): void {
    // An id of 0 opens nothing.
    if (itemId) void GameUtil.openItemsTip(itemId);
  }
}
