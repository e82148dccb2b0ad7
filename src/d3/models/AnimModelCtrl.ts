import type { AnimationClip3D, AnimatorState, Sprite3D } from '#d3';
import { timer } from '#engine';
import type { SpriteCtrlClass } from '../D3Mgr';
import { Attachments } from './Attachments';
import type { D3SpriteCtrl } from './D3SpriteCtrl';
import { EffectSprite } from './EffectSprite';
import type { EffectSpec, ModelSpec } from './modelSpecs';
import { PointModelCtrl } from './PointModelCtrl';

/** Fraction of the new clip over which the old pose fades out. */
const FADE = 0.1;

type OnAdded = (added: D3SpriteCtrl, key: string) => void;

/** An animated model with attached effects and models. It may ride another model. */
export class AnimModelCtrl extends PointModelCtrl {
  /** The model that it rides on. */
  containerModel: AnimModelCtrl | null = null;
  private readonly attachments: Attachments = new Attachments(this);
  private lastEfId = 0;

  /** Returns a new id on every read. */
  get efId(): number {
    return this.lastEfId++;
  }

  // ── Animations ──

  getAnimState(name: string): AnimatorState | null {
    return (name && this.animator?.getState(name)) || null;
  }

  getAnimClip(name: string): AnimationClip3D | null {
    return this.getAnimState(name)?.clip ?? null;
  }

  hasAnim(name: string): boolean {
    return this.getAnimClip(name) !== null;
  }

  /** Returns the duration in milliseconds. */
  getAnimDuration(name: string): number {
    const clip = this.getAnimClip(name);
    if (!clip) ELog.w(`sprite3d:${this.sp.name} no such anim:${name}`);
    return (clip?.duration ?? 0) * 1000;
  }

  /** Returns the playback rate at which the animation takes `time` milliseconds. */
  getAnimPlayRate(time: number, name: string): number | undefined {
    if (time > 0) return Math.ceil((this.getAnimDuration(name) / time) * 1000) / 1000;
    ELog.w('animTime is nan or animTime <=0');
    return undefined;
  }

  isAnimPlaying(name: string): boolean {
    return this.animator?.current?.name === name;
  }

  /**
   * `onEnd` is called at the end of a non-looping clip, or immediately if the clip is missing. It stays registered for
   * later plays of that clip.
   */
  playAnim(name: string, onEnd?: (() => void) | null, speed = 1, crossFade = true, normalizedTime = 0): boolean {
    const { animator } = this;
    if (!name || !animator) return false;
    const state = animator.getState(name);
    if (!state) {
      ELog.w(`${this.poolSign} 动画不存在：${name}`);
      onEnd?.();
      animator.play();
      return false;
    }
    if (onEnd && !state.clip.looping) state.onExit = onEnd;
    animator.speed = speed;
    if (crossFade) animator.crossFade(name, FADE, 0, normalizedTime);
    else animator.play(name, 0, normalizedTime);
    return true;
  }

  /** Jumps to the end of the named animation, or of the current one if there is no such animation. */
  resetToAnimStateEnd(name: string): void {
    const state = this.getAnimState(name) ?? this.animator?.current;
    if (state) this.animator!.play(state.name, 0, 1);
  }

  // ── Attachments ──

  get extD3CacheMap(): ReadonlyMap<string, D3SpriteCtrl | null> {
    return this.attachments.map;
  }

  playModelEf(spec: EffectSpec | null | undefined): EffectSpec | undefined {
    if (!spec) return undefined;
    const { dur, nodeName } = spec;
    const url = m.yd3Mgr.getEffectUrl(spec.efName);
    if (dur === 0) {
      ELog.w(`特效持续时间为空,${nodeName},${url}`);
      return undefined;
    }
    this.addAtPoint(spec, url, EffectSprite, (effect, key) => {
      if (dur && dur > 0) timer.once(dur, effect, () => this.removeExtD3(key));
    });
    return spec;
  }

  addExtModel(spec: ModelSpec | null | undefined): ModelSpec | undefined {
    if (!spec) return undefined;
    this.addAtPoint(spec, spec.modelUrl, AnimModelCtrl);
    return spec;
  }

  addEfToBindNode(name: string, url: string, key?: string, onAdded?: OnAdded): string {
    return this.addExtD3Show(name, url, EffectSprite, true, undefined, key, onAdded);
  }

  addEfToHelpNode(name: string, url: string, spriteName?: string, key?: string, onAdded?: OnAdded): string {
    return this.addExtD3Show(name, url, EffectSprite, false, spriteName, key, onAdded);
  }

  /** Returns the key for removing the attachment. */
  addExtD3Show(
    point: string,
    url: string,
    type: SpriteCtrlClass,
    isBNode: boolean,
    spriteName?: string,
    key?: string,
    onAdded?: OnAdded,
  ): string {
    return this.attachments.add({ point, url, type, isBNode, spriteName, key, onAdded });
  }

  removeExtD3(key: string): void {
    this.attachments.remove(key);
  }

  clearExtD3s(): void {
    this.attachments.clear();
  }

  getExtD3ByKey(key: string): D3SpriteCtrl | null {
    return this.attachments.map.get(key) ?? null;
  }

  // ── Riding ──

  /**
   * Seats this model's body on the container's point, and parents the container to this root so that they move
   * together.
   */
  bindToModel(container: AnimModelCtrl, pointName: string): void {
    if (this.containerModel && this.containerModel !== container) this.unBindToModel();
    this.containerModel = container;
    container.sp.transform.setLocalEuler(0, 0, 0);
    container.add(this.sp);
    if (this.d3Model && container.linkAvatarNode(pointName)) container.addToBindNode(pointName, this.d3Model);
  }

  /** Detaches the container. Its owner has to return it to the pool. */
  unBindToModel(): void {
    if (!this.containerModel) return;
    this.containerModel = null;
    if (!this.d3Model) return;
    this.sp.addChild(this.d3Model);
    this.d3Model.transform.setLocalPosition(0, 0, 0);
  }

  override onFree(): void {
    this.sp.transform.setLocalEuler(0, 0, 0);
    super.onFree();
  }

  private addAtPoint(spec: EffectSpec | ModelSpec, url: string, type: SpriteCtrlClass, onAdded?: OnAdded): void {
    const { nodeName, isBNode, xyz = [], cacheKey } = spec;
    this.addExtD3Show(nodeName, url, type, !!isBNode, undefined, cacheKey, (added, key) => {
      const [x = 0, y = 0, z = 0] = xyz;
      const place: Sprite3D['transform'] = added.sp.transform;
      const { x: atX, y: atY, z: atZ } = place.localPosition;
      place.setLocalPosition(atX + x, atY + y, atZ + z);
      onAdded?.(added, key);
    });
  }
}
