/** Ranking races: target rewards while they run, place rewards once they are over, and a shop. */

import { sumBy } from 'es-toolkit';
import { set } from '#engine';
import { sell } from '#server/features/bag/index';
import { mailDrops, openDrops } from '#server/features/drops';
import { hasLevels } from '#server/features/heroes/Hero';
import { unclaimed } from '#server/features/mails';
import { addToPurchase } from '#server/features/payments/index';
import { placeOrder } from '#server/features/payments/orders';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, deed, did, login, second } from '#server/game/moments';
import { type Player, pushTo } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import type { World } from '#server/game/World';
import { isTargetMet } from '#src/config/raceTargets';
import { type Pt_ranking_activity_info, RaceMsg } from '#src/proto';
import { Board, rankingOf, scoreOn } from './boards';

const DAY = 86_400;
/** Each race begins anew after this time. Its awards for places can be claimed until then. */
const PERIOD = 9 * DAY;
const MAIL_TEXT = '冲榜奖励随信寄上。';

/** The first rounds, in seconds from the server's opening. Together they leave no day without a race. */
const plans = [
  { board: Board.power, begin: 0, end: 3 * DAY },
  { board: Board.level, begin: 0, end: 7 * DAY },
  { board: Board.wins, begin: DAY, end: 9 * DAY },
];

interface Race {
  readonly board: number;
  readonly begin: number;
  readonly end: number;
  /** The places and scores at the end of the race. */
  final?: ReadonlyMap<Player, { readonly place: number; readonly score: number }>;
  /** Whether players have been mailed the targets that they had not claimed by the end. */
  hasPaidTargets?: boolean;
}

interface Progress {
  bought: Set<number>;
  readonly claimed: Set<number>;
  hasPlaceAward: boolean;
}

function currentRound({ game }: World, { board, begin, end }: Race): Race {
  const rounds = Math.max(0, Math.floor((game.seconds - game.openedAt - begin) / PERIOD));
  const offset = game.openedAt + rounds * PERIOD;
  return { board, begin: offset + begin, end: offset + end };
}

const keptRaces = keptState('rankings.rush.races', (world: World) => plans.map((plan) => currentRound(world, plan)));

/** Returns the latest round of each race. */
function racesOf(world: World): readonly Race[] {
  const races = keptRaces(world);
  for (const [index, race] of races.entries()) {
    if (world.game.seconds >= race.end && !race.hasPaidTargets) {
      race.hasPaidTargets = true;
      for (const player of world.players) if (progressOf(player).has(race.board)) mailTargets(player, race);
    }
    if (world.game.seconds < race.begin + PERIOD) continue;
    for (const player of world.players) if (!player.isBot) closeRound(player, race);
    races[index] = currentRound(world, plans[index]!);
  }
  return races;
}

/** Players who were not there during a race have no progress, and get nothing. */
function mailTargets(player: Player, race: Race): void {
  const rows = unclaimedTargets(player, race);
  if (rows.length === 0) return;
  for (const { id } of rows) progressIn(player, race.board).claimed.add(id);
  // A main task asks for a claimed target, and these cannot be claimed any more.
  did(player, Deed.raceTarget);
  mailDrops(
    player,
    rows.flatMap(({ awards }) => awards),
    unclaimed('冲榜目标'),
  );
}

/** Mails the award for a place that was not claimed. Only the claimed targets remain, since they are paid once. */
function closeRound(player: Player, race: Race): void {
  const awards = placeAwards(player, race);
  const progress = progressOf(player).get(race.board);
  if (awards && !progress?.hasPlaceAward) mailDrops(player, awards, unclaimed('冲榜排名'));
  if (progress) set(progress, { bought: new Set(), hasPlaceAward: false });
}

const progressOf = keptState('rankings.rush.progress', (_: Player) => new Map<number, Progress>());

function progressIn(player: Player, board: number): Progress {
  const all = progressOf(player);
  const progress = all.get(board) ?? { bought: new Set(), claimed: new Set(), hasPlaceAward: false };
  all.set(board, progress);
  return progress;
}

const awardsOf = ({ game }: Player, board: number) =>
  [...game.tables.cfg_rankingActivityAwards.rows.values()].filter(({ ranking_id }) => ranking_id === board);

function standingIn(player: Player, race: Race): { readonly place: number; readonly score: number } {
  const isOver = player.game.seconds >= race.end;
  if (!race.final || !isOver) {
    const ranking = rankingOf(player.world, race.board);
    const places = new Map(ranking.map((placed, index) => [placed.player, { place: index + 1, score: placed.score }]));
    if (!isOver) return places.get(player) ?? { place: 0, score: 0 };
    race.final = places;
  }
  return race.final.get(player) ?? { place: 0, score: 0 };
}

/** On the level board, progress is the id of the highest reward row whose level requirement the heroes meet. */
function progressScore(player: Player, board: number, score: number): number {
  if (board !== Board.level) return score;
  const reached = awardsOf(player, board).filter(
    ({ reach_Parameters: [count = 0, level = 0] = [] }) => count > 0 && hasLevels(player, [count, level]),
  );
  return Math.max(0, ...reached.map(({ id }) => id));
}

function infoOf(player: Player, race: Race): Pt_ranking_activity_info {
  const { bought, claimed, hasPlaceAward } = progressIn(player, race.board);
  const { place, score } = standingIn(player, race);
  return {
    current_id: race.board,
    begin_time: race.begin,
    end_time: race.end,
    index_id: [...bought],
    rank_id: place,
    flag: hasPlaceAward,
    finish_list: [...claimed],
    score: progressScore(player, race.board, score),
  };
}

