/*
 * Plays a captain's team from the first invitation to its end, with the real window on one side
 * and the test server on the other. The test presses the buttons in the member rows and checks the
 * client's model and the server's team after each press.
 */
import { expect, test } from 'vitest';
import { develop } from '#server/features/gm/developed';
import { joinedTeam } from '#server/features/teams/index';
import { ask } from '#src/framework/network/replies';
import { openDevelopedClient, press } from '#src/game/testClient';
import { TeamMsg } from '#src/proto';
import { childrenOf } from '#src/ui/children';
import { TeamUIView } from './TeamUIView';

test('a captain removes a member and then leaves the team', async () => {
  const { server, world, player, idle } = await openDevelopedClient();
  await ask(TeamMsg.create, { instance_id: m.team_m.model.teamCopyItems[0]!.id });
  const friend = await server.enter('bob', '贝贝');
  const bob = world.playerOfAccount('bob')!;
  develop(bob);
  await m.team_m.invitePlayer(bob.id);
  const { invite_teams } = await friend.pushed(TeamMsg.invitations);
  const { t_id } = invite_teams[0]!.base_info;
  await friend.ask(TeamMsg.answerInvitation, { is_agree: 1, t_id, inviter_ply_id: player.id });
  await m.team_m.checkTeamIdentity();
  await m.team_m.showTeamView();
  await idle();

  const { list_members } = m.uiMgr.getUI(TeamUIView)!.ui;
  const pressRow = async (index: number) => {
    press(childrenOf(list_members.getCell(index)!).btn);
    await idle();
  };
  // An empty slot is null and contributes an empty array, so only the names of real members are
  // compared.
  const members = () => m.team_m.model.members.flatMap((slot) => slot?.nickName ?? []);
  expect(members()).toEqual(['安安', '贝贝']);
  // Row 1 is the friend, whose button removes him. Row 0 is the captain's own, and its button
  // leaves the team, which also closes the window.
  await pressRow(1);
  expect([members(), joinedTeam(bob)]).toEqual([['安安'], undefined]);
  await pressRow(0);
  expect([m.team_m.model.hasTeam, joinedTeam(player), m.uiMgr.isShowing(TeamUIView)]).toEqual([
    false,
    undefined,
    false,
  ]);
});
