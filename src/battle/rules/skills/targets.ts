import type { Entity } from '../../../ecs/core';
import type { Point } from '../facing';
import type { SkillItem } from '../SkillItem';
import type { TargetLimit } from '../skillEnums';

type Entities = readonly Entity[];

export function searchSkillTargetV2(_caster: Entity, _skill: SkillItem, _fighters: Entities): Entity[] {
  return [];
}

export function searchTarInSkillRangeV2(
  _skill: SkillItem,
  _caster: Entity,
  _center: Entity | undefined,
  _fighters: Entities,
  _limits: readonly TargetLimit[],
): Entity[] {
  return [];
}

export function getSkillTarTypes(_skill: SkillItem): TargetLimit[] {
  return [];
}

export function checkTarIsUnLimit(_limit: TargetLimit | undefined, _isSameCamp: boolean, _isSelf: boolean): boolean {
  return false;
}

export function filterCanSelectEntityFunc(_entity: Entity): boolean {
  return false;
}

export function filterTargets(_excludedId: number, _fighters: Entities, _camp: number, _clas?: number): Entity[] {
  return [];
}

export function getNearEntities(_at: Point, _from: Entities, _camp: number, _count: number, _clas?: number): Entity[] {
  return [];
}

export function getFarEntities(_at: Point, _from: Entities, _camp: number, _count: number, _clas?: number): Entity[] {
  return [];
}

export function getLowHpEntities(_excludedId: number, _from: Entities, _camp: number, _count: number): Entity[] {
  return [];
}

export function getHighAtkNEntities(_excludedId: number, _from: Entities, _camp: number, _count: number): Entity[] {
  return [];
}

export function getEntitiesBySortFunc(
  _excludedId: number,
  _compare: (a: Entity, b: Entity) => number,
  _from: Entities,
  _camp: number,
  _count: number,
  _clas?: number,
): Entity[] {
  return [];
}
