#include "Scenery.glsl"
uniform vec4 u_MainTex_ST;
void main() {
  placeScenery(u_MainTex_ST);
}
&
#include "Scenery.glsl"
uniform vec4 u_BumpTex_ST;
uniform float u_Gloss;
uniform float u_DisolveRange;
uniform float u_RampPower;
uniform sampler2D u_MaskTex;
uniform sampler2D u_DisappearTex;
uniform sampler2D u_RampTex;
void main() {
  vec4 base = sceneryColor();
  vec3 glow = vec3(0.0);
#ifdef DISAPPEARTEX
  // Burns away where the texture is darkest first, with a hot edge.
  float left = texture2D(u_DisappearTex, v_RawUv).r - u_DisolveRange * 1.05;
  if (left < 0.0) discard;
  glow = vec3(1.0, 0.45, 0.1) * smoothstep(0.08, 0.0, left) * step(0.001, u_DisolveRange) * 1.4;
#endif
#ifdef TRANSPARENT
  vec3 normal = sceneryNormal(v_Uv);
#else
  vec3 normal = sceneryNormal(tiled(v_RawUv, u_BumpTex_ST));
#endif
  float metal = 1.0;
#ifdef MASKTEX
  metal = texture2D(u_MaskTex, v_Uv).r;
#endif
  vec3 color = base.rgb * sceneLight(normal, v_LightUv) + highlight(normal, u_Gloss) * metal;
  // A colour ramp tints polished edges by viewing angle.
  if (u_RampPower > 0.0) {
    float facing = clamp(dot(normal, normalize(u_CameraPos - v_World)), 0.02, 0.98);
    color += texture2D(u_RampTex, vec2(facing, 0.5)).rgb * u_RampPower * metal * (1.0 - facing);
  }
  color = inFog(color + glow);
#ifdef TRANSPARENT
  gl_FragColor = vec4(color, base.a);
#else
  gl_FragColor = vec4(color, 1.0);
#endif
}
