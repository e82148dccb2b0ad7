#include "Figure.glsl"
void main() {
  placeFigure();
}
&
#include "Figure.glsl"
void main() {
  vec4 base = figureColor();
  if (base.a < u_Cutoff) discard;
  vec3 normal = figureNormal(gl_FrontFacing ? v_Normal : -v_Normal);
  // The surface has no metalness and no glow.
  gl_FragColor = vec4(litFigure(base.rgb, normal, vec3(0.0, 0.5, 0.0)), 1.0);
}
