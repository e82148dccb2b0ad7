import { coverWhile } from '#src/Bus/Common/coverWhile';
import { ListMenu } from '#src/Bus/CommonPopUp/ListMenu';
import { LanguageId } from '#src/config/LanguageId';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { TeamConst } from './TeamConst';
import type { TeamModel } from './TeamModel';
import { TeamUIView } from './TeamUIView';

const REFRESH_LOCK = 30;

/** Opens the team window on the right page and keeps it up to date. */
export class TeamPages {
  readonly memberMenu = new ListMenu();
  private opened: TeamUIView | undefined;

  constructor(private readonly model: TeamModel) {}

  /** Undefined until the window has been opened. */
  get window(): TeamUIView | undefined {
    return this.opened;
  }

  async open(): Promise<TeamUIView | undefined> {
    this.opened = (await m.uiMgr.showUI(TeamUIView)) ?? this.opened;
    const lock = m.st.generalCfg(TeamConst.teamListRefreshTimeId) ?? REFRESH_LOCK;
    this.opened?.initTeamUIView(m.team_m, this.model.teamCopyItems, Number(lock));
    return this.opened;
  }

  /** A player without a team sees the teams for `copyType`, or those of the copy that was chosen last. */
  readonly showTeamView = async (copyType?: number): Promise<void> => {
    if (!m.YMain.isOpen(TeamConst.funcId)) {
      D2TweenEffectUtil.showTipsDownToUp(m.st.getLanguage(LanguageId.COM_NOT_FUNCTION), 22);
      return;
    }
    await this.open();
    if (this.model.teamId === undefined && (await this.showUnknownTeam())) return;
    if (this.model.hasTeam) await this.showTeam();
    else await this.showTeamList(copyType);
  };

  /** Refetches the team and shows the members page. Without a team the window closes. */
  readonly showTeam = async (): Promise<void> => {
    const hasTeam = await coverWhile('正在获取队伍数据...', this.model.reqTeamMembersData, 0);
    if (hasTeam) this.drawTeam();
    else this.hideTeamView();
  };

  readonly showInviteTeamPopView = async (): Promise<void> => {
    const window = await this.open();
    window?.showInviteTeamStateView();
    this.drawInvitations();
  };

  readonly hideTeamView = (): void => {
    this.window?.hideTeamUIView();
    this.memberMenu.follow([]);
  };

  // ── Redrawing ──

  readonly drawMembers = (): void => {
    const { members } = this.model;
    this.window?.updateTeamMemberList(members);
    this.memberMenu.follow(members.flatMap((slot) => slot?.plyId ?? []));
  };
  readonly drawInvitations = (): void => this.window?.updateInviteTeamList([...this.model.inviteTeams.values()]);
  readonly drawApplicants = (): void => this.window?.updateApplyPlayerList([...this.model.applyPlayers.values()]);
  readonly drawInvitable = (): void => this.window?.updateInvitePlayerList([...this.model.canInvitePlayers.values()]);
  readonly drawPowerLimit = (): void =>
    this.window?.updatePowerLimitShow(this.model.enablePowerLimit, this.model.limitPower);

  readonly showTarget = (): void => {
    const { curCopyTypeItem } = this.model;
    if (curCopyTypeItem) this.window?.updateTeamPopViewSelectCopy(curCopyTypeItem);
    // The target decides how many slots there are.
    this.drawMembers();
  };

  readonly refreshMembers = async (): Promise<void> => {
    await this.model.reqTeamMembersData();
    this.drawMembers();
    this.drawApplicants();
    // The player may have become the captain.
    this.drawDots();
  };

  /** Shows the captain whether somebody has applied. */
  drawDots(): void {
    if (this.model.isCaptain && this.model.applyPlayers.size > 0) this.window?.activeShowApplyBtnRedDot();
    else this.window?.unActiveShowApplyBtnRedDot();
    m.main_m.updateBtnById(TeamConst.teamBtnId);
  }

  /** Shows what changed unnoticed. A ready check that is still running reopens its page within a second. */
  redraw(): void {
    if (this.window?.isInSureViewState()) this.drawTeam();
    this.showTarget();
    this.drawApplicants();
  }

  private drawTeam(): void {
    this.window?.showTeamStateView(this.model.curCopyTypeItem);
    this.drawMembers();
    this.drawDots();
  }

  /** Fetches and shows the team while its state is still unknown. Returns whether there is one. */
  private async showUnknownTeam(): Promise<boolean> {
    const { model } = this;
    return coverWhile(
      '正在获取队伍数据...',
      async () => {
        if (!(await model.reqTeamMembersData())) return false;
        if (model.isCaptain) {
          m.YMain.updateWaitViewContent('正在获取申请列表数据...', 0);
          await model.reqApplyPlayers();
        }
        this.drawTeam();
        return true;
      },
      0,
    );
  }

  private async showTeamList(copyType: number | undefined): Promise<void> {
    const isFine = await coverWhile('正在获取队伍数据数据...', this.model.reqTeamsData, 0);
    if (isFine) this.window?.showTeamListStateView(copyType);
    else this.hideTeamView();
  }
}
