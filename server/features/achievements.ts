/** Achievements: players' lifetime progress, and the rewards for achievement points. */

import { groupBy, once, sumBy } from 'es-toolkit';
import type { Game } from '#server/game/Game';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, deed, did, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { stateOf } from '#server/game/stateOf';
import { AchievementGoal as goal } from '#src/config/achievementGoals';
import { nextGameDay } from '#src/config/gameDay';
import { AchievementMsg, type Pt_achievement } from '#src/proto';
import { amountOf, canPay, giveAssets } from './assets';
import { giveItems } from './bag';
import { openDrops } from './drops';
import { totalPower } from './heroes/attributes';
import { highestLevel } from './heroes/Hero';
import { ownedHeroes } from './heroes/lineUp';
import { militaryRank } from './military/rank';
import { addBoard, Board } from './rankings/boards';
import { clearedStages } from './stageProgress';
import { timesDone } from './tasks/feats';
import { vipOf } from './vip/grades';

type Row = Tables['cfg_achievement'];

/** Currency type of achievement points. */
const POINTS = 6;
const BOT_SHARE_PER_LEVEL = 0.006;

interface Feats {
  /**
   * Ids of claimed steps. The first step of a chain that is not in here is the player's current
   * one.
   */
  readonly claimed: Set<number>;
  /** The points reward that was claimed last. */
  award: number;
  loginDays: number;
  /** End of the game day of the last login. */
  lastDay: number;
  /** Number of claimable steps at the last progress check. */
  told: number;
}

const recordOf = keptState(
  'achievements.record',
  (_: Player): Feats => ({ claimed: new Set(), award: 0, loginDays: 0, lastDay: 0, told: 0 }),
);

/** The achievement chains, each starting with its first step. */
const chainsOf = stateOf((game: Game) =>
  once((): readonly Row[][] => {
    // Rows without a type, or with type 0, belong to no chain.
    const rows = [...game.tables.cfg_achievement.rows.values()].filter(({ type }) => type);
    const starts = new Map<number, number>();
    // A step takes over the start of its predecessor, which must therefore come earlier in the
    // table. With 12 following 11, both map to 11; a row without a predecessor starts its own
    // chain.
    for (const { id, pre_achieve } of rows) starts.set(id, starts.get(Number(pre_achieve)) ?? id);
    return Object.values(groupBy(rows, ({ id }) => starts.get(id)!));
  }),
);

/**
 * Goals that are read from the player's present state. The other goals count deeds.
 */
const counters: Readonly<Record<number, (player: Player, row: Row) => number>> = {
  [goal.heroLevel]: highestLevel,
  [goal.heroes]: (player) => ownedHeroes(player).length,
  [goal.power]: totalPower,
  [goal.militaryRank]: militaryRank,
  [goal.loginDays]: (player) => recordOf(player).loginDays,
  [goal.vip]: vipOf,
  [goal.stage]: (player, { condition_para }) => {
    // Here condition_para is a stage id. The stage at index 4 counts as cleared once five stages
    // are, and an unknown id gives 0.
    const stage = player.game.st.getMainline_arr().findIndex(({ id }) => id === condition_para);
    return stage >= 0 && stage < clearedStages(player) ? 1 : 0;
  },
};

function countOf(player: Player, row: Row): number {
  const { condition = 0 } = row;
  // A condition without a counter is a deed's number, shifted by goal.deeds.
  return counters[condition]?.(player, row) ?? timesDone(player, condition - goal.deeds);
}

/**
 * A stage goal counts 0 or 1, so it is compared with 1 and not with the stage id in
 * condition_para.
 */
const isReached = (player: Player, row: Row): boolean =>
  countOf(player, row) >= (row.condition === goal.stage ? 1 : (row.condition_para ?? 0));

function stepMessage(player: Player, chain: readonly Row[]): Pt_achievement {
  const { claimed } = recordOf(player);
  // A finished chain keeps showing its last step. The flag then says claimed, not claimable.
  const row = chain.find(({ id }) => !claimed.has(id)) ?? chain.at(-1)!;
  return { achieve_id: row.id, num: countOf(player, row), flag: claimed.has(row.id) };
}

