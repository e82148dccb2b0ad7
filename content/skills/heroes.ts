/*
 * Lists the skill rows of eight classes, four rows each, through the builders of `build`. The
 * builder chooses the range, the default target and the cost columns, and spreads the row's own
 * columns last, so a column given here replaces a default. Damage and visuals are timed apart:
 * `hits` or `harm_time` say when damage or healing lands, `acts` when effects appear, so a change
 * to one needs the same change to the other. The small spread objects only group columns on a
 * line.
 */
import {
  HurtType,
  PassiveTriggerType,
  SkillRangeType,
  SkillTargetType,
  TargetLimit,
} from '#src/battle/rules/skillEnums';
import { act, onCaster, onTargets, shot } from './acts';
import { area, help, normal, passive, single, state } from './build';
import { StateId } from './states';

/**
 * Each `kind` names the distance, the number of targets and the sort of damage. It fills only the
 * column of damage types. The range itself comes from the builder, so `Single` goes with `normal`
 * and `single`, and `Group` with `area`.
 */
const { Near, Far, Single, Group, Physics, Magic, Fire, Poison } = HurtType;
/**
 * The share of a blow that lands in one hit. Skills with several hits split this sum, as in 3000 +
 * 3000 + 4000, and the parts must add up to it or the total in the description no longer holds.
 */
const whole = 10_000;

/** Shakes the screen when the blow lands. */
const quake = (at: number) => ({ shock: [at, 400, 0.12, 40] });

/**
 * The quake's shake starts with its hit at 700 ms, and the effect 20 ms earlier. The roar's
 * priority 9 replaces the 10 that powered skills get, and its states need separate slots, because
 * a second state in slot 1 would overwrite the first. For the passive, the 25% goes to the trigger
 * while the state keeps its full rate, so the chance counts once.
 */
const stoneWarrior = [
  normal({
    ...{ id: 10101, name: '重锤', desc: '挥动重锤，造成100%攻击的伤害。' },
    ...{ kind: [Near, Single, Physics], reach: 1, share: 10000, hits: [[whole, 480]] },
    acts: [act('attack', onTargets('fx_hit', 480))],
  }),
  area({
    ...{
      id: 10102,
      name: '裂地震击',
      desc: '锤击地面，对周围敌人造成160%攻击的伤害，每级提高2%，40%几率使其眩晕1.5秒。',
    },
    ...{ kind: [Near, Group, Physics], reach: 1, share: 16000, hits: [[whole, 700]] },
    ...{ radius: 3, cd: 10, power: 30, ...quake(700), ...state(1, StateId.stunned, 'target', 40) },
    acts: [act('skill', onTargets('fx_quake', 680, 'origin', 1200))],
  }),
  area({
    ...{ id: 10104, name: '挑衅怒吼', desc: '嘲讽4米内的敌人3秒，造成50%攻击的伤害，并获得相当于生命12%的护盾。' },
    ...{ kind: [Near, Group, Physics], reach: 2, share: 5000, hits: [[whole, 400]], radius: 4, cd: 14, power: 25 },
    // The second group lets the roar reach the warrior itself.
    ...{ hurt2_aims: TargetLimit.Self, priority: 9 },
    ...{ ...state(1, StateId.taunted, 'target'), ...state(2, StateId.shielded, 'self') },
    acts: [act('skill1', onCaster('fx_buff_shield', 300, 'origin', 1500))],
  }),
  passive({
    ...{ id: 10103, name: '岩化皮肤', desc: '受到攻击时有25%几率硬化皮肤，防御提高40%，持续5秒。' },
    ...{ on: PassiveTriggerType.BeHit, chance: 25, cd: 10, target_type: SkillTargetType.Self },
    ...state(1, StateId.hardened, 'self'),
  }),
];

/**
 * The swarm's 130% falls in three hits of 39%, 39% and 52%. The summoned bee's `pet_att` of 5000
 * and duration of 15 repeat the 50% and 15 seconds of the text, so they change together. The last
 * skill's cool-down of 1 second is too short for `passive` to mention.
 */
