/** The arena's seasons: scores, tiers and places. */
import { sortBy } from 'es-toolkit';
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
/** Chance per second that a bot wins a fight. */
const ZEAL = 0.02;
const STRONGEST_SCORE = 6200;

interface Entry {
  score: number;
  fights: number;
  wins: number;
  /** The score at the end of the season before. */
  lastScore?: number;
}

interface LastSeason {
  readonly board: readonly Pt_rank_item[];
  /** In seconds. */
  readonly endedAt: number;
}

class Season {
  private readonly entries = new Map<Player, Entry>();

  constructor(
    private readonly world: World,
    /** In milliseconds. */
    readonly from: number,
    readonly last: LastSeason,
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
    const ranked = [...this.entries].filter(([, { score }]) => score > 0);
    return sortBy(ranked, [([, { score }]) => -score]).map(([player]) => player);
  }

  /** Returns the place, counted from 1, or 0 without a score. */
  placeOf(player: Player): number {
    return this.ranking.indexOf(player) + 1;
  }

  get board(): Pt_rank_item[] {
    return this.ranking.slice(0, BOARD_SIZE).map((player, index) => {
      const { score } = this.entryOf(player);
      const role_rank = tierOf(this.world, score)?.id ?? 1;
      const who = { role_id: player.id, nickname: player.nickname, hero_id: player.headIcon };
      return { ...who, role_rank_id: index + 1, role_rank, role_rank_score: score };
    });
  }

  /** Records a fight and returns the score gained. */
  note(player: Player, rival: Player, outcome: Outcome, times = 1): number {
    const entry = this.entryOf(player);
    const ahead = Math.max(0, this.entryOf(rival).score - entry.score);
    const bonus = outcome === Outcome.won ? Math.min(lead.most, Math.round(ahead * lead.share)) : 0;
    const gained = times * (gains[outcome] + bonus);
    if (outcome === Outcome.won) {
      winsOf(player).count++;
      entry.wins++;
    }
    entry.score += gained;
    entry.fights++;
    return gained;
  }
}

keptClass('Season', Season);

/** Counts each player's wins in all seasons. */
export const winsOf = keptState('arena.wins', (player: Player) => ({
  count: seasonOf(player.world).entryOf(player).wins,
}));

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
  if (season && now < season.until) return season;
  const next = new Season(world, periodStart(now, DAWN, MONDAY), season ? end(world, season) : foretime(world, now));
  // Players start the new season with the reset score of their last tier.
  for (const player of season?.ranking ?? []) {
    const lastScore = season!.entryOf(player).score;
    set(next.entryOf(player), { score: tierOf(world, lastScore)?.reset ?? 0, lastScore });
  }
  if (!season) enrol(world, next);
  running.season = next;
  return next;
}

/** Gives the bots scores, as if they had fought before the first player arrived. */
function enrol(world: World, season: Season): void {
  const { random } = world.game;
  const rivals = rivalsOf(world);
  for (const [index, rival] of rivals.entries()) {
    const fights = 10 + Math.floor(40 * random());
    const wins = Math.floor(fights * (0.3 + 0.4 * random()));
    const score = Math.ceil((STRONGEST_SCORE * (index + random())) / rivals.length);
    set(season.entryOf(rival), { score, fights, wins });
  }
}

/** Makes up a season from before the server opened, so that last season's board is not empty. */
function foretime(world: World, now: number): LastSeason {
  const from = periodStart(now, DAWN, MONDAY);
  const season = new Season(world, daysLater(from, -WEEK), { board: [], endedAt: 0 });
  enrol(world, season);
  return { board: season.board, endedAt: from / 1000 };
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

second.on((world) => {
  const { random } = world.game;
  if (!runningOf(world).season) return;
  const season = seasonOf(world);
  if (random() >= ZEAL) return;
  const rivals = rivalsOf(world);
  const pick = () => rivals[Math.floor(random() * rivals.length)];
  const [one, other] = [pick(), pick()];
  if (one && other && one !== other) season.note(one, other, Outcome.won);
});
