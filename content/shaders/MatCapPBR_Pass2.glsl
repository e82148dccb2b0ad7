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
uniform float u_RefPower;
uniform vec4 u_EmisColor;
uniform float u_EmisPower;
uniform float u_HitFlash;
uniform sampler2D u_MainTex;
uniform sampler2D u_BumpTex;
uniform sampler2D u_MetalRough;
uniform sampler2D u_MatCapDiffTex;
uniform sampler2D u_MatCapSpecTex;
uniform sampler2D u_MatCapRefTex;
varying vec2 v_Uv;
varying vec3 v_Normal;
varying vec3 v_Place;
void main() {
  vec4 base = u_Color;
#ifdef MAINTEX
  base *= texture2D(u_MainTex, v_Uv);
#endif
  if (base.a < u_Cutoff) discard;
  base.rgb *= u_MainTexFix;

  vec3 normal = normalize(v_Normal);
#ifdef BUMPTEX
  normal = bumped(normal, v_Place, v_Uv, u_BumpTex, v_Uv, u_BumpScale);
#endif
  // Red: how much of a metal it is; green: how rough; blue: how much of it glows.
  vec3 surface = vec3(0.0, 0.5, 1.0);
#ifdef METALROUGH
  surface = texture2D(u_MetalRough, v_Uv).rgb;
#endif

#ifdef MATCAPDIFFTEX
  vec3 color = base.rgb * texture2D(u_MatCapDiffTex, capUv(normal)).rgb * 1.5;
#else
  vec3 color = base.rgb * dayCap(normal);
#endif
#ifdef MATCAPSPECTEX
  vec3 shine = texture2D(u_MatCapSpecTex, capUv(normal)).rgb;
#else
  vec3 shine = vec3(dayShine(normal));
#endif
  color += shine * u_SpecPower * (1.0 - surface.g) * mix(vec3(1.0), base.rgb * 2.0, surface.r);
#ifdef MATCAPREFTEX
  color = mix(color, base.rgb * texture2D(u_MatCapRefTex, capUv(normal)).rgb * 2.0, surface.r * clamp(u_RefPower, 0.0, 1.0));
#endif
  color += base.rgb * u_EmisColor.rgb * u_EmisPower * surface.b;

  // Struck: the whole figure lights up, its outline most.
  float flash = clamp(u_HitFlash * 0.2, 0.0, 1.0);
  float rim = 1.0 - clamp(normal.z, 0.0, 1.0);
  color = mix(color, vec3(1.0, 0.94, 0.86) * (0.78 + 0.5 * rim), flash * (0.5 + 0.5 * rim));
#ifdef TRANSPARENT
  gl_FragColor = vec4(color, base.a);
#else
  gl_FragColor = vec4(color, 1.0);
#endif
}
