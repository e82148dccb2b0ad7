import { type DisplayNode, HtmlText, NodeEvent, set } from '#engine';
import type { MainTaskBar } from '#src/Bus/MainView/MainModule';
import type { MainScreen } from '#src/Bus/MainView/MainScreen';
import { type ChildrenOf, childrenOf, type NodeWith } from '#src/ui/children';
import { UEConst } from '#src/ui/effects/UEConst';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { TweenUtil } from '#src/ui/tween/TweenUtil';
import { observer, render, runInAction } from '#src/ui/view/observable';
import { returnMosterName } from './taskTexts';
import { aimOf, type MissionRow, TaskGoal, TaskStatus } from './taskTypes';

type TaskBoxes = ChildrenOf<MainScreen['taskBox']>;

const { UE_TASK_ARROW, UE_TASK_PROMPT1, UE_TASK_PROMPT2, UE_TASK_LIGHT1, UE_TASK_LIGHT2 } = UEConst;
const FOLD_MS = 350;
const WHITE = '#FFFFFF';

/** The box's distance from the bottom edge and the military task's position in it, by which tasks are shown. */
const places = { both: [349, 72], main: [322, 72], military: [309, 0] } as const;
/** The prompt that points at a new main-line task, shown alone or above the military task. */
const prompts = {
  main: { effect: UE_TASK_PROMPT1, y: 14, arrow: -27 },
  both: { effect: UE_TASK_PROMPT2, y: 39, arrow: -7 },
};
const PROMPT_X = 130;
const GOAL_WIDTH = 330;

interface Goal {
  readonly name: string;
  readonly mark: string;
  readonly row: MissionRow;
  readonly progress: number;
}

/** The box at the side of the main screen with the tasks of the main line and of the military rank. */
@observer()
export class MainTaskUIView implements MainTaskBar {
  private cur_task_id = 0;
  /** True until the player has tapped the current task. */
  private isFirst = true;
  /** Whether the box is unfolded. */
  private isTaskOn = true;
  private turning = Promise.resolve();
  private canShow = false;
  private hasTask = false;

  private mainBox!: TaskBoxes['mainTask'];
  private militaryBox!: TaskBoxes['feederTask'];
  private foldButton!: DisplayNode;

  constructor(
    private readonly box: MainScreen['taskBox'],
    /** The tab that unfolds the box. */
    private readonly tab: DisplayNode,
  ) {
    this.onInit();
  }

  onInit(): void {
    this.mainBox = childrenOf(this.box).mainTask;
    this.militaryBox = childrenOf(this.box).feederTask;
    this.foldButton = childrenOf(this.box).task_off;
    this.bindClicks(() => {
      const task = m.military.cache.task;
      if (task) void m.task_m.execTask(task.t_id);
    });
    this.box.visible = false;
    this.militaryBox.visible = false;
  }

  isShow(): boolean {
    return this.mainBox.visible;
  }

  /** Sets whether the main screen allows the box to show. */
  updateShow(canShow: boolean): void {
    this.canShow = canShow;
    this.applyShow();
  }

  updateTaskBox(): void {
    const { task, rank = 0 } = m.military.cache;
    const hasMilitary = task?.status === TaskStatus.ACCEPT && Boolean(m.st.getArmyRankItem(rank));
    const hasMain = Boolean(m.task_m.mainTask);
    const place = hasMain && hasMilitary ? 'both' : hasMain ? 'main' : 'military';
    if (hasMain || hasMilitary) [this.box.bottom, this.militaryBox.y] = places[place];
    this.mainBox.visible = hasMain;
    this.militaryBox.visible = hasMilitary;
    this.hasTask = hasMain || hasMilitary;
    this.applyShow();
    this.showPrompt();
    this.checkCanCreateRole();
  }

  checkCanCreateRole(): void {
    const isWanted = this.mainRow?.target1_type === TaskGoal.CREATE_ROLE;
    childrenOf(this.mainBox).dot.visible = isWanted && m.role_m.canCreateNextRole;
  }

  onMilitaryTaskUpdate(): void {
    const { task, taskProgressNum = 0 } = m.military.cache;
    const row = task && m.st.getMissionData(task.t_id);
    if (!row || !this.militaryBox.visible) return;
    const isDone = task.status >= TaskStatus.COMPLETE || taskProgressNum >= aimOf(row);
    const progress = isDone ? aimOf(row) : taskProgressNum;
    showGoal(this.militaryBox, { name: 'freed_desc', mark: '【军】', row, progress });
    showLight(this.militaryBox, UE_TASK_LIGHT1, isDone, -9);
  }

  @render onRenderMainTask(): void {
    const task = m.task_m.mainTask;
    if (task && task.t_tabid !== this.cur_task_id) {
      this.cur_task_id = task.t_tabid;
      this.isFirst = true;
    }
    this.updateTaskBox();
    const row = this.mainRow;
    if (!task || !row) return;
    // Run it as an action, so that observables read by the guide don't trigger a redraw.
    if (task.status === TaskStatus.ACCEPT && task.isAutoGuide) runInAction(() => void this.clickTask());
    this.showAward(row);
    showGoal(this.mainBox, { name: 'awards_desc', mark: '【主】', row, progress: task.cur_num });
    showLight(this.mainBox, UE_TASK_LIGHT2, task.cur_num >= aimOf(row), -7);
  }

