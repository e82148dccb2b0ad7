import type { Pair } from '#src/config/rows/Row';

export interface RankNeeds {
  /** Of the strongest hero. */
  readonly level: number;
  readonly power: number;
  readonly item: Pair | undefined;
}

/** What a rank asks for before the player can leave it for the next one. */
export function needsOf({ need_lv, need_combat = 0, need_item }: Tables['cfg_heroMilitaryrank']): RankNeeds {
  const [, level = 0] = [need_lv ?? []].flat().map(Number);
  return { level, power: need_combat, item: need_item?.[0] };
}
