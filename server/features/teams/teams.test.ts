/*
 * Plays team scenarios against a test server: clients send messages, and the tests check the
 * result codes, the pushed messages and the teams in the world. Each test opens its own server
 * with the players it names. Time moves only by hand through passSeconds, which makes pauses and
 * deadlines exact to the second. Going offline isn't tied to that clock, so the tests wait for a
 * push or for the online state before they go on. The copies registered here share two mocks,
 * which are reset before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { isRival } from '#server/features/duels/rivals';
import { readContent } from '#server/game/content';
import { second } from '#server/game/moments';
import { Code } from '#server/game/Refusal';
import { startTestServer, type TestClient } from '#server/testServer';
import { groupPVPCopyId } from '#src/config/groupPvp';
import { ChatMsg, TeamMsg } from '#src/proto';
import { addTeamCopy, joinedTeam, type Team } from './index';

/** Copy types that no feature of the game uses. */
const [TRIAL, GROUPS, TRIO] = [91, 92, 93];
/**
 * All three types get a row, but only TRIAL and TRIO are registered with addTeamCopy below. A team
 * can therefore be founded for GROUPS, yet its ready check is refused.
 */
const rows = {
  cfg_instance: [TRIAL, GROUPS, TRIO].map((instance_type) => ({
    instance_type,
    instance_name: `副本${instance_type}`,
    form_team: 1,
  })),
};
const entered = vi.fn();
const isInside = vi.fn(() => false);
/**
 * Records the nicknames at the moment of entry, because the members array of the team may change
 * afterwards.
 */
const enter = (team: Team) => entered(team.members.map(({ nickname }) => nickname));
addTeamCopy(TRIAL, { enter, isInside });
// The size makes requireFit demand exactly three members, while TRIAL, which has none, accepts
// even a single one.
addTeamCopy(TRIO, { size: 3, enter, isInside });

beforeEach(() => {
  // The mocks live as long as the module, so without this reset a test would see the entries of
  // earlier tests.
  entered.mockClear();
  isInside.mockReturnValue(false);
});

const open = (...names: string[]) => openWith(undefined, ...names);

async function openWith(pack: Parameters<typeof startTestServer>[1], ...names: string[]) {
  // A given content pack takes the place of the small rows above.
  const server = await startTestServer(pack ? {} : rows, pack);
  const clients: TestClient[] = [];
  // Players enter one after another, so the clients come in the order of the names and can be
  // destructured by position.
  for (const name of names) clients.push(await server.enter(name));
  const world = server.game.worlds.get(1)!;
  const idOf = (name: string) => world.playerByName(name)!.id;
  // The clock moves one second at a time and the handlers run after each step. A single jump would
  // run them only once, and the countdowns and bot moves in between would be skipped.
  const passSeconds = (count: number) => {
    for (let i = 0; i < count; i++) {
      server.clock.now += 1000;
      second.happen(world);
    }
  };
  return { ...server, world, clients, idOf, passSeconds };
}

const namesOf = async (client: TestClient) =>
  (await client.ask(TeamMsg.ownTeam, {})).members.map(({ base_info }) => base_info.nick_name);

