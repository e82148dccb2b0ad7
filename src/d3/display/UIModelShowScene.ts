import { loader } from '#assets';
import {
  Animator,
  type Camera3D,
  ParticleSystem,
  type Prefab3D,
  RenderTexture,
  type Scene3D,
  Sprite3D,
  Vector3,
  View3D,
} from '#d3';
import { type DisplayNode, type Image, NodeEvent, type NodePointerEvent, stage, timer } from '#engine';
import { showLoadFailure } from '#src/ui/tips/refusals';
import { AnimModelCtrl } from '../models/AnimModelCtrl';
import { AnimType, type EffectSpec } from '../models/modelSpecs';

/** Larger than any screen shows it. That also smooths edges, and needs far less memory than multisampling. */
const TEXTURE_SIZE = 2048;
/** The texture takes 32 MB with its depth buffer, and is freed this long after the last model. */
const TEXTURE_REST_MS = 10_000;
/** Degrees per point of dragging. */
const TURN = 0.4;
/** Nodes of the scene that rise from the pedestal: its column of light and the motes in it. */
const GLOW_NODES = ['light', 'motes'];
/** Matches the names of the pedestal's own parts, which are numbered. */
const PEDESTAL_PART = /^part\d+$/;

/** Called with undefined if the effect cannot be loaded. */
type EffectDone = (effect?: Sprite3D) => void;

interface WaitingEffect {
  readonly effect: Sprite3D;
  readonly done?: EffectDone;
}

/** The shared scene for 3D models in UI screens. Its camera renders into a texture, which an image displays. */
export class UIModelShowScene {
  private static single: UIModelShowScene | undefined;

  private isOpen = false;
  private hasGlow = true;
  private pedestalScale = 1;
  private scene: Scene3D | null = null;
  private camera: Camera3D | null = null;
  private texture: View3D | null = null;
  private readonly modelRoot = new Sprite3D('GainHeroSphere3D');

  private waitingImage: Image | null = null;
  private waitingSettings: ((camera: Camera3D) => void)[] = [];
  private waitingEffects: WaitingEffect[] = [];

  private models: AnimModelCtrl[] = [];
  private effects: Sprite3D[] = [];
  /** Incremented on every clear, to discard models that were requested before it. */
  private turn = 0;
  /** Incremented when a screen closes or removes its effects, to discard those that are still loading. */
  private effectTurn = 0;
  private extKey = 0;
  private rotation = 0;
  private lastX = 0;

  static ins(): UIModelShowScene {
    UIModelShowScene.single ??= new UIModelShowScene();
    return UIModelShowScene.single;
  }

  /** Loads the scene once. After a failure the next screen tries again. An empty URL gives an empty scene. */
  init(sceneUrl = m.yd3Mgr.getSceneUrl('character_gene')): void {
    if (this.isOpen) return;
    this.isOpen = true;
    loader.load(sceneUrl, () => {
      const scene = sceneUrl ? loader.get<Scene3D>(sceneUrl) : m.yd3Mgr.createEmptyScene();
      if (scene) {
        this.open(scene);
        return;
      }
      this.isOpen = false;
      showLoadFailure();
      for (const waiting of this.waitingEffects.splice(0)) giveUp(waiting);
    });
  }

  get curModel(): AnimModelCtrl | undefined {
    return this.models[0];
  }

  show({ hasGlow = true } = {}): void {
    timer.clear(this, this.unloadTexture);
    this.hasGlow = hasGlow;
    this.updateGlow();
    if (this.scene) this.scene.active = true;
  }

  private updateGlow(): void {
    for (const name of GLOW_NODES) {
      const node = this.scene?.getChildByName(name);
      if (node) node.active = this.hasGlow;
    }
  }

  /** Widens the pedestal for models that are larger than people. */
  pedestalWidth(scale = 1): void {
    this.pedestalScale = scale;
    for (const { name, transform } of this.scene?.children ?? []) {
      if (PEDESTAL_PART.test(name) || GLOW_NODES.includes(name)) transform.localScale = new Vector3(scale, 1, scale);
    }
  }

