#include "UnityCG.glsl"
varying vec2 v_Uv;
void main() {
  v_Uv = a_Texcoord0;
  gl_Position = u_MvpMatrix * a_Position;
}
&
#include "UnityCG.glsl"
uniform vec4 u_Color;
uniform vec4 u_RingColor;
uniform float u_ShadowShape;
uniform sampler2D u_MainTex;
varying vec2 v_Uv;
void main() {
  // Higher shape values concentrate the shadow in the middle.
  float edge = clamp(1.0 - length(v_Uv - 0.5) * 2.0, 0.0, 1.0);
  float dark = pow(smoothstep(0.0, 0.75, edge), max(u_ShadowShape, 0.05));
  float shadow = u_Color.a * dark * texture2D(u_MainTex, v_Uv).a;
  // A thin ring along the edge, with four gaps.
  vec2 fromMiddle = abs(v_Uv - 0.5);
  float arcs = smoothstep(0.04, 0.06, min(fromMiddle.x, fromMiddle.y));
  float ring = u_RingColor.a * arcs * smoothstep(0.0, 0.03, edge) * (1.0 - smoothstep(0.08, 0.12, edge));
  float alpha = ring + shadow * (1.0 - ring);
  gl_FragColor = vec4(mix(u_Color.rgb, u_RingColor.rgb, ring / max(alpha, 0.001)), alpha);
}
