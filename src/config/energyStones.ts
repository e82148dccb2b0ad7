/** What client and server both know of the energy stones. */

/** Of every hero, counted from 1. */
export const HOLES = 10;

/** Kinds of stones, under the names that players read. */
export enum energy_type {
  火焰能量石 = 1,
  寒冰能量石 = 2,
  融合能量石 = 3,
}

/** The kind that a hole takes: the first one holds a fused stone, six hold fire, three hold ice. */
export function holeKind(holeId: number): energy_type {
  if (holeId === 1) return energy_type.融合能量石;
  return holeId <= 7 ? energy_type.火焰能量石 : energy_type.寒冰能量石;
}
