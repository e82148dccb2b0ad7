/** Before a team enters its copy, each member is asked. */
import { handle } from '#server/game/handlers';
import { second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { TeamMsg } from '#src/proto';
import { infoOf } from './messages';
import { endCheck } from './roster';
import { isPresent, requireTeam, type Team, teamsOf } from './Team';

const PATIENCE = 30;
const AGREES = 1;

const modes = new Map<number, (team: Team) => void>();

/** For copies that a team enters together: `enter` runs once all of its members are ready. */
export const addTeamCopy = (copyType: number, enter: (team: Team) => void): void => void modes.set(copyType, enter);

export const canEnter = ({ copyType }: Team): boolean => modes.has(copyType);

/** The captain is ready; the others hear of it within a second. */
export function startCheck(team: Team): void {
  if (!canEnter(team)) refuse(Code.notOpen);
  if (!team.members.every(isPresent)) refuse(Code.memberAway);
  team.check ??= { endsAt: team.world.game.seconds + PATIENCE, ready: new Set([team.captain]) };
}

export function answerCheck(team: Team, player: Player, agrees: boolean): void {
  const { ready } = team.check ?? refuse(Code.expired);
  if (!agrees) {
    endCheck(team, Code.notReady);
    return;
  }
  ready.add(player);
  if (ready.size < team.members.length) return;
  endCheck(team, Code.success);
  modes.get(team.copyType)?.(team);
}

function tellState(team: Team): void {
  if (!team.check) return;
  const { endsAt, ready } = team.check;
  const less_time = endsAt - team.world.game.seconds;
  if (less_time <= 0) {
    endCheck(team, Code.notReadyInTime);
    return;
  }
  const members = team.members.map((one) => ({ base_info: infoOf(one), is_sure: ready.has(one) ? 1 : 2 }));
  pushTo(team.members, TeamMsg.readyState, { members, less_time });
}

handle(TeamMsg.startReadyCheck, (player) => startCheck(requireTeam(player).requireCaptain(player)));
handle(TeamMsg.answerReadyCheck, (player, { is_sure }) => answerCheck(requireTeam(player), player, is_sure === AGREES));

second.on((world) => {
  for (const team of teamsOf(world)) tellState(team);
});
