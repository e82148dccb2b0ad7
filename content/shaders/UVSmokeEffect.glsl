#include "UnityCG.glsl"
uniform vec4 u_MainTex_ST;
uniform vec4 u_DetailTex_ST;
uniform float u_ScrollX;
uniform float u_ScrollY;
uniform float u_Scroll2X;
uniform float u_Scroll2Y;
uniform float u_SineAmplX;
uniform float u_SineAmplY;
uniform float u_SineAmplX2;
uniform float u_SineAmplY2;
uniform float u_SineFreqX;
uniform float u_SineFreqY;
uniform float u_SineFreqX2;
uniform float u_SineFreqY2;
varying vec4 v_Uv;
varying vec4 v_Color;
void main() {
  vec2 sway = vec2(u_SineAmplX, u_SineAmplY) * sin(u_Time * vec2(u_SineFreqX, u_SineFreqY));
  vec2 sway2 = vec2(u_SineAmplX2, u_SineAmplY2) * sin(u_Time * vec2(u_SineFreqX2, u_SineFreqY2));
  v_Uv.xy = tiled(a_Texcoord0, u_MainTex_ST) + vec2(u_ScrollX, u_ScrollY) * u_Time + sway;
  v_Uv.zw = tiled(a_Texcoord0, u_DetailTex_ST) + vec2(u_Scroll2X, u_Scroll2Y) * u_Time + sway2;
  v_Color = a_Color;
  gl_Position = u_MvpMatrix * a_Position;
}
&
uniform vec4 u_Color;
uniform float u_MMultiplier;
uniform sampler2D u_MainTex;
uniform sampler2D u_DetailTex;
varying vec4 v_Uv;
varying vec4 v_Color;
void main() {
  vec4 smoke = texture2D(u_MainTex, v_Uv.xy) * texture2D(u_DetailTex, v_Uv.zw) * u_Color * v_Color;
  gl_FragColor = vec4(smoke.rgb * u_MMultiplier, smoke.a);
}
