#include "Scenery.glsl"
uniform vec4 u_MainTex_ST;
void main() {
  placeScenery(u_MainTex_ST);
}
&
#include "Scenery.glsl"
uniform sampler2D u_DisappearTex;
// A cheap variant for large panes and distant objects, without normal map or highlight.
void main() {
  vec4 base = sceneryColor();
#ifdef DISAPPEARTEX
  base.a *= texture2D(u_DisappearTex, v_RawUv).r;
#endif
  gl_FragColor = vec4(inFog(base.rgb * sceneLight(normalize(v_Normal), v_LightUv)), base.a);
}
