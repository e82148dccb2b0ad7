import {
  CampType,
  EAFCompType,
  type ECSWorld,
  type Entity,
  type FighterComp,
  RoleInfoComp,
  RoleStateComp,
} from '#src/ecs/core';
import type { Id } from '#src/proto';
import { BuffProcceser } from '../BuffProcceser';
import type { Point } from '../facing';
import { fightPort } from '../fightPort';
import type { SkillItem } from '../SkillItem';
import { SkillProcceser } from '../SkillProcceser';

type Entities = readonly Entity[];

/** The survivors and deaths after a step. */
export interface LifeSummary {
  selfTeamAllDead: boolean;
  remainEnemyCount: number;
  /** Enemies whose death has just been announced. */
  deadMonsEntityIds: number[];
}

// ── Hits ──

/** Deals the hits that are due. Summoning skills only summon if a `summons` list is given. */
export function dealSkillHit(living: Entities, world: ECSWorld, summons?: Entity[]): void {
  for (const entity of [...living]) {
    for (const { skill, targetIds } of takeDueHits(entity)) {
      const summonedId = SkillProcceser.onHitCalculate(entity, skill, targetIds, world, living);
      if (!summonedId) continue;
      waitForSummon(skill);
      const summon = summons && fightPort.createCaller(entity, world, skill);
      if (summon) summons.push(summon);
    }
  }
}

/** Yields the hits that a fighter deals now, newest first. A dead fighter deals none. */
export function* takeDueHits(entity: Entity): Generator<{ skill: SkillItem; targetIds: readonly number[] }> {
  const fighter = entity[EAFCompType.Fighter];
  if (!fighter || fighter.isDead) {
    SkillProcceser.clearCanHitSkillInfos(entity);
    return;
  }
  for (const { skillId, tarIds, hurtScale } of SkillProcceser.getCanHitSkillInfos(entity)) {
    const skill = fighter.skillState.initSkillItemMap.get(skillId);
    if (!skill) continue;
    skill.hurtScale = hurtScale;
    yield { skill, targetIds: tarIds };
  }
}

/** A summoning skill is ready again after its summon's lifetime plus its cooldown. */
export function waitForSummon(skill: SkillItem): void {
  skill.now_cd = (skill.pet_duration ?? 0) * 1000 + skill.cd;
}

// ── Deaths ──

/**
 * Cleans up after dead fighters. Replays announce enemy deaths here, local fights only after the death has been shown.
 */
export function dealFighterDead(fighters: Entities, _world: ECSWorld, isReport = false): void {
  const fallen: Entity[] = [];
  for (const entity of fighters) {
    const fighter = entity[EAFCompType.Fighter];
    if (!fighter?.isDead) continue;
    BuffProcceser.onEntityDead(entity);
    SkillProcceser.clearCanHitSkillInfos(entity);
    if (isReport && fighter.campType === CampType.Enemy && heroIdOf(entity) !== undefined) fallen.push(entity);
  }
  announce(fallen, (entity) => entity[EAFCompType.RoleHUDComp]?.uiCtrl?.getPos() ?? fightPort.getStageCenter());
}

export function _checkAllFighterLifeInfo(fighters: Entities, ownCount: number, enemyCount: number): LifeSummary {
  let own = ownCount;
  let enemies = enemyCount;
  const fallen: Entity[] = [];
  for (const entity of fighters) {
    const fighter = entity[EAFCompType.Fighter];
    if (!fighter?.isDead) continue;
    if (fighter.campType === CampType.Own) {
      own--;
      continue;
    }
    enemies--;
    if (fighter.isNotifyedDead || !RoleStateComp.checkIsDeadEnd(entity)) continue;
    fighter.isNotifyedDead = true;
    fallen.push(entity);
  }
  announce(fallen, hudPosOf);
  return { selfTeamAllDead: own <= 0, remainEnemyCount: enemies, deadMonsEntityIds: fallen.map(({ id }) => id) };
}

/** Announces the remaining enemy deaths at the end of a fight, without waiting for them to be shown. */
export function announceTheRest(fighters: Entities): void {
  const isWaiting = (fighter?: FighterComp) =>
    fighter?.campType === CampType.Enemy && fighter.isDead && !fighter.isNotifyedDead;
  announce(
    fighters.filter((entity) => isWaiting(entity[EAFCompType.Fighter])),
    hudPosOf,
  );
}

function announce(fallen: Entities, posOf: (entity: Entity) => Point): void {
  const [first] = fallen;
  if (!first) return;
  fightPort.onEnemyDead({
    mId: heroIdOf(first) ?? 0,
    mIds: fallen.map((entity) => heroIdOf(entity) ?? 0),
    mPos: fallen.map(posOf),
  });
}

const hudPosOf = (entity: Entity): Point => entity[EAFCompType.RoleHUDComp]?.pos ?? fightPort.getStageCenter();

const heroIdOf = (entity: Entity): Id | undefined =>
  (RoleInfoComp.getHeroInfo(entity) ?? entity[EAFCompType.RoleInfoComp]?.info)?.heroId;
