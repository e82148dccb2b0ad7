/*
 * Defines a family of effect materials that share their attributes, default uniforms and pass
 * states. Material_AdditiveEffect holds the common properties and the stage clipping, and the
 * others inherit from it, directly or through Material_AlphaBlendEffect. Inheritance carries the
 * properties, while each class has its own definition that decides the blending and the uniforms.
 * A parent's name therefore says nothing about how its subclass blends.
 */
import { components, flag, type MaterialDefinition, type PassState, texture, vector, withProperties } from '#d3';
import { type Rect, stage } from '#engine';
import { CustomMaterial } from './CustomMaterial';

// Materials for flames, rings and trails, with additive or alpha blending.

const attributes = ['a_Position', 'a_Texcoord0', 'a_Color'] as const;
const fog = ['u_FogStart', 'u_FogRange', 'u_FogColor'] as const;

const picture = { u_Color: [1, 1, 1, 1], u_MainTex: null, u_MainTex_ST: [1, 1, 0, 0] } as const;
/**
 * Both mask materials start from these values, with the mask untiled and its flow at zero.
 */
const masked = { ...picture, u_MaskTex: null, u_MaskTex_ST: [1, 1, 0, 0], u_TimeFlow: [0, 0, 0, 0] } as const;

const additive: PassState = { blend: 'additive', cull: 'none', depthWrite: false };
const alphaBlended: PassState = { blend: 'alpha', cull: 'none', depthWrite: false };

export class Material_AdditiveEffect extends withProperties(CustomMaterial, {
  _Color: vector('u_Color'),
  ...components('_Color', 'RGBA', 'u_Color'),
  _MainTex: texture('u_MainTex'),
  _MainTex_ST: vector('u_MainTex_ST'),
  ...components('_MainTex_ST', 'XYZW', 'u_MainTex_ST'),
  _Use_VertexColor: flag('_VERTEXCOLOR'),
  _FlowDir: vector('u_FlowDir'),
  _Use_FOG: flag('_USE_FOG'),
}) {
  static override readonly definition: MaterialDefinition = {
    shaderName: 'AdditiveEffect',
    types: ['AdditiveEffect'],
    attributes,
    supplied: ['u_MvpMatrix', ...fog, 'u_Time'],
    uniforms: { ...picture, u_FlowDir: [0, 0, 0, 0], u_UIMask: [0, 0, 1, 1] },
    passes: [additive],
  };

  /** Clips the effect to an area of the stage. Null removes the clipping. */
  uiMask(area: Rect | null): void {
    // Null only turns the define off. The last rectangle stays in the uniform, unused until the
    // next area is set.
    this.switch('_UIMASK', !!area);
    if (!area) return;
    const { x, y, width, height } = area;
    const mask = this.cached('u_UIMask', [0, 0, 0, 0]);
    // The mask holds two opposite corners as fractions of the stage, not a position and a size. An
    // area at 10% with a size of 50% gives 0.1 and 0.6 on that axis.
    mask.set(x / stage.width, y / stage.height, (x + width) / stage.width, (y + height) / stage.height);
    this.set('u_UIMask', mask);
  }
}

/**
 * Writing _FlowDir here also switches on _USETIME, which the same write on the parent does not do.
 */
export class Material_AlphaBlendEffect extends withProperties(Material_AdditiveEffect, {
  _FlowDir: vector('u_FlowDir', { on: ['_USETIME'] }),
}) {
  static override readonly definition: MaterialDefinition = {
    ...Material_AdditiveEffect.definition,
    shaderName: 'AlphaBlendEffect',
    types: ['AlphaBlendEffect'],
    uniforms: { ...picture, u_FlowDir: [0, 0, 0, 0] },
    passes: [alphaBlended],
  };
}

/**
 * The vector does not switch on the flow by itself, so _Use_TimeFlow has to be set as well.
 */
const timeFlow = { _Use_TimeFlow: flag('_USETIMEFLOW'), _TimeFlow: vector('u_TimeFlow') };

/**
 * The tiling components have no start values here, so the unwritten ones are 0: _MaskTex_STX = 2
 * alone stores [2, 0, 0, 0].
 */
export class Material_AlphaBlend_Mask extends withProperties(Material_AdditiveEffect, {
  _MaskTex: texture('u_MaskTex', 'MASKTEX'),
  _MaskTex_ST: vector('u_MaskTex_ST'),
  ...components('_MaskTex_ST', 'XYZW', 'u_MaskTex_ST'),
  ...timeFlow,
}) {
  static override readonly definition: MaterialDefinition = {
    shaderName: 'AlphaBlend_Mask',
    types: ['AlphaBlend_Mask'],
    attributes,
    supplied: ['u_MvpMatrix', ...fog],
    uniforms: masked,
    passes: [alphaBlended],
  };
}

/**
 * Start values are given for the tiling, so _MaskTex_STX = 2 alone stores [2, 1, 0, 0]. The define
 * is _MASKTEX, with an underscore that the other mask material lacks.
 */
export class Material_Additive_Mask extends withProperties(Material_AlphaBlendEffect, {
  _MaskTex: texture('u_MaskTex', '_MASKTEX'),
  _MaskTex_ST: vector('u_MaskTex_ST'),
  ...components('_MaskTex_ST', 'XYZW', 'u_MaskTex_ST', [1, 1, 0, 0]),
  ...timeFlow,
}) {
  static override readonly definition: MaterialDefinition = {
    shaderName: 'Additive_Mask',
    types: ['Additive_Mask'],
    attributes,
    supplied: ['u_MvpMatrix', ...fog, 'u_Time'],
    uniforms: masked,
    passes: [additive],
  };
}

/** Shows over everything drawn before it. */
export class Material_Alpha_Blended_TestOff extends withProperties(Material_AdditiveEffect, {
  _TintColor: vector('u_Color'),
}) {
  /**
   * The depth setting goes into a copy, because other materials share alphaBlended. _TintColor and
   * the inherited _Color both write u_Color, so the later write wins.
   */
  static override readonly definition: MaterialDefinition = {
    shaderName: 'Alpha Blended_TestOff',
    types: ['Alpha Blended_TestOff'],
    attributes,
    supplied: ['u_MvpMatrix'],
    uniforms: picture,
    passes: [{ ...alphaBlended, depthTest: 'off' }],
  };
}
