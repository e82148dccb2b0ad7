import { Box3, Matrix4, Mesh, SkinnedMesh } from 'three';
import type { Mesh3D } from './Mesh3D';
import type { Material3D } from './materials/Material3D';
import { Vector4 } from './math';
import type { Skin } from './Skin';
import type { Texture3D } from './Texture3D';

/** Number of frames drawn so far. */
export const frames = { drawn: 0 };

/** Draws a mesh with a material at its sprite's position. */
export class Renderer {
  readonly object: Mesh;
  /** The scene's light map, and this mesh's region in it (scale x, y, offset x, y). */
  lightMap: Texture3D | null = null;
  readonly lightMapPart = new Vector4(1, 1, 0, 0);
  private lastDrawn = -1;
  private shown: Material3D;
  private owned = false;

  constructor(
    readonly mesh: Mesh3D,
    material: Material3D,
    /** If given, the mesh is skinned. */
    readonly skin?: Skin,
  ) {
    this.object = skin ? skinned(mesh, skin) : new Mesh(mesh.geometry);
    this.object.matrixAutoUpdate = false;
    this.object.onAfterRender = () => {
      this.lastDrawn = frames.drawn;
    };
    mesh.addReference();
    material.addReference();
    this.shown = material;
    this.object.material = drawnWith(material);
    renderers.set(this.object, this);
  }

  /** Returns the renderer that owns a three mesh. */
  static of(object: object): Renderer | undefined {
    return renderers.get(object);
  }

  /** This sprite's own material, so that changes affect no other sprite. The first access clones the shared one. */
  get material(): Material3D {
    if (!this.owned) {
      this.sharedMaterial = this.shown.clone();
      this.owned = true;
    }
    return this.shown;
  }
  set material(value: Material3D) {
    this.sharedMaterial = value;
    this.owned = true;
  }

  /** The material in use, which may be shared with all clones of the same file. */
  get sharedMaterial(): Material3D {
    return this.shown;
  }
  set sharedMaterial(value: Material3D) {
    value.addReference();
    this.letGo();
    this.shown = value;
    this.object.material = drawnWith(value);
  }

  get materials(): readonly Material3D[] {
    return [this.material];
  }

  get skinned(): boolean {
    return !!this.skin;
  }

  /** Bounding box in world space. A skinned mesh uses the box of its rest pose. */
  get bounds(): Box3 {
    this.object.updateWorldMatrix(true, false);
    return new Box3().copy(this.mesh.bounds).applyMatrix4(this.object.matrixWorld);
  }

  /** Whether any camera drew the mesh in the last frame. */
  get drawnInLastFrame(): boolean {
    return this.lastDrawn >= frames.drawn - 1;
  }

  setLayer(layer: number): void {
    this.object.layers.set(layer);
  }

  destroy(): void {
    this.object.removeFromParent();
    this.mesh.removeReference();
    if (!this.mesh.url && this.mesh.referenceCount <= 0) this.mesh.destroy();
    this.letGo();
  }

  /** Clones and materials created in code are destroyed with their last user. Those from files wait for a sweep. */
  private letGo(): void {
    this.shown.removeReference();
    if ((this.owned || !this.shown.url) && this.shown.referenceCount <= 0) this.shown.destroy();
    this.owned = false;
  }
}

/** An array of passes costs more per frame, and most materials have only one pass. */
const drawnWith = ({ passes }: Material3D) => (passes.length === 1 ? passes[0]! : passes);

const renderers = new WeakMap<object, Renderer>();

function skinned({ geometry, sphere }: Mesh3D, skin: Skin): SkinnedMesh {
  const object = new SkinnedMesh(geometry);
  object.bind(skin, new Matrix4());
  // Limbs extend beyond the rest pose, but measuring each pose would cost more than drawing it.
  object.boundingSphere = sphere.clone();
  object.boundingSphere.radius *= 1.6;
  return object;
}
