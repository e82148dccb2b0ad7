import type { Pair, Row } from './Row';

declare global {
  interface Tables {
    cfg_stageChest: StageChestRow;
  }
}

/** A chest on the way through a chapter. */
export type StageChestRow = Row<
  'cfg_stageChest',
  {
    id: number;
    chapter: number;
    /** How far on the way it lies, in words. */
    progress: string;
    checkpoint: number;
    gene_collection?: readonly number[];
    boss_unlock?: readonly number[];
    awards: readonly Pair[];
    create_new_chara?: number;
  }
>;
