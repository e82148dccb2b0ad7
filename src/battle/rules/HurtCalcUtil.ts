import { WHOLE } from '#src/config/units';
import type { FighterComp } from '#src/ecs/core';
import type { FighterData } from './FighterConfig';
import type { AttributeName } from './RoleAttrMap';
import { HurtType } from './skillEnums';

const MILLION = 1_000_000;
const BOSS = 3;
const ROLE = 0;

type Rate = number | undefined;

/** Returns the damage factor from the attacker's bonus and the target's reduction, both in ten-thousandths. */
export function factorOf(add: Rate, drop: Rate, least = 0.5): number {
  return Math.max(least, 1 + ((add ?? 0) - (drop ?? 0)) / WHOLE);
}

/** The attacker's bonus and the target's reduction attribute for each damage type. */
const kindRates: Partial<Record<HurtType, readonly [add: AttributeName, drop: AttributeName]>> = {
  [HurtType.Far]: ['far_hurt_add_rate', 'far_mininjury_rate'],
  [HurtType.Near]: ['near_hurt_add_rate', 'near_mininjury_rate'],
  [HurtType.Fire]: ['flame_hurt_add_rate', 'flame_mininjury_rate'],
  [HurtType.Frost]: ['frost_hurt_add_rate', 'frost_mininjury_rate'],
  [HurtType.Poison]: ['poison_hurt_add_rate', 'poison_mininjury_rate'],
  [HurtType.Single]: ['single_hurt_add_rate', 'single_mininjury_rate'],
  [HurtType.Group]: ['group_hurt_add_rate', 'group_mininjury_rate'],
  [HurtType.Persistence]: ['continue_hurt_add_rate', 'continue_mininjury_rate'],
  [HurtType.Physics]: ['physics_hurt_add_rate', 'physics_mininjury_rate'],
  [HurtType.Magic]: ['magic_hurt_add_rate', 'magic_mininjury_rate'],
  [HurtType.Bleed]: ['bleed_hurt_add_rate', 'bleed_hurt_mininjury_rate'],
};

const negativeKinds: readonly HurtType[] = [HurtType.Fire, HurtType.Frost, HurtType.Poison, HurtType.Bleed];

/** Adjusts damage for levels, damage types and shields. Damage is negative. */
export class HurtCalcUtil {
  /** A monster of a higher level or power than its opponent hits harder and takes less. */
  static caculSuppressHurt(attacker: FighterComp, target: FighterComp, hurt: number): number {
    const [strong, weak] = [attacker.suppressData, target.suppressData];
    if (!strong === !weak) return hurt;
    const data = (strong ?? weak)!;
    const opponent = strong ? target : attacker;
    const byLevel = (Math.max(0, data.lvl - (opponent.baseData.lvl ?? 0)) * data.lvlCoe) / MILLION;
    const byPower = (Math.max(0, data.power - opponent.fightPower) * data.powerCoe) / MILLION;
    if (strong) return Math.floor(hurt * (1 + byLevel) * (1 + byPower));
    return Math.floor(hurt * Math.max(0.01, 1 - byLevel) * Math.max(0.01, 1 - byPower));
  }

  /** Returns the combined factor of all damage types, or 1 if there are none. */
  static hurtAddSubRateCal(kinds: readonly HurtType[] | undefined, attacker: FighterData, target: FighterData): number {
    if (!kinds) return 1;
    let factor = 1;
    for (const kind of kinds) factor *= HurtCalcUtil.getHurtAddRateByType(kind, attacker, target);
    if (kinds.some((kind) => negativeKinds.includes(kind))) {
      factor *= factorOf(attacker.negative_hurt_add_rate, target.negative_hurt_mininjury_rate);
    }
    const { all_hurt_drop_rate = 0, all_get_hurt_add_rate = 0, fighter_type } = target;
    factor *= factorOf(attacker.all_hurt_add_rate, all_hurt_drop_rate + all_get_hurt_add_rate);
    if (fighter_type === BOSS) factor *= factorOf(attacker.boos_hurt_add_rate, target.boos_hurt_drop_rate);
    if (fighter_type === ROLE) factor *= factorOf(attacker.role_hurt_add_rate, target.bear_role_hurt_drop_rate);
    return factor;
  }

  static getHurtAddRateByType(kind: HurtType, attacker: FighterData, target: FighterData): number {
    if (kind === HurtType.Cure) return factorOf(attacker.cure_markup_rate, -(target.rec_cure_rate ?? 0), 0);
    const rates = kindRates[kind];
    return rates ? factorOf(attacker[rates[0]], target[rates[1]]) : 1;
  }

  /** Splits damage between HP and shield. Whatever the shield cannot absorb goes to HP. */
  static getHurtAndHurtShield(hurt: number, target: FighterData): { hurt: number; hurtShieldValue: number } {
    const { shield = 0, shield_rate = 0 } = target;
    if (!(hurt < 0 && shield > 0)) return { hurt, hurtShieldValue: 0 };
    const hurtShieldValue = Math.floor((hurt * Math.min(shield_rate, WHOLE)) / WHOLE) || 0;
    return { hurt: hurt - hurtShieldValue + Math.min(0, shield + hurtShieldValue), hurtShieldValue };
  }
}
