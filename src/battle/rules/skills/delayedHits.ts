import { EAFCompType, type Entity } from '#src/ecs/core';
import { fightPort } from '../fightPort';
import type { DelayedHit } from '../SkillState';

const pendingOf = (entity: Entity): DelayedHit[] => entity[EAFCompType.Fighter]?.skillState.delayHitSkillInfos ?? [];

export function subSkillHitDelay(entity: Entity, step = 100): void {
  for (const hit of pendingOf(entity)) hit.nowDelay -= step;
}

/** Removes and returns the hits that are due, newest first. */
export function getCanHitSkillInfos(entity: Entity): DelayedHit[] {
  const pending = pendingOf(entity);
  const due: DelayedHit[] = [];
  for (let i = pending.length - 1; i >= 0; i--) {
    if (pending[i]!.nowDelay <= 0) due.push(...pending.splice(i, 1));
  }
  return due;
}

/** Cancels the pending hits and stops their effects. */
export function clearCanHitSkillInfos(entity: Entity): void {
  for (const { skillTLineEfIds } of pendingOf(entity).splice(0)) fightPort.stopSkillTimeLine(skillTLineEfIds);
}