const raceOf = ({ world }: Player, board: number): Race =>
  racesOf(world).find((race) => race.board === board) ?? refuse(Code.badRequest);

const isRunning = ({ game }: World, { begin, end }: Race): boolean => begin <= game.seconds && game.seconds < end;

function checkRunning({ game }: Player, { begin, end }: Race): void {
  if (game.seconds < begin) refuse(Code.notOpen);
  if (game.seconds >= end) refuse(Code.campaignOver);
}

function placeAwards(player: Player, race: Race): readonly number[] | undefined {
  const { place } = standingIn(player, race);
  return awardsOf(player, race.board).find(
    ({ ranking_area }) => ranking_area && ranking_area[0] <= place && place <= ranking_area[1],
  )?.awards;
}

handle(RaceMsg.list, (player) => ({ activity_list: racesOf(player.world).map((race) => infoOf(player, race)) }));

handle(RaceMsg.claimRankReward, (player, { current_id }) => {
  const race = raceOf(player, current_id);
  const progress = progressIn(player, current_id);
  if (player.game.seconds < race.end) refuse(Code.tooEarly);
  if (progress.hasPlaceAward) refuse(Code.alreadyClaimed);
  const awards = placeAwards(player, race) ?? refuse(Code.taskNotDone);
  progress.hasPlaceAward = true;
  openDrops(player, awards, '冲榜排名', MAIL_TEXT);
});

handle(RaceMsg.claimTargetReward, (player, { finish_id }) => {
  const row = player.game.tables.cfg_rankingActivityAwards.row(finish_id);
  if (!row?.reach_Parameters) refuse(Code.badRequest);
  const race = raceOf(player, row.ranking_id);
  checkRunning(player, race);
  const { claimed } = progressIn(player, row.ranking_id);
  if (claimed.has(finish_id)) refuse(Code.alreadyClaimed);
  if (!isTargetMet(row, infoOf(player, race).score)) refuse(Code.taskNotDone);
  claimed.add(finish_id);
  openDrops(player, row.awards, '冲榜目标', MAIL_TEXT);
  did(player, Deed.raceTarget);
});

// ── The shop ──

type Package = readonly [product: number, currency?: number, price?: number];

const packagesOf = (player: Player, board: number): readonly Package[] =>
  (player.game.tables.cfg_ranking.row(board)?.diamond_packages as readonly Package[] | undefined) ?? [];

/** The package that was ordered last, by its product. */
const ordersOf = keptState(
  'rankings.rush.orders',
  (_: Player) => new Map<number, { readonly board: number; readonly index: number }>(),
);

handle(RaceMsg.buy, (player, { current_id, index_id }) => {
  const race = raceOf(player, current_id);
  checkRunning(player, race);
  const { bought } = progressIn(player, current_id);
  if (bought.has(index_id)) refuse(Code.noTriesLeft);
  const [first, currency, price = 0] = packagesOf(player, current_id)[index_id - 1] ?? refuse(Code.badRequest);
  if (currency === undefined) {
    ordersOf(player).set(first, { board: current_id, index: index_id });
    return { order_id: placeOrder(player, first).id };
  }
  sell(player, [first, 1], [[currency, price]]);
  bought.add(index_id);
  return {};
});

/** Each package is sold once. If the player pays for two orders all the same, both are delivered. */
addToPurchase((player, { id }, isPaid) => {
  const isPackage = ([product, currency]: Package): boolean => product === id && currency === undefined;
  if (!racesOf(player.world).some(({ board }) => packagesOf(player, board).some(isPackage))) return undefined;
  const { board, index } = ordersOf(player).get(id) ?? refuse(Code.badRequest);
  const { bought } = progressIn(player, board);
  if (!isPaid && bought.has(index)) refuse(Code.noTriesLeft);
  return { after: () => bought.add(index) };
});

// ── Pushes ──

login.on((player) => player.push(RaceMsg.list, { activity_list: [] }));

/** The races that were running a second ago. */
const runningOf = stateOf((_: World) => ({ boards: undefined as string | undefined }));

second.on((world) => {
  const running = runningOf(world);
  const boards = racesOf(world)
    .filter((race) => isRunning(world, race))
    .map(({ board }) => board)
    .join();
  if (running.boards !== undefined && running.boards !== boards) {
    pushTo(world.online, RaceMsg.changed, { flag: true });
  }
  running.boards = boards;
});

/** The number of targets that the player could claim after the last deed. */
const claimableOf = stateOf((_: Player) => ({ count: 0 }));

deed.on(({ player }) => {
  if (!player.isOnline) return;
  const claimable = claimableOf(player);
  const before = claimable.count;
  claimable.count = sumBy(racesOf(player.world), (race) => claimableTargets(player, race));
  if (claimable.count > before) player.push(RaceMsg.changed, { flag: true });
});

function claimableTargets(player: Player, race: Race): number {
  return isRunning(player.world, race) ? unclaimedTargets(player, race).length : 0;
}

/** Returns the rows of the targets that the player has reached and not claimed. */
function unclaimedTargets(player: Player, race: Race) {
  const { claimed } = progressIn(player, race.board);
  const score = progressScore(player, race.board, scoreOn(race.board, player));
  const targets = awardsOf(player, race.board).filter(({ reach_Parameters }) => reach_Parameters);
  return targets.filter((row) => !claimed.has(row.id) && isTargetMet(row, score));
}
