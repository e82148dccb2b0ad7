/*
 * Gathers the task features behind one module, reached as `m.task_m`. It creates the main line,
 * the team tasks, the guide and the talk gate, and connects the first two to the model that
 * receives the server's pushes. Most members only pass on those of the inner objects, which hold
 * the state. The pushes arrive once `initModule` has run, while the team's data is requested
 * separately through `initTeamUpgrade`.
 */
import { MainModule } from '#src/Bus/MainView/MainModule';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { RECONNECTED_EVENT } from '#src/framework/events/playerEvents';
import { CommonUtil } from '#src/framework/util/CommonUtil';
import { GeneCheckAnimUIView } from './GeneCheckAnimUIView';
import { MainLine } from './MainLine';
import { MainTaskUIView } from './MainTaskUIView';
import { TalkGate } from './TalkGate';
import { TaskDialogUIView } from './TaskDialogUIView';
import { GUIDE_KEYS, TaskGuide } from './TaskGuide';
import { TaskModel } from './TaskModel';
import { TeamTasks } from './TeamTasks';
import { TeamTaskUIView } from './TeamTaskUIView';
import { formatReward, showAwardGainView } from './taskAwards';
import { getUnMeetTips, returnMosterName } from './taskTexts';
import type { MainTask, MissionRow } from './taskTypes';

declare global {
  interface Modules {
    task_m: TaskModule;
  }
}

// Runs on import, so the main view's task bar is set as soon as this module is loaded.
MainModule.TaskBar = MainTaskUIView;

/** The player's main-line and team-level tasks, and the guidance to their goals. */
@Injectable(moduleInjector)
export class TaskModule extends Module {
  /**
   * Must equal the key declared in `Modules` above, since other code uses that name on `m`.
   */
  static override readonly _name = 'task_m';

  /**
   * Field order matters here: initializers run from top to bottom, so the talk gate and guide must
   * exist before the line, the line and team before the model, and all of them before the aliases
   * below.
   */
  private readonly talks = new TalkGate();
  private readonly guide = new TaskGuide();
  private readonly line = new MainLine(this.talks, this.guide);
  private readonly team = new TeamTasks();
  private readonly model = new TaskModel(this.line, this.team);

  override start(): void {
    // The tutorial's run-once flags are reset on every page load.
    for (const key of Object.values(GUIDE_KEYS)) CommonUtil.setItem(key, '0');
  }

  override afterStart(): void {
    m.uiMgr.registUI(TaskDialogUIView);
    // Passed without a wrapper, so it must not depend on the object it is called on.
    m.gEventMgr.on(RECONNECTED_EVENT, this.guide.repeatLostReport);
  }

  /**
   * Only subscribes to the list and progress pushes; it requests nothing itself.
   */
  initModule(): void {
    this.model.onReviceTasks();
    this.model.onReviceTaskProgress();
  }

  /**
   * These are arrow properties bound to the model, so the copied reference still works on the
   * model's own fields.
   */
  readonly updateAllTasksList = this.model.updateAllTasksList;
  readonly updateTaskProgress = this.model.updateTaskProgress;

  // ── Rows and texts ──

  readonly getOneTaskTabData = (id: number): MissionRow | undefined => m.st.getMissonItem(id);
  readonly getTaskType = (id: number): number | undefined => this.getOneTaskTabData(id)?.mis_line;
  readonly getTaskName = (id: number): string | undefined => this.getOneTaskTabData(id)?.mis_name;
  readonly returnMosterName = returnMosterName;
  readonly getUnMeetTips = getUnMeetTips;
  readonly formatReward = formatReward;
  readonly showAwardGainView = showAwardGainView;

  // ── The main line ──

  /** Emitted with the id of a task that was handed in. */
  readonly onTaskComplete = this.line.onTaskComplete;
  readonly setMainTask = this.line.setMainTask;
  readonly getMainTaskItem = this.line.getMainTaskItem;
  readonly updateMainTask = this.line.updateMainTask;
  readonly completeMainTask = this.line.completeMainTask;
  readonly taskIsComplete = this.line.taskIsComplete;

  /**
   * A getter, because the current task changes; a field would keep the value from construction.
   */
  get mainTask(): MainTask | null {
    return this.line.mainTask;
  }
  /** Whether the main line has no further task. */
  get isMainTaskEnd(): boolean {
    return this.line.isMainTaskEnd;
  }

  // ── Guides and talks ──

  readonly execTask = this.guide.execTask;
  readonly openDialog = this.guide.openDialog;
  readonly enterMissionBattle = this.guide.enterMissionBattle;
  readonly openStory = this.guide.openStory;
  readonly checkno_npc_talk = this.talks.checkno_npc_talk;

  /** Deprecated: use `m.main_m.openViewById`. */
  async openOther(viewId: ViewId, before?: (() => void) | null): Promise<void> {
    ELog.w('openOther 即将弃用，请使用 main_m.openViewById');
    await m.main_m.openViewById(viewId, before);
  }

  async showGeneCheckUIView(): Promise<void> {
    await m.uiMgr.showAndUpdateUI(GeneCheckAnimUIView, m.role_m.getRoleByIndex(0));
  }

  // ── The team's level ──

  readonly initTeamUpgrade = this.team.initTeamUpgrade;
  /**
   * The team's functions are arrow properties too, so callers may destructure them from
   * `m.task_m`, as the team view does.
   */
  readonly getCurTeamLv = this.team.getCurTeamLv;
  readonly updateTeamLv = this.team.updateTeamLv;
  readonly getOneTeamtaskByRank = this.team.getOneTeamtaskByRank;
  readonly getOneTeamtask_NET = this.team.getOneTeamtask_NET;
  readonly completeTeamTask = this.team.completeTeamTask;
  readonly upgradeTeamLv = this.team.upgradeTeamLv;
  readonly teamTaskIsShowRedDot = this.team.teamTaskIsShowRedDot;

  /**
   * The rows are read on first access, not when the module is constructed.
   */
  get teamLvInfoMap(): ReadonlyMap<string, Tables['cfg_team']> {
    return this.team.levels();
  }
  /** Number of the level's tasks whose reward is claimed, and their total. */
  get lv_prog(): { readonly cur: number; readonly aim: number } {
    return this.team.lv_prog;
  }
  get next_teamName(): string {
    return this.team.next_teamName;
  }
  get teamUpgradeHasDot(): boolean {
    return this.team.teamUpgradeHasDot;
  }

  async showTeamTaskUIView(): Promise<void> {
    // Not awaited: the window may open before the reply, and its render methods draw again when
    // the team's state changes.
    this.initTeamUpgrade();
    await m.uiMgr.showUI(TeamTaskUIView);
  }

  /** Debug helper. With `fill` it shows the tasks of the first level, all unstarted. */
  async testShowTeamTaskUIView(fill?: boolean): Promise<void> {
    // Changes local state only, so the next reply with team data replaces it.
    if (fill) this.team.fillForTest();
    await m.uiMgr.showUI(TeamTaskUIView);
  }
}
