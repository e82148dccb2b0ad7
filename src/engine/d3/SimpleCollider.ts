import { Component3D, components3D } from './Component3D';
import { Mesh3D } from './Mesh3D';
import { Box3, Sphere, Vector3 } from './math';

type Triple = readonly [number, number, number];

export type ColliderShape =
  /** `size` holds the half extents, from the centre to the faces. */
  | { readonly type: 'BoxColliderShape'; readonly center?: Triple; readonly size: Triple }
  | { readonly type: 'SphereColliderShape'; readonly radius: number }
  /** Treated as the mesh's bounding box. */
  | { readonly type: 'MeshColliderShape'; readonly mesh: Mesh3D | string };

export interface ColliderData {
  readonly shapes?: readonly ColliderShape[];
}

/** Looks up meshes by the path given in collider data. */
export const colliderMeshes: { get(path: string): Mesh3D | undefined } = { get: () => undefined };

/** A box or sphere for ray casts. It has no physics. */
export class SimpleCollider extends Component3D {
  private box: Box3 | null = null;
  private sphere: Sphere | null = null;
  private registered = false;
  private list: SimpleCollider[] | null = null;
  private readonly worldBox = new Box3();
  private readonly worldSphere = new Sphere();

  /** Only the first shape is used. */
  _parse({ shapes }: ColliderData): void {
    const shape = shapes?.[0];
    if (shape?.type === 'BoxColliderShape') {
      const [center, half] = [new Vector3(...(shape.center ?? [0, 0, 0])), new Vector3(...shape.size)];
      this.box = new Box3(center.clone().sub(half), center.add(half));
    } else if (shape?.type === 'SphereColliderShape') {
      this.sphere = new Sphere(new Vector3(), shape.radius);
    } else if (shape?.type === 'MeshColliderShape') {
      const mesh = shape.mesh instanceof Mesh3D ? shape.mesh : colliderMeshes.get(shape.mesh);
      this.box = mesh?.bounds.clone() ?? null;
    }
  }

  /** The bounding box in world space. */
  get boundingBox(): Box3 | null {
    return this.box && this.worldBox.copy(this.box).applyMatrix4(this.owner.transform.worldMatrix);
  }

  get boundingSphere(): Sphere | null {
    return this.sphere && this.worldSphere.copy(this.sphere).applyMatrix4(this.owner.transform.worldMatrix);
  }

  override onParse(data: object): void {
    this._parse(data);
  }

  /** A collider that has no shape yet is never added to the scene's list; its owner tests it directly. */
  override onAwake(): void {
    this.registered = !!(this.box ?? this.sphere);
  }

  override onEnable(): void {
    const { scene, layer } = this.owner;
    if (!this.registered || !scene) return;
    scene.colliderMap[layer] ??= [];
    this.list = scene.colliderMap[layer];
    this.list.push(this);
  }

  override onDisable(): void {
    const index = this.list?.indexOf(this) ?? -1;
    if (index >= 0) this.list?.splice(index, 1);
    this.list = null;
  }
}

components3D.register('PhysicsCollider', SimpleCollider);
