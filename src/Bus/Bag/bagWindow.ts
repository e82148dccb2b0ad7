/*
 * Lists the bag's views and adds the bag and storage pages to one tabbed window. The pages are in
 * the list as well, next to the popups, while registerBagWindow() gives the two pages their title
 * and icon.
 */
import { addPage, systemIcon } from '#src/ui/tab/addPage';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { BagPopUIView } from './BagPopUIView';
import { BagUIView } from './BagUIView';
import { EasyUseUIView } from './EasyUseUIView';
import { EquipGuardTip } from './EquipGuardTip';
import { NSelOneGoodsUIView } from './NSelOneGoodsUIView';
import { StorageUIView } from './StorageUIView';
import { UseGoodsUIView } from './UseGoodsUIView';

/**
 * Name of the window around the pages, distinct from the names of the pages themselves. Both pages
 * must be registered with it to share the window.
 */
export const BAG_WINDOW = 'BagView';

/** Views that other features open by name. */
export const bagViews: readonly ViewClass[] = [
  BagUIView,
  StorageUIView,
  BagPopUIView,
  UseGoodsUIView,
  NSelOneGoodsUIView,
  EasyUseUIView,
  EquipGuardTip,
];

/** Registers the tabbed window with the bag and storage pages. */
export function registerBagWindow(): void {
  addPage(BagUIView, { title: '背包', icon: systemIcon('beibao'), window: BAG_WINDOW });
  addPage(StorageUIView, { title: '仓库', icon: systemIcon('cangku'), window: BAG_WINDOW });
}
