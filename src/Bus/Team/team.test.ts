/*
 * Runs the team presenter against the test server and checks its model, the main screen's buttons
 * and the calls it makes to the window. The window is replaced by `view`, so these tests cover
 * what the presenter asks to be shown, not how it looks. `play` logs the other players in and
 * prepares the presenter. Pushes reach the client some time after the request that causes them,
 * which is why checks that depend on them are wrapped in `vi.waitFor`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { copyOf, joinedTeam, type Team } from '#server/features/teams/Team';
import { second } from '#server/game/moments';
import type { TestClient } from '#server/testServer';
import { groupPVPCopyId } from '#src/config/groupPvp';
import { MIDNIGHT_EVENT, NEW_DAY_EVENT } from '#src/framework/events/playerEvents';
import { type Client, openClient, override, pass } from '#src/game/testClient';
import { TeamMsg } from '#src/proto';
import { TeamConst } from './TeamConst';

const TRIAL = 11;
const rows = {
  // Unlock all functions.
  cfg_functionopen: [],

  cfg_instance: [TRIAL, groupPVPCopyId].map((instance_type) => ({
    instance_type,
    instance_name: `副本${instance_type}`,
    short_name: String(instance_type),
    form_team: 1,
  })),
};
const { teamBtnId, inviteInfoBtnId } = TeamConst;
/** Returns the team buttons that are active on the main screen. */
const shown = () => [teamBtnId, inviteInfoBtnId].filter((id) => m.main_m.isBtnActive(id));
/** A mock of the window that records its calls. */
const view = {
  initTeamUIView: vi.fn(),
  hideTeamUIView: vi.fn(),
  isInSureViewState: vi.fn(() => false),
  showTeamStateView: vi.fn(),
  showTeamListStateView: vi.fn(),
  showSureEnterStateView: vi.fn(),
  updateTeamMemberList: vi.fn(),
  updateSureMemberList: vi.fn(),
  updateSurePopViewBtns: vi.fn(),
  updateTeamPopViewSelectCopy: vi.fn(),
  updateInviteTeamList: vi.fn((_: readonly unknown[]) => {}),
  updateApplyPlayerList: vi.fn(),
  updateCurSelectTeamList: vi.fn(),
  activeShowApplyBtnRedDot: vi.fn(),
  unActiveShowApplyBtnRedDot: vi.fn(),
};

/**
 * Only `copyType` is given for the lookup, hence the cast. With `enter` stubbed, a ready check
 * that passes does not start the real copy on the server.
 */
const trial = copyOf({ copyType: TRIAL } as Team)!;
vi.spyOn(trial, 'enter').mockReturnValue();
vi.spyOn(trial, 'isInside').mockReturnValue(false);

/** Ann is the local player; the others are clients of the same server. */
async function play(...others: string[]) {
  // The clients come back in the order of the names, so `clients[0]` belongs to the first name
  // passed.
  const { server, world } = client;
  const clients = await Promise.all(others.map((name) => server.enter(name)));

  await m.team_m.checkTeamIdentity();
  await m.team_m.showTeamView();

  const passSecond = (): void => {
    // The server's clock is moved by hand before its once-a-second work is run, so a test gets the
    // next second's pushes without real waiting.
    server.clock.now += 1000;
    second.happen(world);
  };
  // `idOf` expects a player who is in the world; an unknown name throws.
  return { ...server, clients, passSecond, idOf: (name: string) => world.playerByName(name)!.id };
}

let client: Client;

beforeEach(async () => {
  client = await openClient(rows);
  // The spies are shared by all tests, so calls from an earlier test would be counted here.
  // `mockClear` drops the calls but keeps the implementations, such as the false of
  // `isInSureViewState`.
  for (const spy of Object.values(view)) spy.mockClear();
  // Whatever window the presenter opens, it receives the mock.
  vi.spyOn(m.uiMgr, 'showUI').mockImplementation(async () => view as never);
});

/**
 * `splice(0)` empties the recorded calls, so each use returns only the tips shown since the last
 * one.
 */
