/*
 * Owns the entity world and hands the current scene to the HUD and render systems. `open` builds
 * the world, its systems and the nodes' places in the layers, and leaves the world paused. After
 * that `startECS` and `stopECS` switch it on and off together with the scene, while `pauseWorld`
 * and `resumeWorld` leave the scene as it is.
 */
import { Sprite } from '#engine';
import type { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { LayerType } from '#src/ui/layers/LayerType';
import { ECSWorld, MovementSystem, type ROLE_TYPE, SpecialMoveSystem } from '../core';
import { EngineECSProcesser } from '../EngineECSProcesser';
import { HUDSystem } from '../hud/HUDSystem';
import { RenderSystem } from '../render/RenderSystem';

/** The entity world with its systems and the nodes over its scene. It runs while it has a scene. */
export class BattleWorld {
  /**
   * Unset until `open` has run, which is why the methods below use `?.` to tolerate earlier calls.
   */
  world!: ECSWorld;
  renderSys!: RenderSystem;
  hudSys!: HUDSystem;
  curScene: BaseShowScene | null = null;
  readonly hudUIRoot = coverOf('HudRoot');
  readonly touchLayerSp = coverOf('TouchLayerSp');

  open(): void {
    const world = new ECSWorld();
    this.world = world;
    world.initWorld(new EngineECSProcesser());
    world.addSys(MovementSystem);
    world.addSys(SpecialMoveSystem);
    this.hudSys = world.addSys(HUDSystem);
    this.renderSys = world.addSys(RenderSystem);
    m.gLayerMgr.addToLayerByType(this.hudUIRoot, LayerType.D3SceneHUDLayer);
    m.gLayerMgr.addToLayerByType(this.touchLayerSp, LayerType.TouchLayer);
    this.hudSys.setHUDRoot(this.hudUIRoot);
    world.startWorld();
    world.startUpdate();
    // There is no scene yet, so the started world waits here for `startECS`.
    this.pauseWorld();
  }

  readonly startECS = (scene: BaseShowScene): void => {
    // The scene comes first, so that the first update after resuming already finds it. `stopECS`
    // reverses the order, so no update runs on a removed scene.
    this.setScene(scene);
    this.resumeWorld();
  };
  readonly stopECS = (): void => {
    this.pauseWorld();
    this.setScene(null);
  };
  readonly pauseWorld = (): void => this.world?.processer.pause();
  readonly resumeWorld = (): void => this.world?.processer.resume();

  readonly getCurScene = (): BaseShowScene | null => this.curScene;
  readonly hideHud = (): void => this.hudSys?.hideHuds();
  readonly showHud = (): void => this.hudSys?.showHuds();
  readonly figureAtPointer = () => this.hudSys?.figureAtPointer();
  readonly isColliderByRoleType = (roleType: ROLE_TYPE): boolean =>
    this.renderSys?.isColliderByRoleType(roleType) ?? false;

  private setScene(scene: BaseShowScene | null): void {
    this.curScene = scene;
    this.hudSys?.setScene(scene);
    this.renderSys?.setScene(scene);
  }
}

/** Creates a node that fills its layer. */
function coverOf(name: string): Sprite {
  const node = new Sprite();
  node.name = name;
  for (const edge of ['left', 'right', 'top', 'bottom'] as const) node[edge] = 0;
  return node;
}
