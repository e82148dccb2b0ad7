import type { BagStack } from '#src/Bus/Bag/bagTypes';
import type { Pair } from '#src/config/rows/Row';
import type { Pt_EquipList } from '#src/proto';

/** A piece of equipment that goes into a recipe: from the bag, or worn by a hero. */
export type Piece = BagStack | Pt_EquipList;

export const isWorn = (piece: Piece): piece is Pt_EquipList => 'pos' in piece;
export const itemIdOf = (piece: Piece): number => (isWorn(piece) ? piece.item_id : piece.base_id);

/** The score of the piece itself. That of a worn one also tells which pieces could replace it. */
export const scoreOf = (piece: Piece): number => (isWorn(piece) ? piece.own_score : piece.score);

/** A material slot of a recipe. A slot that accepts nothing is locked. */
export class SynSelectObj {
  /** The piece that the player has chosen. */
  selected_data: Piece | undefined;

  constructor(
    /** For an equipment slot, the item ids it accepts. */
    readonly compound_id?: readonly number[],
    /** For an item slot, the item id and count. */
    readonly prop?: Pair,
  ) {}
}
