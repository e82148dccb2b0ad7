/*
 * Shows the player's own team: one row for each slot, the selector for the target copy and the
 * buttons for recruiting and entering. The presenter supplies the data and receives the clicks.
 * `update` switches between the captain's view and that of the others, while the chosen copy lives
 * in the selector, from which the entry and VIP buttons read it.
 */
import { Label, set } from '#engine';
import { EComboxComp } from '#src/Bus/Common/EComboxComp';
import { formatText } from '#src/config/placeholders';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { showInPlace } from '#src/ui/sameItem';
import type { TeamViewUI } from '#src/ui/scenes/team/TeamViewUI';
import { TeamConst } from './TeamConst';
import type { TeamModule } from './TeamModule';
import type { CopyTypeItem, MemberItem, MemberSlot } from './teamItems';

type MemberCell = CellOf<TeamViewUI['list_members']>;

const [MEMBER_SKIN, NO_MEMBER_SKIN] = ['uiRes/common2/ty_btn_blue_small.png', 'uiRes/common2/ty_btn_yellow_small.png'];

/** The members of the player's team, and what its captain can do. */
export class TeamMembersPage {
  /**
   * Its `selectData` is this page's record of the target copy; `showTarget` and the player's
   * choice both change it.
   */
  private readonly selector: EComboxComp<CopyTypeItem>;

  constructor(
    private readonly ui: TeamViewUI,
    private readonly presenter: TeamModule,
    copies: readonly CopyTypeItem[],
  ) {
    const { combo_copy, list_members, btn_vip, btn_applications, btn_world, btn_guild, btn_enter } = ui;
    this.selector = this.fillSelector(combo_copy.getComponent(EComboxComp<CopyTypeItem>)!, copies);
    cellsOf(list_members, {
      draw: (row, slot: MemberSlot) => this.draw(row, slot),
      buttons: {
        // One button has two roles: it removes the member in a filled slot, or invites someone to
        // an empty one.
        btn: (slot) => (slot ? this.remove(slot) : presenter.showCanInvitePlayers()),
        add: () => presenter.showCanInvitePlayers(),
        // A click on an empty slot or on the player's own head does nothing.
        head: (slot) =>
          slot && slot.plyId !== m.YMain.plyId && presenter.showOperateView(slot.plyId, presenter.isCaptain),
      },
    });
    // The copy is read at the moment of the click, so the handlers bound here follow later
    // changes. Without a chosen copy the click is dropped.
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

  /**
   * The VIP button depends on the copy and has to be updated with it.
   */
  showTarget(copy: CopyTypeItem): void {
    this.selector.selectData = copy;
    this.showVip();
  }

  update(members: readonly MemberSlot[]): void {
    const { isCaptain } = this.presenter;
    const { txt_captainOnly, box_captain, combo_copy, list_members } = this.ui;
    txt_captainOnly.visible = !isCaptain;
    box_captain.visible = isCaptain;
    // Members who are not the captain still see the target copy but cannot change it.
    this.selector.enable = isCaptain;
    childrenOf(combo_copy).openBtn.visible = isCaptain;
    this.showVip();
    showInPlace(list_members, members);
  }

  closeSelector(): void {
    this.selector.hideList();
  }

  private fillSelector(selector: EComboxComp<CopyTypeItem>, copies: readonly CopyTypeItem[]) {
    const { combo_copyBox, combo_copyList } = childrenOf(this.ui.combo_copy);
    // Both renderers look names up by index, so `copies` must have the order of `datas`. An index
    // outside the list draws an empty text.
    cellsOf(combo_copyList, { draw: ({ label }, _, index) => set(label, { text: copies[index]?.name ?? '' }) });
    selector.setSelectBoxRenderHandler((_, index) =>
      set(childrenOf(combo_copyBox).label, { text: copies[index]?.name ?? '' }),
    );
    selector.datas = copies;
    // The choice is passed on to the presenter at once; clearing it just hides the VIP button.
    selector.init((copy) => {
      this.showVip();
      if (copy) this.presenter.onSelectCopy(copy.id);
    });
    return selector;
  }

  private showVip(): void {
    this.ui.btn_vip.visible = this.selector.selectData?.hasVip ?? false;
  }

  /**
   * A null slot is the free place. The model adds at most one, so `indexOf` finds the right row
   * for it too.
   */
  private draw(row: MemberCell, slot: MemberSlot): void {
    row.bg.visible = this.ui.list_members.array.indexOf(slot) % 2 === 0;
    row.who.visible = slot !== null;
    row.add.visible = slot === null;
    if (slot) this.drawMember(row, slot);
    else set(row.btn, { label: TeamConst.inviteBtnStr, skin: NO_MEMBER_SKIN });
  }

  private drawMember(row: MemberCell, { plyId, nickName, power, icon, isOnline, isCaptain }: MemberItem): void {
    const isSelf = plyId === m.YMain.plyId;
    row.head.skin = icon ?? TeamConst.defaultHeadIcon;
    row.name.text = isOnline ? nickName : formatText(TeamConst.outLineMemberNameStr, nickName);
    row.power.text = formatText(TeamConst.powerStr, FormatUtil.numTranfer(power));
    row.captain.visible = isCaptain;
    // Offline members have their head and texts grayed; the other parts of the row keep their
    // colours.
    for (const child of row.who.children) if (child === row.head || child instanceof Label) child.gray = !isOnline;
    set(row.btn, { label: isSelf ? TeamConst.leaveTeamBtnStr : TeamConst.kickOutBtnStr, skin: MEMBER_SKIN });
  }

  /**
   * For the player's own row the button means leaving, for the rest it means kicking.
   */
  private remove({ plyId }: MemberItem): void {
    if (plyId !== m.YMain.plyId) return void this.presenter.kickMember(plyId);
    // The mark for open applications belongs to the team that is being left.
    this.ui.dot_applications.visible = false;
    this.presenter.leaveTeam();
  }
}
