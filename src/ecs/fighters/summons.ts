import { attList2AttObj } from '../../battle/fighterConfigs';
import { inheritBaseAtt } from '../../battle/rules/attributes';
import type { FighterConfig, FighterData, SkillEntry } from '../../battle/rules/FighterConfig';
import type { Point } from '../../battle/rules/facing';
import { rowOf } from '../../battle/rules/fightTables';
import { type AttributeName, RoleAttrMap } from '../../battle/rules/RoleAttrMap';
import type { SkillItem } from '../../battle/rules/SkillItem';
import { SkillEffectPlayer } from '../../d3/effects/SkillEffectPlayer';
import type { Pt_c } from '../../proto';
import { AnimComp, EAFCompType, type ECSWorld, type Entity, FighterUIType, ROLE_STATE, RoleStateComp } from '../core';
import { LECSNode } from '../LECSNode';
import { createHeroFighter } from './heroFighters';

const WHOLE = 10_000;
const CALL_EFFECT_MS = 1000;

/** What all summons have in common. */
const plainConfig = { title: '', lvl: 1, isLeader: false, petId: 0, rank: 0 };

/** The summon of a skill, in a fight that the client works out. */
export function createCaller(master: Entity, world: ECSWorld, skill: SkillItem): Entity | undefined {
  const fighter = master[EAFCompType.Fighter];
  const row = m.st.table.cfg_hero?.row(skill.pet_id);
  if (!fighter || !row) return undefined;
  const { skill_initi = [], skill_passive = [] } = row;
  const attObj = inheritBaseAtt(fighter.baseData, (skill.pet_att ?? 0) / WHOLE);
  Object.assign(attObj, { clasName: row.name, skillIds: [...skill_initi], skill_passive: [...skill_passive] });
  attObj.power = attObj.base_power;
  attObj.now_hp = attObj.hp;
  for (const [id, value] of row.attribute ?? []) {
    const name = RoleAttrMap[id] as AttributeName | undefined;
    if (name) attObj[name] = value;
  }
  const { skillStateItems, skillStateItems_passive } = fighter.skillState;
  const config: FighterConfig = {
    ...plainConfig,
    heroId: 0,
    fightPower: 0,
    clasId: row.id,
    campType: fighter.campType,
    attObj,
    skill_items: [...skill_initi.map(toEntry), ...inherited(skillStateItems)],
    p_skill_items: [...skill_passive.map(toEntry), ...inherited(skillStateItems_passive)],
  };
  const front = world.positionMap?.[fighter.campType]?.front.at(-1);
  const position = front ?? master[EAFCompType.MotionCtrl]?.targetPos;
  return createCallerEntity(master, config, world, (skill.pet_duration ?? 0) * 1000, position);
}

/** The summon of a report's command. It joins the fighters, so that later commands can name it by its place. */
export function createCallerFighterByServer(command: Pt_c, entities: Entity[], world: ECSWorld): void {
  const { pet, s, k } = command;
  const master = entities[s - 1];
  const fighter = master?.[EAFCompType.Fighter];
  if (!pet || !fighter || !rowOf('cfg_skillV2', k)) return;
  const attObj: FighterData = attList2AttObj(pet.att_list);
  attObj.power = attObj.base_power;
  const config: FighterConfig = {
    ...plainConfig,
    heroId: pet.wid,
    fightPower: Number(pet.fightPower),
    clasId: pet.pet_id,
    campType: fighter.campType,
    attObj,
    skill_items: pet.pet_skill,
    p_skill_items: pet.pet_pskill,
  };
  const entity = createCallerEntity(master!, config, world, pet.duration_time, { x: pet.px, y: pet.py });
  if (entity) entities.push(entity);
}

/** A fighter that lives for a while, on its master's side. */
export function createCallerEntity(
  master: Entity,
  config: FighterConfig,
  world: ECSWorld,
  lifeTime: number,
  position?: Point,
): Entity | undefined {
  const row = m.st.table.cfg_hero?.row(config.clasId);
  const camp = master[EAFCompType.Fighter]?.campType;
  if (!row || camp === undefined) return undefined;
  const role = master[EAFCompType.RoleInfoComp];
  const heroName = `${role?.info.nickName ?? ''}的召唤兽`;
  const showType = role?.fighterUIInfo?.showType ?? FighterUIType.NORMAL;
  const entity = createHeroFighter(camp, { ...config, heroName }, world, showType, false, position);
  const fighter = entity?.[EAFCompType.Fighter];
  if (!entity || !fighter) return undefined;
  fighter.summonInfo(master.id, lifeTime);
  fighter.skillState.isPet = true;
  if (Array.isArray(row.call_effect)) playCall(entity, row.call_effect);
  RoleStateComp.enableShowEntity(world, [entity]);
  entity[EAFCompType.RoleHUDComp]?.uiCtrl?.displayTiltle?.(false);
  RoleStateComp.setEntityStateType(entity, ROLE_STATE.FIGHT);
  return entity;
}

const toEntry = (id: number): SkillEntry => ({ cfg_skill_id: id });

/** The master's skills that its summons have too. */
const inherited = (skills: readonly SkillItem[]): SkillEntry[] =>
  skills.filter(({ pet_skill }) => pet_skill).map(({ id }) => toEntry(id));

/** As soon as the model shows. */
function playCall(entity: Entity, [animation, effect, nodeName, time]: readonly unknown[]): void {
  const model = entity[EAFCompType.ModelShowComp];
  if (!model) return;
  model.complete = (node) => {
    model.complete = undefined;
    AnimComp.setEntityAnimType(entity, `${animation ?? ''}`);
    if (!effect || !(node instanceof LECSNode)) return;
    SkillEffectPlayer.playBindEffect(`${effect}`, `${nodeName ?? ''}`, Number(time) || CALL_EFFECT_MS, node);
  };
}
