/*
 * Registers the stages of the zombie town, each with a map, monsters and optional rewards and
 * costs.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceZombie: InstanceZombieRow;
  }
}

/** A stage of the zombie town. */
export type InstanceZombieRow = Row<
  'cfg_instanceZombie',
  {
    id: number;
    instance_type?: number;
    /**
     * Optional here but required in `cfg_instanceTower`, so code that handles both tables must
     * allow for undefined.
     */
    instance_tier?: number;
    name: string;
    instance_lv: number;
    map_afk: number;
    challenge_time: number;
    afk_monster: readonly (readonly number[])[];
    variation?: number;
    mon_variation?: readonly number[];
    player_variation?: readonly number[];
    variation_lv?: Cell;
    level?: string;
    skill?: string;
    fight?: string;
    award_drop_id?: readonly number[];
    item_unlock?: number;
    mop_able?: number;
    /**
     * Its inner lists have no fixed length, whereas `mop_cost` holds pairs.
     */
    mop_times?: readonly (readonly number[])[];
    mop_cost?: readonly Pair[];
    auto_challenge?: number;
    mop_award?: Cell;
  }
>;
