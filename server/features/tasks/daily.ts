/** Daily tasks. They earn activity points, which unlock boxes. */

import { sumBy } from 'es-toolkit';
import { set } from '#engine';
import { giveItems } from '#server/features/bag/index';
import { isFunctionOpen } from '#server/features/functions';
import { mailUnclaimed } from '#server/features/mails';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, deed, did, login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { nextGameDay } from '#src/config/gameDay';
import type { Pair } from '#src/config/rows/Row';
import { DailyTaskMsg, type Draft, type Pt_Daily_Retrieve, type Pt_Daily_Task_Msg, TaskMsg } from '#src/proto';
import { aimOf } from './awards';
import { entries } from './entries';
import { outgrown } from './outgrown';

type Row = Tables['cfg_missionDaily'];

const DAILY = 4;

/**
 * The count covers the whole day and is not lowered by a claim. With an aim of 3, a count of 7 and
 * one claimed run, one more run can be claimed and progress shows 4.
 */
interface Progress {
  count: number;
  claimed: number;
}

interface Day {
  readonly tasks: Map<number, Progress>;
  /**
   * Numbers of the opened boxes, counted from 1.
   */
  boxes: number[];
  /** In milliseconds. */
  until: number;
}

/**
 * The points carry over from day to day, while the rest starts anew.
 */
interface Journal extends Day {
  /** Points for making up missed tasks. They are earned along with activity points. */
  points: number;
  /** The number of runs missed yesterday, by daily task. */
  missed: Map<number, number>;
}

const journalOf = keptState(
  'tasks.daily.journal',
  (_: Player): Journal => ({ tasks: new Map(), boxes: [], until: 0, points: 0, missed: new Map() }),
);

const rowsOf = ({ game }: Player): readonly Row[] => [...game.tables.cfg_missionDaily.rows.values()];
const isUnlocked = (player: Player, { complete1 }: Row): boolean => !complete1 || isFunctionOpen(player, complete1);
const pointsOf = ({ active_award }: Row): number => Number(active_award ?? 0);
/** How often a day the task can be done. */
const runsOf = (row: Row): number => Math.floor((row.award_limit ?? 0) / (pointsOf(row) || 1));

/** Returns how many finished runs of a task still have their reward. */
function unclaimedRuns(player: Player, row: Row, { count, claimed }: Progress): number {
  const mission = player.game.st.getMissonItem(row.mis_id);
  // Only whole runs count. A task whose mission has no row has none.
  return mission ? Math.floor(count / aimOf(mission)) - claimed : 0;
}

/**
 * Activity is worked out from the claimed runs instead of being stored, so it goes back to 0 when
 * the day's tasks are replaced.
 */
const vitalityOn = (player: Player, day: Day): number =>
  sumBy(rowsOf(player), (row) => progressOf(day, row).claimed * pointsOf(row));

/** Claims what is left of a day that is over: first the tasks, since their points open more boxes. */
function claimRest(player: Player, journal: Journal): void {
  const awards = rowsOf(player).flatMap((row): Pair[] => {
    const progress = progressOf(journal, row);
    const runs = unclaimedRuns(player, row, progress);
    // Must happen before the activity is read below. With 10 points claimed and two finished runs
    // of 10 left, activity becomes 30 and a box at 30 is mailed too.
    progress.claimed += runs;
    journal.points += runs * pointsOf(row);
    return runs > 0 ? (row.award ?? []).map(([item, count]) => [item, count * runs]) : [];
  });
  const vitality = vitalityOn(player, journal);
  const boxes = [...player.game.st.getDailyActive().values()].filter(
    (box, index) => box.vitality <= vitality && !journal.boxes.includes(index + 1),
  );
  mailUnclaimed(player, '日常任务', [...awards, ...boxes.flatMap((box) => box.active_award)]);
}

/** Returns today's state. The first call of a day closes the previous day. */
function today(player: Player): Journal {
  const journal = journalOf(player);
  const now = player.game.now();
  if (now < journal.until) return journal;
  const isNew = journal.until === 0;
  // This has to come before the missed runs are counted and the tasks replaced. It marks finished
  // runs as claimed, so they are paid and not also listed as missed.
  if (!isNew) claimRest(player, journal);
  // The stored time is the start of the day after the last visit. For a visit on Monday, any time
  // on Tuesday passes. From Wednesday on, yesterday was a day without a visit and no run of it was
  // done.
  const wasHereYesterday = now < nextGameDay(journal.until);
  const missed = rowsOf(player).flatMap((row): [number, number][] => {
    const done = wasHereYesterday ? progressOf(journal, row).claimed : 0;
    // With two runs a day and one done, one is missed, as long as the row lets that many be made
    // up.
    const count = Math.min(runsOf(row) - done, Number(row.recover_times ?? 0));
    // A new player has missed nothing, and neither has one for whom the task is still locked.
    return !isNew && count > 0 && isUnlocked(player, row) ? [[row.id, count]] : [];
  });
  // Points are not among the replaced fields, so they remain. Missed runs that were not made up
  // lapse here.
  return set(journal, {
    missed: new Map(missed),
    tasks: new Map(),
    boxes: [],
    until: nextGameDay(now),
  });
}

function progressOf({ tasks }: Day, { id }: Row): Progress {
  const progress = tasks.get(id) ?? { count: 0, claimed: 0 };
  // A new entry is stored at once, so that changes callers make to it are kept.
  tasks.set(id, progress);
  return progress;
}

function isRunning({ game }: Player, { condition }: Row): boolean {
  // The start hour is included and the end hour is not: 12 and 14 mean from 12:00 until just
  // before 14:00, by the server's local time. Without a condition the task runs all day.
  const [from = 0, to = 24] = [condition ?? []].flat().map(Number);
  const hour = new Date(game.now()).getHours();
  return from <= hour && hour < to;
}

