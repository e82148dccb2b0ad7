/*
 * Walks the entities of one kind each frame and turns what their components ask for into a node in
 * the 3D scene. For each entity it first settles whether a node should exist, using `model.state`
 * to step from unshown through loading to shown, and then hands the node to helpers that place,
 * dress, animate and colour it. Entities joining or leaving the kind are also handled at once
 * through signals. Going back to the pool has one path, `removeNodeShow`, which undoes camera,
 * attachments, mount, pet and tint before it lets go of the node.
 */
import { Vector3 } from '#d3';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import type { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import {
  EAFCompType,
  ECSWorld,
  type Entity,
  EntityKindUtil,
  MODEL_SHOW_STATE,
  type ModelShow,
  NODE,
  type ROLE_TYPE,
  RoleInfoComp,
  RoleStateComp,
  type System,
} from '../core';
import { EntityCreator } from '../EntityCreator';
import { nodeOf } from '../LECSNode';
import { ModelShowComp } from '../ModelShowComp';
import { playRequested, startAnimation } from './animations';
import { dismiss, updateAttachments, updateMount, updatePet } from './companions';
import { dimFallen, light } from './fallen';
import { headPointOf } from './headPoint';
import { loadAndCreatePool, NO_MODEL } from './modelPools';
import { placeNode } from './placeNode';
import { SummonModels } from './SummonModels';
import { hideSideRing, updateSideRing } from './sideRing';
import { TapBodies } from './TapBodies';

const { Transform, Motion, Animation } = EAFCompType;
const { NONE, LOADING, UN_SHOW, SHOWED } = MODEL_SHOW_STATE;
/**
 * Selects the entity list and also filters the add and remove signals, which can concern other
 * kinds.
 */
const KIND = EntityKindUtil.makeKindType([EAFCompType.ModelShowComp, Transform], [Transform, Animation, Motion]);

/**
 * Scratch vector for measuring heights, overwritten for each new model.
 */
const head = new Vector3();

/**
 * Adds visible entities to the 3D scene and keeps their models in sync with their components. Other code leaves
 * requests on the components, and this system carries them out every frame.
 */
export class RenderSystem implements System {
  static readonly _name = 'RenderSystem';

  /**
   * While this is false, `update`, `addToScene` and `removeNodeShow` do nothing, so it must still
   * be true when `onDisable` runs or the nodes stay.
   */
  enable = false;
  entities: readonly Entity[] = [];
  d3Scene: BaseShowScene | null = null;
  /** Moves the scene's camera. */
  camComp: CameraFollowScript | null = null;
  private readonly bodies = new TapBodies();
  private readonly summonModels = new SummonModels();

  constructor(readonly world: ECSWorld) {}

  onEnable(): void {
    this.entities = this.world.getKindByType(KIND);
    RoleStateComp.enableShowEntity(this.world, [...this.entities]);
    // Clears the tap bits, so `enableCollider` takes effect only when called after this.
    this.bodies.reset();
    ECSWorld.onFrameUpdate.add(this.update, this);
    ECSWorld.onEntityAddToKind.add(this.onEntityAddToKind, this);
    ECSWorld.onEntityRemoveFromKind.add(this.onEntityRemoveFromKind, this);
  }

  onDisable(): void {
    ECSWorld.onFrameUpdate.remove(this.update, this);
    this.stopUpdateCam();
    ECSWorld.onEntityAddToKind.remove(this.onEntityAddToKind, this);
    ECSWorld.onEntityRemoveFromKind.remove(this.onEntityRemoveFromKind, this);
    // A copy, so the loop doesn't depend on changes to the kind's own list.
    const shown = [...this.entities];
    for (const entity of shown) this.removeNodeShow(entity);
    RoleStateComp.unableShowEntity(this.world, shown);
  }

  setScene(scene: BaseShowScene | null): void {
    // Setting the same scene again keeps the summons' models loaded. A different one, or null,
    // releases them.
    if (scene !== this.d3Scene) this.summonModels.release();
    this.d3Scene = scene;
  }

  // ── Camera ──

  /** Starts moving the scene's camera with its target, as the last update of each frame. */
  startUpdateCam(): void {
    const script = this.d3Scene?.getCamera()?.getComponent(CameraFollowScript) ?? null;
    // Unbinding from the old camera sets `isFollowed` to false, which makes `updateFollowing` bind
    // the entities to the new one.
    if (this.camComp && this.camComp !== script) this.releaseCamera(this.camComp);
    this.camComp = script;
    // Removing before adding puts the camera behind listeners registered since the last start, so
    // it moves after the models have been placed.
    this.stopUpdateCam();
    if (script) ECSWorld.onFrameUpdate.add(this.updateCamera, this);
  }

  stopUpdateCam(): void {
    ECSWorld.onFrameUpdate.remove(this.updateCamera, this);
  }

  updateCamera(seconds: number): void {
    this.camComp?.update(seconds);
  }

  static camFollowSp(entity: Entity, camera: CameraFollowScript): void {
    const model = entity[EAFCompType.ModelShowComp];
    const node = nodeOf(entity);
    if (!model || !node || model.isFollowed) return;
    camera.follow_bind(node.sp);
    model.isFollowed = true;
  }

  /**
   * Call this while the entity still has its node. Without one the flags are cleared, but nothing
   * is unbound from the camera.
   */
  static camUnFollowSp(entity: Entity, camera: CameraFollowScript): void {
    const model = entity[EAFCompType.ModelShowComp];
    const node = nodeOf(entity);
    if (!model?.isFollowed) return;
    if (node) camera.follow_unbind(node.sp);
    model.isFollowed = false;
    const transform = entity[Transform];
    if (transform) transform.camFocusRotation = undefined;
  }

  // ── Taps ──

  /** Sets which roles can be tapped on the current map. */
  enableCollider(bits: number): void {
    this.bodies.enable(bits);
  }

  isColliderByRoleType(roleType: ROLE_TYPE): boolean {
    return this.bodies.isTappable(roleType);
  }

  // ── Frame ──

  update(seconds: number): void {
    if (!this.enable || !m.yd3Mgr.getD3Scene()) return;
    for (const entity of this.entities) this.updateEntity(entity, seconds);
  }

  private updateEntity(entity: Entity, seconds: number): void {
    const model = entity[EAFCompType.ModelShowComp]!;
    // Must precede the reading of `wasShown`: a changed model counts as not shown, so its
    // successor can appear in this same frame if it is loaded.
    if (model.modelUpdate) this.changeModel(entity, model);
    const wasShown = model.state === SHOWED;
    if (model.canShow && !wasShown) {
      this.addNodeComp(entity, model);
    } else if (!model.canShow && wasShown) {
      this.removeNodeShow(entity);
      model.state = UN_SHOW;
    }
    this.requestLooks(entity);
    const node = nodeOf(entity);
    const transform = entity[Transform]!;
    // `stopUpdate` only suspends placement. Animation, attachments and the rest go on.
    if (node && !transform.stopUpdate) placeNode(node, transform);
    this.updateFollowing(entity, model, wasShown);
    if (!node) return;

    const anim = entity[Animation];
    const mount = entity[EAFCompType.MountShowComp];
    const pet = entity[EAFCompType.PetShowComp];
    const attachments = entity[EAFCompType.ExternalD3ShowComp];
    if (attachments) updateAttachments(node, attachments);
    // Goes before `playRequested`, which reads `isRided` to choose the rider's pose and plays the
    // animation that mounting requests.
    if (mount) updateMount(node, mount, anim);
    if (pet) updatePet(node, pet, seconds);
    if (anim?.enabled) playRequested(anim, node, mount);
    updateSideRing(entity, node);
    dimFallen(entity, node);
  }

  /** Replaces the model. The new one keeps the attachments, mount, pet and current animation. */
  private changeModel(entity: Entity, model: ModelShow): void {
    model.modelUpdate = false;
    this.removeNodeShow(entity, true);
    model.state = UN_SHOW;
    const anim = entity[Animation];
    if (!anim) return;
    // Requests the running animation again unless another request is waiting. For example, an
    // empty `animName` with `lastAnimName` 'run' becomes a request for 'run', which
    // `startAnimation` finds on the new node.
    anim.animName ||= anim.lastAnimName;
    anim.lastAnimName = '';
  }

  /** Turns changes in the role's appearance into requests for attachments, mount and pet. */
  private requestLooks(entity: Entity): void {
    const { world } = this;
    const hero = RoleInfoComp.getHeroInfo(entity);
    ModelShowComp.updateGeneUnlockEfShow(world, entity, hero);
    ModelShowComp.updateMountShowComp(world, entity);
    ModelShowComp.updatePetShowComp(world, entity);
    ModelShowComp.updateWingModelShow(world, entity, hero);
    ModelShowComp.updateFootEfShow(world, entity, hero);
  }

  /**
   * Acts only where the wish, `isCamFollow`, differs from the present state, `isFollowed`. Since
   * `wasShown` dates from before this frame's showing, a new model is followed from the next frame
   * on.
   */
  private updateFollowing(entity: Entity, model: ModelShow, wasShown: boolean): void {
    const { camComp } = this;
    if (!camComp || model.isCamFollow === model.isFollowed) return;
    if (!model.isCamFollow) {
      RenderSystem.camUnFollowSp(entity, camComp);
    } else if (model.canShow && wasShown) {
      RenderSystem.camFollowSp(entity, camComp);
      entity[Transform]!.camFocusRotation = camComp.getRotationY();
    }
  }

  private releaseCamera(camera: CameraFollowScript): void {
    for (const entity of this.entities) RenderSystem.camUnFollowSp(entity, camera);
  }

  // ── Showing ──

  onEntityAddToKind([entity, kind]: [Entity, string]): void {
    if (kind === KIND) this.addToScene(entity);
  }

  onEntityRemoveFromKind([entity, kind]: [Entity, string]): void {
    if (kind === KIND) this.removeNodeShow(entity);
  }

  addToScene(entity: Entity): void {
    const model = entity[EAFCompType.ModelShowComp];
    if (this.enable && model?.canShow) this.addNodeComp(entity, model);
  }

  /** Shows the model if its file is loaded. Otherwise it is retried every frame. */
  private addNodeComp(entity: Entity, model: ModelShow): void {
    const { d3Scene } = this;
    if (!d3Scene || model.state === SHOWED || model.state === NONE) return;
    const url = model.modelRes || NO_MODEL;
    // NO_MODEL also takes this way, because `loadAndCreatePool` creates the pool of boxes. That
    // happens at once, so the next attempt gets past the check below.
    if (model.state === UN_SHOW && (url === NO_MODEL || !m.resMgr.getRes(url))) {
      model.state = LOADING;
      loadAndCreatePool(url);
      return;
    }
    // For a real file the pool appears only in the loading callback, and until then each frame
    // ends here.
    if (model.state === LOADING && !m.gPoolMgr.getPoolBySign(url)) return;
    // Gives back a node that the entity may still have, before it gets another.
    this.removeNodeShow(entity);
    model.state = SHOWED;
    EntityCreator.addNodeCompByRes(entity, this.world, url);
    const node = nodeOf(entity);
    if (!node) return;

    this.summonModels.keep(entity, model);
    // A missing row or a scale of 0 leaves the node's own scale.
    const scale = m.st.table.cfg_mode.row(model.modelId)?.scale;
    if (scale) node.LocalScale = new Vector3(scale, scale, scale);
    placeNode(node, entity[Transform]!, true);
    // Needs the final scale, which enters into the head's height. With `node.Pos.y` 10, a head
    // node at 13, a head height of 0.25 and a scale of 2, the top is at 13.5 and the result is
    // 3.5.
    model.modelHight = headPointOf(node, head).y - node.Pos.y;
    model.complete?.(node);
    const role = entity[EAFCompType.RoleInfoComp];
    if (role) {
      this.bodies.addTo(node, role);
      node.setLayer();
    }
    d3Scene.addToScene(node.sp);
    const anim = entity[Animation];
    if (anim) startAnimation(anim, node);
  }

  /** Returns the model to its pool. With `keep`, its attachments move to the next model. */
  removeNodeShow(entity: Entity, keep = false): void {
    const node = nodeOf(entity);
    if (!this.enable || !node) return;
    // From here on the order matters: the steps below use the node or the entity's link to it, so
    // the link goes late and the node itself last.
    if (this.camComp) RenderSystem.camUnFollowSp(entity, this.camComp);
    ModelShowComp.removeAllBindEfShow(entity, keep);
    ModelShowComp.removeAllExtModelShow(entity, keep);
    const companions = {
      mount: entity[EAFCompType.MountShowComp],
      pet: entity[EAFCompType.PetShowComp],
      role: entity[EAFCompType.RoleInfoComp],
    };
    dismiss(node, companions, keep);
    node.resetToAnimStateEnd(entity[Animation]?.idleType ?? 'idle');
    this.world.removeComp(entity, NODE);
    light(node);
    hideSideRing(node);
    node.remove();
  }
}