  private readonly clickTask = async (): Promise<void> => {
    if (!m.task_m.mainTask) return;
    this.isFirst = false;
    this.hidePrompt();
    await m.task_m.completeMainTask();
    // The reward of something that was used before the tap may open only now.
    m.ecsCtrl.ifStopped(() => {
      this.isFirst = true;
      this.showPrompt();
    });
  };

  private get mainRow(): MissionRow | undefined {
    const task = m.task_m.mainTask;
    return task ? m.task_m.getOneTaskTabData(task.t_tabid) : undefined;
  }

  private applyShow(): void {
    const isShown = this.canShow && this.hasTask;
    if (isShown) this.onMilitaryTaskUpdate();
    this.box.visible = isShown;
    this.tab.visible = isShown;
  }

  private showAward(row: MissionRow): void {
    const { awardName: name, awardNum: num } = childrenOf(this.mainBox);
    const [award] = m.task_m.formatReward(row);
    name.visible = Boolean(award);
    num.visible = Boolean(award?.num);
    if (!award) return;
    set(name, { text: award.name || '无', color: award.color });
    num.text = `*${award.num}`;
  }

  // ── The prompt for a new task ──

  private showPrompt(): void {
    this.hidePrompt();
    const { box, mainBox, militaryBox } = this;
    if (!mainBox.visible) {
      if (militaryBox.visible) m.ueMgr.show(UE_TASK_PROMPT1, box, { x: PROMPT_X, y: 0 });
      return;
    }
    if (!this.isTaskOn || !this.isFirst || this.mainRow?.prompt !== 1) return;
    const { effect, y, arrow } = prompts[militaryBox.visible ? 'both' : 'main'];
    m.ueMgr.show(UE_TASK_ARROW, box, { x: box.width + 100, y: box.height / 2 + arrow });
    m.ueMgr.show(effect, box, { x: PROMPT_X, y });
  }

  private hidePrompt(): void {
    for (const effect of [UE_TASK_ARROW, UE_TASK_PROMPT1, UE_TASK_PROMPT2]) m.ueMgr.hide(effect, this.box);
  }

  // ── Folding ──

  /** Resolves when the box has come to rest unfolded. */
  async unfold(): Promise<void> {
    await this.turning;
    if (!this.isTaskOn) await this.onTaskOpen(true);
  }

  private onTaskOpen(opens: boolean): Promise<void> {
    this.turning = this.turn(opens);
    return this.turning;
  }

  /** Slides the box and its tab in or out at the screen's edge. Taps are disabled meanwhile. */
  private async turn(opens: boolean): Promise<void> {
    const { box, tab, mainBox, militaryBox, foldButton } = this;
    for (const node of [mainBox, militaryBox, foldButton, tab]) node.offAll(NodeEvent.CLICK);
    m.ueMgr.hide(UE_TASK_ARROW, box);
    this.isTaskOn = opens;
    const [leaving, coming] = opens ? [tab, box] : [box, tab];
    await TweenUtil.to(leaving, { left: -leaving.width }, FOLD_MS);
    await TweenUtil.to(coming, { left: 0 }, FOLD_MS);
    this.bindClicks(() => void m.military.showMilitaryView());
    if (opens) this.showPrompt();
  }

  private bindClicks(onMilitary: () => void): void {
    this.mainBox.on(NodeEvent.CLICK, this, this.clickTask);
    this.militaryBox.on(NodeEvent.CLICK, this, onMilitary);
    this.tab.on(NodeEvent.CLICK, this, this.onTaskOpen, [true]);
    this.foldButton.on(NodeEvent.CLICK, this, this.onTaskOpen, [false]);
  }
}

/** Shows a goal such as "【主】Find the doctor(0/1)". The progress turns green once it is complete. */
function showGoal(box: NodeWith<{ desc_box: DisplayNode }>, { name, mark, row, progress }: Goal): void {
  const parent = childrenOf(box).desc_box;
  const aim = aimOf(row);
  const color = progress >= aim ? '#5cb348' : '#b24444';
  const pieces = [
    `[color:${WHITE}]${mark}${returnMosterName(row.mis_goal ?? '')}([-]`,
    `[color:${color}]${progress}/${aim}[-]`,
    `[color:${WHITE}])[-]`,
  ];
  const options = {
    parent,
    div_name: name,
    txt: row.mis_goal ? pieces.join('\n') : '',
    w: GOAL_WIDTH,
    word_num: GOAL_WIDTH,
    fontsize: 22,
    leading: 9,
  };
  const known = parent.getChildByName(name);
  const line = known instanceof HtmlText ? RichTextUtil.changeContent(known, options) : RichTextUtil.createDiv(options);
  // The plate has room for one line, so a longer one gets smaller.
  line.style.wordWrap = false;
  line.scale(Math.min(1, GOAL_WIDTH / line.contextWidth));
}

function showLight(box: DisplayNode, effect: number, isOn: boolean, shift: number): void {
  m.ueMgr.hide(effect, box);
  if (isOn) m.ueMgr.show(effect, box, { x: box.width / 2 + shift, y: box.height / 2 });
}
