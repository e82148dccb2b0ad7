/*
 * Builds five passive skills, each an extra physical hit or a heal on the hero. `blow` and `mend`
 * write the description and the damage columns from the same numbers, then `passive` adds the
 * trigger columns and, as both cool-downs are 2 seconds or longer, a closing sentence with the
 * cool-down.
 */
import { skillOfBlood } from '#content/features/bloodlines';
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { computed, passive } from './build';

/**
 * Turns percent into the ten-thousandths of the columns. For the first skill, share 30 becomes
 * 3000 plus 500 per level, and its text shows 30+1*5 = 35% at level 1.
 */
const PERCENT = 100;

/** A passive extra hit. Its share of the attack grows with every rank. */
const blow = (id: number, name: string, on: PassiveTriggerType, when: string, chance: number, share: number) =>
  passive({
    id: skillOfBlood(id),
    name,
    on,
    chance,
    cd: 5,
    desc: `${when}有${chance}%几率追加一击，造成${computed(`${share}+{lv}*5`)}%攻击的伤害。`,
    skill_hurt_type: [HurtType.Physics],
    hurt1_aims: TargetLimit.Enemy,
    hurt1_true: 10,
    hurt1_damage_attack_bonus: share * PERCENT,
    hurt1_damage_level: 5 * PERCENT,
  });

/** Heals the hero, more with every rank. */
const mend = (id: number, name: string, on: PassiveTriggerType, when: string, chance: number, share: number) =>
  passive({
    id: skillOfBlood(id),
    name,
    on,
    chance,
    cd: 10,
    desc: `${when}有${chance}%几率恢复相当于${computed(`${share}+{lv}*10`)}%攻击的生命。`,
    skill_hurt_type: [HurtType.Cure],
    target_type: SkillTargetType.Self,
    hurt1_aims: TargetLimit.Self,
    hurt1_damage_attack_bonus: share * PERCENT,
    hurt1_damage_level: 10 * PERCENT,
  });

/** Skills that bloodlines give every hero. */
export const bloodSkills = [
  blow(1, '狼群撕咬', PassiveTriggerType.Hit, '命中敌人时', 20, 30),
  mend(2, '龟息', PassiveTriggerType.BeHit, '受到攻击时', 20, 80),
  blow(3, '雷羽追击', PassiveTriggerType.Crit, '暴击时', 50, 35),
  mend(4, '深渊回响', PassiveTriggerType.Atk, '普通攻击时', 15, 120),
  blow(5, '龙怒', PassiveTriggerType.Atk, '普通攻击时', 15, 60),
];
