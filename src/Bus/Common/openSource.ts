/** Opens a screen where an item can be obtained. The item shop scrolls to it. `before` runs just before it opens. */
export async function openSource(viewId: ViewId, itemId: number, before: () => void): Promise<void> {
  if (await m.main_m.openViewById(viewId, before)) m.uiMgr.shownUI('PropShopView')?.showItem(itemId);
}
