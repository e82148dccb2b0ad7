import { combat, type Entity, type FighterComp } from '../../ecs/core';
import type { BuffSpec } from './Buff';
import type { FighterData } from './FighterConfig';
import type { BuffData } from './skillData';

type Entities = readonly Entity[];

export class BuffProcceser {
  static addBuff(_caster: Entity, _carrier: Entity, _spec: BuffSpec, _fighters: Entities): boolean {
    return false;
  }

  static removeBuff(_buffId: number, _carrier: Entity): void {}

  static dealBuffTime(_carrier: Entity, _fighters: Entities, _step = 100): void {}

  static effectiveBuffAtt(_buff: BuffData, _carrier: Entity, _fighters: Entities): void {}

  static rollBackAtt(_buff: BuffData, _carrier: Entity): void {}

  static calculBuffEffectValue(
    _buff: BuffData,
    _caster: FighterData,
    _carrier: FighterData,
  ): { value: number; isCrit: boolean } {
    return { value: 0, isCrit: false };
  }

  static getBuffDurationAddRateAndExtraOverlayer(
    _buff: BuffData,
    _caster: FighterData,
  ): { durAddRate: number; extraLayerCount: number } {
    return { durAddRate: 1, extraLayerCount: 0 };
  }

  static addBuffSkill(_skills: readonly (readonly [number, number])[], _fighter: FighterComp): void {}

  static removeBuffSkill(_skills: readonly (readonly [number, number])[], _fighter: FighterComp): void {}

  static addBuffEf(_carrier: Entity, _buff: BuffData): void {}

  static removeBuffEf(_carrier: Entity, _buff: BuffData): void {}

  static onEntityDead(_carrier: Entity): void {}
}

combat.removeBuff = BuffProcceser.removeBuff;
