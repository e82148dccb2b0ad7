import type { Pair } from '#src/config/rows/Row';

export interface RankNeeds {
  /** Required level of the highest hero. */
  readonly level: number;
  readonly power: number;
  readonly item: Pair | undefined;
}

/** Returns the requirements for the promotion from this rank to the next. */
export function needsOf({ need_lv, need_combat = 0, need_item }: Tables['cfg_heroMilitaryrank']): RankNeeds {
  const [, level = 0] = [need_lv ?? []].flat().map(Number);
  return { level, power: need_combat, item: need_item?.[0] };
}
