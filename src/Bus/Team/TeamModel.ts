/*
 * Holds what the client knows of the player's team, of teams to join, invitations, applicants and
 * the ready check. Requests wait for the server's reply and then change this state; pushes are
 * handled by `TeamPushes`, which gets the model itself. `enterTeam` and `leaveTeam` switch between
 * the two situations, with and without a team, and tell the presenter which buttons to show.
 * `initModel` has to run first, since it sets the presenter and the table of copies that `aimAt`
 * searches.
 */
import { chatChannelType } from '#src/Bus/Main/playerTypes';
import { GROUP_SIZE, groupPVPCopyId } from '#src/config/groupPvp';
import { ask, askFor, isFine, tell } from '#src/framework/network/replies';
import {
  type Id,
  type Pt_BaseTeamPlayer,
  type Pt_EnterSureMember,
  type Pt_InviteTeam,
  type Pt_TeamMember,
  TeamMsg,
  TrialMsg,
} from '#src/proto';
import type { TeamModule } from './TeamModule';
import { TeamPushes } from './TeamPushes';
import {
  type CopyTypeItem,
  copyTypeItems,
  type InvitablePlayer,
  type InvitingTeam,
  isCaptain,
  type JoinableTeam,
  type MemberItem,
  type MemberSlot,
  type PlayerItem,
  playerItem,
  type SureMember,
  teamItem,
} from './teamItems';

const MOST_MEMBERS = 4;
const NO_TEAM = -1;
const POWER_UNIT = 10_000;
/**
 * The number for yes or no in replies to invitations, applicants and ready checks.
 */
const answerOf = (agrees: boolean): number => (agrees ? 1 : 2);

/** The chat channel of a recruiting message. */
export const ShoutKind = { world: 1, guild: 2 } as const;
type ShoutKind = (typeof ShoutKind)[keyof typeof ShoutKind];

/** The server's state of the player's team, and the team requests. Promises resolve to true on success. */
export class TeamModel {
  /** Undefined until the server has replied; -1 without a team. */
  teamId: Id | undefined;
  isCaptain = false;
  /** The team's target copy. */
  curCopyTypeItem: CopyTypeItem | undefined;
  /** The captain comes first. The last slot is empty while the team has room. */
  members: readonly MemberSlot[] = [];
  maxTeamMember = MOST_MEMBERS;
  /** Whether applicants with enough power join automatically. `limitPower` is in units of 10,000. */
  enablePowerLimit = false;
  limitPower = 0;
  /**
   * Filled by `initModel`; until then `aimAt` finds no copy.
   */
  teamCopyItems: readonly CopyTypeItem[] = [];

  /** Invitations by the inviter's id. */
  readonly inviteTeams = new Map<Id, InvitingTeam>();
  /**
   * Stays as it was when a later request for the list is refused.
   */
  readonly canInvitePlayers = new Map<Id, InvitablePlayer>();
  readonly applyPlayers = new Map<Id, PlayerItem>();
  /**
   * The order of insertion matters, because `sureMembers` reverses it.
   */
  private readonly sure = new Map<Id, SureMember>();
  /**
   * Holds the same objects as the lists in `teamsByCopy`, so setting `isApplyed` on one found here
   * also changes the displayed list.
   */
  private readonly teams = new Map<Id, JoinableTeam>();
  private readonly teamsByCopy = new Map<number, JoinableTeam[]>();

  private readonly pushes = new TeamPushes(this);
  /**
   * Set by `initModel`, not by the constructor; methods that use it must not run earlier.
   */
  declare presenter: TeamModule;

  initModel(presenter: TeamModule): void {
    this.presenter = presenter;
    this.teamCopyItems = copyTypeItems();
    this.maxTeamMember = MOST_MEMBERS;
  }

