import { type DisplayNode, NodeEvent, NodePointerEvent } from '#engine';
import { GUIDE_KEYS } from '#src/Bus/Task/TaskGuide';
import type { GuideStep } from '#src/config/guideStep';
import { Inject, Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { CommonUtil } from '#src/framework/util/CommonUtil';
import { UILoadStateType } from '#src/ui/manager/ViewLoader';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import type { UIBaseComp } from '#src/ui/view/UIBaseComp';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import { GuideActions, type GuideCommand } from './GuideActions';
import { GuideUIView } from './GuideUIView';
import { type GuideTask, placeOf, taskOf } from './guideSteps';
import { loginTour } from './loginTour';
import { NodeLocator } from './NodeLocator';
import { StepRecorder } from './StepRecorder';
import { endOfFrame, onceNeedless, pause, until } from './waiting';

declare global {
  interface Modules {
    nGuide: NewerGuide;
  }
}

/** Emit this on the node that a step is waiting for to end the step. */
export const SKIP_GUIDE_EVENT = 'onSkipGuide';
const TASK_INDEX_KEY = 'GuideTaskIndex';
const LOAD_CHECK_MS = 500;
const LOOK_AGAIN_MS = 200;
/** How long the server may take to fill a list, or to count what the player has done. */
const REPLY_MS = 2000;

/** A screen that finds its own nodes instead of using the locator. */
interface LocatesNodes {
  locateNode(path: string): DisplayNode | null | undefined;
  /** Unfolds what hides the node. */
  reveal(path: string): Promise<void>;
}

/** Leads new players from one control to the next. */
@Injectable(moduleInjector)
export class NewerGuide extends Module {
  static override readonly _name = 'nGuide';

  @Inject(NodeLocator) readonly locator: NodeLocator | undefined;
  /** The target of the current step, or of the last step that had one. */
  targetNode: DisplayNode | undefined;

  private readonly commands = new Map<string, GuideCommand>();
  private readonly findTimeout = 4000;
  private readonly recorder = new StepRecorder();
  private isGuiding = false;
  /** The node that the current step waits for a tap on. */
  private clickNode: DisplayNode | undefined;
  /** Aborting ends the run at once, whatever it is waiting for. */
  private run = new AbortController();
  private running: Promise<void> = Promise.resolve();
  private runningIds = '';
  /** Returns whether the player has reached the next step's screen without completing this step. */
  private hasGoneOn = (): boolean => false;
  private nextStep: GuideStep | undefined;
  /** The main task that the player had when the run began. */
  private taskId = 0;
  private lastOrder = 0;

  override start(): void {
    ELog.d('start');
  }

  override stop(): void {
    console.log('Stop');
  }

  override afterStart(): void {
    m.uiMgr.registUI(GuideUIView);
    for (const [name, command] of Object.entries(GuideActions)) this.commands.set(name, command);
  }

  /** True from the start of a run until its first guide ends. */
  get Guiding(): boolean {
    return this.isGuiding;
  }

  get isSkipped(): boolean {
    return this.run.signal.aborted;
  }

  readonly getTaskById = taskOf;

  // ── Runs ──

  /**
   * `guideId` is recorded as the last finished guide, for the city or the field. Requesting the running guide again
   * does not restart it.
   */
  async runTasksByIds(ids: readonly number[] | null | undefined, isMain = true, guideId = 0): Promise<void> {
    if (!ids) return;
    const key = ids.join();
    if (this.isGuiding && key === this.runningIds) {
      await this.running;
      return;
    }
    this.isGuiding = true;
    this.runningIds = key;
    m.uiMgr.hideUI('ChatView');
    const tasks = ids.flatMap((id) => taskOf(id) ?? []);
    await this.runTasks(tasks, 0, isMain, guideId);
  }

  /** If several runs are requested, only the last one continues. */
  runTasks(tasks: readonly GuideTask[], startIndex: number, isMain = true, guideId = 0): Promise<void> {
    const order = ++this.lastOrder;
    const isLast = (): boolean => order === this.lastOrder;
    this.run.abort();
    this.running = this.running.then(async () => {
      if (!isLast()) return;
      try {
        await this.play(tasks.slice(startIndex), startIndex, isMain ? GUIDE_KEYS.city : GUIDE_KEYS.field, guideId);
      } catch (error) {
        ELog.e('新手引导出错', error);
      }
      this.run.abort();
      this.run = new AbortController();
      m.uiMgr.getUI(GuideUIView)?.hideShipBtn();
      m.uiMgr.hideUI(GuideUIView);
      if (isLast()) this.isGuiding = false;
    });
    return this.running;
  }

  private async play(tasks: readonly GuideTask[], startIndex: number, onceKey: string, guideId: number): Promise<void> {
    this.run = new AbortController();
    const { signal } = this.run;
    if (m.uiMgr.isState(GuideUIView)) m.uiMgr.getUI(GuideUIView)?.onInit();
    const overlay = await m.uiMgr.showUI(GuideUIView);
    if (!overlay || tasks.length === 0) return;
    this.taskId = m.task_m.mainTask?.t_tabid ?? 0;
    void pause(tasks[0]!.shipDelay, signal).then(() => {
      if (!signal.aborted) overlay.showSkipBtn(this.skipGuide);
    });
    for (const [index, { steps }] of tasks.entries()) {
      CommonUtil.setItem(TASK_INDEX_KEY, `${startIndex + index}`);
      for (const [place, step] of steps.entries()) {
        this.nextStep = steps[place + 1];
        this.hasGoneOn = comesUp(this.nextStep);
        if (!signal.aborted) await this.processStep(step);
      }
      if (signal.aborted) return;
      CommonUtil.setItem(onceKey, JSON.stringify(guideId));
      overlay.hideGuildText();
      this.isGuiding = false;
    }
  }

  /** Handles the overlay's skip button by ending the whole run. */
  readonly skipGuide = (): void => {
    this.clickNode?.event(SKIP_GUIDE_EVENT, { type: SKIP_GUIDE_EVENT });
    this.run.abort();
  };

  async processStep(step: GuideStep): Promise<void> {
    const { signal } = this.run;
    await pause(step.delay, signal);
    if (signal.aborted) return;
    if (!step.needsTask || (await this.isTaskDone())) await this.processCmd(step);
    else this.giveUp(step);
  }

  async processCmd(step: GuideStep): Promise<void> {
    const { desc = '', cmd } = step;
    const command = cmd && this.commands.get(cmd);
    if (!cmd?.trim()) ELog.e(`执行步骤${desc},指令为空:${desc}`);
    else if (!command) ELog.e(`执行步骤${desc},指令没注册:${cmd}`);
    if (!command) return;
    ELog.i(`执行步骤${desc},指令:${cmd}`);
    await command(this, step);
    ELog.i(`步骤${desc},指令:${cmd},执行完毕`);
  }

  /** Ends the run at a step that the player cannot do, and shows where to get what is missing. */
  private giveUp({ lack }: GuideStep): void {
    if (this.isSkipped) return;
    this.run.abort();
    const ways = (lack && m.st.generalCfgItem(lack.ways)?.value2)?.flat().map(Number);
    const open = ways ? m.funcOpen.cache.filterOpenViewIds(ways) : [];
    if (open.length > 0) void m.common_popUp_m.showCommonGetWay(open, lack?.title);
  }

  private async isTaskDone(): Promise<boolean> {
    const isDone = (): boolean => !this.taskId || m.task_m.taskIsComplete(this.taskId);
    for (let waited = 0; !isDone() && waited < REPLY_MS; waited += LOOK_AGAIN_MS) {
      await pause(LOOK_AGAIN_MS, this.run.signal);
    }
    return isDone();
  }

  // ── Helpers for the commands ──

  /** Call it if a step's target is missing. The guide goes on only if the player has reached the next step's screen. */
  onMissing(step: GuideStep): void {
    const next = this.nextStep?.args?.[1];
    if (!next || !m.uiMgr.isShowing(viewNamed(next))) this.giveUp(step);
  }

  /** Resolves with the node once its screen shows, or undefined on timeout. */
  async find(viewName: string, step: GuideStep, path: string): Promise<DisplayNode | undefined> {
    const { signal } = this.run;
    if (viewName && !m.uiMgr.isShowing(viewNamed(viewName))) {
      await this.untilShown(viewName);
      if (signal.aborted) return undefined;
      if (!m.uiMgr.isShowing(viewNamed(viewName))) {
        ELog.e(`查找节点超时:${placeOf(step)}`);
        return undefined;
      }
    }
    const view: (UIBaseComp & Partial<LocatesNodes>) | undefined = viewName
      ? m.uiMgr.getUI(viewNamed(viewName))
      : undefined;
    await view?.reveal?.(path);
    await endOfFrame();
    const look = () => view?.locateNode?.(path) ?? this.locator?.locateNode(viewName, step, path);
    let node = look();
    // No event tells of nodes added directly to the stage, or of a list that a reply fills.
    const patience = viewName ? REPLY_MS : this.findTimeout;
    for (let waited = 0; !node && !signal.aborted && waited < patience; waited += LOOK_AGAIN_MS) {
      await pause(LOOK_AGAIN_MS, signal);
      node = look();
    }
    await pause(step.fDelay, signal);
    return signal.aborted ? undefined : node;
  }

  focusNode(node: DisplayNode, circle = false): void {
    m.uiMgr.getUI(GuideUIView)?.showHitArea(node, circle);
  }

  unFocusNode(): void {
    m.uiMgr.getUI(GuideUIView)?.hideHitArea();
  }

  async showText(text: string | undefined, node: DisplayNode): Promise<void> {
    await m.uiMgr.getUI(GuideUIView)?.showGuideText(text, node);
  }

  /** Waits for a tap, or until a tap is no longer expected. After `patience` the guide taps the node itself. */
  async untilTapped(node: DisplayNode, kind: string, patience = 0): Promise<void> {
    this.clickNode = node;
    await until(this.run.signal, (done) => {
      const caller = {};
      node.on(kind, caller, () => done()).on(SKIP_GUIDE_EVENT, caller, () => done());
      const stopLooking = onceNeedless(node, this.hasGoneOn, done);
      const tap = patience > 0 ? setTimeout(this.autoClickBtn, patience) : undefined;
      return () => {
        node.offAllCaller(caller);
        stopLooking();
        clearTimeout(tap);
      };
    });
    this.clickNode = undefined;
  }

  /** Taps the target on the player's behalf. */
  readonly autoClickBtn = (): void => {
    const node = this.targetNode;
    if (!node || node.destroyed) return;
    const { x, y } = node.localToGlobal({ x: node.width / 2, y: node.height / 2 });
    const tap = (kind: string) => node.event(kind, new NodePointerEvent(kind, node, x, y));
    const listensToUp = node.has(NodeEvent.UP);
    if (listensToUp) tap(NodeEvent.DOWN);
    if (listensToUp) tap(NodeEvent.UP);
    if (node.has(NodeEvent.CLICK)) tap(NodeEvent.CLICK);
  };

  /** Waits for a screen to show. The timeout is extended while its files are loading. */
  private untilShown(viewName: string): Promise<void> {
    return until(this.run.signal, (done) => {
      const giveUp = (): void => {
        if (m.uiMgr.isState(viewNamed(viewName), UILoadStateType.LOADING)) id = setTimeout(giveUp, LOAD_CHECK_MS);
        else done();
      };
      let id = setTimeout(giveUp, this.findTimeout);
      const onShown = ({ typeKey }: { typeKey: string }): void => {
        if (typeKey === viewName) done();
      };
      m.gEventMgr.on(UIEventKey.UI_SHOWED_EVENT_KEY, onShown, this);
      return () => {
        clearTimeout(id);
        m.gEventMgr.off(UIEventKey.UI_SHOWED_EVENT_KEY, onShown, this);
      };
    });
  }

  // ── Console helpers for guide authors ──

  readonly showDebugPanel = this.recorder.showDebugPanel;
  readonly outputStep = this.recorder.outputStep;
  readonly getNodePath = this.recorder.getNodePath;
  readonly getViewName = this.recorder.getViewName;

  testGuideStep(step: GuideStep): Promise<void> {
    return this.runTasks([{ name: 'testGuide1', steps: [step], shipDelay: 0 }], 0);
  }

  hideGuideView(): void {
    m.uiMgr.hideUI(GuideUIView);
  }

  async startTest(tasks: readonly GuideTask[] = [loginTour]): Promise<void> {
    const index = Number(CommonUtil.getItem(TASK_INDEX_KEY) ?? 0);
    if (index >= tasks.length) {
      ELog.i('新手引导已完成');
      return;
    }
    await this.runTasks(tasks, index);
    CommonUtil.setItem(TASK_INDEX_KEY, `${tasks.length}`);
    ELog.i('~~~~~~~~~~~~~引导完成~~~~~~~~~~~~');
  }
}

/** Returns a check for whether the step's screen has appeared since this call. */
function comesUp(step: GuideStep | undefined): () => boolean {
  const view = step?.args?.[1];
  return view && !m.uiMgr.isShowing(viewNamed(view)) ? () => m.uiMgr.isShowing(viewNamed(view)) : () => false;
}
