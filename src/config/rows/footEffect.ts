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
    /** The second value of the first pair is the 3D effect. */
    effect: readonly Pair[];
    activation_cost?: readonly Pair[];
    valid?: number;
    icon: string;
    closet_icon?: string;
  }
>;
