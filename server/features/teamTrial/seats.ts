/** Which player is in which run, and the rewards of a layer. */
import { dailyChallenges } from '#server/features/challenges';
import { tellEnding } from '#server/features/farewells';
import { giveOrMail, sendMail } from '#server/features/mails';
import { dailyCount } from '#server/game/dailyCount';
import { keptState } from '#server/game/keptState';
import { Deed, did } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';
import type { Pair } from '#src/config/rows/Row';
import { gradeOf, REWARDED_HELPS } from '#src/config/teamTrial';
import { type Pt_TrialDropItem, TrialMsg } from '#src/proto';
import { type Layer, Run } from './Run';

export interface Seat {
  readonly run: Run;
  /** Challenges that the entry took; they multiply the rewards. 0 for a helper. */
  readonly times: number;
  /** The client has started this layer since it connected. Until then it would ignore the layer's end. */
  isListening: boolean;
  /** The client has never started a layer in this trial. */
  isFresh: boolean;
}

/** Row of cfg_instance. */
export const COPY = 11;
const TITLE = '异种试炼奖励';

export const challenges = dailyChallenges(COPY);
export const seatsIn = stateOf((_: World) => new Map<Player, Seat>());
export const seatOf = (player: Player): Seat | undefined => seatsIn(player.world).get(player);

const bestTimesOf = keptState('teamTrial.bestTimes', (_: Player) => new Map<number, number>());
/** The challenges that the player's seat has cost. Unlike the seat and its run, they survive a restart. */
const stakeOf = keptState('teamTrial.stake', (_: Player) => ({ times: 0 }));
const helpsToday = dailyCount('teamTrial.helpsToday');

/** A layer that was never cleared gets a time above every limit, since 0 would count as perfect. */
export const bestTimeOf = (player: Player, layer: Layer): number =>
  bestTimesOf(player).get(layer.id) ?? layer.pass_time + 1;

export function seat(player: Player, run: Run, times: number, isFresh = false): void {
  seatsIn(player.world).set(player, { run, times, isListening: false, isFresh });
  stakeOf(player).times = times;
}

/** Gives back the challenges of a run that ended with the server's process. */
export function refundLostRun(player: Player): void {
  const stake = stakeOf(player);
  const { times } = stake;
  if (times === 0 || seatOf(player)) return;
  stake.times = 0;
  challenges.refund(player, times, '服务器维护中断了你的异种试炼');
}

function unseat(player: Player, { run }: Seat): void {
  const seats = seatsIn(player.world);
  seats.delete(player);
  stakeOf(player).times = 0;
  run.leaveFight(player);
  if (![...seats.values()].some((other) => other.run === run)) run.close();
}

/** Takes out a player whose client could not show the trial, and gives the challenges back. */
export function turnBack(player: Player, own: Seat): void {
  unseat(player, own);
  challenges.giveBack(player, own.times);
}

/** A layer that is not cleared brings the lowest grade's reward, and none to a helper. */
function takeReward(player: Player, { run, times }: Seat): readonly Pair[] {
  const { layer, isCleared, useTime } = run;
  if (isCleared) {
    bestTimesOf(player).set(layer.id, Math.min(bestTimeOf(player, layer), useTime));
    // A helper pays nothing.
    did(player, Deed.teamTrial, Math.max(1, times));
  }
  if (times === 0) return isCleared && helpsToday(player).count++ < REWARDED_HELPS ? (layer.help_award ?? []) : [];
  const grade = isCleared ? gradeOf(layer, useTime) : undefined;
  return (layer.layer_award?.at(grade ?? -1) ?? []).map(([id, count]) => [id, count * times]);
}

const dropsOf = (items: readonly Pair[]): Pt_TrialDropItem[] => items.map(([id, num]) => ({ id, num }));

/** Takes the player out of the trial and mails the layer's rewards. */
export function dismiss(player: Player, own: Seat): Pt_TrialDropItem[] {
  unseat(player, own);
  const items = takeReward(player, own);
  const content = [`你已离开${own.run.layer.pass_name}，本考的奖励随信寄上。`];
  if (items.length > 0) sendMail(player, { title: [TITLE], content, items });
  return dropsOf(items);
}

/** Pays a layer that is over and leads the player to the next one, if it was cleared in time. */
export function graduate(player: Player, own: Seat): void {
  const { run, times, isListening } = own;
  const { layer, useTime } = run;
  unseat(player, own);
  const items = takeReward(player, own);
  const isInTime = run.isCleared && useTime <= layer.layer_condition[1];
  const next = isInTime ? player.game.tables.cfg_instanceBossTrials.row(layer.id + 1) : undefined;
  if (next) {
    run.next ??= new Run(player.world, next, run.bots);
    seat(player, run.next, times);
  }
  const text = `${layer.pass_name}的奖励随信寄上。`;
  if (isListening) {
    giveOrMail(player, { items }, TITLE, text);
    player.push(TrialMsg.ON_DROP_PUSH, { drop_item: dropsOf(items), use_time: useTime, next_layer_id: next?.id ?? 0 });
    return;
  }
  if (items.length > 0) sendMail(player, { title: [TITLE], content: [text], items });
  if (!next) tellEnding(player, `你离开后，异种试炼在${layer.pass_name}结束了。${hintAt(items)}`);
}

/** Ends the trial of a player who comes back on a later day. A trial that never began is given back. */
export function expire(player: Player, own: Seat): void {
  if (own.isFresh && own.times > 0) {
    unseat(player, own);
    challenges.refund(player, own.times, '新的一天开始了，昨天的异种试炼没有开始');
    return;
  }
  const items = dismiss(player, own);
  tellEnding(player, `新的一天开始了，昨天的异种试炼在${own.run.layer.pass_name}结束了。${hintAt(items)}`);
}

/** A helper doesn't always get a reward. */
const hintAt = (mailed: readonly unknown[]): string => (mailed.length > 0 ? '奖励请查收邮件。' : '');
