import type { Row } from './Row';

declare global {
  interface Tables {
    cfg_language: LanguageRow;
  }
}

/** A text of the game. "$0" is its first argument. */
export type LanguageRow = Row<
  'cfg_language',
  {
    id: number;
    var?: string;
    zh: string;
    zh_tw?: string;
    us?: string;
  }
>;
