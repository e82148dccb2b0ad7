import { loader } from '#assets';
import { Camera3D, Component3D, type Prefab3D, type Sprite3D, Vector3 } from '#d3';
import { D3SpriteCtrl } from './models/D3SpriteCtrl';

const SHADOW_URL = 'd3Res/d3Models/shadow.lh';
/** The camera aims at its target's chest. */
const CHEST_HEIGHT = 1.6;
/** Seconds in which the camera covers about two thirds of a change in its shift. */
const SHIFT_SECONDS = 0.5;
const up = new Vector3(0, 1, 0);

type Offset = readonly [x: number, y: number, z: number];

/** Keeps a map's camera at an offset from a character, and gives that character a round shadow. */
export class CameraFollowScript extends Component3D {
  /** Shared by all cameras. */
  private static Shadow: Sprite3D | null = null;

  /** Offset from the target to the camera. */
  private readonly followLerp = new Vector3(-12.9, 14.25, -11.6);
  private lastLerp: Vector3 | null = null;
  /** The point to look at while there is no target. */
  private readonly lookAt_pos = new Vector3();
  private lookAt_sp: Sprite3D | null = null;
  isFollow = false;
  private readonly place = new Vector3();
  /** How far the view is moved away from the target, and the value that this approaches. */
  private readonly shift = new Vector3();
  private readonly wantedShift = new Vector3();

  // ── Follow target ──

  follow_bind(sprite: Sprite3D): void {
    this.isFollow = true;
    this.lookAt_sp = sprite;
    this.updateAround();
    if (m.setting_m.onShadow) this.shadowOpen();
  }

  follow_unbind(sprite: Sprite3D): void {
    if (this.lookAt_sp !== sprite) return;
    this.isFollow = false;
    this.lookAt_sp = null;
    this.shadowClose();
  }

  /** Stops following, moves to `position` and looks at `point`. */
  unfollowLookAt(position?: Vector3 | null, point?: Vector3 | null): void {
    this.isFollow = false;
    this.shift.set(0, 0, 0);
    this.wantedShift.set(0, 0, 0);
    if (position) this.owner.transform.position = position;
    if (!point) return;
    this.lookAt_pos.copy(point);
    this.lookAt(point);
  }

  /** Eases the view to a point that lies `x` and `z` metres from the target. */
  shiftTo(x: number, z: number): void {
    this.wantedShift.set(x, 0, z);
  }

  /** Called every frame. */
  update(seconds = 0): void {
    const { isFollow, lookAt_sp, owner } = this;
    if (!isFollow || !lookAt_sp || owner.destroyed) return;
    const at = lookAt_sp.transform.getPosition(this.place);
    const { Shadow } = CameraFollowScript;
    if (Shadow?.scene) Shadow.transform.setPosition(at.x, at.y, at.z);
    this.shift.lerp(this.wantedShift, 1 - Math.exp(-seconds / SHIFT_SECONDS));
    at.add(this.followLerp).add(this.shift);
    owner.transform.setPosition(at.x, at.y, at.z);
  }

  // ── Camera offset ──

  setFollowLerp([x, y, z]: Offset): void {
    this.followLerp.set(x, y, z);
    this.lastLerp = this.followLerp.clone();
  }

  resetFollowLerp(): void {
    if (this.lastLerp) this.followLerp.copy(this.lastLerp);
  }

  /** Uses the map's default camera offset, or its fight offset with the index `instance`. */
  setFollowLerpByMapId(mapId: number, instance?: number): void {
    const row = m.st.table.cfg_map.row(mapId);
    const offset = typeof instance === 'number' ? row?.instance_position?.[instance] : row?.position;
    if (offset) this.setFollowLerp(offset);
  }

  /** The returned vector is reused by the next call. */
  calulateCameraLerp(position: Vector3): Vector3 {
    return this.place.copy(position).add(this.followLerp);
  }

  /** Rotates around the vertical axis, in radians. */
  rotateAround(angle: number): void {
    this.followLerp.applyAxisAngle(up, angle);
    this.updateAround();
  }

  resetAround(): void {
    this.resetFollowLerp();
    this.updateAround();
  }

  updateAround(): void {
    if (this.owner.destroyed) return;
    const center = this.isFollow ? this.lookAt_sp!.transform.position : this.lookAt_pos;
    this.owner.transform.position = this.calulateCameraLerp(center);
    this.lookAt(center);
  }

  lookAt(point: Vector3): void {
    const target = this.place.copy(point);
    if (this.isFollow) target.y += CHEST_HEIGHT;
    this.owner.transform.lookAt(target);
  }

  /** Returns the rotation about the vertical axis in degrees. */
  getRotationY(): number {
    return this.owner.transform.rotationEuler.y;
  }

  /** Larger teams need a wider view. */
  setFovByMemberNum(count: number): void {
    const pairs = (count && m.st.generalCfgItem('39')?.value2) || [];
    const pair = pairs.find((cell) => Array.isArray(cell) && cell[0] === count);
    if (Array.isArray(pair) && this.owner instanceof Camera3D) this.owner.fieldOfView = Number(pair[1]);
  }

  // ── Shadow ──

  shadowOpen(): void {
    if (!this.followsModel) return;
    loader.load(SHADOW_URL, () => {
      if (!this.followsModel) return;
      CameraFollowScript.Shadow ??= makeShadow();
      if (CameraFollowScript.Shadow) this.lookAt_sp!.parent?.addChild(CameraFollowScript.Shadow);
    });
  }

  shadowClose(): void {
    CameraFollowScript.Shadow?.removeSelf();
  }

  static forgetShadow(): void {
    CameraFollowScript.Shadow = null;
  }

  private get followsModel(): boolean {
    return this.isFollow && this.lookAt_sp!.ctrl instanceof D3SpriteCtrl;
  }
}

function makeShadow(): Sprite3D | null {
  const shadow = loader.get<Prefab3D>(SHADOW_URL)?.clone() ?? null;
  shadow?.onDestroyed.add(() => {
    CameraFollowScript.forgetShadow();
    ELog.e('注意 —— 阴影被移除');
  });
  return shadow;
}
