/** A match of three against three: the search, the fighting order, and a knock-out of single bouts. */

import { memoize, minBy, range } from 'es-toolkit';
import { duel, lookOf, Outcome } from '#server/features/duels/duel';
import { closestTo, opponentsOf, rivalsOf, strengthOf } from '#server/features/duels/rivals';
import { fightingHeroes, positionOf } from '#server/features/heroes/lineUp';
import { keptState } from '#server/game/keptState';
import { type Player, pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import {
  EGroupPVPStatus,
  GROUP_SIZE,
  groupPVPCopyId,
  groupPVPMatchTotal,
  groupPVPTeamSeqTotal,
  WarResult,
} from '#src/config/groupPvp';
import { type Draft, GroupArenaMsg, type Id, type Sc_10640002, type Sc_10640015 } from '#src/proto';
import { claimableBy, placeOf, standingOf, tierOf } from './season';

/** Seconds until the line-ups are full, and then until the order is asked for. */
const SEARCH_SECONDS = 2;
/** Seconds beyond the order's count-down, in which the order that a client sends at 0 still arrives. */
const ORDER_GRACE = 2;
/** Seconds beyond a bout's timer: for loading the map and for the screen between two bouts. */
const BOUT_GRACE = 30;
/** Bots that complete the own side, and opponents, are drawn from this many of similar strength. */
const candidates = { mates: 8, opponents: 4 };
const points = { won: 60, lost: 20 };
const warResults = {
  [Outcome.won]: WarResult.attackers,
  [Outcome.lost]: WarResult.defenders,
  [Outcome.draw]: WarResult.draw,
};

type Result = Omit<Draft<Sc_10640015>, 'res'>;

interface Side {
  /** In fighting order. */
  members: Player[];
  leader: Player | undefined;
  /** How many members are knocked out. */
  fallen: number;
}

export interface Match {
  /** The side of the players who entered. It attacks; the other side fights without its owners. */
  readonly own: Side;
  readonly enemy: Side;
  readonly leader: Player;
  readonly people: readonly Player[];
  /** The players who have confirmed the order, or have watched the running bout. */
  readonly done: Set<Player>;
  status: EGroupPVPStatus;
  /** The second at which the match moves on without waiting any longer. */
  until: number;
  bout?: Draft<Sc_10640002> & { readonly seq: number };
  isSettled: boolean;
}

/** `match` stays until the player has learnt its result; `result` stays until the next match. */
export const seatOf = keptState(
  'groupPvp.seat',
  (_: Player): { match?: Match | undefined; result?: Result | undefined } => ({}),
);

const seatedIn = (match: Match): Player[] => match.people.filter((player) => seatOf(player).match === match);

const lineUpOf = ({ members, leader }: Side) =>
  members.map((member) => {
    const [hero] = fightingHeroes(member);
    return {
      hero_id: hero?.id ?? 0,
      nickname: member.nickname,
      role_id: member.id,
      class_id: hero?.classId ?? member.headIcon,
      hlv: hero ? positionOf(member, hero).level : 1,
      rank: tierOf(member),
      leader: Number(member === leader),
      server: member.world.info.id,
    };
  });

const lineUpsOf = ({ own, enemy }: Match) => ({ team_self: lineUpOf(own), team_enemy: lineUpOf(enemy) });

function pushStatus(player: Player, { status, until, done }: Match): void {
  const isOrdering = status === EGroupPVPStatus.setSeq;
  player.push(GroupArenaMsg.matchState, {
    status: isOrdering && done.has(player) ? EGroupPVPStatus.wait : status,
    time_left: isOrdering ? Math.max(0, until - ORDER_GRACE - player.game.seconds) : groupPVPMatchTotal,
  });
}

/** Pushes all that the player's screens need of the match. */
function pushMatch(player: Player, match: Match): void {
  pushStatus(player, match);
  if (match.bout) player.push(GroupArenaMsg.battle, match.bout);
  else player.push(GroupArenaMsg.teams, lineUpsOf(match));
}

const boutDeadline = ({ game }: Player): number =>
  game.seconds + (game.tables.cfg_instance.row(groupPVPCopyId)?.duration ?? 0) + BOUT_GRACE;

/** Brings back a player who has logged in again. If nobody else waits, there is time to watch the bout from its start. */
export function resume(player: Player, match: Match): void {
  if (match.bout && isAloneIn(player, match)) match.until = boutDeadline(player);
  pushMatch(player, match);
}

export const isAloneIn = (player: Player, { people }: Match): boolean =>
  people.every((other) => other === player || !other.isOnline);

export function startMatch(leader: Player, members: readonly Player[]): void {
  const match: Match = {
    own: { members: [...members], leader, fallen: 0 },
    enemy: { members: [], leader: undefined, fallen: 0 },
    leader,
    people: members.filter(({ isBot }) => !isBot),
    done: new Set(),
    status: EGroupPVPStatus.match,
    until: leader.game.seconds + SEARCH_SECONDS,
    isSettled: false,
  };
  for (const player of match.people) {
    seatOf(player).match = match;
    seatOf(player).result = undefined;
    pushMatch(player, match);
  }
}

/**
 * Completes the own side with bots, and finds each of its members an opponent. The strongest of all mostly wins the match
 * for its side, and opponents spread further than those for whom they are picked, so each is the weaker of two.
 */
function fillLineUps({ own, enemy, leader }: Match): void {
  const { random } = leader.game;
  const strength = memoize(strengthOf);
  const draw = (like: Player, among: readonly Player[], count: number): Player => {
    const free = among.filter((other) => !own.members.includes(other) && !enemy.members.includes(other));
    const close = closestTo(like, free, count, strength);
    return close[Math.floor(random() * close.length)]!;
  };
  while (own.members.length < GROUP_SIZE) {
    own.members.unshift(draw(leader, rivalsOf(leader.world), candidates.mates));
  }
  for (const member of own.members) {
    const pair = range(2).map(() => draw(member, opponentsOf(member), candidates.opponents));
    enemy.members.push(minBy(pair, strength)!);
  }
  enemy.leader = enemy.members[0];
}

/** The winner stays for the next bout, and a draw knocks both out. */
function fightBout(match: Match): void {
  const { own, enemy, leader } = match;
  const [attacker, defender] = [own.members[own.fallen]!, enemy.members[enemy.fallen]!];
  const { report, outcome } = duel(attacker, defender, groupPVPCopyId);
  if (outcome !== Outcome.won) own.fallen++;
  if (outcome !== Outcome.lost) enemy.fallen++;
  match.status = EGroupPVPStatus.pk;
  match.until = boutDeadline(leader);
  match.done.clear();
  match.bout = {
    ...lineUpsOf(match),
    seq: (match.bout?.seq ?? 0) + 1,
    war_command: report,
    role_self: lookOf(attacker),
    role_enemy: lookOf(defender),
    is_attacker: true,
    war_result: warResults[outcome],
    has_next: own.fallen < GROUP_SIZE && enemy.fallen < GROUP_SIZE,
  };
}

/** Fights whatever bouts are left and gives the points, once. If both sides run out together, the defenders win. */
export function settle(match: Match): void {
  if (match.isSettled) return;
  const { own, enemy, people } = match;
  if (enemy.members.length === 0) fillLineUps(match);
  while (match.bout?.has_next ?? true) fightBout(match);
  match.isSettled = true;
  const isWon = own.fallen < GROUP_SIZE;
  const gain = isWon ? points.won : points.lost;
  for (const member of own.members) {
    const before = claimableBy(member).length;
    standingOf(member).score += gain;
    if (claimableBy(member).length > before) member.push(GroupArenaMsg.rewardWaiting, {});
  }
  for (const player of people) {
    seatOf(player).result = {
      success: Number(isWon),
      rank: tierOf(player),
      rank_id: placeOf(player, player.world),
      rank_score: standingOf(player).score,
      get_score: gain,
      nickname: (isWon ? own : enemy).leader?.nickname ?? '',
    };
  }
}

/** Takes the next step without waiting for anybody. */
export function moveOn(match: Match): void {
  const { seconds } = match.leader.game;
  const seated = seatedIn(match);
  if (match.bout && !match.bout.has_next) {
    settle(match);
    for (const player of seated.filter(({ isOnline }) => isOnline)) {
      const seat = seatOf(player);
      seat.match = undefined;
      player.push(GroupArenaMsg.result, { ...seat.result });
    }
    return;
  }
  if (match.status !== EGroupPVPStatus.match) {
    fightBout(match);
  } else if (match.enemy.members.length === 0) {
    fillLineUps(match);
    match.until = seconds + SEARCH_SECONDS;
  } else {
    match.status = EGroupPVPStatus.setSeq;
    match.until = seconds + groupPVPTeamSeqTotal + ORDER_GRACE;
  }
  for (const player of seated) pushMatch(player, match);
}

/** Moves on when nobody who is online is still awaited. After the last bout each client asks for the result itself. */
export function moveOnIfDone(match: Match): void {
  const isLast = match.bout && !match.bout.has_next;
  if (!isLast && match.people.every((player) => match.done.has(player) || !player.isOnline)) moveOn(match);
}

/** Every member confirms, but only the leader's order counts. */
export function confirmOrder(player: Player, match: Match, ids: readonly Id[]): void {
  const { own } = match;
  if (player === match.leader) {
    if (match.status !== EGroupPVPStatus.setSeq) refuse(Code.expired);
    const order = ids.map((id) => own.members.find((member) => member.id === id) ?? refuse(Code.badRequest));
    if (order.length !== GROUP_SIZE || new Set(order).size !== GROUP_SIZE) refuse(Code.badRequest);
    own.members = order;
  }
  if (match.status !== EGroupPVPStatus.setSeq) return;
  match.done.add(player);
  pushStatus(player, match);
  if (player === match.leader) pushTo(match.people, GroupArenaMsg.teams, lineUpsOf(match));
  moveOnIfDone(match);
}