  hide(): void {
    timer.once(TEXTURE_REST_MS, this, this.unloadTexture);
    this.effectTurn++;
    if (this.scene) this.scene.active = false;
    this.modelRoot.removeSelf();
    this.clear();
    this.cameraEuler();
  }

  clear(): void {
    this.turn++;
    if (this.extKey > 0) this.curModel?.clearExtD3s();
    this.extKey = 0;
    for (const model of this.models.reverse()) model.remove();
    this.models = [];
    for (const { effect } of this.waitingEffects) effect.destroy();
    this.waitingEffects = [];
    this.destroyEffects();
  }

  /** Shows the scene in the image. If several images ask before the scene has loaded, the last one gets it. */
  setTexture(image: Image): void {
    if (!this.texture || !this.camera) {
      this.waitingImage = image;
      return;
    }
    image.texture3d = this.texture;
    // The texture is square, and the image may not be.
    this.camera.aspectRatio = image.width / image.height || 1;
  }

  // ── Camera ──

  cameraPosition(position = new Vector3(0.1, 1, 7.5)): void {
    this.withCamera(({ transform }) => {
      transform.position = position;
    });
  }

  cameraEuler(degrees = new Vector3()): void {
    this.withCamera(({ transform }) => {
      transform.rotationEuler = degrees;
    });
  }

  cameraField(fieldOfView = 0): void {
    this.withCamera((camera) => {
      camera.fieldOfView = fieldOfView || 35;
    });
  }

  playCameraAni(name: string, onEnd?: () => void): void {
    const animator = this.camera?.animator ?? this.scene?.getChildAt(0)?.animator;
    if (!animator) {
      onEnd?.();
      return;
    }
    animator.layers[0]!.playOnWake = true;
    const state = animator.getState(name);
    if (!state) {
      ELog.e(`基因展示镜头动画没有找到${name}...`);
      animator.play();
      onEnd?.();
      return;
    }
    state.onExit = () => {
      animator.play(AnimType.idle);
      onEnd?.();
    };
    animator.play(name);
  }

  // ── Models ──

  /** Adds models to those shown, each URL once. `animations` holds the first animation and the one that follows it. */
  async showModels(
    urls: readonly string[],
    animations?: readonly string[] | null,
    onShown?: (models: readonly AnimModelCtrl[]) => void,
  ): Promise<void> {
    const { turn } = this;
    for (const url of urls) {
      if (!m.gPoolMgr.hasCreateFunc(signOf(url))) await this.loadModel(url);
      if (turn !== this.turn) return;
      if (this.models.some(({ poolSign }) => poolSign === signOf(url))) continue;
      const model = this.getModel(url);
      if (model) this.models.push(model);
    }
    onShown?.(this.models);
    const [first, next] = animations ?? [];
    for (const model of this.models) {
      model.add(this.modelRoot);
      const { transform } = model.sp;
      transform.localScale = new Vector3(1, 1, 1);
      transform.setLocalEuler(0, 0, 0);
      transform.setLocalPosition(0, 0, 0);
      model.playAnim(first || AnimType.idle, animations && (() => model.playAnim(next || AnimType.idle)));
    }
    this.scene?.addChild(this.modelRoot);
  }

  getModel(url: string): AnimModelCtrl | undefined {
    const sign = signOf(url);
    return m.gPoolMgr.hasCreateFunc(sign) ? m.gPoolMgr.get<AnimModelCtrl>(sign) : undefined;
  }

  /** Plays effects at points of the current model. */
  addExtD3(specs: readonly EffectSpec[]): void {
    for (const spec of specs) this.curModel?.playModelEf({ ...spec, cacheKey: `${this.extKey++}` });
  }

  /** Sets the yaw of all models, in degrees. */
  rotateEuler(yaw = 0): void {
    this.rotation = yaw;
    this.modelRoot.transform.setLocalEuler(0, yaw, 0);
  }

