import type { List } from '#engine';
import { type ItemLook, itemLook } from '#src/Bus/Common/itemLook';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { GameUtil } from '#src/framework/game/GameUtil';

interface DropEntry extends ItemLook {
  readonly itemId: number;
}

/** A tap on an item tells about it. */
export const initDrops = (list: List): void =>
  untypedCellsOf<DropEntry>(list, { tap: ({ itemId }) => void GameUtil.openItemsTip(itemId) });

/** What a boss may leave behind. Answers how many kinds that are. */
export function showDrops(
  list: List,
  copyId: number,
  width: { readonly perItem: number; readonly most: number },
): number {
  const [award] = m.RadJungle_m.getRadBossOneData(copyId)?.award ?? [];
  const items = (award && m.st.getGiftContItem(award)) || [];
  list.array = items.map(([itemId, count]): DropEntry => ({ itemId, ...itemLook(itemId, count) }));
  list.width = Math.min(width.perItem * items.length - list.spaceX, width.most);
  list.centerX = 0;
  return items.length;
}
