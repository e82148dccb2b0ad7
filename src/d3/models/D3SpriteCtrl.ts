import type { Scene3D, Sprite3D, Vector3 } from '#d3';
import { timer } from '#engine';
import type { IPoolObj } from '#src/ui/pool/PoolMgr';

/** A poolable wrapper around a prefab's sprite. The prefab stays loaded while the sprite is in use. */
export class D3SpriteCtrl implements IPoolObj {
  declare poolSign?: string;
  declare isInPool?: boolean;
  /** Number of times it was taken from the pool. */
  uses = 0;

  constructor(
    readonly sp: Sprite3D,
    /** URL of the prefab, or empty for sprites built in code. */
    readonly url: string,
  ) {
    sp.ctrl = this;
  }

  get scene(): Scene3D | null {
    return this.sp.scene;
  }

  get active(): boolean {
    return this.sp.active;
  }
  set active(active: boolean) {
    this.sp.active = active;
  }

  /** Positions are in world space unless the name says local. Rotations are in degrees. */
  get Pos(): Vector3 {
    return this.sp.transform.position;
  }
  set Pos(value: Vector3) {
    this.sp.transform.position = value;
  }

  get LocalPos(): Vector3 {
    return this.sp.transform.localPosition;
  }
  set LocalPos(value: Vector3) {
    this.sp.transform.localPosition = value;
  }

  get RotationEuler(): Vector3 {
    return this.sp.transform.rotationEuler;
  }
  set RotationEuler(value: Vector3) {
    this.sp.transform.rotationEuler = value;
  }

  get LRotationEuler(): Vector3 {
    return this.sp.transform.localRotationEuler;
  }
  set LRotationEuler(value: Vector3) {
    this.sp.transform.localRotationEuler = value;
  }

  get Scale(): Vector3 {
    return this.sp.transform.scale;
  }
  set Scale(value: Vector3) {
    this.sp.transform.scale = value;
  }

  get LocalScale(): Vector3 {
    return this.sp.transform.localScale;
  }
  set LocalScale(value: Vector3) {
    this.sp.transform.localScale = value;
  }

  setPos(x: number, y: number, z: number): void {
    this.sp.transform.setPosition(x, y, z);
  }

  setLocalPos(x: number, y: number, z: number): void {
    this.sp.transform.setLocalPosition(x, y, z);
  }

  add(parent: Sprite3D | null | undefined): void {
    if (!parent) return;
    parent.addChild(this.sp);
    this.sp.active = true;
  }

  /** Returns the sprite to its pool. */
  remove(): void {
    if (!this.isInPool) m.gPoolMgr.free(this);
  }

  onGet(): void {
    this.uses++;
    if (this.url) m.resMgr.retainRes(this.url);
  }

  /** Also cancels the sprite's pending timers. */
  onFree(): void {
    timer.clearAll(this);
    this.sp.removeSelf();
    if (this.url) m.resMgr.releaseRes(this.url);
    // Its pool was destroyed while it was in use, so it cannot be reused.
    if (!this.isInPool) this.onKill();
  }

  onKill(): void {
    this.sp.destroy();
  }
}
