import type { Entity } from '../../../ecs/core';
import type { DelayedHit } from '../SkillState';

export function subSkillHitDelay(_entity: Entity, _step = 100): void {}

export function getCanHitSkillInfos(_entity: Entity): DelayedHit[] {
  return [];
}

export function clearCanHitSkillInfos(_entity: Entity): void {}
