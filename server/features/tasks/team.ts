/** The level of the player's own team, and the tasks that the next level asks for. */

import { addAttributes, everybodyChanged, totalPower } from '#server/features/heroes/attributes';
import { hasLevels } from '#server/features/heroes/Hero';
import { handle } from '#server/game/handlers';
import { keptState } from '#server/game/keptState';
import { deed, second } from '#server/game/moments';
import type { Player } from '#server/game/Player';
import { Code, refuse } from '#server/game/Refusal';
import { type Pt_TeamTaskCur, TaskMsg, TeamLevelMsg } from '#src/proto';
import { aimOf, giveAwards } from './awards';
import { isTaskDone } from './mainLine';
import { reached } from './standing';

/**
 * Marks progress as the team's in messages that the main line also sends, with its own type 1.
 */
const TEAM = 2;

interface TeamTask {
  readonly row: Tables['cfg_mission'];
  /**
   * Stays 0 until the task begins, and is then capped at the goal by `reached`.
   */
  count: number;
  isJoined: boolean;
  isClaimed: boolean;
}

const teamOf = keptState('tasks.team.team', (player: Player) => ({ level: 1, tasks: tasksOf(player, 1) }));

const levelRow = ({ game }: Player, level: number) => game.tables.cfg_team.row(level);

function tasksOf(player: Player, level: number): TeamTask[] {
  // Ids without a mission row are dropped, and a level without a row yields no tasks.
  const rows = levelRow(player, level)?.team_mission.flatMap((id) => player.game.st.getMissonItem(id) ?? []) ?? [];
  return rows.map((row) => ({ row, count: 0, isJoined: false, isClaimed: false }));
}

/**
 * A condition that the row leaves out holds. Total power is worked out last, and only if the row
 * asks for it.
 */
const isFit = (player: Player, { need_combat = 0, need_level, need_mis = [] }: Tables['cfg_mission']): boolean =>
  (!need_level || hasLevels(player, need_level)) &&
  need_mis.every((id) => isTaskDone(player, id)) &&
  (need_combat === 0 || totalPower(player) >= need_combat);

const message = ({ row, count, isJoined, isClaimed }: TeamTask): Pt_TeamTaskCur => ({
  task_id: row.mis_id,
  pt_cur: [{ type: TEAM, cur_num: count }],
  is_join: isJoined,
  get_award: isClaimed,
});

/** A task begins automatically once its conditions hold. Returns the tasks that have just begun. */
function beginTasks(player: Player): TeamTask[] {
  // Conditions are checked only until a task begins, so it stays begun if the player's power drops
  // later.
  const begun = teamOf(player).tasks.filter(({ row, isJoined }) => !isJoined && isFit(player, row));
  for (const task of begun) {
    task.isJoined = true;
    // Earlier progress counts at once: with a goal of 3 and five such deeds done before, the task
    // begins at 3 and can be claimed.
    task.count = reached(player, task.row);
  }
  return begun;
}

/**
 * Tasks begun here are reported in this reply, so the check each second doesn't announce them
 * again.
 */
const state = (player: Player) => {
  beginTasks(player);
  const { level, tasks } = teamOf(player);
  return { team_lv: level, team_cur: tasks.map(message) };
};

addAttributes((_, player) => player.game.tables.cfg_team.rowUpTo(teamOf(player).level)?.team_attribute);

// Conditions such as total power can come to hold without a deed that this code listens for, so
// players online are checked every second.
second.on(({ online }) => {
  for (const player of online) {
    const begun = beginTasks(player);
    if (begun.length > 0) player.push(TeamLevelMsg.progressed, { task_cur: begun.map(message) });
  }
});

deed.on(({ player, kind }) => {
  for (const task of teamOf(player).tasks) {
    const { row, isJoined } = task;
    // Finished tasks are skipped, which also stops further messages about them.
    if (!isJoined || row.target1_type !== kind || task.count >= aimOf(row)) continue;
    task.count = reached(player, row);
    player.push(TaskMsg.progressed, {
      task_doing: [{ t_id: row.mis_id, pt_cur: [{ type: TEAM, cur_num: task.count }] }],
    });
  }
});

handle(TeamLevelMsg.info, state);

handle(TeamLevelMsg.upgrade, (player) => {
  const team = teamOf(player);
  if (!levelRow(player, team.level + 1)) refuse(Code.highestLevel);
  // A claim requires a begun and finished task, so checking the claims covers both. A level
  // without tasks passes at once.
  if (team.tasks.some(({ isClaimed }) => !isClaimed)) refuse(Code.taskNotDone);
  team.level++;
  team.tasks = tasksOf(player, team.level);
  // The heroes' attributes depend on the team level, so they must be refreshed after it has risen.
  everybodyChanged(player);
  return state(player);
});

handle(TeamLevelMsg.claimReward, (player, { task_id }) => {
  // Only the current level's tasks are searched, so a task of an earlier level is refused as
  // unknown.
  const task = teamOf(player).tasks.find(({ row }) => row.mis_id === task_id) ?? refuse(Code.noSuchTask);
  if (task.isClaimed) refuse(Code.alreadyClaimed);
  if (!task.isJoined || task.count < aimOf(task.row)) refuse(Code.taskNotDone);
  giveAwards(player, task.row);
  task.isClaimed = true;
});
