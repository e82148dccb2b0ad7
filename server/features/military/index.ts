/** The military rank: it rises with tasks, levels, power and medals, and makes all heroes stronger. */

import { set } from '#engine';
import { addSteps, takeItems } from '#server/features/bag/index';
import { isFunctionOpen } from '#server/features/functions';
import { addAttributes, addSkills, everybodyChanged, totalPower } from '#server/features/heroes/attributes';
import { hasLevels, highestLevel } from '#server/features/heroes/Hero';
import { addLooks, looksChanged } from '#server/features/scene';
import { aimOf, giveAwards } from '#server/features/tasks/awards';
import { reached } from '#server/features/tasks/standing';
import { handle } from '#server/game/handlers';
import { Deed, deed, did, login, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { type Draft, MilitaryMsg, type Pt_TaskItem, TaskMsg } from '#src/proto';
import { careerOf, militaryRank, newTask } from './rank';

const MILITARY = 3;
/** Row of cfg_functionopen. */
const FUNCTION = 381_301;
/**
 * Sent to the client only. The career itself stores no status: it is worked out from `isJoined`
 * and the progress whenever a message is built.
 */
const status = { offered: 1, accepted: 2, complete: 3 };

const rankRow = (player: Player, rank = militaryRank(player)) => player.game.st.getArmyRankItem(rank);

/** Returns the current task. The rank's last task stays current once it is done, so that the client can show that. */
function taskOf(player: Player): Tables['cfg_mission'] | undefined {
  // A rank without tasks, or without a row, leads to a lookup of task 0.
  const { need_mis = [] } = rankRow(player) ?? {};
  return player.game.st.getMissonItem(need_mis[careerOf(player).place] ?? 0);
}

const isReached = (player: Player, task: Tables['cfg_mission']): boolean => reached(player, task) >= aimOf(task);

function taskMessage(player: Player): Draft<Pt_TaskItem> | undefined {
  const task = taskOf(player);
  if (!task) return undefined;
  const { isJoined } = careerOf(player);
  const done = isReached(player, task) ? status.complete : status.accepted;
  return { t_id: task.mis_id, status: isJoined ? done : status.offered, task_type: MILITARY };
}

/**
 * Sends nothing while the progress is still zero.
 */
function pushProgress(player: Player): void {
  const task = taskOf(player);
  const cur_num = task ? reached(player, task) : 0;
  if (task && cur_num > 0) {
    player.push(TaskMsg.progressed, { task_doing: [{ t_id: task.mis_id, pt_cur: [{ type: MILITARY, cur_num }] }] });
  }
}

function pushCareer(player: Player): void {
  player.push(MilitaryMsg.rank, { rank: militaryRank(player), task: taskMessage(player) });
  pushProgress(player);
}

/** Starts the task once the heroes are strong enough, and gives its reward once it is done. */
function goOn(player: Player): void {
  const career = careerOf(player);
  const task = taskOf(player);
  if (!task) return;
  // A task without `need_level` needs only the open function.
  const isReady = isFunctionOpen(player, FUNCTION) && (!task.need_level || hasLevels(player, task.need_level));
  if (!career.isJoined && isReady) {
    career.isJoined = true;
    pushCareer(player);
  }
  // `goOn` runs every second and at each promotion, so `isPaid` is what keeps a reward from being
  // given twice.
  if (!career.isJoined || career.isPaid || !isReached(player, task)) return;
  giveAwards(player, task);
  career.isPaid = true;
  // With two tasks, place 0 moves on to 1 and the new task is tried at once, as it may be
  // fulfilled already. At place 1, 1 + 1 < 2 fails: the place stays and `isPaid` remains true,
  // which is the sign that `promote` looks for.
  if (career.place + 1 < (rankRow(player)?.need_mis?.length ?? 0)) {
    set(career, { ...newTask, place: career.place + 1 });
    goOn(player);
  }
  pushCareer(player);
}

const bonusRow = (player: Player) => player.game.tables.cfg_heroMilitaryrank.rowUpTo(militaryRank(player));
addAttributes((_, player) => bonusRow(player)?.attribute);
addSkills((_, player) => {
  // Takes a pair of skill and level: [5, 2] gives skill 5 at level 2. A missing value flattens to
  // an empty list, so the level is 0 and no skill is added.
  const [cfg_skill_id = 0, lvl = 0] = [bonusRow(player)?.skill_id ?? []].flat().map(Number);
  return lvl ? [{ cfg_skill_id, lvl }] : [];
});
addLooks((player) => ({ military_lv: militaryRank(player) }));

// A rank's cost is paid on leaving it. At rank 3 the steps of ranks 1 and 2 are done, and that of
// rank 3 is still ahead.
addSteps((player) =>
  [...player.game.tables.cfg_heroMilitaryrank.rows.values()].map(({ military_rank, need_item }) => ({
    cost: need_item?.slice(0, 1),
    isDone: military_rank < militaryRank(player),
  })),
);

login.on(pushCareer);

second.on(({ online }) => {
  for (const player of online) goOn(player);
});

// Only shows the progress. The reward follows when `goOn` next runs.
deed.on(({ player, kind }) => {
  const career = careerOf(player);
  const task = taskOf(player);
  if (!task || !career.isJoined || task.target1_type !== kind || career.isPaid) return;
  pushProgress(player);
});

handle(MilitaryMsg.promote, (player) => {
  // The client shows the last task as done at once, and it may not have been paid for yet.
  goOn(player);
  const career = careerOf(player);
  const row = rankRow(player) ?? refuse(Code.badRequest);
  // The highest rank is the one that has no row after it.
  if (!rankRow(player, career.rank + 1)) refuse(Code.highestLevel);
  // Being paid is not enough by itself: the place must also be the last one. A rank without tasks
  // skips this condition.
  const isDone = career.isPaid && career.place + 1 >= (row.need_mis?.length ?? 0);
  if (row.need_mis?.length && !isDone) refuse(Code.taskNotDone);
  // The second number of `need_lv` is the level, so [1, 40] asks for 40; without it, any level
  // will do.
  const [, level = 0] = [row.need_lv ?? []].flat().map(Number);
  if (highestLevel(player) < level) refuse(Code.levelTooLow, level);
  if (totalPower(player) < (row.need_combat ?? 0)) refuse(Code.powerTooLow);
  // Comes after all the other conditions, so that a refused promotion costs nothing.
  takeItems(player, row.need_item?.slice(0, 1) ?? []);
  set(career, { ...newTask, rank: career.rank + 1 });
  // If the new rank's first task cannot start yet, `goOn` returns without a message. The push
  // after it makes sure that the client learns of the new rank.
  goOn(player);
  pushCareer(player);
  everybodyChanged(player);
  looksChanged(player);
  did(player, Deed.promote);
});
