/*
 * Ties the team's server requests, kept in the model, to the team window and the main-screen
 * buttons. A typical action awaits a model request, often under a waiting cover, and then asks the
 * pages to redraw from the model, so the window shows the model's state instead of the arguments
 * of the click. Pushes from the server arrive from the other side through the presenter methods,
 * such as `onApplicants` or `onRefusal`. The model has to receive this module in `beforeLoginInit`
 * before `afterLoginInit` makes the first request. The window may still be unopened, hence the
 * optional calls on `pages.window`.
 */
import { Signal, timer } from '#engine';
import { coverWhile } from '#src/Bus/Common/coverWhile';
import { PlayerOpt } from '#src/Bus/CommonPopUp/PlayerOpt';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { EVipFunction } from '#src/Bus/Vip/CopyFunctions';
import { formatText } from '#src/config/placeholders';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import type { Id } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { Toast } from '#src/ui/tips/Toast';
import { ReadyCheck } from './ReadyCheck';
import { TeamConst } from './TeamConst';
import { ShoutKind, TeamModel } from './TeamModel';
import { TeamPages } from './TeamPages';
import { TeamUIView } from './TeamUIView';
import type { CopyTypeItem, JoinableTeam } from './teamItems';

declare global {
  interface Modules {
    team_m: TeamModule;
  }
}

const SHOUT_PAUSE_MS = 5000;

/** The player's team: up to four players who want to enter a copy together. */
@Injectable(moduleInjector)
export class TeamModule extends Module {
  static override readonly _name = 'team_m';

  /** Emitted with the target copy type once all members are ready. */
  readonly onEnterCopy = new Signal<[copyType: number]>();
  readonly model = new TeamModel();
  /** True during the cooldown after a recruiting message. */
  isSendFast = false;
  /**
   * Class fields initialise from top to bottom, so `model`, `pages` and `ready` have to stay above
   * the aliases further down that read `this.pages` and `this.ready`. Moving an alias above them
   * would read a property of undefined during construction.
   */
  private readonly pages = new TeamPages(this.model);
  private readonly ready = new ReadyCheck(this.model, this.pages, (copyType) => this.onEnterCopy.dispatch(copyType));

  override afterStart(): void {
    m.uiMgr.registUI(TeamUIView);
  }

  beforeLoginInit(): void {
    this.model.initModel(this);
  }

  afterLoginInit(): void {
    // The identity check runs once right after login and again on each reconnect event, because
    // the team may have changed while no pushes arrived.
    m.gEventMgr.on(RECONNECTED_EVENT, this.checkTeamIdentity, this);
    void this.checkTeamIdentity();
    this.activeTeamBtn(true);
  }

  /** Invitations and a ready check end with the connection, so this runs only at a login. */
  async checkTeamIdentity(): Promise<void> {
    const { model } = this;
    // Read before the request, because the answer can change the model. It lets the else branch
    // close the window for a player who has lost a team, while a player who had none and is
    // browsing the team list keeps it open.
    const hadTeam = model.hasTeam;
    // A request that fails is handled like having no team: the else branch then clears the team
    // and the invitations.
    if ((await model.reqTeamMembersData()) && model.hasTeam) {
      model.enterTeam();
      // Applicants are fetched before the redraw, since both the applicant list and the red dot
      // are drawn from `applyPlayers`.
      if (model.isCaptain) await model.reqApplyPlayers();
      model.clearSure();
      this.pages.redraw();
      this.pages.drawDots();
    } else {
      model.leaveTeam();
      model.inviteTeams.clear();
      this.activeInviteInfoBtn(false);
      if (hadTeam) this.hideTeamView();
    }
  }

  get isCaptain(): boolean {
    return this.model.isCaptain;
  }

  // ── The window ──

  readonly showTeamView = this.pages.showTeamView;
  readonly showInviteTeamPopView = this.pages.showInviteTeamPopView;
  readonly hideTeamView = this.pages.hideTeamView;
  readonly showTarget = this.pages.showTarget;
  readonly drawMembers = this.pages.drawMembers;
  readonly refreshMembers = this.pages.refreshMembers;
  readonly drawInvitations = this.pages.drawInvitations;

  // ── Buttons of the main screen ──

  readonly _applyInfoLength = (): number => (this.isCaptain ? this.model.applyPlayers.size : 0);
  readonly _inviteInfoLength = (): number => this.model.inviteTeams.size;

