/*
 * Holds the team's level and the progress of that level's tasks, and derives from them the claimed
 * count and the red dot. A reply from the server goes through `fill`, which sets the level first
 * and then replaces the task map. Pushes and claimed rewards afterwards change single records in
 * that map. Each record moves from UNACCEPT through ACCEPT and COMPLETE to GET, and only GET
 * counts towards the next level.
 */
import { once } from 'es-toolkit';
import { keepFresh } from '#src/framework/network/keepFresh';
import { onPush } from '#src/framework/network/onPush';
import { ask, askFor, isFine } from '#src/framework/network/replies';
import { type Pt_cur, type Pt_TeamTaskCur, TeamLevelMsg } from '#src/proto';
import { action, observable } from '#src/ui/view/observable';
import { showAwardGainView } from './taskAwards';
import { aimOf, TaskStatus, type TeamTask } from './taskTypes';

const { UNACCEPT, ACCEPT, COMPLETE, GET } = TaskStatus;

/** Row of `cfg_uiview` of the team's tasks. */
const TEAM_VIEW: ViewId = 390105;

/**
 * Only the first entry counts; an empty list means 0.
 */
const progressOf = (progress: readonly Pt_cur[]): number => progress[0]?.cur_num ?? 0;

/** The level of the player's own team, and the tasks that lead to the next one. */
export class TeamTasks {
  /** Whether the first request has been sent. */
  isInitTeamUpgrade = false;
  next_teamName = '';

  /** Undefined before the first reply. */
  @observable accessor curTeamlv: number | undefined;
  /** Progress by task id; undefined before the first reply. */
  @observable accessor teamTaskProgressMap: Map<number, TeamTask> | undefined;
  @observable private accessor _cur_lv_prog = 0;
  @observable private accessor _teamUpgradeHasDot = false;
  /**
   * Not observable itself: it changes together with `curTeamlv` in `setLevel`, and that is what
   * makes views draw again.
   */
  private aim = 0;

  /** Rows by team level. */
  readonly levels = once(() => m.st.table.cfg_team.rows);

  /**
   * The rows are keyed by string, so a number would find nothing.
   */
  readonly getOneTeamtaskByRank = (level: number): Tables['cfg_team'] | undefined => this.levels().get(String(level));
  readonly getOneTeamtask_NET = (id: number): TeamTask | undefined => this.teamTaskProgressMap?.get(id);

  get cur_lv_aim(): number {
    return this.aim;
  }
  get cur_lv_prog(): number {
    return this._cur_lv_prog;
  }
  get lv_prog(): { readonly cur: number; readonly aim: number } {
    return { cur: this._cur_lv_prog, aim: this.aim };
  }
  get teamUpgradeHasDot(): boolean {
    return this._teamUpgradeHasDot;
  }

  get isHighest(): boolean {
    return !this.getOneTeamtaskByRank((this.curTeamlv ?? 0) + 1);
  }

  readonly getCurTeamLv = (): number => {
    // Until the first reply, callers get level 1, which also sets the aim and the next name.
    if (!this.curTeamlv) this.updateTeamLv(1);
    return this.curTeamlv!;
  };

  /** Fetches the tasks now and after every reconnect. Later calls do nothing. */
  readonly initTeamUpgrade = (): void => {
    if (this.isInitTeamUpgrade) return;
    // Set before the request starts, so a second call cannot start another one while the first is
    // under way.
    this.isInitTeamUpgrade = true;
    keepFresh(this.fetch, this);
  };

  readonly upgradeTeamLv = async (): Promise<void> => {
    const reply = await askFor(TeamLevelMsg.upgrade, { id: 0 });
    // Without a reply, level and tasks stay as they were.
    if (reply) this.fill(reply.team_lv, reply.team_cur);
  };

  /** Claims a task's reward. */
  readonly completeTeamTask = async (id: number): Promise<void> => {
    ELog.d(`完成任务，领取奖励：${id}`);
    // The task turns to GET only after the server accepts the claim, so a refused one can be tried
    // again.
    if (!isFine(await ask(TeamLevelMsg.claimReward, { task_id: id }))) return;
    void showAwardGainView(id);
    this.setTTtaskStatus(id, GET);
  };

  readonly teamTaskIsShowRedDot = (): boolean => {
    if (this.teamTaskProgressMap) return this.hasDot();
    // The dot is false for now; when the reply arrives, `fill` works it out and updates the
    // button.
    this.initTeamUpgrade();
    return false;
  };

  readonly updateTeamLv = (level: number): void => this.setLevel(level);

