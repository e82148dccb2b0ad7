/*
 * Turns a table of passive skills, keyed by mutation name, into a skill list. The helpers blow,
 * cure and at return partial field sets that a row spreads together with its trigger, cooldown and
 * states. The rows carry no id; the final map derives one from each key. Some rows feed others:
 * cold puts on the slowed state whose id shatter waits for, and wall raises the block rate that
 * counter profits from.
 */
import { type Mutation, mutationId } from '#content/features/lairMutations';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import {
  HurtType,
  PassiveTriggerType as On,
  StateConditionKind,
  SkillTargetType as Target,
  TargetLimit,
} from '#src/battle/rules/skillEnums';
import { passive, state } from './build';
import { StateId } from './states';

/**
 * Attack shares are stored in hundredths of a percent, so blow(60) yields 6000. Life thresholds
 * use the same scale: 50 * PERCENT is 5000, or 50%. A row's chance stays a whole percentage, as in
 * 20 for cover, but the Chance condition in brittle is scaled again, to 5000. Mixing the two
 * scales makes a value wrong by a factor of 100.
 */
const PERCENT = 100;

/** Shares are percentages of the attack. */
const blow = (share: number, kind = HurtType.Physics) => ({
  skill_hurt_type: [kind],
  hurt1_aims: TargetLimit.Enemy,
  hurt1_damage_attack_bonus: share * PERCENT,
});
/**
 * Counterpart of blow for healing: the damage field carries the amount healed, so cure(150) stores
 * 15000 for 150% of the attack. It sets no target_type, so a row must add toSelf or at(...) to say
 * who is healed.
 */
const cure = (share: number) => ({
  skill_hurt_type: [HurtType.Cure],
  hurt1_aims: TargetLimit.Friend,
  hurt1_damage_attack_bonus: share * PERCENT,
});
/**
 * The numbers after the target type qualify it: a count for the N targets, as in 2 for RandNEnemy,
 * or a list of classes in order of preference for ClassPriority. Without numbers the spread of
 * false adds nothing, so the target_param key is absent rather than an empty array.
 */
const at = (target_type: Target, ...target_param: number[]) => ({
  target_type,
  ...(target_param.length > 0 && { target_param }),
});
const toSelf = at(Target.Self);

/** The classes that support their team, most wanted first: the medic, the summoner and the controller. */
const supporters = [6, 2, 5];
/** The summoner's skill that calls a mechanical bee. */
const SUMMONING = 10_203;

/**
 * The Record type demands a row for each Mutation, so a new mutation without one fails to compile.
 * The meaning of threshold depends on the trigger: 800 is life points in greed, 5 is seconds in
 * ambush, 500 is 5% of life in herd, and shatter holds a state id. In conditions, 'A' refers to
 * the skill's owner and 'D' to its target: cold freezes if D is already slowed, and elder compares
 * the life of D with that of A. In spines, the second hit gives 20% plus 10% per level, hence the
 * 30% described at level 1.
 */
