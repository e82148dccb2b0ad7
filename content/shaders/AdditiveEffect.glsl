#include "Effect.glsl"
uniform vec4 u_FlowDir;
void main() {
  placeEffect();
  v_Uv += u_FlowDir.xy * u_Time;
}
&
#include "Effect.glsl"
uniform vec4 u_UIMask;
void main() {
#ifdef _UIMASK
  // Left, top, right and bottom as fractions of the stage.
  vec2 at = vec2(0.5, 0.5) + vec2(0.5, -0.5) * v_Screen.xy / v_Screen.z;
  vec2 inside = step(u_UIMask.xy, at) * step(at, u_UIMask.zw);
  if (inside.x * inside.y < 0.5) discard;
#endif
  vec4 color = effectColor();
#ifdef _USE_FOG
  color.rgb *= 1.0 - fogShare(v_Screen.z);
#endif
  gl_FragColor = color;
}
