import { loader } from '#assets';
import { Animator, type Camera3D, type Scene3D, type Sprite3D, type Vector3 } from '#d3';
import { DisplayNode, stage, timer } from '#engine';
import { EAFCompType, type Entity, NODE } from '#src/ecs/core';
import { LayerType } from '#src/ui/layers/LayerType';
import { D3SpriteCtrl } from '../models/D3SpriteCtrl';
import { EffectSprite } from '../models/EffectSprite';
import { takeSprite } from '../models/takeSprite';
import { FallingDrops } from './FallingDrops';

export interface ShowSceneClass {
  /** Prefix of the cache keys of this class's scenes. */
  readonly sceneType: string;
  new (url: string): BaseShowScene;
}

const DEATH_MS = 1000;
const FOOTPRINT_MS = 3000;
/** Delay before a scene's file is freed, in case it is needed again soon. */
const DESTROY_DELAY_MS = 10_000;

/** A 3D scene on the stage, with its camera and the short effects that the battle world requests. */
export class BaseShowScene {
  static readonly sceneType: string = 'BaseShowScene';

  layerType: LayerType = LayerType.D3SceneLayer;
  /** A locked scene is hidden instead of destroyed when another scene opens. */
  lock = false;
  readonly node = new DisplayNode();
  /** Undefined for a scene built in code. */
  readonly resUrl: string | undefined;
  private d3Scene: Scene3D | null = null;
  private camera: Camera3D | null = null;
  private readonly drops: FallingDrops = new FallingDrops(this);
  /** The death and footprint effects that are playing. */
  private readonly effects = new Set<EffectSprite>();

  constructor(url?: string) {
    this.resUrl = url?.trim() || undefined;
  }

  /** Called once, when the scene has loaded. */
  onInit(): void {}

  getD3Scene(): Scene3D | null {
    return this.d3Scene;
  }
  setD3Scene(scene: Scene3D | null | undefined): void {
    if (scene) this.d3Scene = scene;
    else ELog.i('d3Scene is null');
  }

  getCamera(): Camera3D | null {
    this.camera ??= this.d3Scene?.getCamera() ?? null;
    return this.camera;
  }
  setCamera(camera: Camera3D): void {
    this.camera = camera;
  }
  /** Uses the scene's first camera, whatever its name, unless another is in use. */
  protected useFirstCamera(): void {
    this.camera ??= this.d3Scene?.cameras[0] ?? null;
  }

  get isDestroyed(): boolean {
    return !this.d3Scene || this.d3Scene.destroyed;
  }

  show(): void {
    const { node, d3Scene } = this;
    if (!d3Scene) {
      ELog.w('d3 scene is null');
      return;
    }
    node.visible = true;
    node.addChild(d3Scene.node);
    for (const camera of d3Scene.cameras) holdStill(camera);
  }

  hide(): void {
    this.clear();
    this.node.visible = false;
    if (this.d3Scene) this.d3Scene.node.removeSelf();
    else ELog.w('d3 scene is null');
  }

  addToScene(sprite: Sprite3D | null | undefined): void {
    if (sprite) this.d3Scene?.addChild(sprite);
  }

  /** Projects a world point to stage coordinates. */
  covertD3PointToD2Point(point: Vector3): { x: number; y: number } {
    const { x, y } = this.camera?.worldToStage(point) ?? { x: stage.width / 2, y: stage.height / 2 };
    return { x, y };
  }

  // ── Effects ──

  /** Starts the frame loop that animates drops. */
  startupLoop(): void {
    timer.frameLoop(1, this, this.loop);
  }

  loop(): void {
    this.drops.fall(timer.delta / 1000);
  }

  /** Makes a chest of the given rarity, with an item's model in it, jump out of the node. */
  playDropEffect(node: D3SpriteCtrl | null | undefined, rare: number, modelUrl: string, duration = 2000): void {
    if (!this.isDestroyed && node?.sp) this.drops.drop(node.Pos, rare, modelUrl, duration);
  }

  playDeadEffect(entity: Entity): void {
    const name = deathEffectOf(entity);
    if (name) this.playAt(entity, m.yd3Mgr.getEffectUrl(name), DEATH_MS);
  }

  playFootEffect(entity: Entity): void {
    const url = entity[EAFCompType.FootShowComp]?.modelRes;
    if (url && !m.setting_m.screenTrack) this.playAt(entity, url, FOOTPRINT_MS);
  }

  clear(): void {
    timer.clear(this, this.loop);
    this.drops.clear();
    for (const effect of this.effects) effect.remove();
    this.effects.clear();
  }

  // ── End ──

  /** Frees the scene's file immediately or after a delay, unless it is `keptUrl`. */
  destoryScene(destroyNow = true, keptUrl?: string): void {
    const { d3Scene, resUrl } = this;
    if (!d3Scene || d3Scene.destroyed) return;
    this.clear();
    this.node.removeSelf();
    d3Scene.node.removeSelf();
    // Pooled sprites outlive the scene; their owners return them.
    for (const guest of [...d3Scene.children]) if (guest.ctrl instanceof D3SpriteCtrl) guest.removeSelf();
    if (!resUrl) d3Scene.destroy();
    else if (resUrl !== keptUrl && destroyNow) this.destoryImpl(resUrl, true);
    else if (resUrl !== keptUrl) timer.once(DESTROY_DELAY_MS, this, this.destoryImpl, [resUrl]);
    this.camera = null;
    this.d3Scene = null;
  }

  /** Without `force`, a scene that has been requested again is kept. */
  destoryImpl(url: string, force = false): void {
    timer.clear(this, this.destoryImpl);
    const scene = loader.get<Scene3D>(url);
    const { sceneUrl } = m.yd3Mgr;
    if (!scene || (!force && (url === sceneUrl || scene === m.yd3Mgr.getD3Scene()))) return;
    loader.clear(url);
    m.yd3Mgr.destroyUnUseD3Res();
    ELog.d(`释放场景 ${url}`);
  }

  /** Plays an effect at the entity's current position. It does not follow the entity. */
  private playAt(entity: Entity, url: string, duration: number): void {
    const show = (effect: EffectSprite | undefined): void => {
      const node = entity[NODE];
      if (!effect || !(node instanceof D3SpriteCtrl)) {
        effect?.remove();
        return;
      }
      const { x, y, z } = node.Pos;
      effect.add(this.d3Scene);
      effect.setPos(x, y, z);
      this.effects.add(effect);
      timer.once(duration, effect, () => {
        this.effects.delete(effect);
        effect.remove();
      });
    };
    if (!this.isDestroyed && entity[NODE]) takeSprite(url, EffectSprite, show, () => !this.isDestroyed);
  }
}

/** Keeps the camera animations in scene files from playing automatically. */
function holdStill(camera: Camera3D): void {
  const animator = camera.getComponentInParent(Animator);
  if (!animator) return;
  animator.layers[0]!.playOnWake = false;
  animator.stop();
}

/**
 * Returns the fighter's own death effect, or that of its monster type. Everything else uses the last one in the list.
 */
function deathEffectOf(entity: Entity): string | undefined {
  const own = entity[EAFCompType.Fighter]?.deadEffect;
  if (own) return own;
  const names = m.st.generalCfgItem('1001')?.remark?.split(',') ?? [];
  const kind = entity[EAFCompType.RoleInfoComp]?.monsterType;
  return kind ? names[Math.max(0, Math.min(kind, names.length) - 1)] : names.at(-1);
}
