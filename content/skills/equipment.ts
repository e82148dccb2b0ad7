/*
 * Gives each of the twelve places for equipment one passive skill, tied to the best piece for that
 * place. `byPart` holds the skills without ids, and the exported list adds id and icon from the
 * place number before `passive` completes the rows. `skillOfPiece` derives the same id, so an item
 * and its skill row agree without a lookup table. One more skill, the overload shot, belongs to no
 * piece.
 */
import { equipment } from '#content/features/equipment';
import { RoleAttrMap } from '#src/battle/rules/RoleAttrMap';
import { HurtType, PassiveTriggerType, SkillTargetType, TargetLimit } from '#src/battle/rules/skillEnums';
import { passive, state } from './build';
import { StateId } from './states';

const BEST_QUALITY = 4;
const PERCENT = 100;
/**
 * These two places are named because other skills refer to them: the beam's id is exported, and
 * the overload shot borrows the mecha's icon. Both also serve as keys in `byPart`.
 */
const [MAIN_WEAPON, MECHA] = [6, 7];

/**
 * Places 1 to 12 give the ids 14301 to 14312, which leaves 14321 free for the overload shot.
 */
const idOf = (part: number): number => 14_300 + part;
/**
 * Expects a piece of the best quality for every place asked for. The icons are read while the
 * module loads, so a place in `byPart` without such a piece makes the import throw.
 */
const pieceAt = (part: number) => equipment.find((piece) => piece.quality === BEST_QUALITY && piece.part === part)!;
const iconOf = (part: number): string => `uiRes/headicon/item_${pieceAt(part).picture}.png`;

/** The main weapon's skill, whose chance the state `surging` raises. */
export const PIERCING_BEAM = idOf(MAIN_WEAPON);
/** The skill that a hero has only during the state `overloaded`. */
export const OVERLOAD_SHOT = 14_321;

/**
 * Added to skills that only change their wearer. Skills that hit leave it out, since it would
 * point them at the hero.
 */
const toSelf = { target_type: SkillTargetType.Self };

/** `share` is a percentage of the attack. */
const blow = (share: number) => ({
  skill_hurt_type: [HurtType.Physics],
  hurt1_aims: TargetLimit.Enemy,
  hurt1_damage_attack_bonus: share * PERCENT,
});

