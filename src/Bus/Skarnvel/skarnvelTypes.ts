import type { Image, Label, List } from '#engine';
import { BagPopType } from '#src/Bus/Bag/bagTypes';
import { itemLook } from '#src/Bus/Common/itemLook';
import type { Pair } from '#src/config/rows/Row';
import type { Pt_Goods } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellList } from '#src/ui/children';

export const HOME_VIEW = 'SkarnvelExploreView';
export const STAGE_VIEW = 'SkarnvelView';
/** The type of the tabbed window. */
export const WINDOW = 'Skarnvel';

/** The scene behind the stage screen. */
export enum SceneState {
  cards = 1,
  fight,
}

export const picture = (file: string): string => `uiRes/skarnvel/${file}`;

export const pairsOf = (goods: readonly Pt_Goods[] = []): Pair[] => goods.map(({ base_id, num }) => [base_id, num]);

/** Fills a list of one row, and makes it as wide as its first `most` cells so that it stays centred. */
export function fillRow(list: List, items: readonly unknown[], cellWidth: number, most = 5): void {
  const count = Math.max(1, Math.min(items.length, most));
  list.repeatX = count;
  list.width = count * (cellWidth + list.spaceX) - list.spaceX;
  list.array = items;
}

export const openItem = (itemId: number): void => void m.bag_m.setCurBagPopData(null, itemId, BagPopType.datailsPop);

/** Sets up a list to show [item, count] pairs. A count of 1 is hidden, and a tap opens the item's tip. */
export function asItemList(list: CellList<{ frame: Image; icon: Image; num: Label }>): void {
  cellsOf(list, {
    draw: (cell, [item, count]: Pair) => {
      const { frame, icon, num } = itemLook(item, count);
      cell.frame.skin = frame;
      cell.icon.skin = icon;
      cell.num.text = num;
    },
    tap: ([item]) => openItem(item),
  });
}

export const ITEM_WIDTH = 110;

/** Shows items without their counts. */
export const showPreview = (list: List, items: readonly number[]): void =>
  fillRow(
    list,
    items.map((item) => [item, 1]),
    ITEM_WIDTH,
  );
