#include "Figure.glsl"
void main() {
  placeFigure();
}
&
#include "Figure.glsl"
uniform float u_HitFlash;
void main() {
  vec4 base = figureColor();
  if (base.a < u_Cutoff) discard;
  vec3 normal = figureNormal(v_Normal);
  vec3 color = litFigure(base.rgb, normal, figureSurface());

  // Hit flash: the model glows in its own colours, most strongly at the rim.
  float flash = clamp(u_HitFlash * 0.2, 0.0, 1.0);
  float rim = 1.0 - clamp(normal.z, 0.0, 1.0);
  color += flash * (0.3 * color + vec3(1.0, 0.94, 0.86) * rim * rim);
#ifdef TRANSPARENT
  gl_FragColor = vec4(color, base.a);
#else
  gl_FragColor = vec4(color, 1.0);
#endif
}
