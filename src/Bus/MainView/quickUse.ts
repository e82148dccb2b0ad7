const QUICK_USE = 'EasyUseUIView';

/** Shows the quick-use popup if the bag has a new item for it. */
export function showQuickUse(): void {
  if (m.bag_m.getTopEasyData()) void m.uiMgr.showUI(QUICK_USE);
}

export function hideQuickUse(): void {
  m.uiMgr.hideUI(QUICK_USE);
}