const hiveCaller = [
  normal({
    ...{ id: 10201, name: '蜂刺', desc: '派出一只机械蜂，造成90%攻击的伤害。' },
    ...{ kind: [Far, Single, Physics], reach: 6, share: 9000, hits: [[whole, 700]] },
    acts: [act('attack', shot('fx_bullet_bee', 'fx_hit', 350))],
  }),
  area({
    ...{
      id: 10202,
      name: '蜂群风暴',
      desc: '释放整个蜂群，对一片区域造成130%攻击的伤害，每级提高2%，并使敌人中毒5秒。',
    },
    ...{ kind: [Far, Group, Poison], reach: 6, share: 13000, radius: 3, cd: 11, power: 35 },
    hits: [
      [3000, 700],
      [3000, 900],
      [4000, 1100],
    ],
    ...state(1, StateId.poisoned, 'target', 60),
    acts: [act('skill', shot('fx_bullet_bee', 'fx_hit_green', 500), onTargets('fx_hit_green', 800))],
  }),
  single({
    ...{
      id: 10203,
      name: '机械蜂召唤',
      desc: '召唤一只机械蜂助战15秒，它拥有召唤者50%的生命和攻击，并分担30%的伤害。',
    },
    ...{ kind: [Far, Single, Physics], reach: 6, share: 5000, hits: [[whole, 700]] },
    ...{ pet_id: 1201, pet_att: 5000, pet_duration: 15, cd: 6, power: 20, priority: 12 },
    acts: [act('skill1', onCaster('fx_levelup', 200), shot('fx_bullet_bee', 'fx_hit', 400))],
  }),
  passive({
    ...{ id: 10204, name: '蜂巢回收', desc: '机械蜂消失时回收残骸，恢复相当于80%攻击的生命。' },
    ...{ on: PassiveTriggerType.CallerDead, cd: 1, target_type: SkillTargetType.Self },
    ...{ skill_hurt_type: [HurtType.Cure], hurt1_aims: TargetLimit.Self, hurt1_damage_attack_bonus: 8000 },
  }),
];

/**
 * The triple slash replaces the default target, the nearest enemy, with the one lowest on HP. Its
 * 240% splits into 72%, 72% and 96%, and each slash effect starts 10 ms before its hit. The last
 * skill has no damage columns: a kill only applies a state to the hero.
 */
const nightBlade = [
  normal({
    ...{ id: 10301, name: '影刃', desc: '双刃突刺，造成110%攻击的伤害。' },
    ...{ kind: [Near, Single, Physics], reach: 1, share: 11000, hits: [[whole, 300]] },
    acts: [act('attack', onTargets('fx_slash_purple', 290))],
  }),
  single({
    ...{ id: 10302, name: '夜幕绞杀', desc: '闪现到最虚弱的敌人身后连斩三次，共造成240%攻击的伤害，每级提高2%。' },
    ...{ kind: [Near, Single, Physics], reach: 0.6, share: 24000, cd: 9, power: 35 },
    hits: [
      [3000, 350],
      [3000, 550],
      [4000, 750],
    ],
    ...{ target_type: SkillTargetType.LowHpNEnemy, flash_to: 1 },
    ...{ flash_effect: ['fx_buff_attack', 'fx_slash_purple', 'mid'], kill_eff: 'fx_dead_elite' },
    acts: [act('skill', ...[340, 540, 740].map((at) => onTargets('fx_slash_purple', at)))],
  }),
  single({
    ...{ id: 10303, name: '割喉', desc: '造成150%攻击的伤害，每级提高2%，并使敌人流血4秒。' },
    ...{ kind: [Near, Single, Physics], reach: 1, share: 15000, hits: [[whole, 320]], cd: 6, power: 20, priority: 9 },
    ...state(1, StateId.bleeding, 'target'),
    acts: [act('attack', onTargets('fx_slash', 300))],
  }),
  passive({
    ...{ id: 10304, name: '猎杀时刻', desc: '击杀敌人后攻击提高20%，持续6秒。' },
    ...{ on: PassiveTriggerType.Kill, cd: 3, target_type: SkillTargetType.Self },
    ...state(1, StateId.eager, 'self'),
  }),
];

