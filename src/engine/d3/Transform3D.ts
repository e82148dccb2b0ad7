/*
 * Reads and writes an object's placement, either relative to its parent or in the world, with
 * rotations as quaternions or Euler degrees. The object stores only local values. World getters
 * therefore go through `worldMatrix`, which first refreshes the ancestors, and world setters store
 * the wanted value and then take the parent's share out of it. Without a parent, local and world
 * values are the same.
 */
import { Euler, type Object3D, Quaternion, Matrix4 as ThreeMatrix4, Vector3 as ThreeVector3 } from 'three';
import { eulerOrder, type Matrix4, toDegrees, toRadians, Vector3 } from './math';

/**
 * Scratch objects shared by all transforms. Hand out only copies of them, and don't expect one to
 * keep its value across another getter: reading `rotation` overwrites `place`, `turn` and `size`.
 */
const euler = new Euler(0, 0, 0, eulerOrder);
const matrix = new ThreeMatrix4();
const turn = new Quaternion();
const turnOfParent = new Quaternion();
const place = new ThreeVector3();
const size = new ThreeVector3();
const eye = new ThreeVector3();
const upright = new ThreeVector3(0, 1, 0);

const fromDegrees = ({ x, y, z }: ThreeVector3): Quaternion =>
  new Quaternion().setFromEuler(euler.set(toRadians(x), toRadians(y), toRadians(z)));

const inDegrees = (rotation: Quaternion): Vector3 => toDegrees(euler.setFromQuaternion(rotation));

/** Position, rotation and scale of a sprite. Getters return copies, so assign the whole vector to move the sprite. */
export class Transform3D {
  constructor(private readonly object: Object3D) {
    object.rotation.order = eulerOrder;
  }

  get localPosition(): Vector3 {
    return new Vector3().copy(this.object.position);
  }
  set localPosition(value: ThreeVector3) {
    this.object.position.copy(value);
  }

  get position(): Vector3 {
    return this.getPosition(new Vector3());
  }
  set position(value: ThreeVector3) {
    this.setPosition(value.x, value.y, value.z);
  }

  getPosition<T extends ThreeVector3>(out: T): T {
    return out.setFromMatrixPosition(this.worldMatrix);
  }

  setPosition(x: number, y: number, z: number): void {
    const { parent, position } = this.object;
    position.set(x, y, z);
    if (!parent) return;
    parent.updateWorldMatrix(true, false);
    // `position` holds the world point until here. Under an unrotated parent at x = 10 with scale
    // 2, world x = 12 becomes local x = 1.
    position.applyMatrix4(matrix.copy(parent.matrixWorld).invert());
  }

  setLocalPosition(x: number, y: number, z: number): void {
    this.object.position.set(x, y, z);
  }

  get localRotation(): Quaternion {
    return this.object.quaternion.clone();
  }
  set localRotation(value: Quaternion) {
    this.object.quaternion.copy(value);
  }

  get rotation(): Quaternion {
    this.worldMatrix.decompose(place, turn, size);
    return turn.clone();
  }
  set rotation(value: Quaternion) {
    const { parent, quaternion } = this.object;
    quaternion.copy(value);
    if (!parent) return;
    parent.updateWorldMatrix(true, false);
    parent.matrixWorld.decompose(place, turnOfParent, size);
    // World rotation is parent times local, so the parent's inverse goes on the left. Under a
    // parent turned 90° about y, a world turn of 120° is stored as 30°.
    quaternion.premultiply(turnOfParent.invert());
  }

  get localRotationEuler(): Vector3 {
    return inDegrees(this.object.quaternion);
  }
  set localRotationEuler(value: ThreeVector3) {
    this.object.quaternion.copy(fromDegrees(value));
  }

  /**
   * Same result as assigning `localRotationEuler`, but without allocating a quaternion.
   */
  setLocalEuler(x: number, y: number, z: number): void {
    this.object.quaternion.setFromEuler(euler.set(toRadians(x), toRadians(y), toRadians(z)));
  }

  get rotationEuler(): Vector3 {
    return inDegrees(this.rotation);
  }
  set rotationEuler(value: ThreeVector3) {
    this.rotation = fromDegrees(value);
  }

  get localScale(): Vector3 {
    return new Vector3().copy(this.object.scale);
  }
  set localScale(value: ThreeVector3) {
    this.object.scale.copy(value);
  }

  /** World scale. Exact unless an ancestor is both rotated and stretched. */
  get scale(): Vector3 {
    // Taken from the lengths of the matrix columns, so a mirrored axis still reads as positive.
    return new Vector3().setFromMatrixScale(this.worldMatrix);
  }
  set scale(value: ThreeVector3) {
    const { parent, scale } = this.object;
    scale.copy(value);
    if (!parent) return;
    parent.updateWorldMatrix(true, false);
    scale.divide(size.setFromMatrixScale(parent.matrixWorld));
  }

  /** Recomputed on every access. */
  get worldMatrix(): Matrix4 {
    // Updates the ancestors but not the children. The result is the object's own matrix, not a
    // copy; clone it before changing it.
    this.object.updateWorldMatrix(true, false);
    return this.object.matrixWorld;
  }

  /** Returns the negated z axis. A camera looks along it; a model faces the opposite way. */
  getForward(out = new Vector3()): Vector3 {
    return this.axis(out, 2).negate();
  }

  getUp(out = new Vector3()): Vector3 {
    return this.axis(out, 1);
  }

  private axis(out: Vector3, index: number): Vector3 {
    return out.setFromMatrixColumn(this.worldMatrix, index).normalize();
  }

  /** Points the forward vector at a world position. */
  lookAt(target: ThreeVector3, up: ThreeVector3 = upright): void {
    // Makes the z axis run from the target to the eye, so the negated z axis points at the target.
    matrix.lookAt(this.getPosition(eye), target, up);
    this.rotation = turn.setFromRotationMatrix(matrix).clone();
  }

  /**
   * A local move follows the sprite's own axes, ignoring its scale: after a 90° turn about y, (0,
   * 0, 1) moves it along the parent's x axis.
   */
  translate(by: ThreeVector3, local = true): void {
    if (local) this.object.position.add(place.copy(by).applyQuaternion(this.object.quaternion));
    else this.position = this.position.add(by);
  }

  /** Adds a rotation, given in degrees. */
  rotate(by: ThreeVector3, local = true): void {
    // Multiplying on the right turns about the sprite's own axes, on the left about the world's.
    if (local) this.object.quaternion.multiply(fromDegrees(by));
    else this.rotation = fromDegrees(by).multiply(this.rotation);
  }
}
