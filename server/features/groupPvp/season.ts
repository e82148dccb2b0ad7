/** The seasons of group PvP: points, tiers and boards. All worlds share one season. */
import { sortBy } from 'es-toolkit';
import { rivalsOf } from '#server/features/duels/rivals';
import { mailUnclaimed, sendMail } from '#server/features/mails';
import type { Game } from '#server/game/Game';
import { keptState } from '#server/game/keptState';
import type { Player } from '#server/game/Player';
import type { World } from '#server/game/World';
import { SeasonBoard } from '#src/config/groupPvp';
import type { Pt_groupPVP_rank } from '#src/proto';

const START_HOUR = 5;
const BOARD_SIZE = 100;
const BEST_BOT_SCORE = 4200;
/** Rows of cfg_mail. */
const mails = { [SeasonBoard.local]: 47, [SeasonBoard.cross]: 48 };

interface Standing {
  score: number;
  /** Rows of cfg_groupRankingAward. */
  readonly claimed: number[];
  /** The points that a bot gathers over the season, and how many of them it has. */
  climb?: { readonly goal: number; done: number };
}

interface Season {
  /** In seconds. */
  readonly begin: number;
  readonly end: number;
  readonly standings: Map<Player, Standing>;
  /** The cross-server board at the end of the season before. */
  readonly lastBoard: readonly Pt_groupPVP_rank[];
  hasBots: boolean;
}

const runningOf = keptState('groupPvp.season', (_: Game): { season?: Season } => ({}));

/** Returns the calendar month around `now`, from 05:00 on its first day, in seconds. */
function monthAround(now: number): { begin: number; end: number } {
  const date = new Date(now);
  const first = (months: number) => new Date(date.getFullYear(), date.getMonth() + months, 1, START_HOUR).getTime();
  const offset = first(0) > now ? -1 : 0;
  return { begin: first(offset) / 1000, end: first(offset + 1) / 1000 };
}

/** Returns the running season. One that is over is paid out first. */
export function seasonOf(game: Game): Season {
  const running = runningOf(game);
  const { season } = running;
  if (season && game.seconds < season.end) return season;
  const lastBoard = season ? boardOf(game, season) : [];
  running.season = { ...monthAround(game.now()), standings: new Map(), lastBoard, hasBots: false };
  if (season) payOut(game, season);
  return running.season;
}

export function standingOf(player: Player, { standings } = seasonOf(player.game)): Standing {
  const standing = standings.get(player) ?? { score: 0, claimed: [] };
  standings.set(player, standing);
  return standing;
}

/** Returns the row of cfg_groupPVP that the player's points reach. */
export function tierOf(player: Player, season = seasonOf(player.game)): number {
  const { score } = standingOf(player, season);
  const tiers = [...player.game.tables.cfg_groupPVP.rows.values()];
  return tiers.findLast(({ ranking: [lowest] }) => lowest <= score)?.id ?? 1;
}

/** Lets every third bot of each world climb over the season, so that there is somebody to overtake. */
function enrolBots(game: Game, season: Season): void {
  season.hasBots = true;
  for (const world of game.worlds.values()) {
    const bots = rivalsOf(world).filter((_, index) => index % 3 === 0);
    for (const [index, bot] of bots.entries()) {
      const goal = Math.ceil(BEST_BOT_SCORE * ((index + game.random()) / bots.length) ** 2);
      standingOf(bot, season).climb = { goal, done: 0 };
    }
  }
}

function moveBots(game: Game, season: Season): void {
  if (!season.hasBots) enrolBots(game, season);
  const passed = Math.min(1, (game.seconds - season.begin) / (season.end - season.begin));
  for (const standing of season.standings.values()) {
    const { climb } = standing;
    if (!climb) continue;
    const reached = Math.floor(climb.goal * passed);
    standing.score += reached - climb.done;
    climb.done = reached;
  }
}

/** Returns the players with points, best first, of one world or of all. */
function rankingOf(game: Game, season: Season, world?: World): Player[] {
  moveBots(game, season);
  const ranked = [...season.standings].filter(([player, { score }]) => score > 0 && (!world || player.world === world));
  return sortBy(ranked, [([, { score }]) => -score]).map(([player]) => player);
}

/** Counts from 1, and returns 0 for a player without points. */
export const placeOf = (player: Player, world?: World): number =>
  rankingOf(player.game, seasonOf(player.game), world).indexOf(player) + 1;

export const boardOf = (game: Game, season: Season, world?: World): Pt_groupPVP_rank[] =>
  rankingOf(game, season, world)
    .slice(0, BOARD_SIZE)
    .map((player, index) => ({
      role_rank_id: index + 1,
      hero_id: player.headIcon,
      nickname: player.nickname,
      role_rank: tierOf(player, season),
      role_rank_score: standingOf(player, season).score,
      role_id: player.id,
      server_id: player.world.info.id,
    }));

/** Returns the point rewards that the player has reached and not claimed. */
export function claimableBy(player: Player, season = seasonOf(player.game)) {
  const { score, claimed } = standingOf(player, season);
  const rows = [...player.game.tables.cfg_groupRankingAward.rows.values()];
  return rows.filter(({ id, integration }) => integration <= score && !claimed.includes(id));
}

function payOut(game: Game, season: Season): void {
  const rows = [...game.tables.cfg_groupSeasonAward.rows.values()];
  const pay = (board: SeasonBoard, world?: World): void => {
    for (const [index, player] of rankingOf(game, season, world).entries()) {
      const place = index + 1;
      const row = rows.find(({ type, ranking: [first, last] }) => type === board && first <= place && place <= last);
      if (row && !player.isBot) sendMail(player, { template: mails[board], content: [`${place}`], items: row.awards });
    }
  };
  for (const world of game.worlds.values()) pay(SeasonBoard.local, world);
  pay(SeasonBoard.cross);
  for (const player of season.standings.keys()) {
    if (player.isBot) continue;
    const awards = claimableBy(player, season).flatMap((row) => row.awards);
    mailUnclaimed(player, '巅峰对决积分', awards);
  }
}
