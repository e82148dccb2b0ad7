import { GUILD_CAMP_MAP } from '#src/config/guildCamp';
import type { RoleInfo } from '#src/ecs/core';
import { onClickNPC } from '#src/ecs/hud/taps';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { guideOf, NpcCache } from './NpcCache';

declare global {
  interface Modules {
    npc_m: NpcModule;
  }
}

/** Walks the leader to the people of the map, and lets them do what they stand there for. */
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

  /** The NPC's place opens first; without `viewId` it is that of the task which leads there. Done when the walk begins. */
  async gotoNPC(npcId: number, info?: RoleInfo | null, viewId?: number): Promise<void> {
    const taskId = this.cache.getTaskIdByNpc(npcId);
    const placeView = viewId ?? (taskId ? guideOf(taskId)?.viewId : undefined);
    if (placeView) {
      m.common_tab.hideETabView();
      await m.main_m.openViewById(placeView);
    }
    m.ecsCtrl.gotoNPC(npcId, () => this.onArriveNpc(npcId, info));
  }

  /** Answers whether the screen lies with an NPC. */
  gotoNpcByView(viewId: number): boolean {
    const location = this.cache.getNpcLocByView(viewId);
    if (!location) return false;
    const [placeView, npcId] = location;
    void this.gotoNPC(npcId, null, placeView);
    return true;
  }

  /** A task comes first, then the NPC's own screen; who has neither says something. */
  private onArriveNpc(npcId: number, info?: RoleInfo | null): void {
    const taskId = this.cache.getTaskIdByNpc(npcId);
    const row = m.st.getMonster(npcId);
    if (taskId) void m.task_m.execTask(taskId, false);
    else if (row?.uiview) void m.main_m.openViewById(row.uiview);
    else if (row?.dialog) info?.showDialog?.();
  }
}
