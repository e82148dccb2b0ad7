/*
 * Turns table rows and role data into components, and gives finished entities their 3D model. The
 * builders only create components and leave adding them to a world to the caller. The model
 * follows separately: `preLoadRes` loads the file, and `addNodeCompByRes` then takes a node from
 * the pool of that path and attaches it. Until the file is loaded, an entity can exist without a
 * node.
 */
import type { Point } from '#src/battle/rules/facing';
import { modelResRoot } from '#src/config/Store';
import { MapUtitl } from '#src/map/MapUtitl';
import {
  AnimComp,
  type Comp,
  EAFCompType,
  type ECSWorld,
  type Entity,
  type FighterUIInfo,
  getMotionComp,
  getRoleHudComp,
  type HudType,
  type MotionComp,
  MotionCtrlComp,
  ROLE_STATE,
  ROLE_TYPE,
  type RoleInfo,
  RoleInfoComp,
  RoleStateComp,
  TransformComp,
} from './core';
import { LECSNode } from './LECSNode';
import { ModelShowComp } from './ModelShowComp';

/** The arguments needed to show any character. */
type RoleArguments = [
  modelId: number,
  position: Point,
  idleAnim: string,
  roleType: ROLE_TYPE,
  info: RoleInfo,
  fighterUIInfo?: FighterUIInfo,
];

/**
 * Builds the component lists of characters. The order of the components is the order in which the entity joins its
 * kinds.
 */
export class EntityCreator {
  /** Builds a map NPC. It never moves, so it has no motion component. */
  static buildNPCEntity(row: Tables['cfg_monster'], position: Point, hudType: HudType): Comp[] | null {
    // Without a model there is nothing to show, so the caller gets null and must leave this NPC
    // out.
    const model = m.st.getModelItemByMonsterId(row.id);
    if (!model) {
      ELog.e(`[创建npc]modelId:${row.id}的模型数据不存在`);
      return null;
    }
    const transform = new TransformComp(position, 1, 0);
    const scene = m.ecsCtrl.getCurScene()?.getD3Scene();
    // Height 1 is only the starting value. With an open scene the ground height at the position
    // replaces it, unless the map gives none; a ground height of 0 is kept, because `??` does not
    // treat it as missing.
    if (scene) transform.height = MapUtitl.ins.getHeight(m.ecsCtrl.curMapId, scene, position) ?? transform.height;
    // A missing or zero `uiview` means that the NPC opens no screen, which leaves `title` and
    // `orgName` undefined.
    const screen = row.uiview ? m.st.getUIViewItem(row.uiview) : undefined;
    // Dialogue lines are separated by semicolons, so `a;b` gives two lines. A row without dialogue
    // gets an empty list, whereas splitting empty text would give one blank line.
    const info: RoleInfo = {
      nickName: row.monstername,
      lvl: row.lv ?? 0,
      dialog: row.dialog ? row.dialog.split(';') : [],
      npcId: row.id,
      isNPC: true,
      dialog_interval: row.dialog_cd ?? 0,
      title: screen?.btnpath,
      orgName: screen && `【${screen.name}】`,
    };
    return [
      transform,
      new AnimComp('freeidle'),
      new ModelShowComp(model.id, modelResRoot + model.url),
      new RoleInfoComp(ROLE_TYPE.NPC, info),
      getRoleHudComp(hudType),
    ];
  }

  static getBaseRoleComps(
    ...args: RoleArguments
  ): [TransformComp, AnimComp, RoleStateComp, ModelShowComp, RoleInfoComp] {
    // Picks the components by name, so the order in which `createRoleComps` lists them has no
    // effect here.
    const { transform, anim, state, model, info } = createRoleComps(args);
    return [transform, anim, state, model, info];
  }

  /**
   * Holds the same components as `getBaseRoleComps`, but under their type, so a caller can reach
   * one without knowing its index. A `Map` keeps the order of insertion, so here the model comes
   * first.
   */
  static getBaseRoleCompMap(...args: RoleArguments) {
    const { transform, anim, state, model, info } = createRoleComps(args);
    return new Map<EAFCompType, Comp>([
      [EAFCompType.ModelShowComp, model],
      [EAFCompType.Transform, transform],
      [EAFCompType.Animation, anim],
      [EAFCompType.RoleState, state],
      [EAFCompType.RoleInfoComp, info],
    ]);
  }

  static getMovementComps(
    speed: number,
    collisionRadius: number,
    position: Point,
    mapId: number,
  ): [MotionComp, MotionCtrlComp] {
    return [getMotionComp(speed, collisionRadius), new MotionCtrlComp(position, mapId)];
  }

  /** Gives an entity the model at `path`. No node is attached if the model is neither loaded nor pooled. */
  static addNodeCompByRes(entity: Entity, world: ECSWorld, path: string): true {
    const isLoaded = !!m.resMgr.getRes(path);
    if (!isLoaded) ELog.e(`模型资源没有加载:${path}`);
    // A loaded file can supply new nodes, so its pool is set up if needed. Otherwise only a node
    // that is already in the pool can help, and the error is logged even if there is one.
    const node = isLoaded ? EntityCreator.getLECSNode(path) : m.gPoolMgr.get<LECSNode>(path);
    if (node) world.addComp(entity, LECSNode.getLECSNodeComp(node));
    return true;
  }

  static getLECSNode(path: string): LECSNode | undefined {
    // Registers the pool before taking from it, with `LECSNode` as the class of its nodes.
    m.yd3Mgr.createSp3DPool(path, LECSNode);
    return m.gPoolMgr.get<LECSNode>(path);
  }

  static preLoadRes(resources: string[]): Promise<void> {
    // Resolves when `loadD3` calls back. The promise carries no result, so `addNodeCompByRes`
    // checks for itself whether the file is there.
    return new Promise((resolve) => m.yd3Mgr.loadD3(resources, resolve));
  }
}

/**
 * Creates new components on each call, so two characters never share a position or state. Both
 * public forms use it and can therefore differ only in their order.
 */
function createRoleComps([modelId, position, idleAnim, roleType, info, fighterUIInfo]: RoleArguments) {
  return {
    transform: new TransformComp(position, 1, 0),
    anim: new AnimComp(idleAnim),
    state: new RoleStateComp(ROLE_STATE.NONE),
    model: new ModelShowComp(modelId, m.st.getModelRes(modelId)),
    info: new RoleInfoComp(roleType, info, fighterUIInfo),
  };
}
