/*
 * Defines character materials whose shading comes from matcap textures. Material_PBR holds the
 * common properties, and the transparent and texture-changing materials extend it, while
 * Material_TwoCap stands apart with a smaller set. Texture properties also switch on shader
 * defines, so a write can change both a uniform and the shader variant. The shared uniform tables
 * grow in steps, from surface to xRaySurface to the hit flash, and each definition takes the step
 * that its passes need.
 */
import {
  checkedFloat,
  float,
  type MaterialDefinition,
  type PassState,
  type Property,
  type Texture3D,
  texture,
  vector,
  withProperties,
} from '#d3';
import { CustomMaterial } from './CustomMaterial';

// Character materials. They are lit by matcap textures, so they look the same in every scene.

const attributes = ['a_Normal', 'a_Position', 'a_Tangent', 'a_Texcoord', 'a_BoneWeights', 'a_BoneIndices'] as const;

/** Adds its colour where the model is hidden behind geometry drawn earlier. */
const xRay: PassState = { blend: 'add', depthWrite: false, depthTest: 'greater' };

const white = [1, 1, 1, 1] as const;
const untiled = [1, 1, 0, 0] as const;

/**
 * These defaults suit a model without the x-ray pass. Material_MatCapPBR_UIEffectChange uses them
 * directly.
 */
const surface = {
  u_Color: white,
  u_Cutoff: 0,
  u_MatCapDiffTex: null,
  u_MatCapSpecTex: null,
  u_MatCapRefTex: null,
  u_MainTex: null,
  u_MainTex_ST: untiled,
  u_BumpTex: null,
  u_MetalRough: null,
  u_MainTexFix: 1,
  u_BumpScale: 1,
  u_SpecPower: 0.35,
  u_RefPower: 0.5,
  u_EmisColor: white,
  u_EmisPower: 0,
} as const;

const xRaySurface = { ...surface, u_XRayColor: [0.08, 0.34, 0.8, 0.8], u_XRayGloss: 1.4 } as const;

/**
 * A texture write switches on its define even when the value is null, so _MainTex = null still
 * gives MAINTEX. _EmisPower is checked: writing NaN after 2 leaves 2 in the uniform.
 */
export class Material_PBR extends withProperties(CustomMaterial, {
  _MatCapDiffTex: texture('u_MatCapDiffTex', 'MATCAPDIFFTEX'),
  _MatCapSpecTex: texture('u_MatCapSpecTex', 'MATCAPSPECTEX'),
  _MatCapRefTex: texture('u_MatCapRefTex', 'MATCAPREFTEX'),
  _MainTex: texture('u_MainTex', 'MAINTEX'),
  _MainTex_ST: vector('u_MainTex_ST'),
  _BumpTex: texture('u_BumpTex', 'BUMPTEX'),
  _MetalRough: texture('u_MetalRough', 'METALROUGH'),
  _MainTexFix: float('u_MainTexFix'),
  _BumpScale: float('u_BumpScale'),
  _SpecPower: float('u_SpecPower'),
  _RefPower: float('u_RefPower'),
  _Color: vector('u_Color'),
  _Cutoff: float('u_Cutoff'),
  _EmisColor: vector('u_EmisColor'),
  _EmisPower: checkedFloat('u_EmisPower'),
  _XRayGloss: float('u_XRayGloss'),
  _XRayColor: vector('u_XRayColor'),
  /** Values from 0 to 10 map to a flash that rises to 5 and falls back to 0. */
  _HitFlash: float('u_HitFlash', { store: (value) => (value > 5 ? 10 - value : value) }),
}) {
  /**
   * The x-ray pass has to come first. It draws where the depth test finds something nearer, so
   * after the normal pass it would also colour parts of the model that lie behind its own surface.
   * It writes no depth, which leaves the normal pass unaffected.
   */
  static override readonly definition: MaterialDefinition = {
    shaderName: 'MatCapPBR',
    types: ['MatCapPBR'],
    attributes,
    supplied: ['u_Bones', 'u_MvpMatrix', 'u_WorldMat', 'u_View', 'u_CameraPos'],
    uniforms: { ...xRaySurface, u_HitFlash: 0 },
    passes: [xRay, {}],
  };

  constructor() {
    super();
    // Replaces the default of 0 from the definition. The write goes through the property's
    // conversion, which keeps values up to 5 as they are and would turn 7 into 3. Subclasses run
    // this too.
    this._HitFlash = 0.01;
  }
}

