/*
 * Describes a see-through material whose typed properties each map to a shader uniform. The start
 * values of those uniforms stand in `definition`, so a renamed uniform has to change in both
 * places. The `init` inherited from `CustomMaterial` registers the class once its shader sources
 * are loaded.
 */
import { float, type MaterialDefinition, texture, vector, withProperties } from '#d3';
import { CustomMaterial } from './CustomMaterial';

/** Material for shields and ghosts, brighter where the surface turns away from the camera. */
export class Material_AlphaBlend_Fresnel extends withProperties(CustomMaterial, {
  _Color: vector('u_Color'),
  _MainTex: texture('u_MainTex'),
  _MainTex_ST: vector('u_MainTex_ST', { on: ['MAINTEX'] }),
  _BumpTex: texture('u_BumpTex', 'BUMPTEX'),
  _BumpTex_ST: vector('u_BumpTex_ST'),
  _FlowDir: vector('u_FlowDir'),
  _Fresnel: float('u_Fresnel'),
  _FresnelColor: vector('u_FresnelColor'),
  _FresnelPower: float('u_FresnelPower'),
}) {
  /**
   * There is one pass, so `init` expects one source path. Without depth writing, the surface
   * doesn't hide what is drawn behind it later.
   */
  static override readonly definition: MaterialDefinition = {
    shaderName: 'AlphaBlend_Fresnel',
    types: ['AlphaBlend_Fresnel'],
    attributes: ['a_Position', 'a_Texcoord0', 'a_Normal', 'a_Tangent'],
    supplied: ['u_MvpMatrix', 'u_WorldMat', 'u_CameraPos', 'u_Time'],
    uniforms: {
      u_Color: [1, 1, 1, 0.2],
      u_MainTex: null,
      u_MainTex_ST: [1, 1, 0, 0],
      u_BumpTex: null,
      u_BumpTex_ST: [1, 1, 0, 0],
      u_FlowDir: [0, 0, 0, 0],
      u_Fresnel: 1,
      u_FresnelColor: [0.5, 0.8, 1, 1],
      u_FresnelPower: 2.5,
    },
    passes: [{ blend: 'alpha', depthWrite: false }],
  };
}
