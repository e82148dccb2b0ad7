const QUICK_USE = 'EasyUseUIView';

/** Offers what came into the bag for immediate use. */
export function showQuickUse(): void {
  if (m.bag_m.getTopEasyData()) void m.uiMgr.showUI(QUICK_USE);
}

export function hideQuickUse(): void {
  if (m.uiMgr.isShowing(QUICK_USE)) m.uiMgr.hideUI(QUICK_USE);
}
