import { type DisplayNode, Label } from '#engine';
import { EComboxComp } from '#src/Bus/Common/EComboxComp';
import { drawButton, onCellButton, untypedCellsOf } from '#src/Bus/Common/listCells';
import { formatText } from '#src/config/placeholders';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { showNode, showSkin, showText } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { TeamViewUI } from '#src/ui/scenes/team/TeamViewUI';
import { TeamConst } from './TeamConst';
import type { TeamModule } from './TeamModule';
import type { CopyTypeItem, MemberItem, MemberSlot } from './teamItems';

const [MEMBER_SKIN, NO_MEMBER_SKIN] = ['uiRes/common2/ty_btn_blue_small.png', 'uiRes/common2/ty_btn_yellow_small.png'];

/** The members of the player's team, and what its captain can do. */
export class TeamMembersPage {
  private readonly selector: EComboxComp<CopyTypeItem>;

  constructor(
    private readonly ui: TeamViewUI,
    private readonly presenter: TeamModule,
    copies: readonly CopyTypeItem[],
  ) {
    const { combo_copy, list_members, btn_vip, btn_applications, btn_world, btn_guild, btn_enter } = ui;
    this.selector = this.fillSelector(combo_copy.getComponent(EComboxComp<CopyTypeItem>)!, copies);
    untypedCellsOf<MemberSlot>(list_members, { draw: (row, slot) => this.draw(row, slot) });
    const withTarget = (act: (copy: CopyTypeItem) => void) => () => {
      if (this.selector.selectData) act(this.selector.selectData);
    };
    EngineUtil.bindClickEvent(btn_vip, withTarget(presenter.onVipBtnClick));
    EngineUtil.bindClickEvent(
      btn_enter,
      withTarget(({ id }) => void presenter.startEnterCopy(id)),
    );
    EngineUtil.bindClickEvent(btn_applications, () => presenter.showApplyListView());
    EngineUtil.bindClickEvent(btn_world, () => void presenter.sendToWorld());
    EngineUtil.bindClickEvent(btn_guild, () => void presenter.sendToGuild());
  }

  showTarget(copy: CopyTypeItem): void {
    this.selector.selectData = copy;
    this.showVip();
  }

  update(members: readonly MemberSlot[]): void {
    const { isCaptain } = this.presenter;
    const { txt_captainOnly, box_captain, combo_copy, list_members } = this.ui;
    txt_captainOnly.visible = !isCaptain;
    box_captain.visible = isCaptain;
    this.selector.enable = isCaptain;
    showNode(combo_copy, 'openBtn', isCaptain);
    this.showVip();
    list_members.array = members;
  }

  closeSelector(): void {
    this.selector.hideList();
  }

  private fillSelector(selector: EComboxComp<CopyTypeItem>, copies: readonly CopyTypeItem[]) {
    selector.setListRenderHandler((cell, index) => showText(cell, 'label', copies[index]?.name ?? ''));
    selector.setSelectBoxRenderHandler((box, index) => box && showText(box, 'label', copies[index]?.name ?? ''));
    selector.datas = copies;
    selector.init((copy) => {
      this.showVip();
      if (copy) this.presenter.onSelectCopy(copy.id);
    });
    return selector;
  }

  private showVip(): void {
    this.ui.btn_vip.visible = this.selector.selectData?.hasVip ?? false;
  }

  private draw(row: DisplayNode, slot: MemberSlot): void {
    showNode(row, 'bg', this.ui.list_members.array.indexOf(slot) % 2 === 0);
    showNode(row, 'who', slot !== null);
    showNode(row, 'add', slot === null);
    if (slot) {
      this.drawMember(row, slot);
      return;
    }
    const invite = (): void => void this.presenter.showCanInvitePlayers();
    drawButton(row, TeamConst.inviteBtnStr, NO_MEMBER_SKIN);
    onCellButton(row, 'btn', invite);
    onCellButton(row, 'add', invite);
  }

  private drawMember(row: DisplayNode, { plyId, nickName, power, icon, isOnline, isCaptain }: MemberItem): void {
    const { presenter } = this;
    const who = row.getChildByName('who')!;
    const isSelf = plyId === m.YMain.plyId;
    showSkin(who, 'head', icon ?? TeamConst.defaultHeadIcon);
    showText(who, 'name', isOnline ? nickName : formatText(TeamConst.outLineMemberNameStr, nickName));
    showText(who, 'power', formatText(TeamConst.powerStr, FormatUtil.numTranfer(power)));
    showNode(who, 'captain', isCaptain);
    for (const child of who.children) if (child.name === 'head' || child instanceof Label) child.gray = !isOnline;
    drawButton(row, isSelf ? TeamConst.leaveTeamBtnStr : TeamConst.kickOutBtnStr, MEMBER_SKIN);
    onCellButton(row, 'btn', () => {
      if (!isSelf) return void presenter.kickMember(plyId);
      this.ui.dot_applications.visible = false;
      presenter.leaveTeam();
    });
    onCellButton(who, 'head', () => {
      if (!isSelf) presenter.showOperateView(plyId, presenter.isCaptain);
    });
  }
}
