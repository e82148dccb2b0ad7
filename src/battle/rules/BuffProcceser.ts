/*
 * Gathers the buff functions from their separate modules under one class, so that callers such as
 * the fight step need a single import. The fields hold the functions themselves, without wrappers.
 * Loading the module also has a side effect on `combat`.
 */
import { combat } from '#src/ecs/core';
import { calculBuffEffectValue, effectiveBuffAtt, getBuffDurationAddRateAndExtraOverlayer } from './buffs/application';
import { addBuff, dealBuffTime, onEntityDead, removeBuff } from './buffs/carrying';
import { addBuffEf, getBuffEfResData, removeBuffEf } from './buffs/effects';
import { rollBackAtt } from './buffs/rollback';
import { addBuffSkill, removeBuffSkill } from './buffs/skills';

/** Adds, ticks and removes buffs. The buffs themselves are stored in each fighter's state. */
export class BuffProcceser {
  static readonly addBuff = addBuff;
  static readonly removeBuff = removeBuff;
  static readonly dealBuffTime = dealBuffTime;
  static readonly onEntityDead = onEntityDead;

  static readonly effectiveBuffAtt = effectiveBuffAtt;
  static readonly rollBackAtt = rollBackAtt;
  static readonly calculBuffEffectValue = calculBuffEffectValue;
  static readonly getBuffDurationAddRateAndExtraOverlayer = getBuffDurationAddRateAndExtraOverlayer;

  static readonly addBuffSkill = addBuffSkill;
  static readonly removeBuffSkill = removeBuffSkill;

  static readonly addBuffEf = addBuffEf;
  static readonly removeBuffEf = removeBuffEf;
  static readonly getBuffEfResData = getBuffEfResData;
}

// Runs once, when this module is first loaded. Code that knows only `combat` can then remove buffs
// without importing the buff modules.
combat.removeBuff = removeBuff;
