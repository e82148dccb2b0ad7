import type { Cell, Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_hero: HeroRow;
  }
}

/** A class. Ids below 1000 are playable; the others belong to monsters and NPCs. */
export type HeroRow = Row<
  'cfg_hero',
  {
    id: number;
    type: number;
    name: string;
    attribute?: readonly Pair[];
    att_speed?: number;
    skill_initi?: readonly number[];
    skill_passive?: readonly number[];
    radius: number;
    /** Its combat position, as shown to the player. */
    attack_type?: string;
    role_feature?: string;
    style?: string;
    model_id: number;
    bindEfCfg?: Cell;
    occupation_icon?: string;
    describe_icon?: readonly string[];
    call_effect?: Cell;
  }
>;
