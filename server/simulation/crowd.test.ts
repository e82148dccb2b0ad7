/*
 * Lets 200 newcomers come one after another into a single game and collects what each of them
 * lacks. A newcomer sends applications to suggested friends, teams and a guild, waits, and then
 * checks which of them led to something. Everyone hangs up before the next one comes, so later
 * players depend on what earlier ones left behind: full teams, full guilds and long friend lists.
 * The clock's start and the random numbers are fixed, so a failure can be repeated.
 */
import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import { func } from '#content/features/tasks/ids';
import { openings } from '#content/features/tasks/mainTasks';
import { guildOf } from '#server/features/guild/Guild';
import { finishTasksThrough } from '#server/features/tasks/mainLine';
import { joinedTeam } from '#server/features/teams/index';
import { readContent } from '#server/game/content';
import { Game } from '#server/game/Game';
import { FriendMsg, SceneMsg, TeamMsg } from '#src/proto';
import { seeded } from './Career';
import { joinGuild } from './moves/social';
import { SimulatedPlayer } from './SimulatedPlayer';

const pack = readContent('public');
const MONDAY = new Date(2026, 0, 5, 9).getTime();
const CITY = 401001;
const ACCEPT = 1;
/** Seconds that a newcomer waits for an answer. */
const PATIENCE = 15;

/** Returns what a newcomer looks for in vain. */
function lookAround(me: SimulatedPlayer): string[] {
  const missing: string[] = [];
  finishTasksThrough(me.player, openings.get(func.teams)!.taskId);
  me.ask(SceneMsg.enter, { map_id: CITY });
  for (const { role_id } of me.ask(FriendMsg.suggestions, {})!.search_info_list) me.ask(FriendMsg.apply, { role_id });
  // One of them may be full by the time its captain answers.
  for (const { base_info } of me.ask(TeamMsg.list, {})!.teams.slice(0, 3))
    me.ask(TeamMsg.apply, { t_id: base_info.t_id });
  joinGuild(me);
  me.wait(PATIENCE);
  const [host] = me.ask(FriendMsg.applications, {})!.apply_info_list;
  // An empty list of applications and a refused answer both count as no welcome.
  if (!host || !me.ask(FriendMsg.answer, { flag: ACCEPT, role_id: host.role_id })) missing.push('a welcome');
  if (me.ask(FriendMsg.list, {})!.friend_list_info.length < 5) missing.push('friends');
  if (!guildOf(me.player)) missing.push('a guild');
  if (!joinedTeam(me.player)) missing.push('a team');
  return missing;
}

test('whoever comes as the 200th finds friends, a guild and a team like the first', () => {
  const lines: string[] = [];
  const log = (...words: unknown[]) => void lines.push(words.join(' '));
  const game = new Game({ ...pack, log, now: () => MONDAY, random: seeded(1) });
  // An empty array vanishes in flatMap, so only the places that lack something remain.
  const lonely = range(1, 201).flatMap((place) => {
    // Places 1 to 7 get 2 to 8, and place 8 gets 1 again.
    const me = new SimulatedPlayer(game, 1 + (place % 8), `新人${place}`, `account${place}`);
    const missing = lookAround(me);
    me.hangUp();
    return missing.length > 0 ? `${place} lacks ${missing}` : [];
  });
  expect(lonely).toEqual([]);
  // A single line in the game's log fails the test too, even if nobody lacks anything.
  expect(lines).toEqual([]);
});
