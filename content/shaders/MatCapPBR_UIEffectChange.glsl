#include "UnityCG.glsl"
uniform vec4 u_MainTex_ST;
varying vec2 v_Uv;
varying vec3 v_Normal;
varying vec3 v_Place;
varying float v_Height;
void main() {
  mat4 bones = skinMatrix();
  vec4 place = bones * a_Position;
  v_Uv = tiled(a_Texcoord, u_MainTex_ST);
  v_Normal = mat3(u_View) * mat3(u_WorldMat) * mat3(bones) * a_Normal;
  v_Place = (u_View * u_WorldMat * place).xyz;
  v_Height = place.y;
  gl_Position = u_MvpMatrix * place;
}
&
#include "UnityCG.glsl"
uniform vec4 u_Color;
uniform float u_Cutoff;
uniform float u_MainTexFix;
uniform float u_BumpScale;
uniform float u_SpecPower;
uniform float u_RefPower;
uniform vec4 u_EmisColor;
uniform float u_EmisPower;
uniform vec4 u_LineColor;
uniform float u_LineRange;
uniform float u_EffectAnim;
uniform sampler2D u_MainTex;
uniform sampler2D u_SecondTex;
uniform sampler2D u_BumpTex;
uniform sampler2D u_MetalRough;
uniform sampler2D u_MetalRough2;
uniform sampler2D u_MatCapDiffTex;
uniform sampler2D u_MatCapSpecTex;
uniform sampler2D u_MatCapRefTex;
varying vec2 v_Uv;
varying vec3 v_Normal;
varying vec3 v_Place;
varying float v_Height;

// Figures are about this tall, so the line leaves the head when the change is done.
const float tall = 2.3;

void main() {
  // Above the line the figure is still as it was.
  float ahead = v_Height - mix(-u_LineRange, tall, u_EffectAnim) + 0.04 * sin(v_Place.x * 18.0 + v_Height * 9.0);
  float changed = step(ahead, 0.0);

  vec4 base = u_Color;
#ifdef MAINTEX
  base *= texture2D(u_MainTex, v_Uv);
#endif
#ifdef SECONDTEX
  base = mix(base, u_Color * texture2D(u_SecondTex, v_Uv), changed);
#endif
  if (base.a < u_Cutoff) discard;
  base.rgb *= u_MainTexFix;

  vec3 normal = normalize(v_Normal);
#ifdef BUMPTEX
  normal = bumped(normal, v_Place, v_Uv, u_BumpTex, v_Uv, u_BumpScale);
#endif
  vec3 surface = vec3(0.0, 0.5, 1.0);
#ifdef METALROUGH
  surface = texture2D(u_MetalRough, v_Uv).rgb;
#endif
#ifdef METALROUGH2
  surface = mix(surface, texture2D(u_MetalRough2, v_Uv).rgb, changed);
#endif

#ifdef MATCAPDIFFTEX
  vec3 color = base.rgb * texture2D(u_MatCapDiffTex, capUv(normal)).rgb * 1.5;
#else
  vec3 color = base.rgb * dayCap(normal);
#endif
#ifdef MATCAPSPECTEX
  vec3 shine = texture2D(u_MatCapSpecTex, capUv(normal)).rgb;
#else
  vec3 shine = vec3(dayShine(normal));
#endif
  color += shine * u_SpecPower * (1.0 - surface.g);
#ifdef MATCAPREFTEX
  color = mix(color, base.rgb * texture2D(u_MatCapRefTex, capUv(normal)).rgb * 2.0, surface.r * clamp(u_RefPower, 0.0, 1.0));
#endif
  color += base.rgb * u_EmisColor.rgb * u_EmisPower * surface.b;

  float running = step(0.001, u_EffectAnim) * step(u_EffectAnim, 0.999);
  float line = clamp(1.0 - abs(ahead) / max(u_LineRange, 0.001), 0.0, 1.0) * running;
  gl_FragColor = vec4(color + u_LineColor.rgb * line * line * 1.6, 1.0);
}
