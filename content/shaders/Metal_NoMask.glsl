#include "Scenery.glsl"
uniform vec4 u_MainTex_ST;
void main() {
  placeScenery(u_MainTex_ST);
}
&
#include "Scenery.glsl"
uniform vec4 u_BumpTex_ST;
uniform float u_Gloss;
void main() {
  vec4 base = sceneryColor();
  vec3 normal = sceneryNormal(tiled(v_RawUv, u_BumpTex_ST));
  vec3 color = base.rgb * sceneLight(normal, v_LightUv) + highlight(normal, u_Gloss);
  gl_FragColor = vec4(inFog(color), 1.0);
}
