#include "UnityCG.glsl"
varying vec2 v_Uv;
void main() {
  v_Uv = a_Texcoord0;
  gl_Position = u_MvpMatrix * a_Position;
}
&
#include "UnityCG.glsl"
uniform vec4 u_Color;
uniform float u_ShadowShape;
uniform sampler2D u_MainTex;
varying vec2 v_Uv;
void main() {
  // Higher shapes gather the shadow in the middle.
  float edge = clamp(1.0 - length(v_Uv - 0.5) * 2.0, 0.0, 1.0);
  float dark = pow(smoothstep(0.0, 0.75, edge), max(u_ShadowShape, 0.05));
  gl_FragColor = vec4(u_Color.rgb, u_Color.a * dark * texture2D(u_MainTex, v_Uv).a);
}
