#include "UnityCG.glsl"
uniform vec4 u_MainTex_ST;
uniform vec4 u_BumpTex_ST;
uniform vec4 u_FlowDir;
varying vec4 v_Uv;
varying vec3 v_Normal;
varying vec3 v_World;
void main() {
  v_Uv.xy = tiled(a_Texcoord0, u_MainTex_ST) + u_FlowDir.xy * u_Time;
  v_Uv.zw = tiled(a_Texcoord0, u_BumpTex_ST) + u_FlowDir.zw * u_Time;
  v_Normal = mat3(u_WorldMat) * a_Normal;
  v_World = (u_WorldMat * a_Position).xyz;
  gl_Position = u_MvpMatrix * a_Position;
}
&
#include "UnityCG.glsl"
uniform vec4 u_Color;
uniform float u_Fresnel;
uniform vec4 u_FresnelColor;
uniform float u_FresnelPower;
uniform sampler2D u_MainTex;
uniform sampler2D u_BumpTex;
varying vec4 v_Uv;
varying vec3 v_Normal;
varying vec3 v_World;
void main() {
  vec4 base = u_Color;
#ifdef MAINTEX
  base *= texture2D(u_MainTex, v_Uv.xy);
#endif
  vec3 normal = normalize(v_Normal);
#ifdef BUMPTEX
  normal = bumped(normal, v_World, v_Uv.zw, u_BumpTex, v_Uv.zw, 1.0);
#endif
  float facing = clamp(dot(normal, normalize(u_CameraPos - v_World)), 0.0, 1.0);
  float rim = clamp(pow(1.0 - facing, max(u_FresnelPower, 0.1)) * u_Fresnel, 0.0, 1.0);
  gl_FragColor = vec4(mix(base.rgb, u_FresnelColor.rgb, rim), clamp(base.a + rim * u_FresnelColor.a, 0.0, 1.0));
}
