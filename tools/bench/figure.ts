/*
 * Sets the measures of the figure and builds its tube, standing on y = 0, with each vertex bound
 * to two neighbouring bones.
 */
import { CylinderGeometry, Float32BufferAttribute, Uint16BufferAttribute } from 'three';

/** A tall skinned tube of 1,420 vertices, about as complex as a character of the game. */
export const BONES = 14;
export const BONE_LENGTH = 0.2;
export const SWING_DEGREES = 12;
export const SWING_SECONDS = 2;

export const boneName = (index: number): string => `bone${index}`;

export function figureGeometry(): CylinderGeometry {
  const height = BONES * BONE_LENGTH;
  const geometry = new CylinderGeometry(0.3, 0.3, height, 19, 70, true).translate(0, height / 2, 0);
  const { position } = geometry.attributes;
  const bones: number[] = [];
  const weights: number[] = [];
  for (let i = 0; i < position!.count; i++) {
    // The fraction is the upper bone's weight: y = 0.3 gives 1.5, half bone 1 and half bone 2. The
    // cap of 12.999 keeps `bone + 1` at 13, the last bone, even at the top.
    const at = Math.min(BONES - 1.001, position!.getY(i) / BONE_LENGTH);
    const bone = Math.floor(at);
    bones.push(bone, bone + 1, 0, 0);
    weights.push(1 - (at - bone), at - bone, 0, 0);
  }
  geometry.setAttribute('skinIndex', new Uint16BufferAttribute(bones, 4));
  geometry.setAttribute('skinWeight', new Float32BufferAttribute(weights, 4));
  return geometry;
}
