/*
 * Resolves the hits of skills: it adds buffs, works out damage or healing, releases the passives
 * this triggers and then changes HP. Released skills enter through onHitCalculate, which looks up
 * the targets, and triggered passives enter strike directly. strike can run again inside itself,
 * since the passives it releases strike in turn. Its order therefore matters: temporary attributes
 * are rolled back before the passives of the blow are released, and HP changes come after them.
 * Damage is negative and healing positive in the records.
 */
import { WHOLE } from '#src/config/units';
import {
  combat,
  EAFCompType,
  type ECSWorld,
  type Entity,
  type FighterComp,
  type HurtInfo,
  port,
  RoleInfoComp,
} from '#src/ecs/core';
import { addTmpAtt, rollbackTmpAtt } from '../attributes';
import { BattleLogCompare } from '../BattleLogCompare';
import type { BuffSpec } from '../Buff';
import { BuffProcceser } from '../BuffProcceser';
import { FighterUtil } from '../FighterUtil';
import { HurtCalcUtil } from '../HurtCalcUtil';
import type { SkillItem } from '../SkillItem';
import { HurtType, PassiveTriggerType, SkillType } from '../skillEnums';
import {
  caculateCureSkill,
  getSkillHurtAddInfo,
  type HurtAddInfo,
  judgeAndCaculateHurtSkill,
  type RaisedPassives,
} from './damage';
import { judAndCaculBuff } from './skillBuffs';

type Entities = readonly Entity[];

/** Resolves one hit on all its targets. Returns the class that the skill summons, if any. */
export function onHitCalculate(
  caster: Entity,
  skill: SkillItem,
  targetIds: readonly number[],
  world: ECSWorld,
  fighters: Entities,
): number | undefined {
  // Targets are struck one after another, so a later one meets whatever the earlier strikes
  // changed. An id that the world no longer knows is skipped.
  for (const id of targetIds) {
    const target = world.getEntityById(id);
    if (target) strike({ caster, skill, target, fighters, isReleased: true });
  }
  return skill.pet_id;
}

/**
 * The flag decides who the triggered passives may aim at: a released skill hands them the other
 * side of the hit, a passive hands them nobody.
 */
export interface Strike {
  caster: Entity;
  skill: SkillItem;
  target: Entity;
  fighters: Entities;
  /** True for the hit of a released skill, false for a passive triggered by an event. */
  isReleased: boolean;
}

interface Fighters {
  attacker: FighterComp;
  defender: FighterComp;
}

/** Applies a skill to one target: buffs first, then the damage or heal and its consequences. */
export function strike(hit: Strike): void {
  const { caster, skill, target, fighters, isReleased } = hit;
  const attacker = caster[EAFCompType.Fighter];
  const defender = target[EAFCompType.Fighter];
  // Only a dead target ends the strike here. A dead caster goes on, because its buffs and passives
  // may still take effect.
  if (!attacker || !defender || defender.isDead) return;
  // From here on every way out must call rollBack, or the caster would keep the temporary
  // attributes.
  const raised = skill.tmp_att && addTmpAtt(attacker.baseData, skill.tmp_att);
  const rollBack = (): void => {
    if (raised) rollbackTmpAtt(attacker.baseData, raised);
  };
  // Buffs come before the side check below, so a skill whose damage does not apply to this target
  // can still give it a buff.
  const specs = addBuffs(hit, { attacker, defender });
  const log = (record?: HurtInfo): void => {
    if (BattleLogCompare.openLog) BattleLogCompare.clientSkillLog(skill, specs, record, attacker, defender);
  };

  const isSameCamp = attacker.campType === defender.campType;
  const added = getSkillHurtAddInfo(skill, isSameCamp, caster === target, attacker.baseData, defender.baseData);
  if (!added.canHurt) {
    if (isReleased) port.log.i(`技能:${skill.id}伤害不生效，不符合目标限制`);
    rollBack();
    log();
    return;
  }
  // A skill without hurt types gives undefined here and counts as damage.
  const isCure = skill.skill_hurt_type?.includes(HurtType.Cure);
  const outcome = (isCure ? cure : hurt)(hit, { attacker, defender }, added);
  const { record, stolen } = outcome;
  // A dead fighter's passives may still deal damage, but its released skills do not.
  if (isReleased && attacker.isDead) record.hurt = 0;
  // The passives released next may strike with the same caster, so the raised attributes must be
  // gone by then.
  rollBack();
  // Without handed targets, only passives that have a target type of their own find someone to act
  // on. This keeps a passive's strike from passing its targets on.
  release(caster, outcome.casterPassives, isReleased ? [target] : undefined, fighters);
  release(target, outcome.targetPassives, isReleased ? [caster] : undefined, fighters);

  // The caster gains its HP before the target loses any, so passives set off by the target's loss
  // meet a caster that is already healed.
  if (stolen) FighterUtil.setHurt(stolen, 0, caster, fighters);
  // The result is true when this change of HP kills the target, and only then does the skill leave
  // its death effect.
  if (FighterUtil.setHurt(record.hurt, record.hurtShield ?? 0, target, fighters, caster.id)) {
    defender.deadEffect = skill.kill_eff;
  }
  const attackerId = caster.id;
  record.attackerId = attackerId;
  RoleInfoComp.setHurtInfos(target, caster.id, record);
  if (stolen > 0)
    RoleInfoComp.setHurtInfos(caster, caster.id, { hurt: stolen, hurtShield: 0, delayTime: 0, attackerId });
  log(record);
}