const missionOf = ({ game }: Player, { mis_id }: Row) => game.st.getMissonItem(mis_id) ?? refuse(Code.noSuchTask);

function taskMessage(player: Player, row: Row): Draft<Pt_Daily_Task_Msg> {
  const progress = progressOf(today(player), row);
  const { count, claimed } = progress;
  const mission = missionOf(player, row);
  const aim = aimOf(mission);
  // The first value of the first parameter is the key to the entries still left and those bought.
  // A task without such a key shows 0 for both.
  const [[copy = 0] = []] = mission.target1_type_parameter ?? [];
  const { left = 0, bought = 0 } = entries.get(copy)?.(player) ?? {};
  return {
    daily_id: row.id,
    is_join: isUnlocked(player, row),
    is_open: isRunning(player, row),
    vitality: claimed * pointsOf(row),
    award_num: unclaimedRuns(player, row, progress),
    may_innum: left,
    buy_num: bought,
    pt_cur: [{ type: DAILY, cur_num: count - claimed * aim }],
  };
}

const vitalityOf = (player: Player): number => vitalityOn(player, today(player));

/** Counts a deed in every unlocked task that needs it, as often as a day allows at most. */
function count(player: Player, kind: number, times = 1): void {
  for (const row of rowsOf(player)) {
    const mission = player.game.st.getMissonItem(row.mis_id);
    if (mission?.target1_type !== kind || !isUnlocked(player, row) || !isRunning(player, row)) continue;
    const progress = progressOf(today(player), row);
    const aim = aimOf(mission);
    // With an aim of 3 and two runs a day, counting stops at 6.
    const most = aim * runsOf(row);
    if (progress.count >= most) continue;
    // The cap also makes an infinite number of times usable, which simply finishes every run.
    progress.count = Math.min(progress.count + times, most);
    const cur_num = progress.count - progress.claimed * aim;
    player.push(TaskMsg.progressed, { task_doing: [{ t_id: row.mis_id, pt_cur: [{ type: DAILY, cur_num }] }] });
  }
}

deed.on(({ player, kind }) => count(player, kind));

/** Counts what needs no deed today. Staying online into the next day counts as a login on that day. */
function noteLogin(player: Player): void {
  count(player, Deed.logIn);
  // Kinds that the player has outgrown are filled up to the day's limit. Repeating this changes
  // nothing, since full tasks are skipped.
  for (const [kind, isOutgrown] of outgrown) if (isOutgrown(player)) count(player, kind, Number.POSITIVE_INFINITY);
}

login.on(noteLogin);
// Closes the day for players who stay online, even if they send no request.
second.on(({ online }) => online.forEach(today));

handle(DailyTaskMsg.list, (player) => {
  // Runs before the reply is built, so that the list already contains the login of a day that
  // began while the player was online.
  noteLogin(player);
  return {
    total_active: vitalityOf(player),
    award_msg: { award_ids: today(player).boxes },
    task_msg: rowsOf(player).map((row) => taskMessage(player, row)),
  };
});

const rowOf = (player: Player, id: number): Row => player.game.st.getDailyTaskData(id) ?? refuse(Code.noSuchTask);

handle(DailyTaskMsg.claimAward, (player, { daily_id }) => {
  const row = rowOf(player, daily_id);
  const journal = today(player);
  const progress = progressOf(journal, row);
  if (unclaimedRuns(player, row, progress) === 0) refuse(Code.taskNotDone);
  // The reward comes before the bookkeeping, so a refusal leaves the run unclaimed.
  giveItems(player, row.award ?? []);
  progress.claimed++;
  // The same run raises both the activity, through the claimed count, and the points for making
  // up.
  journal.points += pointsOf(row);
  did(player, Deed.dailyTask);
  return { total_active: vitalityOf(player), task_msg: taskMessage(player, row) };
});

handle(DailyTaskMsg.claimActivityAward, (player, { award_id }) => {
  // Numbers count from 1. Both 0 and a number past the last box find nothing and are refused.
  const box = [...player.game.st.getDailyActive().values()][award_id - 1] ?? refuse(Code.badRequest);
  const journal = today(player);
  if (journal.boxes.includes(award_id)) refuse(Code.alreadyClaimed);
  if (vitalityOf(player) < box.vitality) refuse(Code.taskNotDone);
  giveItems(player, box.active_award);
  journal.boxes = [...journal.boxes, award_id];
  return { award_msg: { award_ids: journal.boxes } };
});

handle(DailyTaskMsg.missed, (player) => {
  const { points, missed } = today(player);
  const ret_msg = Array.from(missed, ([daily_id, ret_num]): Pt_Daily_Retrieve => ({ daily_id, ret_num }));
  return { total_points: points, ret_msg };
});

handle(DailyTaskMsg.makeUp, (player, { daily_id }) => {
  const { recover_cost = 0, award = [] } = rowOf(player, daily_id);
  const journal = today(player);
  // An entry exists only while runs are left, so a missing one covers both a task not missed and
  // one fully made up.
  const left = journal.missed.get(daily_id) ?? refuse(Code.noTriesLeft);
  if (journal.points < recover_cost) refuse(Code.notEnoughPoints);
  giveItems(player, award);
  // One run is paid for at a time, after its reward was given. It does not touch today's progress,
  // so it brings no activity and opens no box.
  journal.points -= recover_cost;
  // Two missed runs become one, and the last one removes the entry.
  if (left > 1) journal.missed.set(daily_id, left - 1);
  else journal.missed.delete(daily_id);
});
