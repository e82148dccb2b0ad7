import type { FighterData } from '../../battle/rules/FighterConfig';
import type { SkillItem } from '../../battle/rules/SkillItem';
import type { SkillState } from '../../battle/rules/SkillState';
import type { PassiveTriggerType } from '../../battle/rules/skillEnums';
import type { Entity } from './Entity';
import type { FighterComp } from './FighterComp';

/** What fighters ask of the combat rules and the fight data. A world without fights runs without. */
export interface CombatRules {
  onTriggerPassive(skillState: SkillState, trigger: PassiveTriggerType, params?: readonly unknown[]): SkillItem[];
  releasePassiveSkill(
    skillState: SkillState,
    passives: SkillItem[],
    fighter: FighterComp,
    owner: Entity,
    targets: Entity[] | undefined,
    fighters: readonly Entity[],
  ): void;
  removeBuff(buffId: number, carrier: Entity): void;
  clearSummonMonster(fighters: readonly Entity[], masterId: number): void;

  getSkillItem(skillId: number, lvl?: number, extraHurt?: number): SkillItem | undefined;
  getSkillRessById(skillId: number): string[];
  getHeroFighterDataV3(clasId: string, lvl: number, attributes: FighterData, keepServerValues?: boolean): FighterData;
  /** Class ids of a row of the general table: "94" those who stand in front, "97" those who fight hand to hand. */
  getClassList(generalId: '94' | '97'): readonly number[];
}

export const combat: CombatRules = {
  onTriggerPassive: () => [],
  releasePassiveSkill: () => {},
  removeBuff: () => {},
  clearSummonMonster: () => {},
  getSkillItem: () => undefined,
  getSkillRessById: () => [],
  getHeroFighterDataV3: (_clasId, _lvl, attributes) => attributes,
  getClassList: () => [],
};
