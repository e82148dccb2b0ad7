import type { DisplayNode } from '#engine';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { drawButton, onCellButton, untypedCellsOf } from '#src/Bus/Common/listCells';
import { NumInputComp } from '#src/Bus/Common/NumInputComp';
import { showNode, showSkin, showText } from '#src/ui/children';
import type { TeamViewUI } from '#src/ui/scenes/team/TeamViewUI';
import { TeamConst } from './TeamConst';
import type { TeamModule } from './TeamModule';
import type { InvitablePlayer, PlayerItem } from './teamItems';

/** How the team grows: who has applied, who joins at once, and who can be invited. */
export class TeamRecruitment {
  private readonly keypad: NumInputComp;
  private readonly mark: CheckBoxComp;
  /** The number that shows, in ten thousands. */
  private limit = 0;

  constructor(
    private readonly ui: TeamViewUI,
    private readonly presenter: TeamModule,
  ) {
    const { list_applicants, list_players, input_limit, check_limit } = ui;
    untypedCellsOf<PlayerItem>(list_applicants, { draw: (row, player) => this.drawApplicant(row, player) });
    untypedCellsOf<InvitablePlayer>(list_players, { draw: (row, player) => this.drawPlayer(row, player) });
    this.keypad = input_limit.getComponent(NumInputComp)!;
    this.mark = check_limit.getComponent(CheckBoxComp)!;
    this.keypad.inputCb = (limit) => {
      this.limit = limit;
    };
    this.keypad.okCb = () => this.mark.setCheck(true);
    this.mark.checkCb = (isOn) => void presenter.changePowerLimit(isOn, this.limit);
  }

  // ── Applications ──

  showApplicants(players: readonly PlayerItem[]): void {
    this.ui.txt_noApplicant.visible = players.length === 0;
    this.ui.list_applicants.array = players;
  }

  showLimit(isOn: boolean, limit: number): void {
    this.limit = limit;
    this.keypad.setNumLabelShow(limit);
    this.mark.setCheckShow(isOn);
  }

  hideApplications(): void {
    this.keypad.hidePanel();
    this.ui.page_applications.visible = false;
  }

  private drawApplicant(row: DisplayNode, { plyId, nickName, power }: PlayerItem): void {
    showText(row, 'name', nickName);
    showText(row, 'power', String(power));
    onCellButton(row, 'btn_refuse', () => void this.presenter.dealApply(false, plyId));
    onCellButton(row, 'btn_accept', () => void this.presenter.dealApply(true, plyId));
  }

  // ── Invitations ──

  showPlayers(players: readonly InvitablePlayer[]): void {
    this.ui.txt_nobody.visible = players.length === 0;
    this.ui.list_players.array = players;
  }

  hidePlayers(): void {
    this.ui.page_invite.visible = false;
  }

  private drawPlayer(row: DisplayNode, player: InvitablePlayer): void {
    const { plyId, nickName, power, icon, isInvited } = player;
    const { isInvitedBtnStr, invitePlayerBtnStr, applyBtnUnableSkin, applyBtnEnableSkin } = TeamConst;
    showNode(row, 'bg', this.ui.list_players.array.indexOf(player) % 2 === 0);
    showSkin(row, 'head', icon ?? TeamConst.defaultHeadIcon);
    showText(row, 'name', nickName);
    showText(row, 'power', String(power));
    if (isInvited) drawButton(row, isInvitedBtnStr, applyBtnUnableSkin);
    else drawButton(row, invitePlayerBtnStr, applyBtnEnableSkin);
    onCellButton(row, 'btn', () => {
      if (!isInvited) void this.presenter.invitePlayer(plyId);
    });
  }
}