  @action private setLevel(level: number): void {
    this.aim = this.getOneTeamtaskByRank(level)?.team_mission?.length ?? 0;
    // At the highest level there is no next row, so the last known name stays.
    this.next_teamName = this.getOneTeamtaskByRank(level + 1)?.team_name ?? this.next_teamName;
    this.curTeamlv = level;
  }

  /** Replaces the progress of the level's tasks with the server's list. */
  @action initTeamTaskProgressMap(tasks: readonly Pt_TeamTaskCur[]): void {
    this.teamTaskProgressMap = new Map(tasks.map((task) => [task.task_id, recordOf(task)]));
    this.updateLvProg();
    // Starts only once the map exists, because changes to ids outside the map are ignored. `once`
    // keeps later fetches from subscribing again.
    this.listenTeamTaskAccept();
  }

  @action updateLvProg(): void {
    const tasks = this.getOneTeamtaskByRank(this.curTeamlv ?? 0)?.team_mission ?? [];
    // With tasks [320001, 320002] and only the first one claimed, this gives 1.
    this._cur_lv_prog = tasks.filter((id) => this.getOneTeamtask_NET(id)?.status === GET).length;
    this.updateTeamTaskViewRedDots();
  }

  @action setTTaskProgress(id: number, progress: number): void {
    const task = this.getOneTeamtask_NET(id);
    if (!task) return;
    task.cur_num = progress;
    // Reaching the goal makes the reward claimable, which alone can switch the dot on.
    if (progress >= task.aim_num) this.setTTtaskStatus(id, COMPLETE);
    this.updateTeamTaskViewRedDots();
  }

  @action setTTtaskStatus(id: number, status: TaskStatus): void {
    const task = this.getOneTeamtask_NET(id);
    if (!task || task.status === status) return;
    task.status = status;
    // Other statuses do not affect the count, since only GET is counted.
    if (status === GET) this.updateLvProg();
  }

  private async fetch(): Promise<void> {
    const { team_lv, team_cur } = await ask(TeamLevelMsg.info, { id: 1 });
    this.fill(team_lv, team_cur);
  }

  @action private fill(level: number, tasks: readonly Pt_TeamTaskCur[]): void {
    // The level must come first: the count that follows looks up the task ids of the current
    // level.
    this.setLevel(level);
    this.initTeamTaskProgressMap(tasks);
  }

  /** Fills in the tasks of the first level, all unstarted. */
  fillForTest(): void {
    const tasks = this.getOneTeamtaskByRank(1)?.team_mission ?? [];
    this.fill(
      1,
      tasks.map((task_id) => ({ task_id, pt_cur: [], is_join: false, get_award: false })),
    );
  }

  private updateTeamTaskViewRedDots(): void {
    const hasDot = this.hasDot();
    // The main view's button is touched only when the dot really changes.
    if (hasDot === this._teamUpgradeHasDot) return;
    this._teamUpgradeHasDot = hasDot;
    const button = m.st.getUIViewItem(TEAM_VIEW)?.btnId;
    if (button) m.main_m.updateBtnById(button);
  }

  /** Returns whether a reward can be claimed or the next level is available. */
  private hasDot(): boolean {
    // At 2 of 2 with a further level the upgrade is available. A level without tasks is ready at
    // once, but the highest level never is.
    const isReady = this._cur_lv_prog === this.aim && !this.isHighest;
    return isReady || [...(this.teamTaskProgressMap?.values() ?? [])].some(({ status }) => status === COMPLETE);
  }

  private readonly listenTeamTaskAccept = once(() =>
    onPush(TeamLevelMsg.progressed, ({ task_cur }) => {
      for (const { task_id, is_join, pt_cur } of task_cur) {
        if (!is_join) continue;
        // ACCEPT must come before the progress. In the reverse order, a task that has just reached
        // its goal would fall back from COMPLETE to ACCEPT.
        this.setTTtaskStatus(task_id, ACCEPT);
        this.setTTaskProgress(task_id, progressOf(pt_cur));
      }
    }),
  );
}

/**
 * A claimed task shows its full goal whatever progress was sent. A joined one with 1 of 1 starts
 * as COMPLETE, and one not joined stays UNACCEPT even if its progress meets the goal.
 */
function recordOf({ task_id, pt_cur, is_join, get_award }: Pt_TeamTaskCur): TeamTask {
  const aim = aimOf(m.st.getMissonItem(task_id));
  const progress = progressOf(pt_cur);
  const joined = progress >= aim ? COMPLETE : ACCEPT;
  return {
    t_id: task_id,
    cur_num: get_award ? aim : progress,
    status: get_award ? GET : is_join ? joined : UNACCEPT,
    aim_num: aim,
  };
}
