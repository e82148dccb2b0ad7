/*
 * Maps the settings of a two-texture smoke material to uniforms. The four scroll speeds change
 * sign on the way, so _ScrollX = 0.5 is stored as -0.5, while tilings, sine settings, colour and
 * multiplier are passed on without a conversion here. The definition then lists the same uniforms
 * with their defaults and one alpha-blended pass.
 */
import { float, type MaterialDefinition, texture, vector, withProperties } from '#d3';
import { CustomMaterial } from './CustomMaterial';

/** Files give the direction in which the texture moves, so the UV offset is negated. */
const scroll = (uniform: string) => float(uniform, { store: (speed) => -speed });

/** Two textures that drift and sway over each other. */
export class Material_UVSmokeEffect extends withProperties(CustomMaterial, {
  _MainTex: texture('u_MainTex'),
  _MainTex_ST: vector('u_MainTex_ST'),
  _DetailTex: texture('u_DetailTex'),
  _DetailTex_ST: vector('u_DetailTex_ST'),
  _Color: vector('u_Color'),
  _ScrollX: scroll('u_ScrollX'),
  _ScrollY: scroll('u_ScrollY'),
  _Scroll2X: scroll('u_Scroll2X'),
  _Scroll2Y: scroll('u_Scroll2Y'),
  _SineAmplX: float('u_SineAmplX'),
  _SineAmplY: float('u_SineAmplY'),
  _SineAmplX2: float('u_SineAmplX2'),
  _SineAmplY2: float('u_SineAmplY2'),
  _SineFreqX: float('u_SineFreqX'),
  _SineFreqY: float('u_SineFreqY'),
  _SineFreqX2: float('u_SineFreqX2'),
  _SineFreqY2: float('u_SineFreqY2'),
  _MMultiplier: float('u_MMultiplier'),
}) {
  /**
   * Defaults are listed by uniform and not by property, so a scroll speed other than 0 belongs
   * here with its sign already reversed. The pass draws both sides and writes no depth, so the
   * smoke does not hide what is drawn behind it later.
   */
  static override readonly definition: MaterialDefinition = {
    shaderName: 'UVSmokeEffect',
    types: ['UVSmokeEffect'],
    attributes: ['a_Position', 'a_Texcoord0', 'a_Color'],
    supplied: ['u_MvpMatrix', 'u_Time'],
    uniforms: {
      u_MainTex: null,
      u_MainTex_ST: [1, 1, 0, 0],
      u_DetailTex: null,
      u_DetailTex_ST: [1, 1, 0, 0],
      u_Color: [1, 1, 1, 1],
      u_ScrollX: 0,
      u_ScrollY: 0,
      u_Scroll2X: 0,
      u_Scroll2Y: 0,
      u_SineAmplX: 0,
      u_SineAmplY: 0,
      u_SineAmplX2: 0,
      u_SineAmplY2: 0,
      u_SineFreqX: 0,
      u_SineFreqY: 0,
      u_SineFreqX2: 0,
      u_SineFreqY2: 0,
      u_MMultiplier: 1,
    },
    passes: [{ blend: 'alpha', cull: 'none', depthWrite: false }],
  };
}
