import { GUILD_CAMP_MAP } from '#src/config/guildCamp';
import type { RoleInfo } from '#src/ecs/core';
import { onClickNPC } from '#src/ecs/hud/taps';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { NpcCache } from './NpcCache';

declare global {
  interface Modules {
    npc_m: NpcModule;
  }
}

/** Walks the leader to NPCs and runs their interactions. */
@Injectable(moduleInjector)
export class NpcModule extends Module {
  static override readonly _name = 'npc_m';

  cache!: NpcCache;

  override afterStart(): void {
    this.cache = new NpcCache();
  }

  override afterLogin(): void {
    onClickNPC.add(([entityId, info]) => this.onNPClick(entityId, info));
  }

  onNPClick(_entityId: number, info: RoleInfo): void {
    // The technician serves the meal there, which the camp's overlay handles.
    if (m.ecsCtrl.curMapId === GUILD_CAMP_MAP) return;
    if (info.npcId) void this.gotoNPC(info.npcId, info);
  }

  /**
   * Opens the NPC's map first: `viewId`, or by default the map of the task that leads there. Resolves when the walk
   * starts.
   */
  async gotoNPC(npcId: number, info?: RoleInfo | null, viewId?: ViewId): Promise<void> {
    const taskId = this.cache.getTaskIdByNpc(npcId);
    const placeView = viewId ?? (taskId ? this.cache.getPlaceByTask(taskId) : undefined);
    if (placeView) {
      m.common_tab.hideETabView();
      if (!(await m.main_m.openViewById(placeView))) return;
    }
    m.ecsCtrl.gotoNPC(npcId, () => this.onArriveNpc(npcId, info));
  }

  /** Walks to the screen's NPC. Returns false if it has none. */
  gotoNpcByView(viewId: ViewId): boolean {
    const location = this.cache.getNpcLocByView(viewId);
    if (!location) return false;
    const [placeView, npcId] = location;
    void this.gotoNPC(npcId, null, placeView);
    return true;
  }

  /** Runs the NPC's task if there is one, otherwise opens its screen. An NPC with neither says a line. */
  private onArriveNpc(npcId: number, info?: RoleInfo | null): void {
    const taskId = this.cache.getTaskIdByNpc(npcId);
    const row = m.st.getMonster(npcId);
    if (taskId) void m.task_m.execTask(taskId, false);
    else if (row?.uiview) void m.main_m.openViewById(row.uiview);
    else if (row?.dialog) info?.showDialog?.();
  }
}
