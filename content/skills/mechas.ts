/*
 * Defines four passive skills, one healing and three adding an extra hit, with ids read from the
 * mecha feature table. The damaging ones share the enemy fields and differ in trigger, chance and
 * strength.
 */
import { mechaSkills as signs } from '#content/features/mechas';
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { passive } from './build';

/**
 * Ids are matched by position, so reordering the feature table would silently swap them between
 * skills. The cast only informs the type checker and doesn't test the length.
 */
const [shield, ram, salvo, sky] = signs.map(([id]) => id) as [number, number, number, number];
/**
 * Spread into the three attacks but not into shield, which heals its owner.
 */
const enemy = { skill_hurt_type: [HurtType.Physics], hurt1_aims: TargetLimit.Enemy, hurt1_true: 10 };

/** Skills from a fully refined mecha. */
export const mechaSkills = [
  passive({
    id: shield,
    name: '应急装甲',
    on: PassiveTriggerType.BeHit,
    chance: 12,
    cd: 10,
    desc: '受到攻击时有12%几率恢复相当于80%攻击的生命。',
    skill_hurt_type: [HurtType.Cure],
    target_type: SkillTargetType.Self,
    hurt1_aims: TargetLimit.Self,
    hurt1_damage_attack_bonus: 8000,
  }),
  passive({
    id: ram,
    name: '履带冲撞',
    on: PassiveTriggerType.Atk,
    chance: 12,
    cd: 6,
    desc: '普通攻击时有12%几率追加一击，造成50%攻击的伤害。',
    ...enemy,
    hurt1_damage_attack_bonus: 5000,
  }),
  passive({
    id: salvo,
    name: '火力压制',
    on: PassiveTriggerType.Hit,
    chance: 15,
    cd: 6,
    desc: '命中敌人时有15%几率追加一击，造成75%攻击的伤害。',
    ...enemy,
    hurt1_damage_attack_bonus: 7500,
  }),
  passive({
    id: sky,
    name: '天穹坠击',
    on: PassiveTriggerType.Crit,
    chance: 40,
    cd: 6,
    desc: '暴击时有40%几率追加一击，造成110%攻击的伤害。',
    ...enemy,
    hurt1_damage_attack_bonus: 11_000,
  }),
];
