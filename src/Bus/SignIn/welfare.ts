import { timer } from '#engine';
import { TabViewType } from '#src/ui/tab/tabTypes';
import type { ViewClass } from '#src/ui/view/UIBaseComp';

// Main screen button of the "Welfare" window, to which several features add a page.

const BUTTON = 202;
const HIDE_WAIT_AFTER = 100;

export const openWelfare = (view: ViewClass): Promise<void> =>
  m.common_tab.showETabViewByType(TabViewType.Welfare, view._name);

/** Opens a page and shows the wait overlay until its request has a reply. */
export async function openWelfareAndWait(view: ViewClass, request: () => Promise<unknown>): Promise<void> {
  await openWelfare(view);
  await m.YMain.showChangeWait();
  m.YMain.updateWaitViewContent('正在请求', 0);
  await request();
  timer.once(HIDE_WAIT_AFTER, null, () => m.YMain.hideChangeWait());
}

export const refreshWelfareButton = (): void => m.main_m.updateBtnById(BUTTON);

export function refreshWelfareDots(): void {
  refreshWelfareButton();
  m.common_tab.refreshETabViewBtns();
}
