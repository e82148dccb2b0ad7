import { Vector4 } from '../math';
import { Material3D } from './Material3D';
import { type PassState, Shader3D, type ShaderOptions } from './Shader3D';

export interface MaterialDefinition extends ShaderOptions {
  readonly shaderName: string;
  /** Type names that files use for this class. */
  readonly types: readonly string[];
  readonly passes: readonly PassState[];
}

export type MaterialType = (new () => PropertyMaterial) & { readonly definition: MaterialDefinition };

/** Classes by the type names that material files give. */
export const materialTypes = new Map<string, new () => PropertyMaterial>();

/** Builds the class's shader from its sources, one for each pass, and registers the class for material files. */
export function defineMaterial(type: MaterialType, sources: readonly string[]): void {
  const { definition } = type;
  const shader = new Shader3D(definition.shaderName, definition);
  definition.passes.forEach((state, index) => {
    shader.addPass(sources[index] ?? '', state);
  });
  for (const name of definition.types) materialTypes.set(name, type);
}

/** A material whose class defines its shader and the properties that files can set. */
export abstract class PropertyMaterial extends Material3D {
  static readonly definition: MaterialDefinition;
  private readonly kept = new Map<string, Vector4>();

  constructor() {
    const { shaderName } = new.target.definition;
    const shader = Shader3D.find(shaderName);
    if (!shader) throw new Error(`Shader ${shaderName} is not there yet`);
    super(shader);
  }

  get shaderName(): string {
    return this.shader.name;
  }

  /** Returns the vector that backs the single-component properties of a uniform. */
  cached(uniform: string, initial: readonly number[]): Vector4 {
    let vector = this.kept.get(uniform);
    if (!vector) {
      vector = new Vector4(...initial);
      this.kept.set(uniform, vector);
    }
    return vector;
  }

  override clone(): this {
    const copy = this.copyTo(new (this.constructor as new () => this)());
    for (const [uniform, vector] of this.kept) copy.cached(uniform, vector.toArray());
    return copy;
  }
}
