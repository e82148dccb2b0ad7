import { destroyFigure } from '#src/ecs/control/destroyFigure';
import {
  type Comp,
  EAFCompType,
  type Entity,
  HUD_TYPE,
  ModelShow,
  ROLE_STATE,
  ROLE_TYPE,
  RoleStateComp,
  TransformComp,
} from '#src/ecs/core';
import { EntityCreator } from '#src/ecs/EntityCreator';
import { nodeOf } from '#src/ecs/LECSNode';
import { PLAYER, type StoryNode, StoryNodeID } from '../graph';
import { Node_Base } from './Node_Base';

/** A story character's position in world coordinates. */
interface Place {
  readonly x: number;
  readonly y: number;
}

/** Puts characters into the scene. All other nodes look theirs up here. */
export class Node_Model extends Node_Base {
  private readonly cache = new Map<number, Entity[]>();
  /** Enemies of a fight that the story uses. */
  private readonly unCache = new Set<Entity>();
  private mainRole = false;

  /** True if the player's first fighter has stood in for the leader. */
  get isUseMainRole(): boolean {
    return this.mainRole;
  }

  getAllIEntities(): ReadonlyMap<number, readonly Entity[]> {
    return this.cache;
  }

  getIEntities(id: number): readonly Entity[] | undefined {
    return id === PLAYER ? this.player() : (this.cache.get(id) ?? this.borrow(id));
  }

  deleteIEntities(id: number): void {
    this.cache.delete(id);
  }

  override execute(node: StoryNode<StoryNodeID.MODEL>): void {
    const { mon_id, coordinate, towards_coordinate } = node.props;
    const [x, height, y] = coordinate;
    const place = { x: -x, y };
    const comps = mon_id === PLAYER ? leaderComps(place) : monsterComps(mon_id, place);
    const show = comps?.find((comp) => comp instanceof ModelShow);
    if (show) show.canShow = true;
    const { world } = m.ecsCtrl;
    const entity = comps && world.addEntityToWorld(comps);
    if (!entity) {
      this.skip(node);
      return;
    }
    TransformComp.setTransRot(entity, -towards_coordinate[1]);
    TransformComp.setTransPos(entity, place);
    TransformComp.setCustomHeight(entity, height);
    entity[EAFCompType.RoleHUDComp]?.uiCtrl?.displayTiltle?.(false);
    RoleStateComp.enableShowEntity(world, [entity]);
    const group = this.cache.get(mon_id);
    if (group) group.push(entity);
    else this.cache.set(mon_id, [entity]);
    // Position the model now, because a dialogue may pause the world before its next tick.
    nodeOf(entity)?.setPos(place.x, height, place.y);
    this.complete(node);
  }

  override onReset(): void {
    for (const entity of this.unCache) setActive(entity, true);
    this.unCache.clear();
  }

  override onDestroy(): void {
    for (const entity of [...this.cache.values()].flat()) {
      setActive(entity, true);
      destroyFigure(entity);
    }
    this.cache.clear();
    super.onDestroy();
  }

  /**
   * Returns the player's character. Before a fight the team is hidden, so the story's own copy of the player is used.
   */
  private player(): readonly Entity[] | undefined {
    const leader = m.ecsCtrl.getLeader();
    if (leader && nodeOf(leader)) return [leader];
    const own = this.cache.get(PLAYER);
    const fighter = m.ecsCtrl.getFightLeader();
    if (fighter && (nodeOf(fighter) || !own)) {
      this.mainRole = true;
      return [fighter];
    }
    // Until there is a leader, use the class that the new player has chosen.
    const chosen = m.story_m.getNode(StoryNodeID.VARIABLES).getValue('id');
    return own ?? this.cache.get(Number(chosen));
  }

  private borrow(classId: number): readonly Entity[] | undefined {
    const enemy = m.ecsCtrl.getMonsterEnemy(classId);
    if (!enemy) return undefined;
    this.unCache.add(enemy);
    return [enemy];
  }
}

export function setActive(entity: Entity, isActive: boolean): void {
  const node = nodeOf(entity);
  if (node) node.active = isActive;
}

function leaderComps(place: Place): Comp[] | undefined {
  const role = m.role_m.getRoleByIndex(0);
  const modelId = role && m.st.GetHeroData(role.role_id)?.model_id;
  if (modelId !== undefined) {
    return EntityCreator.getBaseRoleComps(modelId, place, 'idle', ROLE_TYPE.HERO, { npcId: PLAYER });
  }
  ELog.e('Node_Model.execute -> 当前没有主角信息 ', PLAYER);
  return undefined;
}

function monsterComps(id: number, place: Place): Comp[] | undefined {
  const row = m.st.table.cfg_monster.row(id);
  if (!row) {
    ELog.e('Node_Model.execute -> 怪物表未查找到id: ', id);
    return undefined;
  }
  const comps = EntityCreator.buildNPCEntity(row, place, HUD_TYPE.FIGHTER);
  return comps ? [...comps, new RoleStateComp(ROLE_STATE.NONE)] : undefined;
}
