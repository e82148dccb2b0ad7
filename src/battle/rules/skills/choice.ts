import type { Entity, FighterComp } from '../../../ecs/core';
import type { SkillItem } from '../SkillItem';
import type { SkillState } from '../SkillState';

export function searchBestInitiSkill(_fighter: FighterComp): SkillItem | undefined {
  return undefined;
}

export function getNormalSkill(_entity: Entity): SkillItem | undefined {
  return undefined;
}

export function isNormalSkill(_skillId: number, _skillState: SkillState): boolean {
  return false;
}

export function getSkillById(_skillState: SkillState, _skillId: number): SkillItem | undefined {
  return undefined;
}
