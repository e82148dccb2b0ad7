/*
 * Defines the table of combat functions and a default for each that does nothing, so callers need
 * no check for missing rules.
 */
import type { SkillItem } from '#src/battle/rules/SkillItem';
import type { SkillState } from '#src/battle/rules/SkillState';
import type { PassiveTriggerType } from '#src/battle/rules/skillEnums';
import type { Entity } from './Entity';
import type { FighterComp } from './FighterComp';

/** The combat rules that fighters call. A world without fights does not need them. */
export interface CombatRules {
  onTriggerPassive(skillState: SkillState, trigger: PassiveTriggerType, params?: readonly unknown[]): SkillItem[];
  releasePassiveSkill(
    skillState: SkillState,
    passives: readonly SkillItem[],
    fighter: FighterComp,
    owner: Entity,
    targets: readonly Entity[] | undefined,
    fighters: readonly Entity[],
  ): void;
  removeBuff(buffId: number, carrier: Entity): void;
}

/**
 * Callers should go through this object at call time: a function assigned to it later is not seen
 * by code that has copied the old one.
 */
export const combat: CombatRules = {
  onTriggerPassive: () => [],
  releasePassiveSkill: () => {},
  removeBuff: () => {},
};
