/** The main task line. One task is active at a time, and handing it in starts the next. */

import { set } from '#engine';
import { clearedStages } from '#server/features/stageProgress';
import { handle, listen } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { Deed, deed, did, login } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { TaskMsg } from '#src/proto';
import { aimOf, giveAwards } from './awards';
import { reached, standing } from './standing';

type Row = Tables['cfg_mission'];

const FIRST_TASK = 310001;
const status = { accepted: 2, complete: 3 };
const MAIN = 1;

interface MainTask {
  /** The current task, or 0 once the line has ended. */
  id: number;
  count: number;
  lastDone: number;
  /** Ids follow the order of the tasks, so another version of the pack can give the last task another one. */
  lastName?: string;
}

const taskOf = keptState('tasks.mainLine.task', (_: Player): MainTask => ({ id: FIRST_TASK, count: 0, lastDone: 0 }));

const rowOf = (player: Player): Row | undefined => player.game.st.getMissonItem(taskOf(player).id);

/** Returns the current task, or undefined if its goal is already reached. */
export const heldTask = (player: Player): Row | undefined => (isComplete(player) ? undefined : rowOf(player));

function isComplete(player: Player): boolean {
  const row = rowOf(player);
  return row !== undefined && taskOf(player).count >= aimOf(row);
}

/** Ids ascend along the line, so every task below the current one is done. */
export function isTaskDone(player: Player, id: number): boolean {
  const task = taskOf(player);
  return task.id === 0 || task.id > id || (task.id === id && isComplete(player));
}

/** Returns the current task's row, and refuses any other id. */
function held(player: Player, id: number): Row {
  if (id !== taskOf(player).id) refuse(Code.noSuchTask);
  return rowOf(player) ?? refuse(Code.noSuchTask);
}

function pushProgress(player: Player): void {
  const { id, count } = taskOf(player);
  player.push(TaskMsg.progressed, { task_doing: [{ t_id: id, pt_cur: [{ type: MAIN, cur_num: count }] }] });
}

/** Counts a talk, walk, story or fight of the current task. */
function advance(player: Player): void {
  if (isComplete(player)) return;
  taskOf(player).count++;
  pushProgress(player);
}

/** Such a step belongs to one task alone, so earlier ones do not count. */
const isOwnStep = ({ target1_type }: Row): boolean => target1_type === Deed.talk || target1_type === Deed.battle;

/** Counts what the player has reached so far, and returns whether the progress has changed. */
function catchUp(player: Player): boolean {
  const row = heldTask(player);
  if (!row || isOwnStep(row)) return false;
  const task = taskOf(player);
  const before = task.count;
  task.count = reached(player, row);
  return task.count !== before;
}

/** Records a task as the last one done, and starts the next. Returns its id, or 0 at the end of the line. */
function startAfter(player: Player, { mis_id, mis_name, next_mis: [id = 0] = [] }: Row): number {
  set(taskOf(player), { id, count: 0, lastDone: mis_id, lastName: mis_name });
  return id;
}

/**
 * Finds the player's place again after tasks were added or removed. Whoever has no name saved, or whose last task is
 * gone, goes on after the last stage won.
 */
function findPlace(player: Player): void {
  const { game } = player;
  const task = taskOf(player);
  if (task.lastDone === 0) return;
  const isLast = ({ mis_name }: Row): boolean => mis_name === task.lastName;
  const isWon = (row: Row): boolean => row.target1_type === Deed.stage && aimOf(row) <= clearedStages(player);
  const kept = game.st.getMissonItem(task.lastDone);
  const line = [...game.tables.cfg_mission.rows.values()].filter(({ mis_line }) => mis_line === MAIN);
  const last = kept && isLast(kept) ? kept : (line.find(isLast) ?? line.findLast(isWon));
  if (!last) set(task, { id: FIRST_TASK, count: 0, lastDone: 0 });
  else if (last !== kept || (last.next_mis?.[0] ?? 0) !== task.id) startAfter(player, last);
}

standing.set(Deed.mainTask, (player) => Math.max(0, taskOf(player).lastDone - FIRST_TASK + 1));

/** Returns 0 once the line has ended. */
export const currentTask = (player: Player): number => taskOf(player).id;

/** Skips the tasks up to and including `lastId`, without their rewards. */
export function finishTasksThrough(player: Player, lastId: number): void {
  const task = taskOf(player);
  while (task.id !== 0 && task.id <= lastId) {
    const row = rowOf(player);
    if (!row) break;
    startAfter(player, row);
    did(player, Deed.mainTask);
  }
  catchUp(player);
  pushTask(player);
}

function pushTask(player: Player): void {
  const { id, count, lastDone } = taskOf(player);
  const task = { t_id: id, status: isComplete(player) ? status.complete : status.accepted, task_type: MAIN };
  player.push(TaskMsg.list, { all_rank_tasks: id ? [task] : [], last_complete_task_id: lastDone });
  if (count > 0) pushProgress(player);
}

login.on((player) => {
  findPlace(player);
  catchUp(player);
  pushTask(player);
});

deed.on(({ player, kind }) => {
  const row = rowOf(player);
  if (row?.target1_type === kind && isOwnStep(row)) advance(player);
  else if (catchUp(player)) pushProgress(player);
});

/** Tasks are accepted automatically, so this only resends the progress. */
handle(TaskMsg.accept, (player, { task_id }) => {
  held(player, task_id);
  pushProgress(player);
});

/** The client reports a step that only it can see: a talk, a story or a walk to a place. */
listen(TaskMsg.reportStep, (player, { task_id }) => {
  if (task_id === taskOf(player).id && rowOf(player)?.target1_type === Deed.talk) advance(player);
});

handle(TaskMsg.handIn, (player, { task_id }) => {
  const row = held(player, task_id);
  if (!isComplete(player)) refuse(Code.taskNotDone);
  giveAwards(player, row);
  const next = startAfter(player, row);
  if (catchUp(player)) pushProgress(player);
  did(player, Deed.mainTask);
  return next ? { next_task_id: next } : undefined;
});