test('applicants wait for the captain, unless they are strong enough to join at once', async () => {
  const { clients, idOf } = await open('ann', 'bob', 'cid');
  const [ann, bob, cid] = clients as [TestClient, TestClient, TestClient];
  expect(await ann.try(TeamMsg.ownTeam, {}), 'no team').toBe(850);
  expect(await ann.try(TeamMsg.create, { instance_id: 13 }), 'not for teams').toBe(6);
  expect(await ann.try(TeamMsg.create, { instance_id: TRIAL })).toBe(1);
  const { teams } = await bob.ask(TeamMsg.list, {});
  const { t_id } = teams.find(({ base_info }) => base_info.captain_name === 'ann')!.base_info;

  expect(await bob.try(TeamMsg.apply, { t_id })).toBe(1);
  expect((await ann.pushed(TeamMsg.applicants)).players).toMatchObject([{ ply_id: idOf('bob') }]);
  // bob has only applied and is in no team, so he gets the same code as ann did before she founded
  // hers.
  expect(await bob.try(TeamMsg.answerApplicant, { is_agree: 1, ply_id: idOf('bob') }), 'nobody admits himself').toBe(
    850,
  );
  await ann.ask(TeamMsg.answerApplicant, { is_agree: 2, ply_id: idOf('bob') });
  // A refusal carries the captain's name. When admit accepts somebody, it sends the message
  // without setting any field, which is how the two are told apart below.
  expect((await bob.pushed(TeamMsg.applicationAnswered)).nick_name).toBe('ann');
  expect(await ann.try(TeamMsg.answerApplicant, { is_agree: 1, ply_id: idOf('bob') }), 'the application is gone').toBe(
    365,
  );

  await ann.ask(TeamMsg.setPowerLimit, { is_enable: true, power: 1_000_000 });
  await cid.ask(TeamMsg.apply, { t_id });
  expect(await cid.try(TeamMsg.ownTeam, {}), 'too weak').toBe(850);
  await ann.ask(TeamMsg.setPowerLimit, { is_enable: true, power: 1 });
  // The application from the first attempt is still open. Applying again under the lower limit
  // goes straight to admit, which removes it.
  await cid.ask(TeamMsg.apply, { t_id });
  expect((await cid.pushed(TeamMsg.applicationAnswered)).nick_name).toBe('');
  expect(await namesOf(cid)).toEqual(['ann', 'cid']);
  expect(await cid.try(TeamMsg.removeMember, { tar_ply_id: idOf('ann') }), 'no captain').toBe(855);
  expect(await cid.try(TeamMsg.create, { instance_id: TRIAL }), 'one team is enough').toBe(851);
});

test('captain and applicant may accept each other at the same moment', async () => {
  const { clients, idOf } = await open('ann', 'bob');
  const [ann, bob] = clients as [TestClient, TestClient];
  await ann.ask(TeamMsg.create, { instance_id: TRIAL });
  const { t_id } = await ann.ask(TeamMsg.ownTeam, {});
  const admit = () => ann.try(TeamMsg.answerApplicant, { is_agree: 1, ply_id: idOf('bob') });
  const join = () => bob.try(TeamMsg.answerInvitation, { is_agree: 1, t_id, inviter_ply_id: idOf('ann') });
  // Both orders run in the same team. bob leaves at the end of each round, so the next one starts
  // with him free to apply and be invited again.
  for (const [first, second] of [
    [admit, join],
    [join, admit],
  ] as const) {
    await bob.ask(TeamMsg.apply, { t_id });
    await ann.ask(TeamMsg.invite, { ply_id: idOf('bob') });
    // The second answer always comes too late, since settle has already cleared the application
    // and the invitation. With admit first, answerInvitation sees that bob is in this very team
    // and returns instead of refusing. The reverse order has to succeed as well.
    expect([await first(), await second()]).toEqual([1, 1]);
    expect(await namesOf(bob)).toEqual(['ann', 'bob']);
    await bob.ask(TeamMsg.leave, {});
  }
});

