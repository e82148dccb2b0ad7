import { drones } from '#content/features/drones';
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { computed, passive, state } from './build';
import { StateId } from './states';

/** All drones share this cooldown: skills on the same trigger are released by cooldown, then in slot order. */
const COOL_DOWN = 10;
const PERCENT = 100;

/** `share` is a percentage of the attack at skill level 1, and every level adds a tenth of it. */
const scaled = (share: number) => ({
  amount: `${computed(`${share * 0.9}+{lv}*${share / 10}`)}%`,
  columns: { hurt1_damage_attack_bonus: share * 0.9 * PERCENT, hurt1_damage_level: (share / 10) * PERCENT },
});

function blow(name: string, share: number, whom: string, effect = '', more = {}) {
  const { amount, columns } = scaled(share);
  return {
    name,
    desc: `对${whom}造成${amount}攻击的伤害${effect}。`,
    skill_hurt_type: [HurtType.Physics],
    hurt1_aims: TargetLimit.Enemy,
    hurt1_true: 10,
    ...columns,
    ...more,
  };
}

function cure(name: string, share: number, whom: string, effect: string, more: object) {
  const { amount, columns } = scaled(share);
  return {
    name,
    desc: `为${whom}恢复相当于${amount}攻击的生命${effect}。`,
    skill_hurt_type: [HurtType.Cure],
    ...columns,
    ...more,
  };
}

/** One skill per drone, in the same order. */
const skills = [
  blow('蜂鸟扫射', 100, '目标'),
  cure('空投急救', 150, '生命最低的队友', '', {
    target_type: SkillTargetType.LowHpNFriend,
    target_param: [1],
    hurt1_aims: TargetLimit.Friend,
  }),
  blow('破甲钻击', 100, '目标', '，并使其防御降低30%', state(1, StateId.cracked, 'target')),
  cure('护航力场', 100, '队长', '，并张开护盾', {
    target_type: SkillTargetType.Self,
    hurt1_aims: TargetLimit.Self,
    ...state(1, StateId.shielded, 'self'),
  }),
  blow('高压电弧', 120, '目标', '，并使其眩晕1.5秒', state(1, StateId.stunned, 'target')),
  blow('燃烧轰炸', 80, '全体敌人', '，并使其灼烧4秒', {
    target_type: SkillTargetType.AllEnemy,
    ...state(1, StateId.burning, 'target'),
  }),
];

export const droneSkills = skills.map(({ desc, ...skill }, index) =>
  passive({
    ...skill,
    id: drones[index]!.skill,
    desc: `队长普通攻击时，${desc}冷却${COOL_DOWN}秒。`,
    on: PassiveTriggerType.Atk,
    cd: COOL_DOWN,
  }),
);
