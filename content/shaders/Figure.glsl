// Shared code of character shaders. Characters look the same in every scene: they use matcaps or built-in daylight.
#include "UnityCG.glsl"
varying vec2 v_Uv;
// The normal in view space.
varying vec3 v_Normal;
varying vec3 v_Place;

#ifdef VERTEX

uniform vec4 u_MainTex_ST;

// Returns the skinned vertex position in model space.
vec4 placeFigure() {
  mat4 bones = skinMatrix();
  vec4 place = bones * a_Position;
  v_Uv = tiled(a_Texcoord, u_MainTex_ST);
  v_Normal = mat3(u_View) * mat3(u_WorldMat) * mat3(bones) * a_Normal;
  v_Place = (u_View * u_WorldMat * place).xyz;
  gl_Position = u_MvpMatrix * place;
  return place;
}

#else

uniform vec4 u_Color;
uniform float u_Cutoff;
uniform float u_MainTexFix;
uniform float u_BumpScale;
uniform float u_SpecPower;
uniform float u_RefPower;
uniform vec4 u_EmisColor;
uniform float u_EmisPower;
uniform sampler2D u_MainTex;
uniform sampler2D u_BumpTex;
uniform sampler2D u_MetalRough;
uniform sampler2D u_MatCapDiffTex;
uniform sampler2D u_MatCapSpecTex;
uniform sampler2D u_MatCapRefTex;

vec4 figureColor() {
#ifdef MAINTEX
  return u_Color * texture2D(u_MainTex, v_Uv);
#else
  return u_Color;
#endif
}

vec3 figureNormal(vec3 normal) {
#ifdef BUMPTEX
  return bumped(normalize(normal), v_Place, v_Uv, u_BumpTex, v_Uv, u_BumpScale);
#else
  return normalize(normal);
#endif
}

// Red is metalness, green is roughness and blue is glow.
vec3 figureSurface() {
#ifdef METALROUGH
  return texture2D(u_MetalRough, v_Uv).rgb;
#else
  return vec3(0.0, 0.5, 1.0);
#endif
}

vec3 litFigure(vec3 base, vec3 normal, vec3 surface) {
  base *= u_MainTexFix;
#ifdef MATCAPDIFFTEX
  vec3 color = base * texture2D(u_MatCapDiffTex, capUv(normal)).rgb * 1.5;
#else
  vec3 color = base * dayCap(normal);
#endif
#ifdef MATCAPSPECTEX
  vec3 shine = texture2D(u_MatCapSpecTex, capUv(normal)).rgb;
#else
  vec3 shine = vec3(dayShine(normal));
#endif
  color += shine * u_SpecPower * (1.0 - surface.g) * mix(vec3(1.0), base * 2.0, surface.r);
#ifdef MATCAPREFTEX
  vec3 mirrored = base * texture2D(u_MatCapRefTex, capUv(normal)).rgb * 2.0;
  color = mix(color, mirrored, surface.r * clamp(u_RefPower, 0.0, 1.0));
#endif
  return color + base * u_EmisColor.rgb * u_EmisPower * surface.b;
}

#endif
