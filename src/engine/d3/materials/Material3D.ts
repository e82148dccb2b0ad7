/*
 * Keeps a material's uniform values and defines, and presents them to three as one shader material
 * per pass. Passes are built on first access and share their uniform cells, so a value set once
 * reaches them all. Textures are counted as referenced only while the material itself is. Just
 * before a mesh is drawn, its pass fills in what depends on that mesh, such as bones and light
 * map. On release, passes are either disposed or kept to hold their compiled shader.
 */
import {
  type BufferGeometry,
  type Camera,
  type Object3D,
  type Scene,
  ShaderMaterial,
  SkinnedMesh,
  type WebGLRenderer,
} from 'three';
import { set } from '#engine';
import { type Color, Vector4 } from '../math';
import { Renderer } from '../Renderer';
import { Resource3D } from '../Resource3D';
import { Skin } from '../Skin';
import { Texture3D, white } from '../Texture3D';
import { blendOf } from './blendFactors';
import { type Shader3D, stateOf } from './Shader3D';
import { firstBone, isSceneValue, missingAttributes, sceneValues } from './supplied';

export type VectorValue = Vector4 | readonly number[];
/**
 * Null stands for an absent texture and is drawn as white.
 */
export type UniformValue = number | Vector4 | Texture3D | null;

/** Queues from this value up are drawn back to front, lower ones front to back. */
export const transparentQueue = 3000;

/** Keeps one retired pass per shader variant, because three deletes a compiled shader with its last material. */
const keepers = new Map<string, PassMaterial>();

/** One pass of a material, as three draws it. */
export class PassMaterial extends ShaderMaterial {
  /**
   * Type of the object drawn last. It is empty until the first draw, which tells `retire` that
   * there is no shader worth keeping.
   */
  private drawnOn = '';

  constructor(
    readonly owner: Material3D,
    readonly index: number,
    uniforms: ShaderMaterial['uniforms'],
  ) {
    const { vertex, fragment, state } = owner.shader.passes[index]!;
    super({ uniforms, vertexShader: vertex, fragmentShader: fragment, ...stateOf(state) });
    this.name = owner.shader.name;
    this.defaultAttributeValues = missingAttributes;
    this.renew();
  }

  /**
   * Called before each mesh is drawn. Updates the state that varies by mesh or changes without a new shader variant.
   */
  override onBeforeRender(
    _: WebGLRenderer,
    _scene: Scene,
    _camera: Camera,
    _mesh: BufferGeometry,
    object: Object3D,
  ): void {
    // Blend factors are read again for every draw, because they come from material values that can
    // change without renewing the pass.
    const { passes, readsLightMap } = this.owner.shader;
    this.drawnOn = object.type;
    if (passes[this.index]!.state.blend === 'material') set<PassMaterial>(this, blendOf(this.owner));
    if (object instanceof SkinnedMesh && object.skeleton instanceof Skin) {
      firstBone.value = object.skeleton.first;
      // Three skips the upload when the same material is drawn twice in a row, so a second skin
      // would otherwise use the first one's bones.
      this.uniformsNeedUpdate = true;
    }
    if (!readsLightMap) return;
    const renderer = Renderer.of(object);
    const lightMap = renderer?.lightMap;
    sceneValues.u_LightMap.value = (lightMap ?? white).texture;
    // A scale of 0 tells the lit shader that there is no light map; the white texture merely keeps
    // the sampler bound.
    if (lightMap) sceneValues.u_LightmapScaleOffset.value.copy(renderer.lightMapPart);
    else sceneValues.u_LightmapScaleOffset.value.set(0, 0, 0, 0);
    this.uniformsNeedUpdate = true;
  }

  /** Called when the material is destroyed. The shader stays compiled, so that re-entering a map is fast. */
  retire(): void {
    // Defines are sorted so that the order of switching them on does not matter. A key looks like
    // "Lit,0,Mesh,USE_CUTOFF".
    const kind = [this.name, this.index, this.drawnOn, ...[...this.owner.defines].sort()].join();
    // The first drawn pass of a kind stays in the map undisposed. Later ones can be disposed,
    // because the kept one still holds the shader.
    if (this.drawnOn && !keepers.has(kind)) keepers.set(kind, this);
    else this.dispose();
  }

  /** Copies the material's current defines. */
  renew(): void {
    this.defines = Object.fromEntries([...this.owner.defines].map((name) => [name, 1]));
    this.needsUpdate = true;
  }
}

