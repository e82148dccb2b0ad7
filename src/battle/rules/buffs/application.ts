/*
 * Works out what one application of a buff does and carries it out on the fighter that has the
 * buff. effectiveBuffAtt first overrides skill fields, then lets calculBuffEffectValue turn the
 * formula into an amount, which becomes damage, healing or an attribute change depending on
 * gain_type. The amount and the old skill values are stored on the buff itself, where rollBackAtt
 * finds them to undo the application. Rates are parts of WHOLE, and a missing rate counts as 0.
 */
import { WHOLE } from '#src/config/units';
import {
  EAFCompType,
  type Entity,
  FighterComp,
  type HurtEffectType,
  port,
  RoleInfoComp,
  RoleStateComp,
} from '#src/ecs/core';
import { addTmpAtt, changeAttValue, rollbackTmpAtt } from '../attributes';
import { BattleLogCompare } from '../BattleLogCompare';
import { type Buff, BuffGainType } from '../Buff';
import type { FighterData } from '../FighterConfig';
import { FighterUtil } from '../FighterUtil';
import { checkUnAttKey, getFormulaValue } from '../formulaValue';
import { HurtCalcUtil } from '../HurtCalcUtil';
import { MathUtil } from '../MathUtil';
import { type AttributeName, RoleAttrMap } from '../RoleAttrMap';
import { getSkillById } from '../SkillState';
import { HurtType } from '../skillEnums';
import { logBuff } from './log';
import { isState, overrideOf } from './rollback';

/** Attributes that add duration and stacks to debuffs of each damage type. */
const bonuses: Partial<Record<HurtType, readonly [time: AttributeName, layers: AttributeName]>> = {
  [HurtType.Fire]: ['light_time_add_rate', 'light_layer_add'],
  [HurtType.Bleed]: ['bleed_time_add_rate', 'bleed_layer_add'],
  [HurtType.Poison]: ['poison_time_add_rate', 'poison_layer_add'],
};

/**
 * Takes the best bonus among the buff's damage types instead of adding them up. The factor starts
 * at 1 and the layers at 0, so a negative type bonus changes nothing. With 5000 for fire and -9000
 * for poison the factor is max(1, 1.5, 0.1) = 1.5, and a negative_time_add_rate of 1000 then makes
 * it 1.5 * 1.1 = 1.65.
 */
export function getBuffDurationAddRateAndExtraOverlayer(
  { atk_type: kinds = [], gain_type }: Buff,
  caster: FighterData,
): { durAddRate: number; extraLayerCount: number } {
  let durAddRate = 1;
  let extraLayerCount = 0;
  // Control and frost have no entry in bonuses but still count as negative, so that
  // negative_time_add_rate applies to them.
  let isNegative = gain_type === BuffGainType.ctrl || kinds.includes(HurtType.Frost);
  for (const kind of kinds as readonly HurtType[]) {
    const bonus = bonuses[kind];
    if (!bonus) continue;
    isNegative = true;
    durAddRate = Math.max(durAddRate, 1 + (caster[bonus[0]] ?? 0) / WHOLE);
    extraLayerCount = Math.max(extraLayerCount, caster[bonus[1]] ?? 0);
  }
  if (isNegative) durAddRate *= 1 + (caster.negative_time_add_rate ?? 0) / WHOLE;
  return { durAddRate, extraLayerCount };
}

/** Calculates the amount of one application of a buff. */
export function calculBuffEffectValue(
  buff: Buff,
  caster: FighterData,
  carrier: FighterData,
): { value: number; isCrit: boolean } {
  const formulaValue = (): number =>
    Number(getFormulaValue(caster, carrier, checkUnAttKey(buff.num, [buff.castSkillLv ?? 0])));
  // Control leaves before the temporary attributes are added: it ignores layers, critical hits and
  // addValue, and has nothing to roll back here.
  if (buff.gain_type === BuffGainType.ctrl) return { value: formulaValue(), isCrit: false };

  // The raise lasts until rollbackTmpAtt below, so the formula, the kind factor and the critical
  // rates must all be read in between.
  const raised = addTmpAtt(caster, buff.tempAttArr ?? []);
  let value = formulaValue() * buff.nowOverlayCont * kindFactor(buff, caster, carrier);
  const { violent = 0, violent_add_rate = 0 } = caster;
  // The && skips the draw for a buff that can't be critical, so it takes no number from the seeded
  // generator. With violent at 6000 and no resistance, a draw of 5000 is critical, and a
  // violent_add_rate of 5000 turns -100 into -150.
  const isCrit = !!buff.crit_able && MathUtil.seededRandomInt(1, WHOLE) <= violent - (carrier.violent_resist_rate ?? 0);
  if (isCrit) value += (value * violent_add_rate) / WHOLE;
  rollbackTmpAtt(caster, raised);
  // addValue comes last, so neither layers nor a critical hit multiply it. Math.floor rounds down
  // for both signs: 10.5 becomes 10, but -10.5 becomes -11.
  return { value: Math.floor(value + buff.addValue), isCrit };
}

/**
 * Healing multiplies the rates of both sides, so 2000 for the caster and 1000 for the carrier give
 * 1.2 * 1.1 = 1.32. Damage without a damage type keeps the factor 1.
 */
