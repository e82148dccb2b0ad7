import { Signal } from '#engine';
import { ask, isFine } from '#src/framework/network/replies';
import { type Pt_TaskItem, type Pt_task_doing, TaskMsg } from '#src/proto';
import { action, observable } from '#src/ui/view/observable';
import type { TalkGate } from './TalkGate';
import type { TaskGuide } from './TaskGuide';
import { aimOf, type MainTask, TaskStatus } from './taskTypes';

const FIRST_TASK = 310001;
const { UNACCEPT, ACCEPT, COMPLETE } = TaskStatus;
const Moment = { accept: 1, handIn: 2 };

/** The main line: one task is under way, the next comes when it is handed in. */
export class MainLine {
  /** Emitted with the id of a task that was handed in, while it is still the current one. */
  readonly onTaskComplete = new Signal<[taskId: number]>();
  isMainTaskEnd = false;

  @observable private accessor _mainTask: MainTask | null = null;

  constructor(
    private readonly talks: TalkGate,
    private readonly guide: TaskGuide,
  ) {}

  get mainTask(): MainTask | null {
    return this._mainTask;
  }
  @action private set(task: MainTask | null): void {
    this._mainTask = task;
  }
  readonly setMainTask = (task: MainTask | null): void => this.set(task);

  /** Builds a task record. For the current task's id it returns the existing record, which only progress changes. */
  readonly getMainTaskItem = (id: number, status: TaskStatus, progress = 0): MainTask | null => {
    const row = m.st.getMissonItem(id);
    if (!row) {
      ELog.e(`任务数据不存在:${id}`);
      return null;
    }
    if (this._mainTask?.t_tabid === id) return this._mainTask;
    if (!row.progress_detection) ELog.e(`任务进度检测参数为空:${id}`);
    return {
      t_tabid: id,
      t_type: row.mis_line,
      cur_num: progress,
      target_num: aimOf(row),
      status,
      isAutoAccept: row.receive_type === 1,
      isAutoGet: Boolean(row.auto_complete),
      isAutoGuide: Boolean(row.guide_auto),
    };
  };

  /** Sets the current task from the server's record. */
  take({ t_id, status }: Pt_TaskItem): void {
    this.set(this.getMainTaskItem(t_id, status));
  }

  /**
   * Moves on to the task after `lastCompleted`, if the player holds no task or one that the server has since finished.
   */
  findNext(lastCompleted: number): void {
    if (this._mainTask && this._mainTask.t_tabid > lastCompleted) return;
    const row = lastCompleted ? m.st.getMissonItem(lastCompleted) : undefined;
    if (lastCompleted && !row) ELog.e(`【任务系统】没有这个任务id:${lastCompleted}`);
    const next = lastCompleted ? row?.next_mis?.[0] : FIRST_TASK;
    this.isMainTaskEnd = !next;
    this.set(next ? this.getMainTaskItem(next, UNACCEPT) : null);
    if (this.mainTask?.isAutoAccept) void this.completeMainTask();
  }

  readonly updateMainTask = (record: Pt_task_doing): void => {
    const task = this.advance(record);
    if (task?.status === COMPLETE && task.isAutoGet) void this.completeMainTask();
  };

  @action private advance({ t_id, pt_cur }: Pt_task_doing): MainTask | null {
    const progress = pt_cur[0]?.cur_num ?? 0;
    const known = this.getMainTaskItem(t_id, ACCEPT, progress);
    if (!known) return null;
    this._mainTask = known;
    const task = this._mainTask;
    task.cur_num = progress;
    task.status = progress >= task.target_num ? COMPLETE : ACCEPT;
    return task;
  }

  /** Handles a tap on the task: accepts it, goes to its goal or hands it in. */
  readonly completeMainTask = async (): Promise<void> => {
    const task = this._mainTask;
    if (task?.status === UNACCEPT) await this.accept(task.t_tabid);
    else if (task?.status === ACCEPT) await this.go(task.t_tabid);
    else if (task?.status === COMPLETE) await this.handIn(task.t_tabid);
  };

  /** Task ids ascend along the main line. */
  readonly taskIsComplete = (id: number): boolean => {
    if (!id) return false;
    const task = this._mainTask;
    if (!task || this.isMainTaskEnd || task.t_tabid > id) return true;
    return task.t_tabid === id && task.status >= COMPLETE;
  };

  /** The server also pushes progress, which is what marks the task as accepted. */
  private async accept(id: number): Promise<void> {
    await ask(TaskMsg.accept, { task_id: id });
    await this.talks.checkno_npc_talk(1, id, Moment.accept);
  }

  private async go(id: number): Promise<void> {
    ELog.d('前往····');
    if (await this.talks.checkno_npc_talk(1, id, Moment.accept)) await this.guide.execTask(id);
  }

  private async handIn(id: number): Promise<void> {
    const reply = await ask(TaskMsg.handIn, { task_id: id });
    if (!isFine(reply)) {
      ELog.e(m.st.errorCodeTips(reply.res.result));
      return;
    }
    await this.talks.checkno_npc_talk(1, id, Moment.handIn);
    this.onTaskComplete.dispatch(id);
    this.goOn(reply.next_task_id);
  }

  private goOn(next: number): void {
    // The player may have handed in later tasks during the talk.
    if (next && (this._mainTask ? this._mainTask.t_tabid > next : this.isMainTaskEnd)) return;
    if (next && !m.st.getMissonItem(next)) {
      ELog.e(`配置表没有这个任务:${next}`);
      return;
    }
    if (next) void this.talks.checkno_npc_talk(1, next, Moment.accept);
    else this.isMainTaskEnd = true;
    this.set(next ? this.getMainTaskItem(next, ACCEPT) : null);
  }
}
