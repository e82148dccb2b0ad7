/*
 * Plays simulated fights on the content read from `public` and compares what a fight costs in
 * challenges with what it counts for. `start` makes the player and, if wanted, patches his
 * requests so that the same moves ask for several challenges at once. The first test plays each
 * mode once with and once without that patch, and the second follows a patched player in the arena
 * until his first win.
 */
import { expect, test } from 'vitest';
import { runCommand } from '#server/features/gm/commands';
import { develop } from '#server/features/gm/developed';
import { Board } from '#server/features/rankings/boards';
import { entries } from '#server/features/tasks/entries';
import { timesDone } from '#server/features/tasks/feats';
import { readContent } from '#server/game/content';
import { Career, DAY } from '#server/simulation/Career';
import { beatNeutralBoss } from '#server/simulation/moves/bosses';
import { climbTower, runDungeon } from '#server/simulation/moves/copies';
import { fightInArena } from '#server/simulation/moves/duels';
import { takeTrial } from '#server/simulation/moves/expeditions';
import type { Move } from '#server/simulation/moves/Move';
import type { SimulatedPlayer } from '#server/simulation/SimulatedPlayer';
import { Deed } from '#src/config/deeds';
import { gmOrderOf } from '#src/config/gmLine';
import { ArenaMsg, RaceMsg, TrialMsg } from '#src/proto';

/** By row of cfg_instance. */
const modes = new Map<number, readonly [Move, deed: number]>([
  [1, [climbTower, Deed.tower]],
  [10, [beatNeutralBoss, Deed.neutralBoss]],
  [11, [takeTrial, Deed.teamTrial]],
  [13, [runDungeon, Deed.expDungeon]],
  [101, [fightInArena, Deed.arena]],
]);
/** The fields that ask for a fight which costs several challenges. */
const several = { is_open_vip_challage: true, multi_flag: true, in_num: 2 };

/** Returns a developed player with everything that fights for several challenges take, who asks for them if he may. */
function start(isMultiple: boolean): SimulatedPlayer {
  const { me } = new Career(readContent('public'), 1);
  develop(me.player);
  // Both are needed: `mostAtOnce` allows 1 without a running card, and with one the number depends
  // on the VIP grade.
  for (const command of ['add_vip_exp 1000000', 'add_card 2']) runCommand(me.player, gmOrderOf(command));
  if (isMultiple) {
    const ask = me.ask.bind(me);
    // `several` is spread last, so it overrides the fields that a move sends itself.
    me.ask = (id, body) => ask(id, { ...body, ...several });
    // Has to follow the patch, which fills the empty body.
    me.ask(TrialMsg.setMultiple, {});
  }
  return me;
}

test('a fight that costs several challenges counts as many times for tasks', () => {
  const play = (copy: number, isMultiple: boolean) => {
    const me = start(isMultiple);
    const { player } = me;
    const [move, deed] = modes.get(copy)!;
    const left = () => entries.get(copy)?.(player).left ?? 0;
    const before = left();
    expect(move(me), `mode ${copy}`).toBe(true);
    // This is a total, not a difference, so the comparison below needs a new player for each call.
    return { paid: before - left(), counted: timesDone(player, deed) };
  };
  const copies = new Career(readContent('public'), 1).me
    .rows('cfg_viplv')
    .at(-1)!
    .vip_challenge!.map(([copy]) => copy!);
  // Both sides are sorted as text (1, 10, 101, 11, 13). A copy in the table without a move here
  // fails at this point.
  expect(copies.sort()).toEqual([...modes.keys()].sort());
  const wrong = copies.flatMap((copy) => {
    const [one, many] = [play(copy, false), play(copy, true)];
    // If one challenge counts 1, five must count 5. Without the first condition, an ignored
    // request (1 paid, 1 counted) would pass.
    const isRight = many.paid > one.paid && many.counted === one.counted * (many.paid / one.paid);
    return isRight ? [] : { copy, one, many };
  });
  expect(wrong).toEqual([]);
});

test('an arena fight that costs five challenges counts as five on the boards, so that nobody falls behind by it', () => {
  const me = start(true);
  const wins = () => me.ask(RaceMsg.ranking, { id: Board.wins })!.score;
  // A lost fight leaves the score at 0, so he tries once a day, for 30 days at most.
  for (let day = 0; wins() === 0 && day < 30; day++) {
    me.stayAway(DAY);
    expect(fightInArena(me)).toBe(true);
  }
  const { race_time, race_vic_time } = me.ask(ArenaMsg.REQ_MAIN_DATA, {})!.race_data!;
  // Losses add to `race_time` as well: two lost fights and a won one make 15, so only the
  // remainder is fixed.
  expect([wins(), race_vic_time, race_time % 5]).toEqual([5, 5, 0]);
});
