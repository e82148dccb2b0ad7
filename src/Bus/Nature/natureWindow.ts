import { TopCoinType } from '#src/config/currency';
import type { TabBtn } from '#src/ui/tab/tabTypes';

/** Key of the tabbed window that holds the talent pages. */
export const NATURE_WINDOW = 'NatureView';
/** Row of cfg_uiview. */
export const NATURE_VIEW_ID = 400601;

/** Keys of the pages. */
export const NaturePage = { talents: 'NatureView', bag: 'NatureBag' } as const;

function page(uiKey: ViewName, showName: string, viewTitle: string, picture: string): TabBtn {
  const hide = (): void => m.uiMgr.hideUI(uiKey);
  return {
    type: NATURE_WINDOW,
    uiKey,
    showName,
    viewTitle,
    icon: `uiRes/main-view/${picture}.png`,
    coinTypes: [TopCoinType.nature, TopCoinType.gold_coin, TopCoinType.diamond],
    onSelect: () => m.uiMgr.showUI(uiKey),
    onUnSelect: hide,
    onClickBackBtn: hide,
  };
}

export function registerNatureWindow(): void {
  m.common_tab.registETabBtn({
    ...page(NaturePage.talents, '天赋', '天赋', 'icon_sys_tianfu'),
    viewId: NATURE_VIEW_ID,
    isShowDot: (show) => show(m.nature_m.showNatureDot()),
  });
  m.common_tab.registETabBtn(page(NaturePage.bag, '背包', '天赋背包', 'icon_sys_tianfubeibao'));
}
