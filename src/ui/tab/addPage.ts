import { TopCoinType } from '#src/config/currency';
import type { ViewRef } from '../manager/ViewRegistry';
import { keyOf } from '../view/UIBaseComp';
import type { TabBtn } from './tabTypes';

export const DEFAULT_COINS = [TopCoinType.gold_coin, TopCoinType.diamond];

interface Options extends Partial<Omit<TabBtn, 'type' | 'coinTypes' | 'isShowDot'>> {
  /** Label of the tab and title of the window. */
  readonly title?: string;
  /** Type of the window. Defaults to the view's name, for a page with a window of its own. */
  readonly window?: string;
  /** Currencies at the top. Defaults to gold and diamonds. */
  readonly coins?: readonly number[];
  /** Returns whether the tab has a red dot. */
  readonly dot?: () => unknown;
}

/** The arguments that describe a page: its row of `cfg_uiview` with what differs from it, or everything. */
type Page = [row: ViewId, options?: Options] | [page: Options & { readonly title: string }];

/** Path of an icon that stands for a feature. */
export const systemIcon = (name: string): string => `uiRes/main-view/icon_sys_${name}.png`;

/**
 * Adds a page to a tabbed window. The view is shown while its tab is selected. A row of `cfg_uiview` gives title, icon
 * and order, and hides the tab until its function is unlocked.
 *
 * ```ts
 * addPage(RideMainView, 391601, { window: TabViewType.Ride, dot: () => this.hasNews });
 * ```
 */
export function addPage(view: ViewRef, ...page: Page): void {
  m.common_tab.registETabBtn(pageOf(view, ...page));
}

/** Returns the page without adding it, for windows whose pages change. */
export function pageOf(view: ViewRef, ...[row, options]: Page): TabBtn {
  const key = typeof view === 'string' ? view : (keyOf(view) ?? '');
  const hide = (): void => m.uiMgr.hideUI(view);
  const page: Options = typeof row === 'number' ? { ...lookOf(row), ...options } : row;
  const { title, window = key, coins = DEFAULT_COINS, dot, ...rest } = page;
  return {
    type: window,
    uiKey: key,
    showName: title,
    viewTitle: title,
    coinTypes: coins,
    ...(dot && { isShowDot: (show) => show(dot()) }),
    onSelect: () => m.uiMgr.showUI(view),
    onUnSelect: hide,
    onClickBackBtn: hide,
    ...rest,
  };
}

function lookOf(viewId: ViewId): Options {
  const { name, btnpath, order } = m.st.table.cfg_uiview.row(viewId) ?? {};
  return { title: name, icon: btnpath, viewId, sortPriority: order };
}
