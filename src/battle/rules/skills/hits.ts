import type { ECSWorld, Entity, FighterComp, HurtEffectType, HurtInfo } from '../../../ecs/core';
import type { BuffSpec } from '../Buff';
import type { FighterData } from '../FighterConfig';
import type { SkillItem } from '../SkillItem';
import type { SkillState } from '../SkillState';
import type { HitRollKind } from '../skillEnums';

/** What the hurt groups of a skill that accept a target come to. */
export interface HurtAddInfo {
  realHurt: number;
  /** Share of the attack, and what each level adds to it, in ten-thousandths. */
  atkAddRate: number;
  hurtLvlAddRate: number;
  canHurt: boolean;
}

export interface HurtResult {
  hurt: number;
  hurtEffectType?: keyof typeof HurtEffectType;
  casterPassives: SkillItem[];
  targetPassives: SkillItem[];
}

export function onHitCalculate(
  _caster: Entity,
  _skill: SkillItem,
  _targetIds: readonly number[],
  _world: ECSWorld,
  _fighters: readonly Entity[],
): number | undefined {
  return undefined;
}

export function judAndCaculBuff(_skill: SkillItem, _caster: Entity, _target: Entity): BuffSpec[] {
  return [];
}

export function getSkillHurtAddInfo(
  _skill: SkillItem,
  _isSameCamp: boolean,
  _isSelf: boolean,
  _attacker: FighterData,
  _defender: FighterData,
): HurtAddInfo {
  return { realHurt: 0, atkAddRate: 0, hurtLvlAddRate: 0, canHurt: false };
}

export function probability(_attacker: FighterData, _defender: FighterData, _kind: HitRollKind): boolean {
  return false;
}

export function judgeAndCaculateHurtSkill(
  _skillState: SkillState,
  _skill: SkillItem,
  _caster: Entity,
  _fighter: FighterComp,
  _target: Entity,
  _fighters: readonly Entity[],
  _isPassive: boolean,
  _added: HurtAddInfo,
): HurtResult {
  return { hurt: 0, casterPassives: [], targetPassives: [] };
}

export function caculateCureSkill(
  _skill: SkillItem,
  _caster: Entity,
  _fighter: FighterComp,
  _target: Entity,
  _fighters: readonly Entity[],
  _added: HurtAddInfo,
): HurtInfo {
  return { hurt: 0 };
}
