import { timer } from '#engine';

/** Lets the page draw the reply before the cover goes. */
const UNCOVER_AFTER_MS = 100;

/**
 * Opens a page of a tabbed window and covers it until its request has a reply. If the request fails, the window closes
 * again. Returns whether the page is open and up to date. The player can close the page while its files load, and then
 * nothing is requested or covered.
 */
export async function openAndRequest(
  window: string,
  page: ViewName,
  request: () => Promise<boolean>,
  text = '正在请求',
): Promise<boolean> {
  await m.common_tab.showETabViewByType(window, page);
  if (!m.uiMgr.isShowing(page)) {
    // Without its files, the window has no page selected. A tap on the tab would then open the page without the request.
    if (m.common_tab.isShowETabViewByType(window) && !m.common_tab.etabView?.curUIKey) m.common_tab.hideETabView();
    return false;
  }
  await m.YMain.showChangeWait();
  m.YMain.updateWaitViewContent(text, 0);
  let isFine = false;
  try {
    isFine = await request();
  } finally {
    if (!isFine) m.common_tab.hideETabView();
    timer.once(isFine ? UNCOVER_AFTER_MS : 0, null, () => m.YMain.hideChangeWait());
  }
  return isFine;
}
