#include "UnityCG.glsl"
uniform vec4 u_MainTex_ST;
varying vec2 v_Uv;
varying vec3 v_Normal;
varying vec3 v_Place;
void main() {
  mat4 bones = skinMatrix();
  vec4 place = bones * a_Position;
  v_Uv = tiled(a_Texcoord, u_MainTex_ST);
  v_Normal = mat3(u_View) * mat3(u_WorldMat) * mat3(bones) * a_Normal;
  v_Place = (u_View * u_WorldMat * place).xyz;
  gl_Position = u_MvpMatrix * place;
}
&
#include "UnityCG.glsl"
uniform vec4 u_Color;
uniform float u_Cutoff;
uniform float u_MainTexFix;
uniform float u_BumpScale;
uniform float u_SpecPower;
uniform sampler2D u_MainTex;
uniform sampler2D u_BumpTex;
uniform sampler2D u_MatCapDiffTex;
uniform sampler2D u_MatCapSpecTex;
varying vec2 v_Uv;
varying vec3 v_Normal;
varying vec3 v_Place;
void main() {
  vec4 base = u_Color;
#ifdef MAINTEX
  base *= texture2D(u_MainTex, v_Uv);
#endif
  if (base.a < u_Cutoff) discard;
  vec3 normal = normalize(gl_FrontFacing ? v_Normal : -v_Normal);
#ifdef BUMPTEX
  normal = bumped(normal, v_Place, v_Uv, u_BumpTex, v_Uv, u_BumpScale);
#endif
  base.rgb *= u_MainTexFix;
#ifdef MATCAPDIFFTEX
  vec3 color = base.rgb * texture2D(u_MatCapDiffTex, capUv(normal)).rgb * 1.5;
#else
  vec3 color = base.rgb * dayCap(normal);
#endif
#ifdef MATCAPSPECTEX
  color += texture2D(u_MatCapSpecTex, capUv(normal)).rgb * u_SpecPower;
#else
  color += dayShine(normal) * u_SpecPower * 0.5;
#endif
  gl_FragColor = vec4(color, 1.0);
}