  activeTeamBtn(isShown: boolean): void {
    if (isShown) m.main_m.activeBtn(TeamConst.teamBtnId);
    else m.main_m.unActiveBtn(TeamConst.teamBtnId);
  }

  activeInviteInfoBtn(isShown: boolean): void {
    const { inviteInfoBtnId } = TeamConst;
    if (!isShown) {
      m.main_m.unActiveBtn(inviteInfoBtnId);
      return;
    }
    // The button is activated once, but updated on each call, so a second invitation refreshes a
    // button that is already there.
    if (!m.main_m.isBtnActive(inviteInfoBtnId)) m.main_m.activeBtn(inviteInfoBtnId);
    m.main_m.updateBtnById(inviteInfoBtnId);
  }

  // ── Finding a team ──

  getTeamDatas(copyType: number): readonly JoinableTeam[] | undefined {
    return this.model.getTeamDatas(copyType);
  }

  async createTeam(copyType: number): Promise<void> {
    // `showTeam` fetches the members again before drawing. If creation fails, the window stays as
    // it was.
    if (await coverWhile('请求创建队伍...', () => this.model.reqCreateTeam(copyType))) await this.pages.showTeam();
  }

  async refreshTeamList(): Promise<void> {
    // The result is not examined: the list is redrawn from whatever the model holds, also after a
    // failed request.
    await coverWhile('获取队伍数据...', this.model.reqTeamsData);
    this.pages.window?.updateCurSelectTeamList();
  }

  /** The player can apply to this captain's team again. */
  onRefusal(captain: string): void {
    // The application has to be forgotten before the redraw, because the list is drawn from the
    // model.
    this.model.forgetApplication(captain);
    this.pages.window?.updateCurSelectTeamList();
  }

  async applyEnterTeam(teamId: Id): Promise<boolean> {
    const isFine = await coverWhile('发送申请中...', () => this.model.reqApplyEnterTeam(teamId));
    this.pages.window?.updateCurSelectTeamList();
    return isFine;
  }

  async dealInvite(agrees: boolean, teamId: Id, inviterId: Id): Promise<void> {
    const isFine = await coverWhile('请求处理邀请...', () => this.model.reqDealInvite(agrees, teamId, inviterId));
    // Only an accepted invitation that the server confirmed leads to the members page. A refusal,
    // or an acceptance that failed, redraws the remaining invitations.
    if (agrees && isFine) await this.pages.showTeam();
    else this.pages.drawInvitations();
  }

  // ── Members ──

  async kickMember(playerId: Id): Promise<void> {
    await coverWhile('发送请出队伍请求...', async () => {
      // The refetch runs inside the same callback, so one cover spans both requests. If the kick
      // fails, the callback returns early and the member list stays untouched.
      if (!(await this.model.reqKickOutMember(playerId))) return;
      m.YMain.updateWaitViewContent('请求队伍数据请求...', 0.1);
      await this.refreshMembers();
    });
  }

  leaveTeam(): void {
    // The request is not awaited, so the window closes at once whatever the server answers.
    void this.model.reqLeaveTeam();
    this.hideTeamView();
  }

  /** Makes another member the captain. */
  readonly giveUpCap = async (playerId: Id): Promise<void> => {
    // The members are refetched whether or not the handover succeeded, so the page shows the
    // captain that the server reports.
    await this.model.reqGiveCaptain(playerId);
    await this.refreshMembers();
  };

  showOperateView(playerId: Id, isCaptain: boolean): void {
    const { PlayerOpt_Other, PlayerOpt_AddFriend, PlayerOpt_ReCap } = PlayerOpt.all;
    // The `isCaptain` argument decides this, not the getter of the same name: true gives three
    // actions, false gives two.
    const actions = [PlayerOpt_Other, PlayerOpt_AddFriend, ...(isCaptain ? [PlayerOpt_ReCap] : [])];
    this.pages.memberMenu.open(playerId, actions);
  }

  // ── Recruiting ──

  async showCanInvitePlayers(): Promise<void> {
    // The candidates are fetched before the page opens, so the list is filled from fresh data.
    await this.model.reqCanInvitePlayers();
    this.pages.window?.showInvitePlayerPopView();
    this.pages.drawInvitable();
  }

