#include "UnityCG.glsl"
varying vec2 v_Uv;
void main() {
  v_Uv = a_Texcoord0;
  gl_Position = u_MvpMatrix * a_Position;
}
&
uniform float u_Level;
uniform float u_CenterX;
uniform float u_CenterY;
uniform float u_BlurRadius;
uniform sampler2D u_MainTex;
varying vec2 v_Uv;

const int samples = 10;

void main() {
  // Within the radius the picture stays sharp towards the centre.
  vec2 away = v_Uv - vec2(u_CenterX, u_CenterY);
  float strength = smoothstep(0.0, max(u_BlurRadius, 0.001), length(away)) * u_Level * 0.012;
  vec3 color = vec3(0.0);
  for (int index = 0; index < samples; index++) {
    vec2 at = v_Uv - away * strength * float(index) / float(samples);
    // The plane faces the camera, so its left is the picture's right.
    color += texture2D(u_MainTex, vec2(1.0 - at.x, at.y)).rgb;
  }
  gl_FragColor = vec4(color / float(samples), 1.0);
}
