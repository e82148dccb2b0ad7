// Energy stone rules shared by client and server.

import type { Pair } from './rows/Row';

/** Number of holes per hero. Hole ids start at 1. */
export const HOLES = 10;

/** Stone kinds, named as players see them. */
export enum energy_type {
  火焰能量石 = 1,
  寒冰能量石 = 2,
  融合能量石 = 3,
}

/** Returns the stone kind for a hole: the first takes a fused stone, the next six fire, the last three ice. */
export function holeKind(holeId: number): energy_type {
  if (holeId === 1) return energy_type.融合能量石;
  return holeId <= 7 ? energy_type.火焰能量石 : energy_type.寒冰能量石;
}

/** A set tier: the number of stones needed and the attributes it grants. */
export type SetTier = readonly [needed: number, attributes: readonly Pair[]];

export const setTiers = (set: Tables['cfg_energystoneConbination'] | undefined): SetTier[] =>
  ([1, 2, 3, 4] as const).flatMap((tier): SetTier[] => {
    const needed = set?.[`num_${tier}`];
    return needed ? [[needed, set[`attribute_${tier}`] ?? []]] : [];
  });
