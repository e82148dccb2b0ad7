import type { ECSWorld, Entity, FighterComp } from '../../../ecs/core';
import type { SkillItem } from '../SkillItem';
import type { SkillState } from '../SkillState';
import type { SpecialEfConfig } from '../SpecialEfConfig';

export function coolSkillCd(_entity: Entity, _step = 100, _fighters: readonly Entity[] = []): void {}

export function releaseSkill(
  _skillState: SkillState,
  _fighter: FighterComp,
  _caster: Entity,
  _fighters: readonly Entity[],
  _world: ECSWorld,
  _isFromReport = false,
  _budget?: SpecialEfConfig | null,
): void {}

export function releaseSkillEf(
  _caster: Entity,
  _attSpeed: number,
  _targets: readonly Entity[],
  _skill: SkillItem,
  _world: ECSWorld,
  _budget?: SpecialEfConfig | null,
): number[] | undefined {
  return undefined;
}

export function playBattleStunt(
  _budget: SpecialEfConfig | null | undefined,
  _skill: SkillItem,
  _caster: Entity,
  _rate: number,
): void {}
