/*
 * Hands the loaded shader files to the 3D engine and ties each material class to its sources. The
 * caller loads everything in shaderPaths first, since openMaterials reads the include texts from
 * the resource manager without waiting. It adds the includes, then initialises the materials, and
 * finally registers the projection component.
 */
import { components3D, Shader3D } from '#d3';
import * as materials from './materials';

/** Include files shared by the shader sources. The others depend on the first. */
const includes = ['UnityCG', 'Figure', 'Scenery', 'Effect'] as const;

/**
 * A new source has to be listed here: shaderPaths is built from this list, and the table of
 * shaders accepts no other names.
 */
const sources = [
  'MatCapPBR_Pass1',
  'MatCapPBR_Pass2',
  'Additive_Mask',
  'ShadowRec',
  'Metal',
  'Water',
  'AdditiveEffect',
  'AlphaBlendEffect',
  'ImageSequenceAnimation',
  'T3M_FakeSpecMask',
  'UVSmokeEffect',
  'Alpha_Blended_TestOff',
  'MatCapPBR_UIEffectChange',
  'Metal_NoMask',
  'Metal_Transparent_Low',
  'MatCap_TwoCap',
  'Unlit_CutOut',
  'AlphaBlend_Fresnel',
  'MotionBlur',
] as const;
type Source = (typeof sources)[number];

const fileOf = (name: string): string => `${name}.glsl`;
/**
 * For example, 'Metal' becomes 'shader/Metal.glsl'. Loading and lookup must use this same path,
 * while includes are registered under the bare file name.
 */
const pathOf = (name: string): string => `shader/${fileOf(name)}`;

/** Files of the pack to load before `openMaterials`. */
export const shaderPaths: readonly string[] = [...includes, ...sources].map(pathOf);

/** Each material with the sources of its shader. */
const shaders: readonly (readonly [{ init(...paths: string[]): void }, ...Source[]])[] = [
  [materials.Material_PBR, 'MatCapPBR_Pass1', 'MatCapPBR_Pass2'],
  [materials.Material_PBRTransparent, 'MatCapPBR_Pass1', 'MatCapPBR_Pass2'],
  [materials.Material_ShadowRec, 'ShadowRec'],
  [materials.Material_Water, 'Water'],
  [materials.Material_AdditiveEffect, 'AdditiveEffect'],
  [materials.Material_AlphaBlendEffect, 'AlphaBlendEffect'],
  [materials.Material_AlphaBlend_Mask, 'AlphaBlendEffect'],
  [materials.Material_Additive_Mask, 'Additive_Mask'],
  [materials.Material_ImageSequenceAnimation, 'ImageSequenceAnimation'],
  [materials.Material_T3M_FakeSpecMask, 'T3M_FakeSpecMask'],
  [materials.Material_UVSmokeEffect, 'UVSmokeEffect'],
  [materials.Material_Alpha_Blended_TestOff, 'Alpha_Blended_TestOff'],
  [materials.Material_MatCapPBR_UIEffectChange, 'MatCapPBR_UIEffectChange'],
  [materials.Material_Metal_NoMask, 'Metal_NoMask'],
  [materials.Material_Metal, 'Metal'],
  [materials.Material_MetalTransparent, 'Metal'],
  [materials.Material_MetalTransparent_Low, 'Metal_Transparent_Low'],
  [materials.Material_TwoCap, 'MatCapPBR_Pass1', 'MatCap_TwoCap'],
  [materials.Material_Unlit_CutOut, 'Unlit_CutOut'],
  [materials.Material_AlphaBlend_Fresnel, 'AlphaBlend_Fresnel'],
  [materials.Material_MotionBlur, 'MotionBlur'],
];

/** Registers the game's materials and components for 3D files. Later calls do nothing. */
export function openMaterials(): void {
  // The first include doubles as the mark that an earlier call has been here.
  if (Shader3D.getInclude(fileOf(includes[0]))) return;
  for (const name of includes) {
    const text = m.resMgr.getRes<string>(pathOf(name));
    // An empty text counts as missing too. Returning here leaves every material uninitialised.
    if (!text) {
      ELog.e(`${pathOf(name)} is not loaded: no 3D material works`);
      return;
    }
    // Turns CRLF line endings into plain LF.
    Shader3D.addInclude(fileOf(name), text.replaceAll('\r', ''));
  }
  // Materials receive paths, not texts, in the order of the table, so the first pass stays ahead
  // of the second.
  for (const [type, ...names] of shaders) type.init(...names.map(pathOf));
  components3D.register('Projection', materials.Projection);
}
