/*
 * Moves the characters of one id, either by walking to a coordinate or by playing a recorded
 * track. A walk is handed to MovementSystem and ends through its move-end event, which leads back
 * to the step by entity id. A track runs on a timer inherited from Node_Time, and the end of that
 * timer completes it. Starting one kind of move for an id drops a move of the other kind, whose
 * following steps then don't run.
 */
import type { Sprite3D } from '#d3';
import { timer } from '#engine';
import { EAFCompType, type Entity, MovementSystem, TransformComp } from '#src/ecs/core';
import { EntityCreator } from '#src/ecs/EntityCreator';
import { nodeOf } from '#src/ecs/LECSNode';
import { OBJECT_TRACKS, PLAYER, type StoryNode, StoryNodeID } from '../graph';
import { Node_Track } from './Node_Track';

type MoveNode = StoryNode<StoryNodeID.MOVE>;

interface Walk {
  readonly node: MoveNode;
  readonly walkers: readonly Entity[];
}

const COLLISION_RADIUS = 2;
const ACT_MS = 100;
/**
 * Key of the speed entry in a hero's attribute list.
 */
const MOVE_SPEED = 11023;

/** Moves characters to a position or along a recorded track. */
export class Node_Move extends Node_Track<Entity> {
  protected override readonly configUrl = OBJECT_TRACKS;
  /** Moves by character id. Each id has at most one walk and one track. */
  private readonly moveMap = new Map<number, Walk>();
  /**
   * Timer ids by character id. A finished track leaves its entry behind; destroying that timer
   * again does nothing, because ids are not reused before onDestroy, which clears this map too.
   */
  private readonly trackerMap = new Map<number, number>();

  override onBindEvent(): void {
    super.onBindEvent();
    // Removing first keeps a repeated bind from registering the handler twice.
    MovementSystem.onEntityMoveEnd.remove(this.moveEnd, this);
    MovementSystem.onEntityMoveEnd.add(this.moveEnd, this);
  }

  override unBindEvent(): void {
    super.unBindEvent();
    MovementSystem.onEntityMoveEnd.remove(this.moveEnd, this);
  }

  override execute(node: MoveNode): void {
    const { mon_id, traceName, act_name } = node.props;
    const targets = m.story_m.getNode(StoryNodeID.MODEL).getIEntities(mon_id);
    const track = traceName ? this.config?.[traceName] : undefined;
    // A track that is named but not found skips the step, so that nobody walks to the default
    // coordinate instead.
    if (!targets?.length || (traceName && !track)) {
      this.skip(node);
      return;
    }
    if (track) {
      this.moveMap.delete(mon_id);
      for (const entity of targets) {
        this.letMove(entity, node);
        MovementSystem.stopTarMove(entity, true);
      }
      // The timer completes this object and not the node, so it has to carry the node's child.
      const run = { ...this.runOf(track), child: node.child, mon_id };
      this.trackerMap.set(mon_id, this.createTracker(track.time, run, targets));
    } else {
      this.walk(node, targets);
    }
    if (!act_name) return;
    // The animation is a separate step without a child, started 100 ms later on the engine's
    // timer, so it also waits while that timer is paused.
    timer.once(ACT_MS, {}, () =>
      m.story_m.parseData({ type: StoryNodeID.ANIMATOR, props: { mon_id, clipname: act_name, loop: 1 } }),
    );
  }

  /** The first character to arrive ends the walk for all of them. */
  moveEnd(entityId: number): void {
    const [id, walk] = [...this.moveMap].find(([, { walkers }]) => walkers.some((one) => one.id === entityId)) ?? [];
    // The event also reports entities that are not on a story walk; these are ignored.
    if (id === undefined || !walk) return;
    const { node, walkers } = walk;
    const { towards_coordinate } = node.props;
    const arrived = walkers.find((one) => one.id === entityId)!;
    if (towards_coordinate) TransformComp.setTransRot(arrived, -towards_coordinate[1]);
    ELog.d('moveend', node.props);
    // Deleted before completing, because the next step may start a new walk for the same id, and
    // that entry must survive.
    this.moveMap.delete(id);
    this.complete(node);
  }

  /**
   * Walks overwrite the speed of the player's character, so the hero's own speed is put back here.
   * If none is found, the speed stays as it is.
   */
  override onReset(): void {
    const leader = m.role_m.getRoleByIndex(0);
    const speed = leader && m.st.GetHeroData(leader.role_id)?.attribute?.find(([id]) => id === MOVE_SPEED)?.[1];
    const motion = m.story_m.getNode(StoryNodeID.MODEL).getIEntities(PLAYER)?.[0]?.[EAFCompType.Motion];
    if (motion && speed) motion.speed = speed;
    super.onReset();
  }

  override onDestroy(): void {
    this.moveMap.clear();
    this.trackerMap.clear();
    super.onDestroy();
  }

  protected override spritesOf(targets: readonly Entity[]): readonly Sprite3D[] {
    return targets.flatMap((entity) => {
      const node = nodeOf(entity);
      if (!node) ELog.e('ientity = ', entity);
      return node ? [node.sp] : [];
    });
  }

  private walk(node: MoveNode, walkers: readonly Entity[]): void {
    const { mon_id, speed = 0, coordinate = [0, 0, 0], zhuaDi } = node.props;
    const [x, height, y] = coordinate;
    // A track still running would go on setting the position every frame. Timer ids start at 1, so
    // 0 matches none.
    this.destroyTimer(this.trackerMap.get(mon_id) ?? 0);
    this.trackerMap.delete(mon_id);
    this.moveMap.set(mon_id, { node, walkers });
    for (const entity of walkers) {
      // Has to come first, because the speed is set below on the Motion component that this call
      // adds if it is missing.
      this.letMove(entity, node);
      MovementSystem.stopTarMove(entity);
      entity[EAFCompType.Motion]!.speed = speed;
      // The x axis is mirrored and the second number is the height: [3, 1, 5] leads to x -3, y 5
      // at height 1.
      MovementSystem.setLookTarMove(entity, { x: -x, y });
      if (zhuaDi) TransformComp.uneableCustomHeight(entity);
      else TransformComp.setCustomHeight(entity, height);
    }
  }

  /**
   * Adds the movement components once; an entity that already has Motion keeps its own.
   */
  private letMove(entity: Entity, { props: { speed = 0, coordinate = [0, 0, 0] } }: MoveNode): void {
    if (entity[EAFCompType.Motion]) return;
    const [x, , y] = coordinate;
    const comps = EntityCreator.getMovementComps(speed, COLLISION_RADIUS, { x: -x, y }, m.story_m.mapid);
    for (const comp of comps) m.ecsCtrl.world.addComp(entity, comp);
  }
}
