import type { DisplayNode } from '#engine';
import { onCellButton, untypedCellsOf } from '#src/Bus/Common/listCells';
import type { Pt_apply_info_list } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SocialApplyViewUI } from '#src/ui/scenes/Social/SocialApplyViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { drawPlayer } from './playerCells';
import { Answer } from './SocialModel';
import { SOCIAL_ATLAS, socialViews } from './socialViews';

declare global {
  interface Views {
    SocialApplyView: SocialApplyView;
  }
}

/** Who wants to be a friend, the newest first. */
export class SocialApplyView extends UIPanel<SocialApplyViewUI> {
  static readonly _name = socialViews.apply;
  static readonly ress = ['Scenes/Social/SocialApplyView.scene', SOCIAL_ATLAS];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new SocialApplyViewUI();
    const { list, btn_acceptAll, btn_refuseAll } = this.ui;
    untypedCellsOf<Pt_apply_info_list>(list, { draw: drawApplication });
    EngineUtil.bindClickEvent(btn_acceptAll, () => void m.social_m.model.reqAllApprove());
    EngineUtil.bindClickEvent(btn_refuseAll, () => void m.social_m.model.reqAllReject());
  }

  override afterShow(): void {
    this.refreshView();
    m.social_m.setIsRead();
    m.social_m.updateButton();
    m.common_tab.refreshETabViewBtns();
  }

  override onClickMask(): void {
    m.common_tab.hideETabView();
  }

  override onUpdateUI(): void {
    this.refreshView();
  }

  refreshView(): void {
    const applications = m.social_m.model.applications ?? [];
    applications.sort((a, b) => b.apply_time - a.apply_time);
    this.ui.empty.visible = applications.length === 0;
    this.ui.list.array = applications;
  }
}

function drawApplication(cell: DisplayNode, application: Pt_apply_info_list): void {
  drawPlayer(cell, application);
  const { reqApprove } = m.social_m.model;
  onCellButton(cell, 'btn_accept', () => void reqApprove(Answer.accept, application.role_id));
  onCellButton(cell, 'btn_refuse', () => void reqApprove(Answer.refuse, application.role_id));
}
