import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_emoji: EmojiRow;
  }
}

export type EmojiRow = Row<
  'cfg_emoji',
  {
    id: number;
    /** 1 normal, 2 for VIPs. */
    type: number;
    format?: string;
    /** The code that stands for it in a text. */
    substitution: string;
    path?: string;
  }
>;
