import type { FighterComp } from '../../ecs/core';
import type { FighterData } from './FighterConfig';
import type { HurtType } from './skillEnums';

/** What levels, kinds of damage and shields make of a hurt. */
export class HurtCalcUtil {
  static caculSuppressHurt(_attacker: FighterComp, _target: FighterComp, hurt: number): number {
    return hurt;
  }

  static hurtAddSubRateCal(
    _kinds: readonly HurtType[] | undefined,
    _attacker: FighterData,
    _target: FighterData,
  ): number {
    return 1;
  }

  static getHurtAddRateByType(_kind: HurtType, _attacker: FighterData, _target: FighterData): number {
    return 1;
  }

  static getHurtAndHurtShield(hurt: number, _target: FighterData): { hurt: number; hurtShieldValue: number } {
    return { hurt, hurtShieldValue: 0 };
  }
}
