import { services } from '#engine';
import { Ray, Vector3 } from './math';
import type { Scene3D } from './Scene3D';
import type { SimpleCollider } from './SimpleCollider';
import type { Sprite3D } from './Sprite3D';

export interface HitResult {
  isHit: boolean;
  target: Sprite3D | null;
  point: Vector3;
}

export const getHitResult = (): HitResult => ({ isHit: false, target: null, point: new Vector3() });

const everyGroup = -1;
const missed = -1;

/** Casts rays against a scene's colliders. A group is a layer; −1 means all layers in order. */
export class RaycastUtil {
  private readonly ray = new Ray();
  private readonly point = new Vector3();

  /** Writes the ray's entry point to `out` and returns its distance, or −1 on a miss. */
  intersectsRayAndCollider(ray: Ray, collider: SimpleCollider, out: Vector3): number {
    const box = collider.boundingBox;
    const sphere = box ? null : collider.boundingSphere;
    const point = box ? ray.intersectBox(box, out) : sphere && ray.intersectSphere(sphere, out);
    return point ? ray.origin.distanceTo(point) : missed;
  }

  checkIsCollision(ray: Ray, maxDistance: number, collider: SimpleCollider, out: Vector3): boolean {
    const distance = this.intersectsRayAndCollider(ray, collider, out);
    return distance >= 0 && distance <= maxDistance;
  }

  /** Sets the ray to start at `from` and point at `to`. Returns the distance between them. */
  getRayByFromTo(ray: Ray, from: Vector3, to: Vector3): number {
    ray.origin.copy(from);
    ray.direction.copy(to).sub(from).normalize();
    return from.distanceTo(to);
  }

  /** Finds the nearest hit between two points. A miss leaves `result` unchanged. */
  raycastFromTo(scene: Scene3D, from: Vector3, to: Vector3, result: HitResult, group = everyGroup): void {
    let nearest = Number.POSITIVE_INFINITY;
    for (const collider of this.hits(scene, from, to, group)) {
      const distance = this.point.distanceToSquared(from);
      if (distance >= nearest) continue;
      nearest = distance;
      result.isHit = true;
      result.target = collider.owner;
      result.point.copy(this.point);
    }
  }

  /** Adds every hit between two points to the list, in the colliders' order. */
  raycastAllFromTo(scene: Scene3D, from: Vector3, to: Vector3, outList: HitResult[], group = 0): boolean {
    for (const { owner } of this.hits(scene, from, to, group)) {
      outList.push({ isHit: true, target: owner, point: this.point.clone() });
    }
    return outList.length > 0;
  }

  /** Finds the first hit in the colliders' order. A miss leaves `result` unchanged. */
  rayCast(scene: Scene3D, ray: Ray, result: HitResult, maxDistance = 2147483647, group = 0): boolean {
    for (const collider of collidersOf(scene, group)) {
      if (!this.checkIsCollision(ray, maxDistance, collider, this.point)) continue;
      result.isHit = true;
      result.target = collider.owner;
      result.point.copy(this.point);
      break;
    }
    return result.isHit;
  }

  /** Yields the colliders hit between two points. `point` holds the position of the current hit. */
  private *hits(scene: Scene3D, from: Vector3, to: Vector3, group: number): Iterable<SimpleCollider> {
    const length = this.getRayByFromTo(this.ray, from, to);
    for (const collider of collidersOf(scene, group)) {
      if (this.checkIsCollision(this.ray, length, collider, this.point)) yield collider;
    }
  }
}

function collidersOf({ colliderMap, name }: Scene3D, group: number): readonly SimpleCollider[] {
  if (colliderMap.length === 0) services.log.warn(`这个场景:${name}没有可检测的碰撞体`);
  return group === everyGroup ? colliderMap.flat() : (colliderMap[group] ?? []);
}
