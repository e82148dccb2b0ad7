import type { Point } from '#src/battle/rules/facing';
import { pointInFrontOf } from '#src/map/approach';
import { MapUtitl } from '#src/map/MapUtitl';
import { LayerType } from '#src/ui/layers/LayerType';
import { viewNamed } from '#src/ui/manager/ViewRegistry';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import { UIPanel } from '#src/ui/view/UIPanel';
import { MovementSystem } from '../core';
import type { EntitySync } from '../EntitySync';
import { MultiPlayerShowScene } from '../MultiPlayerShowScene';
import type { Leader } from './Leader';

/** Distance from an NPC or a target point at which the leader has arrived. */
const REACH = 1.5;

/** Walks the leader along a path to a tapped point or a feature's target. A new walk replaces the current one. */
export class LeaderWalk {
  /** True while the leader walks to a tapped point or the joystick is held. */
  isInPlayerCtrl = false;
  private onStop?: () => void;

  constructor(
    private readonly leader: Leader,
    private readonly sync: EntitySync,
  ) {}

  readonly onClickMove = (): void => {
    const scene = m.ecsCtrl.getCurScene();
    const point = scene instanceof MultiPlayerShowScene ? scene.onClickTerrain() : undefined;
    if (!point) return;
    this.forgetGoal();
    this.isInPlayerCtrl = true;
    this.onceArrived(() => {
      this.isInPlayerCtrl = false;
      ELog.d('导航移动结束');
    });
    this.moveTo(point);
  };

  readonly moveTo = (position: Point | undefined): void => {
    if (!position) return;
    const leader = this.leader.getLeader();
    const from = this.leader.getLeaderPos();
    if (!leader || !from) {
      ELog.w('队长不存在');
      return;
    }
    const path = MapUtitl.ins.findPath(m.ecsCtrl.curMapId, from, position);
    if (path.length === 0) {
      MovementSystem.onEntityNavEnd.dispatch();
      return;
    }
    MovementSystem.setNavMovePoints(leader, [...path, from]);
    this.sync.startPosSyncLoop();
  };

  /**
   * Calls `onArrive` immediately if already close enough. Another walk or an opening view cancels this one without a
   * callback, except that of `ifStopped`.
   */
  readonly gotoTarPos = (position: Point | undefined, onArrive?: () => void): void => {
    if (!position) {
      ELog.e('ECSCtrl_egf>gotoTarPos目标点为空');
      return;
    }
    this.forgetGoal();
    const from = this.leader.getLeaderPos();
    if (!from) {
      ELog.w('队长不存在');
      return;
    }
    const { curMapId } = m.ecsCtrl;
    const stop = pointInFrontOf(from, position, REACH, ({ x, y }) => MapUtitl.ins.checkCanMove(x, y, curMapId));
    if (!stop) {
      this.stopLeaderMove();
      onArrive?.();
      return;
    }
    m.gEventMgr.on(UIEventKey.UI_SHOWED_EVENT_KEY, this.stopGoto);
    this.onceArrived(() => {
      this.forgetGoal();
      ELog.d('----------已经走到npc');
      onArrive?.();
    });
    this.moveTo(stop);
  };

  readonly gotoNPC = (npcId: number, onArrive?: () => void): void => {
    ELog.d(`走向npc:${npcId}`);
    const { curMapId } = m.ecsCtrl;
    const [point] = MapUtitl.ins.getPointsById(curMapId, npcId);
    if (point) this.gotoTarPos(point, onArrive);
    else ELog.e(`ECSCtrl_egf>gotoNPC 在地图:${curMapId} 找不到npcId${npcId}的位置`);
  };

  /** Calls back if an opening screen stops the walk that has just begun. */
  readonly ifStopped = (callback: () => void): void => {
    this.onStop = callback;
  };

  /** Stops the walk when a screen opens. Effects and announcements come at any time, so they don't count. */
  readonly stopGoto = ({ typeKey }: { typeKey: string }): void => {
    const view = m.uiMgr.getUI(viewNamed(typeKey));
    if (!(view instanceof UIPanel) || !view.interrupts || view.layerType === LayerType.EffectLayer) return;
    ELog.d('----------停止走向npc');
    const { onStop } = this;
    this.forgetGoal();
    this.stopLeaderMove();
    onStop?.();
  };

  readonly stopLeaderMove = (): void => {
    const leader = this.leader.getLeader();
    if (leader) MovementSystem.stopNavMove(leader);
    this.sync.stopPosSyncLoop();
  };

  /** Removes the callbacks of the current walk. */
  forgetGoal(): void {
    this.onStop = undefined;
    MovementSystem.onEntityNavEnd.removeAll();
    m.gEventMgr.off(UIEventKey.UI_SHOWED_EVENT_KEY, this.stopGoto);
    this.isInPlayerCtrl = false;
  }

  /** `then` is also called if no path is found. */
  private onceArrived(then: () => void): void {
    const listener = (entityId?: number): void => {
      if (entityId !== undefined && entityId !== this.leader.getLeader()?.id) return;
      MovementSystem.onEntityNavEnd.remove(listener);
      then();
    };
    MovementSystem.onEntityNavEnd.add(listener);
  }
}
