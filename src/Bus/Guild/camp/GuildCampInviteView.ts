import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { OperatView } from '#src/Bus/CommonPopUp/OperatView';
import type { Sc_10410015 } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { GuildCampInviteViewUI } from '#src/ui/scenes/Guild/GuildCampInviteViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { showLine } from '../htmlLine';
import { noticeStyle, stressed } from './campTexts';

const ACCEPT = 1;

/** A guild mate's invitation to share energy. */
export class GuildCampInviteView extends UIPanel<GuildCampInviteViewUI> {
  static readonly _name = 'GuildCampInviteView';
  static readonly ress = GuildCampInviteViewUI.ress;
  override layerType = LayerType.TipsUILayer;
  override labelType = LabelType.Dynamic;

  private invitation: Sc_10410015 | undefined;

  override afterInit(): void {
    this.ui = new GuildCampInviteViewUI();
    const { popView, btn_no, btn_yes } = this.ui;
    popUpOf(popView, () => this.showNext());
    EngineUtil.bindClickEvent(btn_no, this.showNext, this);
    EngineUtil.bindClickEvent(btn_yes, this.accept, this);
  }

  override afterShow(): void {
    m.uiMgr.hideUI(OperatView);
    m.uiMgr.hideUI('PlayerOptMenu');
    this.ui.check_reject.getComponent(CheckBoxComp)?.setCheckShow(false);
    this.showNext();
  }

  private showNext(): void {
    this.invitation = m.guild_m.state.invite_list.pop();
    if (!this.invitation) {
      this.onHide();
      return;
    }
    showLine(
      this.ui.des,
      `兵团成员${stressed(this.invitation.invite_role_name)}正在邀请你进行能量共享，是否前往？`,
      noticeStyle,
    );
  }

  private accept(): void {
    const declinesMore = Number(this.ui.check_reject.getComponent(CheckBoxComp)?.isCheck);
    if (this.invitation) void m.guild_m.model.reqLinkAccept(this.invitation.role_id, ACCEPT, declinesMore);
    m.guild_m.state.invite_list = [];
    this.showNext();
  }
}
