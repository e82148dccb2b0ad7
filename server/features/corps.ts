/** The Corps ranking by main-line progress. Rewards are mailed on three days of each round. */
import { memoize, sortBy } from 'es-toolkit';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import type { World } from '#server/game/World';
import { nextGameDay, openDayOf } from '#src/config/gameDay';
import { WHOLE } from '#src/config/units';
import { CampaignMsg } from '#src/proto';
import { pushCampaign } from './campaigns';
import { mailDrops } from './drops';
import { isContender, isRival, rivalsOf } from './duels/rivals';
import { totalPower } from './heroes/attributes';
import { highestLevel } from './heroes/Hero';
import { clearedStages } from './stageProgress';

const DAY_SECONDS = 86_400;
/** The round's day of each settlement, and its row of cfg_activity. */
const settlements = [
  { day: 2, activity: 5 },
  { day: 5, activity: 6 },
  { day: 8, activity: 7 },
];
/** One day longer than the last settlement, so that players can see its result. Then the next round begins. */
const ROUND_DAYS = 9;
const CAMPAIGN = 7;
/** Column `type` of cfg_rankingAward, and the row of cfg_mail. */
const [CORPS, MAIL] = [1, 147];
const HIGHEST_LEVEL = 100;
/** The share of the main line that the strongest rival has won at the opening, and after the first round. */
const RIVAL_PACE = { first: 0.3, last: 0.9 };

/** The players who have won a stage, leader first. */
type Standings = readonly { readonly player: Player; readonly stages: number }[];

login.on((player) => pushCampaign(player, CAMPAIGN, true));

/** The final standings, by server day. */
const resultsOf = keptState('corps.results', (_: World) => new Map<number, Standings>());

/** The number of server days before the current round. */
function daysBefore({ game }: World): number {
  const passed = openDayOf(game.openedAt * 1000, game.now()) - 1;
  return passed - (passed % ROUND_DAYS);
}

/** In seconds since 1970. */
const endOfDay = ({ game }: World, serverDay: number): number =>
  nextGameDay((game.openedAt + (serverDay - 1) * DAY_SECONDS) * 1000) / 1000;

/** Rivals do not play, so their progress follows from their level and the age of the world. */
function stagesOf(player: Player, seconds: number): number {
  if (!isRival(player)) return clearedStages(player);
  const { st, openedAt } = player.game;
  const age = Math.min(1, (seconds - openedAt) / (ROUND_DAYS * DAY_SECONDS));
  const pace = RIVAL_PACE.first + (RIVAL_PACE.last - RIVAL_PACE.first) * age;
  return Math.floor((st.getMainline_arr().length * pace * highestLevel(player)) / HIGHEST_LEVEL) + 1;
}

/** On a tie, real players rank before bots, and then the stronger team wins. */
function standingsAt(world: World, seconds: number): Standings {
  rivalsOf(world);
  const entries = world.players
    .filter(isContender)
    .map((player) => ({ player, stages: stagesOf(player, seconds) }))
    .filter(({ stages }) => stages > 0);
  const powerOf = memoize(totalPower);
  return sortBy(entries, [
    ({ stages }) => -stages,
    ({ player }) => Number(player.isBot),
    ({ player }) => -powerOf(player),
  ]);
}

const placeIn = (standings: Standings, player: Player): number =>
  standings.findIndex((entry) => entry.player === player) + 1;

/** Returns the share of the other players who rank lower, in ten-thousandths. */
function shareBehind(standings: Standings, player: Player): number {
  const place = placeIn(standings, player);
  return place === 0 ? 0 : (WHOLE * (standings.length - place)) / Math.max(1, standings.length - 1);
}

/** Nobody advances while everybody is away, so a late settlement gives the same result as a punctual one. */
function settleRound(world: World, before: number): void {
  const results = resultsOf(world);
  for (const { day, activity } of settlements) {
    const end = endOfDay(world, before + day);
    if (results.has(before + day) || world.game.seconds < end) continue;
    const standings = standingsAt(world, end);
    results.set(before + day, standings);
    for (const [index, { player }] of standings.entries()) {
      if (!player.isBot) mailAward(player, index + 1, day, activity);
    }
  }
}

/** Older rounds, in which nobody was online, pay nothing. */
function settle(world: World): void {
  const before = daysBefore(world);
  const previous = Math.max(0, before - ROUND_DAYS);
  for (const round of new Set([previous, before])) settleRound(world, round);
  for (const day of resultsOf(world).keys()) if (day < previous) resultsOf(world).delete(day);
}

function mailAward(player: Player, place: number, day: number, activity: number): void {
  const award = [...player.game.tables.cfg_rankingAward.rows.values()].find(
    ({ type, activity_id, rank1: [from, to] = [0, 0] }) =>
      type === CORPS && activity_id === activity && place >= from && place <= to,
  );
  const gift = award?.awards[0]?.[0];
  if (!gift) return;
  mailDrops(player, [gift], { template: MAIL, content: [String(day), String(place)] });
}

second.on(settle);
login.on(({ world }) => settle(world));

handle(CampaignMsg.rankings, (player) => {
  const { world, game } = player;
  settle(world);
  const before = daysBefore(world);
  const current = standingsAt(world, game.seconds);
  return {
    main_num: clearedStages(player),
    campaign_info: settlements.map(({ day }) => {
      const standings = resultsOf(world).get(before + day) ?? current;
      const leader = standings[0]?.player;
      return {
        day,
        time: Math.max(0, endOfDay(world, before + day) - game.seconds),
        role_id: leader?.id ?? 0,
        role_name: leader?.nickname ?? '',
        state: Number(placeIn(standings, player) > 0),
        rank: shareBehind(standings, player),
      };
    }),
  };
});

handle(CampaignMsg.playersBehind, (player) => ({
  rank: shareBehind(standingsAt(player.world, player.game.seconds), player),
}));