/**
 * Any cutoff written is stored as 0, so 0.5 has no effect. A write to _MainTex switches on
 * TRANSPARENT together with MAINTEX.
 */
export class Material_PBRTransparent extends withProperties(Material_PBR, {
  _MainTex: texture('u_MainTex', 'MAINTEX', 'TRANSPARENT'),
  /** Blended materials use no alpha cutoff. */
  _Cutoff: float('u_Cutoff', { store: () => 0 }),
}) {
  /**
   * The uniforms leave out u_HitFlash, so the inherited _HitFlash can be written but is not drawn.
   * The name in types, by which the class is looked up, differs in case from the shader name.
   */
  static override readonly definition: MaterialDefinition = {
    ...Material_PBR.definition,
    shaderName: 'MatCapPBR_TransParent',
    types: ['MatCapPBR_Transparent'],
    uniforms: xRaySurface,
    passes: [xRay, { blend: 'alpha' }],
  };
}

/**
 * The write below has to follow the spread, because it replaces the one that texture() supplies.
 */
const secondMetal: Property<Texture3D | null> = {
  ...texture('u_MetalRough2'),
  write(material, value) {
    // Only a real texture switches on the define, unlike the other texture properties, where null
    // does so too. A later null is stored but leaves the define as it is.
    if (value) material.switch('METALROUGH2');
    material.set('u_MetalRough2', value);
  },
};

/** Changes from one texture to another behind a line of light that moves up the model. */
export class Material_MatCapPBR_UIEffectChange extends withProperties(Material_PBR, {
  _SecondTex: texture('u_SecondTex', 'SECONDTEX'),
  _MetalRough2: secondMetal,
  _LineRange: float('u_LineRange'),
  _EffectAnim: checkedFloat('u_EffectAnim'),
  _LineColor: vector('u_LineColor'),
}) {
  /**
   * There is a single normal pass and no x-ray, so the x-ray uniforms are left out although their
   * properties are inherited.
   */
  static override readonly definition: MaterialDefinition = {
    shaderName: 'MatCapPBR_UIEffectChange',
    types: ['MatCapPBR_UIEffectChange'],
    attributes,
    supplied: ['u_Bones', 'u_MvpMatrix', 'u_WorldMat', 'u_View'],
    uniforms: {
      ...surface,
      u_SecondTex: null,
      u_MetalRough2: null,
      u_LineColor: [0.4, 0.9, 1, 1],
      u_EffectAnim: 0,
      u_LineRange: 0.12,
    },
    passes: [{}],
  };
}

/** Two-sided material for cloth and leaves. */
export class Material_TwoCap extends withProperties(CustomMaterial, {
  _MatCapDiffTex: texture('u_MatCapDiffTex', 'MATCAPDIFFTEX'),
  _MatCapSpecTex: texture('u_MatCapSpecTex', 'MATCAPSPECTEX'),
  _MainTex: texture('u_MainTex', 'MAINTEX'),
  _MainTex_ST: vector('u_MainTex_ST'),
  _BumpTex: texture('u_BumpTex', 'BUMPTEX'),
  _MainTexFix: float('u_MainTexFix'),
  _BumpScale: float('u_BumpScale'),
  _SpecPower: float('u_SpecPower'),
  _Color: vector('u_Color'),
  _Cutoff: float('u_Cutoff'),
}) {
  /**
   * Culling is off so that thin surfaces show from behind as well.
   */
  static override readonly definition: MaterialDefinition = {
    shaderName: 'MatCap_TwoCap',
    types: ['MatCap_TwoCap'],
    attributes,
    supplied: ['u_Bones', 'u_MvpMatrix', 'u_WorldMat', 'u_View', 'u_CameraPos'],
    uniforms: {
      u_MatCapDiffTex: null,
      u_MatCapSpecTex: null,
      u_MainTex: null,
      u_MainTex_ST: untiled,
      u_BumpTex: null,
      u_MainTexFix: 1,
      u_BumpScale: 1,
      u_SpecPower: 0.35,
      u_Color: white,
      u_Cutoff: 0,
    },
    passes: [{ cull: 'none' }],
  };

  /** Takes two sources like the other matcap materials, but uses only the second. */
  static override init(_first: string, second: string): void {
    // The call names the class explicitly, so the shader is set up for Material_TwoCap whatever
    // `this` is.
    CustomMaterial.init.call(Material_TwoCap, second);
    // Makes the class reachable as a global under its type name, once init has succeeded.
    Object.assign(globalThis, { MatCap_TwoCap: Material_TwoCap });
  }
}
