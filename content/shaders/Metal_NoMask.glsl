#include "UnityCG.glsl"
uniform vec4 u_MainTex_ST;
varying vec2 v_Uv;
varying vec2 v_RawUv;
varying vec2 v_LightUv;
varying vec3 v_Normal;
varying vec3 v_World;
void main() {
  v_Uv = tiled(a_Texcoord0, u_MainTex_ST);
  v_RawUv = a_Texcoord0;
  v_LightUv = tiled(a_Texcoord1, u_LightmapScaleOffset);
  v_Normal = mat3(u_WorldMat) * a_Normal;
  v_World = (u_WorldMat * a_Position).xyz;
  gl_Position = u_MvpMatrix * a_Position;
}
&
#include "UnityCG.glsl"
uniform vec4 u_Color;
uniform float u_Cutoff;
uniform vec4 u_BumpTex_ST;
uniform vec4 u_HLightDir;
uniform vec4 u_HLightColor;
uniform float u_Gloss;
uniform sampler2D u_MainTex;
uniform sampler2D u_BumpTex;
varying vec2 v_Uv;
varying vec2 v_RawUv;
varying vec2 v_LightUv;
varying vec3 v_Normal;
varying vec3 v_World;
void main() {
  vec4 base = u_Color;
#ifdef MAINTEX
  base *= texture2D(u_MainTex, v_Uv);
#endif
#ifdef USE_CUTOFF
  if (base.a < u_Cutoff) discard;
#endif
  vec3 normal = normalize(v_Normal);
#ifdef BUMPTEX
  normal = bumped(normal, v_World, v_RawUv, u_BumpTex, tiled(v_RawUv, u_BumpTex_ST), 1.0);
#endif
  vec3 toEye = u_CameraPos - v_World;
  float shine = pow(max(dot(normal, normalize(normalize(u_HLightDir.xyz) + normalize(toEye))), 0.0), max(u_Gloss, 1.0));
  vec3 color = base.rgb * sceneLight(normal, v_LightUv) + u_HLightColor.rgb * shine;
  gl_FragColor = vec4(mix(color, u_FogColor, fogShare(length(toEye))), 1.0);
}