const rows: Readonly<Record<Mutation, Omit<Parameters<typeof passive>[0], 'id'>>> = {
  blast: {
    name: '尸爆',
    desc: '被击倒时炸开，对全体敌人造成60%攻击的伤害。',
    on: On.BeKill,
    cd: 1,
    ...at(Target.AllEnemy),
    ...blow(60, HurtType.Fire),
  },
  stubborn: {
    name: '不死',
    desc: '受到致命伤害时留下1点生命，3秒内不会倒下，冷却60秒。',
    on: On.NearDeath,
    cd: 60,
    ...toSelf,
    ...state(1, StateId.undying, 'self'),
  },
  spines: {
    name: '骨刺',
    desc: '每6秒射中最远的敌人，造成自身防御50%与攻击30%之和的伤害。',
    on: On.XSecond,
    cd: 6,
    ...at(Target.FarNEnemy, 1),
    skill_hurt_type: [HurtType.Far],
    hurt1_aims: TargetLimit.Enemy,
    hurt1_true: '#A@defendse#*0.5',
    hurt2_aims: TargetLimit.Enemy,
    hurt2_damage_attack_bonus: 20 * PERCENT,
    hurt2_damage_level: 10 * PERCENT,
  },
  omen: {
    name: '凶兆',
    desc: '幸运一击时为随机2名敌人留下烙印，3秒内每秒造成3%攻击外加50点的伤害，暴击更重。冷却4秒。',
    on: On.Lucky,
    cd: 4,
    ...at(Target.RandNEnemy, 2),
    ...state(1, StateId.branded, 'target'),
    state1_add: -50,
    state1_contribute: [[RoleAttrMap.violent_add_rate, 50 * PERCENT]],
  },
  reflex: {
    name: '痛觉反射',
    desc: '受到暴击时反击，造成50%攻击的伤害，冷却4秒。',
    on: On.BeCrit,
    cd: 4,
    ...blow(50),
  },
  cold: {
    name: '寒息',
    desc: '每8秒使一名支援型敌人迟缓；已经迟缓的会被冻结1.5秒。',
    on: On.XSecond,
    cd: 8,
    ...at(Target.ClassPriority, ...supporters),
    ...state(1, StateId.slowed, 'target'),
    ...state(2, StateId.frozen, 'target'),
    state2_condition: [StateConditionKind.HasBuff],
    state2_condition_parameter: [['D', StateId.slowed]],
  },
  shatter: {
    name: '碎冰',
    desc: '使敌人迟缓时造成40%攻击的冰霜伤害，冷却4秒。',
    on: On.AddBuff,
    threshold: StateId.slowed,
    cd: 4,
    ...blow(40, HurtType.Frost),
  },
  wall: {
    name: '骨墙',
    desc: '每10秒架起骨墙，5秒内格挡率提高50%。',
    on: On.XSecond,
    cd: 10,
    ...toSelf,
    ...state(1, StateId.guarding, 'self'),
  },
  counter: {
    name: '格挡反击',
    desc: '格挡攻击时反击，造成40%攻击的伤害，冷却3秒。',
    on: On.BeParry,
    cd: 3,
    ...blow(40),
  },
  greed: {
    name: '贪生',
    desc: '生命一次变化超过800点时攻击提高20%，持续6秒，冷却12秒。',
    on: On.HpChangeValueOverX,
    threshold: 800,
    cd: 12,
    ...toSelf,
    ...state(1, StateId.eager, 'self'),
  },
  herd: {
    name: '群怒',
    desc: '一次失去5%以上的生命时，全体同伴防御提高40%，持续5秒，冷却15秒。',
    on: On.HurtValueOverXPer,
    threshold: 5 * PERCENT,
    cd: 15,
    ...at(Target.SelfCamp),
    ...state(1, StateId.hardened, 'all'),
  },
  surge: {
    name: '过载',
    desc: '能量蓄满后，每12秒使攻击最高的同伴攻击提高20%，持续6秒。',
    on: On.PowerMax,
    cd: 12,
    ...at(Target.HighAttackFriends, 1),
    ...state(1, StateId.eager, 'all'),
  },
  feast: {
    name: '食尸',
    desc: '任何人倒下时，恢复相当于150%攻击的生命。',
    on: On.AnyDead,
    cd: 2,
    ...toSelf,
    ...cure(150),
  },
  transfusion: {
    name: '输血',
    desc: '治疗时，最近的2名同伴也恢复相当于50%攻击的生命，冷却5秒。',
    on: On.ReleaseCure,
    cd: 5,
    ...at(Target.NearNFriend, 2),
    ...cure(50),
  },
  sharing: {
    name: '共生',
    desc: '受到治疗时，最远的同伴也恢复相当于30%攻击的生命，冷却5秒。',
    on: On.onCured,
    cd: 5,
    ...at(Target.FarNFriend, 1),
    ...cure(30),
  },
  net: {
    name: '捕食',
    desc: '普通攻击时撕咬所有敌方召唤物，造成100%攻击的伤害，冷却5秒。',
    on: On.Atk,
    cd: 5,
    ...at(Target.CallMonster_Enemy),
    ...blow(100),
  },
  cover: {
    name: '护群',
    desc: '受到攻击时有20%几率为身边的同伴张开护盾，冷却10秒。',
    on: On.BeHit,
    chance: 20,
    cd: 10,
    ...at(Target.NearNFriend, 3),
    ...state(1, StateId.shielded, 'others'),
  },
  ambush: {
    name: '潜伏',
    desc: '战斗5秒后潜伏2秒，期间无法被选中。',
    on: On.EnterFightXSecond,
    threshold: 5,
    cd: 600,
    ...toSelf,
    ...state(1, StateId.hidden, 'self'),
  },
  elder: {
    name: '头领',
    desc: '每15秒，生命最高且超过自己的同伴陷入狂暴：攻击提高30%，持续10秒。',
    on: On.XSecond,
    cd: 15,
    ...at(Target.HighHpFriends, 1),
    ...state(1, StateId.raging, 'all'),
    state1_condition: [StateConditionKind.Formula],
    state1_condition_parameter: [['#D@now_hp#>#A@now_hp#']],
  },
  unbreakable: {
    name: '不坏',
    desc: '生命低于50%时，4秒内每次受到的伤害不超过生命上限的5%，冷却20秒。',
    on: On.HpLow,
    threshold: 50 * PERCENT,
    cd: 20,
    ...toSelf,
    ...state(1, StateId.unbreakable, 'self'),
  },
  afterimage: {
    name: '残影',
    desc: '生命低于30%时留下残影，2秒内闪避所有攻击，冷却30秒。',
    on: On.HpLow,
    threshold: 30 * PERCENT,
    cd: 30,
    ...toSelf,
    ...state(1, StateId.evading, 'self'),
  },
  hunt: {
    name: '狩猎',
    desc: '英雄的攻击被格挡时，对首领的伤害提高10%，持续6秒。',
    on: On.Parry,
    cd: 6,
    ...toSelf,
    ...state(1, StateId.hunting, 'self'),
  },
  opening: {
    name: '破绽',
    desc: '英雄的攻击未被格挡时有5%几率找到破绽，使敌人受到的伤害提高10%，持续6秒。',
    on: On.ParryFaild,
    chance: 5,
    cd: 6,
    ...state(1, StateId.exposed, 'target'),
  },
  luck: {
    name: '否极泰来',
    desc: '英雄受到幸运一击时，恢复相当于100%攻击的生命，冷却5秒。',
    on: On.BeLucky,
    cd: 5,
    ...toSelf,
    ...cure(100),
  },
  swarm: {
    name: '蜂群呼应',
    desc: '召唤者释放技能时，己方所有召唤物攻击提高20%，持续6秒，冷却6秒。',
    on: On.Skill,
    cd: 6,
    ...at(Target.CallMonster_Friend),
    ...state(1, StateId.eager, 'all'),
    state1_condition: [StateConditionKind.HasSkill],
    state1_condition_parameter: [['A', SUMMONING]],
  },
  hive: {
    name: '蜂巢补给',
    desc: '召唤者暴击时，自己的召唤物恢复相当于50%攻击的生命，冷却5秒。',
    on: On.Crit,
    cd: 5,
    ...at(Target.CallMonster_Owner),
    ...cure(50),
  },
  brittle: {
    name: '碎壳',
    desc: '英雄暴击时有50%几率击碎外壳，4秒内敌人每次至少失去相当于20%攻击的生命，冷却8秒。',
    on: On.Crit,
    cd: 8,
    ...state(1, StateId.brittle, 'target'),
    state1_condition: [StateConditionKind.Chance],
    state1_condition_parameter: [[50 * PERCENT]],
  },
};

/**
 * Object.entries widens the keys to string, which is why the name is cast back to Mutation. The
 * key is the input for the id, so renaming a row changes what mutationId receives. The skills come
 * out in the order in which the rows are written.
 */
export const mutationSkills = Object.entries(rows).map(([name, row]) =>
  passive({ ...row, id: mutationId(name as Mutation) }),
);
