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
  // Frames run from left to right, starting in the top row.
  vec2 cell = vec2(mod(frame, cells.x), cells.y - 1.0 - floor(frame / cells.x));
  v_Uv = tiled((a_Texcoord0 + cell) / cells, u_MainTex_ST);
}
&
#include "Effect.glsl"
void main() {
  // Fades out in the fog, whatever the blend factors are.
  gl_FragColor = effectColor() * (1.0 - fogShare(v_Screen.z));
}
