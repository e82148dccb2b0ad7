/*
 * Types the dyes in the global `Tables`. A dye has a `color_id` instead of an `id`, and names its
 * fashion in `fasion_id`.
 */
import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_color: ColorRow;
  }
}

/** A dye of a fashion. */
export type ColorRow = Row<
  'cfg_color',
  {
    color_id: number;
    fasion_id: number;
    name: string;
    icon?: string;
    attributes?: readonly Pair[];
    cost?: readonly Pair[];
    /** [class, model] */
    model?: readonly Pair[];
  }
>;
