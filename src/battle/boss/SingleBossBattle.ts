/*
 * Runs a boss fight for one player's team as a loop of timed steps over the living heroes and the
 * boss. Each step first counts down revivals, then buffs and cooldowns, and then lets the fighters
 * act in turn, resolving hits after each turn. Death events work beside the loop: they start a
 * hero's wait, and the loop counts it down. The helper functions at the bottom keep no state of
 * their own; the chosen skill, the target and the death wait live in the entity's components.
 */
import { STEP_MS } from '#src/config/units';
import {
  AnimComp,
  EAFCompType,
  type ECSWorld,
  type Entity,
  FighterComp,
  type FighterUIType,
  MOTION_STATE,
  MovementSystem,
  ROLE_STATE,
  RoleStateComp,
  TransformComp,
} from '#src/ecs/core';
import type { HpShares } from '../battleTypes';
import { hpSharesOf } from '../hpShares';
import { AutoFightAI } from '../rules/AutoFightAI';
import { BuffProcceser } from '../rules/BuffProcceser';
import { type Point, setRotation } from '../rules/facing';
import { MoveAI } from '../rules/MoveAI';
import type { SkillItem } from '../rules/SkillItem';
import { SkillProcceser } from '../rules/SkillProcceser';
import { getSkillById } from '../rules/SkillState';
import { aim, canFight, isReadyToRelease, releaseSkill } from '../rules/steps/decisions';
import { BossBattle } from './BossBattle';

/**
 * A single-player boss fight. Hits cannot kill the boss; the game mode decides when it dies. Dead heroes revive after a
 * while.
 */
export class SingleBossBattle extends BossBattle {
  /** Called with the HP fractions (0 to 1) of the living heroes. */
  onHpUpdate: ((shares: HpShares) => void) | undefined;

  async startFight(mapId: number, monsterId: number, onHpUpdate?: (shares: HpShares) => void): Promise<void> {
    this.endLast();
    this.onHpUpdate = onHpUpdate;
    // The loop is already running when this is set, because `enter` starts it. The result is false
    // if, for example, the monster has no data or the fight was called off before entering its
    // map.
    this.isReady = await this.enter(mapId, monsterId);
  }

  /** The first hero takes the last stand point. */
  override initSelfTeam(showType: FighterUIType, lookAt: Point): void {
    // Reversing in place is harmless because `getStandPoints` returns a copy. With points A, B and
    // C, the first hero takes C and the second B.
    const points = this.d3Scene?.getStandPoints().reverse() ?? [];
    this.walkIn(showType, lookAt, points, (hero) => RoleStateComp.setEntityStateType(hero, ROLE_STATE.FIGHT));
  }

  override startFightLoop(team: readonly Entity[]): void {
    const { bossEntity } = this;
    if (!bossEntity) return;
    // These two listeners have no removal of their own; `stopFightLoop` empties both events.
    FighterComp.onFighterShowDead.add(this.waitForRevival, this);
    AnimComp.onAnimComplete.add(this.carryHome, this);
    this.steps.start(() => this.fightLoop(team, bossEntity, m.ecsCtrl.world));
  }

  // ── Deaths ──

  private waitForRevival(entityId: number): void {
    const { bossEntity } = this;
    const entity = m.ecsCtrl.world.getEntityById(entityId);
    // The boss gets no death wait, because `fightLoop` brings it back by itself.
    if (!entity || entity === bossEntity) return;
    RoleStateComp.setFighterShowDead(entity);
    // Summons do not revive; they are summoned again.
    if (!entity[EAFCompType.Fighter]?.isSummonMonster) FighterComp.setInDeadCd(entity);
    const [place, bossPlace] = [entity[EAFCompType.Transform], bossEntity?.[EAFCompType.Transform]];
    if (place && bossPlace) setRotation(place, bossPlace);
    MovementSystem.setMotionState(entity, MOTION_STATE.NONE);
  }

  /**
   * Reacts only to the end of the death animation, so a body stays where it fell until then and is
   * moved to the heroes' starting point afterwards.
   */
  private carryHome([entityId, animName]: [entityId: number, animName: string]): void {
    const entity = animName === 'dead' ? m.ecsCtrl.world.getEntityById(entityId) : undefined;
    if (entity && entity !== this.bossEntity) TransformComp.setTransPos(entity, this.heroBornPos);
  }

