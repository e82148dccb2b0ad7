#include "Effect.glsl"
uniform float u_Speed;
uniform float u_StopAt;
uniform float u_HorizontalAmount;
uniform float u_VerticalAmount;
void main() {
  placeEffect();
  vec2 cells = max(vec2(u_HorizontalAmount, u_VerticalAmount), vec2(1.0));
#ifdef _STOP
  float frame = floor(u_StopAt);
#else
  float frame = mod(floor(u_Time * u_Speed), cells.x * cells.y);
#endif
  // From left to right, from the top row down.
  vec2 cell = vec2(mod(frame, cells.x), cells.y - 1.0 - floor(frame / cells.x));
  v_Uv = tiled((a_Texcoord0 + cell) / cells, u_MainTex_ST);
}
&
#include "Effect.glsl"
void main() {
  // Whatever the blend factors are, what lies deep in the fog is gone.
  gl_FragColor = effectColor() * (1.0 - fogShare(v_Screen.z));
}
