import { partition } from 'es-toolkit';
import type { Player } from '#server/game/Player';

/** Begins the log's line about goods without a row. */
export const UNKNOWN_GOODS = 'gave nothing for';

/**
 * Returns the goods that the table has. Others would fill the bag with something that nobody can see, use or sell, so
 * they are a fault of whatever gives them.
 */
export function knownGoods<Entry extends readonly [kind: number, ...numbers: number[]]>(
  { game }: Player,
  table: 'cfg_item' | 'cfg_gene',
  goods: readonly Entry[],
): readonly Entry[] {
  const [known, unknown] = partition(goods, ([kind]) => game.tables[table].row(kind) !== undefined);
  if (unknown.length > 0) game.log(`${UNKNOWN_GOODS} ${JSON.stringify(unknown)}, which ${table} lacks`);
  return known;
}
