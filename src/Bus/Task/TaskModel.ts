/*
 * Routes the server's task pushes to the feature that owns each task. Two subscriptions, one for
 * the full list and one for progress, look up a task's line in the mission table and call the
 * matching handler in a table keyed by line. The class keeps no task state itself: the main line,
 * the team tasks and the military and daily features do.
 */
import { onPush } from '#src/framework/network/onPush';
import { type Pt_TaskItem, type Pt_task_doing, TaskMsg } from '#src/proto';
import type { MainLine } from './MainLine';
import type { TeamTasks } from './TeamTasks';
import { TaskType } from './taskTypes';

/** The server sends all tasks together; this class dispatches each to its feature. */
export class TaskModel {
  private readonly onTask: Partial<Record<number, (task: Pt_TaskItem) => void>> = {
    [TaskType.Main]: (task) => this.line.take(task),
    [TaskType.Military]: (task) => m.military.updateTaskStatus(task),
  };
  /**
   * Team and daily tasks have a handler only here, so the full list skips them.
   */
  private readonly onProgress: Partial<Record<number, (record: Pt_task_doing, progress: number) => void>> = {
    [TaskType.Main]: (record) => this.line.updateMainTask(record),
    [TaskType.Team]: ({ t_id }, progress) => this.team.setTTaskProgress(t_id, progress),
    [TaskType.Military]: (record) => m.military.updateTaskProgress(record),
    [TaskType.Daily]: ({ t_id }, progress) => m.dailyTask_m.updataDailyTask(t_id, progress),
  };

  constructor(
    private readonly line: MainLine,
    private readonly team: TeamTasks,
  ) {}

  onReviceTasks(): void {
    onPush(TaskMsg.list, ({ all_rank_tasks, last_complete_task_id }) =>
      this.updateAllTasksList(all_rank_tasks, last_complete_task_id),
    );
  }

  onReviceTaskProgress(): void {
    onPush(TaskMsg.progressed, ({ task_doing }) => this.updateTaskProgress(task_doing));
  }

  /** A list without a main-line task leaves the current one unchanged. */
  readonly updateAllTasksList = (tasks: readonly Pt_TaskItem[], lastCompleted: number): void => {
    // Without a table row, the server's own task_type picks the handler.
    for (const task of tasks) this.onTask[m.st.getMissonItem(task.t_id)?.mis_line ?? task.task_type]?.(task);
    this.line.findNext(lastCompleted);
  };

  readonly updateTaskProgress = (records: readonly Pt_task_doing[]): void => {
    for (const record of records) {
      const line = m.st.getMissonItem(record.t_id)?.mis_line;
      // Unlike the list, progress for an id without a row is dropped.
      if (line) this.onProgress[line]?.(record, record.pt_cur[0]?.cur_num ?? 0);
    }
  };
}
