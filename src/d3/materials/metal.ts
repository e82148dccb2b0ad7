/*
 * Defines scenery materials in two groups, opaque and alpha-blended. Properties pass down from
 * Material_Metal_NoMask to Material_Metal and on to both transparent materials. Definitions do not
 * follow the same line: Material_Metal extends its parent's, while the transparent ones build on
 * blendedMetal. A property can therefore be inherited by a material whose definition does not list
 * its uniform.
 */
import { flag, float, type MaterialDefinition, type PassState, texture, vector, withProperties } from '#d3';
import { CustomMaterial } from './CustomMaterial';
import { mirrored } from './mirrored';

// Materials for houses, props and other scenery, lit by the scene's light map or lights, with their own highlight.

const attributes = ['a_Position', 'a_Texcoord0', 'a_Normal', 'a_Tangent', 'a_Texcoord1'] as const;

const lights = [
  'u_MvpMatrix',
  'u_WorldMat',
  'u_LightMap',
  'u_LightmapScaleOffset',
  'u_CameraPos',
  'u_AmbientColor',
  'u_DirectionLight',
  'u_FogStart',
  'u_FogRange',
  'u_FogColor',
] as const;

/**
 * The highlight colour is black by default, so a material has to set _HLightColor to get a visible
 * highlight.
 */
const surface = {
  u_Color: [1, 1, 1, 1],
  u_Cutoff: 0.5,
  u_MainTex: null,
  u_MainTex_ST: [1, 1, 0, 0],
  u_BumpTex: null,
  u_HLightDir: [-0.4, 0.8, 0.5, 0],
  u_HLightColor: [0, 0, 0, 1],
  u_Gloss: 20,
} as const;

const tiledBump = { ...surface, u_BumpTex_ST: [1, 1, 0, 0] } as const;

/**
 * _HLightDir is stored with its x negated, so [1, 2, 3, 4] becomes [-1, 2, 3, 4]. USE_CUTOFF stays
 * on once set: writing true and then false to _UseCutoff leaves the define in place.
 */
export class Material_Metal_NoMask extends withProperties(CustomMaterial, {
  _Color: vector('u_Color'),
  _UseCutoff: flag('USE_CUTOFF'),
  _Cutoff: float('u_Cutoff'),
  _MainTex: texture('u_MainTex', 'MAINTEX'),
  _MainTex_ST: vector('u_MainTex_ST'),
  _BumpTex: texture('u_BumpTex', 'BUMPTEX'),
  _BumpTex_ST: vector('u_BumpTex_ST'),
  _HLightDir: vector('u_HLightDir', mirrored),
  _HLightColor: vector('u_HLightColor'),
  _Gloss: float('u_Gloss'),
}) {
  static override readonly definition: MaterialDefinition = {
    shaderName: 'Metal_NoMask',
    types: ['Metal_NoMask'],
    attributes,
    supplied: [...lights, 'u_Time'],
    uniforms: tiledBump,
    passes: [{}],
  };
}

export class Material_Metal extends withProperties(Material_Metal_NoMask, {
  _DisappearTex: texture('u_DisappearTex', 'DISAPPEARTEX'),
  _DisolveRange: float('u_DisolveRange'),
  _MaskTex: texture('u_MaskTex', 'MASKTEX'),
  _RampTex: texture('u_RampTex'),
  _RampPower: float('u_RampPower'),
}) {
  /**
   * Attributes, supplied uniforms and the pass come from the parent. The spread is shallow, so the
   * uniforms replace the parent's table and must repeat tiledBump. Two type names lead to this one
   * class.
   */
  static override readonly definition: MaterialDefinition = {
    ...Material_Metal_NoMask.definition,
    shaderName: 'Metal',
    types: ['Metal', 'Metal_Distance'],
    uniforms: {
      ...tiledBump,
      u_MaskTex: null,
      u_DisappearTex: null,
      u_DisolveRange: 0,
      u_RampPower: 0,
      u_RampTex: null,
    },
  };
}

const blended: PassState = { blend: 'alpha', depthWrite: false };

/**
 * The type leaves out both names, so the compiler makes each material add its own. The uniforms
 * start from surface and not tiledBump, so there is no separate tiling for the bump texture.
 */
const blendedMetal: Omit<MaterialDefinition, 'shaderName' | 'types'> = {
  attributes,
  supplied: [...lights, 'u_Projection'],
  uniforms: { ...surface, u_DisappearTex: null, u_MaskTex: null },
  passes: [blended],
};

/**
 * Overrides the inherited _MainTex so that a write also switches on TRANSPARENT.
 */
const blendedTexture = { _MainTex: texture('u_MainTex', 'MAINTEX', 'TRANSPARENT') };

export class Material_MetalTransparent extends withProperties(Material_Metal, blendedTexture) {
  static override readonly definition: MaterialDefinition = {
    ...blendedMetal,
    shaderName: 'MetalTransparent',
    types: ['Metal_Transparent'],
  };
}

/**
 * Differs from Material_MetalTransparent only in its shader and type names.
 */
export class Material_MetalTransparent_Low extends withProperties(Material_Metal, blendedTexture) {
  static override readonly definition: MaterialDefinition = {
    ...blendedMetal,
    shaderName: 'Metal_Transparent_Low',
    types: ['Metal_Transparent_Low'],
  };
}
