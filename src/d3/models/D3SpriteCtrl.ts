import type { Scene3D, Sprite3D, Vector3 } from '#d3';
import { timer } from '#engine';
import type { IPoolObj } from '#src/ui/pool/PoolMgr';

/** Wraps a sprite of a loaded prefab, for a pool. While it is in use the prefab stays loaded. */
export class D3SpriteCtrl implements IPoolObj {
  declare poolSign?: string;
  declare isInPool?: boolean;
  /** How often it was handed out. */
  uses = 0;

  constructor(
    readonly sp: Sprite3D,
    /** Of the prefab; blank for what code makes. */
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

  /** Places are points of the world, or of the parent where the name says so. Rotations are in degrees. */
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

  /** Back to its pool. */
  remove(): void {
    if (!this.isInPool) m.gPoolMgr.free(this);
  }

  onGet(): void {
    this.uses++;
    if (this.url) m.resMgr.retainRes(this.url);
  }

  /** What was to happen to it later is off. */
  onFree(): void {
    timer.clearAll(this);
    this.sp.removeSelf();
    if (this.url) m.resMgr.releaseRes(this.url);
    // Its pool went while it was out: nobody will ask for it again.
    if (!this.isInPool) this.onKill();
  }

  onKill(): void {
    this.sp.destroy();
  }
}
