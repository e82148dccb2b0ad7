/*
 * Defines four independent materials for outdoor surfaces and shadows, each extending
 * CustomMaterial directly. A property write stores its value in a uniform, after negating x for
 * directions, and the ground's textures also switch on defines. The definitions share lists of
 * supplied uniforms: water and ground take the light values, ground and cutout take the fog, and
 * the shadow takes only its matrices. Water and shadow blend with what lies behind them, while
 * ground and cutout use a pass with default settings.
 */
import { components, float, type MaterialDefinition, texture, vector, withProperties } from '#d3';
import { CustomMaterial } from './CustomMaterial';
import { mirrored } from './mirrored';

// Materials for ground, water, leaves and character shadows.

const lights = [
  'u_MvpMatrix',
  'u_WorldMat',
  'u_LightMap',
  'u_LightmapScaleOffset',
  'u_AmbientColor',
  'u_DirectionLight',
] as const;
const fog = ['u_FogStart', 'u_FogRange', 'u_FogColor'] as const;

const white = [1, 1, 1, 1] as const;
const untiled = [1, 1, 0, 0] as const;

/**
 * _DirectionUv holds four numbers, but only x is negated on a write; y, z and w are stored as
 * given.
 */
export class Material_Water extends withProperties(CustomMaterial, {
  _MainTex: texture('u_MainTex'),
  _MainTex_ST: vector('u_MainTex_ST'),
  _BumpTex: texture('u_BumpTex'),
  _BumpTex_ST: vector('u_BumpTex_ST'),
  _ReflTex: texture('u_ReflTex'),
  _DirectionUv: vector('u_DirectionUv', mirrored),
  _Color: vector('u_Color'),
}) {
  /**
   * The default for u_DirectionUv is listed by uniform, so it is in the stored form, with x
   * already mirrored.
   */
  static override readonly definition: MaterialDefinition = {
    shaderName: 'Water',
    types: ['Water'],
    attributes: ['a_Normal', 'a_Position', 'a_Texcoord0', 'a_Texcoord1', 'a_Tangent0'],
    supplied: [...lights, 'u_Projection', 'u_Time'],
    uniforms: {
      u_MainTex: null,
      u_MainTex_ST: untiled,
      u_BumpTex: null,
      u_BumpTex_ST: untiled,
      u_ReflTex: null,
      u_DirectionUv: [0.02, 0.03, -0.03, 0.015],
      u_Color: [0.22, 0.52, 0.62, 0.85],
    },
    passes: [{ blend: 'alpha' }],
  };
}

/** Ground of three layers, mixed by the red, green and blue of a mask. */
export class Material_T3M_FakeSpecMask extends withProperties(CustomMaterial, {
  _Splat0: texture('u_Splat0', 'SPLAT0'),
  _Splat0_ST: vector('u_Splat0_ST'),
  _Splat1: texture('u_Splat1', 'SPLAT1'),
  _Splat1_ST: vector('u_Splat1_ST'),
  _Splat2: texture('u_Splat2', 'SPLAT2'),
  _Splat2_ST: vector('u_Splat2_ST'),
  _SpecTex: texture('u_SpecTex', 'SPECTEX'),
  _Mask: texture('u_Mask', 'MASK'),
  _Color: vector('u_Color'),
  _HLightDir: vector('u_HLightDir', mirrored),
  _HLightColor: vector('u_HLightColor'),
  _HLightPower: float('u_HLightPower'),
}) {
  /**
   * No property here writes u_Splat3_ST, so it keeps its untiled default unless it is set by
   * uniform name. The type name has a space where the shader name has an underscore, and lookups
   * by type need the space.
   */
  static override readonly definition: MaterialDefinition = {
    shaderName: 'T3M_FakeSpecMask',
    types: ['T3M FakeSpecMask'],
    attributes: ['a_Normal', 'a_Position', 'a_Texcoord0', 'a_Texcoord1'],
    supplied: [...lights, ...fog, 'u_CameraPos'],
    uniforms: {
      u_Splat0: null,
      u_Splat0_ST: untiled,
      u_Splat1: null,
      u_Splat1_ST: untiled,
      u_Splat2: null,
      u_Splat2_ST: untiled,
      u_Splat3_ST: untiled,
      u_SpecTex: null,
      u_Mask: null,
      u_Color: white,
      u_HLightDir: [-0.4, 0.8, 0.5, 0],
      u_HLightColor: [0, 0, 0, 1],
      u_HLightPower: 20,
    },
    passes: [{}],
  };
}

/**
 * The single colour components build on their own vector, which starts at zero, and not on the
 * default or on a colour written whole. _ColorR = 1 alone stores [1, 0, 0, 0], and _ColorG = 1
 * after a grey _Color stores [0, 1, 0, 0]. Set all four components, or use _Color. The tiling
 * components have no start values either.
 */
export class Material_Unlit_CutOut extends withProperties(CustomMaterial, {
  _Cutoff: float('u_Cutoff'),
  _LightPower: float('u_LightPower'),
  _Color: vector('u_Color'),
  ...components('_Color', 'RGBA', 'u_Color'),
  _MainTex: texture('u_MainTex'),
  _MainTex_ST: vector('u_MainTex_ST'),
  ...components('_MainTex_ST', 'XYZW', 'u_MainTex_ST'),
}) {
  /**
   * Bone weights, indices and matrices are included, so the material can follow an animated
   * skeleton.
   */
  static override readonly definition: MaterialDefinition = {
    shaderName: 'Unlit_CutOut',
    types: ['Unlit_CutOut'],
    attributes: ['a_Position', 'a_Texcoord0', 'a_BoneWeights', 'a_BoneIndices'],
    supplied: ['u_Bones', 'u_MvpMatrix', 'u_WorldMat', ...fog],
    uniforms: { u_Cutoff: 0.5, u_LightPower: 1, u_Color: white, u_MainTex: null, u_MainTex_ST: untiled },
    passes: [{}],
  };
}

/** A soft dark spot on the ground, with an optional ring around it. */
export class Material_ShadowRec extends withProperties(CustomMaterial, {
  _Color: vector('u_Color'),
  _MainTex: texture('u_MainTex'),
  _RingColor: vector('u_RingColor'),
  _ShadowShape: float('u_ShadowShape'),
}) {
  /**
   * The ring colour has an alpha of 0 by default, so the ring is optional until _RingColor is set.
   * The pass writes no depth, so the flat spot cannot hide things drawn after it.
   */
  static override readonly definition: MaterialDefinition = {
    shaderName: 'ShadowRec',
    types: ['ShadowRec'],
    attributes: ['a_Position', 'a_Texcoord0'],
    supplied: ['u_MvpMatrix', 'u_WorldMat'],
    uniforms: { u_Color: [0.05, 0.07, 0.12, 0.6], u_MainTex: null, u_RingColor: [0, 0, 0, 0], u_ShadowShape: 1 },
    passes: [{ blend: 'alpha', cull: 'none', depthWrite: false }],
  };
}
