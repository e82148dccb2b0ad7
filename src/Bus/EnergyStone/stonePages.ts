import { MainButton } from '#src/config/buttonIds';
import { addPage } from '#src/ui/tab/addPage';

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
  m.main_m.updateBtnById(MainButton.energyStones);
}

export function registerStoneWindow(): void {
  const page = (title: string, picture: string) => ({
    title,
    icon: `uiRes/main-view/${picture}.png`,
    window: ETabEnergyStoneType,
    coins: [],
  });
  const { insert, unlock, intensify, bag } = StonePage;
  const { energystone_m } = m;
  addPage(insert, { ...page('能量石吸收', 'icon_sys_nengliangshi'), dot: () => energystone_m.redDotInsert() });
  addPage(unlock, { ...page('能量石解锁', 'nengliangshijiesuo'), dot: () => energystone_m.redDotUnlock() });
  addPage(intensify, {
    ...page('能量石强化', 'icon_sys_nengliangshiqianghua'),
    dot: () => energystone_m.redDotIntensify(),
  });
  // This page is shown once its stones have been fetched.
  addPage(bag, { ...page('能量石背包', 'nengliangshibeibao'), onSelect: () => energystone_m.reqBag() });
}
