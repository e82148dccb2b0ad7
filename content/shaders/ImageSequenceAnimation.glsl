#include "UnityCG.glsl"
uniform vec4 u_MainTex_ST;
uniform float u_Speed;
uniform float u_StopAt;
uniform float u_HorizontalAmount;
uniform float u_VerticalAmount;
varying vec2 v_Uv;
varying float v_Depth;
void main() {
  vec2 cells = max(vec2(u_HorizontalAmount, u_VerticalAmount), vec2(1.0));
#ifdef _STOP
  float frame = floor(u_StopAt);
#else
  float frame = mod(floor(u_Time * u_Speed), cells.x * cells.y);
#endif
  // From left to right, from the top row down.
  vec2 cell = vec2(mod(frame, cells.x), cells.y - 1.0 - floor(frame / cells.x));
  v_Uv = tiled((a_Texcoord0 + cell) / cells, u_MainTex_ST);
  gl_Position = u_MvpMatrix * a_Position;
  v_Depth = gl_Position.w;
}
&
#include "UnityCG.glsl"
uniform vec4 u_Color;
uniform sampler2D u_MainTex;
varying vec2 v_Uv;
varying float v_Depth;
void main() {
  vec4 color = texture2D(u_MainTex, v_Uv) * u_Color;
  // Whatever the blend factors are, what lies deep in the fog is gone.
  color *= 1.0 - fogShare(v_Depth);
  gl_FragColor = color;
}
