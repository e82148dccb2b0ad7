// Shared code of the additive and alpha-blended effect shaders.
#include "UnityCG.glsl"
varying vec2 v_Uv;
varying vec4 v_Color;
// Screen position in xy, depth in z.
varying vec3 v_Screen;

#ifdef VERTEX

uniform vec4 u_MainTex_ST;

void placeEffect() {
  v_Uv = tiled(a_Texcoord0, u_MainTex_ST);
#ifdef _VERTEXCOLOR
  v_Color = a_Color;
#else
  v_Color = vec4(1.0);
#endif
  gl_Position = u_MvpMatrix * a_Position;
  v_Screen = gl_Position.xyw;
}

#else

uniform vec4 u_Color;
uniform sampler2D u_MainTex;

vec4 effectColor() {
  return texture2D(u_MainTex, v_Uv) * u_Color * v_Color;
}

// Returns the opacity that a mask lets through.
float maskShare(sampler2D mask, vec2 at) {
  vec4 color = texture2D(mask, at);
  return brightness(color.rgb) * color.a;
}

#endif