  async invitePlayer(playerId: Id): Promise<void> {
    await this.model.reqInvitePlayer(playerId);
    this.pages.drawInvitable();
  }

  showApplyListView(): void {
    this.pages.window?.showApplyListPopView();
    this.pages.drawPowerLimit();
    this.pages.drawApplicants();
  }

  async dealApply(agrees: boolean, playerId: Id): Promise<void> {
    await coverWhile('请求处理申请...', () => this.model.reqDealApply(agrees, playerId));
    this.pages.drawApplicants();
    // Answering an application can change the number of applicants, which the team button on the
    // main screen has to follow.
    m.main_m.updateBtnById(TeamConst.teamBtnId);
  }

  onApplicants(): void {
    this.pages.drawDots();
    this.pages.drawApplicants();
  }

  /** Called when an applicant has joined another team. */
  async refetchApplicants(): Promise<void> {
    await this.model.reqApplyPlayers();
    this.pages.drawDots();
    this.pages.drawApplicants();
  }

  async changePowerLimit(isOn: boolean, limit: number): Promise<void> {
    // On failure the limit is drawn again from the model, which puts back the check mark and
    // number the player had just changed.
    if (!(await this.model.reqChangePowerLimit(isOn, limit))) this.pages.drawPowerLimit();
  }

  readonly sendToWorld = (): Promise<void> => this.shout(ShoutKind.world);

  readonly sendToGuild = async (): Promise<void> => {
    if (m.guild_m.isGuild) await this.shout(ShoutKind.guild);
    else D2TweenEffectUtil.showTipsDownToUp('请先加入兵团！', 22);
  };

  private async shout(kind: (typeof ShoutKind)[keyof typeof ShoutKind]): Promise<void> {
    if (this.isSendFast) {
      Toast.Show('距离上次发言不足5秒');
      return;
    }
    // The pause begins after a successful send. A failed one leaves `isSendFast` false, so the
    // player can retry at once.
    if (!(await this.model.reqSendToChat(kind))) return;
    this.isSendFast = true;
    timer.once(SHOUT_PAUSE_MS, this, this.endShoutPause);
  }

  private endShoutPause(): void {
    this.isSendFast = false;
  }

  // ── Choosing and entering the target copy ──

  /** Called when the captain picks another target copy. */
  onSelectCopy(copyType: number): void {
    const { curCopyTypeItem } = this.model;
    const next = m.st.table.cfg_instance.row(copyType)?.instance_name ?? '';
    // Set by the confirm button and read in `onClose`, which can't otherwise tell a confirmation
    // from a cancelled or dismissed dialog.
    let isSure = false;
    void m.common_tips.showTipsDialog({
      title: '提示',
      content: formatText(TeamConst.selectCopyTipsStr, curCopyTypeItem?.name ?? '', next),
      sureBtn: {
        cb: () => {
          isSure = true;
          // Nothing is redrawn here on success: the new target reaches the page through the
          // `copyChanged` push, which updates the model and calls `showTarget`.
          void coverWhile('请求切换副本类型...', () => this.model.reqSwitchCopyType(copyType));
        },
      },
      cancelBtn: {},
      onClose: () => {
        // Without a confirmation the model still holds the old target, so drawing it again undoes
        // the selection shown in the window.
        if (!isSure) this.showTarget();
      },
    });
  }

  readonly startEnterCopy = this.ready.startEnterCopy;
  readonly dealyReady = this.ready.dealyReady;
  readonly onReadyState = this.ready.onReadyState;
  readonly onReadyResult = this.ready.onReadyResult;

  /** Reports to the server whether the team trial uses several challenges at once. */
  timesChallage(): void {
    this.model.reqTimesChallage(m.vip.getTimesChallengeStatus(ECopy.TeamTrial) !== 0);
  }

  /** The server decides how many challenges the trial uses, so it must be notified of the switch. */
  readonly onVipBtnClick = ({ id }: Pick<CopyTypeItem, 'id'>): void =>
    void m.vip.openVipFuntion(id, (copy, { type }) => {
      // The callback reports other copies and functions too. For those, nothing is sent and the
      // entry count stays as it is.
      if (copy !== ECopy.TeamTrial || type !== EVipFunction.TIMES_CHANGE) return;
      this.timesChallage();
      m.uiMgr.getUI('TeamTrialEnterUIView')?.updateEnterCount();
    });
}