test('a team gets a new captain when its captain leaves, and is dissolved with its last player', async () => {
  const { clients, idOf, enter } = await open('ann', 'bob', 'cid');
  const [ann, bob, cid] = clients as [TestClient, TestClient, TestClient];
  await ann.ask(TeamMsg.create, { instance_id: TRIAL });
  await ann.ask(TeamMsg.invite, { ply_id: idOf('bob') });
  const [invitation] = (await bob.pushed(TeamMsg.invitations)).invite_teams;
  const t_id = invitation!.base_info.t_id;
  expect(await bob.try(TeamMsg.answerInvitation, { is_agree: 1, t_id, inviter_ply_id: idOf('ann') })).toBe(1);
  // Sent while ann is connected, so that it can be looked for in the history she gets on her
  // return.
  expect(await bob.try(ChatMsg.ChatProto, { chat_type: 3, type: 1, msg: '出发', goods_id: [], fun_id: 0 })).toBe(1);
  expect((await ann.pushed(ChatMsg.ListenChatProto)).chat_txt?.msg_txt).toBe('出发');
  ann.socket.close();
  // Waiting for this push makes sure that the server has noticed the closed socket before ann
  // enters again.
  expect((await bob.pushed(TeamMsg.onlineChanged)).state).toBe(2);
  const again = await enter('ann');
  const missed = await again.pushed(ChatMsg.ListenHistoryChatProto, ({ chat_type }) => chat_type === 3);
  expect(missed.chat_txt).toMatchObject([{ msg_txt: '出发' }]);
  // cid's application has to be open when ann leaves, because appoint sends the list to the new
  // captain only if it isn't empty.
  await cid.ask(TeamMsg.apply, { t_id });
  await again.ask(TeamMsg.leave, {});
  expect((await bob.pushed(TeamMsg.captainChanged)).new_cap_name).toBe('bob');
  expect((await bob.pushed(TeamMsg.applicants)).players).toMatchObject([{ ply_id: idOf('cid') }]);
  // bob was the last player, so leave deletes the team, and its id no longer leads anywhere.
  await bob.ask(TeamMsg.leave, {});
  expect(
    await bob.try(TeamMsg.answerInvitation, { is_agree: 1, t_id, inviter_ply_id: idOf('ann') }),
    'it is gone',
  ).toBe(854);
});

test('a team enters its copy once all are ready; one refusal or a timeout cancels the ready check', async () => {
  const { clients, passSeconds } = await open('ann', 'bob');
  const [ann, bob] = clients as [TestClient, TestClient];
  await ann.ask(TeamMsg.create, { instance_id: GROUPS });
  // With a limit of 0 bob joins at once, without an answer from ann.
  await ann.ask(TeamMsg.setPowerLimit, { is_enable: true, power: 0 });
  const team = (await ann.ask(TeamMsg.ownTeam, {})).t_id;
  await bob.ask(TeamMsg.apply, { t_id: team });
  // Left on, the limit would also let bots in while the seconds pass, and each newcomer ends the
  // ready check.
  await ann.ask(TeamMsg.setPowerLimit, { is_enable: false, power: 0 });
  expect(await ann.try(TeamMsg.startReadyCheck, {}), 'nothing there yet').toBe(40);
  expect(await ann.try(TeamMsg.changeCopy, { copy_type: TRIAL })).toBe(1);
  // Collects the results of all checks that the client has been told of so far, in order of
  // arrival.
  const results = (client: TestClient) =>
    client.received.flatMap(({ id, body }) =>
      id === TeamMsg.readyCheckEnded ? (body as { res: { result: number } }).res.result : [],
    );

  await ann.ask(TeamMsg.startReadyCheck, {});
  passSeconds(1);
  const { members, less_time } = await bob.pushed(TeamMsg.readyState);
  // One of the 30 seconds has passed, which leaves 29. ann counts as ready from the start because
  // she is the captain, so she has 1 and bob, who hasn't answered, has 2.
  expect([less_time, members.map(({ is_sure }) => is_sure)]).toEqual([29, [1, 2]]);
  await bob.ask(TeamMsg.answerReadyCheck, { is_sure: 2 });
  await ann.ask(TeamMsg.startReadyCheck, {});
  // The deadline is reached exactly in the 30th second, when less_time becomes 0. The next start
  // therefore opens a new check instead of keeping the old one.
  passSeconds(30);
  await ann.ask(TeamMsg.startReadyCheck, {});
  expect(entered).not.toHaveBeenCalled();
  await bob.ask(TeamMsg.answerReadyCheck, { is_sure: 1 });
  // One result for each check: bob's refusal, the timeout, and the success after he agreed.
  expect(results(bob)).toEqual([856, 857, 1]);
  expect(entered.mock.calls).toEqual([[['ann', 'bob']]]);
});

