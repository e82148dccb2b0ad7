/*
 * Shows the team window one page at a time and hands the presenter's data to four helper objects
 * that fill the pages. `changeViewState` is the central switch: it hides the last page, shows the
 * next one and opens or closes the window, while the remaining methods pass data to a helper or
 * toggle a node. The helpers are created in `initTeamUIView` from the `ui` that `afterInit`
 * builds, so both must have run, in that order, before a page is filled.
 */
import { type DisplayNode, Label } from '#engine';
import { popUpOf } from '#src/Bus/Common/popUpOf';
import { childrenOf, type NodeWith } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { TeamViewUI } from '#src/ui/scenes/team/TeamViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ReadyPage } from './ReadyPage';
import { TeamListPage } from './TeamListPage';
import { TeamMembersPage } from './TeamMembersPage';
import type { TeamModule } from './TeamModule';
import { TeamRecruitment } from './TeamRecruitment';
import type { CopyTypeItem, InvitablePlayer, InvitingTeam, MemberSlot, PlayerItem, SureMember } from './teamItems';

declare global {
  interface Views {
    TeamUIView: TeamUIView;
  }
}

/** The page that the window shows. */
export enum TeamViewState {
  /** The window is hidden. */
  None,
  Invite,
  TeamList,
  Team,
  SureEnter,
}

const { None, Invite, TeamList, Team, SureEnter } = TeamViewState;

/** The team window. It shows one page at a time, as its presenter asks; every button calls the presenter. */
export class TeamUIView extends UIPanel<TeamViewUI> {
  static readonly _name = 'TeamUIView';
  static readonly ress = [...TeamViewUI.ress, 'res/atlas/uiRes/make-team.atlas'];
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private state: TeamViewState | undefined;
  /**
   * `declare` gives a field its type without emitting an initializer, so this field and those
   * below do not exist until `afterInit` or `initTeamUIView` assigns them.
   */
  declare private presenter: TeamModule | undefined;
  /**
   * None has no page. Its absence from the key type forces callers to rule it out before they
   * index this record.
   */
  declare private pages: Readonly<Record<Exclude<TeamViewState, TeamViewState.None>, DisplayNode>>;
  declare private list: TeamListPage;
  declare private members: TeamMembersPage;
  declare private recruitment: TeamRecruitment;
  declare private ready: ReadyPage;

  override afterInit(): void {
    this.ui = new TeamViewUI();
    const { page_invitations, page_teams, page_members, page_ready, page_applications, page_invite } = this.ui;
    this.pages = {
      [Invite]: page_invitations,
      [TeamList]: page_teams,
      [Team]: page_members,
      [SureEnter]: page_ready,
    };
    // Closing one of these three closes the whole window. The two pop-ups below close only
    // themselves and leave `state` alone.
    for (const page of [page_invitations, page_teams, page_members]) frameOf(page, () => this.hideTeamUIView());
    frameOf(page_applications, () => this.recruitment.hideApplications());
    frameOf(page_invite, () => this.recruitment.hidePlayers());
    // Dismissing the ready check counts as an answer: it sends the same refusal as the refuse
    // button.
    const { closeTips } = frameOf(page_ready, () => {
      page_ready.visible = false;
      void this.presenter?.dealyReady(false);
    });
    if (closeTips instanceof Label) closeTips.text = '· 点击空白处返回 ·';
  }

  /** Only the first call has an effect. */
  initTeamUIView(presenter: TeamModule, copies: readonly CopyTypeItem[], lockSeconds = 30): void {
    if (this.presenter) return;
    this.presenter = presenter;
    this.list = new TeamListPage(this.ui, presenter, copies, lockSeconds);
    this.members = new TeamMembersPage(this.ui, presenter, copies);
    this.recruitment = new TeamRecruitment(this.ui, presenter);
    this.ready = new ReadyPage(this.ui, presenter);
  }

  // ── Pages ──