  /** Lets the player rotate the models by dragging on the node. Only a tap without a drag clicks the node. */
  initTouchRotate(node: DisplayNode): void {
    const stop = (): void => void node.off(NodeEvent.MOVE, this, this.onDrag);
    node.offAllCaller(this);
    node.on(NodeEvent.DOWN, this, () => {
      this.lastX = stage.mouseX;
      stop();
      node.on(NodeEvent.MOVE, this, this.onDrag);
      // The node itself is not told where a drag ends.
      stage.once(NodeEvent.UP, this, stop);
    });
    node.on(NodeEvent.OUT, this, stop);
  }

  // ── Effects ──

  /** `loop` makes all particles of the effect loop or play once. */
  addEffect(url: string, done?: EffectDone | null, loop?: boolean): void {
    const { effectTurn } = this;
    loader.load(url, () => {
      const effect = loader.get<Prefab3D>(url)?.clone();
      if (effectTurn !== this.effectTurn) {
        effect?.destroy();
        return;
      }
      if (!effect) {
        done?.();
        return;
      }
      if (loop !== undefined) this.updateLoop(effect, loop);
      const waiting: WaitingEffect = { effect, ...(done && { done }) };
      if (this.scene) this.showEffect(waiting);
      else if (this.isOpen) this.waitingEffects.push(waiting);
      else giveUp(waiting);
    });
  }

  updateLoop(effect: Sprite3D, loop: boolean): void {
    effect.walk((sprite) => {
      const particles = sprite.getComponent(ParticleSystem);
      if (particles) particles.looping = loop;
    });
  }

  clearEffect(): void {
    this.effectTurn++;
    this.destroyEffects();
  }

  private destroyEffects(): void {
    for (const effect of this.effects) effect.destroy();
    this.effects = [];
  }

  private showEffect({ effect, done }: WaitingEffect): void {
    this.scene!.addChild(effect);
    this.effects.push(effect);
    done?.(effect);
  }

  // ── Set-up ──

  private open(scene: Scene3D): void {
    this.scene = scene;
    this.updateGlow();
    this.pedestalWidth(this.pedestalScale);
    scene.addChild(this.modelRoot);
    const [camera] = scene.cameras;
    if (camera) this.openCamera(scene, camera);
    // The last effect replaces the earlier ones.
    const last = this.waitingEffects.pop();
    if (last) this.showEffect(last);
  }

  private openCamera(scene: Scene3D, camera: Camera3D): void {
    this.camera = camera;
    camera.renderTarget = new RenderTexture(TEXTURE_SIZE, TEXTURE_SIZE, 0);
    const animator = camera.getComponentInParent(Animator);
    if (animator) {
      animator.layers[0]!.playOnWake = false;
      animator.stop();
    }
    this.texture = new View3D(scene, camera.renderTarget);
    if (this.waitingImage) this.setTexture(this.waitingImage);
    this.waitingImage = null;
    for (const set of this.waitingSettings) set(camera);
    this.waitingSettings = [];
  }

  private unloadTexture(): void {
    this.camera?.renderTarget?.unload();
  }

  private withCamera(set: (camera: Camera3D) => void): void {
    if (this.camera) set(this.camera);
    else this.waitingSettings.push(set);
  }

  private async loadModel(url: string): Promise<void> {
    await new Promise<void>((resolve) => m.yd3Mgr.loadD3(url, resolve));
    if (m.resMgr.getRes(url)) m.yd3Mgr.createSp3DPool(url, AnimModelCtrl, signOf(url));
  }

  private onDrag({ touchId }: NodePointerEvent): void {
    if (!stage.pointer.isTapping(touchId)) stage.pointer.cancelClick(touchId);
    this.rotateEuler(this.rotation + (stage.mouseX - this.lastX) * TURN);
    this.lastX = stage.mouseX;
  }
}

/** Goes on without the effect, since its scene has not arrived. */
function giveUp({ effect, done }: WaitingEffect): void {
  effect.destroy();
  done?.();
}

/** UI models have separate pools, because they stand still while map models run. */
const signOf = (url: string): string => `uimodel.${url}`;
