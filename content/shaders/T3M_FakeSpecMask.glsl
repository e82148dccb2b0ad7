#include "Scenery.glsl"
void main() {
  placeScenery(vec4(1.0, 1.0, 0.0, 0.0));
}
&
#include "Scenery.glsl"
uniform vec4 u_Splat0_ST;
uniform vec4 u_Splat1_ST;
uniform vec4 u_Splat2_ST;
uniform float u_HLightPower;
uniform sampler2D u_Splat0;
uniform sampler2D u_Splat1;
uniform sampler2D u_Splat2;
uniform sampler2D u_SpecTex;
uniform sampler2D u_Mask;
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
  vec3 shine = highlight(normal, u_HLightPower);
#ifdef SPECTEX
  shine *= brightness(texture2D(u_SpecTex, tiled(v_Uv, u_Splat0_ST)).rgb);
#endif
  gl_FragColor = vec4(inFog(ground * u_Color.rgb * sceneLight(normal, v_LightUv) + shine), 1.0);
}
