import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_attribute: AttributeRow;
  }
}

/** An attribute of a fighter. */
export type AttributeRow = Row<
  'cfg_attribute',
  {
    id: number;
    zeor_judge?: number;
    /** Its name in code and formulas. */
    att_name: string;
    att_icon?: string;
    type?: number;
    initial?: number;
    /** Set if a summon inherits it from its master. */
    inherit?: number;
    display_name: string;
    /** How its value is formatted. */
    display_rule?: number;
    dec?: string;
    ce?: number;
    score?: number;
  }
>;
