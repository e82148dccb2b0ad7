#include "Scenery.glsl"
uniform vec4 u_MainTex_ST;
uniform vec4 u_BumpTex_ST;
uniform vec4 u_DirectionUv;
varying vec4 v_WaveUv;
varying vec3 v_Screen;
void main() {
  placeScenery(u_MainTex_ST);
  v_Uv += u_DirectionUv.xy * u_Time;
  // Two sets of waves that cross.
  vec2 wave = tiled(a_Texcoord0, u_BumpTex_ST);
  v_WaveUv = vec4(wave + u_DirectionUv.xy * u_Time, wave * 0.73 + u_DirectionUv.zw * u_Time);
  v_Screen = gl_Position.xyw;
}
&
#include "Scenery.glsl"
uniform sampler2D u_ReflTex;
varying vec4 v_WaveUv;
varying vec3 v_Screen;
void main() {
  vec3 waves = texture2D(u_BumpTex, v_WaveUv.xy).xyz + texture2D(u_BumpTex, v_WaveUv.zw).xyz - 1.0;
  vec3 normal = normalize(normalize(v_Normal) + vec3(waves.x, 0.0, waves.y) * 0.55);
  vec2 onScreen = v_Screen.xy / v_Screen.z * 0.5 + 0.5;
  vec3 sky = texture2D(u_ReflTex, onScreen + normal.xz * 0.25).rgb;

  vec3 color = u_Color.rgb * texture2D(u_MainTex, v_Uv + normal.xz * 0.06).rgb * sceneLight(normal, v_LightUv);
  // The view angle is flatter towards the top of the screen, so the water reflects more there.
  float mirrored = 0.12 + 0.3 * clamp(onScreen.y, 0.0, 1.0);
  color = mix(color, sky * (u_AmbientColor + 0.35), mirrored);
  float glint = pow(max(dot(normal, normalize(vec3(0.1, 1.0, 0.35) - u_DirectionLight.Direction)), 0.0), 90.0);
  gl_FragColor = vec4(color + u_DirectionLight.Color * glint * 0.8, u_Color.a);
}
