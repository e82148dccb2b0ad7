import { addPage, systemIcon } from '#src/ui/tab/addPage';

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

export function registerStoneWindow(): void {
  const { insert, unlock, intensify, bag } = StonePage;
  const page = { window: ETabEnergyStoneType, coins: [] };
  const icon = (name: string): string => `uiRes/main-view/${name}.png`;
  addPage(
    insert,
    { title: '能量石吸收', icon: systemIcon('nengliangshi') },
    { ...page, dot: () => m.energystone_m.redDotInsert() },
  );
  addPage(
    unlock,
    { title: '能量石解锁', icon: icon('nengliangshijiesuo') },
    { ...page, dot: () => m.energystone_m.redDotUnlock() },
  );
  addPage(
    intensify,
    { title: '能量石强化', icon: systemIcon('nengliangshiqianghua') },
    { ...page, dot: () => m.energystone_m.redDotIntensify() },
  );
  // This page is shown once its stones have been fetched.
  const showBag = () => m.energystone_m.reqBag();
  addPage(bag, { title: '能量石背包', icon: icon('nengliangshibeibao') }, { ...page, onSelect: showBag });
}