/**
 * Four equal hits of 2500 make 50% of the attack each, 200% in all. Without `as const` the mapped
 * pairs would be plain number arrays, which do not fit `Hit`. The effects run 10 ms ahead of the
 * hits, the last with the bigger one. The passive's threshold is in ten-thousandths, so 4000 is
 * 40% HP, unlike `chance`, which is in percent.
 */
const ironFist = [
  normal({
    ...{ id: 10401, name: '直拳', desc: '液压直拳，造成105%攻击的伤害。' },
    ...{ kind: [Near, Single, Physics], reach: 1, share: 10500, hits: [[whole, 290]] },
    acts: [act('attack', onTargets('fx_hit', 280))],
  }),
  area({
    ...{ id: 10402, name: '蒸汽连打', desc: '义臂过载连击四次，对身前敌人共造成200%攻击的伤害，每级提高2%。' },
    ...{ kind: [Near, Group, Physics], reach: 1, share: 20000, radius: 1.5, cd: 9, power: 30 },
    hits: [350, 520, 690, 860].map((at) => [2500, at] as const),
    acts: [act('skill', ...[340, 510, 680].map((at) => onTargets('fx_hit', at)), onTargets('fx_hit_big', 850))],
  }),
  single({
    ...{ id: 10403, name: '崩山上勾', desc: '造成170%攻击的伤害，每级提高2%，50%几率使敌人眩晕1.5秒。' },
    ...{ kind: [Near, Single, Physics], reach: 1, share: 17000, hits: [[whole, 420]], cd: 8, power: 25, priority: 9 },
    ...state(1, StateId.stunned, 'target', 50),
    acts: [act('skill1', onTargets('fx_hit_big', 400))],
  }),
  passive({
    ...{ id: 10404, name: '困兽之斗', desc: '生命低于40%时，伤害的30%转化为生命，持续6秒。' },
    ...{ on: PassiveTriggerType.HpLow, threshold: 4000, cd: 20, target_type: SkillTargetType.Self },
    ...state(1, StateId.bloodthirsty, 'self'),
  }),
];

/**
 * The tentacles rise from the ground at 780 ms, and both the damage and the shake follow at 840
 * ms, so these times move together. The ink's bullet leaves at 600 ms, with the splash on all
 * targets at the moment of damage. The passive silences in 15% of its triggers: that chance is on
 * the trigger, and the state itself has a rate of 100%.
 */
const deepGrasp = [
  normal({
    ...{ id: 10501, name: '触手鞭击', desc: '触手抽打，造成95%攻击的伤害。' },
    ...{ kind: [Far, Single, Physics], reach: 3, share: 9500, hits: [[whole, 400]] },
    acts: [act('attack', onTargets('fx_hit_blue', 390))],
  }),
  area({
    ...{
      id: 10502,
      name: '深渊缠绕',
      desc: '触手破土而出，对一片区域造成140%攻击的伤害，每级提高2%，60%几率使敌人眩晕1.5秒。',
    },
    ...{ kind: [Far, Group, Magic], reach: 5, share: 14000, hits: [[whole, 840]], radius: 3, cd: 11, power: 35 },
    ...{ ...quake(840), ...state(1, StateId.stunned, 'target', 60) },
    acts: [act('skill', onTargets('fx_tentacles', 780, 'origin', 1400))],
  }),
  area({
    ...{ id: 10503, name: '墨汁喷涌', desc: '对一片区域造成90%攻击的伤害，每级提高2%，并使敌人出手变慢4秒。' },
    ...{ kind: [Far, Group, Magic], reach: 5, share: 9000, hits: [[whole, 840]] },
    ...{ radius: 2.5, cd: 8, power: 20, priority: 9, ...state(1, StateId.slowed, 'target') },
    acts: [act('skill1', shot('fx_bullet_blue', 'fx_hit_blue', 600), onTargets('fx_hit_blue', 840))],
  }),
  passive({
    ...{ id: 10504, name: '封喉触须', desc: '攻击有15%几率使敌人沉默3秒。' },
    ...{ on: PassiveTriggerType.Hit, chance: 15, cd: 8 },
    ...state(1, StateId.silenced, 'target'),
  }),
];

