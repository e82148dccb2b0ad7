import type { Formula } from '#src/config/rows/Row';
import { WHOLE } from '#src/config/units';
import { combat, EAFCompType, type Entity, type FighterComp, HurtEffectType, type HurtInfo, port } from '#src/ecs/core';
import type { FighterData } from '../FighterConfig';
import { checkUnAttKey, getFormulaValue } from '../formulaValue';
import { factorOf, HurtCalcUtil } from '../HurtCalcUtil';
import { MathUtil } from '../MathUtil';
import type { SkillItem } from '../SkillItem';
import type { SkillState } from '../SkillState';
import { HitRollKind, PassiveTriggerType, SkillType } from '../skillEnums';
import { probability } from './rolls';
import { checkTarIsUnLimit } from './targets';

/** The totals of a skill's damage groups that apply to a target. */
export interface HurtAddInfo {
  realHurt: number;
  /** Fraction of the attack, in ten-thousandths. `hurtLvlAddRate` is added per skill level. */
  atkAddRate: number;
  hurtLvlAddRate: number;
  canHurt: boolean;
}

/** Passive skills triggered by an event, for the caller to release. */
export interface RaisedPassives {
  casterPassives: SkillItem[];
  targetPassives: SkillItem[];
}

export interface HurtResult extends RaisedPassives {
  hurt: number;
  hurtEffectType?: keyof typeof HurtEffectType;
}

/** Adds up the damage groups, stopping at the first that does not apply to the target. */
export function getSkillHurtAddInfo(
  skill: SkillItem,
  isSameCamp: boolean,
  isSelf: boolean,
  attacker: FighterData,
  defender: FighterData,
): HurtAddInfo {
  const evaluate = (formula: Formula | undefined): number =>
    Number(getFormulaValue(attacker, defender, checkUnAttKey(formula, [skill.lvl])));
  const info = { realHurt: 0, atkAddRate: 0, hurtLvlAddRate: 0, canHurt: false };
  for (const n of [1, 2, 3] as const) {
    if (!checkTarIsUnLimit(skill[`hurt${n}_aims`], isSameCamp, isSelf)) break;
    info.canHurt = true;
    info.realHurt += evaluate(skill[`hurt${n}_true`]);
    info.atkAddRate += evaluate(skill[`hurt${n}_damage_attack_bonus`]);
    info.hurtLvlAddRate += evaluate(skill[`hurt${n}_damage_level`]);
  }
  info.realHurt += skill.extra_hurt;
  return info;
}

/** Returns the rate in ten-thousandths. Damage divides it first and heals divide last, which affects the rounding. */
const rateOf = ({ lvl }: SkillItem, { atkAddRate, hurtLvlAddRate }: HurtAddInfo): number =>
  atkAddRate + lvl * hurtLvlAddRate;

/**
 * Rolls a hit of a damaging skill. Every roll and every passive check draws from the seeded generator, so their order
 * must be the same on client and server.
 */
