import { DataTexture, FloatType, Matrix4, RGBAFormat, Skeleton } from 'three';

/** Floats per bone: one matrix in four texels. */
const BONE = 16;
const BONES_IN_ROW = 64;
const FIRST_ROWS = 4;

/** One texture for the bones of all models in a render. Uploading one texture per model would be much slower. */
class BoneTexture {
  readonly texture = new DataTexture(null, 1, 1, RGBAFormat, FloatType);
  values = new Float32Array(0);
  private used = 0;

  constructor() {
    this.resize(FIRST_ROWS);
  }

  /** Call at the start of each render. */
  clear(): void {
    this.used = 0;
  }

  /** Reserves space for `count` bones and returns the index of the first. */
  take(count: number): number {
    const first = this.used;
    this.used += count;
    while (this.used * BONE > this.values.length) this.resize(this.texture.image.height * 2);
    this.texture.needsUpdate = true;
    return first;
  }

  private resize(rows: number): void {
    const { values, texture } = this;
    this.values = new Float32Array(rows * BONES_IN_ROW * BONE);
    this.values.set(values);
    texture.dispose();
    texture.image = { data: this.values, width: BONES_IN_ROW * 4, height: rows };
  }
}

export const boneTexture = new BoneTexture();

/** GLSL that returns the matrix of bone `i` of the current mesh, which maps the rest pose to world space. */
export const findBone = /* glsl */ `
#ifdef USE_SKINNING
uniform highp sampler2D boneTexture;
uniform int u_FirstBone;
mat4 u_Bones(float i) {
  int bone = u_FirstBone + int(i);
  ivec2 at = ivec2(bone % ${BONES_IN_ROW} * 4, bone / ${BONES_IN_ROW});
  return mat4(
    texelFetch(boneTexture, at, 0),
    texelFetch(boneTexture, at + ivec2(1, 0), 0),
    texelFetch(boneTexture, at + ivec2(2, 0), 0),
    texelFetch(boneTexture, at + ivec2(3, 0), 0)
  );
}
#endif`;

const moved = new Matrix4();

/** The bones that one mesh is skinned to. */
export class Skin extends Skeleton {
  /** Index of the first bone in the bone texture. */
  first = 0;
  override boneTexture = boneTexture.texture;

  /** Called by three before it renders the mesh. */
  override update(): void {
    const { bones, boneInverses } = this;
    this.first = boneTexture.take(bones.length);
    for (let i = 0; i < bones.length; i++) {
      moved.multiplyMatrices(bones[i]!.matrixWorld, boneInverses[i]!);
      moved.toArray(boneTexture.values, (this.first + i) * BONE);
    }
  }
}