/**
 * `help` takes no `share` or `hits`, so the healing skills write the bonus and `harm_time` columns
 * directly: 18000 is 180% of the attack, and each level adds 200, or 2%. `count` becomes the
 * target parameter, here three or two allies. The healing lands 80 ms after the effect starts. The
 * passive heals the hero alone and costs no power.
 */
const dawnDoctor = [
  normal({
    ...{ id: 10601, name: '注射枪', desc: '发射药剂针，造成110%攻击的伤害。' },
    ...{ kind: [Far, Single, Physics], reach: 6, share: 11000, hits: [[whole, 600]] },
    acts: [act('attack', shot('fx_bullet_green', 'fx_hit_green', 300))],
  }),
  help({
    ...{ id: 10602, name: '纳米曙光', desc: '为生命最低的三名队友恢复180%攻击的生命，每级提高2%，并解除异常。' },
    ...{ count: 3, cd: 10, power: 30, hurt1_damage_attack_bonus: 18000, harm_time: [780] },
    ...state(1, StateId.cleansed, 'friend'),
    acts: [act('skill', onTargets('fx_heal', 700, 'origin', 1500))],
  }),
  help({
    ...{ id: 10603, name: '纳米护盾', desc: '为生命最低的两名队友加上相当于生命12%的护盾，并使其再生4秒。' },
    ...{ count: 2, cd: 12, power: 25, priority: 9, hurt1_damage_attack_bonus: 3000, harm_time: [780] },
    ...{ ...state(1, StateId.shielded, 'friend'), ...state(2, StateId.mending, 'friend') },
    acts: [act('skill1', onTargets('fx_buff_shield', 700, 'origin', 1200))],
  }),
  passive({
    ...{ id: 10604, name: '应急药剂', desc: '生命低于50%时恢复150%攻击的生命。' },
    ...{ on: PassiveTriggerType.HpLow, threshold: 5000, cd: 15, target_type: SkillTargetType.Self },
    ...{ skill_hurt_type: [HurtType.Cure], hurt1_aims: TargetLimit.Self, hurt1_damage_attack_bonus: 15000 },
  }),
];

/**
 * The muzzle flash comes 10 ms before the bullet, and a speed of 26 is stored as 13. In the
 * barrage each bullet leaves 180 to 200 ms before its hit, and only the first and last hits show
 * the big effect. The passive's threshold of 0 is still written to the row, because `passive`
 * tests for undefined. As a skill of the fight's start, it gets neither a shown name nor a
 * sentence about its cool-down.
 */
