/*
 * Turns the settings of a sprite sheet material into uniforms, one define and a pair of blend
 * factors. The factors can be written in two ways, as table numbers through _SrcBlend and
 * _DstBlend or as raw values through blendSrc and blendDst. Both ways end in s_BlendSrc and
 * s_BlendDst, so the last write counts. The single pass has its blend set to 'material' and takes
 * its factors from there.
 */
import { components, flag, float, type MaterialDefinition, type Property, texture, vector, withProperties } from '#d3';
import { CustomMaterial } from './CustomMaterial';

/** OpenGL ES blend factors, indexed by the number that material files use. */
const factors = [0, 1, 774, 768, 775, 770, 769, 772, 773, 776, 771] as const;

/** A blend factor that the pass reads whenever it draws. */
const factor = (name: string): Property<number> => float(name);

/**
 * A number outside the table stores `other`: 5 becomes 770, but 11 becomes 1 for the source and 0
 * for the destination. The `??` keeps entry 0, which is itself 0 and would be lost with `||`.
 */
const factorByNumber = (name: string, other: number): Property<number> =>
  float(name, { store: (number) => factors[number] ?? other });

/** Plays a sprite sheet, row by row from the top. */
export class Material_ImageSequenceAnimation extends withProperties(CustomMaterial, {
  _Color: vector('u_Color'),
  ...components('_Color', 'RGBA', 'u_Color'),
  _MainTex: texture('u_MainTex'),
  _MainTex_ST: vector('u_MainTex_ST'),
  ...components('_MainTex_ST', 'XYZW', 'u_MainTex_ST', [1, 1, 0, 0]),
  _StopAt: float('u_StopAt'),
  _Speed: float('u_Speed'),
  _HorizontalAmount: float('u_HorizontalAmount'),
  _VerticalAmount: float('u_VerticalAmount'),
  _Stop: flag('_STOP'),
  _SrcBlend: factorByNumber('s_BlendSrc', 1),
  _DstBlend: factorByNumber('s_BlendDst', 0),
  blendSrc: factor('s_BlendSrc'),
  blendDst: factor('s_BlendDst'),
}) {
  static override readonly definition: MaterialDefinition = {
    shaderName: 'ImageSequenceAnimation',
    types: ['ImageSequenceAnimation'],
    attributes: ['a_Position', 'a_Texcoord0'],
    supplied: ['u_MvpMatrix', 'u_FogStart', 'u_FogRange', 'u_FogColor', 'u_Time'],
    uniforms: {
      u_Color: [1, 1, 1, 1],
      u_MainTex: null,
      u_MainTex_ST: [1, 1, 0, 0],
      u_StopAt: 0,
      u_Speed: 12,
      u_HorizontalAmount: 1,
      u_VerticalAmount: 1,
    },
    passes: [{ blend: 'material', cull: 'none', depthWrite: false }],
  };
}
