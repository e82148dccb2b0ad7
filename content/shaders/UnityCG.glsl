// Included by all shaders. The engine declares what a material's class lists: attributes (a_…), matrices
// and values of camera and scene (u_…), each also as HAS_u_…. A shader declares only its material's own uniforms.
// Shader files are split at their ampersand, so they cannot contain another one: nest conditions instead.

vec2 tiled(vec2 uv, vec4 st) {
  return uv * st.xy + st.zw;
}

float brightness(vec3 color) {
  return dot(color, vec3(0.3, 0.59, 0.11));
}

#ifdef VERTEX

// Vertex skinning.
#ifdef HAS_u_Bones
#ifdef USE_SKINNING
mat4 skinMatrix() {
  return a_BoneWeights.x * u_Bones(a_BoneIndices.x) + a_BoneWeights.y * u_Bones(a_BoneIndices.y)
    + a_BoneWeights.z * u_Bones(a_BoneIndices.z) + a_BoneWeights.w * u_Bones(a_BoneIndices.w);
}
#else
mat4 skinMatrix() {
  return mat4(1.0);
}
#endif
#endif

#else

// Applies a normal map. It needs no tangents, because it uses the derivatives of position and UV.
vec3 bumped(vec3 normal, vec3 place, vec2 uv, sampler2D map, vec2 at, float strength) {
  vec3 bump = texture2D(map, at).xyz * 2.0 - 1.0;
  vec3 dx = dFdx(place);
  vec3 dy = dFdy(place);
  vec2 ux = dFdx(uv);
  vec2 uy = dFdy(uv);
  vec3 dyNormal = cross(dy, normal);
  vec3 normalDx = cross(normal, dx);
  vec3 tangent = dyNormal * ux.x + normalDx * uy.x;
  vec3 bitangent = dyNormal * ux.y + normalDx * uy.y;
  float scale = inversesqrt(max(max(dot(tangent, tangent), dot(bitangent, bitangent)), 1e-12));
  return normalize((tangent * bump.x + bitangent * bump.y) * scale * strength + normal * bump.z);
}

// Returns the matcap UV for a view-space normal.
vec2 capUv(vec3 viewNormal) {
  return viewNormal.xy * 0.49 + 0.5;
}

// Built-in daylight for characters whose material has no matcap.
vec3 dayCap(vec3 viewNormal) {
  float sun = smoothstep(-0.25, 0.95, dot(viewNormal, vec3(-0.36, 0.66, 0.66)));
  vec3 light = mix(vec3(0.46, 0.49, 0.66), vec3(1.16, 1.1, 1.0), sun);
  float rim = pow(1.0 - clamp(viewNormal.z, 0.0, 1.0), 3.0);
  return light + vec3(0.3, 0.36, 0.45) * rim * (0.35 + 0.65 * clamp(viewNormal.y, 0.0, 1.0));
}

float dayShine(vec3 viewNormal) {
  return pow(max(dot(viewNormal, vec3(-0.24, 0.45, 0.86)), 0.0), 28.0);
}

#ifdef HAS_u_FogStart
float fogShare(float distance) {
  return clamp((distance - u_FogStart) / u_FogRange, 0.0, 1.0);
}
#endif

#ifdef HAS_u_DirectionLight
// Returns the baked light if the mesh has any, otherwise the scene's sun and sky light.
vec3 sceneLight(vec3 normal, vec2 lightUv) {
  if (u_LightmapScaleOffset.x > 0.0) return texture2D(u_LightMap, lightUv).rgb;
  float sun = max(dot(normal, -u_DirectionLight.Direction), 0.0);
  return u_AmbientColor * (0.82 + 0.18 * normal.y) + u_DirectionLight.Color * sun;
}
#endif

#endif
