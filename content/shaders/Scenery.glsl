// Shared code of scenery shaders: light map or scene lights, a specular highlight and distance fog.
#include "UnityCG.glsl"
varying vec2 v_Uv;
varying vec2 v_RawUv;
varying vec2 v_LightUv;
varying vec3 v_Normal;
varying vec3 v_World;

#ifdef VERTEX

void placeScenery(vec4 tiling) {
  v_Uv = tiled(a_Texcoord0, tiling);
  v_RawUv = a_Texcoord0;
  v_LightUv = tiled(a_Texcoord1, u_LightmapScaleOffset);
  v_Normal = mat3(u_WorldMat) * a_Normal;
  v_World = (u_WorldMat * a_Position).xyz;
  gl_Position = u_MvpMatrix * a_Position;
}

#else

uniform vec4 u_Color;
uniform float u_Cutoff;
uniform vec4 u_HLightDir;
uniform vec4 u_HLightColor;
uniform sampler2D u_MainTex;
uniform sampler2D u_BumpTex;

// Returns the base colour, and discards cut-out fragments.
vec4 sceneryColor() {
  vec4 base = u_Color;
#ifdef MAINTEX
  base *= texture2D(u_MainTex, v_Uv);
#endif
#ifdef USE_CUTOFF
  if (base.a < u_Cutoff) discard;
#endif
  return base;
}

vec3 sceneryNormal(vec2 bumpUv) {
#ifdef BUMPTEX
  return bumped(normalize(v_Normal), v_World, v_RawUv, u_BumpTex, bumpUv, 1.0);
#else
  return normalize(v_Normal);
#endif
}

#ifdef HAS_u_CameraPos
vec3 highlight(vec3 normal, float gloss) {
  vec3 between = normalize(normalize(u_HLightDir.xyz) + normalize(u_CameraPos - v_World));
  return u_HLightColor.rgb * pow(max(dot(normal, between), 0.0), max(gloss, 1.0));
}

vec3 inFog(vec3 color) {
  return mix(color, u_FogColor, fogShare(distance(u_CameraPos, v_World)));
}
#endif

#endif