test('a single player can join a bot team, or found a team and fill it with bots', async () => {
  const { clients, passSeconds, world } = await open('ann');
  const [ann] = clients as [TestClient];
  const { teams } = await ann.ask(TeamMsg.list, {});
  expect(teams.filter(({ base_info }) => base_info.copy_type === GROUPS).length).toBeGreaterThan(1);
  // The bot captain decides when the seconds pass, so the answer is expected only after the next
  // step.
  await ann.ask(TeamMsg.apply, { t_id: teams[0]!.base_info.t_id });
  passSeconds(1);
  expect((await ann.pushed(TeamMsg.applicationAnswered)).nick_name).toBe('');
  await ann.ask(TeamMsg.leave, {});

  await ann.ask(TeamMsg.create, { instance_id: TRIAL });
  // One second is enough for a bot to apply to the new team.
  passSeconds(1);
  const [applicant] = (await ann.pushed(TeamMsg.applicants)).players;
  expect(await ann.try(TeamMsg.answerApplicant, { is_agree: 1, ply_id: applicant!.ply_id })).toBe(1);
  const { players } = await ann.ask(TeamMsg.invitable, {});
  const guest = players[0]!.base_info;
  await ann.ask(TeamMsg.invite, { ply_id: guest.ply_id });
  passSeconds(1);
  // Members are listed in the order in which they joined, with the founder first.
  expect(await namesOf(ann)).toEqual(['ann', applicant!.nick_name, guest.nick_name]);
  await ann.ask(TeamMsg.leave, {});
  const guestPlayer = world.playerById(guest.ply_id)!;
  // Once ann has left, no real player remains, so leave clears the bots' places as well. The guest
  // still exists in the world as a bot without a team.
  expect([isRival(guestPlayer), joinedTeam(guestPlayer)], 'they are free again').toEqual([true, undefined]);
});

test('applicants who have gone offline keep no bot from applying', async () => {
  const { clients, passSeconds, world } = await open('ann', 'bob', 'cid', 'dan');
  const [ann, ...others] = clients as [TestClient, ...TestClient[]];
  await ann.ask(TeamMsg.create, { instance_id: TRIAL });
  const { t_id } = await ann.ask(TeamMsg.ownTeam, {});
  for (const other of others) {
    await other.ask(TeamMsg.apply, { t_id });
    other.socket.close();
  }
  // Only ann may still be online before time moves, otherwise the others would count as present
  // applicants for a while.
  await vi.waitFor(() => expect(world.online).toHaveLength(1));
  passSeconds(60);
  const { applicants } = joinedTeam(world.playerByName('ann')!)!;
  // An application outlasts its sender's going offline, so the three players may still be in the
  // set. The filter counts the bots alone.
  expect([...applicants].filter(isRival)).toHaveLength(3);
});

test('a team whose players have all been away for long is dissolved, and its bots are free again', async () => {
  const { clients, passSeconds, world } = await open('ann', 'bob');
  const [ann, bob] = clients as [TestClient, TestClient];
  await ann.ask(TeamMsg.create, { instance_id: TRIAL });
  // Lets bob and the bots join without ann's approval while the minute passes.
  await ann.ask(TeamMsg.setPowerLimit, { is_enable: true, power: 0 });
  const { t_id } = await ann.ask(TeamMsg.ownTeam, {});
  await bob.ask(TeamMsg.apply, { t_id });
  passSeconds(60);
  const { members } = joinedTeam(world.playerByName('ann')!)!;
  // A copy is needed because leave takes members out of the team's own array, and those who have
  // left are to be checked too.
  const mates = [...members];
  expect(mates).toHaveLength(4);
  const teamsAfter = async (gone: TestClient, seconds: number) => {
    gone.socket.close();
    // Bots don't count as online here: with two of them in the team, the number still falls to 1
    // and then to 0.
    await vi.waitFor(() => expect(world.online).toHaveLength(gone === ann ? 1 : 0));
    passSeconds(seconds);
    return mates.map((mate) => joinedTeam(mate)?.id);
  };
  // 700 seconds are more than the 600 that dissolve a deserted team, but bob's presence keeps this
  // one together.
  expect(await teamsAfter(ann, 700), 'bob is still there').toEqual(Array(4).fill(t_id));
  // The time counts from the moment when the last player is gone. After 599 seconds the team still
  // stands, and the one second below completes the 600.
  expect(await teamsAfter(bob, 599), 'he may come back').toEqual(Array(4).fill(t_id));
  passSeconds(1);
  // Compares with the old team instead of expecting undefined, since a bot that is free again may
  // already be in another team.
  expect(mates.map(joinedTeam)).not.toContainEqual(expect.objectContaining({ id: t_id }));
});

