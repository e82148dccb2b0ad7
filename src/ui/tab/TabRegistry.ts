import type { ETabViewConfig, TabBtn } from './tabTypes';

/** Registry of the tabbed windows and their buttons. */
export class TabRegistry {
  readonly tabViewConfigMap = new Map<string, ETabViewConfig>();

  getTabView(type: string): ETabViewConfig | undefined {
    return this.tabViewConfigMap.get(type);
  }

  hasRegiestBtn(button: TabBtn | null | undefined): boolean {
    const buttons = button && this.getTabView(button.type ?? '')?.tabBtns;
    return buttons?.some(({ uiKey }) => uiKey === button?.uiKey) ?? false;
  }

  /**
   * Registers a window. If the type is already known, only the buttons are added; a config without buttons replaces the
   * old one and inherits its buttons.
   */
  registETabView(config: ETabViewConfig | null | undefined): void {
    if (!config) return;
    const { type, tabBtns } = config;
    if (!type) {
      ELog.w('注册类型为空');
      return;
    }
    const known = this.getTabView(type);
    if (known && tabBtns?.length) {
      for (const button of [...tabBtns]) this.add(button, type);
      return;
    }
    if (known?.tabBtns) config.tabBtns = known.tabBtns;
    this.tabViewConfigMap.set(type, config);
    for (const button of config.tabBtns ?? []) setPriority(button);
    sortTabBtns(config);
  }

  /** Adds a page. The flags apply only if its window is not registered yet. */
  registETabBtn(button: TabBtn | null | undefined, onlyShowBackBtn = false, isShowTabBar = true): void {
    if (!button) return;
    const type = button.type ?? '';
    if (this.getTabView(type)) this.add(button, type);
    else this.registETabView({ type, onlyShowBackBtn, isShowTabBar, tabBtns: [button] });
  }

  private add(button: TabBtn, type: string): void {
    const config = this.getTabView(type)!;
    config.tabBtns ??= [];
    if (config.tabBtns.some(({ uiKey }) => uiKey === button.uiKey)) {
      ELog.w(`重复注册：${type}`);
      return;
    }
    setPriority(button);
    config.tabBtns.push(button);
    sortTabBtns(config);
  }
}

/** Buttons of equal priority keep the order of their registration. */
export function sortTabBtns({ tabBtns }: ETabViewConfig): void {
  tabBtns?.sort((a, b) => (a.sortPriority ?? 0) - (b.sortPriority ?? 0));
}

function setPriority(button: TabBtn): void {
  const row = button.viewId ? m.st.table.cfg_uiview.row(button.viewId) : undefined;
  button.sortPriority = row?.order || button.sortPriority || Number.MAX_VALUE;
}