  /**
   * False both before the first reply and without a team; compare `teamId` with undefined to tell
   * these apart.
   */
  get hasTeam(): boolean {
    return this.teamId !== undefined && this.teamId > 0;
  }
  /**
   * The free slot is null and is not counted.
   */
  get memberLen(): number {
    return this.members.filter(Boolean).length;
  }
  /** Responses to the ready check, latest first. */
  get sureMembers(): SureMember[] {
    // A member who answers again keeps the old place, since a Map does not move a key that is set
    // already.
    return [...this.sure.values()].reverse();
  }
  /**
   * Undefined when the last list had no team for this copy, or none has been loaded.
   */
  getTeamDatas(copyType: number): readonly JoinableTeam[] | undefined {
    return this.teamsByCopy.get(copyType);
  }

  // ── Joining and leaving a team ──

  enterTeam(): void {
    // Neither `teamId` nor the members are set here; they come from `reqTeamMembersData`.
    this.pushes.followTeam();
    this.inviteTeams.clear();
    this.presenter.activeInviteInfoBtn(false);
    this.presenter.activeTeamBtn(true);
  }

  /**
   * Clears the local state without asking the server; `reqLeaveTeam` sends the request first. The
   * target copy and the power limit keep their last values.
   */
  leaveTeam(): void {
    this.pushes.awaitTeam();
    this.teamId = NO_TEAM;
    this.isCaptain = false;
    this.members = [];
    for (const list of [this.sure, this.canInvitePlayers, this.applyPlayers]) list.clear();
    m.YMain.forgetChannel(chatChannelType.team);
    this.presenter.activeTeamBtn(false);
  }

  // ── Teams that can be joined ──

  readonly reqTeamsData = async (): Promise<boolean> => {
    const reply = await askFor(TeamMsg.list, { id: 1 });
    // The old list is kept on failure, as it is cleared after a valid reply.
    if (!reply) return false;
    this.clearTeams();
    for (const { base_info, is_applyed } of reply.teams) {
      const team = { ...teamItem(base_info), isApplyed: is_applyed === 1 };
      this.teams.set(team.id, team);
      const others = this.teamsByCopy.get(base_info.copy_type);
      if (others) others.push(team);
      else this.teamsByCopy.set(base_info.copy_type, [team]);
    }
    return true;
  };

  readonly reqApplyEnterTeam = async (t_id: Id): Promise<boolean> => {
    const reply = await askFor(TeamMsg.apply, { t_id });
    const team = this.teams.get(t_id);
    // The team is looked up after the wait, because the list may have been replaced meanwhile.
    if (reply && team) team.isApplyed = true;
    return reply !== undefined;
  };

  /**
   * Matches by the captain's name, so each listed team whose captain has that name can be applied
   * to again.
   */
  forgetApplication(captain: string): void {
    for (const team of this.teams.values()) if (team.captainNick === captain) team.isApplyed = false;
  }

  readonly reqCreateTeam = async (copyType: number): Promise<boolean> => {
    if (!(await askFor(TeamMsg.create, { instance_id: copyType }))) return false;
    // Everything below depends on success. The list of teams to join is dropped, and the new team
    // aims at the copy it was created for.
    this.enterTeam();
    this.clearTeams();
    this.aimAt(copyType);
    return true;
  };

  private clearTeams(): void {
    this.teams.clear();
    this.teamsByCopy.clear();
  }

  // ── Invitations to the player ──

  readonly reqDealInvite = async (agrees: boolean, t_id: Id, inviter_ply_id: Id): Promise<boolean> => {
    const reply = await askFor(TeamMsg.answerInvitation, { t_id, inviter_ply_id, is_agree: answerOf(agrees) });
    if (agrees && reply) this.enterTeam();
    // The invitation is removed even if the request failed, so it cannot be answered twice. After
    // a successful yes the list has already been emptied by `enterTeam`.
    this.inviteTeams.delete(inviter_ply_id);
    this.presenter.activeInviteInfoBtn(this.inviteTeams.size > 0);
    return reply !== undefined;
  };

