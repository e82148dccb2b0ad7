/*
 * Defines an unlit and a lit material, with their shader sources inline. The classes tie the
 * property names used in files to uniforms and defines, and the calls to `defineMaterial` register
 * shader and class when the module loads. That must happen before a material is constructed,
 * because the constructor looks its shader up by name and throws if there is none.
 */
import { Vector4 } from '../math';
import { defineMaterial, PropertyMaterial } from './PropertyMaterial';
import { flag, float, texture, vector, withProperties } from './properties';

// These two materials need no source files, so they are always available.

const albedo = {
  _Color: vector('u_Color'),
  _MainTex: texture('u_MainTex'),
  _MainTex_ST: vector('u_MainTex_ST'),
};

/**
 * These defaults change nothing: the missing texture is drawn as white, and texture coordinates
 * are scaled by 1 and shifted by 0.
 */
const albedoDefaults = { u_Color: [1, 1, 1, 1], u_MainTex: null, u_MainTex_ST: [1, 1, 0, 0] } as const;

/**
 * Blends four bone matrices by weight. The sum is not normalized, so the weights must add up to 1.
 * Without skinning it is the identity, which lets both vertex shaders call it unconditionally.
 */
const skin = /* glsl */ `
#ifdef USE_SKINNING
mat4 skinned() {
  return a_BoneWeights.x * u_Bones(a_BoneIndices.x) + a_BoneWeights.y * u_Bones(a_BoneIndices.y)
    + a_BoneWeights.z * u_Bones(a_BoneIndices.z) + a_BoneWeights.w * u_Bones(a_BoneIndices.w);
}
#else
mat4 skinned() { return mat4(1.0); }
#endif`;

/** Draws its colour and texture without lighting. */
export class UnlitMaterial extends withProperties(PropertyMaterial, albedo) {
  static override readonly definition = {
    shaderName: 'Unlit',
    types: ['Unlit'],
    attributes: ['a_Position', 'a_Texcoord0', 'a_Color', 'a_BoneWeights', 'a_BoneIndices'],
    supplied: ['u_MvpMatrix', 'u_Bones'],
    uniforms: albedoDefaults,
    passes: [{}],
  } as const;
}

/** Lit by the scene's ambient and directional light, or by its light map. */
export class LitMaterial extends withProperties(PropertyMaterial, {
  ...albedo,
  _Shininess: float('u_Shininess'),
  _Use_Cutoff: flag('USE_CUTOFF'),
  _Cutoff: float('u_Cutoff'),
}) {
  /**
   * The single pass uses the default opaque state. The cutoff of 0.5 has an effect only once
   * `USE_CUTOFF` is on.
   */
  static override readonly definition = {
    shaderName: 'Lit',
    types: ['Lit'],
    attributes: ['a_Position', 'a_Normal', 'a_Texcoord0', 'a_Texcoord1', 'a_Color', 'a_BoneWeights', 'a_BoneIndices'],
    supplied: [
      'u_MvpMatrix',
      'u_WorldMat',
      'u_CameraPos',
      'u_Bones',
      'u_LightMap',
      'u_LightmapScaleOffset',
      'u_AmbientColor',
      'u_DirectionLight',
      'u_FogStart',
      'u_FogRange',
      'u_FogColor',
    ],
    uniforms: { ...albedoDefaults, u_Shininess: 0, u_Cutoff: 0.5 },
    passes: [{}],
  } as const;
}

// The source is split at "&", so neither half may contain that character, not even in "&&". The
// output alpha is fixed at 1, whatever the colour or texture holds.
defineMaterial(UnlitMaterial, [
  /* glsl */ `
uniform vec4 u_MainTex_ST;
varying vec2 v_Uv;
varying vec4 v_Color;
${skin}
void main() {
  v_Uv = a_Texcoord0 * u_MainTex_ST.xy + u_MainTex_ST.zw;
  v_Color = a_Color;
  gl_Position = u_MvpMatrix * (skinned() * a_Position);
}
&
uniform vec4 u_Color;
uniform sampler2D u_MainTex;
varying vec2 v_Uv;
varying vec4 v_Color;
void main() {
  gl_FragColor = vec4((texture2D(u_MainTex, v_Uv) * u_Color * v_Color).rgb, 1.0);
}`,
]);

// A light map replaces the ambient and diffuse light, but the highlight is still added on top.
// Ambient light ranges from 0.7 for normals facing down to 1.0 for those facing up. Fog grows
// linearly: with start 10 and range 20, a point at distance 20 is half fogged.
defineMaterial(LitMaterial, [
  /* glsl */ `
uniform vec4 u_MainTex_ST;
varying vec2 v_Uv;
varying vec2 v_LightUv;
varying vec4 v_Color;
varying vec3 v_Normal;
varying vec3 v_World;
${skin}
void main() {
  mat4 bones = skinned();
  vec4 place = bones * a_Position;
  v_Uv = a_Texcoord0 * u_MainTex_ST.xy + u_MainTex_ST.zw;
#ifdef USE_SKINNING
  v_LightUv = vec2(0.0);
#else
  v_LightUv = a_Texcoord1 * u_LightmapScaleOffset.xy + u_LightmapScaleOffset.zw;
#endif
  v_Color = a_Color;
  v_Normal = mat3(u_WorldMat) * mat3(bones) * a_Normal;
  v_World = (u_WorldMat * place).xyz;
  gl_Position = u_MvpMatrix * place;
}
&
uniform vec4 u_Color;
uniform sampler2D u_MainTex;
uniform float u_Shininess;
uniform float u_Cutoff;
varying vec2 v_Uv;
varying vec2 v_LightUv;
varying vec4 v_Color;
varying vec3 v_Normal;
varying vec3 v_World;
void main() {
  vec4 base = texture2D(u_MainTex, v_Uv) * u_Color * v_Color;
#ifdef USE_CUTOFF
  if (base.a < u_Cutoff) discard;
#endif
  vec3 normal = normalize(v_Normal);
  vec3 toLight = -u_DirectionLight.Direction;
  vec3 toEye = normalize(u_CameraPos - v_World);
  vec3 light = u_AmbientColor * (0.85 + 0.15 * normal.y) + u_DirectionLight.Color * max(dot(normal, toLight), 0.0);
  if (u_LightmapScaleOffset.x > 0.0) light = texture2D(u_LightMap, v_LightUv).rgb;
  vec3 color = base.rgb * light;
  float shine = pow(max(dot(normal, normalize(toLight + toEye)), 0.0), 24.0) * u_Shininess;
  color += u_DirectionLight.Color * shine;
  float fog = clamp((distance(u_CameraPos, v_World) - u_FogStart) / u_FogRange, 0.0, 1.0);
  gl_FragColor = vec4(mix(color, u_FogColor, fog), 1.0);
}`,
]);

/**
 * Each call makes a separate material, so recolouring one does not affect others. Without
 * arguments it is plain white.
 */
export function unlit(red = 1, green = 1, blue = 1): UnlitMaterial {
  const material = new UnlitMaterial();
  material._Color = new Vector4(red, green, blue, 1);
  return material;
}
