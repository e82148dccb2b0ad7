import type { Pair } from '#src/config/rows/Row';

export enum SuitType {
  GeneralSuit = 0,
  EliteSuit = 1,
}

/** A tier of a part, on one of the two ladders. The part's next tier has the next id. */
export interface SuitStep {
  readonly id: number;
  readonly part: number;
  /** 0 means not activated yet. */
  readonly tier: number;
  readonly quality: number;
  /** The cost of the next tier. */
  readonly cost?: readonly Pair[];
  /** The refund for splitting the part. */
  readonly returns: readonly Pair[];
  /** Row of the suit that it belongs to. */
  readonly suit: number;
  readonly name: string;
  readonly src: string;
  /** One of these general steps must be reached before the next tier. */
  readonly needs: readonly number[];
}

const common = ({ quality = 1, return_item = [], suit_attribute, parts_name = '', src = '' }: Row) => ({
  quality,
  returns: return_item,
  suit: suit_attribute,
  name: parts_name,
  src,
});
type Row = Tables['cfg_itemequipsuitstage'] | Tables['cfg_itemequipsuitintensify'];

function generalStep(id: number): SuitStep | undefined {
  const row = m.st.getGeneralSuitInfo(id);
  return row && { id, part: row.suit_parts, tier: row.suit_lv, cost: row.suit_item, needs: [], ...common(row) };
}

function eliteStep(id: number): SuitStep | undefined {
  const row = m.st.getEliteSuitInfo(id);
  if (!row) return undefined;
  const { intensify_parts, intensify_lv, intensify_item, intensify_lcondition = [] } = row;
  return {
    id,
    part: intensify_parts,
    tier: intensify_lv,
    cost: intensify_item,
    needs: intensify_lcondition,
    ...common(row),
  };
}

export const stepOf = (kind: SuitType, id: number): SuitStep | undefined =>
  kind === SuitType.EliteSuit ? eliteStep(id) : generalStep(id);

/** Returns whether any part's upgrade costs the item. */
export function isSuitMaterial(itemId: number): boolean {
  const { cfg_itemequipsuitstage, cfg_itemequipsuitintensify } = m.st.table;
  const costs = (cost: readonly Pair[] = []): boolean => cost.some(([id]) => id === itemId);
  return (
    [...cfg_itemequipsuitstage.rows.values()].some(({ suit_item }) => costs(suit_item)) ||
    [...cfg_itemequipsuitintensify.rows.values()].some(({ intensify_item }) => costs(intensify_item))
  );
}
