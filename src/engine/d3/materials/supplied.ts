import type { ShaderMaterial } from 'three';
import { Vector3, Vector4 } from '../math';
import { findBone } from '../Skin';
import { white } from '../Texture3D';

/** Maps the attribute names that shader sources use to the mesh's channels. */
export const attributes = {
  a_Position: '#define a_Position vec4(position, 1.0)',
  a_Normal: '#define a_Normal normal',
  a_Tangent: 'attribute vec4 tangent;\n#define a_Tangent tangent',
  a_Tangent0: 'attribute vec4 tangent;\n#define a_Tangent0 tangent',
  a_Texcoord: '#define a_Texcoord uv',
  a_Texcoord0: '#define a_Texcoord0 uv',
  a_Texcoord1: 'attribute vec2 uv1;\n#define a_Texcoord1 uv1',
  a_Color: 'attribute vec4 color;\n#define a_Color color',
  a_BoneWeights: '#define a_BoneWeights skinWeight',
  a_BoneIndices: '#define a_BoneIndices skinIndex',
} as const;

export type AttributeName = keyof typeof attributes;

/** Default values for channels that a mesh may lack. */
export const missingAttributes: ShaderMaterial['defaultAttributeValues'] = {
  color: [1, 1, 1],
  uv: [0, 0],
  uv1: [0, 0],
};

/** Bone matrices map straight to world space, so that no matrix has to be uploaded for each model. */
const unlessSkinned = (name: string, matrix: string, behindBones: string): string => `
#if defined(USE_SKINNING) && defined(HAS_u_Bones)
#define ${name} ${behindBones}
#else
#define ${name} ${matrix}
#endif`;

/** Uniforms that the renderer supplies for each sprite and camera. */
const matrices = {
  u_MvpMatrix: unlessSkinned('u_MvpMatrix', '(projectionMatrix * modelViewMatrix)', '(projectionMatrix * viewMatrix)'),
  u_WorldMat: unlessSkinned('u_WorldMat', 'modelMatrix', 'mat4(1.0)'),
  u_View: '#define u_View viewMatrix',
  u_Projection: '#define u_Projection projectionMatrix',
  u_CameraPos: '#define u_CameraPos cameraPosition',
  u_Bones: findBone,
} as const;

/** Uniforms of the scene that is being drawn, shared by all materials. */
export const sceneValues = {
  u_Time: { value: 0 },
  u_FogStart: { value: 0 },
  u_FogRange: { value: 1 },
  u_FogColor: { value: new Vector3() },
  u_AmbientColor: { value: new Vector3() },
  u_DirectionLight: { value: { Color: new Vector3(), Direction: new Vector3() } },
  /** These two belong to the mesh that is being drawn. A scale of 0 means that it has no light map. */
  u_LightMap: { value: white.texture },
  u_LightmapScaleOffset: { value: new Vector4() },
};

/** Index of the current mesh's first bone in the bone texture. */
export const firstBone = { value: 0 };

const declarations: Record<keyof typeof sceneValues, string> = {
  u_Time: 'uniform float u_Time;',
  u_FogStart: 'uniform float u_FogStart;',
  u_FogRange: 'uniform float u_FogRange;',
  u_FogColor: 'uniform vec3 u_FogColor;',
  u_AmbientColor: 'uniform vec3 u_AmbientColor;',
  u_DirectionLight: 'struct DirectionLight { vec3 Color; vec3 Direction; };\nuniform DirectionLight u_DirectionLight;',
  u_LightMap: 'uniform sampler2D u_LightMap;',
  u_LightmapScaleOffset: 'uniform vec4 u_LightmapScaleOffset;',
};

export type MatrixName = keyof typeof matrices;
export type SceneValueName = keyof typeof sceneValues;
export type SuppliedName = MatrixName | SceneValueName;

export const isSceneValue = (name: SuppliedName): name is SceneValueName => name in sceneValues;

/** Returns the declarations of a shader's attributes and supplied uniforms, as [vertex, fragment]. */
export function preamble(
  names: readonly AttributeName[],
  supplied: readonly SuppliedName[],
): readonly [string, string] {
  const has = supplied.map((name) => `#define HAS_${name}`);
  const uniforms = supplied.filter(isSceneValue).map((name) => declarations[name]);
  const own = supplied.flatMap((name) => (isSceneValue(name) ? [] : [matrices[name]]));
  const ofCamera = own.filter((line) => / (viewMatrix|cameraPosition)$/.test(line));
  return [
    ['#define VERTEX', ...has, ...names.map((name) => attributes[name]), ...own, ...uniforms].join('\n'),
    [...has, ...ofCamera, ...uniforms].join('\n'),
  ];
}