const hawkGunner = [
  normal({
    ...{ id: 10701, name: '点射', desc: '精准点射，造成105%攻击的伤害。' },
    ...{ kind: [Far, Single, Physics], reach: 7, share: 10500, hits: [[whole, 350]] },
    acts: [act('attack', onCaster('fx_muzzle', 90, 'gun', 300), shot('fx_bullet', 'fx_hit', 100, 26))],
  }),
  area({
    ...{ id: 10702, name: '猎鹰弹幕', desc: '呼叫无人机齐射，对一片区域共造成190%攻击的伤害，每级提高2%。' },
    ...{ kind: [Far, Group, Fire], reach: 7, share: 19000, radius: 2.5, cd: 10, power: 35, ...quake(500) },
    hits: [350, 580, 810, 1040].map((at) => [2500, at] as const),
    acts: [
      act(
        'skill',
        ...[150, 390, 620, 860].map((at) => shot('fx_bullet', 'fx_hit', at, 26)),
        ...[350, 1040].map((at) => onTargets('fx_hit_big', at)),
      ),
    ],
  }),
  single({
    ...{ id: 10703, name: '穿甲弹', desc: '造成160%攻击的伤害，每级提高2%，并使敌人的防御降低30%，持续6秒。' },
    ...{ kind: [Far, Single, Physics], reach: 7, share: 16000, hits: [[whole, 350]], cd: 7, power: 20, priority: 9 },
    ...state(1, StateId.cracked, 'target'),
    acts: [act('attack', onCaster('fx_muzzle', 90, 'gun', 300), shot('fx_bullet_blue', 'fx_hit_big', 100, 26))],
  }),
  passive({
    ...{ id: 10704, name: '鹰眼', desc: '战斗开始时锁定弱点，整场战斗暴击率提高15%。' },
    ...{ on: PassiveTriggerType.EnterFightXSecond, threshold: 0, cd: 600, target_type: SkillTargetType.Self },
    ...state(1, StateId.keenEyed, 'self'),
  }),
];

/**
 * The plasma jet is built by `area` but hits a rectangle. Its radius of 0 only satisfies the type:
 * `area` first writes a circle with [0], then the row's own `Rect` and [8, 2] replace both, which
 * works only while the builder spreads the row last. The storm's damage and shake share 950 ms,
 * 100 ms after its effect begins. The passive's 6000 is 60% of the attack, and it has no bonus per
 * level.
 */
const pulseMage = [
  normal({
    ...{ id: 10801, name: '电弧', desc: '放出电弧，造成100%攻击的伤害。' },
    ...{ kind: [Far, Single, Magic], reach: 6, share: 10000, hits: [[whole, 700]] },
    acts: [act('attack', shot('fx_bullet_blue', 'fx_hit_blue', 380))],
  }),
  area({
    ...{ id: 10802, name: '脉冲雷暴', desc: '引爆整片电场，对大范围敌人造成180%攻击的伤害，每级提高2%。' },
    ...{ kind: [Far, Group, Magic], reach: 6, share: 18000, hits: [[whole, 950]], radius: 4, cd: 12, power: 40 },
    ...{ ...quake(950), bsef_param: [1200], time_slow: [900, 100, 0.5, 250] },
    acts: [act('skill', onTargets('fx_thunder', 850, 'origin', 1400))],
  }),
  area({
    ...{ id: 10803, name: '等离子射流', desc: '沿直线造成130%攻击的伤害，每级提高2%，50%几率使敌人灼烧4秒。' },
    ...{
      kind: [Far, Group, Fire],
      reach: 5,
      share: 13000,
      hits: [[whole, 930]],
      radius: 0,
      cd: 8,
      power: 25,
      priority: 9,
    },
    ...{ hurt_range_type: SkillRangeType.Rect, range_params: [8, 2], ...state(1, StateId.burning, 'target', 50) },
    acts: [act('skill1', shot('fx_bullet', 'fx_hit_big', 800, 26), onTargets('fx_hit', 930))],
  }),
  passive({
    ...{ id: 10804, name: '静电反击', desc: '受到攻击时有20%几率放电，对攻击者造成60%攻击的伤害。' },
    ...{ on: PassiveTriggerType.BeHit, chance: 20, cd: 3 },
    ...{ skill_hurt_type: [Magic], hurt1_aims: TargetLimit.Enemy, hurt1_damage_attack_bonus: 6000 },
  }),
];

/** The skills of the playable classes: the normal attack, two for power, one that answers by itself. */
export const heroSkills = [
  stoneWarrior,
  hiveCaller,
  nightBlade,
  ironFist,
  deepGrasp,
  dawnDoctor,
  hawkGunner,
  pulseMage,
].flat();
