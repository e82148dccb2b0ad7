/*
 * Sends fighters to their stand points and counts arrivals through a shared move-end event.
 * Stopping early drops the pending arrivals, so the callback is not called.
 */
import { EAFCompType, type Entity, MovementSystem } from '#src/ecs/core';
import type { Point } from '../rules/facing';

/** Walks fighters to their positions and calls back when the last one has arrived. */
export class WalkIn {
  private readonly listenerMap = new Map<number, () => void>();

  moveToStandPos(entities: readonly Entity[], lookAt: Point, done: () => void): void {
    // Counts all fighters up front, so one without a stand point, which counts as arrived at once,
    // cannot end the walk early.
    let left = entities.length;
    const arrive = (): void => {
      left--;
      if (left > 0) return;
      this.stop();
      done();
    };
    MovementSystem.onEntityMoveEnd.add(this.onEntityMoveEnd, this);
    for (const entity of entities) {
      const standPos = entity[EAFCompType.Fighter]?.standPos;
      if (standPos) {
        this.listenerMap.set(entity.id, arrive);
        MovementSystem.setLookTarMove(entity, { ...standPos }, lookAt);
      } else {
        ELog.w('[战报战斗]单位的站位点为空');
        arrive();
      }
    }
  }

  stop(): void {
    this.listenerMap.clear();
    MovementSystem.onEntityMoveEnd.remove(this.onEntityMoveEnd, this);
  }

  private onEntityMoveEnd(entityId: number): void {
    const arrive = this.listenerMap.get(entityId);
    // Removed before the call, so a later move of the same fighter is not counted again.
    this.listenerMap.delete(entityId);
    arrive?.();
  }
}