function kindFactor({ gain_type, atk_type }: Buff, caster: FighterData, carrier: FighterData): number {
  if (gain_type === BuffGainType.cure) {
    return (1 + (caster.cure_markup_rate ?? 0) / WHOLE) * (1 + (carrier.rec_cure_rate ?? 0) / WHOLE);
  }
  if (gain_type === BuffGainType.hurt && atk_type?.length) {
    return HurtCalcUtil.hurtAddSubRateCal(atk_type, caster, carrier);
  }
  return 1;
}

/** Applies a buff to its carrier once. */
export function effectiveBuffAtt(buff: Buff, carrier: Entity, fighters: readonly Entity[]): void {
  const fighter = carrier[EAFCompType.Fighter];
  if (!fighter) return;
  logBuff(`【Buff处理】处理buff生效,${buff.id},name:${buff.state_name}`);
  // Skills are handled separately, because changeFighter returns early for a buff without an
  // attribute or an amount.
  overrideSkills(buff, fighter);
  changeFighter(buff, carrier, fighter, fighters);
  if (BattleLogCompare.openLog) BattleLogCompare.clientBuffLog(buff, fighter);
}

function changeFighter(buff: Buff, carrier: Entity, fighter: FighterComp, fighters: readonly Entity[]): void {
  // A buff keeps working after its caster has left the fight.
  const caster = (fighters.find(({ id }) => id === buff.casterId) ?? buff.caster)?.[EAFCompType.Fighter];
  const name = buff.attribute_id === undefined ? undefined : RoleAttrMap[buff.attribute_id];
  if (!caster || !name || !buff.num) return;

  const { value, isCrit } = calculBuffEffectValue(buff, caster.baseData, fighter.baseData);
  // rollBackAtt later subtracts exactly this amount. The suppression of damage below is not part
  // of it.
  buff.nowAddAttValue = value;
  const hurtEffectType = isCrit ? 'B' : undefined;
  if (buff.gain_type === BuffGainType.hurt) {
    changeHp({
      buff,
      carrier,
      fighters,
      hurtEffectType,
      value: HurtCalcUtil.caculSuppressHurt(caster, fighter, value),
    });
  } else if (buff.gain_type === BuffGainType.cure) {
    if (carrier.lock) showCure(carrier, fighter, value, hurtEffectType);
    else changeHp({ buff, carrier, fighters, hurtEffectType, value });
  } else {
    changeAttribute(buff, carrier, fighters, name as AttributeName);
  }
}

/**
 * Saves the old value of the field for each skill before writing, so that restoreSkills can put it
 * back. Skills that the fighter lacks are skipped.
 */
function overrideSkills(buff: Buff, { skillState }: FighterComp): void {
  const override = overrideOf(buff);
  if (!override) return;
  const { skillIds, field, value } = override;
  for (const id of skillIds) {
    const item = getSkillById(skillState, id);
    if (!item) continue;
    const old: unknown = Reflect.get(item, field);
    buff.skillOldAttMap ??= new Map();
    buff.skillOldAttMap.set(id, old);
    // The new value takes the type of the old one, so 5 is written as 5, '5' or [5]. A field of
    // another type, such as an undefined one, stays as it is.
    if (typeof old === 'number') Reflect.set(item, field, value);
    else if (typeof old === 'string') Reflect.set(item, field, `${value}`);
    else if (Array.isArray(old)) Reflect.set(item, field, [value]);
    logBuff(`【Buff处理】修改技能:${id},${field}`, value);
  }
}

function changeAttribute(buff: Buff, carrier: Entity, fighters: readonly Entity[], name: AttributeName): void {
  const { nowAddAttValue: value, attribute_id = 0, casterId } = buff;
  logBuff(`【Buff处理】修改属性:${name}`, value);
  if (name === 'now_power') {
    FighterComp.changeNowPower(carrier, value, undefined, fighters);
    return;
  }
  const { baseData } = carrier[EAFCompType.Fighter]!;
  changeAttValue(baseData, name, value);
  FighterComp.updateUIHpByAttKey(carrier, baseData, name);
  if (!isState(attribute_id)) return;
  // An amount above 0 switches the state on, and any other amount switches it off.
  if (value > 0) RoleStateComp.setEntityStateType(carrier, attribute_id, casterId);
  else RoleStateComp.removeEntityState(carrier, attribute_id);
}

interface HpChange {
  buff: Buff;
  carrier: Entity;
  fighters: readonly Entity[];
  hurtEffectType?: keyof typeof HurtEffectType;
  value: number;
}

/**
 * Serves damage and healing alike, told apart by the sign: a negative value lowers HP.
 */
function changeHp({ buff, carrier, fighters, hurtEffectType, value }: HpChange): void {
  const { hurt, hurtShieldValue } = HurtCalcUtil.getHurtAndHurtShield(value, carrier[EAFCompType.Fighter]!.baseData);
  FighterUtil.setHurt(hurt, hurtShieldValue, carrier, fighters, buff.casterId);
  RoleInfoComp.setHurtInfos(carrier, `buff_${buff.id}`, {
    hurt,
    hurtShield: hurtShieldValue,
    hurtEffectType,
    delayTime: 0,
    attackerId: buff.casterId,
  });
}

/** Only displays the heal, because in a replay HP comes from the report. */
function showCure(carrier: Entity, fighter: FighterComp, value: number, effect?: keyof typeof HurtEffectType): void {
  port.updateState(carrier.id, carrier.id, value);
  carrier[EAFCompType.RoleHUDComp]?.uiCtrl?.floatText(effect, fighter.campType, value);
}
