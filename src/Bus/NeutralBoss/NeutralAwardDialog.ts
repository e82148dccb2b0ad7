/*
 * Previews what a boss copy can drop, in one list of genes and one of items. The two texts do not
 * depend on the boss and are set once in `afterInit`, while the lists are filled from the `copyId`
 * that `showDialog` passes on to `onUpdateUI`. The popup also closes itself when the battle stops.
 */
import { ResConfig } from '#src/config/ResConfig';
import { EventName } from '#src/framework/events/EventName';
import { MsgCenter } from '#src/framework/events/MsgCenter';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { NeutralAwardDialogUI } from '#src/ui/scenes/NeutralCopy/NeutralAwardDialogUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { possibleGenes, possibleItems, showDrops } from './dropLists';
import { NeutralCopyConst } from './neutralConst';

const { frame, gene, headicon } = ResConfig.engineUIRes.atlas;

/** Shows the possible drops of a neutral boss. */
export class NeutralAwardDialog extends UIPanel<NeutralAwardDialogUI> {
  static readonly _name = 'NeutralAwardDialog';
  static readonly ress = [...NeutralAwardDialogUI.ress, frame, gene, headicon];
  override layerType = LayerType.PopUpUILayer;

  static async showDialog(copyId: number): Promise<void> {
    await m.uiMgr.showAndUpdateUI(NeutralAwardDialog, copyId);
  }

  override afterInit(): void {
    this.ui = new NeutralAwardDialogUI();
    const { bg, btn_close, txt_content0, txt_content1 } = this.ui;
    for (const node of [bg, btn_close]) EngineUtil.bindClickEvent(node, this.onHide, this);
    txt_content0.text = m.st.getTxt(NeutralCopyConst.FIRST_HURT_TEXT_ID) ?? '';
    txt_content1.text = m.st.getTxt(NeutralCopyConst.SCEOND_HURT_TEXT_ID) ?? '';
  }

  override afterShow(): void {
    MsgCenter.registMsg(EventName.NEUTRAL_COPY_STOP_BATTLE, this, this.onHide);
    // Pairs the registration with its removal, using the same three arguments. Without it a hidden
    // dialog would still react to the event, and each showing would register once more.
    this.undoAtHide(() => MsgCenter.delMsg(EventName.NEUTRAL_COPY_STOP_BATTLE, this, this.onHide));
  }

  override onUpdateUI(copyId = 0): void {
    showDrops(this.ui.list_gene, possibleGenes(copyId), 4);
    showDrops(this.ui.list_award, possibleItems(copyId), 5);
  }
}