test('a captain who is alone passes the ready check, unless the copy needs more members', async () => {
  const { clients, passSeconds } = await open('ann');
  const [ann] = clients as [TestClient];
  await ann.ask(TeamMsg.create, { instance_id: TRIO });
  // One member doesn't match the size of 3, so requireFit refuses and no check begins.
  expect(await ann.try(TeamMsg.startReadyCheck, {})).toBe(862);
  await ann.ask(TeamMsg.changeCopy, { copy_type: TRIAL });
  await ann.ask(TeamMsg.startReadyCheck, {});
  // Starting only records ann as ready. The team enters in the next second, when pushState finds
  // one ready member out of one.
  passSeconds(1);
  expect(entered.mock.calls).toEqual([[['ann']]]);
  // From here on the copy reports the team as inside, which rules out another check.
  isInside.mockReturnValue(true);
  expect(await ann.try(TeamMsg.startReadyCheck, {})).toBe(861);
});

test('a bot captain fills his team to the size of the copy, and pauses after a refusal and after the copy', async () => {
  const { clients, passSeconds, world } = await open('ann');
  const [ann] = clients as [TestClient];
  const { teams } = await ann.ask(TeamMsg.list, {});
  await ann.ask(TeamMsg.apply, { t_id: teams.find(({ base_info }) => base_info.copy_type === TRIO)!.base_info.t_id });
  // Within three seconds the bot captain has let ann in, filled the third place and started the
  // check.
  passSeconds(3);
  const team = joinedTeam(world.playerByName('ann')!)!;
  // Passing 0 seconds reads the present state. The calls within one array run from left to right,
  // so their seconds add up.
  const checksAfter = (seconds: number): boolean => {
    passSeconds(seconds);
    return team.check !== undefined;
  };
  expect([team.members.length, checksAfter(0)]).toEqual([3, true]);
  await ann.ask(TeamMsg.answerReadyCheck, { is_sure: 2 });
  // Nothing starts within 89 seconds of the refusal, but a check is running after 94. The five
  // seconds also give the bots time to agree.
  expect([checksAfter(89), checksAfter(5)]).toEqual([false, true]);
  await ann.ask(TeamMsg.answerReadyCheck, { is_sure: 1 });
  // The team enters on ann's answer without another second passing, which shows that the two bots
  // were ready before her.
  expect(entered).toHaveBeenCalledOnce();
  isInside.mockReturnValue(true);
  // As long as the team is inside, pushState renews busyAt every second, so the pause doesn't
  // begin to run out.
  expect(checksAfter(200)).toBe(false);
  isInside.mockReturnValue(false);
  // The pause counts from the last second inside: after 40 seconds the captain still waits, after
  // 50 he has started a check.
  expect([checksAfter(40), checksAfter(10)]).toEqual([false, true]);
});

test('a captain who stays away is replaced after a minute', async () => {
  const { clients, idOf, passSeconds } = await open('ann', 'bob');
  const [ann, bob] = clients as [TestClient, TestClient];
  await ann.ask(TeamMsg.create, { instance_id: TRIAL });
  const { t_id } = await ann.ask(TeamMsg.ownTeam, {});
  await ann.ask(TeamMsg.invite, { ply_id: idOf('bob') });
  await bob.ask(TeamMsg.answerInvitation, { is_agree: 1, t_id, inviter_ply_id: idOf('ann') });
  ann.socket.close();
  // The absence has to be known to the server before the seconds are counted.
  await bob.pushed(TeamMsg.onlineChanged);
  // Only a captain may ask for the applicants, so the code of that request tells whether bob has
  // the post. Each call also moves time forward.
  const isCaptainAfter = async (seconds: number) => {
    passSeconds(seconds);
    return (await bob.try(TeamMsg.applicants, {})) === 1;
  };
  // 59 seconds and then one more: the captaincy changes when the full minute is reached.
  expect([await isCaptainAfter(59), await isCaptainAfter(1)]).toEqual([false, true]);
});

