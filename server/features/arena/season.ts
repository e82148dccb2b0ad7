/** The arena's seasons: scores, tiers and places. */
import { clamp, sortBy } from 'es-toolkit';
import { set } from '#engine';
import { Outcome } from '#server/features/duels/duel';
import { isRival, rivalsOf } from '#server/features/duels/rivals';
import { sendMail } from '#server/features/mails';
import { keptClass, keptState } from '#server/game/keptState';
import { second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { daysLater, periodStart } from '#server/game/periods';
import type { World } from '#server/game/World';
import type { Pt_rank_item } from '#src/proto';

const [DAWN, MONDAY] = [5, 1];
const WEEK = 7;
const HONOUR = 3;
/** Row of cfg_mail. */
const SEASON_MAIL = 45;
/** Number of places sent to the client. */
const BOARD_SIZE = 50;

const gains = { [Outcome.won]: 60, [Outcome.draw]: 25, [Outcome.lost]: 10 };
/** Beating an opponent who is ahead also earns a share of that lead, up to a cap. */
const lead = { share: 0.05, most: 40 };
/** With this score the best bot ends a season. */
const BEST_BOT_SCORE = 6200;
/** What a fight brings on average. */
const POINTS_PER_FIGHT = 40;
/** How long the bots have fought when the first player arrives, in milliseconds. */
const HEAD_START = 6 * 3_600_000;
/** The bots move on after each such share of a season, which is about a minute. */
const STRIDE = 1e-4;

interface Tally {
  score: number;
  fights: number;
  wins: number;
}

interface Entry extends Tally {
  /** The score at the end of the season before. */
  lastScore?: number;
  /** What a bot gains over a whole season. */
  goal?: Readonly<Tally>;
}

interface LastSeason {
  readonly board: readonly Pt_rank_item[];
  /** In seconds. */
  readonly endedAt: number;
}

export class Season {
  private readonly entries = new Map<Player, Entry>();
  /** Which share of their goals the bots have reached. */
  climbed = 0;

  constructor(
    private readonly world: World,
    /** In milliseconds. */
    readonly from: number,
    readonly last: LastSeason,
    /** When the bots began, in milliseconds. */
    readonly botsFrom = from,
  ) {}

  get until(): number {
    return daysLater(this.from, WEEK);
  }

  entryOf(player: Player): Entry {
    const entry = this.entries.get(player) ?? { score: 0, fights: 0, wins: 0 };
    this.entries.set(player, entry);
    return entry;
  }

  /** Returns the score that the daily reward depends on. A season's first morning still pays for the one before. */
  dailyScoreOf(player: Player): number {
    const { score, lastScore = score } = this.entryOf(player);
    return this.world.game.now() < daysLater(this.from, 1) ? lastScore : score;
  }

  /** The players with a score, best first. */
  get ranking(): Player[] {
    return this.rankedBy(({ score }) => score);
  }

  private rankedBy(scoreOf: (entry: Entry) => number): Player[] {
    const ranked = [...this.entries].filter(([, entry]) => scoreOf(entry) > 0);
    return sortBy(ranked, [([, entry]) => -scoreOf(entry)]).map(([player]) => player);
  }

  /** Returns the place, counted from 1, or 0 without a score. */
  placeOf(player: Player): number {
    return this.ranking.indexOf(player) + 1;
  }

  get board(): Pt_rank_item[] {
    return this.ranking
      .slice(0, BOARD_SIZE)
      .map((player, index) => this.rowOf(player, index + 1, this.entryOf(player).score));
  }

  /** Returns the player's row in the season before, also if the board has none for him. */
  lastRowOf(player: Player): Pt_rank_item | undefined {
    const place = this.rankedBy(({ lastScore = 0 }) => lastScore).indexOf(player) + 1;
    return place > 0 ? this.rowOf(player, place, this.entryOf(player).lastScore!) : undefined;
  }

  private rowOf(player: Player, place: number, score: number): Pt_rank_item {
    return {
      role_id: player.id,
      nickname: player.nickname,
      hero_id: player.headIcon,
      role_rank_id: place,
      role_rank: tierOf(this.world, score)?.id ?? 1,
      role_rank_score: score,
    };
  }

  /** Gives each bot a goal. Few of them fight as much as a player who uses every challenge. */
  enrolBots(): void {
    const { random } = this.world.game;
    const rivals = rivalsOf(this.world);
    for (const [index, rival] of rivals.entries()) {
      const entry = this.entryOf(rival);
      const best = Math.ceil(BEST_BOT_SCORE * ((index + random()) / rivals.length) ** 2);
      const score = Math.max(0, best - entry.score);
      const fights = Math.ceil(score / POINTS_PER_FIGHT);
      entry.goal = { score, fights, wins: Math.round(fights * (0.4 + 0.2 * random())) };
    }
  }

  /** Brings the bots to where they are at this time, however long the server has had players since. */
  moveBots(time: number): void {
    const before = this.climbed;
    const share = clamp((time - this.botsFrom) / (this.until - this.from), 0, 1);
    if (share === before || (share < 1 && share - before < STRIDE)) return;
    this.climbed = share;
    for (const [bot, entry] of this.entries) {
      const { goal } = entry;
      if (!goal) continue;
      const gained = (whole: number): number => Math.floor(whole * share) - Math.floor(whole * before);
      const wins = gained(goal.wins);
      winsOf(bot).count += wins;
      entry.wins += wins;
      entry.fights += gained(goal.fights);
      entry.score += gained(goal.score);
    }
  }

  /** Records a fight, as often as it has cost a challenge, and returns the score gained. */
  note(player: Player, rival: Player, outcome: Outcome, times = 1): number {
    const entry = this.entryOf(player);
    const ahead = Math.max(0, this.entryOf(rival).score - entry.score);
    const bonus = outcome === Outcome.won ? Math.min(lead.most, Math.round(ahead * lead.share)) : 0;
    const gained = times * (gains[outcome] + bonus);
    if (outcome === Outcome.won) {
      winsOf(player).count += times;
      entry.wins += times;
    }
    entry.score += gained;
    entry.fights += times;
    return gained;
  }
}

keptClass('Season', Season);

/** Counts each player's wins in all seasons. */
const winsOf = keptState('arena.wins', (player: Player) => ({
  count: runningOf(player.world).season?.entryOf(player).wins ?? 0,
}));

export function allWins(player: Player): number {
  // The bots may have won since.
  seasonOf(player.world);
  return winsOf(player).count;
}

const tiersOf = ({ game }: World): Tables['cfg_arenamatching'][] => [...game.tables.cfg_arenamatching.rows.values()];

export function tierOf(world: World, score: number): Tables['cfg_arenamatching'] | undefined {
  const tiers = tiersOf(world);
  return tiers.findLast(({ ranking: [lowest] }) => lowest <= score) ?? tiers[0];
}

const runningOf = keptState('arena.running', (_: World): { season?: Season } => ({}));

export function seasonOf(world: World): Season {
  const running = runningOf(world);
  const now = world.game.now();
  const { season } = running;
  if (season && now < season.until) {
    season.moveBots(now);
    return season;
  }
  season?.moveBots(season.until);
  const from = periodStart(now, DAWN, MONDAY);
  const next = season
    ? new Season(world, from, end(world, season))
    : new Season(world, from, foretime(world, from), now - HEAD_START);
  // Players start the new season with the reset score of their last tier.
  for (const player of season?.ranking ?? []) {
    const lastScore = season!.entryOf(player).score;
    set(next.entryOf(player), { score: tierOf(world, lastScore)?.reset ?? 0, lastScore });
  }
  running.season = next;
  next.enrolBots();
  next.moveBots(now);
  return next;
}

/** Makes up a season from before the server opened, so that last season's board is not empty. */
function foretime(world: World, until: number): LastSeason {
  const season = new Season(world, daysLater(until, -WEEK), { board: [], endedAt: 0 });
  season.enrolBots();
  for (const rival of rivalsOf(world)) {
    const entry = season.entryOf(rival);
    set(entry, entry.goal!);
  }
  return { board: season.board, endedAt: until / 1000 };
}

function end({ game }: World, season: Season): LastSeason {
  const awards = [...game.tables.cfg_arenarewards.rows.values()];
  for (const [index, player] of season.ranking.entries()) {
    const place = index + 1;
    const award = awards.find(({ ranking: [first, last] }) => first <= place && place <= last)?.award;
    if (award && !isRival(player)) {
      sendMail(player, { template: SEASON_MAIL, content: [String(place)], items: [[HONOUR, award]] });
    }
  }
  return { board: season.board, endedAt: season.until / 1000 };
}

// A season pays on time, also while nobody looks at the arena.
second.on((world) => {
  if (runningOf(world).season) seasonOf(world);
});
