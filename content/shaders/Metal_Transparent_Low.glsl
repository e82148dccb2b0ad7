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
uniform sampler2D u_MainTex;
uniform sampler2D u_DisappearTex;
varying vec2 v_Uv;
varying vec2 v_RawUv;
varying vec2 v_LightUv;
varying vec3 v_Normal;
varying vec3 v_World;
// For wide panes and far things: no bumps, no highlight.
void main() {
  vec4 base = u_Color;
#ifdef MAINTEX
  base *= texture2D(u_MainTex, v_Uv);
#endif
#ifdef USE_CUTOFF
  if (base.a < u_Cutoff) discard;
#endif
#ifdef DISAPPEARTEX
  base.a *= texture2D(u_DisappearTex, v_RawUv).r;
#endif
  vec3 color = base.rgb * sceneLight(normalize(v_Normal), v_LightUv);
  gl_FragColor = vec4(mix(color, u_FogColor, fogShare(distance(u_CameraPos, v_World))), base.a);
}
