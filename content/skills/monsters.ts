/*
 * Lists the skills that monsters fight with: normal attacks, area attacks and two passives. The
 * active ones combine damage figures with acts that schedule the visual effects, and the area
 * attacks also put a state on their targets. Ids and numbers are written out here directly instead
 * of coming from a feature table.
 */
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { act, onTargets, shot } from './acts';
import { area, normal, passive, state } from './build';
import { StateId } from './states';

/**
 * A kind list names three things in order: distance, single or group, and the sort of damage.
 */
const { Near, Far, Single, Group, Physics, Poison, Fire } = HurtType;
/**
 * Each hits list below holds one pair that begins with this value. The strength of the skill is
 * set by share instead, where 15000 means 150% of the attack.
 */
const whole = 10_000;

/** Beasts and machines have no power to spend. */
const free = { power: 0, hurt1_damage_level: 0 };

/**
 * The second number of a hits pair lies close to the last effect timing in acts, such as 700
 * beside 650 or 800 beside 800, so changing one without the other pulls damage and picture apart.
 * The fourth argument of state is a chance in whole percent: 30 for the stun of 11102. The
 * threshold of 4000 in 11106 is in hundredths of a percent, meaning 40% of life.
 */
export const monsterSkills = [
  normal({
    ...{ id: 11101, name: '撕咬', desc: '扑上来撕咬，造成100%攻击的伤害。' },
    ...{ kind: [Near, Single, Physics], reach: 0.8, share: 10000, hits: [[whole, 350]], gcd: 1.4 },
    acts: [act('attack', onTargets('fx_slash', 340))],
  }),
  area({
    ...{ id: 11102, name: '藤蔓横扫', desc: '藤蔓横扫四周，造成150%攻击的伤害，30%几率使敌人眩晕1.5秒。' },
    ...{ kind: [Near, Group, Physics], reach: 1.5, share: 15000, hits: [[whole, 700]], radius: 2.5, cd: 9, ...free },
    ...state(1, StateId.stunned, 'target', 30),
    acts: [act('skill', onTargets('fx_roots', 650, 'origin', 1200))],
  }),
  area({
    ...{ id: 11103, name: '辐射毒液', desc: '喷出毒液，造成80%攻击的伤害，并使敌人中毒5秒。' },
    ...{ kind: [Near, Group, Poison], reach: 2, share: 8000, hits: [[whole, 500]], radius: 1.5, cd: 12, ...free },
    ...state(1, StateId.poisoned, 'target', 50),
    acts: [act('skill', onTargets('fx_hit_green', 480))],
  }),
  area({
    ...{ id: 11104, name: '震地咆哮', desc: '捶打地面，对周围敌人造成140%攻击的伤害，并使其出手变慢。' },
    ...{ kind: [Near, Group, Physics], reach: 1.2, share: 14000, hits: [[whole, 700]], radius: 3, cd: 10, ...free },
    ...state(1, StateId.slowed, 'target'),
    acts: [act('skill', onTargets('fx_quake', 650, 'origin', 1200))],
  }),
  area({
    ...{ id: 11105, name: '火箭齐射', desc: '齐射火箭，对一片区域造成150%攻击的伤害，40%几率使敌人灼烧4秒。' },
    ...{ kind: [Far, Group, Fire], reach: 5, share: 15000, hits: [[whole, 800]], radius: 2.5, cd: 10, ...free },
    ...state(1, StateId.burning, 'target', 40),
    acts: [act('skill', shot('fx_bullet', 'fx_hit_big', 450), onTargets('fx_hit_big', 800))],
  }),
  passive({
    ...{ id: 11106, name: '狂暴', desc: '生命低于40%时陷入狂暴，攻击提高30%，持续10秒。' },
    ...{ on: PassiveTriggerType.HpLow, threshold: 4000, cd: 60, target_type: SkillTargetType.Self },
    ...state(1, StateId.raging, 'self'),
  }),
  passive({
    ...{ id: 11107, name: '重压', desc: '普通攻击有60%几率震伤对手，造成90%攻击的伤害。' },
    ...{ on: PassiveTriggerType.Atk, chance: 60, cd: 2 },
    ...{ skill_hurt_type: [Physics], hurt1_aims: TargetLimit.Enemy, hurt1_damage_attack_bonus: 9000 },
  }),
  normal({
    ...{ id: 12011, name: '尾针激光', desc: '射出激光，造成100%攻击的伤害。' },
    ...{ kind: [Far, Single, Physics], reach: 1.5, share: 10000, hits: [[whole, 350]] },
    acts: [act('attack', shot('fx_bullet_bee', 'fx_hit', 200))],
  }),
];
