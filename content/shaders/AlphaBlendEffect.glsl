#include "UnityCG.glsl"
uniform vec4 u_MainTex_ST;
uniform vec4 u_MaskTex_ST;
uniform vec4 u_FlowDir;
uniform vec4 u_TimeFlow;
varying vec2 v_Uv;
varying vec2 v_MaskUv;
varying vec4 v_Color;
varying float v_Depth;
void main() {
  v_Uv = tiled(a_Texcoord0, u_MainTex_ST);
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
#ifdef _VERTEXCOLOR
  v_Color = a_Color;
#else
  v_Color = vec4(1.0);
#endif
  gl_Position = u_MvpMatrix * a_Position;
  v_Depth = gl_Position.w;
}
&
#include "UnityCG.glsl"
uniform vec4 u_Color;
uniform sampler2D u_MainTex;
uniform sampler2D u_MaskTex;
varying vec2 v_Uv;
varying vec2 v_MaskUv;
varying vec4 v_Color;
varying float v_Depth;
void main() {
  vec4 color = texture2D(u_MainTex, v_Uv) * u_Color * v_Color;
#ifdef MASKTEX
  vec4 mask = texture2D(u_MaskTex, v_MaskUv);
  color.a *= brightness(mask.rgb) * mask.a;
#endif
#ifdef _USE_FOG
  color.rgb = mix(color.rgb, u_FogColor, fogShare(v_Depth));
#endif
  gl_FragColor = color;
}
