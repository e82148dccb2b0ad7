import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_footEffect: FootEffectRow;
  }
}

/** A footprint. */
export type FootEffectRow = Row<
  'cfg_footEffect',
  {
    id: number;
    name: string;
    detail?: string;
    /** The first entry is the 3D effect. */
    effect: readonly (readonly [kind: number, effect: string])[];
    activation_cost?: readonly Pair[];
    valid?: number;
    icon: string;
    closet_icon?: string;
  }
>;
