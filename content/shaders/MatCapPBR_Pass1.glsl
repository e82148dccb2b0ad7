#include "UnityCG.glsl"
// The silhouette glow of a character that is hidden behind something.
varying vec3 v_Normal;
varying vec3 v_ToEye;
void main() {
  mat4 bones = skinMatrix();
  vec4 place = bones * a_Position;
  v_Normal = mat3(u_WorldMat) * mat3(bones) * a_Normal;
  v_ToEye = u_CameraPos - (u_WorldMat * place).xyz;
  gl_Position = u_MvpMatrix * place;
}
&
#include "UnityCG.glsl"
uniform vec4 u_XRayColor;
uniform float u_XRayGloss;
varying vec3 v_Normal;
varying vec3 v_ToEye;
void main() {
  float facing = max(dot(normalize(v_Normal), normalize(v_ToEye)), 0.0);
  float rim = pow(1.0 - facing, max(u_XRayGloss, 0.1));
  gl_FragColor = vec4(u_XRayColor.rgb * u_XRayColor.a * (0.18 + 0.82 * rim), 1.0);
}