/** A shader's uniform values and enabled defines. */
export class Material3D extends Resource3D {
  renderQueue = 2000;
  readonly defines = new Set<string>();
  /**
   * Everything that was set, including names that the shader does not declare, such as blend
   * factors.
   */
  private readonly values = new Map<string, UniformValue>();
  /**
   * The value holders that three reads, for declared uniforms only. They are shared by reference
   * between passes, so a change must go into the cell and never replace it.
   */
  private readonly cells = new Map<string, { value: unknown }>();
  private made: PassMaterial[] | null = null;

  constructor(readonly shader: Shader3D) {
    super();
  }

  /** The three materials, one for each pass. */
  get passes(): PassMaterial[] {
    this.made ??= this.shader.passes.map((_, index) => new PassMaterial(this, index, this.uniforms()));
    return this.made;
  }

  get(name: string): UniformValue | undefined {
    return this.values.get(name);
  }

  set(name: string, value: UniformValue): void {
    const old = this.values.get(name);
    this.values.set(name, value);
    if (this.referenceCount > 0) {
      // The new texture is referenced before the old one is let go, so setting the same texture
      // again cannot drop its count to zero in between.
      if (value instanceof Texture3D) value.addReference();
      if (old instanceof Texture3D) old.removeReference();
    }
    // There is no cell before the passes are built; `uniforms` then picks the value up from the
    // map.
    const cell = this.cells.get(name);
    if (cell) cell.value = drawn(value);
  }

  setColor(name: string, { r, g, b }: Color, alpha = 1): void {
    this.set(name, new Vector4(r, g, b, alpha));
  }

  switch(define: string, on = true): void {
    // Leaving early avoids a needless shader update in every pass.
    if (this.defines.has(define) === on) return;
    if (on) this.defines.add(define);
    else this.defines.delete(define);
    for (const pass of this.made ?? []) pass.renew();
  }

  override addReference(count = 1): void {
    // Only the step from unused to used matters: adding 3 references at once still adds one to
    // each texture value.
    const unused = this.referenceCount <= 0;
    super.addReference(count);
    if (unused && this.referenceCount > 0) for (const texture of this.textures()) texture.addReference();
  }

  override removeReference(count = 1): void {
    const used = this.referenceCount > 0;
    super.removeReference(count);
    if (used && this.referenceCount <= 0) for (const texture of this.textures()) texture.removeReference();
  }

  clone(): Material3D {
    return this.copyTo(new Material3D(this.shader));
  }

  /**
   * Vectors are cloned so that the copies can change independently, while textures are shared. The
   * copy must not have passes yet, since its defines are added without renewing any.
   */
  protected copyTo<T extends Material3D>(copy: T): T {
    copy.url = this.url;
    copy.renderQueue = this.renderQueue;
    for (const define of this.defines) copy.defines.add(define);
    for (const [name, value] of this.values) copy.set(name, value instanceof Vector4 ? value.clone() : value);
    return copy;
  }

  protected release(): void {
    for (const pass of this.made ?? []) pass.retire();
    // Retired passes that are kept still share these cells, so clearing them lets go of the
    // textures.
    for (const cell of this.cells.values()) cell.value = null;
    this.values.clear();
  }

  private *textures(): Iterable<Texture3D> {
    for (const value of this.values.values()) if (value instanceof Texture3D) yield value;
  }

  /** Returns the uniforms that all passes share. Values that the shader does not declare are left out. */
  private uniforms(): ShaderMaterial['uniforms'] {
    const { supplied, uniforms } = this.shader.options;
    for (const [name, initial] of Object.entries(uniforms)) {
      // This runs once per pass, and later passes must receive the cells that the first one
      // created.
      if (this.cells.has(name)) continue;
      const first = initial && typeof initial === 'object' ? new Vector4(...initial) : (initial as number | null);
      this.cells.set(name, { value: drawn(this.values.get(name) ?? first) });
    }
    // Scene values are added by reference and override material cells of the same name, so one
    // update serves all materials.
    return {
      ...Object.fromEntries(this.cells),
      ...Object.fromEntries(supplied.filter(isSceneValue).map((name) => [name, sceneValues[name]])),
      ...(supplied.includes('u_Bones') && { u_FirstBone: firstBone }),
    };
  }
}

const drawn = (value: UniformValue): unknown =>
  value === null ? white.texture : value instanceof Texture3D ? value.texture : value;
