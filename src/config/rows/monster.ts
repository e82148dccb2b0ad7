/*
 * Puts monsters, NPCs and other placed objects into one row shape. Only the id, name and type are
 * required, so code must cope with a missing model, level or attribute list.
 */
import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_monster: MonsterRow;
  }
}

/** A monster, an NPC or any other object placed on a map. */
export type MonsterRow = Row<
  'cfg_monster',
  {
    id: number;
    monstername: string;
    monstertype: number;
    model?: number;
    range_hate?: number;
    /** Its class. */
    profession?: number;
    mon_attribute?: readonly Pair[];
    lv?: number;
    /**
     * A Cell, unlike the plain number that cfg_item has under this name.
     */
    dropid?: Cell;
    monsterexp?: number;
    monster_gold?: Cell;
    radiation_add?: number;
    reborn_cd?: number;
    collect_time?: number;
    desc?: string;
    show_isable?: number;
    show_blood?: number;
    show_award?: Cell;
    time_slow?: Cell;
    lvl_press?: Cell;
    combat_press?: Cell;
    dialog?: string;
    dialog_cd?: number;
    uiview?: ViewId;
  }
>;