export function judgeAndCaculateHurtSkill(
  casterSkills: SkillState,
  skill: SkillItem,
  _caster: Entity,
  fighter: FighterComp,
  target: Entity,
  _fighters: readonly Entity[],
  isPassive: boolean,
  added: HurtAddInfo,
): HurtResult {
  const defending = target[EAFCompType.Fighter];
  const result: HurtResult = { hurt: 0, casterPassives: [], targetPassives: [] };
  if (!defending) return result;
  const [a, d] = [fighter.baseData, defending.baseData];
  const { casterPassives, targetPassives } = result;
  const outcomes: HurtEffectType[] = [];
  const raise = (trigger: PassiveTriggerType, params?: readonly unknown[]) =>
    casterPassives.push(...combat.onTriggerPassive(casterSkills, trigger, params));
  const raiseOnTarget = (trigger: PassiveTriggerType) =>
    targetPassives.push(...combat.onTriggerPassive(defending.skillState, trigger));
  /** Rolls an outcome that may trigger passives on both sides. */
  const passes = (
    kind: HitRollKind,
    outcome: HurtEffectType,
    own?: PassiveTriggerType,
    other?: PassiveTriggerType,
  ): boolean => {
    if (!probability(a, d, kind)) return false;
    outcomes.push(outcome);
    if (own && !isPassive) raise(own);
    if (other && !isPassive) raiseOnTarget(other);
    return true;
  };

  let hurt: number;
  if (passes(HitRollKind.Penetrate, HurtEffectType.C)) {
    hurt = (a.attack ?? 0) * factorOf(a.penetrate_add_rate, (d.penetrate_mininjury_rate ?? 0) - WHOLE, 1);
  } else if (probability(a, d, HitRollKind.Hit)) {
    hurt = afterDefence(a, d);
  } else {
    result.hurtEffectType = 'S';
    return result;
  }
  if (!isPassive) {
    raise(PassiveTriggerType.Hit);
    raise(PassiveTriggerType.HitAndHasBuff, [...defending.buffState.buffMap.keys()]);
    raiseOnTarget(PassiveTriggerType.BeHit);
  }

  if (passes(HitRollKind.Ward, HurtEffectType.G, PassiveTriggerType.Parry, PassiveTriggerType.BeParry)) {
    hurt *= factorOf(0, d.ward_reduce_rate, 0.05);
  } else {
    raise(PassiveTriggerType.ParryFaild);
  }
  if (passes(HitRollKind.Luck, HurtEffectType.X, PassiveTriggerType.Lucky, PassiveTriggerType.BeLucky)) {
    hurt *= factorOf((a.luck_add_rate ?? 0) + 2000, d.luck_mininjury_rate, 1);
  } else {
    hurt *= MathUtil.seededRandomInt(8000, 12_000) / WHOLE;
  }
  if (passes(HitRollKind.Violent, HurtEffectType.B, PassiveTriggerType.Crit, PassiveTriggerType.BeCrit)) {
    hurt *= factorOf((a.violent_add_rate ?? 0) + 3000, d.violent_mininjury_rate, 1);
  }
  const isDeadly = passes(HitRollKind.Deadly, HurtEffectType.Z);
  hurt *= skillFactor(skill, a, d, isDeadly);

  const real = Math.max(0, (a.real_hurt ?? 0) - (d.real_defense ?? 0)) + added.realHurt;
  const kinds = HurtCalcUtil.hurtAddSubRateCal(skill.skill_hurt_type, a, d);
  const whole = Math.floor(withinLimits((hurt * (rateOf(skill, added) / WHOLE) + real) * kinds, d));
  if (whole < 0) port.log.e(`技能id:${skill.id} 伤害小于0`);
  result.hurt = -whole * (skill.hurtScale ?? 1) || 0;
  if (outcomes.length > 0) result.hurtEffectType = letterOf(Math.min(...outcomes));
  return result;
}

const letterOf = (outcome: HurtEffectType) => HurtEffectType[outcome] as keyof typeof HurtEffectType;

/** At least a tenth of the attack gets through the defence. */
function afterDefence({ attack = 0, defy_defense_rate = 0 }: FighterData, target: FighterData): number {
  const { defendse = 0, defy_resist_rate = 0 } = target;
  const ignored = Math.min(1, Math.max(0, (defy_defense_rate - defy_resist_rate) / WHOLE));
  return Math.max(0.1 * attack, attack - defendse * (1 - ignored));
}

function skillFactor({ skill_type }: SkillItem, a: FighterData, d: FighterData, isDeadly: boolean): number {
  if (!isDeadly && skill_type === SkillType.Normal) return factorOf(a.com_att_rate, d.com_att_mininjury_rate);
  const deadly = isDeadly ? Math.max(0, (a.deadly_add_rate ?? 0) - (d.deadly_mininjury_rate ?? 0)) : 0;
  return factorOf((a.skill_add_rate ?? 0) + deadly, d.skill_mininjury_rate);
}

/** Some fighters have an upper or lower limit on the damage of a single hit. */
function withinLimits(hurt: number, { accept_hurt_max, accept_hurt_min }: FighterData): number {
  const capped = accept_hurt_max ? Math.min(hurt, accept_hurt_max) : hurt;
  return accept_hurt_min ? Math.max(capped, accept_hurt_min) : capped;
}

/** Heals make no random rolls. */
export function caculateCureSkill(
  skill: SkillItem,
  _caster: Entity,
  { baseData }: FighterComp,
  target: Entity,
  _fighters: readonly Entity[],
  added: HurtAddInfo,
): HurtInfo {
  const { attack = 0, cure_markup_rate = 0 } = baseData;
  const received = 1 + (target[EAFCompType.Fighter]?.baseData.rec_cure_rate ?? 0) / WHOLE;
  const amount = (attack * rateOf(skill, added)) / WHOLE + added.realHurt;
  const hurt = Math.floor(amount * (1 + cure_markup_rate / WHOLE) * received);
  if (hurt < 0) port.log.e(`技能id:${skill.id} 治疗小于0`);
  return { hurt, hurtShield: 0, delayTime: 0 };
}
