#include "UnityCG.glsl"
varying vec2 v_Uv;
varying vec2 v_LightUv;
varying vec3 v_Normal;
varying vec3 v_World;
void main() {
  v_Uv = a_Texcoord0;
  v_LightUv = tiled(a_Texcoord1, u_LightmapScaleOffset);
  v_Normal = mat3(u_WorldMat) * a_Normal;
  v_World = (u_WorldMat * a_Position).xyz;
  gl_Position = u_MvpMatrix * a_Position;
}
&
#include "UnityCG.glsl"
uniform vec4 u_Color;
uniform vec4 u_Splat0_ST;
uniform vec4 u_Splat1_ST;
uniform vec4 u_Splat2_ST;
uniform vec4 u_HLightDir;
uniform vec4 u_HLightColor;
uniform float u_HLightPower;
uniform sampler2D u_Splat0;
uniform sampler2D u_Splat1;
uniform sampler2D u_Splat2;
uniform sampler2D u_SpecTex;
uniform sampler2D u_Mask;
varying vec2 v_Uv;
varying vec2 v_LightUv;
varying vec3 v_Normal;
varying vec3 v_World;
void main() {
  vec3 share = vec3(1.0, 0.0, 0.0);
#ifdef MASK
  share = texture2D(u_Mask, v_Uv).rgb;
  share /= max(share.r + share.g + share.b, 0.001);
#endif
  vec3 ground = vec3(0.0);
#ifdef SPLAT0
  ground += texture2D(u_Splat0, tiled(v_Uv, u_Splat0_ST)).rgb * share.r;
#else
  ground += vec3(share.r);
#endif
#ifdef SPLAT1
  ground += texture2D(u_Splat1, tiled(v_Uv, u_Splat1_ST)).rgb * share.g;
#endif
#ifdef SPLAT2
  ground += texture2D(u_Splat2, tiled(v_Uv, u_Splat2_ST)).rgb * share.b;
#endif
  vec3 normal = normalize(v_Normal);
  vec3 toEye = u_CameraPos - v_World;
  float shine = pow(max(dot(normal, normalize(normalize(u_HLightDir.xyz) + normalize(toEye))), 0.0), max(u_HLightPower, 1.0));
#ifdef SPECTEX
  shine *= brightness(texture2D(u_SpecTex, tiled(v_Uv, u_Splat0_ST)).rgb);
#endif
  vec3 color = ground * u_Color.rgb * sceneLight(normal, v_LightUv) + u_HLightColor.rgb * shine;
  gl_FragColor = vec4(mix(color, u_FogColor, fogShare(length(toEye))), 1.0);
}
