/*
 * Registers `cfg_hyperlink`, where only the `id` is sure to be present.
 */
import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_hyperlink: HyperlinkRow;
  }
}

export type HyperlinkRow = Row<
  'cfg_hyperlink',
  {
    id: number;
    conversion?: string;
    view?: number;
  }
>;
