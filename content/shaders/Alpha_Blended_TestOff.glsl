#include "Effect.glsl"
void main() {
  placeEffect();
}
&
#include "Effect.glsl"
void main() {
  gl_FragColor = effectColor();
}
