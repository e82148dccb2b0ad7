/*
 * Builds monster fighters, which always join the enemy camp. Values come either from monster data,
 * or from a report's config combined with the monster's table row. Both ways fill a `Monster`
 * record, from which `buildMonster` makes the components and adds the entity to the world. Spawns
 * in a report take the first way and are then put into the fight and shown.
 */
import { cloneDeep } from 'es-toolkit';
import { getHeroFighterDataV3 } from '#src/battle/rules/attributes';
import type { FighterConfig, FighterData } from '#src/battle/rules/FighterConfig';
import type { Point } from '#src/battle/rules/facing';
import { getMonsterData, getMonsterDataNoFighterData, type MonsterData } from '#src/battle/rules/monsterData';
import type { SkillState } from '#src/battle/rules/SkillState';
import type { DrawAward, Pt_ch } from '#src/proto';
import {
  CampType,
  EAFCompType,
  type ECSWorld,
  type Entity,
  FighterComp,
  FighterType,
  FighterUIType,
  getRoleHudComp,
  HUD_TYPE,
  type HudType,
  ROLE_STATE,
  ROLE_TYPE,
  type RoleInfo,
  RoleInfoComp,
  RoleStateComp,
} from '../core';
import { EntityCreator } from '../EntityCreator';

/**
 * Takes the place of the revival delay that heroes pass to `FighterComp`.
 */
const NEVER_REVIVES = -1;

/** HUD type by monster type. Other types have no HUD. */
const hudTypes: Readonly<Record<number, HudType | undefined>> = {
  1: HUD_TYPE.SM_MONSTER,
  2: HUD_TYPE.NB_MONSTER,
  3: HUD_TYPE.BossFightHud,
};

/**
 * What `buildMonster` needs, whichever source the values came from.
 */
interface Monster {
  data: MonsterData;
  baseData: FighterData;
  info: RoleInfo;
  skills: SkillState;
  showType: FighterUIType;
  position: Point;
  standPos?: Point;
  dropInfo?: DrawAward;
}

export function createMonsterFighter(
  data: MonsterData,
  position: Point,
  world: ECSWorld,
  standPos?: Point,
  showType = FighterUIType.NORMAL,
  dropInfo?: DrawAward,
): Entity | undefined {
  // Several monsters can be created from the same data, so each gets its own copy of the values.
  // Without the copy, a change to one monster's values would show in the others.
  const baseData = cloneDeep(data.baseData ?? {});
  const { name, mid: heroId, clasId } = data;
  const info = { nickName: name, lvl: baseData.lvl, heroId, clasId, clasName: name };
  // Monster data lists bare skill ids, while `getSkillState` takes entries. Id 81 becomes an entry
  // with level 1 and no extra hurt.
  const entriesOf = (ids: readonly number[] = []) => ids.map((id) => ({ cfg_skill_id: id, lvl: 1, extra_hurt: 0 }));
  const skills = FighterComp.getSkillState(entriesOf(baseData.skillIds), entriesOf(baseData.skill_passive));
  return buildMonster(world, { data, baseData, info, skills, showType, position, standPos, dropInfo });
}

/** Builds a monster from a report, which lists monsters like heroes. Their class id is a row of the monster table. */
export function createMonsterFighterByFighterCfg(
  config: FighterConfig,
  position: Point | undefined,
  world: ECSWorld,
  standPos?: Point,
  showType = FighterUIType.NORMAL,
  keepServerValues = false,
): Entity | undefined {
  // Only name, ids, model and types are taken from the table here. The fight values come from the
  // config below.
  const data = getMonsterDataNoFighterData(config.clasId);
  if (!data) return undefined;
  const { lvl, attObj = {}, skill_items, p_skill_items } = config;
  const { name, mid: heroId, clasId, mType } = data;
  const baseData = cloneDeep(getHeroFighterDataV3(clasId, lvl, attObj, keepServerValues, mType));
  const info = { nickName: name, lvl, heroId, clasId, clasName: name };
  const skills = FighterComp.getSkillState(skill_items, p_skill_items);
  return buildMonster(world, {
    data,
    baseData,
    info,
    skills,
    showType,
    position: position ?? { x: 0, y: 0 },
    standPos,
  });
}

/**
 * Creates the monsters that a report's round spawns. They are appended to the fighter list, which commands index into.
 */
export function createMonsterFighterByServer(spawns: readonly Pt_ch[], entities: Entity[]): void {
  const { world } = m.ecsCtrl;
  for (const { ix: x, iy: y, cc } of spawns) {
    const data = getMonsterData(cc.mid);
    const entity = data && createMonsterFighter(data, { x, y }, world);
    // A spawn whose monster is unknown or cannot be built is skipped and takes no place in the
    // list.
    if (!entity) continue;
    entity.lock = true;
    // The order of the spawns decides the index of each monster, so they must be appended in
    // sequence.
    entities.push(entity);
    RoleStateComp.setFighterLife(entity, ROLE_STATE.FIGHT);
    RoleStateComp.enableShowEntity(world, [entity]);
  }
}

/**
 * Expects `baseData` to belong to this monster alone, as it is passed on without another copy.
 */
function buildMonster(world: ECSWorld, monster: Monster): Entity | undefined {
  const { data, baseData, info, skills, position, standPos } = monster;
  const fighter = new FighterComp(
    FighterType.Monster,
    CampType.Enemy,
    NEVER_REVIVES,
    baseData,
    `${data.clasType}`,
    skills,
    0,
    standPos && { ...standPos },
    data.suppressData,
    monster.dropInfo,
  );
  const role = EntityCreator.getBaseRoleCompMap(data.modelId ?? 0, position, 'idle', ROLE_TYPE.MONSTER, info);
  const shown = role.get(EAFCompType.RoleInfoComp);
  // The components come as a map here, so the role info is found by its type and not by position.
  // The check also narrows the type for the call.
  if (shown instanceof RoleInfoComp) shown.initFighterUIInfo(fighter, monster.showType);
  // Type 3 gives the boss HUD. A type that is not in the table, such as 4, gives undefined, and
  // the HUD component is left out below.
  const hudType = hudTypes[data.mType];
  // Missing values become 0, so a monster without a speed still gets movement components.
  const { move_speed = 0, radius = 0 } = baseData;
  return world.addEntityToWorld([
    ...role.values(),
    fighter,
    ...(hudType ? [getRoleHudComp(hudType)] : []),
    ...EntityCreator.getMovementComps(move_speed, radius, position, m.ecsCtrl.curMapId),
  ]);
}
