import { TopCoinType } from '#src/config/currency';
import type { TabBtn } from '#src/ui/tab/tabTypes';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { BagPopUIView } from './BagPopUIView';
import { BagUIView } from './BagUIView';
import { EasyUseUIView } from './EasyUseUIView';
import { EquipGuardTip } from './EquipGuardTip';
import { NSelOneGoodsUIView } from './NSelOneGoodsUIView';
import { StorageUIView } from './StorageUIView';
import { UseGoodsUIView } from './UseGoodsUIView';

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

function page(view: ViewClass & { readonly _name: string }, name: string, icon: string): TabBtn {
  const hide = (): void => m.uiMgr.hideUI(view);
  return {
    type: BAG_WINDOW,
    uiKey: view._name,
    viewTitle: name,
    showName: name,
    icon: `uiRes/main-view/icon_sys_${icon}.png`,
    coinTypes: [TopCoinType.gold_coin, TopCoinType.diamond],
    onSelect: () => m.uiMgr.showUI(view),
    onUnSelect: hide,
    onClickBackBtn: hide,
  };
}

/** Registers the tabbed window with the bag and storage pages. */
export function registerBagWindow(): void {
  const tabBtns = [page(BagUIView, '背包', 'beibao'), page(StorageUIView, '仓库', 'cangku')];
  m.common_tab.registETabView({ type: BAG_WINDOW, isShowTabBar: true, tabBtns });
}
