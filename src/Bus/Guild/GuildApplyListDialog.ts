import { type DisplayNode, NodeEvent } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import type { Pt_apply_info } from '#src/proto';
import { showText } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildApplyListDialogUI } from '#src/ui/scenes/Guild/GuildApplyListDialogUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { GuildConst } from './guildConst';

const decisions = { btn_yes: 1, btn_no: 0 } as const;

/** Who wants to join the guild. */
export class GuildApplyListDialog extends UIPanel<GuildApplyListDialogUI> {
  static readonly _name = 'GuildApplyListDialog';
  static readonly ress = ['Scenes/Guild/GuildApplyListDialog.scene'];
  override layerType = LayerType.TopUILayer;
  override labelType = LabelType.Dynamic;

  /** The application that was decided last. */
  private delData: Pt_apply_info | undefined;

  override afterInit(): void {
    this.ui = new GuildApplyListDialogUI();
    const { popView, apply_list, btn_all_yes, btn_all_no, btn_set } = this.ui;
    const { model, control } = m.guild_m;
    popUpOf(popView, () => this.onHide());
    apply_list.renderHandler = (cell: DisplayNode, index: number) =>
      this.draw(cell, apply_list.getItem(index) as Pt_apply_info, index);
    EngineUtil.bindClickEvent(btn_all_yes, () => void model.requestAllAgree());
    EngineUtil.bindClickEvent(btn_all_no, () => void model.requestAllReject());
    EngineUtil.bindClickEvent(btn_set, () => void control.showGuildTip(GuildConst.TIP_APPLY_SET, control.ApplyData));
  }

  override afterShow(): void {
    this.refreshList();
  }

  refreshList(): void {
    if (this.isShow()) this.ui.apply_list.array = m.guild_m.control.ApplyData?.apply_list ?? [];
  }

  deleteData(): void {
    const { ApplyData } = m.guild_m.control;
    const decided = this.delData?.apply_id;
    if (ApplyData) ApplyData.apply_list = ApplyData.apply_list.filter(({ apply_id }) => apply_id !== decided);
    this.refreshList();
  }

  private draw(cell: DisplayNode, application: Pt_apply_info, index: number): void {
    const ground = cell.getChildByName('item_bg');
    if (ground) ground.alpha = 1 - (index % 2);
    showText(cell, 'item_name', application.apply_name);
    showText(cell, 'item_power', String(application.combat));
    for (const [name, decision] of Object.entries(decisions)) {
      const button = cell.getChildByName(name);
      button?.offAll(NodeEvent.CLICK);
      EngineUtil.bindClickEvent(button, () => {
        this.delData = application;
        void m.guild_m.model.requestDealApply(decision, application.apply_id);
      });
    }
  }
}
