import type { Entity, FighterComp } from '../../../ecs/core';
import type { SkillItem } from '../SkillItem';
import type { SkillState } from '../SkillState';
import type { PassiveTriggerType } from '../skillEnums';

export function onTriggerPassive(
  _skillState: SkillState,
  _trigger: PassiveTriggerType,
  _params?: readonly unknown[],
): SkillItem[] {
  return [];
}

export function releasePassiveSkill(
  _skillState: SkillState,
  _passives: readonly SkillItem[],
  _fighter: FighterComp,
  _owner: Entity,
  _targets: readonly Entity[] | undefined,
  _fighters: readonly Entity[],
): void {}
