import type { TabBtn } from '#src/ui/tab/tabTypes';

/** The window that holds the pages of the energy stones. */
export const ETabEnergyStoneType = 'EnergyStone';

/** View names of the pages. */
export const StonePage = {
  insert: 'EnergyStoneInsertView',
  unlock: 'EnergyStoneUnlockView',
  intensify: 'EnergyStoneIntensifyView',
  bag: 'EnergyStoneBagView',
} as const;
export type StonePage = (typeof StonePage)[keyof typeof StonePage];

export const openStonePage = (page: StonePage): Promise<void> =>
  m.common_tab.showETabViewByType(ETabEnergyStoneType, page);

/** Refreshes the red dots on the tabs and the main screen button. */
export function refreshDots(): void {
  m.common_tab.refreshETabViewBtns(ETabEnergyStoneType);
  m.main_m.updateBtnById(403);
}

const icon = (name: string): string => `uiRes/main-view/${name}.png`;

function page(uiKey: StonePage, title: string, picture: string, hasRedDot?: () => boolean): TabBtn {
  const hide = (): void => m.uiMgr.hideUI(uiKey);
  return {
    uiKey,
    showName: title,
    viewTitle: title,
    icon: icon(picture),
    onSelect: () => m.uiMgr.showUI(uiKey),
    onUnSelect: hide,
    onClickBackBtn: hide,
    ...(hasRedDot && { isShowDot: (show) => show(hasRedDot()) }),
  };
}

export function registerStoneWindow(): void {
  const { insert, unlock, intensify, bag } = StonePage;
  m.common_tab.registETabView({
    type: ETabEnergyStoneType,
    isShowTabBar: true,
    tabBtns: [
      page(insert, '能量石吸收', 'icon_sys_nengliangshi', () => m.energystone_m.redDotInsert()),
      page(unlock, '能量石解锁', 'nengliangshijiesuo', () => m.energystone_m.redDotUnlock()),
      page(intensify, '能量石强化', 'icon_sys_nengliangshiqianghua', () => m.energystone_m.redDotIntensify()),
      // This page is shown once its stones have been fetched.
      { ...page(bag, '能量石背包', 'nengliangshibeibao'), onSelect: () => m.energystone_m.reqBag() },
    ],
  });
}
