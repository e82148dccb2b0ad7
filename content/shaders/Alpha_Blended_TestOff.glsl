#include "UnityCG.glsl"
uniform vec4 u_MainTex_ST;
varying vec2 v_Uv;
varying vec4 v_Color;
void main() {
  v_Uv = tiled(a_Texcoord0, u_MainTex_ST);
#ifdef _VERTEXCOLOR
  v_Color = a_Color;
#else
  v_Color = vec4(1.0);
#endif
  gl_Position = u_MvpMatrix * a_Position;
}
&
uniform vec4 u_Color;
uniform sampler2D u_MainTex;
varying vec2 v_Uv;
varying vec4 v_Color;
void main() {
  gl_FragColor = texture2D(u_MainTex, v_Uv) * u_Color * v_Color;
}
