/*
 * Registers the layers of the experience dungeon, each with a map, its monsters and optional
 * opening and closing levels.
 */
import type { Cell, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceBrushMonster: InstanceBrushMonsterRow;
  }
}

/** A layer of the experience dungeon. */
export type InstanceBrushMonsterRow = Row<
  'cfg_instanceBrushMonster',
  {
    id: number;
    instance_type?: number;
    close_lv?: readonly [heroes: number, level: number];
    open_lv?: readonly [heroes: number, level: number];
    map_afk: number;
    challenge_time: number;
    /**
     * Required, but the type also admits an empty list and empty entries, so check before
     * indexing.
     */
    afk_monster: readonly (readonly number[])[];
    layer_timeexp?: readonly (readonly number[])[];
    layer_box?: readonly Cell[];
    item_show?: readonly (readonly number[])[];
  }
>;