test('an application or invitation that came to nothing leaves the other side’s list', async () => {
  const { clients, idOf } = await open('ann', 'bob');
  const [ann, bob] = clients as [TestClient, TestClient];
  await ann.ask(TeamMsg.create, { instance_id: TRIAL });
  const { t_id } = await ann.ask(TeamMsg.ownTeam, {});
  await bob.ask(TeamMsg.apply, { t_id });
  await ann.ask(TeamMsg.invite, { ply_id: idOf('bob') });
  await ann.pushed(TeamMsg.applicants, ({ players }) => players.length === 1);
  await bob.pushed(TeamMsg.invitations, ({ invite_teams }) => invite_teams.length === 1);
  // Founding a team of his own settles bob, which removes his application to ann's team and the
  // invitation from it.
  await bob.ask(TeamMsg.create, { instance_id: TRIAL });
  await ann.pushed(TeamMsg.applicants, ({ players }) => players.length === 0);
  await bob.ask(TeamMsg.leave, {});
  // bob can be invited anew because he is in no team and settle has deleted the first invitation.
  // Otherwise invite would return without a push.
  await ann.ask(TeamMsg.invite, { ply_id: idOf('bob') });
  // ann's team ends with her, and everyone still invited gets a new list that lacks it.
  await ann.ask(TeamMsg.leave, {});
  await bob.pushed(TeamMsg.invitations, ({ invite_teams }) => invite_teams.length === 0);
});

test('a bot captain takes in nobody who is offline, and gives the place of a member who stays away to another', async () => {
  const { clients, idOf, passSeconds, world } = await open('ann', 'bob', 'cid');
  const [ann, bob, cid] = clients as [TestClient, TestClient, TestClient];
  const { teams } = await ann.ask(TeamMsg.list, {});
  // Two members leave room for both ann and a guest.
  const { t_id } = teams.find(({ base_info }) => base_info.copy_type === GROUPS && base_info.num === 2)!.base_info;
  const leaveGame = async (client: TestClient, name: string) => {
    client.socket.close();
    await vi.waitFor(() => expect(world.playerByName(name)!.isOnline).toBe(false));
  };
  const teamOf = (name: string) => joinedTeam(world.playerByName(name)!)?.id;

  // cid applies first and then disconnects, so taking the applicants strictly in order would bring
  // him in ahead of ann.
  await cid.ask(TeamMsg.apply, { t_id });
  await leaveGame(cid, 'cid');
  await ann.ask(TeamMsg.apply, { t_id });
  passSeconds(1);
  expect([teamOf('ann'), teamOf('cid')]).toEqual([t_id, undefined]);
  // ann is an ordinary member here: inviting isn't reserved for the captain.
  await ann.ask(TeamMsg.invite, { ply_id: idOf('bob') });
  await bob.ask(TeamMsg.answerInvitation, { is_agree: 1, t_id, inviter_ply_id: idOf('ann') });
  await leaveGame(bob, 'bob');
  // bob's place is kept for 59 seconds and lost in the 60th, while ann, who is online, stays.
  passSeconds(59);
  expect(teamOf('bob'), 'he may come back').toBe(t_id);
  passSeconds(1);
  expect([teamOf('ann'), teamOf('bob')]).toEqual([t_id, undefined]);
});

test('nobody is taken into a bot’s team that has ended because its last players stayed away', async () => {
  const { clients, passSeconds, world } = await open('ann', 'bob', 'cid');
  const [ann, bob, cid] = clients as [TestClient, TestClient, TestClient];
  const { teams } = await ann.ask(TeamMsg.list, {});
  const { t_id } = teams.find(({ base_info }) => base_info.copy_type === GROUPS && base_info.num === 2)!.base_info;
  const [first, second, waiting] = ['ann', 'bob', 'cid'].map((name) => world.playerByName(name)!);
  for (const client of [ann, bob, cid]) await client.ask(TeamMsg.apply, { t_id });
  // ann and bob take the two open places, so cid's application is still waiting when the team is
  // full.
  passSeconds(2);
  expect([first, second, waiting].map((player) => joinedTeam(player!)?.id)).toEqual([t_id, t_id, undefined]);
  for (const client of [ann, bob]) client.socket.close();
  await vi.waitFor(() => expect(first!.isOnline || second!.isOnline).toBe(false));
  // Both absent players lose their places in the same second, which ends the team. cid's open
  // application mustn't draw him into it at that moment.
  passSeconds(60);
  expect([first, waiting].map((player) => joinedTeam(player!))).toEqual([undefined, undefined]);
  // Founding would be refused if cid were still recorded in a team, so success shows that he is
  // free.
  expect(await cid.try(TeamMsg.create, { instance_id: TRIAL })).toBe(Code.success);
});

