#include "Effect.glsl"
uniform vec4 u_MaskTex_ST;
uniform vec4 u_TimeFlow;
varying vec2 v_MaskUv;
void main() {
  placeEffect();
  v_MaskUv = tiled(a_Texcoord0, u_MaskTex_ST);
#ifdef _USETIMEFLOW
  v_Uv += u_TimeFlow.xy * u_Time;
  v_MaskUv += u_TimeFlow.zw * u_Time;
#endif
}
&
#include "Effect.glsl"
uniform sampler2D u_MaskTex;
varying vec2 v_MaskUv;
void main() {
  vec4 color = effectColor();
#ifdef _MASKTEX
  color.a *= maskShare(u_MaskTex, v_MaskUv);
#endif
#ifdef _USE_FOG
  color.rgb *= 1.0 - fogShare(v_Screen.z);
#endif
  gl_FragColor = color;
}
