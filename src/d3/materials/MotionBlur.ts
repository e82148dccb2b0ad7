import { float, type MaterialDefinition, texture, withProperties } from '#d3';
import { CustomMaterial } from './CustomMaterial';

/** Applies a radial blur to a texture of the scene. It is used on a plane that covers the camera's view. */
export class Material_MotionBlur extends withProperties(CustomMaterial, {
  _MainTex: texture('u_MainTex'),
  _Level: float('u_Level'),
  _CenterX: float('u_CenterX'),
  _CenterY: float('u_CenterY'),
  _BufferRadius: float('u_BlurRadius'),
}) {
  static override readonly definition: MaterialDefinition = {
    shaderName: 'MotionBlur',
    types: ['MotionBlur'],
    attributes: ['a_Texcoord0', 'a_Position'],
    supplied: ['u_MvpMatrix', 'u_WorldMat'],
    uniforms: { u_MainTex: null, u_Level: 10, u_CenterX: 0.5, u_CenterY: 0.5, u_BlurRadius: 0.5 },
    passes: [{}],
  };
}