const tips = (): string[] => client.showTip.mock.calls.splice(0).map(([text = '']) => text);
const nicks = (): (string | undefined)[] => m.team_m.model.members.map((slot) => slot?.nickName);

test('a team is created, filled up to four and left, and the main screen shows its button meanwhile', async () => {
  const { clients, idOf } = await play('bob', 'cid', 'dan', 'eve');
  const { team_m } = m;
  // A team id of -1 means that the player has no team.
  expect([team_m.model.teamId, shown()]).toEqual([-1, []]);
  await team_m.createTeam(TRIAL);
  // One empty slot follows the members while there is room. With four members, further down, it is
  // gone.
  expect([team_m.isCaptain, nicks(), shown()]).toEqual([true, ['安安', undefined], [teamBtnId]]);
  expect(view.showTeamStateView).toHaveBeenLastCalledWith(expect.objectContaining({ id: TRIAL, name: '副本11' }));

  const t_id = team_m.model.teamId!;
  for (const other of clients) await other.ask(TeamMsg.apply, { t_id });
  // `ask` resolves with the applicant's own reply; the captain learns of the application through a
  // push, which may come later.
  await vi.waitFor(() => expect(team_m._applyInfoLength()).toBe(4));
  for (const name of ['bob', 'cid', 'dan', 'eve']) await team_m.dealApply(true, idOf(name));
  // Bob, cid and dan were accepted in that order but appear reversed: the newest member stands
  // right behind the captain. Eve finds the team full and stays among the applicants.
  await vi.waitFor(() => expect(nicks()).toEqual(['安安', 'dan', 'cid', 'bob']));
  expect([team_m._applyInfoLength(), team_m.model.memberLen], 'the last one had no place, and waits').toEqual([1, 4]);

  await team_m.giveUpCap(idOf('cid'));
  expect([team_m.isCaptain, nicks()[0]]).toEqual([false, 'cid']);
  // Discards the tips so far, so that the check below sees only the one about leaving.
  tips();
  // Cid is captain now, so his client may remove the local player.
  await clients[1]!.ask(TeamMsg.removeMember, { tar_ply_id: m.YMain.plyId });
  await vi.waitFor(() => expect(team_m.model.teamId).toBe(-1));
  expect([tips(), shown()]).toEqual([['安安离开了队伍'], []]);
  expect(view.hideTeamUIView).toHaveBeenCalled();
});

test('an invitation disappears when it is answered, and when the team is dissolved', async () => {
  const { clients, idOf } = await play('bob', 'cid');
  const { team_m } = m;
  for (const other of clients) {
    await other.ask(TeamMsg.create, { instance_id: TRIAL });
    await other.ask(TeamMsg.invite, { ply_id: m.YMain.plyId });
  }
  await vi.waitFor(() => expect(team_m._inviteInfoLength()).toBe(2));
  expect(shown()).toEqual([inviteInfoBtnId]);
  expect(view.updateInviteTeamList.mock.lastCall?.[0]).toHaveLength(2);
  // Invitations have to survive both day-change events, so the count and the button stay as they
  // were.
  for (const event of [MIDNIGHT_EVENT, NEW_DAY_EVENT] as const) m.gEventMgr.event(event);
  await client.idle();
  expect([team_m._inviteInfoLength(), shown()]).toEqual([2, [inviteInfoBtnId]]);
  // A Map keeps the order of insertion, so `first` is bob's invitation and `last` is cid's.
  const [first, last] = [...team_m.model.inviteTeams.values()];
  // Bob is alone in his team, so his leaving dissolves it and withdraws the invitation.
  await clients[0]!.ask(TeamMsg.leave, {});
  await vi.waitFor(() => expect([...team_m.model.inviteTeams.values()]).toEqual([last]));
  // Accepts the invitation of the dissolved team, as a late press would. The player must end up
  // without a team, and cid's invitation must remain.
  await team_m.dealInvite(true, first!.id, first!.inviterPlyId);
  expect([team_m._inviteInfoLength(), shown(), team_m.model.teamId]).toEqual([1, [inviteInfoBtnId], -1]);
  await team_m.dealInvite(false, last!.id, idOf('cid'));
  expect((await clients[1]!.pushed(TeamMsg.invitationRefused)).nick_name).toBe('安安');
  expect(shown()).toEqual([]);
});

