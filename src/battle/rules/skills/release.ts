/*
 * Turns a selected skill into scheduled hits and settles what it costs in power and time. A
 * release looks up the skill, fixes its targets, fires the passives that react to it, starts its
 * effects and queues the hits in the SkillState. Cooling works on the same state from the other
 * side, counting down the times that a release sets. The selection has to be filled in before a
 * release, which clears nowSkillId and targetEId at its end.
 */
import { WHOLE } from '#src/config/units';
import { combat, EAFCompType, type ECSWorld, type Entity, FighterComp, PowerChange, port } from '#src/ecs/core';
import type { SkillItem } from '../SkillItem';
import { getSkillById, type SkillState } from '../SkillState';
import type { SpecialEfConfig } from '../SpecialEfConfig';
import { PassiveTriggerType, SkillRangeType, SkillType } from '../skillEnums';
import { MS_PER_ATT_SPEED, releaseSkillEf } from './acts';
import { getSkillTarTypes, searchTarInSkillRangeV2 } from './targets';

const SECOND = 1000;

/** Advances a fighter's cooldowns, its power and, for a summon, its lifetime. */
export function coolSkillCd(entity: Entity, step = 100, fighters: readonly Entity[] = []): void {
  const fighter = entity[EAFCompType.Fighter];
  if (!fighter) return;
  const { skillState } = fighter;
  // The count may end below zero: 50 left and a step of 100 gives -50, and later calls leave it
  // there. releaseSkill credits that rest, so a quickGcd of 750 becomes 700.
  if (skillState.now_gcd > 0) skillState.now_gcd -= step;
  for (const item of [...skillState.skillStateItems_passive, ...skillState.skillStateItems]) {
    if (item.now_cd > 0) item.now_cd -= step;
    if (item.now_sp_cd > 0) item.now_sp_cd -= step;
  }
  fighter.updateLiveTime(fighters);
  // Dead fighters gain no power, because full power would trigger their passives.
  if (!fighter.isDead) FighterComp.changeNowPower(entity, step / SECOND, PowerChange.Time, fighters);
}

/** Releases the fighter's selected skill. In a replay, the hits arrive as separate commands. */
export function releaseSkill(
  skillState: SkillState,
  fighter: FighterComp,
  caster: Entity,
  fighters: readonly Entity[],
  world: ECSWorld,
  isFromReport = false,
  budget?: SpecialEfConfig | null,
): void {
  const skill = getSkillById(skillState, skillState.nowSkillId);
  if (!skill) {
    port.log.e(`不存在技能:${skillState.nowSkillId},单位的职业:${fighter.classType}`);
    return;
  }
  // Fixed before the passives run, so they get the same list as the hits. queueHits then drops the
  // targets that are dead by that time.
  const targets = targetsOf({ skillState, skill, caster, fighters, world, isFromReport });
  // Passive skills raise no trigger here, so they cannot set off further passives through this
  // branch.
  if (skill.skill_type < SkillType.PassiveSkill) {
    const trigger = skill.skill_type === SkillType.Normal ? PassiveTriggerType.Atk : PassiveTriggerType.Skill;
    const passives = combat.onTriggerPassive(skillState, trigger);
    if (passives.length > 0) combat.releasePassiveSkill(skillState, passives, fighter, caster, targets, fighters);
  }

  const { att_speed = 0 } = fighter.baseData;
  const effects = releaseSkillEf(caster, att_speed, targets, skill, world, budget) ?? [];
  const gcd = SECOND * (skill.gcd ?? 0);
  const quickGcd = gcd - MS_PER_ATT_SPEED * att_speed;
  // Hit times shrink with the cooldown: a gcd of 1000 and a quickGcd of 800 give the factor 0.8.
  // Without a gcd the factor is 1, which avoids a division by zero.
  if (!isFromReport) queueHits(skillState, skill, targets, effects, gcd > 0 ? quickGcd / gcd : 1);

  if (skill.cost) FighterComp.changeNowPower(caster, -skill.cost[1], undefined, fighters);
  if (skill.gain) FighterComp.changeNowPower(caster, skill.gain[1], PowerChange.Gain, fighters);
  skill.now_cd = skill.cd;
  // Fights go in steps. What the last one took too much counts for the next skill, or most attack speed would do nothing.
  skillState.now_gcd = Math.max(0, quickGcd + Math.min(0, skillState.now_gcd));
  skillState.nowSkillId = 0;
  skillState.targetEId = 0;
}

interface Release {
  skillState: SkillState;
  skill: SkillItem;
  caster: Entity;
  fighters: readonly Entity[];
  world: ECSWorld;
  isFromReport: boolean;
}

function targetsOf({ skillState, skill, caster, fighters, world, isFromReport }: Release): Entity[] {
  // These targets were stored beforehand. Ids that the world no longer knows drop out.
  if (isFromReport || skill.hurt_range_type === SkillRangeType.Single) {
    return skillState.targetIds.map((id) => world.getEntityById(id)).filter((entity) => entity !== undefined);
  }
  const center = world.getEntityById(skillState.targetEId);
  return searchTarInSkillRangeV2(skill, caster, center, fighters, getSkillTarTypes(skill));
}

function queueHits(
  { delayHitSkillInfos }: SkillState,
  { id: skillId, harm_count = [WHOLE], harm_time = [] }: SkillItem,
  targets: readonly Entity[],
  skillTLineEfIds: number[],
  speed: number,
): void {
  const tarIds = targets.filter((entity) => !entity[EAFCompType.Fighter]?.isDead).map(({ id }) => id);
  for (const [i, share] of harm_count.entries()) {
    const nowDelay = (harm_time[i] ?? 0) * speed;
    // A share of WHOLE / 2 gives 0.5, while a missing or zero share counts as a full hit.
    delayHitSkillInfos.push({ skillId, tarIds, nowDelay, skillTLineEfIds, hurtScale: (share || WHOLE) / WHOLE });
  }
}
