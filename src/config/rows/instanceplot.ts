import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_instanceplot: InstanceplotRow;
  }
}

/** A main-line stage. */
export type InstanceplotRow = Row<
  'cfg_instanceplot',
  {
    id: number;
    chapter: number;
    section: number;
    name: string;
    instance_type?: number;
    open_lv?: readonly [heroes: number, level: number];
    limit_time?: number;
    drop_exp?: number;
    drop_gold?: number;
    /** Items that drop in its field, the most common first. */
    drop_item?: readonly number[];
    item_firstawd?: readonly Pair[];
    gold_firstawd?: readonly Pair[];
    drop_award?: Cell;
    /** [monster, count] */
    boss?: readonly Pair[];
    /** [monster, count] */
    afk_monster?: readonly Pair[];
    afk_elitemonster?: Pair;
    afk_boss?: Pair;
    /** Chances of waves of small monsters, elites and bosses. */
    afk_rate?: readonly number[];
    /** Seconds from one wave to the next. */
    walking_time?: number;
    map_edit?: Cell;
    /** 1 small, 2 big, 3 and 4 boss. */
    point?: number;
    point_num?: number;
    map?: number;
    map_afk?: number;
    dec?: string;
    pos?: readonly [x: number, y: number];
    exp_addition?: Cell;
    gold_addition?: Cell;
    map_drops?: Cell;
    drops_times?: Cell;
    /** Views that help to get stronger. */
    power_up?: readonly number[];
    camera?: Cell;
    animation?: Cell;
    continuous?: number;
    exit_able?: number;
    story_id?: Cell;
    late_time?: number;
    insert_robot?: Cell;
    next_checkpoint?: number;
    stage_chest?: number;
    broadcast?: number;
  }
>;
