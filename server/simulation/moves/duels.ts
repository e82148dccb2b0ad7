/** Fights against other players. Each move returns whether a fight took place, won or lost. */
import { func } from '#content/features/tasks/ids';
import { seatOf } from '#server/features/groupPvp/match';
import { ArenaMsg, GroupArenaMsg, RatingMsg } from '#src/proto';
import { seconds } from '../seconds';
import { whenOpen } from './Move';

/** Seconds that the search for an opponent takes. */
const SEARCH = 5;
const WON = 1;

export const fightInArena = whenOpen(func.arena, (me) => {
  if (!me.tap(ArenaMsg.REQ_START_PP, { multi_flag: false }, SEARCH)) return false;
  me.watch(me.ask(ArenaMsg.REQ_FIGHT_COMMAND, {})?.war_command);
  const result = me.tap(ArenaMsg.REQ_FIGHT_RESULT, {});
  me.ask(ArenaMsg.REQ_EXIT_ARENA, {});
  if (result) me.noteMatch('arena', result.is_win === WON);
  return result !== undefined;
});

/** Challenges the lowest player on the list. */
export const fightForRating = whenOpen(func.rating, (me) =>
  (me.ask(RatingMsg.list, {})?.rank_list ?? []).toReversed().some(({ role_id }) => {
    const fight = role_id !== me.player.id && me.tap(RatingMsg.challenge, { def_role_id: role_id });
    if (fight) me.watch(fight.war_command);
    return fight;
  }),
);

export const fightInGroup = whenOpen(func.groupPvp, (me) => {
  if (!me.tap(GroupArenaMsg.match, {})) return false;
  const { match } = seatOf(me.player);
  while (match && !match.bout) me.wait(1);
  while (match?.bout) {
    const { seq, has_next, war_command } = match.bout;
    me.wait(seconds.betweenFights + (war_command?.bs?.length ?? 0) / 10);
    if (!has_next) break;
    me.ask(GroupArenaMsg.nextBattle, { seq });
  }
  const result = me.tap(GroupArenaMsg.result, {}, seconds.aroundFight);
  if (result) me.noteMatch('group', result.success === WON);
  return result !== undefined;
});
