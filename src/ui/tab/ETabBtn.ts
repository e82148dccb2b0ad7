import { type Callback, runCallback, set } from '#engine';
import type { ViewClass } from '../view/UIBaseComp';
import { DEFAULT_COINS } from './addPage';
import type { TabBtn } from './tabTypes';

type IsDotted = () => unknown;

/** Tab button of a shop, which is told each time its page has been shown. Other pages are added with `addPage`. */
export class ETabBtn implements TabBtn {
  sortPriority = Number.MAX_VALUE;
  coinTypes: readonly number[] = DEFAULT_COINS;
  viewDesText = '';
  icon?: string;
  viewTitle?: string;
  viewId?: ViewId;
  /** Called with the page's key and view after the page is shown. */
  selectedFunc: Callback;
  private isDotted: IsDotted = () => false;

  constructor(
    readonly type: string,
    readonly uiPanelCls: ViewClass,
    readonly showName: string,
    readonly uiKey: string,
  ) {}

  static create(
    type: string,
    view: ViewClass,
    showName: string,
    icon?: string,
    viewTitle?: string,
    coinTypes?: readonly number[] | null,
    viewId?: ViewId,
    viewDesText = '',
    uiKey?: string,
    isDotted?: IsDotted | null,
  ): ETabBtn {
    const button = new ETabBtn(type, view, showName, uiKey || view._name || '');
    const order = m.st.table.cfg_uiview.row(viewId)?.order;
    set(button, {
      icon,
      viewId,
      viewDesText,
      viewTitle: viewTitle || showName,
      coinTypes: coinTypes ?? DEFAULT_COINS,
      sortPriority: order || Number.MAX_VALUE,
      ...(isDotted && { isDotted }),
    });
    return button;
  }

  /** Takes name, icon and key from a row of `cfg_uiview`. */
  static createById(
    viewId: ViewId,
    type: string,
    view: ViewClass,
    coinTypes?: readonly number[] | null,
    isDotted?: IsDotted | null,
    uiKey?: string,
    viewDesText = '',
  ): ETabBtn | undefined {
    const row = m.st.table.cfg_uiview.row(viewId);
    if (!row) return undefined;
    const { name, btnpath, view: key } = row;
    return ETabBtn.create(type, view, name, btnpath, name, coinTypes, viewId, viewDesText, uiKey || key, isDotted);
  }

  isShowDot(callback: (shows: unknown) => void): void {
    callback(this.isDotted());
  }

  async onSelect(): Promise<void> {
    const view = await m.uiMgr.showUI(this.uiPanelCls);
    // The window was closed or switched to another page in the meantime.
    if (!view?.isShow()) return;
    void m.common_tab.showETabViewByType(this.type, this.uiKey);
    runCallback(this.selectedFunc, [this.uiKey, view]);
  }

  onUnSelect(): void {
    m.uiMgr.hideUI(this.uiPanelCls);
  }

  onClickBackBtn(): void {
    m.uiMgr.hideUI(this.uiPanelCls);
  }
}
