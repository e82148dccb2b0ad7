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
uniform float u_DisolveRange;
uniform float u_RampPower;
uniform sampler2D u_MainTex;
uniform sampler2D u_BumpTex;
uniform sampler2D u_MaskTex;
uniform sampler2D u_DisappearTex;
uniform sampler2D u_RampTex;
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
  vec3 glow = vec3(0.0);
#ifdef DISAPPEARTEX
  // Burns away where the texture is darkest first, with a hot edge.
  float left = texture2D(u_DisappearTex, v_RawUv).r - u_DisolveRange * 1.05;
  if (left < 0.0) discard;
  glow = vec3(1.0, 0.45, 0.1) * smoothstep(0.08, 0.0, left) * step(0.001, u_DisolveRange) * 1.4;
#endif

  vec3 normal = normalize(v_Normal);
#ifdef BUMPTEX
#ifdef TRANSPARENT
  normal = bumped(normal, v_World, v_RawUv, u_BumpTex, v_Uv, 1.0);
#else
  normal = bumped(normal, v_World, v_RawUv, u_BumpTex, tiled(v_RawUv, u_BumpTex_ST), 1.0);
#endif
#endif
  float metal = 1.0;
#ifdef MASKTEX
  metal = texture2D(u_MaskTex, v_Uv).r;
#endif
  vec3 toEye = u_CameraPos - v_World;
  vec3 toHighlight = normalize(normalize(u_HLightDir.xyz) + normalize(toEye));
  float shine = pow(max(dot(normal, toHighlight), 0.0), max(u_Gloss, 1.0));
  vec3 color = base.rgb * sceneLight(normal, v_LightUv) + u_HLightColor.rgb * shine * metal;
  // The colours that a polished edge takes on as it turns.
  if (u_RampPower > 0.0) {
    float facing = clamp(dot(normal, normalize(toEye)), 0.02, 0.98);
    color += texture2D(u_RampTex, vec2(facing, 0.5)).rgb * u_RampPower * metal * (1.0 - facing);
  }
  color = mix(color + glow, u_FogColor, fogShare(length(toEye)));
#ifdef TRANSPARENT
  gl_FragColor = vec4(color, base.a);
#else
  gl_FragColor = vec4(color, 1.0);
#endif
}
