import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_attributedisplay: AttributedisplayRow;
  }
}

/** An attribute that the role screen lists. */
export type AttributedisplayRow = Row<
  'cfg_attributedisplay',
  {
    id: number;
    group: number;
    sort: number;
  }
>;
