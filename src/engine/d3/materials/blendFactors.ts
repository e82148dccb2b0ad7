/*
 * Turns the blend numbers among a material's values into three's factors, for passes whose blend
 * mode is "material".
 */
import {
  type BlendingDstFactor,
  type BlendingSrcFactor,
  DstAlphaFactor,
  DstColorFactor,
  OneFactor,
  OneMinusDstAlphaFactor,
  OneMinusDstColorFactor,
  OneMinusSrcAlphaFactor,
  OneMinusSrcColorFactor,
  SrcAlphaFactor,
  SrcAlphaSaturateFactor,
  SrcColorFactor,
  ZeroFactor,
} from 'three';
import type { Material3D } from './Material3D';

/** Blend factors by their number in OpenGL ES. */
const factors = new Map<unknown, BlendingSrcFactor & BlendingDstFactor>([
  [0, ZeroFactor],
  [1, OneFactor],
  [768, SrcColorFactor],
  [769, OneMinusSrcColorFactor],
  [770, SrcAlphaFactor],
  [771, OneMinusSrcAlphaFactor],
  [772, DstAlphaFactor],
  [773, OneMinusDstAlphaFactor],
  [774, DstColorFactor],
  [775, OneMinusDstColorFactor],
  [776, SrcAlphaSaturateFactor as BlendingSrcFactor & BlendingDstFactor],
]);

/** Returns the material's blend factors, which default to alpha blending. */
export function blendOf(material: Material3D) {
  // A number that is missing or not in the table falls back to alpha blending.
  const blendSrc = factors.get(material.get('s_BlendSrc')) ?? SrcAlphaFactor;
  const blendDst = factors.get(material.get('s_BlendDst')) ?? OneMinusSrcAlphaFactor;
  // Adding light, as with 770 and 1, leaves the target's alpha untouched. Otherwise coverage
  // builds up: alpha 0.5 over 0.5 gives 0.5 + 0.5 × 0.5 = 0.75.
  const adds = blendDst === OneFactor;
  return {
    blendSrc,
    blendDst,
    blendSrcAlpha: adds ? ZeroFactor : OneFactor,
    blendDstAlpha: adds ? OneFactor : OneMinusSrcAlphaFactor,
  };
}
