import {
  AlwaysDepth,
  BackSide,
  type BlendingDstFactor,
  type BlendingSrcFactor,
  CustomBlending,
  DoubleSide,
  FrontSide,
  GreaterDepth,
  LessEqualDepth,
  NoBlending,
  OneFactor,
  OneMinusSrcAlphaFactor,
  SrcAlphaFactor,
  ZeroFactor,
} from 'three';
import { type AttributeName, preamble, type SuppliedName } from './supplied';

/** Render state of a pass. The default is opaque, with back faces culled and depth tested and written. */
export interface PassState {
  readonly cull?: 'back' | 'front' | 'none';
  /** Blend mode. With "material", each material chooses its own factors. */
  readonly blend?: 'alpha' | 'additive' | 'add' | 'material';
  readonly depthTest?: 'less' | 'greater' | 'off';
  readonly depthWrite?: boolean;
}

/** Default values of a material's uniforms. A texture's default is null. */
export type UniformDefaults = Readonly<Record<string, number | readonly [number, number, number, number] | null>>;

export interface ShaderOptions {
  readonly attributes: readonly AttributeName[];
  /** Uniforms that the renderer supplies for sprite, camera, scene and skin. */
  readonly supplied: readonly SuppliedName[];
  /** Uniforms that the material supplies. Its other values do not reach the shader. */
  readonly uniforms: UniformDefaults;
}

export interface ShaderPass {
  readonly vertex: string;
  readonly fragment: string;
  readonly state: PassState;
}

const sides = { back: FrontSide, front: BackSide, none: DoubleSide };
const depths = { less: LessEqualDepth, greater: GreaterDepth, off: AlwaysDepth };

type Factors = [BlendingSrcFactor, BlendingDstFactor, BlendingSrcFactor, BlendingDstFactor];

/** Colour factors, then alpha factors, chosen so that render textures composite correctly over other pictures. */
const blends: Record<NonNullable<PassState['blend']>, Factors> = {
  alpha: [SrcAlphaFactor, OneMinusSrcAlphaFactor, OneFactor, OneMinusSrcAlphaFactor],
  additive: [SrcAlphaFactor, OneFactor, ZeroFactor, OneFactor],
  add: [OneFactor, OneFactor, ZeroFactor, OneFactor],
  material: [OneFactor, ZeroFactor, OneFactor, ZeroFactor],
};

/** Converts a pass's state to three's material parameters. */
export function stateOf({ cull = 'back', blend, depthTest = 'less', depthWrite = true }: PassState) {
  const [blendSrc, blendDst, blendSrcAlpha, blendDstAlpha] = blends[blend ?? 'material'];
  return {
    side: sides[cull],
    depthFunc: depths[depthTest],
    // Disabling the depth test would also disable depth writes.
    depthTest: true,
    depthWrite,
    blending: blend ? CustomBlending : NoBlending,
    blendSrc,
    blendDst,
    blendSrcAlpha,
    blendDstAlpha,
  };
}

/** A named shader with its inputs and its passes in drawing order. */
export class Shader3D {
  private static readonly shaders = new Map<string, Shader3D>();
  private static readonly includes = new Map<string, string>();

  static find(name: string): Shader3D | undefined {
    return Shader3D.shaders.get(name);
  }

  /** Registers a snippet that sources and other snippets can use with `#include "name"`. */
  static addInclude(name: string, text: string): void {
    Shader3D.includes.set(name, text);
  }

  static getInclude(name: string): string | undefined {
    return Shader3D.includes.get(name);
  }

  readonly passes: ShaderPass[] = [];
  readonly readsLightMap: boolean;
  private readonly heads: readonly [string, string];

  constructor(
    readonly name: string,
    readonly options: ShaderOptions,
  ) {
    this.readsLightMap = options.supplied.includes('u_LightMap');
    this.heads = preamble(options.attributes, options.supplied);
    Shader3D.shaders.set(name, this);
  }

  /** `source` holds the vertex shader, then "&", then the fragment shader. */
  addPass(source: string, state: PassState = {}): void {
    const [vertex = '', fragment] = source.replaceAll('\r', '').split('&');
    if (!fragment) throw new Error(`Shader ${this.name}: a source without "&"`);
    this.passes.push({
      vertex: `${this.heads[0]}\n${expand(vertex)}`,
      fragment: `${this.heads[1]}\n${expand(fragment)}`,
      state,
    });
  }
}

const expand = (source: string): string =>
  source.replace(/#include "(.+?)"/g, (line, name: string) => {
    const text = Shader3D.getInclude(name);
    return text === undefined ? line : expand(text);
  });