/** By the place where the piece is worn. A hero can have all twelve at once, so each is weak. */
const byPart: Readonly<Record<number, Omit<Parameters<typeof passive>[0], 'id'>>> = {
  1: {
    name: '鹰群协同',
    desc: '召唤物普通攻击时有30%几率追加一击，造成20%攻击的伤害，冷却5秒。',
    on: PassiveTriggerType.Atk,
    chance: 30,
    cd: 5,
    pet_skill: 1,
    ...blow(20),
  },
  2: {
    name: '神经屏蔽',
    desc: '被眩晕后4秒内不再受到控制，冷却30秒。',
    on: PassiveTriggerType.BeAddBuff,
    threshold: StateId.stunned,
    cd: 30,
    ...toSelf,
    ...state(1, StateId.steadfast, 'self'),
  },
  3: {
    name: '自净内衬',
    desc: '中毒时立即解毒，冷却30秒。',
    on: PassiveTriggerType.BeAddBuff,
    threshold: StateId.poisoned,
    cd: 30,
    ...toSelf,
    ...state(1, StateId.detoxified, 'self'),
  },
  4: {
    name: '绝不后退',
    desc: '队友倒下时立即恢复相当于10%攻击的生命，之后3秒每秒再恢复一次，冷却30秒。',
    on: PassiveTriggerType.PartnerDead,
    cd: 30,
    ...toSelf,
    ...state(1, StateId.rallying, 'self'),
  },
  5: {
    name: '紧急喷射',
    desc: '生命低于20%时向后闪开2米，冷却60秒。',
    on: PassiveTriggerType.HpLow,
    threshold: 2000,
    cd: 60,
    ...toSelf,
    flash_out: [2, 180],
    flash_effect: ['fx_hit_blue', 'fx_hit_blue', 'mid'],
  },
  [MAIN_WEAPON]: {
    name: '粒子贯穿',
    desc: '释放技能时有20%几率射击生命最高的敌人，造成20%攻击的伤害，无视其50%的防御，冷却10秒。',
    on: PassiveTriggerType.Skill,
    chance: 20,
    cd: 10,
    target_type: SkillTargetType.HighHpEmenies,
    tmp_att: [[RoleAttrMap.defy_defense_rate, 5000]],
    ...blow(20),
  },
  [MECHA]: {
    name: '超载',
    desc: '战斗10秒后耗尽充能，超载5秒：普通攻击追加10%攻击的伤害。冷却60秒。',
    on: PassiveTriggerType.EnterFightXSecond,
    threshold: 10,
    cd: 60,
    ...toSelf,
    ...state(1, StateId.overloaded, 'self'),
  },
  8: {
    name: '倒刺',
    desc: '受到攻击时有2%几率使攻击者迟缓、破甲并流血，冷却60秒。',
    on: PassiveTriggerType.BeHit,
    chance: 2,
    cd: 60,
    ...state(1, StateId.slowed, 'target'),
    ...state(2, StateId.cracked, 'target'),
    ...state(3, StateId.bleeding, 'target'),
  },
  9: {
    name: '充能',
    desc: '生命全满时获得充能：攻击提高1%，持续6秒，冷却20秒。',
    on: PassiveTriggerType.HpHight,
    threshold: 10_000,
    cd: 20,
    // A whole team triggers it at the start of a fight.
    skill_name: undefined,
    ...toSelf,
    ...state(1, StateId.charged, 'self'),
  },
  10: {
    name: '战功烙印',
    desc: '敌人倒下时灼伤攻击最高的敌人3秒，每秒造成3%攻击的伤害，可以暴击，时间可叠加。冷却20秒。',
    on: PassiveTriggerType.EmenyDead,
    cd: 20,
    target_type: SkillTargetType.HighAttackEmenies,
    ...state(1, StateId.branded, 'target'),
  },
  11: {
    name: '强充能',
    desc: '暴击时获得强充能，取代充能：攻击提高2%，粒子贯穿的几率升至50%，持续6秒，冷却20秒。',
    on: PassiveTriggerType.Crit,
    cd: 20,
    ...toSelf,
    ...state(1, StateId.surging, 'self'),
  },
  12: {
    name: '翼刃三叠',
    desc: '命中流血的敌人时追加一击，伤害为攻击的10%、自身防御的10%与生命上限的0.5%之和，冷却15秒。',
    on: PassiveTriggerType.HitAndHasBuff,
    threshold: StateId.bleeding,
    cd: 15,
    ...blow(10),
    hurt2_aims: TargetLimit.Enemy,
    hurt2_true: '#A@defendse#*0.1',
    hurt3_aims: TargetLimit.Enemy,
    hurt3_true: '#A@hp#*0.005',
  },
};

/** Returns the skill that a piece gives its wearer. Only the best quality has one. */
export const skillOfPiece = (itemId: number, part: number): number | undefined =>
  pieceAt(part).id === itemId ? idOf(part) : undefined;

/**
 * Object keys are strings, so `+part` turns them back into numbers before the id is added up. The
 * descriptions in `byPart` name their cool-downs themselves, so `passive` appends nothing. The
 * overload shot's 0.1 seconds are below the limit for that sentence, so its text stays silent
 * about the pause.
 */
export const equipmentSkills = [
  ...Object.entries(byPart).map(([part, skill]) => passive({ ...skill, id: idOf(+part), icon: iconOf(+part) })),
  passive({
    id: OVERLOAD_SHOT,
    name: '超载射击',
    desc: '普通攻击追加10%攻击的伤害。',
    icon: iconOf(MECHA),
    on: PassiveTriggerType.Atk,
    cd: 0.1,
    ...blow(10),
  }),
];
