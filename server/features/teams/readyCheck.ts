/** The ready check that precedes a team's entry into its copy. */
import { handle } from '#server/game/handlers';
import { second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { pushTo } from '#server/game/Player';
import { Code, Refusal, refuse } from '#server/game/Refusal';
import { TeamMsg } from '#src/proto';
import { infoOf } from './messages';
import { endCheck } from './roster';
import { copyOf, isOpenTo, isPresent, requireTeam, type Team, teamsOf } from './Team';

const PATIENCE = 30;
const AGREES = 1;

function requireFit(team: Team): void {
  const copy = copyOf(team) ?? refuse(Code.notOpen);
  if (team.isInside) refuse(Code.teamInCopy);
  // A copy without a size takes a team of any number. With size 3, teams of two and of four are
  // both refused.
  if (copy.size && team.members.length !== copy.size) refuse(Code.wrongTeamSize);
  if (!team.members.every(isPresent)) refuse(Code.memberAway);
  if (!team.members.every((member) => isOpenTo(member, team))) refuse(Code.memberLocked);
  copy.admit?.(team);
}

/** Returns why the team may not enter its copy now, or undefined if it may. */
export function obstacleOf(team: Team): Code | undefined {
  // requireFit reports by throwing. A Refusal becomes its code here, while other errors go on to
  // the caller instead of passing for an obstacle.
  try {
    requireFit(team);
    return undefined;
  } catch (error) {
    if (error instanceof Refusal) return error.code;
    throw error;
  }
}

/** The captain counts as ready. The others are notified within a second. */
export function startCheck(team: Team): void {
  requireFit(team);
  // A check that is already running is kept, so a second start neither extends the time nor clears
  // the answers.
  team.check ??= { endsAt: team.world.game.seconds + PATIENCE, ready: new Set([team.captain]) };
}

export function answerCheck(team: Team, player: Player, agrees: boolean): void {
  const { ready } = team.check ?? refuse(Code.expired);
  if (!agrees) {
    endCheck(team, Code.notReady);
    return;
  }
  ready.add(player);
  enterIfReady(team);
}

function enterIfReady(team: Team): void {
  // Without a check the left side is undefined, which differs from every length. Comparing counts
  // works only while ready holds nobody but members, so settle and leave end the check when the
  // members change.
  if (team.check?.ready.size !== team.members.length) return;
  const obstacle = obstacleOf(team);
  // The team may have become unfit since the start, so it is examined again, and the check is over
  // before the team enters.
  endCheck(team, obstacle ?? Code.success);
  if (!obstacle) copyOf(team)?.enter(team);
}

function pushState(team: Team): void {
  // While the team is inside, busyAt moves along, so afterwards it holds the last second seen
  // inside.
  if (team.isInside) team.busyAt = team.world.game.seconds;
  // A captain who is alone has nobody to wait for.
  enterIfReady(team);
  if (!team.check) return;
  const { endsAt, ready } = team.check;
  // A check started at second 100 ends at 130: at 101 this gives 29, and at 130 it gives 0, which
  // ends the check.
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
  for (const team of teamsOf(world)) pushState(team);
});
