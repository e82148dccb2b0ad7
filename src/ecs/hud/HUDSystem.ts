/*
 * Gives entities with a model, role info and a HUD component a pooled view, and keeps those views
 * over their heads. Entities joining or leaving the kind get or return a view through onNodeAdd
 * and onNodeRemove, which needs both a scene and a root. Each frame has two steps: update
 * refreshes the contents, and placeViews, deferred to later in the frame, projects the heads and
 * then resolves overlaps between names, bars and numbers. Taps take a separate path, with a ray
 * from the pointer tested against the colliders of the same entities.
 */
import { Ray, SimpleCollider, Vector3 } from '#d3';
import { type DisplayNode, type Point, stage, timer } from '#engine';
import type { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { AnimComp, EAFCompType, ECSWorld, type Entity, EntityKindUtil, RoleInfoComp, type System } from '../core';
import { nodeOf } from '../LECSNode';
import { headPointOf } from '../render/headPoint';
import { BaseHud } from './BaseHud';
import { BaseRoleHud } from './BaseRoleHud';
import { BossFightHud } from './BossFightHud';
import { BossInfoHud } from './BossInfoHud';
import { FLOAT_LABEL, HitLabelBox } from './HitLabelBox';
import { avoidBars, hideCoveredLabels } from './labelRoom';
import { NBMonsterHud } from './NBMonsterHud';
import { hideCoveredNames } from './nameCovers';
import { RoleHUDUIView } from './RoleHUDUIView';
import { FLOAT_SKILL, SkillNameBox } from './SkillNameBox';
import { easedShare, spreadNames } from './spreadNames';
import { answersTaps, onClickNPC, onClickPlayer } from './taps';

export { EEntityClickPos } from './taps';

const { Transform, Animation } = EAFCompType;
/**
 * Membership guarantees these four components, which is what the non-null assertions below rely
 * on.
 */
const KIND = EntityKindUtil.makeKindType([
  Transform,
  EAFCompType.ModelShowComp,
  EAFCompType.RoleHUDComp,
  EAFCompType.RoleInfoComp,
]);

/** About as many numbers as an ordinary fight shows at once. Only the blows of a crowd need more. */
const MOST_IDLE_LABELS = 30;

/**
 * Scratch vector that the next projection overwrites, so do not hold on to it.
 */
const point = new Vector3();
/** Bars that move up further would seem to belong to nobody. */
const HIGHEST_BAR = 45;

/** Creates and positions the views over the heads of visible entities. */
export class HUDSystem implements System {
  static readonly _name = 'HUDSystem';
  static readonly onClickPlayer = onClickPlayer;
  static readonly onClickNPC = onClickNPC;

  enable = false;
  entities: readonly Entity[] = [];
  hudRoot: DisplayNode | null = null;
  d3Scene: BaseShowScene | null = null;
  /**
   * Set by figureAtPointer and read by isHit, which is meaningful only after that.
   */
  private readonly ray = new Ray();
  private readonly tempVector3 = new Vector3();

  constructor(readonly world: ECSWorld) {}

  /**
   * Has to run before views are requested or numbers float, since both are fetched by the names
   * registered here.
   */
  onRegister(): void {
    for (const view of [RoleHUDUIView, BossInfoHud, BossFightHud, NBMonsterHud]) m.uiMgr.registUI(view);
    m.gPoolMgr.createByFunc(FLOAT_LABEL, () => new HitLabelBox());
    m.gPoolMgr.limitIdle(FLOAT_LABEL, MOST_IDLE_LABELS);
    m.gPoolMgr.createByFunc(FLOAT_SKILL, () => new SkillNameBox());
  }

  onEnable(): void {
    // The list is fetched only here, so later frames count on the world keeping it up to date.
    this.entities = this.world.getKindByType(KIND);
    // Entities that joined earlier send no further signal, so they are added by hand.
    for (const entity of this.entities) this.onNodeAdd(entity);
    ECSWorld.onFrameUpdate.add(this.update, this);
    ECSWorld.onEntityAddToKind.add(this.onEntityAddToKind, this);
    ECSWorld.onEntityRemoveFromKind.add(this.onEntityRemoveFromKind, this);
  }

  onDisable(): void {
    for (const entity of this.entities) this.onNodeRemove(entity);
    ECSWorld.onFrameUpdate.remove(this.update, this);
    ECSWorld.onEntityAddToKind.remove(this.onEntityAddToKind, this);
    ECSWorld.onEntityRemoveFromKind.remove(this.onEntityRemoveFromKind, this);
  }

  /** Sets the parent node of all HUD views. */
  setHUDRoot(root: DisplayNode): void {
    this.hudRoot = root;
    // Entities that joined before there was a root have no view yet. Those that have one keep it
    // and are initialised again under the new root.
    for (const entity of this.entities) this.onNodeAdd(entity);
  }

  /**
   * Creates no views itself. Set the scene before the root, because onNodeAdd does nothing without
   * a scene and setHUDRoot is what runs it again.
   */
  setScene(scene: BaseShowScene | null): void {
    this.d3Scene = scene;
  }

  hideHuds(): void {
    if (this.hudRoot) this.hudRoot.visible = false;
  }

  showHuds(): void {
    if (this.hudRoot) this.hudRoot.visible = true;
  }

  /** Loads HUD types and builds one of each in advance. */
  async preloadHuds(types: ViewName | readonly ViewName[]): Promise<void> {
    // Wrapping and flattening accepts a single name as well as a list.
    for (const type of [types].flat()) {
      const view = await m.uiMgr.loadUIAsync(type, false, null, undefined, false);
      // The view goes straight back to its pool, ready for the first entity that needs it.
      if (view) m.uiMgr.freeUI(view);
    }
  }

  /** Projects a scene point to stage coordinates. */
  static getD2Pos(scene: BaseShowScene, x: number, y: number, z: number): Point {
    return scene.covertD3PointToD2Point(point.set(x, y, z));
  }

  // ── Taps ──

  /** Passes a tap to the first entity whose model is under the pointer. Returns whether there was one. */
  checkClickEntity(): boolean {
    const tapped = this.figureAtPointer();
    if (!tapped) return false;
    hudOf(tapped)!.onClick(tapped);
    return true;
  }

  figureAtPointer(): Entity | undefined {
    const camera = this.d3Scene?.getCamera();
    if (!camera) return undefined;
    camera.stageToRay(stage.mouseX, stage.mouseY, this.ray);
    // The order of the list decides, not the distance to the camera, so of two overlapping figures
    // the earlier one gets the tap.
    return this.entities.find((entity) => hudOf(entity) && this.isHit(entity));
  }

  private isHit(entity: Entity): boolean {
    const collider = nodeOf(entity)?.sp.getComponent(SimpleCollider);
    if (!collider?.enabled || !answersTaps(entity)) return false;
    // A negative result means that the ray misses the collider.
    return m.yd3Mgr.raycastUtil.intersectsRayAndCollider(this.ray, collider, this.tempVector3) >= 0;
  }

  // ── Entities ──

  onEntityAddToKind([entity, kind]: [Entity, string]): void {
    // The signals report changes of any kind, so others have to be filtered out.
    if (kind === KIND) this.onNodeAdd(entity);
  }

  onEntityRemoveFromKind([entity, kind]: [Entity, string]): void {
    if (kind === KIND) this.onNodeRemove(entity);
  }

  private onNodeAdd(entity: Entity): void {
    const { hudRoot, d3Scene } = this;
    const hud = entity[EAFCompType.RoleHUDComp]!;
    if (!hudRoot || !d3Scene || !entity[EAFCompType.RoleInfoComp]!.info) return;
    // An existing view is kept, so repeated calls do not take a second one from the pool. The type
    // 'NONE' gives no view.
    hud.uiCtrl ??= hud.hudType === 'NONE' ? null : (m.uiMgr.getUIIns(hud.hudType) ?? null);
    const view = hudOf(entity);
    if (!view) return;
    view.initHud(hudRoot, entity);
    RoleInfoComp.showEntityHud(entity);
    // Places the view right away, as a pooled one still has the position of its last owner.
    view.updatePos(this.stagePointOf(entity, d3Scene));
  }

  private onNodeRemove(entity: Entity): void {
    const view = hudOf(entity);
    if (!view) return;
    m.uiMgr.freeUI(view);
    // Without this the entity would go on driving a view that the pool may already have given to
    // another.
    entity[EAFCompType.RoleHUDComp]!.uiCtrl = null;
  }

  // ── Frame ──

  update(seconds: number): void {
    if (!this.d3Scene || this.d3Scene.isDestroyed) return;
    for (const entity of this.entities) {
      const view = hudOf(entity);
      if (view?.isShow() && !entity.lock && !isGone(entity)) view.updateView(entity, seconds);
    }
    // Models and camera move later in this frame. Views placed now would trail them, by metres after a slow frame.
    timer.callLater(this, this.placeViews, [seconds]);
  }

  private placeViews(seconds: number): void {
    const { d3Scene } = this;
    // The scene is checked again because it may have been replaced or destroyed since update
    // scheduled this call.
    if (!d3Scene || d3Scene.isDestroyed) return;
    const views: RoleHUDUIView[] = [];
    const fighters: BaseRoleHud[] = [];
    for (const entity of this.entities) {
      const view = hudOf(entity);
      if (!view?.isShow()) continue;
      const hud = entity[EAFCompType.RoleHUDComp]!;
      hud.pos = this.stagePointOf(entity, d3Scene);
      view.updatePos(hud.pos);
      // The two checks are independent, so a view of both types has its name and its bars placed.
      if (view instanceof RoleHUDUIView) views.push(view);
      if (view instanceof BaseRoleHud) fighters.push(view);
    }
    // The order matters: names are moved before covered ones are hidden, and bars reach their
    // places before the numbers are checked.
    spreadNames(views, seconds);
    hideCoveredNames(views);
    placeBars(fighters, seconds);
    hideCoveredLabels();
  }

  /** Returns the stage position of the entity's head. */
  private stagePointOf(entity: Entity, scene: BaseShowScene): Point {
    const node = nodeOf(entity);
    if (node) return scene.covertD3PointToD2Point(headPointOf(node, point));
    // Without a node the head is estimated from the transform, whose y is depth in the scene and
    // whose height is vertical. With a model height of 1.7, a height of 0 and a y of 2, the point
    // is (x, 1.7, 2).
    const { x, y, height } = entity[Transform]!;
    return HUDSystem.getD2Pos(scene, x, entity[EAFCompType.ModelShowComp]!.modelHight + height, y);
  }
}

function placeBars(fighters: readonly BaseRoleHud[], seconds: number): void {
  spreadNames(
    fighters.map(({ bars }) => bars),
    seconds,
    HIGHEST_BAR,
  );
  // Read after the spreading, because barArea includes the new lift. Hidden bars drop out through
  // the empty array, and the rest are sorted from the lowest on the stage upwards.
  const areas = fighters.flatMap(({ barArea }) => barArea ?? []).sort((a, b) => b.bottom - a.bottom);
  avoidBars(areas);
  // One share for the frame lets all plates ease at the same pace.
  const share = easedShare(seconds);
  for (const { skillNames } of fighters) for (const plate of skillNames) plate.keepClearOf(areas, share);
}

/**
 * Also filters out a controller that is not a BaseHud, so callers have to handle undefined.
 */
function hudOf(entity: Entity): BaseHud | undefined {
  const view = entity[EAFCompType.RoleHUDComp]?.uiCtrl;
  return view instanceof BaseHud ? view : undefined;
}

/** Returns whether the entity is dead with no respawn countdown to show. */
function isGone(entity: Entity): boolean {
  const anim = entity[Animation];
  const countdown = entity[EAFCompType.RoleInfoComp]!.info.countdownTime;
  // Testing the type keeps a countdown of 0 valid: a dead boss at 0 is still updated, a dead
  // figure without a countdown is not.
  return !!anim && AnimComp.isDead(anim) && typeof countdown !== 'number';
}
