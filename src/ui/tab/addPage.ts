import { TopCoinType } from '#src/config/currency';
import type { ViewRef } from '../manager/ViewRegistry';
import { keyOf } from '../view/UIBaseComp';
import type { TabBtn } from './tabTypes';

const DEFAULT_COINS = [TopCoinType.gold_coin, TopCoinType.diamond];

/** The look of a page without a row of `cfg_uiview`. */
interface Look {
  /** Label of the tab and title of the window. */
  readonly title: string;
  readonly icon?: string;
}

/** Every other field replaces what the page would have by itself. */
interface Options extends Partial<Omit<TabBtn, 'type' | 'coinTypes' | 'isShowDot'>> {
  /** Type of the window. Defaults to the view's name, for a page with a window of its own. */
  readonly window?: string;
  /** Currencies at the top. Defaults to gold and diamonds. */
  readonly coins?: readonly number[];
  /** Returns whether the tab has a red dot. */
  readonly dot?: () => unknown;
}

/** Path of an icon that stands for a feature. */
export const systemIcon = (name: string): string => `uiRes/main-view/icon_sys_${name}.png`;

/**
 * Adds a page to a tabbed window. The view is shown while its tab is selected. `look` is a row of `cfg_uiview`, which
 * gives title, icon and order, and hides the tab until its function is unlocked.
 *
 * ```ts
 * addPage(RideMainView, 391601, { window: TabViewType.Ride, dot: () => this.hasNews });
 * ```
 */
export function addPage(view: ViewRef, look: ViewId | Look, options?: Options): void {
  m.common_tab.registETabBtn(pageOf(view, look, options));
}

/** Returns the page without adding it, for windows whose pages change. */
export function pageOf(view: ViewRef, look: ViewId | Look, options: Options = {}): TabBtn {
  const { window, coins = DEFAULT_COINS, dot, ...rest } = options;
  const key = typeof view === 'string' ? view : (keyOf(view) ?? '');
  const { title, icon, ...place }: ReturnType<typeof lookOf> = typeof look === 'number' ? lookOf(look) : look;
  const hide = (): void => m.uiMgr.hideUI(view);
  return {
    type: window ?? key,
    uiKey: key,
    showName: title,
    viewTitle: rest.showName ?? title,
    icon,
    coinTypes: coins,
    ...place,
    ...(dot && { isShowDot: (show) => show(dot()) }),
    onSelect: () => m.uiMgr.showUI(view),
    onUnSelect: hide,
    onClickBackBtn: hide,
    ...rest,
  };
}

function lookOf(viewId: ViewId): Look & Pick<TabBtn, 'viewId' | 'sortPriority'> {
  const { name = '', btnpath, order } = m.st.table.cfg_uiview.row(viewId) ?? {};
  return { title: name, icon: btnpath, viewId, sortPriority: order };
}
