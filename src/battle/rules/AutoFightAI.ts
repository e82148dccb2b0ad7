import { STEP_MS } from '#src/config/units';
import { CampType, EAFCompType, type ECSWorld, type Entity } from '#src/ecs/core';
import { BuffProcceser } from './BuffProcceser';
import { SkillProcceser } from './SkillProcceser';
import type { SpecialEfConfig } from './SpecialEfConfig';
import { oneLocalRoundFight } from './steps/decisions';
import * as ends from './steps/hitsAndDeaths';
import { playOnRoundV2 } from './steps/replay';

export type { LifeSummary } from './steps/hitsAndDeaths';

/** The step functions of all fights; a step is 100 ms. The caller owns the fighter list and counts the steps. */
export class AutoFightAI {
  /** Runs one step of the idle fight. Summons are appended to `fighters`. */
  static fieldFight(
    fighters: Entity[],
    world: ECSWorld,
    stepIndex: number,
    budget?: SpecialEfConfig | null,
  ): ends.LifeSummary {
    const living: Entity[] = [];
    // Count now, because summons that join in this step are alive at its end.
    const count = fighters.length;
    let ownCount = 0;
    for (const entity of [...fighters]) {
      // A fighter killed by a buff now still takes part in this step.
      if (isAlive(entity)) living.push(entity);
      passTime(entity, fighters);
      if (entity[EAFCompType.Fighter]?.campType === CampType.Own) ownCount++;
    }
    fightOn(fighters, living, world, stepIndex, budget);
    const summary = ends._checkAllFighterLifeInfo(fighters, ownCount, count - ownCount);
    if (summary.remainEnemyCount <= 0) ends.announceTheRest(fighters);
    return summary;
  }

  /** Runs one step of a wave fight, given the number of fighters on each side. Summons are appended to `fighters`. */
  static brushFight(
    fighters: Entity[],
    ownCount: number,
    enemyCount: number,
    world: ECSWorld,
    stepIndex: number,
    budget?: SpecialEfConfig | null,
  ): ends.LifeSummary {
    const living: Entity[] = [];
    for (const entity of [...fighters]) {
      passTime(entity, fighters);
      if (isAlive(entity)) living.push(entity);
    }
    fightOn(fighters, living, world, stepIndex, budget);
    return ends._checkAllFighterLifeInfo(fighters, ownCount, enemyCount);
  }

  static readonly oneLocalRoundFight = oneLocalRoundFight;
  static readonly dealSkillHit = ends.dealSkillHit;
  static readonly dealFighterDead = ends.dealFighterDead;
  static readonly _checkAllFighterLifeInfo = ends._checkAllFighterLifeInfo;
  static readonly playOnRoundV2 = playOnRoundV2;
}

const isAlive = (entity: Entity): boolean => entity[EAFCompType.Fighter]?.isDead === false;

/** Advances buffs, cooldowns and pending hits by one step. */
function passTime(entity: Entity, fighters: readonly Entity[]): void {
  BuffProcceser.dealBuffTime(entity, fighters);
  SkillProcceser.coolSkillCd(entity, STEP_MS, fighters);
  SkillProcceser.subSkillHitDelay(entity, STEP_MS);
}

function fightOn(
  fighters: Entity[],
  living: readonly Entity[],
  world: ECSWorld,
  stepIndex: number,
  budget?: SpecialEfConfig | null,
): void {
  oneLocalRoundFight(living, world, stepIndex, budget);
  ends.dealSkillHit(living, world, fighters);
  ends.dealFighterDead(living, world);
}
