/*
 * Builds the passive skills of the wardrobe from short tuples. blow makes an extra hit and mend a
 * heal, and both write the growth into the text as well as into the damage fields.
 */
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { passive } from './build';

const PERCENT = 100;

/**
 * chance and share are whole percentages. share is the base before growth: 35 in a blow is stored
 * as 3500 with 500 per level, and its text gives 40% at one star. The escaped backticks and dollar
 * sign in the texts keep the {star} formula as literal text, with just the base filled in here.
 */
type Rule = readonly [id: number, name: string, on: PassiveTriggerType, when: string, chance: number, share: number];

/** A passive extra hit. Its share of the attack grows with its level. */
const blow = ([id, name, on, when, chance, share]: Rule) =>
  passive({
    id,
    name,
    on,
    chance,
    cd: 6,
    desc: `${when}有${chance}%几率追加一击，造成\`\${${share}+{star}*5}\`%攻击的伤害。`,
    skill_hurt_type: [HurtType.Physics],
    hurt1_aims: TargetLimit.Enemy,
    hurt1_true: 10,
    hurt1_damage_attack_bonus: share * PERCENT,
    hurt1_damage_level: 5 * PERCENT,
  });

/** Heals the hero, more with every level. */
const mend = ([id, name, on, when, chance, share]: Rule) =>
  passive({
    id,
    name,
    on,
    chance,
    cd: 12,
    desc: `${when}有${chance}%几率恢复相当于\`\${${share}+{star}*10}\`%攻击的生命。`,
    skill_hurt_type: [HurtType.Cure],
    target_type: SkillTargetType.Self,
    hurt1_aims: TargetLimit.Self,
    hurt1_damage_attack_bonus: share * PERCENT,
    hurt1_damage_level: 10 * PERCENT,
  });

/**
 * Short names keep the table rows readable. The trigger and the phrase after it are separate
 * entries in a tuple, so change both together.
 */
const { Hit, Atk, Crit, BeHit } = PassiveTriggerType;

/** Skills that fashions and footprints give their owner. */
export const wardrobeSkills = [
  blow([14101, '噪点爆音', Hit, '命中敌人时', 15, 35]),
  mend([14102, '保温内层', BeHit, '受到攻击时', 15, 70]),
  blow([14103, '胜利礼炮', Crit, '暴击时', 40, 60]),
  mend([14104, '防弹衬里', BeHit, '受到攻击时', 20, 90]),
  blow([14201, '余烬', Hit, '命中敌人时', 10, 25]),
  mend([14202, '新芽', BeHit, '受到攻击时', 10, 60]),
  blow([14203, '火径', Atk, '普通攻击时', 10, 45]),
  mend([14204, '星尘', Atk, '普通攻击时', 10, 100]),
  blow([14205, '静电', Crit, '暴击时', 30, 50]),
];
