/** The rating list: players earn points by challenging others close to their own place. */
import { range, sortBy } from 'es-toolkit';
import { pay } from '#server/features/assets';
import { dailyUses } from '#server/features/challenges';
import { duel, lookOf, Outcome, outcomeNames } from '#server/features/duels/duel';
import { closestTo, isRival, rivalsOf } from '#server/features/duels/rivals';
import { tellEnding } from '#server/features/farewells';
import { isFunctionOpen } from '#server/features/functions';
import { sendMail } from '#server/features/mails';
import { otherOf } from '#server/features/social/relations';
import { giveTitle } from '#server/features/titles';
import { secondsOf } from '#server/fights/fight';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, did, login, second } from '#server/game/moments';
import { type Player, pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import type { World } from '#server/game/World';
import { nextGameDay } from '#src/config/gameDay';
import { RatingMsg } from '#src/proto';

/** Rows of cfg_instance, cfg_functionopen and cfg_mail. */
const COPY = 19;
const FUNCTION = 380915;
const MAIL = 46;
/** Rows of cfg_general: the points for beating a higher-ranked and a lower-ranked opponent. */
const stakes = { ahead: 99, behind: 100 };
const PRICE = 10;
const MOST_BOUGHT = 5;
const REACH = 2;
/** Number of bots that start with points. */
const RANKED = 45;
const POINTS_APART = 12;
/** Number of unranked opponents offered to an unranked player. */
const NEWCOMERS = 3;

const outcomes = { [Outcome.won]: 1, [Outcome.draw]: 3, [Outcome.lost]: 2 };

/** Seconds that a page needs before and after the replay. */
const AROUND_FIGHT = 15;

/** The last fight, which counts at once, while a page replays it. */
interface Replay {
  readonly page: string | undefined;
  /** In seconds. */
  readonly until: number;
  readonly rival: string;
  readonly outcome: Outcome;
  readonly change: number;
}

const replayOf = keptState('rankings.rating.replay', (_: Player): { running?: Replay | undefined } => ({}));

interface List {
  readonly points: Map<Player, number>;
  /** When the day's awards are due, in milliseconds. */
  paysAt: number;
}

const listOf = keptState('rankings.rating.list', (world: World): List => {
  const points = new Map<Player, number>();
  // The strongest are ahead, though not in perfect order.
  for (const place of range(RANKED)) {
    const rival = rivalsOf(world).at(-1 - place);
    if (rival) points.set(rival, Math.round(POINTS_APART * (RANKED - place + world.game.random())));
  }
  return { points, paysAt: nextGameDay(world.game.now()) };
});

const uses = dailyUses('rankings.rating', ({ game }) => game.tables.cfg_instance.row(COPY)?.challenge_num ?? 0);

const countsOf = (player: Player) => ({
  innum: uses.used(player),
  total_innum: uses.used(player) + uses.left(player),
  buy_num: uses.bought(player),
  can_buy_num: MOST_BOUGHT - uses.bought(player),
});

/** Returns the players with points, best first. */
const ranked = (world: World): Player[] =>
  sortBy(
    [...listOf(world).points].filter(([, points]) => points > 0),
    [([, points]) => -points],
  ).map(([player]) => player);

/** Returns all ranked players and, for an unranked player, other unranked ones of similar strength. */
function rowsFor(player: Player) {
  const { world } = player;
  const { points } = listOf(world);
  const list = ranked(world);
  const rowOf = (other: Player, rank: number) => ({
    rank,
    role_id: other.id,
    self: other === player,
    name: other.nickname,
    hero_id: other.headIcon,
    integral: points.get(other) ?? 0,
  });
  const rows = list.map((other, index) => rowOf(other, index + 1));
  if (list.includes(player)) return rows;
  const newcomers = closestTo(
    player,
    rivalsOf(world).filter((rival) => !list.includes(rival)),
    NEWCOMERS,
  );
  return [...rows, ...[player, ...newcomers].map((other) => rowOf(other, 0))];
}

const LAST = 1000;

handle(RatingMsg.list, (player) => ({ ...countsOf(player), rank_list: rowsFor(player) }));

handle(RatingMsg.buyChallenge, (player) => {
  if (uses.bought(player) >= MOST_BOUGHT) refuse(Code.noTriesLeft);
  pay(player, [[1, PRICE]]);
  uses.buy(player);
  return countsOf(player);
});

handle(RatingMsg.challenge, (player, { def_role_id }) => {
  if (!isFunctionOpen(player, FUNCTION)) refuse(Code.notOpen);
  const rival = otherOf(player, def_role_id);
  const rows = rowsFor(player);
  const placeOf = (wanted: Player) =>
    rows.find(({ role_id }) => role_id === wanted.id)?.rank ?? refuse(Code.badRequest);
  const [own, other] = [placeOf(player) || LAST, placeOf(rival) || LAST];
  if (Math.abs(own - other) > REACH) refuse(Code.badRequest);
  if (uses.left(player) === 0) refuse(Code.noTriesLeft);
  uses.take(player, 1);
  did(player, Deed.rating);
  const { report, outcome } = duel(player, rival, COPY);
  const [first] = player.game.st.generalCfgItem(other > own ? stakes.behind : stakes.ahead)?.value2 ?? [];
  const stake = Number(Array.isArray(first) ? first[0] : first) || 0;
  const { points } = listOf(player.world);
  const before = points.get(player) ?? 0;
  const change = { [Outcome.won]: stake, [Outcome.draw]: 0, [Outcome.lost]: -Math.min(stake, before) }[outcome];
  points.set(player, before + change);
  const until = player.game.seconds + AROUND_FIGHT + secondsOf(report);
  replayOf(player).running = { page: player.client?.page, until, rival: rival.nickname, outcome, change };
  pushTo(player.world.online, RatingMsg.listChanged, {});
  return { role_self: lookOf(player), role_enemy: lookOf(rival), war_command: report, is_win: outcomes[outcome] };
});

/** The page that shows the fight also shows its result. */
login.on((player) => {
  const replay = replayOf(player);
  const { running } = replay;
  if (!running || running.page === player.client?.page) return;
  replay.running = undefined;
  if (player.leftAt >= running.until) return;
  const points = `${running.change < 0 ? '' : '+'}${running.change}`;
  tellEnding(
    player,
    `你离开后，对${running.rival}的积分挑战已经结束：${outcomeNames[running.outcome]}，积分${points}。`,
  );
});

const tellFightsLeft = (player: Player): void =>
  player.push(RatingMsg.redDot, { red_dot: uses.left(player) > 0 ? 1 : 0 });

login.on(tellFightsLeft);

/** When a game day begins, pays the rewards by the places at that moment, and tells of the new fights. */
second.on((world) => {
  const { game } = world;
  const list = listOf(world);
  if (game.now() < list.paysAt) return;
  list.paysAt = nextGameDay(game.now());
  const awards = [...game.tables.cfg_pvpAwards.rows.values()];
  for (const [index, player] of ranked(world).entries()) {
    const place = index + 1;
    const award = awards.find(({ ranking: [first, last] }) => first <= place && place <= last);
    if (!award || isRival(player)) continue;
    sendMail(player, { template: MAIL, content: [String(place)], items: award.awards });
    if (award.title) giveTitle(player, award.title, 1);
  }
  world.online.forEach(tellFightsLeft);
});
