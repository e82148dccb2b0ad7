/*
 * Shows the applications to join the guild, with buttons to accept or refuse one or all of them.
 * The dialog keeps no copy of the data: it reads ApplyData from the guild control on each redraw.
 * The buttons only send requests; a row goes away when deleteData is called with its id, which
 * changes the shared data and then redraws.
 */
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { Id, Pt_apply_info } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { showInPlace } from '#src/ui/sameItem';
import { GuildApplyListDialogUI } from '#src/ui/scenes/Guild/GuildApplyListDialogUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GuildConst } from './guildConst';

type ApplyCell = CellOf<GuildApplyListDialogUI['apply_list']>;

const ACCEPT = 1;
const REFUSE = 0;

/** Lists the applications to join the guild. */
export class GuildApplyListDialog extends UIPanel<GuildApplyListDialogUI> {
  static readonly _name = 'GuildApplyListDialog';
  static readonly ress = GuildApplyListDialogUI.ress;
  override layerType = LayerType.TopUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new GuildApplyListDialogUI();
    const { popView, apply_list, btn_all_yes, btn_all_no, btn_set } = this.ui;
    const { model, control } = m.guild_m;
    popUpOf(popView, () => this.onHide());
    const decide = ({ apply_id }: Pt_apply_info, decision: number) => void model.requestDealApply(decision, apply_id);
    cellsOf(apply_list, {
      draw: (cell, item: Pt_apply_info, index) => this.draw(cell, item, index),
      // Ties a row to its application and not to its index, which shifts when an earlier row is
      // removed.
      key: ({ apply_id }) => apply_id,
      buttons: { btn_yes: (item) => decide(item, ACCEPT), btn_no: (item) => decide(item, REFUSE) },
    });
    EngineUtil.bindClickEvent(btn_all_yes, () => void model.requestAllAgree());
    EngineUtil.bindClickEvent(btn_all_no, () => void model.requestAllReject());
    // ApplyData is read at the time of the tap, so the tip gets the current object.
    EngineUtil.bindClickEvent(btn_set, () => void control.showGuildTip(GuildConst.TIP_APPLY_SET, control.ApplyData));
  }

  override afterShow(): void {
    this.refreshList();
  }

  refreshList(): void {
    // deleteData may run while the dialog is hidden. Then only the data changes, and afterShow
    // draws it the next time.
    if (!this.isShow()) return;
    const { apply_list, txt_empty, btn_all_yes, btn_all_no } = this.ui;
    // Data that has not arrived yet is shown like an empty list.
    const applications = m.guild_m.control.ApplyData?.apply_list ?? [];
    showInPlace(apply_list, applications);
    txt_empty.visible = applications.length === 0;
    for (const button of [btn_all_yes, btn_all_no]) button.visible = applications.length > 0;
  }

  /** Removes an application that has been decided. */
  deleteData(decided: Id): void {
    const { ApplyData } = m.guild_m.control;
    // Builds a new array instead of editing the one that the list was given. An unknown id removes
    // nothing.
    if (ApplyData) ApplyData.apply_list = ApplyData.apply_list.filter(({ apply_id }) => apply_id !== decided);
    this.refreshList();
  }

  private draw(cell: ApplyCell, application: Pt_apply_info, index: number): void {
    // Gives even rows a background: index 0 has alpha 1, index 1 has alpha 0.
    cell.item_bg.alpha = 1 - (index % 2);
    cell.item_name.text = application.apply_name;
    cell.item_power.text = String(application.combat);
  }
}
