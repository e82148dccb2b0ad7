import { timer } from '#engine';
import { TopCoinType } from '#src/config/currency';
import { type TabBtn, TabViewType } from '#src/ui/tab/tabTypes';
import type { ViewClass } from '#src/ui/view/UIBaseComp';

// Main screen button of the "Welfare" window, to which several features add a page.

const BUTTON = 202;
const HIDE_WAIT_AFTER = 100;

interface WelfarePage extends Pick<TabBtn, 'viewDesText' | 'viewDesTextConfig'> {
  readonly view: ViewClass;
  readonly title: string;
  readonly icon: string;
  readonly viewId: number;
  /** Defaults to gold and diamonds. */
  readonly coinTypes?: readonly number[];
  isDotted(): boolean;
}

/** Adds a page that is shown while its tab is selected. */
export function addWelfarePage({ view, title, isDotted, ...look }: WelfarePage): void {
  const hide = (): void => m.uiMgr.hideUI(view);
  m.common_tab.registETabBtn({
    coinTypes: [TopCoinType.gold_coin, TopCoinType.diamond],
    ...look,
    type: TabViewType.Welfare,
    uiKey: view._name ?? '',
    showName: title,
    viewTitle: title,
    onSelect: () => m.uiMgr.showUI(view),
    onUnSelect: hide,
    onClickBackBtn: hide,
    isShowDot: (show) => show(isDotted()),
  });
}

export const openWelfare = (view: ViewClass): Promise<void> =>
  m.common_tab.showETabViewByType(TabViewType.Welfare, view._name);

/** Opens a page and shows the wait overlay until its request has a reply. */
export async function openWelfareAndWait(view: ViewClass, request: (onReply: () => void) => unknown): Promise<void> {
  await openWelfare(view);
  await m.YMain.showChangeWait();
  m.YMain.updateWaitViewContent('正在请求', 0);
  request(() => timer.once(HIDE_WAIT_AFTER, null, () => m.YMain.hideChangeWait()));
}

export const refreshWelfareButton = (): void => m.main_m.updateBtnById(BUTTON);

export function refreshWelfareDots(): void {
  refreshWelfareButton();
  m.common_tab.refreshETabViewBtns();
}
