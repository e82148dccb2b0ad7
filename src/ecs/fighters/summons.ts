/*
 * Creates summons, which are hero fighters with a master and a limited lifetime. A local fight
 * starts from the skill and computes the config, while a report names the master by number and
 * supplies the summon's data. Both ways meet in `createCallerEntity`, which builds the hero on its
 * master's side, links it to the master and puts it into the fight.
 */
import { besideMaster, getCallerConfig, getReportedCallerConfig } from '#src/battle/rules/callers';
import type { FighterConfig } from '#src/battle/rules/FighterConfig';
import type { Point } from '#src/battle/rules/facing';
import { rowOf } from '#src/battle/rules/fightTables';
import type { SkillItem } from '#src/battle/rules/SkillItem';
import { SkillEffectPlayer } from '#src/d3/effects/SkillEffectPlayer';
import type { Pt_c } from '#src/proto';
import {
  AnimComp,
  EAFCompType,
  type ECSWorld,
  type Entity,
  FighterUIType,
  MovementSystem,
  ROLE_STATE,
  RoleStateComp,
} from '../core';
import { LECSNode } from '../LECSNode';
import { createHeroFighter } from './heroFighters';

const CALL_EFFECT_MS = 1000;

/** Creates a skill's summon in a locally computed fight. */
export function createCaller(master: Entity, world: ECSWorld, skill: SkillItem): Entity | undefined {
  const config = getCallerConfig(master, skill);
  if (!config) return undefined;
  // The last point of the camp's front row. Without one, the summon appears at the master's target
  // position and then has to walk away from it.
  const front = world.positionMap?.[config.campType]?.front.at(-1);
  const position = front ?? master[EAFCompType.MotionCtrl]?.targetPos;
  // The skill gives seconds and the lifetime is in milliseconds: 8 becomes 8000. A missing
  // duration becomes 0.
  const summon = createCallerEntity(master, config, world, (skill.pet_duration ?? 0) * 1000, position);
  if (summon && !front) leaveMaster(summon, master, config.clasId);
  return summon;
}

/** Summons appear inside their master. One that is already within reach of its enemy would stay there. */
function leaveMaster(summon: Entity, master: Entity, classId: number): void {
  const { getSelfTeam, getEnemys } = m.ecsCtrl;
  // The summon is already in the world and thus in its team's list, so it must be left out or it
  // would count as an obstacle to itself.
  const others = [...getSelfTeam(), ...getEnemys()].filter((other) => other !== summon);
  MovementSystem.setLookTarMove(summon, besideMaster(master, others, classId));
}

/** Creates the summon of a report's command. It is appended to the fighter list, which later commands index into. */
export function createCallerFighterByServer(command: Pt_c, entities: Entity[], world: ECSWorld): void {
  const { pet, s, k } = command;
  // Commands count fighters from 1, so `s` = 1 means `entities[0]`. A number beyond the list finds
  // no master, and the command is ignored.
  const master = entities[s - 1];
  const fighter = master?.[EAFCompType.Fighter];
  if (!pet || !fighter || !rowOf('cfg_skillV2', k)) return;
  const config = getReportedCallerConfig(pet, fighter.campType);
  // The reported duration is passed on unchanged, unlike the seconds of a skill.
  const entity = createCallerEntity(master!, config, world, pet.duration_time, { x: pet.px, y: pet.py });
  if (entity) entities.push(entity);
}

/** Creates a fighter with a limited lifetime on its master's side. */
export function createCallerEntity(
  master: Entity,
  config: FighterConfig,
  world: ECSWorld,
  lifeTime: number,
  position?: Point,
): Entity | undefined {
  const row = m.st.table.cfg_hero.row(config.clasId);
  const camp = master[EAFCompType.Fighter]?.campType;
  // Without a hero row or a master that can fight there is no summon.
  if (!row || camp === undefined) return undefined;
  const role = master[EAFCompType.RoleInfoComp];
  const heroName = `${role?.info.nickName ?? ''}的召唤兽`;
  // The summon's HUD follows its master's setting.
  const showType = role?.fighterUIInfo?.showType ?? FighterUIType.NORMAL;
  const entity = createHeroFighter(camp, { ...config, heroName }, world, showType, false, position);
  const fighter = entity?.[EAFCompType.Fighter];
  if (!entity || !fighter) return undefined;
  fighter.summonInfo(master.id, lifeTime);
  fighter.skillState.isPet = true;
  // Has to come before the entity is shown, so that the callback is in place when the model is
  // ready.
  if (Array.isArray(row.call_effect)) playCall(entity, row.call_effect);
  RoleStateComp.enableShowEntity(world, [entity]);
  entity[EAFCompType.RoleHUDComp]?.uiCtrl?.displayTiltle?.(false);
  RoleStateComp.setEntityStateType(entity, ROLE_STATE.FIGHT);
  return entity;
}

/** Plays the summoning animation and effect as soon as the model is shown. */
function playCall(entity: Entity, [animation, effect, nodeName, time]: readonly unknown[]): void {
  const model = entity[EAFCompType.ModelShowComp];
  if (!model) return;
  model.complete = (node) => {
    // Cleared first so that a later model change does not play the summoning again.
    model.complete = undefined;
    AnimComp.setEntityAnimType(entity, `${animation ?? ''}`);
    // The animation plays even if the row names no effect.
    if (!effect || !(node instanceof LECSNode)) return;
    // A time that is missing, 0 or not a number falls back to 1000 ms.
    SkillEffectPlayer.playBindEffect(`${effect}`, `${nodeName ?? ''}`, Number(time) || CALL_EFFECT_MS, node);
  };
}
