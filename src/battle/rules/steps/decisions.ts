/*
 * Decides what each fighter does in one step of a locally computed fight. Timed passives come
 * first, then a skill and its targets are chosen, the fighter moves, and the skill is released
 * once the fighter is ready. The choice is kept in the SkillState between steps, so a fighter can
 * walk for several steps towards the same target. A taunted fighter is bound to its normal skill
 * and the taunter; otherwise skills are tried until one finds a target.
 */
import { STEP_MS, WHOLE } from '#src/config/units';
import { EAFCompType, type ECSWorld, type Entity, type FighterComp, ROLE_STATE, RoleStateComp } from '#src/ecs/core';
import { setRotation } from '../facing';
import { MoveAI } from '../MoveAI';
import type { SkillItem } from '../SkillItem';
import { SkillProcceser } from '../SkillProcceser';
import { getSkillById, type SkillState } from '../SkillState';
import type { SpecialEfConfig } from '../SpecialEfConfig';
import { PassiveTriggerType } from '../skillEnums';

type Entities = readonly Entity[];

/** Runs one step for each living fighter: timed passives, walking into range and releasing a skill. */
export function oneLocalRoundFight(
  living: Entities,
  world: ECSWorld,
  stepIndex: number,
  budget?: SpecialEfConfig | null,
): void {
  for (const entity of living) {
    // Comes before the check below, so a fighter that is unable to fight still gets its timed
    // passives.
    releaseTimePassives(entity, living, stepIndex);
    if (!canFight(entity)) continue;
    MoveAI.gotoSkillTarFighter(chooseSkill(entity, living, world), entity, living, world);
    if (isReadyToRelease(entity, world)) releaseSkill(entity, living, world, budget);
  }
}

/**
 * The strict comparison also rules out an entity without a RoleState.
 */
export const canFight = (entity: Entity): boolean =>
  !!entity[EAFCompType.Fighter] && entity[EAFCompType.RoleState]?.unableFight === false;

export function releaseTimePassives(entity: Entity, living: Entities, stepIndex: number): void {
  const fighter = entity[EAFCompType.Fighter];
  const passives = fighter ? timePassives(fighter, stepIndex) : [];
  if (!fighter || passives.length === 0) return;
  SkillProcceser.releasePassiveSkill(fighter.skillState, passives, fighter, entity, undefined, living);
}

/** Returns the passives triggered by elapsed time, by the fighter's HP or by full power. */
export function timePassives({ skillState, baseData }: FighterComp, stepIndex: number): SkillItem[] {
  if (skillState.skillStateItems_passive.length === 0) return [];
  const { now_hp = 0, hp = 0, now_power = 0, power = 0 } = baseData;
  const raise = (trigger: PassiveTriggerType, ...params: number[]) =>
    SkillProcceser.onTriggerPassive(skillState, trigger, params);
  // Several triggers can raise the same passive in one step, and the set keeps it from being
  // released twice. The HP trigger gets a share of WHOLE: 100 of 400 HP passes WHOLE / 4.
  const raised = new Set([
    ...raise(PassiveTriggerType.EnterFightXSecond, STEP_MS * stepIndex),
    ...raise(PassiveTriggerType.XSecond),
    ...raise(PassiveTriggerType.HpHight, (now_hp / hp) * WHOLE),
    ...(now_power >= power ? raise(PassiveTriggerType.PowerMax) : []),
  ]);
  return [...raised];
}

// ── Skill and target selection ──

/** Returns the fighter's selected skill, selecting one and its targets if necessary. */
export function chooseSkill(entity: Entity, living: Entities, world: ECSWorld): SkillItem | undefined {
  const role = entity[EAFCompType.RoleState];
  if (role?.mustAtk) {
    const skill = takeNormalSkill(entity);
    // The skill may be undefined while the global cooldown runs, but the fighter is already aimed
    // at the taunter. If the taunter is gone, the free choice below takes over in the same step.
    if (aimAtTaunter(entity, world)) return skill;
  }
  return chooseFreely(entity, living, world);
}

function takeNormalSkill(entity: Entity): SkillItem | undefined {
  const { skillState } = entity[EAFCompType.Fighter]!;
  const { nowSkillId } = skillState;
  // A normal skill that is already selected stays. Another one is taken up only after the global
  // cooldown.
  if (SkillProcceser.isNormalSkill(nowSkillId, skillState)) return skillState.initSkillItemMap.get(nowSkillId);
  return skillState.now_gcd <= 0 ? takeUp(skillState, SkillProcceser.getNormalSkill(entity)) : undefined;
}

/** A taunt ends with the taunter. */
function aimAtTaunter(entity: Entity, world: ECSWorld): boolean {
  const role = entity[EAFCompType.RoleState]!;
  const taunter = world.getEntityById(role.atk_tar_id);
  if (taunter && !taunter[EAFCompType.Fighter]?.isDead) {
    aim(entity, [taunter]);
    return true;
  }
  RoleStateComp.removeEntityState(entity, ROLE_STATE.BE_SNEER);
  // Clears the old target, so that the free choice searches for a new one.
  aim(entity, []);
  return false;
}

