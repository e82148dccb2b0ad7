/*
 * Fills the applicant and invitation lists, and passes clicks and limit changes to the presenter.
 * Data comes in through the show methods, which the window's updates feed from the model. A click
 * goes out as a presenter request, and its result returns as another redraw, so rows are not
 * changed by the click itself. The power limit is split between a keypad, which supplies the
 * number, and a check mark, which sends it.
 */
import { set } from '#engine';
import { CheckBoxComp } from '#src/Bus/Common/CheckBoxComp';
import { NumInputComp } from '#src/Bus/Common/NumInputComp';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { showInPlace } from '#src/ui/sameItem';
import type { TeamViewUI } from '#src/ui/scenes/team/TeamViewUI';
import { TeamConst } from './TeamConst';
import type { TeamModule } from './TeamModule';
import type { InvitablePlayer, PlayerItem } from './teamItems';

type ApplicantCell = CellOf<TeamViewUI['list_applicants']>;
type PlayerCell = CellOf<TeamViewUI['list_players']>;

/** The recruiting section: applicants, the auto-accept limit and invitations. */
export class TeamRecruitment {
  private readonly keypad: NumInputComp;
  private readonly mark: CheckBoxComp;
  /** The displayed power limit, in units of 10,000. */
  private limit = 0;

  constructor(
    private readonly ui: TeamViewUI,
    readonly presenter: TeamModule,
  ) {
    const { list_applicants, list_players, input_limit, check_limit } = ui;
    cellsOf(list_applicants, {
      draw: (row, player: PlayerItem) => this.drawApplicant(row, player),
      buttons: {
        btn_refuse: ({ plyId }) => presenter.dealApply(false, plyId),
        btn_accept: ({ plyId }) => presenter.dealApply(true, plyId),
      },
    });
    cellsOf(list_players, {
      // For a player who is already invited, `||` stops before the request, so the button does
      // nothing.
      draw: (row, player: InvitablePlayer) => this.drawPlayer(row, player),
      buttons: { btn: ({ plyId, isInvited }) => isInvited || presenter.invitePlayer(plyId) },
    });
    // The `!` relies on the scene having these components attached. Without one, the assignments
    // below would throw in the constructor.
    this.keypad = input_limit.getComponent(NumInputComp)!;
    this.mark = check_limit.getComponent(CheckBoxComp)!;
    // Typing just stores the number. It goes to the server from `checkCb`, together with the state
    // of the check mark.
    this.keypad.inputCb = (limit) => {
      this.limit = limit;
    };
    this.keypad.okCb = () => this.mark.setCheck(true);
    this.mark.checkCb = (isOn) => void presenter.changePowerLimit(isOn, this.limit);
  }

  // ── Applications ──

  showApplicants(players: readonly PlayerItem[]): void {
    this.ui.txt_noApplicant.visible = players.length === 0;
    showInPlace(this.ui.list_applicants, players);
  }

  showLimit(isOn: boolean, limit: number): void {
    // Kept as well as displayed, so ticking the box without typing sends the number on screen.
    // With 50 shown, ticking calls `changePowerLimit(true, 50)`, a limit of 500,000.
    this.limit = limit;
    this.keypad.setNumLabelShow(limit);
    this.mark.setCheckShow(isOn);
  }

  hideApplications(): void {
    // The keypad is closed explicitly along with the page, so it can't stay open without it.
    this.keypad.hidePanel();
    this.ui.page_applications.visible = false;
  }

  private drawApplicant(row: ApplicantCell, { nickName, power }: PlayerItem): void {
    row.name.text = nickName;
    row.power.text = `战力 ${power}`;
  }

  // ── Invitations ──

  showPlayers(players: readonly InvitablePlayer[]): void {
    this.ui.txt_nobody.visible = players.length === 0;
    showInPlace(this.ui.list_players, players);
  }

  hidePlayers(): void {
    this.ui.page_invite.visible = false;
  }

  private drawPlayer(row: PlayerCell, player: InvitablePlayer): void {
    const { nickName, power, icon, isInvited } = player;
    const { isInvitedBtnStr, invitePlayerBtnStr, applyBtnUnableSkin, applyBtnEnableSkin } = TeamConst;
    // Stripes follow the position in the list: indexes 0 and 2 show the background, 1 and 3 hide
    // it. `indexOf` compares by identity, so `player` has to be the very object in the array; a
    // copy gives -1, and -1 % 2 is -1, which hides it.
    row.bg.visible = this.ui.list_players.array.indexOf(player) % 2 === 0;
    // The default replaces a null or undefined icon, but not an empty string.
    row.head.skin = icon ?? TeamConst.defaultHeadIcon;
    row.name.text = nickName;
    row.power.text = `战力 ${power}`;
    // Both cases set label and skin, so a row that is drawn again for another player keeps nothing
    // from the previous one.
    set(
      row.btn,
      isInvited
        ? { label: isInvitedBtnStr, skin: applyBtnUnableSkin }
        : { label: invitePlayerBtnStr, skin: applyBtnEnableSkin },
    );
  }
}
