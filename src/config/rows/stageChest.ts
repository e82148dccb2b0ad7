import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_stageChest: StageChestRow;
  }
}

/** A progress chest of a chapter. */
export type StageChestRow = Row<
  'cfg_stageChest',
  {
    id: number;
    chapter: number;
    /** The progress at which it is reached, as display text. */
    progress: string;
    checkpoint: number;
    gene_collection?: readonly number[];
    boss_unlock?: readonly number[];
    awards: readonly Pair[];
    create_new_chara?: number;
  }
>;
