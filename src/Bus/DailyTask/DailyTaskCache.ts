/*
 * Holds the daily tasks, activity points, chests and missed tasks, and answers questions about
 * them for the views and the red dots. The proxy writes server replies through the update methods,
 * and progress and cooldowns also change the stored task objects in place between replies. The
 * queries take a task type and go through `tasksOf`, so before the first reply they act as if
 * there were no tasks. Nothing here redraws a view; the caller has to do that after a change.
 */
import { once, sortBy } from 'es-toolkit';
import { timer } from '#engine';
import type { Pt_Daily_Retrieve, Pt_Daily_Task_Msg, Pt_Vitality_Award } from '#src/proto';

/** Column `classify_id` of cfg_missionDaily. */
export enum EDailyType {
  /**
   * Has to stay 0: the main view relies on it being falsy to mean "keep the current type".
   */
  all,
  normal,
  /** Open at certain hours only. */
  active,
}

/** Task ids that other features refer to. */
export enum EDailyId {
  guildBoss = 340019,
  groupPVP = 340020,
  guildParty = 340021,
}

/** Sort order in the list, from the top. */
enum Rank {
  /**
   * Sorting is ascending, so a lower number is nearer the top. The unnumbered members continue
   * from `claimable`: 2, 3 and 4.
   */
  guided = -1,
  claimable = 1,
  underWay,
  done,
  locked,
}

/** Today's daily task progress as sent by the server. */
export class DailyTaskCache {
  /** Activity points. */
  totalActive = 0;
  /** Undefined until the server's first reply. */
  taskMsg: Pt_Daily_Task_Msg[] | undefined;
  retrievePoints = 0;
  retrieveMsg: readonly Pt_Daily_Retrieve[] = [];
  private claimed: readonly number[] = [];
  /**
   * Reads the table on first use instead of when the cache is constructed, then keeps the same
   * array.
   */
  private readonly boxes = once(() => [...m.st.getDailyActive().values()]);

  /** The reward chests for activity points. */
  get cfgActive(): readonly Tables['cfg_missionDailyactive'][] {
    return this.boxes();
  }

  // ── Server messages ──

  updateTotalActive(points: number): void {
    this.totalActive = points;
  }

  updateTasks(tasks: Pt_Daily_Task_Msg[]): void {
    this.taskMsg = tasks;
  }

  updateTask(task: Pt_Daily_Task_Msg | null): void {
    // Swaps in the task with the same id and keeps the order. A null task or an unknown id changes
    // nothing, and before the first list there is nothing to update.
    this.taskMsg = this.taskMsg?.map((known) => (known.daily_id === task?.daily_id ? task : known));
  }

  /** Updates a mission's progress. Returns whether any task uses that mission. */
  updateTaskPro(missionId: number, count: number): boolean {
    const task = this.taskMsg?.find(({ daily_id }) => m.st.getDailyTaskData(daily_id)?.mis_id === missionId);
    // Only the first progress entry is changed. A task without one still counts as found, so the
    // result is true.
    if (task?.pt_cur[0]) task.pt_cur[0].cur_num = count;
    return task !== undefined;
  }

  updateAwards(boxes: Pt_Vitality_Award | null): void {
    this.claimed = boxes?.award_ids ?? [];
  }

  updateRetrievePoints(points: number): void {
    this.retrievePoints = points;
  }

  updateRetrieveInfo(tasks: readonly Pt_Daily_Retrieve[]): void {
    this.retrieveMsg = tasks;
  }

  // ── Cool-downs ──

  hasCD(type = EDailyType.all): boolean {
    return this.cooling(type).length > 0;
  }

  /** Advances the cooldowns once a second. Returns whether any were running. */
  updateCD(type = EDailyType.all): boolean {
    const tasks = this.cooling(type);
    // Writes to the cached tasks themselves, so list rows holding them see the new time on a
    // refresh. The result tells whether a cooldown ran before this step: the call that brings the
    // last one to 0 still returns true, and the next returns false.
    for (const task of tasks) task.cd_time -= timer.periods;
    return tasks.length > 0;
  }

  // ── Rewards ──

  canGetReward(type = EDailyType.all): boolean {
    return this.tasksOf(type).some(({ daily_id, award_num, pt_cur }) => {
      if (award_num > 0) return true;
      // `updateTaskPro` raises the count without touching `award_num`, so progress is also
      // compared with the mission's first aim. With an aim of 3, a count of 3 is enough and 2 is
      // not. An unknown mission has no aim and never counts.
      const mission = m.st.getMissonItem(m.st.getDailyTaskData(daily_id)?.mis_id ?? 0);
      const [aim] = mission?.progress_detection ?? [];
      return aim !== undefined && pt_cur.length > 0 && pt_cur[0]!.cur_num >= aim;
    });
  }

  canGetActiveReward(): boolean {
    // With 60 points and chests at 20, 50 and 100, of which the first is claimed, the chest at 50
    // makes this true.
    return this.cfgActive.some(({ id, vitality }) => this.totalActive >= vitality && !this.hasGetActiveReward(id));
  }

  hasGetActiveReward(id: number): boolean {
    return this.claimed.includes(id);
  }

  getTaskMsgSorted(type = EDailyType.all): Pt_Daily_Task_Msg[] {
    // Returns a new array, leaving the server's order in the cache alone. Tasks of equal rank are
    // ordered by id, which keeps their places stable between updates.
    return sortBy(this.tasksOf(type), [rankOf, 'daily_id']);
  }

  private tasksOf(type: EDailyType): readonly Pt_Daily_Task_Msg[] {
    const tasks = this.taskMsg ?? [];
    if (type === EDailyType.all) return tasks;
    return tasks.filter(({ daily_id }) => m.st.getDailyTaskData(daily_id)?.classify_id === type);
  }

  private cooling(type: EDailyType): readonly Pt_Daily_Task_Msg[] {
    return this.tasksOf(type).filter(({ cd_time }) => cd_time > 0);
  }
}

/**
 * The order of the tests decides: an unclaimed reward outranks `is_join`, so such a task stays
 * near the top even when it would otherwise be locked. For a joined task with a limit of 20, a
 * vitality of 10 is under way and 20 is done. Without a table row the limit is 0.
 */
function rankOf({ daily_id, award_num, is_join, vitality }: Pt_Daily_Task_Msg): Rank {
  const { guide, award_limit = 0 } = m.st.getDailyTaskData(daily_id) ?? {};
  const mainTask = m.nGuide.Guiding ? m.task_m.mainTask : null;
  if (mainTask && mainTask.t_tabid === guide) return Rank.guided;
  if (award_num > 0) return Rank.claimable;
  if (!is_join) return Rank.locked;
  return vitality < award_limit ? Rank.underWay : Rank.done;
}
