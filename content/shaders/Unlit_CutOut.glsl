#include "UnityCG.glsl"
uniform vec4 u_MainTex_ST;
varying vec2 v_Uv;
varying float v_Depth;
void main() {
  v_Uv = tiled(a_Texcoord0, u_MainTex_ST);
  gl_Position = u_MvpMatrix * (skinMatrix() * a_Position);
  v_Depth = gl_Position.w;
}
&
#include "UnityCG.glsl"
uniform vec4 u_Color;
uniform float u_Cutoff;
uniform float u_LightPower;
uniform sampler2D u_MainTex;
varying vec2 v_Uv;
varying float v_Depth;
void main() {
  vec4 base = texture2D(u_MainTex, v_Uv) * u_Color;
  if (base.a < u_Cutoff) discard;
  gl_FragColor = vec4(mix(base.rgb * u_LightPower, u_FogColor, fogShare(v_Depth)), 1.0);
}
