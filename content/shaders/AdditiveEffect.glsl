#include "UnityCG.glsl"
uniform vec4 u_MainTex_ST;
uniform vec4 u_FlowDir;
varying vec2 v_Uv;
varying vec4 v_Color;
varying vec3 v_Screen;
void main() {
  v_Uv = tiled(a_Texcoord0, u_MainTex_ST) + u_FlowDir.xy * u_Time;
#ifdef _VERTEXCOLOR
  v_Color = a_Color;
#else
  v_Color = vec4(1.0);
#endif
  gl_Position = u_MvpMatrix * a_Position;
  v_Screen = gl_Position.xyw;
}
&
#include "UnityCG.glsl"
uniform vec4 u_Color;
uniform vec4 u_UIMask;
uniform sampler2D u_MainTex;
varying vec2 v_Uv;
varying vec4 v_Color;
varying vec3 v_Screen;
void main() {
#ifdef _UIMASK
  // Left, top, right and bottom as shares of the stage.
  vec2 at = vec2(0.5, 0.5) + vec2(0.5, -0.5) * v_Screen.xy / v_Screen.z;
  vec2 inside = step(u_UIMask.xy, at) * step(at, u_UIMask.zw);
  if (inside.x * inside.y < 0.5) discard;
#endif
  vec4 color = texture2D(u_MainTex, v_Uv) * u_Color * v_Color;
#ifdef _USE_FOG
  color.rgb *= 1.0 - fogShare(v_Screen.z);
#endif
  gl_FragColor = color;
}
