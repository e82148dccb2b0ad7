#include "Effect.glsl"
uniform vec4 u_MaskTex_ST;
uniform vec4 u_FlowDir;
uniform vec4 u_TimeFlow;
varying vec2 v_MaskUv;
void main() {
  placeEffect();
  v_MaskUv = tiled(a_Texcoord0, u_MaskTex_ST);
#ifdef HAS_u_Time
#ifdef _USETIME
  v_Uv += u_FlowDir.xy * u_Time;
#endif
#endif
#ifdef _USETIMEFLOW
  // The file's own animation moves these.
  v_Uv += u_TimeFlow.xy;
  v_MaskUv += u_TimeFlow.zw;
#endif
}
&
#include "Effect.glsl"
uniform sampler2D u_MaskTex;
varying vec2 v_MaskUv;
void main() {
  vec4 color = effectColor();
#ifdef MASKTEX
  color.a *= maskShare(u_MaskTex, v_MaskUv);
#endif
#ifdef _USE_FOG
  color.rgb = mix(color.rgb, u_FogColor, fogShare(v_Screen.z));
#endif
  gl_FragColor = color;
}
