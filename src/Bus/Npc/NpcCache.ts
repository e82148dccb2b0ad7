import { TaskGuideType, TaskStatus } from '#src/Bus/Task/taskTypes';

const { OPEN_UI, GOTO_NPC, GET_METHOD } = TaskGuideType;

/** Maps tasks and screens to their NPCs. */
export class NpcCache {
  /** The main-line task takes priority over the military rank's task. */
  getTaskIdByNpc(npcId: number): number | undefined {
    const { mainTask } = m.task_m;
    if (mainTask?.status === TaskStatus.ACCEPT && this.checkTaskNpc(mainTask.t_tabid, npcId)) return mainTask.t_tabid;
    const task = m.military.cache.task;
    const isWaiting = task?.status === TaskStatus.ACCEPT || task?.status === TaskStatus.COMPLETE;
    return isWaiting ? this.checkTaskNpc(task.t_id, npcId) : undefined;
  }

  /** Returns `taskId` if the task leads to the NPC, otherwise 0. */
  checkTaskNpc(taskId: number, npcId: number): number {
    const guide = guideOf(taskId);
    return guide && this.npcOf(guide) === npcId ? taskId : 0;
  }

  /** Returns 0 if the task has no NPC. */
  getNpcIdByTask(taskId: number): number {
    const guide = guideOf(taskId);
    const leadsToNpc = guide && [OPEN_UI, GOTO_NPC, GET_METHOD].includes(guide.type);
    return (leadsToNpc && this.npcOf(guide)) || 0;
  }

  /** Returns the view id of the map on which the task's NPC stands. */
  getPlaceByTask(taskId: number): number | undefined {
    const guide = guideOf(taskId);
    if (!guide) return undefined;
    // Other tasks lead to a screen, which must not open before the leader has reached its NPC.
    return guide.type === GOTO_NPC ? guide.viewId : this.getNpcLocByView(guide.viewId)?.[0];
  }

  /** Returns the location of a screen's NPC: the view id of its map and the NPC id. */
  getNpcLocByView(viewId: ViewId): readonly [placeView: number, npcId: number] | undefined {
    return m.st.getUIViewItem(viewId)?.npc_location;
  }

  private npcOf({ type, viewId, npcId }: Guide): number | undefined {
    return type === GOTO_NPC ? npcId : this.getNpcLocByView(viewId)?.[1];
  }
}

interface Guide {
  readonly type: TaskGuideType;
  readonly viewId: ViewId;
  readonly npcId: number;
}

export function guideOf(taskId: number): Guide | undefined {
  const { guide_type, guide_parameter } = m.st.getMissonItem(taskId) ?? {};
  if (!guide_type) return undefined;
  const [viewId = 0, npcId = 0] = guide_parameter?.[0] ?? [];
  return { type: guide_type[0] ?? TaskGuideType.NONE, viewId, npcId };
}