test('when everybody is ready, the copy of the team is entered', async () => {
  const { clients, passSecond } = await play('bob');
  const { team_m } = m;
  const entered = vi.fn();
  team_m.onEnterCopy.add(entered);
  await team_m.createTeam(TRIAL);
  // With the limit on at 0, bob's application is accepted without the captain's decision, so this
  // test needs no `dealApply`.
  await team_m.changePowerLimit(true, 0);
  await clients[0]!.ask(TeamMsg.apply, { t_id: team_m.model.teamId! });
  await team_m.changePowerLimit(false, 0);

  await team_m.startEnterCopy(TRIAL);
  // Until the server's next second, neither the countdown nor the members are known. The captain
  // who starts the check already counts as having answered.
  expect(view.updateSureMemberList).toHaveBeenLastCalledWith(-1, []);
  expect(view.updateSurePopViewBtns).toHaveBeenLastCalledWith(true);
  passSecond();
  // Bob is listed first and has not answered; the captain is ready from the start.
  await vi.waitFor(() => expect(team_m.model.sureMembers.map(({ isSure }) => isSure)).toEqual([false, true]));
  await clients[0]!.ask(TeamMsg.answerReadyCheck, { is_sure: 1 });
  // The exact list of calls also proves that the copy is entered only once.
  await vi.waitFor(() => expect(entered.mock.calls).toEqual([[TRIAL]]));
  expect(team_m.model.sureMembers).toEqual([]);
});

test('a player who refuses while the last member agrees stays out of the copy', async () => {
  const { clients, idOf } = await play('bob');
  const { team_m } = m;
  const entered = vi.fn();
  team_m.onEnterCopy.add(entered);
  await team_m.createTeam(TRIAL);
  await clients[0]!.ask(TeamMsg.apply, { t_id: team_m.model.teamId! });
  await team_m.dealApply(true, idOf('bob'));
  await team_m.startEnterCopy(TRIAL);
  // Holds the refusal back, so that bob's agreement completes the check on the server first; the
  // captain already counts as ready for having started it.
  client.line.hold();
  const refusal = team_m.dealyReady(false);
  // Cleared after the refusal was begun, so that the wait below responds only to the result of the
  // check and not to the refusal itself.
  view.hideTeamUIView.mockClear();
  await clients[0]!.ask(TeamMsg.answerReadyCheck, { is_sure: 1 });
  await vi.waitFor(() => expect(view.hideTeamUIView, 'the check has passed').toHaveBeenCalled());
  await client.line.release();
  await refusal;
  // The check has passed for the server, yet the player's own refusal decides whether the client
  // enters.
  expect(entered).not.toHaveBeenCalled();
});

test.each([
  { where: 'a fight', noField: true, closed: 1, members: 0 },
  { where: 'the city', noField: false, closed: 0, members: 1 },
])('a ready check that fails leads back to $where', async ({ noField, closed, members }) => {
  const { idOf, clients } = await play('bob');
  await m.team_m.createTeam(TRIAL);
  await clients[0]!.ask(TeamMsg.apply, { t_id: m.team_m.model.teamId! });
  await m.team_m.dealApply(true, idOf('bob'));
  await m.team_m.startEnterCopy(TRIAL);
  override({ main_m: { noField } });
  // The presenter sees the ready page as open for one question; after that the mock answers false
  // again.
  view.isInSureViewState.mockReturnValueOnce(true);
  // Creating the team and starting the check have already used these spies, and the exact counts
  // below must not include that.
  for (const spy of [view.hideTeamUIView, view.showTeamStateView]) spy.mockClear();
  // 2 refuses, whereas 1 in the tests above agrees.
  await clients[0]!.ask(TeamMsg.answerReadyCheck, { is_sure: 2 });
  // Lets the client settle first, so that a count of 0 is not accepted merely because the call has
  // yet to come.
  await client.idle();
  await vi.waitFor(() => {
    expect([view.hideTeamUIView.mock.calls.length, view.showTeamStateView.mock.calls.length]).toEqual([
      closed,
      members,
    ]);
  });
});

