import { type Sprite3D, Vector3 } from '#d3';
import { classes, type Image, Script } from '#engine';
import { modelResRoot } from '#src/config/Store';
import { UIModelShowScene } from '#src/d3/display/UIModelShowScene';
import type { AnimModelCtrl } from '#src/d3/models/AnimModelCtrl';
import { ModelShowComp } from '#src/ecs/ModelShowComp';
import { hover } from './hover';

/** Returns the pedestal's width for a boss: the wider its field of view, the more of the pedestal fits into the image. */
const bossPedestal = (cameraField: number): number => (cameraField < 60 ? 1.4 : 1.95);

type OnShown = (models: readonly AnimModelCtrl[]) => void;

/** All screens draw with one scene. These have it or wait to get it back, the latest last. */
const users = new Set<UID3ModelShowComp>();

/** Shows 3D models in an image of a screen. The screen calls `show` when it opens and `hide` when it closes. */
export class UID3ModelShowComp extends Script {
  // Set by the scene file.
  renderTarget: Image | null = null;
  /** Lets the player rotate the model by dragging on the node. */
  enableCtrlModel = false;
  cameraPos?: readonly number[];
  /** Camera rotation in degrees. */
  cameraRot?: readonly number[];
  /** 0 leaves the field of view as it is. */
  cameraField = 0;

  private readonly display = UIModelShowScene.ins();
  private hasGlow = true;
  private pedestalWidth = 1;
  /** Repeats the last call that showed a model. */
  private showAgain: (() => void) | undefined;

  override onEnable(): void {
    this.display.init();
    this.setCamera();
    if (this.renderTarget) this.display.setTexture(this.renderTarget);
    else ELog.e('renderTarget is Null');
  }

  override onDisable(): void {
    users.delete(this);
  }

  /** A close-up without a frame turns the pedestal's glow off, because the image's edges would cut it. */
  show({ hasGlow = true } = {}): void {
    this.hasGlow = hasGlow;
    users.delete(this);
    users.add(this);
    if (this.renderTarget) this.display.setTexture(this.renderTarget);
    this.display.show({ hasGlow });
    if (this.enableCtrlModel) this.display.initTouchRotate(this.owner);
  }

  /** A screen that still shows below this one gets its model back. */
  hide(): void {
    users.delete(this);
    this.showAgain = undefined;
    if (this.renderTarget) this.renderTarget.texture3d = null;
    this.display.hide();
    const below = [...users].filter(({ renderTarget }) => renderTarget?.displayedInStage).at(-1);
    below?.show({ hasGlow: below.hasGlow });
    below?.setCamera();
    below?.showAgain?.();
  }

  /** Takes one URL or several. `animations` holds the first animation and the one to play after it. */
  showModel(urls: string | readonly string[], animations?: string | readonly string[] | null, onShown?: OnShown): void {
    this.showAgain = () => this.showModel(urls, animations, onShown);
    this.setCamera();
    this.display.clear();
    const list = typeof animations === 'string' ? animations && [animations] : animations;
    void this.display.showModels(typeof urls === 'string' ? [urls] : urls, list || null, onShown);
    this.display.rotateEuler(0);
  }

  /** For gear that is worn on the back and has no feet to stand on. It hovers, with its outside to the camera. */
  showBackGear(url: string): void {
    this.showModel(url, null, hover);
    this.showAgain = () => this.showBackGear(url);
    this.display.rotateEuler(165);
    this.display.cameraPosition(new Vector3(0, 1.3, 3));
  }

  /** Shows a model by its model id. */
  showMonsterModel(modelId: number, animations?: string | readonly string[] | null, onShown?: OnShown): void {
    const row = m.st.getModelData(modelId);
    if (!row?.url) {
      ELog.e(row ? '模型路径不存在' : '模型数据不存在', modelId);
      return;
    }
    const { url, cameraField } = row;
    this.cameraField = cameraField || 35;
    this.cameraPos = [0.1, cameraField ? 2 : 1, 7.5];
    this.pedestalWidth = cameraField ? bossPedestal(cameraField) : 1;
    this.showModel(modelResRoot + url, animations, onShown);
  }

  /** Adds a gene mutation's glow effects to the model. */
  showGeneEffect(unlockId: number | string, withUnlockEffects?: boolean): void {
    this.display.addExtD3(ModelShowComp.getGeneUnlockEfCfgs(unlockId, withUnlockEffects));
  }

  showBgEffect(unlockId: number | string, done?: () => void): void {
    const name = m.st.table.cfg_geneinjection.row(unlockId)?.background_ef;
    if (name) this.showEffect(m.yd3Mgr.getEffectUrl(name), done);
    else done?.();
  }

  showEffect(url: string, onLoaded?: (effect?: Sprite3D) => void, loop?: boolean): void {
    this.display.addEffect(url, onLoaded, loop);
  }

  clearEffect(): void {
    this.display.clearEffect();
  }

  playCameraAnimation(name: string, onEnd?: () => void): void {
    this.display.playCameraAni(name, onEnd);
  }

  private setCamera(): void {
    const { cameraPos, cameraRot, cameraField, display } = this;
    if (cameraPos?.length === 3) display.cameraPosition(new Vector3(...cameraPos));
    if (cameraRot?.length === 3) display.cameraEuler(new Vector3(...cameraRot));
    if (cameraField) display.cameraField(cameraField);
    display.pedestalWidth(this.pedestalWidth);
  }
}

classes.register('Bus/Common/UID3ModelShowComp', UID3ModelShowComp);
