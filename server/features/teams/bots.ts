/** Bot teams, and bots that join players' teams, so that a lone player gets a team too. */

import { memoize } from 'es-toolkit';
import { set } from '#engine';
import { closestTo, isRival, rivalsOf, strengthOf } from '#server/features/duels/rivals';
import { login, second } from '#server/game/moments';
import { type Player, pushTo } from '#server/game/Player';
import type { Code } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';
import { TeamMsg } from '#src/proto';
import { answerCheck, obstacleOf, startCheck } from './readyCheck';
import { admit, answerInvitation, apply, found, invite, join, leave } from './roster';
import { isAway, isOpenTo, isPresent, joinedTeam, mayTeamUp, type Team, targetsOf, teamsOf } from './Team';

/** The leaders, by index into the rival bots (weakest first), with their number of followers. */
const leaders = [
  { place: 3, followers: 1 },
  { place: 14, followers: 2 },
  { place: 27, followers: 1 },
  { place: 45, followers: 2 },
];

/** Bots stop applying to a team that has this many pending applicants who are present. */
const MOST_APPLICANTS = 3;

/** Seconds after which a bot captain stops waiting for a player who is offline. */
const LONGEST_ABSENCE = 60;

/** Seconds that a bot captain waits after a ready check or a copy. Each failed check doubles them. */
const PAUSE = 45;

/** Seconds that a full team waits without a word: its copy may open to a member with his next task. */
const LONGEST_SILENCE = 120;

/** Chance per second of each bot action. */
const Chance = { gather: 0.03, answer: 0.35, apply: 0.12, invite: 0.012 };

const happens = ({ game }: World, chance: number): boolean => game.random() < chance;

const freePeople = (world: World): Player[] => rivalsOf(world).filter((person) => !joinedTeam(person));

/** Each leader's team is for one copy. */
const leadersOf = stateOf((world: World) =>
  targetsOf(world).flatMap((copyType, index) =>
    leaders.flatMap(({ place, followers }) => {
      const leader = rivalsOf(world)[place + 4 * index];
      return leader ? [{ leader, copyType, followers }] : [];
    }),
  ),
);

function gather(
  { leader, copyType, followers }: ReturnType<typeof leadersOf>[number],
  strength: typeof strengthOf = strengthOf,
): void {
  if (joinedTeam(leader)) return;
  const team = found(leader, copyType);
  // One place stays free for a player.
  const count = Math.min(followers, team.max - 2);
  for (const follower of closestTo(leader, freePeople(leader.world), count, strength)) join(team, follower);
}

/** Creates the initial bot teams, once. */
const settlementOf = stateOf((world: World) => {
  const strength = memoize(strengthOf);
  for (const start of leadersOf(world)) gather(start, strength);
  return {};
});

/** A bot applies to each team only once, and bots invite each player only once. */
const askedBy = stateOf((_: Team) => new Set<Player>());
const strangersOf = stateOf((_: Player) => ({ haveInvited: false }));

function applyTo(team: Team): void {
  const asked = askedBy(team);
  const [applicant] = closestTo(
    team.captain,
    freePeople(team.world).filter((person) => !asked.has(person) && !team.invitations.has(person)),
    1,
  );
  if (!applicant) return;
  asked.add(applicant);
  apply(team, applicant);
}

function answerOne(team: Team): void {
  const invited = [...team.invitations.keys()].find(isRival);
  if (invited) answerInvitation(team, invited, !team.isFull);
  const unready = team.check && team.members.find((member) => isRival(member) && !team.check?.ready.has(member));
  if (unready) answerCheck(team, unready, true);
}

/** Gives away the places of members who stay away, and forgets applicants who have gone. */
function dropAbsent(team: Team): void {
  for (const applicant of team.applicants) if (isAway(applicant, LONGEST_ABSENCE)) team.applicants.delete(applicant);
  if (team.isInside) return;
  for (const member of [...team.members]) if (isAway(member, LONGEST_ABSENCE)) leave(team, member);
}

/** What keeps a full team from its copy, since when, and who has been told. */
const heldUp = stateOf((_: Team): { by?: Code | undefined; since: number; told: readonly Player[] } => ({
  since: 0,
  told: [],
}));

/** Plays a bot captain's turn. */
function lead(team: Team): void {
  dropAbsent(team);
  // The team ends with its last real player.
  if (joinedTeam(team.captain) !== team) return;
  const applicant = [...team.applicants].find(isPresent);
  if (applicant && !team.isFull) admit(team, applicant);
  const isRested = team.world.game.seconds - team.busyAt >= PAUSE * 2 ** team.failedChecks;
  if (team.isFull && team.hasPlayers && isRested && !team.check) setOut(team);
}

/** Starts a ready check, or tells each member once why there is none. */
function setOut(team: Team): void {
  const { seconds } = team.world.game;
  const held = heldUp(team);
  const by = obstacleOf(team);
  if (by !== held.by) set(held, { by, since: seconds, told: [] });
  if (!by) {
    startCheck(team);
  } else if (seconds - held.since >= LONGEST_SILENCE) {
    const unaware = team.members.filter((member) => !held.told.includes(member));
    pushTo(unaware, TeamMsg.readyCheckEnded, { res: { result: by } });
    held.told = [...team.members];
  }
}

function inviteStranger(player: Player): void {
  const team = teamsOf(player.world).find((one) => isRival(one.captain) && !one.isFull && isOpenTo(player, one));
  if (!team) return;
  strangersOf(player).haveInvited = true;
  invite(team, team.captain, player);
}

login.on(({ world }) => void settlementOf(world));

second.on((world) => {
  for (const start of leadersOf(world)) if (happens(world, Chance.gather)) gather(start);
  for (const team of teamsOf(world)) {
    if (happens(world, Chance.answer)) answerOne(team);
    if (isRival(team.captain) && happens(world, Chance.answer)) lead(team);
    const isSearching = team.hasPlayers && !team.isFull && !team.check && !team.isInside;
    const waiting = [...team.applicants].filter(isPresent).length;
    if (isSearching && waiting < MOST_APPLICANTS && happens(world, Chance.apply)) applyTo(team);
  }
  for (const player of world.online) {
    const isAlone = !joinedTeam(player) && mayTeamUp(player) && !strangersOf(player).haveInvited;
    if (isAlone && happens(world, Chance.invite)) inviteStranger(player);
  }
});
