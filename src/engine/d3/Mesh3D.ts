import { type Box3, BufferAttribute, type BufferGeometry, Sphere } from 'three';
import { Resource3D } from './Resource3D';

/** Maximum number of passes per material. Each pass draws the whole mesh. */
const maxPasses = 4;

export class Mesh3D extends Resource3D {
  readonly bounds: Box3;
  readonly sphere: Sphere;

  constructor(readonly geometry: BufferGeometry) {
    super();
    if (!geometry.hasAttribute('color')) geometry.setAttribute('color', whiteFor(geometry));
    geometry.computeBoundingBox();
    geometry.computeBoundingSphere();
    this.bounds = geometry.boundingBox!;
    this.sphere = geometry.boundingSphere ?? new Sphere();
    geometry.clearGroups();
    for (let pass = 0; pass < maxPasses; pass++) geometry.addGroup(0, Number.POSITIVE_INFINITY, pass);
  }

  protected release(): void {
    this.geometry.dispose();
  }
}

/** Shaders multiply by the vertex colour, and WebGL keeps no reliable default for a missing attribute. */
function whiteFor({ attributes }: BufferGeometry): BufferAttribute {
  const count = attributes.position?.count ?? 0;
  return new BufferAttribute(new Uint8Array(count * 4).fill(255), 4, true);
}
