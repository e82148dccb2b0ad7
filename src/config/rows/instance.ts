/*
 * Registers the kinds of copy in the global `Tables` and describes how a row sets its schedule,
 * challenges, costs and revivals. Only `instance_type` and `instance_name` are required, so code
 * that reads another column must handle its absence. The declaration merges with those of the
 * other tables, which works because the import makes this file a module.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_instance: InstanceRow;
  }
}

/** A kind of copy. */
export type InstanceRow = Row<
  'cfg_instance',
  {
    instance_type: number;
    instance_name: string;
    special_eff?: Cell;
    power_highest?: number;
    power_resume?: Cell;
    power_sell?: Cell;
    refresh_cost?: Cell;
    challenge_num?: number;
    challenge_time?: number;
    open_type?: number;
    /** Weekdays count from 1 to 7; times are "HH:MM:SS". */
    open_duration?: readonly (readonly [weekday: number, start: string, end: string])[];
    challenge_refresh?: Cell;
    challenge_buy?: Cell;
    challenge_price?: readonly Pair[];
    challenge_cd?: number;
    item_cost?: readonly Pair[];
    map_id?: number;
    collect_monster?: Cell;
    radiation_second?: number;
    radiation_limit?: number;
    hp_lost_area?: Cell;
    hp_lost_rate?: number;
    tired_limit?: number;
    tired_refresh?: Cell;
    vip_function?: Cell;
    reborn_type?: number;
    reborn_role_cd?: number;
    /** [revivals, seconds] */
    reborn_time?: readonly Pair[];
    reborn_lag?: number;
    reborn_refresh_time?: Cell;
    /** [currency, price] */
    reborn_cost?: readonly Pair[];
    encourge_able?: number;
    /**
     * A single pair, unlike the lists of pairs in `item_cost` and `reborn_cost`, so it can't be
     * looped over as a list of costs.
     */
    award_buy?: Pair;
    openlv?: Cell;
    award_preview?: readonly number[];
    /** 1 if teams can be formed for it. */
    form_team?: number;
    functionopen?: Cell;
    short_name?: string;
    duration?: number;
    open_time?: Cell;
    times_challenge?: Cell;
  }
>;