  /** Takes over all invitations that are open. Those that are known already keep their places. */
  setInvitations(invitations: readonly Pt_InviteTeam[]): void {
    // What remains in `teams` after the loop is new. With A in team 5 and B in team 6 known, and A
    // in 5 and C in 7 sent, A stays, B is removed and C is added after A. An inviter with a
    // different team is removed and added again at the end.
    const teams = new Map(invitations.map(({ base_info, ply_id }) => [ply_id, base_info]));
    for (const [inviter, { id }] of this.inviteTeams) {
      // The inviter may have changed teams since the last invitation.
      if (teams.get(inviter)?.t_id === id) teams.delete(inviter);
      else this.inviteTeams.delete(inviter);
    }
    for (const [inviter, team] of teams) this.inviteTeams.set(inviter, { ...teamItem(team), inviterPlyId: inviter });
  }

  // ── The team ──

  /** A refusal means that the player has no team. */
  readonly reqTeamMembersData = async (): Promise<boolean> => {
    const reply = await ask(TeamMsg.ownTeam, { id: 1 });
    if (!isFine(reply)) {
      this.isCaptain = false;
      this.teamId = NO_TEAM;
      return false;
    }
    this.isCaptain = isCaptain(reply);
    this.teamId = reply.t_id;
    // The target must be set before the slots are built, because it decides how many members fit.
    this.aimAt(reply.copy_type);
    this.members = this.slotsOf(reply.members);
    // Drop the applications of players who have joined meanwhile.
    for (const { base_info } of reply.members) this.applyPlayers.delete(base_info.ply_id);
    this.enablePowerLimit = reply.is_enable;
    // The server counts single points: 250000 becomes 25. A value that is not a number becomes 0.
    this.limitPower = (Number(reply.power) || 0) / POWER_UNIT;
    return true;
  };

  readonly reqKickOutMember = async (tar_ply_id: Id): Promise<boolean> =>
    (await askFor(TeamMsg.removeMember, { tar_ply_id })) !== undefined;

  readonly reqGiveCaptain = async (tar_ply_id: Id): Promise<boolean> =>
    (await askFor(TeamMsg.handOver, { tar_ply_id })) !== undefined;

  /** The player leaves the team regardless of the reply. */
  readonly reqLeaveTeam = async (): Promise<boolean> => {
    const reply = await ask(TeamMsg.leave, { id: 1 });
    this.leaveTeam();
    return isFine(reply);
  };

  readonly reqSwitchCopyType = async (copy_type: number): Promise<boolean> => {
    const reply = await askFor(TeamMsg.changeCopy, { copy_type });
    if (reply) this.aimAt(copy_type);
    // Called after a refusal too, so that the selector goes back to the copy that is still valid.
    this.presenter.showTarget();
    return reply !== undefined;
  };

  /**
   * Changing the target can change the team's size, so the free slot is taken out and decided
   * anew. If GROUP_SIZE is 3, a team of three loses its free slot when it switches to the group
   * match and regains it on switching back. An unknown copy leaves no target and the general size
   * applies.
   */
  aimAt(copyType: number): void {
    this.curCopyTypeItem = this.teamCopyItems.find(({ id }) => id === copyType);
    if (this.members.length > 0) this.members = this.withFreeSlot(this.members.filter((slot) => slot !== null));
  }

  getMember(playerId: Id): MemberItem | undefined {
    // The free slot never matches a player, and no match gives undefined.
    return this.members.find((slot) => slot?.plyId === playerId) ?? undefined;
  }

  private slotsOf(members: readonly Pt_TeamMember[]): readonly MemberSlot[] {
    const slots: MemberItem[] = [];
    // Works on a copy, since `reverse` changes its array. The captain goes to the front and the
    // rest follow in reversed order: A, B, C with B as captain becomes B, C, A.
    for (const { base_info, state } of [...members].reverse()) {
      const member = { ...playerItem(base_info), isOnline: state === 1, isCaptain: isCaptain(base_info) };
      if (member.isCaptain) slots.unshift(member);
      else slots.push(member);
    }
    return this.withFreeSlot(slots);
  }

