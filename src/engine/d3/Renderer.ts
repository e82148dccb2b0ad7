import { Box3, Matrix4, Mesh, SkinnedMesh } from 'three';
import type { Mesh3D } from './Mesh3D';
import type { Material3D } from './materials/Material3D';
import { Vector4 } from './math';
import type { Skin } from './Skin';
import type { Texture3D } from './Texture3D';

/** Counts the drawn frames; the browser side moves it on. */
export const frames = { drawn: 0 };

/** Draws a mesh with a material at the place of its sprite. */
export class Renderer {
  readonly object: Mesh;
  /** Baked light of the scene: its texture, and which part of it belongs to this mesh (scale x, y, offset x, y). */
  lightMap: Texture3D | null = null;
  readonly lightMapPart = new Vector4(1, 1, 0, 0);
  private lastDrawn = -1;
  private shown: Material3D;
  private owned = false;

  constructor(
    readonly mesh: Mesh3D,
    material: Material3D,
    /** Makes it a skinned mesh. */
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

  /** The renderer that a mesh of three's tree belongs to. */
  static of(object: object): Renderer | undefined {
    return renderers.get(object);
  }

  /** Its own: what is written to it shows on no other sprite. The first look at it makes the copy. */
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

  /** The one that it may share with all clones of its file. */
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

  /** In the world. That of a skinned mesh is the box of its resting pose, carried along. */
  get bounds(): Box3 {
    this.object.updateWorldMatrix(true, false);
    return new Box3().copy(this.mesh.bounds).applyMatrix4(this.object.matrixWorld);
  }

  /** Some camera saw it. */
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

  /** Copies and what code made go with their last user; what a file brought waits for a sweep. */
  private letGo(): void {
    this.shown.removeReference();
    if ((this.owned || !this.shown.url) && this.shown.referenceCount <= 0) this.shown.destroy();
    this.owned = false;
  }
}

/** A list of passes costs more in every frame, and most materials have one. */
const drawnWith = ({ passes }: Material3D) => (passes.length === 1 ? passes[0]! : passes);

const renderers = new WeakMap<object, Renderer>();

function skinned({ geometry, sphere }: Mesh3D, skin: Skin): SkinnedMesh {
  const object = new SkinnedMesh(geometry);
  object.bind(skin, new Matrix4());
  // Limbs reach out of the resting pose; measuring each pose would cost more than drawing it.
  object.boundingSphere = sphere.clone();
  object.boundingSphere.radius *= 1.6;
  return object;
}