  changeViewState(state: TeamViewState): void {
    // `state` starts as undefined, not None, so a first change to None still gets past this check
    // and runs `onHide`.
    if (state === this.state) return;
    const { state: last } = this;
    // None is 0, so this one test covers both None and the initial undefined, neither of which has
    // a page to hide.
    if (last) this.pages[last].visible = false;
    // The two pop-ups have no entry in `pages`, so leaving the team page has to close them
    // separately.
    if (last === Team) {
      this.members.closeSelector();
      this.recruitment.hideApplications();
      this.recruitment.hidePlayers();
    }
    // Set before `onHide` and `onShow`, so that anything they trigger already reads the new state.
    this.state = state;
    if (state === None) {
      this.onHide();
      return;
    }
    this.onShow();
    this.pages[state].visible = true;
  }

  /** Also hides a window that was opened for a page which never loaded. */
  hideTeamUIView(): void {
    this.changeViewState(None);
    // When the state was already None, the call above returned early and only this line hides the
    // window. After a real change `onHide` runs twice in a row, so it has to tolerate that.
    this.onHide();
  }

  // ── Finding a team ──

  showTeamListStateView(copyType?: number): void {
    this.changeViewState(TeamList);
    this.list.restore(copyType);
  }
  updateCurSelectTeamList(): void {
    this.list.update();
  }

  showInviteTeamStateView(): void {
    this.changeViewState(Invite);
  }
  updateInviteTeamList(teams: readonly InvitingTeam[]): void {
    this.list.showInvitations(teams);
  }

  // ── The team ──

  showTeamStateView(copy: CopyTypeItem | undefined): void {
    // Without a copy, the target shown before is left as it is.
    if (copy) this.updateTeamPopViewSelectCopy(copy);
    this.changeViewState(Team);
  }
  updateTeamPopViewSelectCopy(copy: CopyTypeItem): void {
    this.members.showTarget(copy);
  }
  updateTeamMemberList(members: readonly MemberSlot[]): void {
    this.members.update(members);
  }

  activeShowApplyBtnRedDot(): void {
    this.ui.dot_applications.visible = true;
  }
  unActiveShowApplyBtnRedDot(): void {
    this.ui.dot_applications.visible = false;
  }

  showApplyListPopView(): void {
    // Opening the list is what clears the red dot; the presenter need not do it separately.
    this.unActiveShowApplyBtnRedDot();
    this.ui.page_applications.visible = true;
  }
  updateApplyPlayerList(players: readonly PlayerItem[]): void {
    this.recruitment.showApplicants(players);
  }
  /** Updates the display without sending a request. */
  updatePowerLimitShow(isOn: boolean, limit: number): void {
    this.recruitment.showLimit(isOn, limit);
  }

  showInvitePlayerPopView(): void {
    this.ui.page_invite.visible = true;
  }
  updateInvitePlayerList(players: readonly InvitablePlayer[]): void {
    this.recruitment.showPlayers(players);
  }

  // ── The ready check ──

  isInSureViewState(): boolean {
    // Reads `state`, not the page's visibility, so it stays true after the page is dismissed
    // through its frame, until `changeViewState` selects something else.
    return this.state === SureEnter;
  }
  showSureEnterStateView(copyName: string): void {
    this.changeViewState(SureEnter);
    this.ready.showCopy(copyName);
  }
  /** A negative `secondsLeft` means that the countdown is not known yet. */
  updateSureMemberList(secondsLeft: number, members: readonly SureMember[]): void {
    this.ready.update(secondsLeft, members);
  }
  updateSurePopViewBtns(hasAnswered: boolean): void {
    this.ready.showButtons(hasAnswered);
  }
}

/**
 * The page must have a child named `popView`; `close` is run when the player closes its frame.
 */
const frameOf = (page: NodeWith<{ popView: DisplayNode }>, close: () => void) =>
  popUpOf(childrenOf(page).popView, close);
