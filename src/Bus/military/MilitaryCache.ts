import { aimOf, TaskStatus } from '#src/Bus/Task/taskTypes';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Pt_TaskItem, Pt_task_doing } from '#src/proto';
import { needsOf } from './rankNeeds';

type RankTask = Pick<Pt_TaskItem, 't_id' | 'status'>;

/** The server's state of the player's military rank, and the requirements for the next one. */
export class MilitaryCache {
  rank = 1;
  /** The rank's current task. */
  task: RankTask | undefined;
  private progress: Pt_task_doing | undefined;

  get taskProgressNum(): number {
    return this.progress?.pt_cur[0]?.cur_num ?? 0;
  }

  // ── Updates from the server ──

  updateRank(rank: number, task: RankTask | null | undefined): void {
    this.rank = rank;
    this.updateTaskStatus(task);
  }

  updateTaskStatus(task: RankTask | null | undefined): void {
    // Copy the fields, because a decoded message must not be modified.
    this.task = task ? { t_id: task.t_id, status: task.status } : undefined;
    if (this.progress?.t_id !== task?.t_id) this.progress = undefined;
  }

  /** Progress may arrive before the task does, and may be complete before the server reports the task as done. */
  updateTaskProgress(progress: Pt_task_doing): void {
    const { t_id, pt_cur } = progress;
    this.progress = progress;
    const task = this.task ?? { t_id, status: TaskStatus.ACCEPT };
    this.task = task;
    const isReached = pt_cur.length > 0 && this.taskProgressNum >= aimOf(m.st.getMissionData(t_id));
    if (task.t_id === t_id && isReached) task.status = Math.max(task.status, TaskStatus.COMPLETE);
  }

  // ── Tasks of the rank ──

  get taskTotalNum(): number {
    return this.taskIds.length;
  }

  get taskCompleteNum(): number {
    const { task, taskIds } = this;
    if (!task || taskIds.length === 0) return taskIds.length;
    return taskIds.indexOf(task.t_id) + (task.status >= TaskStatus.COMPLETE ? 1 : 0);
  }

  get isTaskComplete(): boolean {
    return !this.task || this.taskCompleteNum >= this.taskTotalNum;
  }

  // ── The next rank ──

  /** Only the next rank can have a red dot. */
  isRankDot(rank = this.rank + 1): boolean {
    const row = m.st.getArmyRankItem(rank - 1);
    if (rank !== this.rank + 1 || !row || !m.st.getArmyRankItem(rank) || !this.isTaskComplete) return false;
    const { level, power, item } = needsOf(row);
    const isStrong = m.role_m.tallestLevel >= level && m.YMain.fightPower >= power;
    return isStrong && (!item || GameUtil.isItemEnough(...item));
  }

  private get taskIds(): readonly number[] {
    return m.st.getArmyRankItem(this.rank)?.need_mis ?? [];
  }
}
