/*
 * Turns team pushes into model changes followed by presenter calls. It has two states, each with
 * its own set of listeners handed to `listeners.set`: `awaitTeam` hears invitations, `followTeam`
 * hears the updates of the current team, and both hear answers to applications. Handlers change
 * the model first, because the presenter draws from it. Where a push carries too little to update
 * the members, the handler asks for a refetch instead.
 */
import { Listeners } from '#src/framework/network/Listeners';
import { onPush } from '#src/framework/network/onPush';
import {
  type Sc_10350005,
  type Sc_10350016,
  type Sc_10350019,
  type Sc_10350022,
  type Sc_10350024,
  TeamMsg,
} from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import type { TeamModel } from './TeamModel';

const showTip = (text: string, isRed = false): void => D2TweenEffectUtil.showTipsDownToUp(text, 25, isRed);

/**
 * Both flags use 1 for the positive case. Any other value is read as having left or being offline.
 */
const [JOINED, ONLINE] = [1, 1];

/** Listens for team pushes: invitations while the player has no team, otherwise the team's updates. */
export class TeamPushes {
  private readonly listeners = new Listeners();

  constructor(private readonly model: TeamModel) {}

  awaitTeam(): void {
    this.listeners.set(onPush(TeamMsg.invitations, this.onInvitations), this.listenForAnswers());
  }

  followTeam(): void {
    const { model } = this;
    // Read when `followTeam` runs, so the model must have been given its presenter by then.
    const { presenter } = model;
    const onReadyResult = (push: Sc_10350022): void => presenter.onReadyResult(push);
    this.listeners.set(
      this.listenForAnswers(),
      onPush(TeamMsg.applicants, this.onApplicants),
      onPush(TeamMsg.readyState, ({ members, less_time }) => {
        // The members' answers have to be in the model before the presenter reacts to the new
        // state.
        model.setSure(members);
        void presenter.onReadyState(less_time);
      }),
      onPush(TeamMsg.readyCheckEnded, onReadyResult, onReadyResult),
      onPush(TeamMsg.onlineChanged, this.onOnlineChanged),
      onPush(TeamMsg.copyChanged, ({ copy_type }) => {
        // `showTarget` reads the target from the model and redraws the slots for it, so calling it
        // first would show the old copy.
        model.aimAt(copy_type);
        presenter.showTarget();
      }),
      onPush(TeamMsg.membersChanged, this.onMembersChanged),
      onPush(TeamMsg.captainChanged, ({ new_cap_name }) => {
        showTip(`${new_cap_name}成为了新队长`);
        void presenter.refreshMembers();
      }),
      onPush(TeamMsg.invitationRefused, ({ nick_name }) => showTip(`玩家${nick_name}拒绝了邀请`, true)),
    );
  }

  private readonly onInvitations = ({ invite_teams }: Sc_10350005): void => {
    const { model } = this;
    // An empty list is valid: it clears the drawn invitations and takes the button off the main
    // screen.
    model.setInvitations(invite_teams);
    model.presenter.activeInviteInfoBtn(invite_teams.length > 0);
    model.presenter.drawInvitations();
  };

  /** The player may have applied to several teams. */
  private listenForAnswers(): () => void {
    const { model } = this;
    return onPush(TeamMsg.applicationAnswered, ({ nick_name }) => {
      // A name means that this captain refused. A push without one means that the player was
      // accepted.
      if (nick_name) {
        D2TweenEffectUtil.showTipsDownToUp(`玩家:${nick_name} 拒绝了你的申请`, 32, true);
        model.presenter.onRefusal(nick_name);
        return;
      }
      model.enterTeam();
      // Clearing the id marks the team as unknown, so `showTeamView` fetches the members, and for
      // a captain the applicants, before drawing. It comes after `enterTeam` so that the id ends
      // up undefined.
      model.teamId = undefined;
      void model.presenter.showTeamView();
    });
  }

  private readonly onApplicants = ({ players }: Sc_10350016): void => {
    const { model } = this;
    // An empty push says that the known list is out of date, so it is fetched anew. Otherwise the
    // pushed players are added to those already known.
    if (players.length === 0) {
      void model.presenter.refetchApplicants();
      return;
    }
    model.addApplicants(players);
    model.presenter.onApplicants();
  };

  private readonly onOnlineChanged = ({ role_id, state }: Sc_10350024): void => {
    const { model } = this;
    const member = model.getMember(role_id);
    const isOnline = state === ONLINE;
    // A repeated state gives no tip: a push of 1 for a member already online just redraws the
    // list. An id that matches no member is handled the same way.
    if (member && member.isOnline !== isOnline) {
      member.isOnline = isOnline;
      showTip(`${member.nickName}${isOnline ? '上线' : '离线'}了`);
    }
    model.presenter.drawMembers();
  };

  private readonly onMembersChanged = ({ is_enter, player_name, role_id }: Sc_10350019): void => {
    const { model } = this;
    const hasJoined = is_enter === JOINED;
    showTip(`${player_name}${hasJoined ? '加入' : '离开'}了队伍`);
    // Someone else's arrival or departure refetches the team. The player's own departure clears it
    // and closes the window, while their own arrival needs nothing beyond the tip.
    if (role_id !== m.YMain.plyId) void model.presenter.refreshMembers();
    else if (!hasJoined) {
      model.leaveTeam();
      model.presenter.hideTeamView();
    }
  };
}