test('a captain who connects again sees that somebody has applied', async () => {
  const { clients } = await play('bob');
  await m.team_m.createTeam(TRIAL);
  // Clears only the client's model. The server still has the team, as the lookup in the next line
  // needs, so the client is in the position of one that has just connected again.
  m.team_m.model.leaveTeam();
  await clients[0]!.ask(TeamMsg.apply, { t_id: joinedTeam(client.player)!.id });
  const update = vi.spyOn(m.main_m, 'updateBtnById');
  // From here on only a red dot caused by `checkTeamIdentity` counts.
  view.activeShowApplyBtnRedDot.mockClear();
  await m.team_m.checkTeamIdentity();
  expect(m.team_m._applyInfoLength()).toBe(1);
  expect(update).toHaveBeenLastCalledWith(teamBtnId);
  expect(view.activeShowApplyBtnRedDot).toHaveBeenCalled();
});

test('group fights need a running season and exactly three players', async () => {
  await play();
  await m.team_m.createTeam(groupPVPCopyId);
  // Set up after the team is created, so that the request for creating it is not recorded.
  const request = vi.spyOn(m.netMgr, 'request');
  // The first attempt finds no time left and stops there. The second finds a running season and
  // fails on the team's size, since the captain is alone. Neither sends a request.
  vi.spyOn(m.groupPvp.cache, 'leftTime', 'get').mockReturnValueOnce(-1).mockReturnValueOnce(1);
  await m.team_m.startEnterCopy(groupPVPCopyId);
  await m.team_m.startEnterCopy(groupPVPCopyId);
  expect([tips(), request.mock.calls]).toEqual([['活动未开启', '队伍人数需要三人'], []]);
});

test('recruiting messages need a pause after the last one sent', async () => {
  await play();
  const { team_m } = m;
  await team_m.sendToWorld();
  // An attempt that sends nothing must not start the pause.
  expect(team_m.isSendFast, 'without a team nothing was said').toBe(false);
  await team_m.createTeam(TRIAL);
  // The missing guild also stops the message before it is sent, so the world message that follows
  // is not held up.
  await team_m.sendToGuild();
  expect(tips()).toEqual([expect.stringContaining('你没有加入队伍'), '请先加入兵团！']);
  await team_m.sendToWorld();
  await team_m.sendToWorld();
  // Two messages were tried in a row and only the second was rejected. After 5000 ms the next one
  // passes, and the toast count stays at 1.
  expect(client.toast.mock.calls).toEqual([['距离上次发言不足5秒']]);
  pass(5000);
  await team_m.sendToWorld();
  expect(client.toast).toHaveBeenCalledOnce();
});

test('an applicant sees a tip after a refusal and can apply again, and the team button after an acceptance', async () => {
  const { clients, idOf } = await play('bob');
  const [bob] = clients as [TestClient];
  await bob.ask(TeamMsg.create, { instance_id: TRIAL });
  await m.team_m.refreshTeamList();
  // The test keeps this object and reads its flag again later, so the presenter has to change
  // `isApplyed` in place.
  const team = m.team_m.getTeamDatas(TRIAL)!.find(({ captainNick }) => captainNick === 'bob')!;
  await m.team_m.applyEnterTeam(team.id);
  expect(team.isApplyed).toBe(true);
  view.showTeamListStateView.mockClear();
  // 2 refuses the applicant.
  await bob.ask(TeamMsg.answerApplicant, { is_agree: 2, ply_id: idOf('安安') });
  await vi.waitFor(() => expect(tips()).toEqual(['玩家:bob 拒绝了你的申请']));
  expect(team.isApplyed).toBe(false);
  // The acceptance is pushed by hand while the server has no team for this player. The button
  // appears at once; the client then finds no team and falls back to the list.
  await client.push(TeamMsg.applicationAnswered, {});
  expect(shown()).toEqual([teamBtnId]);
  await vi.waitFor(() => expect(view.showTeamListStateView, 'the server knows of no team').toHaveBeenCalled());
});
