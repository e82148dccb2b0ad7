import { WHOLE } from '#src/config/units';
import {
  combat,
  EAFCompType,
  type Entity,
  FighterComp,
  PowerChange,
  port,
  ROLE_STATE,
  RoleInfoComp,
  RoleStateComp,
} from '#src/ecs/core';
import type { SkillItem } from './SkillItem';
import { PassiveTriggerType } from './skillEnums';

/** Changes fighters' HP and handles the consequences. Damage is negative. */
export class FighterUtil {
  /** Returns true if the fighter has no HP left, false if it is alive, and undefined if the call was ignored. */
  static setHurt(
    hurt: number,
    shieldChange: number,
    entity: Entity,
    fighters: readonly Entity[],
    attackerId?: number,
  ): boolean | undefined {
    const fighter = entity[EAFCompType.Fighter];
    if ((!hurt && !shieldChange) || entity.lock || !fighter?.baseData) return undefined;
    if (attackerId) port.updateState(attackerId, entity.id, hurt);

    let change = hurt;
    if (fighter.isSummoner && hurt < 0) {
      change = FighterUtil.shareHurt(entity, hurt, fighters);
      if (change === 0) return false;
    }
    const { baseData } = fighter;
    if (fighter.isDead && (!isAlive(fighter) || hasState(entity, ROLE_STATE.DEAD))) return true;
    baseData.shield = Math.max(0, (baseData.shield ?? 0) + shieldChange);
    baseData.now_hp = Math.min(baseData.hp ?? 0, Math.max(0, (baseData.now_hp ?? 0) + change));

    const raised = isAlive(fighter) ? [] : escapeDeath(entity, fighter);
    if (isAlive(fighter)) surviveHurt(entity, fighter, change, raised, fighters);
    else if (entity.unDead) revive(entity);
    else die(entity, fighter, fighters, attackerId);
    return !isAlive(fighter);
  }

  /** Passes a share of the damage to the fighter's summons and returns the rest. */
  static shareHurt(summoner: Entity, hurt: number, fighters: readonly Entity[]): number {
    const summons = fighters.filter((entity) => {
      const fighter = entity[EAFCompType.Fighter];
      return fighter?.masterEntityId === summoner.id && !fighter.isDead;
    });
    const rate = summoner[EAFCompType.Fighter]?.baseData.pet_share_rate ?? 0;
    const part = summons.length > 0 ? Math.floor((hurt * rate) / WHOLE / summons.length) : 0;
    if (!part) return hurt;
    let left = hurt;
    for (const summon of summons) {
      const hp = summon[EAFCompType.Fighter]?.baseData.now_hp ?? 0;
      if (hp <= 0) continue;
      const taken = Math.max(part, -hp);
      left -= taken;
      FighterUtil.setHurt(taken, 0, summon, fighters);
      RoleInfoComp.setHurtInfos(summon, summoner.id, { hurt: taken, hurtShield: 0, delayTime: 0 });
    }
    return left;
  }
}

/** Summons die with HP left when their time is up, so the state has to be checked. */
const hasState = (entity: Entity, state: ROLE_STATE): boolean =>
  !!entity[EAFCompType.RoleState]?.stateTypes.includes(state);

const isAlive = ({ baseData }: FighterComp): boolean => (baseData.now_hp ?? 0) > 0;

/**
 * Passive skills and states may leave the fighter with 1 HP. Returns the triggered passives for the caller to release.
 */
function escapeDeath(entity: Entity, fighter: FighterComp): SkillItem[] {
  const raised = combat.onTriggerPassive(fighter.skillState, PassiveTriggerType.NearDeath);
  const isImmortal = hasState(entity, ROLE_STATE.IMMUNE_DEAD);
  if (raised.length > 0 || isImmortal) fighter.baseData.now_hp = 1;
  return raised;
}

function surviveHurt(
  entity: Entity,
  fighter: FighterComp,
  change: number,
  nearDeath: readonly SkillItem[],
  fighters: readonly Entity[],
): void {
  // Reset this before releasing the passives, which may kill the fighter.
  fighter.isDead = false;
  const { skillState, baseData } = fighter;
  if (skillState.skillStateItems_passive.length > 0) {
    const { now_hp = 0, hp = 1 } = baseData;
    const size = Math.abs(change);
    const hpShare = Math.floor((now_hp * WHOLE) / hp);
    const raise = (trigger: PassiveTriggerType, value: number) => combat.onTriggerPassive(skillState, trigger, [value]);
    const raised = new Set([
      ...nearDeath,
      ...(change < 0 ? raise(PassiveTriggerType.HurtValueOverXPer, Math.floor((size / hp) * WHOLE)) : []),
      ...raise(PassiveTriggerType.HpHight, hpShare),
      ...raise(PassiveTriggerType.HpLow, hpShare),
      ...raise(PassiveTriggerType.HpChangeValueOverX, Math.floor(size)),
    ]);
    if (raised.size > 0) combat.releasePassiveSkill(skillState, [...raised], fighter, entity, undefined, fighters);
  }
  if (change < 0 && !fighter.isDead) FighterComp.changeNowPower(entity, 0, PowerChange.Hit, fighters);
}

function revive(entity: Entity): void {
  RoleStateComp.resurgenceFighter(entity);
  RoleStateComp.setEntityStateType(entity, ROLE_STATE.FIGHT);
}

function die(entity: Entity, fighter: FighterComp, fighters: readonly Entity[], killerId?: number): void {
  fighter.onDead(killerId, fighters);
  RoleStateComp.setEntityStateType(entity, ROLE_STATE.DEAD);
}