function addBuffs({ caster, skill, target, fighters }: Strike, { attacker, defender }: Fighters): BuffSpec[] {
  const specs = judAndCaculBuff(skill, caster, target);
  for (const spec of specs) {
    // A buff that is refused triggers no passives, but it stays in the returned list and so
    // reaches the log.
    if (!BuffProcceser.addBuff(caster, target, spec, fighters)) continue;
    const triggerPassives = (
      owner: Entity,
      { skillState }: FighterComp,
      trigger: PassiveTriggerType,
      other: Entity,
    ): void => release(owner, combat.onTriggerPassive(skillState, trigger, [spec.id]), [other], fighters);
    // The buff's id is the event value, which a passive compares with its threshold. The caster's
    // passives finish before those of the target are even drawn.
    triggerPassives(caster, attacker, PassiveTriggerType.AddBuff, target);
    triggerPassives(target, defender, PassiveTriggerType.BeAddBuff, caster);
  }
  return specs;
}

function release(owner: Entity, passives: readonly SkillItem[], targets: Entities | undefined, all: Entities): void {
  const fighter = owner[EAFCompType.Fighter];
  // With nothing to release, the call is left out, so it does not count as a level of nesting.
  if (!fighter || passives.length === 0) return;
  combat.releasePassiveSkill(fighter.skillState, passives, fighter, owner, targets, all);
}

interface Outcome extends RaisedPassives {
  record: HurtInfo;
  /** HP that the caster gains. */
  stolen: number;
}

function hurt(hit: Strike, { attacker, defender }: Fighters, added: HurtAddInfo): Outcome {
  const { caster, skill, target, fighters, isReleased } = hit;
  // The hit of a passive skill that comes from a report triggers no passives itself.
  const isSilent = isReleased && skill.skill_type === SkillType.PassiveSkill;
  const { skillState, baseData } = attacker;
  const rolled = judgeAndCaculateHurtSkill(skillState, skill, caster, attacker, target, fighters, isSilent, added);
  const suppressed = HurtCalcUtil.caculSuppressHurt(attacker, defender, rolled.hurt);
  // If the suppression yields no number, the rolled damage is used as it is. The split then
  // separates the loss of HP from the part taken by the shield.
  const split = HurtCalcUtil.getHurtAndHurtShield(
    Number.isNaN(suppressed) ? rolled.hurt : suppressed,
    defender.baseData,
  );
  // Only the HP part feeds life steal: a loss of 100 at a rate of 5000 returns 50. The final `||
  // 0` also turns NaN into 0, and a silent hit steals nothing.
  return {
    ...rolled,
    record: {
      hurt: split.hurt,
      hurtShield: split.hurtShieldValue,
      hurtEffectType: rolled.hurtEffectType,
      delayTime: 0,
    },
    stolen: isSilent ? 0 : Math.floor((-split.hurt * (baseData.vampire_rate ?? 0)) / WHOLE) || 0,
  };
}

/**
 * Healing collects passives even when the heal comes from a passive, so a healing passive can
 * trigger itself. The fields are evaluated from top to bottom, which fixes the order of random
 * draws: caster first, then target.
 */
function cure(hit: Strike, { attacker, defender }: Fighters, added: HurtAddInfo): Outcome {
  const { caster, skill, target, fighters } = hit;
  return {
    record: caculateCureSkill(skill, caster, attacker, target, fighters, added),
    stolen: 0,
    casterPassives: combat.onTriggerPassive(attacker.skillState, PassiveTriggerType.ReleaseCure),
    targetPassives: combat.onTriggerPassive(defender.skillState, PassiveTriggerType.onCured),
  };
}
