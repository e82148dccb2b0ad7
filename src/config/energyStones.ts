// What client and server both know of the energy stones.

import type { Pair } from './rows/Row';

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

/** Count of stones and attributes of a set's tiers, without those that it lacks. */
export type SetTier = readonly [needed: number, attributes: readonly Pair[]];

export const setTiers = (set: Tables['cfg_energystoneConbination'] | undefined): SetTier[] =>
  ([1, 2, 3, 4] as const).flatMap((tier): SetTier[] => {
    const needed = set?.[`num_${tier}`];
    return needed ? [[needed, set[`attribute_${tier}`] ?? []]] : [];
  });
