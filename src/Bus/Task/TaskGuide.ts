import { MainViewState } from '#src/Bus/MainView/mainTypes';
import { tell } from '#src/framework/network/replies';
import { CommonUtil } from '#src/framework/util/CommonUtil';
import { TaskMsg } from '#src/proto';
import { TaskDialogUIView } from './TaskDialogUIView';
import { awaitSpeakers, talkOf } from './talks';
import { type MissionRow, TaskGoal, TaskGuideType, TaskStatus } from './taskTypes';

type Guide = (row: MissionRow, checksNpc: boolean) => unknown;

/** Storage keys under which the tutorial notes which guide has run, in the city and in the field. */
export const GUIDE_KEYS = { city: 'hasShowOnceInMain', field: 'hasShowOnceInBattle' };

/** Returns the first list of the guide's arguments. */
const firstOf = ({ guide_parameter }: MissionRow): readonly number[] => guide_parameter?.[0] ?? [];

/** Leads the player to a task's goal, and reports goals that are client actions to the server. */
export class TaskGuide {
  /** The task whose step was last reported over an open connection. */
  private sentReport = 0;
  /** The task whose dialogue is being loaded. */
  private loadingTalk: number | undefined;
  private readonly guides: Partial<Record<number, Guide>> = {
    [TaskGuideType.OPEN_UI]: (row) => openView(firstOf(row)[0]),
    [TaskGuideType.GOTO_NPC]: (row, checksNpc) => this.goToNpc(row, checksNpc),
    [TaskGuideType.GET_METHOD]: (row) =>
      m.common_popUp_m.showGainLinkUI(m.funcOpen.cache.filterOpenViewIds(firstOf(row))),
    [TaskGuideType.GUIDE]: runNewPlayerGuide,
    [TaskGuideType.STORY]: async (row) => {
      if (await this.openStory(firstOf(row)[0])) this.report(row);
    },
    [TaskGuideType.POSITION]: (row) => {
      const [x = 0, y = 0] = firstOf(row);
      m.ecsCtrl.gotoTarPos({ x, y }, () => this.report(row));
    },
  };

  /**
   * Resolves after the guide's first step. With `checksNpc` the leader first walks to the task's NPC, if it has one.
   */
  readonly execTask = async (taskId: number, checksNpc = true): Promise<void> => {
    const npc = checksNpc ? m.npc_m.cache.getNpcIdByTask(taskId) : undefined;
    if (npc) {
      // The way there is long enough to load the pictures for the talk.
      void awaitSpeakers(talkOf({ lines: '', npcId: npc, taskId }));
      await m.npc_m.gotoNPC(npc);
      return;
    }
    const row = m.st.getMissonItem(taskId);
    if (row) await this.guides[row.guide_type?.[0] ?? TaskGuideType.NONE]?.(row, checksNpc);
  };

  readonly openDialog = async (taskId: number, npcId: number): Promise<void> => {
    const row = m.st.getMissonItem(taskId);
    // A player who taps the NPC again while the talk loads would skip a line with each tap.
    if (!row || this.loadingTalk === taskId) return;
    if (!row.mis_dialog) ELog.w(`[任务对话]任务:${taskId}对话配置有错`);
    const endCb = (): void => this.finish(row);
    const talk = talkOf({ lines: row.mis_dialog ?? '', npcId, taskId, endCb });
    const { curMapId } = m.ecsCtrl;
    this.loadingTalk = taskId;
    await Promise.all([awaitSpeakers(talk), m.uiMgr.loadUIAsync(TaskDialogUIView, true, null, undefined, false)]);
    this.loadingTalk = undefined;
    // The player may have left the NPC while the pictures or the screen were loading.
    const isThere = () => m.ecsCtrl.curMapId === curMapId;
    m.uiMgr.getUI(TaskDialogUIView)?.forgetOther(taskId);
    const view = isThere() && (await m.uiMgr.showUI(TaskDialogUIView));
    if (!view) return;
    if (isThere()) view.onUpdateUI(talk);
    else view.breakOff();
  };

  readonly enterMissionBattle = ({ mis_id, target1_type_parameter }: MissionRow): void => {
    const instance = target1_type_parameter?.[0]?.[1];
    if (instance) m.battle_m.startMissionBattle(mis_id, instance, () => this.report({ mis_id }));
  };

  /** Resolves when the player has returned from the story, or to false if it could not be played. */
  readonly openStory = async (storyId: number | undefined): Promise<boolean> => {
    if (typeof storyId !== 'number' || Number.isNaN(storyId)) {
      ELog.e('【任务模块】剧情id为空');
      return false;
    }
    const { story_m, ecsCtrl, main_m } = m;
    const from = ecsCtrl.curMapId;
    const hasBegun = await story_m.startup(storyId);
    await story_m.finish();
    if (hasBegun || ecsCtrl.curMapId !== from) await main_m.showMainScene();
    return hasBegun;
  };

  private async goToNpc(row: MissionRow, checksNpc: boolean): Promise<void> {
    const [view, npc] = firstOf(row);
    if (view) await openView(view);
    if (!npc) this.finish(row);
    else if (checksNpc) m.ecsCtrl.gotoNPC(npc, () => this.openDialog(row.mis_id, npc));
    else await this.openDialog(row.mis_id, npc);
  }

  /** Performs the task's client action once its dialogues have ended. */
  private finish(row: MissionRow): void {
    if (row.target1_type === TaskGoal.BATTLE) this.enterMissionBattle(row);
    if (row.target1_type !== TaskGoal.OWN_ACTION) return;
    this.report(row);
    void openView(row.ui_id);
  }

  /** The server responds with a progress push. */
  private report({ mis_id }: Pick<MissionRow, 'mis_id'>): void {
    // Without a connection the request waits for the next one by itself.
    this.sentReport = m.netMgr.isConnected ? mis_id : 0;
    tell(TaskMsg.reportStep, { task_id: mis_id });
  }

  /** Call after a reconnect. A report has no reply, so one that was lost with the connection shows in the task alone. */
  readonly repeatLostReport = (): void => {
    const task = m.task_m.mainTask;
    if (task?.t_tabid === this.sentReport && task.status !== TaskStatus.COMPLETE) this.report({ mis_id: task.t_tabid });
  };
}

async function openView(viewId: ViewId | undefined): Promise<void> {
  if (viewId) await m.main_m.openViewById(viewId);
}

/** The row may name a guide for the city and one for the field, each with a run-once flag. */
function runNewPlayerGuide({ guide_parameter }: MissionRow): void {
  const places = [
    { key: GUIDE_KEYS.city, state: MainViewState.MAIN_CITY, guide: guide_parameter?.[0] },
    { key: GUIDE_KEYS.field, state: MainViewState.FIELD, guide: guide_parameter?.[1] },
  ].flatMap(({ key, state, guide: [id, once] = [] }) => (id ? { key, state, id, once } : []));
  const hasRun = places.filter(({ key, id }) => {
    if (CommonUtil.getItem(key) === String(id)) return true;
    CommonUtil.setItem(key, '0');
    return false;
  });
  if (hasRun.some(({ once }) => once)) return;
  if (places.length === 0) ELog.e('没有配置引导任务id');
  const due = places.length > 1 ? places.find(({ state }) => state === m.main_m.curViewState) : places[0];
  if (due) m.nGuide.runTasksByIds([due.id], due.key === GUIDE_KEYS.city, due.id);
}