/** Pushes progress only when another step has become claimable. */
function pushProgress(player: Player): void {
  const record = recordOf(player);
  const { claimed } = record;
  // Takes the current step of each chain; a chain with nothing left to claim drops out.
  const current = chainsOf(player.game)().flatMap((chain) => chain.find(({ id }) => !claimed.has(id)) ?? []);
  const reached = current.filter((row) => isReached(player, row)).length;
  if (reached > record.told) player.push(AchievementMsg.progressed, { flag: true });
  // Stored even when the number has fallen, so that a later rise is pushed again.
  record.told = reached;
}

// Deeds are the trigger, so progress made in another way is noticed at the next deed.
deed.on(({ player }) => pushProgress(player));

function noteDay(player: Player): void {
  const record = recordOf(player);
  const today = nextGameDay(player.game.now());
  // Both values are the end of a game day, so further logins on the same day add nothing. A new
  // record has 0 here, which makes the first login day 1.
  if (record.lastDay === today) return;
  record.lastDay = today;
  record.loginDays++;
}

login.on(noteDay);

/** Bots claim nothing: they get a share of all points that grows with their level. */
function pointsOf(player: Player): number {
  if (!player.isBot) return amountOf(player, POINTS);
  const all = sumBy(chainsOf(player.game)().flat(), (row) => row.achievement_point ?? 0);
  // At level 50 a bot has 50 × 0.006 = 0.3 of all points.
  return all * BOT_SHARE_PER_LEVEL * highestLevel(player);
}

addBoard(Board.achievements, pointsOf);

const awardOf = ({ game }: Player, id: number) => game.tables.cfg_achievementAwards.row(id);

handle(AchievementMsg.list, (player) => {
  // Staying online into the next day counts as a login on that day.
  noteDay(player);
  const { award } = recordOf(player);
  return {
    achieve_list: chainsOf(player.game)().map((chain) => stepMessage(player, chain)),
    achieve_cur_award_id: award,
    achieve_next_award_id: awardOf(player, award + 1) ? award + 1 : award,
  };
});

handle(AchievementMsg.claimReward, (player, { achieve_id }) => {
  const { claimed } = recordOf(player);
  const chain = chainsOf(player.game)().find((steps) => steps.some(({ id }) => id === achieve_id));
  const row = chain?.find(({ id }) => !claimed.has(id));
  // An unknown id gets the same answer as a finished chain.
  if (!chain || !row) return refuse(Code.alreadyClaimed);
  // Steps are claimed in order: an earlier one is already claimed, a later one not yet due.
  if (row.id !== achieve_id) refuse(claimed.has(achieve_id) ? Code.alreadyClaimed : Code.taskNotDone);
  if (!isReached(player, row)) refuse(Code.taskNotDone);
  claimed.add(row.id);
  openDrops(player, row.award ? [row.award] : [], '成就奖励', '成就奖励随信寄上。');
  giveAssets(player, [[POINTS, row.achievement_point ?? 0]]);
  // The claimed step no longer counts as told. With told at 1 and the next step already reached,
  // the next check finds 1 > 0 and pushes; without this line it would stay silent.
  recordOf(player).told--;
  did(player, Deed.achievement);
  const next = chain.at(-1) === row ? null : stepMessage(player, chain);
  return { achieve_id, next_achieve_item: next };
});

handle(AchievementMsg.claimPointsReward, (player) => {
  const record = recordOf(player);
  // Rewards are claimed one after another, so their ids must run from 1 without gaps. The id in
  // the request is not used.
  const award = awardOf(player, record.award + 1) ?? refuse(Code.alreadyClaimed);
  // The points are checked, not spent: each reward's threshold is a lifetime total.
  if (!canPay(player, [[POINTS, award.point]])) refuse(Code.taskNotDone);
  giveItems(player, award.awards);
  record.award = award.id;
  return { achieve_cur_award_id: award.id, achieve_award_state: awardOf(player, award.id + 1) !== undefined };
});