test('a player who goes offline ends the ready check and can’t be admitted', async () => {
  const { clients, idOf, world, enter } = await open('ann', 'bob', 'cid');
  const [ann, bob, cid] = clients as [TestClient, TestClient, TestClient];
  await ann.ask(TeamMsg.create, { instance_id: TRIAL });
  const { t_id } = await ann.ask(TeamMsg.ownTeam, {});
  for (const other of [bob, cid]) await other.ask(TeamMsg.apply, { t_id });
  await ann.ask(TeamMsg.answerApplicant, { is_agree: 1, ply_id: idOf('bob') });
  await ann.ask(TeamMsg.startReadyCheck, {});
  for (const other of [bob, cid]) other.socket.close();
  // No seconds are passed here, so the check ends through the disconnection itself and not through
  // the countdown.
  await ann.pushed(TeamMsg.readyCheckEnded, ({ res }) => res.result === Code.memberAway);
  // The push above tells only of a member's absence. cid is an applicant, so his going offline
  // needs a wait of its own.
  await vi.waitFor(() => expect(world.playerByName('cid')!.isOnline).toBe(false));
  const admit = () => ann.try(TeamMsg.answerApplicant, { is_agree: 1, ply_id: idOf('cid') });
  expect(await admit()).toBe(Code.playerAway);
  await enter('cid');
  // The refusal for being away left the application in place, so the captain can repeat the same
  // answer once cid is back.
  expect(await admit(), 'he is still on the list').toBe(Code.success);
});

test('bots invite nobody to a copy that is closed to him, and tell once why the team that he has joined waits', async () => {
  // Uses the public content instead of the small rows, because this test needs real tasks and the
  // copies that depend on them. allowsGm permits the gm commands below.
  const { clients, game, passSeconds } = await openWith({ ...readContent('public'), allowsGm: true }, 'ann');
  const [ann] = clients as [TestClient];
  const received = (id: number) => ann.received.filter((message) => message.id === id);
  // A fixed random value makes the choices of the bots repeatable.
  vi.spyOn(game, 'random').mockReturnValue(0);
  await ann.gm('finish_task 310108');
  passSeconds(5);
  // The answer arrives after whatever was pushed before it, so received is complete when it is
  // checked.
  await ann.ask(TeamMsg.list, {});
  expect(received(TeamMsg.invitations)).toEqual([]);
  await ann.gm('finish_task 310110');
  passSeconds(1);
  const [invitation] = (await ann.pushed(TeamMsg.invitations)).invite_teams;
  // The second task brings an invitation, but the group copy is still closed to ann and mustn't be
  // the one offered.
  expect(invitation!.base_info.copy_type).not.toBe(groupPVPCopyId);

  const { teams } = await ann.ask(TeamMsg.list, {});
  // Applying works even though the copy is closed to ann. The obstacle shows only when the team is
  // to enter.
  await ann.ask(TeamMsg.apply, {
    t_id: teams.find(({ base_info }) => base_info.copy_type === groupPVPCopyId)!.base_info.t_id,
  });
  // After 110 seconds the captain hasn't announced any result yet.
  passSeconds(110);
  await ann.ask(TeamMsg.ownTeam, {});
  expect(received(TeamMsg.readyCheckEnded)).toEqual([]);
  passSeconds(600);
  await ann.ask(TeamMsg.ownTeam, {});
  // The array has to match in length too, so over the further 600 seconds the reason is given
  // exactly once and not with every attempt.
  expect(received(TeamMsg.readyCheckEnded)).toMatchObject([{ body: { res: { result: Code.memberLocked } } }]);
});
