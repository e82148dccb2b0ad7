import { set } from '#engine';
import { WHOLE } from '#src/config/units';
import { EAFCompType, type Entity } from '#src/ecs/core';
import type { Pt_pet } from '#src/proto';
import { attList2AttObj, inheritBaseAtt, rebased } from './attributes';
import type { FighterConfig, SkillEntry } from './FighterConfig';
import type { Point } from './facing';
import { rowOf } from './fightTables';
import { MoveAI } from './MoveAI';
import { type AttributeName, RoleAttrMap } from './RoleAttrMap';
import type { SkillItem } from './SkillItem';

/** Defaults shared by all summons. */
const plainConfig = { title: '', lvl: 1, isLeader: false, petId: 0, rank: 0 };

/**
 * Builds the config of a skill's summon: a share of the master's attributes, its class skills and the skills it
 * inherits.
 */
export function getCallerConfig(master: Entity, skill: SkillItem): FighterConfig | undefined {
  const fighter = master[EAFCompType.Fighter];
  const row = skill.pet_id ? rowOf('cfg_hero', skill.pet_id) : undefined;
  if (!fighter || !row) return undefined;
  const { skill_initi = [], skill_passive = [] } = row;
  const attObj = inheritBaseAtt(fighter.baseData, (skill.pet_att ?? 0) / WHOLE);
  set(attObj, { clasName: row.name, skillIds: [...skill_initi], skill_passive: [...skill_passive] });
  attObj.power = attObj.base_power;
  attObj.now_hp = attObj.hp;
  for (const [id, value] of row.attribute ?? []) {
    const name = RoleAttrMap[id] as AttributeName | undefined;
    if (name) attObj[name] = value;
  }
  const { skillStateItems, skillStateItems_passive } = fighter.skillState;
  return {
    ...plainConfig,
    heroId: 0,
    fightPower: 0,
    clasId: row.id,
    campType: fighter.campType,
    // The master's base lacks its rates and its level.
    attObj: rebased(attObj),
    skill_items: [...skill_initi.map(toEntry), ...inherited(skillStateItems)],
    p_skill_items: [...skill_passive.map(toEntry), ...inherited(skillStateItems_passive)],
  };
}

/** Builds the config of a summon from a report. */
export function getReportedCallerConfig(pet: Pt_pet, campType: number): FighterConfig {
  const attObj = attList2AttObj(pet.att_list);
  attObj.power = attObj.base_power;
  return {
    ...plainConfig,
    heroId: pet.wid,
    fightPower: Number(pet.fightPower),
    clasId: pet.pet_id,
    campType,
    attObj,
    skill_items: pet.pet_skill,
    p_skill_items: pet.pet_pskill,
  };
}

/** Returns a free point at the master's side, where a summon of this class hides nobody in front of them. */
export function besideMaster(master: Entity, fighters: readonly Entity[], classId: number): Point | undefined {
  const side = (MoveAI.getEntityFrontRotation(master) + 90) % 360;
  const radius = rowOf('cfg_hero', classId)?.radius ?? 0;
  const findPoint = (distance: number) =>
    MoveAI.getSelfPosInRange(master, fighters, distance, 360, side, undefined, radius);
  return findPoint(1) ?? findPoint(radius);
}

const toEntry = (id: number): SkillEntry => ({ cfg_skill_id: id });

/** Returns the master's skills that its summons inherit. */
const inherited = (skills: readonly SkillItem[]): SkillEntry[] =>
  skills.filter(({ pet_skill }) => pet_skill).map(({ id }) => toEntry(id));
