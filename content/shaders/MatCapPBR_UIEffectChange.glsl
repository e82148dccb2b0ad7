#include "Figure.glsl"
varying float v_Height;
void main() {
  v_Height = placeFigure().y;
}
&
#include "Figure.glsl"
uniform vec4 u_LineColor;
uniform float u_LineRange;
uniform float u_EffectAnim;
uniform sampler2D u_SecondTex;
uniform sampler2D u_MetalRough2;
varying float v_Height;

// Characters are about this tall, so the line leaves the head when the change is done.
const float tall = 2.3;

void main() {
  // Above the line the model is still unchanged.
  float ahead = v_Height - mix(-u_LineRange, tall, u_EffectAnim) + 0.04 * sin(v_Place.x * 18.0 + v_Height * 9.0);
  float changed = step(ahead, 0.0);

  vec4 base = figureColor();
#ifdef SECONDTEX
  base = mix(base, u_Color * texture2D(u_SecondTex, v_Uv), changed);
#endif
  if (base.a < u_Cutoff) discard;
  vec3 surface = figureSurface();
#ifdef METALROUGH2
  surface = mix(surface, texture2D(u_MetalRough2, v_Uv).rgb, changed);
#endif
  vec3 color = litFigure(base.rgb, figureNormal(v_Normal), surface);

  float running = step(0.001, u_EffectAnim) * step(u_EffectAnim, 0.999);
  float line = clamp(1.0 - abs(ahead) / max(u_LineRange, 0.001), 0.0, 1.0) * running;
  gl_FragColor = vec4(color + u_LineColor.rgb * line * line * 1.6, 1.0);
}