  /**
   * Adds a single null however many places are open, and none when the team is full. The input
   * must not contain a null already.
   */
  private withFreeSlot(slots: readonly MemberItem[]): readonly MemberSlot[] {
    const size = this.curCopyTypeItem?.id === groupPVPCopyId ? GROUP_SIZE : this.maxTeamMember;
    return slots.length < size ? [...slots, null] : slots;
  }

  // ── Recruiting ──

  readonly reqCanInvitePlayers = async (): Promise<true> => {
    const reply = await ask(TeamMsg.invitable, { id: 1 });
    // Resolves to true even when refused, so callers can go on with the list they have.
    if (!isFine(reply)) return true;
    this.canInvitePlayers.clear();
    for (const { base_info, is_invited } of reply.players) {
      this.canInvitePlayers.set(base_info.ply_id, { ...playerItem(base_info), isInvited: is_invited === 1 });
    }
    return true;
  };

  readonly reqInvitePlayer = async (ply_id: Id): Promise<boolean> => {
    const reply = await askFor(TeamMsg.invite, { ply_id });
    const player = this.canInvitePlayers.get(ply_id);
    // Changes the stored player in place, which marks him as invited without loading the list
    // again.
    if (reply && player) player.isInvited = true;
    return reply !== undefined;
  };

  readonly reqApplyPlayers = async (): Promise<boolean> => {
    const reply = await ask(TeamMsg.applicants, { id: 1 });
    if (!isFine(reply)) return false;
    // Emptied first because `addApplicants` skips players who are already known.
    this.applyPlayers.clear();
    this.addApplicants(reply.players);
    return true;
  };

  readonly reqDealApply = async (agrees: boolean, ply_id: Id): Promise<boolean> => {
    const reply = await askFor(TeamMsg.answerApplicant, { ply_id, is_agree: answerOf(agrees) });
    if (reply) this.applyPlayers.delete(ply_id);
    // After a refusal only the server knows who still waits.
    else await this.reqApplyPlayers();
    return reply !== undefined;
  };

  readonly reqChangePowerLimit = async (isOn: boolean, limit: number): Promise<boolean> => {
    // The inverse of the conversion in `reqTeamMembersData`: a limit of 25 is sent as 250000. The
    // local values change after the server has accepted.
    if (!(await askFor(TeamMsg.setPowerLimit, { is_enable: isOn, power: limit * POWER_UNIT }))) return false;
    this.enablePowerLimit = isOn;
    this.limitPower = limit;
    return true;
  };

  readonly reqSendToChat = async (type: ShoutKind): Promise<boolean> =>
    (await askFor(TeamMsg.recruit, { type })) !== undefined;

  /**
   * Can be called with players who are listed already; they keep their place and their data.
   */
  addApplicants(players: readonly Pt_BaseTeamPlayer[]): void {
    for (const player of players) {
      if (!this.applyPlayers.has(player.ply_id)) this.applyPlayers.set(player.ply_id, playerItem(player));
    }
  }

  // ── Entering the copy ──

  readonly reqTimesChallage = (is_open_vip_challage: boolean): void => {
    tell(TrialMsg.setMultiple, { is_open_vip_challage });
  };

  readonly reqStartSureEnter = async (): Promise<boolean> =>
    (await askFor(TeamMsg.startReadyCheck, { id: 1 })) !== undefined;

  readonly reqDealReady = async (agrees: boolean): Promise<boolean> =>
    (await askFor(TeamMsg.answerReadyCheck, { is_sure: answerOf(agrees) })) !== undefined;

  /**
   * May be called repeatedly during one check. A known member has just the answer updated; a new
   * one is added with all the details for the card.
   */
  setSure(members: readonly Pt_EnterSureMember[]): void {
    for (const { base_info, is_sure } of members) {
      const isSure = is_sure === 1;
      const known = this.sure.get(base_info.ply_id);
      if (known) known.isSure = isSure;
      else this.sure.set(base_info.ply_id, { ...playerItem(base_info), isSure, isCaptain: isCaptain(base_info) });
    }
  }

  /**
   * Has to run between two checks, or the answers of the last one would appear in the next.
   */
  clearSure(): void {
    this.sure.clear();
  }
}
