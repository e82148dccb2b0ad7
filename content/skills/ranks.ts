/*
 * Defines three passive skills for military ranks, two striking and one healing, with ids from the
 * rank table. Their strength grows with level, and the formula in each text must be kept in step
 * with the numeric fields by hand.
 */
import { rankSkills } from '#content/features/military';
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { computed, passive } from './build';

/**
 * Ids are assigned by position, so the order of rankSkills matters.
 */
const [bronze, silver, gold] = rankSkills.map(([id]) => id) as [number, number, number];
/**
 * Shared by bronze and gold. For bronze, 2000 plus 500 per level matches '20+{lv}*5' in the text:
 * 25% at level 1 and 30% at level 2.
 */
const enemy = { skill_hurt_type: [HurtType.Physics], hurt1_aims: TargetLimit.Enemy, hurt1_true: 10 };

/** Skills that military ranks give every hero. */
export const militarySkills = [
  passive({
    id: bronze,
    name: '冲锋号令',
    on: PassiveTriggerType.Atk,
    chance: 15,
    cd: 6,
    desc: `普通攻击时有15%几率追加一击，造成${computed('20+{lv}*5')}%攻击的伤害。`,
    ...enemy,
    hurt1_damage_attack_bonus: 2000,
    hurt1_damage_level: 500,
  }),
  passive({
    id: silver,
    name: '坚守阵地',
    on: PassiveTriggerType.BeHit,
    chance: 15,
    cd: 10,
    desc: `受到攻击时有15%几率恢复相当于${computed('100+{lv}*20')}%攻击的生命。`,
    skill_hurt_type: [HurtType.Cure],
    target_type: SkillTargetType.Self,
    hurt1_aims: TargetLimit.Self,
    hurt1_damage_attack_bonus: 10_000,
    hurt1_damage_level: 2000,
  }),
  passive({
    id: gold,
    name: '将星闪耀',
    on: PassiveTriggerType.Crit,
    chance: 50,
    cd: 5,
    desc: `暴击时有50%几率追加一击，造成${computed('60+{lv}*15')}%攻击的伤害。`,
    ...enemy,
    hurt1_damage_attack_bonus: 6000,
    hurt1_damage_level: 1500,
  }),
];
