/*
 * Builds hero fighters from their configs. The two exported functions settle the camp, the display
 * options and the extra looks, and hand over to `buildHero`. That looks up the hero's table row,
 * puts together role, HUD, movement and fight components, and adds the entity to the world. The
 * result is undefined if the hero has no model id.
 */
import { getHeroFighterDataV3 } from '#src/battle/rules/attributes';
import type { FighterConfig } from '#src/battle/rules/FighterConfig';
import type { Point } from '#src/battle/rules/facing';
import {
  CampType,
  type ECSWorld,
  type Entity,
  FighterComp,
  FighterType,
  FighterUIType,
  getRoleHudComp,
  type HeroInfo,
  HUD_TYPE,
  ROLE_TYPE,
  type RoleInfo,
  SpecialMotionComp,
} from '../core';
import { EntityCreator } from '../EntityCreator';

/** Milliseconds that a dead hero waits for its revival. */
const DEAD_CD = 5000;

/** The camp, position and display options of a hero fighter. */
interface Post {
  camp: number;
  world: ECSWorld;
  showType: FighterUIType;
  keepServerValues: boolean;
  /**
   * Where the entity is placed; the origin if missing. `standPos` goes to the fighter component
   * instead and has no such default.
   */
  position?: Point;
  standPos?: Point;
}

export function createHeroFighter(
  camp: number,
  config: FighterConfig,
  world: ECSWorld,
  showType: FighterUIType,
  keepServerValues = false,
  position?: Point,
): Entity | undefined {
  const { geneUnlockId, footId, fightPower } = config;
  const looks = { geneUnlockId, footId, needUpdateGeneUnlockEfShow: true, needUpdateFootEfShow: true };
  const post = { camp, world, showType, keepServerValues, position, standPos: position };
  return buildHero(config, post, looks, fightPower);
}

/** Enemies show neither gene effect nor footprints. */
export function createEnemyFighter(
  config: FighterConfig,
  position?: Point,
  standPos?: Point,
  keepServerValues = false,
): Entity | undefined {
  const { world } = m.ecsCtrl;
  // Takes the world from the global controller, so that must exist before this is called.
  const post = { camp: CampType.Enemy, world, showType: FighterUIType.NORMAL, keepServerValues, position, standPos };
  return buildHero(config, post, {}, 0);
}

function buildHero(config: FighterConfig, post: Post, looks: HeroInfo, fightPower: number): Entity | undefined {
  const { clasId, lvl, rank, heroId, wingId, isLeader, heroName: nickName, attObj = {} } = config;
  const { camp, world, position = { x: 0, y: 0 } } = post;
  const row = m.st.GetHeroData(clasId);
  // Covers a missing row as well as a row without a numeric model id, so the code below can rely
  // on `row`.
  if (typeof row?.model_id !== 'number') {
    ELog.e(`模型id为空:${clasId}`);
    return undefined;
  }
  const hero: HeroInfo = { nickName, lvl, heroId, clasId, clasName: row.name, wingId, rank, ...looks };
  hero.needUpdateWingModelShow = true;
  const leader: RoleInfo = { nickName, lvl, rank, title: config.title, orgName: config.orgName, heroInfo: hero };
  const fighter = new FighterComp(
    FighterType.Player,
    camp,
    DEAD_CD,
    getHeroFighterDataV3(clasId, lvl, attObj, post.keepServerValues),
    `${row.type}`,
    FighterComp.getSkillState(config.skill_items, config.p_skill_items),
    fightPower,
    post.standPos && { ...post.standPos },
  );
  // A fashion model takes precedence over the hero's own.
  const modelId = m.st.getFashionModelId(config.fashionId, config.fashionColor, clasId) ?? row.model_id;
  // A leader is shown as a player, with the hero's details nested in `heroInfo`. Other heroes use
  // those details directly.
  const [roleType, info] = isLeader ? [ROLE_TYPE.PLAYER, leader] : [ROLE_TYPE.HERO, hero];
  const role = EntityCreator.getBaseRoleComps(modelId, position, 'idle', roleType, info);
  // Index 4 must be the role info component, so this depends on the order in which
  // `getBaseRoleComps` returns its components. The config's camp, unless missing or 0, is used for
  // the display only; the fighter itself keeps `camp`.
  role[4].initFighterUIInfo(fighter, post.showType, config.campType || camp);
  return world.addEntityToWorld([
    ...role,
    getRoleHudComp(HUD_TYPE.PLAYER),
    ...EntityCreator.getMovementComps(attObj.move_speed ?? 0, row.radius, position, m.ecsCtrl.curMapId),
    fighter,
    new SpecialMotionComp(),
  ]);
}