function chooseFreely(entity: Entity, living: Entities, world: ECSWorld): SkillItem | undefined {
  const fighter = entity[EAFCompType.Fighter]!;
  const { skillState } = fighter;
  const isSilenced = !!entity[EAFCompType.RoleState]?.unableSkill;
  const excluded: number[] = [];
  // The state holds this very array, so pushing an id below hides that skill from the next search
  // at once.
  skillState.excludeSkillIds = excluded;
  for (;;) {
    // The selected skill may have gone with the buff that granted it.
    let skill = getSkillById(skillState, skillState.nowSkillId);
    if (!skill) {
      skillState.nowSkillId = 0;
      if (skillState.now_gcd <= 0) {
        const best = isSilenced ? SkillProcceser.getNormalSkill(entity) : SkillProcceser.searchBestInitiSkill(fighter);
        // This check ends the loop when a search offers a rejected skill again. A silenced
        // fighter, for instance, has just its normal skill to try.
        skill = best && !excluded.includes(best.id) ? takeUp(skillState, best) : undefined;
      }
    }
    // A target that has left the world or has no HP is dropped, which makes the next line search
    // again for the same skill.
    if (skillState.targetEId && !isStanding(world.getEntityById(skillState.targetEId))) skillState.targetEId = 0;
    // Ends the loop if there is nothing to select, if the old target still stands or if new
    // targets were found. Otherwise the skill is excluded and another is tried.
    if (!skill || skillState.targetEId || findTargets(entity, skill, living)) {
      // The exclusions hold for this choice only, since a target may be found in the next step.
      skillState.excludeSkillIds = [];
      return skill;
    }
    excluded.push(skill.id);
    skillState.nowSkillId = 0;
    aim(entity, []);
  }
}

function findTargets(entity: Entity, skill: SkillItem, living: Entities): boolean {
  const targets = SkillProcceser.searchSkillTargetV2(entity, skill, living);
  // Returns before anything is changed, so a failed search leaves the skill and the aim as they
  // were.
  if (targets.length === 0) return false;
  const { skillState } = entity[EAFCompType.Fighter]!;
  // A change of skill type starts the new skill's actions from the first one.
  if (skill.skill_type !== skillState.lasetSkillType) skill.actIndex = 0;
  skillState.lasetSkillType = skill.skill_type;
  aim(entity, targets);
  return true;
}

function takeUp(skillState: SkillState, skill: SkillItem | undefined): SkillItem | undefined {
  skillState.nowSkillId = skill?.id ?? 0;
  return skill;
}

/** Sets the targets. The fighter walks to the first one. */
export function aim(entity: Entity, targets: Entities): void {
  const { skillState } = entity[EAFCompType.Fighter]!;
  const ctrl = entity[EAFCompType.MotionCtrl];
  // The main target is kept in the SkillState and in the MotionCtrl, and the two have to agree. An
  // empty list sets both to 0, which stands for no target.
  skillState.targetEId = targets[0]?.id ?? 0;
  skillState.targetIds = targets.map(({ id }) => id);
  if (ctrl) ctrl.targetEId = skillState.targetEId;
}

const isStanding = (entity: Entity | undefined): boolean => (entity?.[EAFCompType.Fighter]?.baseData.now_hp ?? 0) > 0;

// ── Release ──

/**
 * Returns whether the fighter has a selected skill, is in range and has a living target. Turns it towards the target.
 */
export function isReadyToRelease(entity: Entity, world: ECSWorld): boolean {
  const { skillState } = entity[EAFCompType.Fighter]!;
  if (!skillState.nowSkillId || !skillState.targetEId || entity[EAFCompType.MotionCtrl]?.lastTargetId) return false;
  const target = world.getEntityById(skillState.targetEId);
  const place = target?.[EAFCompType.Transform];
  // Clearing the target keeps the selected skill, and the next free choice looks for new targets
  // for it.
  if (!place || target?.[EAFCompType.Fighter]?.isDead) {
    skillState.targetEId = 0;
    return false;
  }
  // A fighter that targets itself has no direction to turn to. For others the turn matters before
  // the release, because a strip-shaped area follows the caster's rotation.
  if (target !== entity) setRotation(entity[EAFCompType.Transform]!, place);
  return true;
}

export function releaseSkill(
  entity: Entity,
  fighters: Entities,
  world: ECSWorld,
  budget?: SpecialEfConfig | null,
): void {
  const fighter = entity[EAFCompType.Fighter]!;
  // The false marks a fight that is not a replay, so the release queues its hits itself.
  SkillProcceser.releaseSkill(fighter.skillState, fighter, entity, fighters, world, false, budget);
}