  // ── The fight ──

  fightLoop(team: readonly Entity[], boss: Entity, world: ECSWorld): void {
    // Must come before the filter, so that a hero whose wait ends now already takes part in this
    // step.
    for (const hero of team) passDeath(hero);
    const heroes = team.filter((hero) => !hero[EAFCompType.Fighter]?.isDead);
    const fighters = [...heroes, boss];
    for (const entity of fighters) {
      BuffProcceser.dealBuffTime(entity, fighters);
      SkillProcceser.coolSkillCd(entity, STEP_MS, fighters);
    }
    for (const entity of fighters) {
      // Checked before every turn, not once per step, because hits resolved after the previous
      // turn may have killed the boss.
      if (boss[EAFCompType.Fighter]?.isDead) RoleStateComp.setFighterLife(boss, ROLE_STATE.FIGHT);
      if (canAct(entity)) act(entity, fighters, world);
      // Summons are added to the team automatically, like every new fighter.
      AutoFightAI.dealSkillHit(heroes, world, []);
    }
    // Also called when all heroes are dead, with an empty map.
    this.onHpUpdate?.(hpSharesOf(heroes));
  }
}

/**
 * Counts down a dead hero's wait and revives it. Zero is tested before subtracting, so a wait of
 * two steps is used up by two calls and the third one revives.
 */
function passDeath(hero: Entity): void {
  const fighter = hero[EAFCompType.Fighter];
  SkillProcceser.subSkillHitDelay(hero, STEP_MS);
  if (!fighter?.isInDeadCD) return;
  if (fighter.now_deadCD > 0) {
    fighter.now_deadCD -= STEP_MS;
    return;
  }
  RoleStateComp.setFighterLife(hero, ROLE_STATE.NONE);
  MovementSystem.setMotionState(hero, MOTION_STATE.STAND);
  fighter.isInDeadCD = false;
}

/** A revived hero fights as soon as it stands. At the start, all heroes first walk to their positions. */
function canAct(entity: Entity): boolean {
  // The list was filtered at the start of the step, but a fighter can die in an earlier turn of
  // the same step.
  if (entity[EAFCompType.Fighter]?.isDead) return false;
  const isStanding = entity[EAFCompType.Motion]?.state === MOTION_STATE.STAND;
  return canFight(entity) || (isStanding && !entity[EAFCompType.MotionCtrl]?.isTarMove);
}

/**
 * The order matters: the skill decides the targets, aiming comes before the walk towards the
 * target, and the release is checked last, after the fighter has moved.
 */
function act(entity: Entity, fighters: readonly Entity[], world: ECSWorld): void {
  const skill = skillOf(entity);
  if (skill) {
    const targets = SkillProcceser.searchSkillTargetV2(entity, skill, fighters);
    aim(entity, targets);
    const anim = entity[EAFCompType.Animation];
    const isStill = !!anim && AnimComp.checkEndAnimType(anim, anim.lastAnimName);
    if (targets.length === 0 && isStill) AnimComp.setAnimType(anim, anim.idleType);
  }
  if (entity[EAFCompType.MotionCtrl]?.targetEId) MoveAI.gotoSkillTarFighter(skill, entity, fighters, world);
  if (isReadyToRelease(entity, world)) releaseSkill(entity, fighters, world);
}

/** While all skills are on cooldown, the fighter stays in range for its normal attack. */
function skillOf(entity: Entity): SkillItem | undefined {
  const fighter = entity[EAFCompType.Fighter]!;
  const { skillState } = fighter;
  const inHand = getSkillById(skillState, skillState.nowSkillId);
  if (inHand) return inHand;
  const best = skillState.now_gcd <= 0 ? SkillProcceser.searchBestInitiSkill(fighter) : undefined;
  // Remembering the choice keeps the fighter on one skill over several steps. The normal attack is
  // not stored, so the search is repeated in the next step.
  skillState.nowSkillId = best?.id ?? 0;
  return best ?? SkillProcceser.getNormalSkill(entity);
}
