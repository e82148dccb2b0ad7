import type { BagStack } from '#src/Bus/Bag/bagTypes';
import type { Pair } from '#src/config/rows/Row';
import type { Pt_EquipList } from '#src/proto';

/** A piece of equipment that goes into a recipe: from the bag, or worn by a hero. */
export type Piece = BagStack | Pt_EquipList;

export const isWorn = (piece: Piece): piece is Pt_EquipList => 'pos' in piece;
export const itemIdOf = (piece: Piece): number => (isWorn(piece) ? piece.item_id : piece.base_id);

/** A place for a material of a recipe. One that takes nothing is locked. */
export class SynSelectObj {
  /** The piece that the player has chosen. */
  selected_data: Piece | undefined;

  constructor(
    /** Equipment: any one of these items. */
    readonly compound_id?: readonly number[],
    /** An item, and how many. */
    readonly prop?: Pair,
  ) {}
}
