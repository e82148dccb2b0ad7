import type { List } from '#engine';
import { type ItemLook, itemLook } from '#src/Bus/Common/itemLook';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';

interface DropEntry extends ItemLook {
  readonly itemId: number;
}

/** Makes a tap on an item open its tip. */
export const initDrops = (list: CellList): void =>
  cellsOf(list, { tap: ({ itemId }: DropEntry) => void GameUtil.openItemsTip(itemId) });

/** Shows a boss's possible drops and returns how many there are. */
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
