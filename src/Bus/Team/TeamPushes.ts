import type { TaggedCallback } from '#src/framework/network/NetModule';
import type { PushId } from '#src/framework/network/RequestRecord';
import { type Replies, TeamMsg } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import type { TeamModel } from './TeamModel';

const showTip = (text: string, isRed = false): void => D2TweenEffectUtil.showTipsDownToUp(text, 25, isRed);

const [JOINED, ONLINE] = [1, 1];

/** Pushes that the members of a team receive. */
const teamPushes = [
  TeamMsg.applicants,
  TeamMsg.readyState,
  TeamMsg.readyCheckEnded,
  TeamMsg.onlineChanged,
  TeamMsg.copyChanged,
  TeamMsg.membersChanged,
  TeamMsg.captainChanged,
  TeamMsg.invitationRefused,
] as const;

/** Each push has one listener at most. */
function listen<Key extends PushId>(id: Key, callback: TaggedCallback<Replies[Key]>): void {
  m.netMgr.offAll(id);
  m.netMgr.tagLogOn(id, callback);
}

/** Listens for team pushes: invitations while the player has no team, otherwise the team's updates. */
export class TeamPushes {
  constructor(private readonly model: TeamModel) {}

  awaitTeam(): void {
    const { model } = this;
    for (const id of teamPushes) m.netMgr.offAll(id);
    listen(TeamMsg.invitations, (_, { invite_teams }) => {
      model.addInvitations(invite_teams);
      model.presenter.activeInviteInfoBtn(invite_teams.length > 0);
      model.presenter.drawInvitations();
    });
    listen(TeamMsg.applicationAnswered, (_, { nick_name }) => {
      if (nick_name) {
        D2TweenEffectUtil.showTipsDownToUp(`玩家:${nick_name} 拒绝了你的申请`, 32, true);
        return;
      }
      model.enterTeam();
      model.teamId = undefined;
      void model.presenter.showTeamView();
    });
  }

  followTeam(): void {
    const { model } = this;
    const { presenter } = model;
    m.netMgr.offAll(TeamMsg.invitations);
    listen(TeamMsg.applicants, (isFine, { players }) => {
      if (!isFine) return;
      if (players.length === 0) {
        void presenter.refetchApplicants();
        return;
      }
      model.addApplicants(players);
      presenter.onApplicants();
    });
    listen(TeamMsg.readyState, (_, { members, less_time }) => {
      model.setSure(members);
      void presenter.onReadyState(less_time);
    });
    listen(TeamMsg.readyCheckEnded, (isFine, _, code) => presenter.onReadyResult(isFine, code));
    listen(TeamMsg.onlineChanged, (_, { role_id, state }) => {
      const member = model.getMember(role_id);
      const isOnline = state === ONLINE;
      if (member && member.isOnline !== isOnline) {
        member.isOnline = isOnline;
        showTip(`${member.nickName}${isOnline ? '上线' : '离线'}了`);
      }
      presenter.drawMembers();
    });
    listen(TeamMsg.copyChanged, (_, { copy_type }) => {
      model.aimAt(copy_type);
      presenter.showTarget();
    });
    listen(TeamMsg.membersChanged, (_, { is_enter, player_name, role_id }) => {
      const hasJoined = is_enter === JOINED;
      showTip(`${player_name}${hasJoined ? '加入' : '离开'}了队伍`);
      if (role_id !== m.YMain.plyId) void presenter.refreshMembers();
      else if (!hasJoined) {
        model.leaveTeam();
        presenter.hideTeamView();
      }
    });
    listen(TeamMsg.captainChanged, (_, { new_cap_name }) => {
      showTip(`${new_cap_name}成为了新队长`);
      void presenter.refreshMembers();
    });
    listen(TeamMsg.invitationRefused, (_, { nick_name }) => showTip(`玩家${nick_name}拒绝了邀请`, true));
  }
}
