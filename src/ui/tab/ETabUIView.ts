import { type DisplayNode, NodeEvent } from '#engine';
import { ResConfig } from '#src/config/ResConfig';
import { distinctBySet } from '#src/framework/util/lists';
import { cellsOf } from '../cells';
import type { CellOf } from '../children';
import { EngineUtil } from '../EngineUtil';
import { LayerType } from '../layers/LayerType';
import { catchStrayTaps } from '../layers/strayTaps';
import { viewNamed } from '../manager/ViewRegistry';
import { ETabViewUI } from '../scenes/common/ETabViewUI';
import { ScreenConst } from '../view/ScreenConst';
import { UIEventKey } from '../view/UIEventKey';
import { LabelType, UIPanel } from '../view/UIPanel';
import { ClickMask } from './ClickMask';
import { sortTabBtns } from './TabRegistry';
import { type ETabViewConfig, type HelpPlace, type TabBtn, TabViewType } from './tabTypes';

declare global {
  interface Views {
    ETabUIView: ETabUIView;
  }
}

const { atlas } = ResConfig.engineUIRes;

const DEFAULT_ICON = 'uiRes/main-view/icon_02.png';
const TITLE_MARGIN = 80;
const MOST_COINS = 3;
/** With this many tabs the list takes the whole bar. */
const FULL_BAR = 4;
const WIDEST_TAB = 150;
const NARROWEST_TAB = 90;
const DESIGN_CENTER = 375;

/** One selection of a page. */
interface Selection {
  readonly config: ETabViewConfig;
  readonly button: TabBtn;
  /** Settles when the button's `onSelect` has finished. */
  opening?: unknown;
}

/** The frame around the pages of a window. The pages are views of their own on the layer below. */
export class ETabUIView extends UIPanel<ETabViewUI> {
  static readonly _name = 'ETabUIView';
  static readonly ress = [...ETabViewUI.ress, atlas.frame, atlas.headicon, atlas.common_tabs_icon];
  static readonly mask = new ClickMask();

  override layerType = LayerType.CommonTabLayer;
  override labelType = LabelType.Dynamic;
  config: ETabViewConfig = { type: '' };
  /** Key of the selected page. */
  curUIKey: string | undefined;
  private coinTypes: readonly number[] = [];
  /** Unlike `curUIKey`, it outlasts a direct `hideUI` of the frame, which leaves the page on its layer. */
  private selection: Selection | undefined;

  static setClickMask(): void {
    ETabUIView.mask.put();
  }

  override afterInit(): void {
    this.ui = new ETabViewUI();
    const { goback, closeBtn, sub_btnList, currencyList } = this.ui;
    for (const button of [goback, closeBtn]) EngineUtil.bindClickEvent(button, this.onTapBack, this);
    sub_btnList.hScrollBarSkin = '';
    cellsOf(sub_btnList, { draw: (cell, button: TabBtn) => this.drawTab(cell, button) });
    currencyList.array = [];
  }

  /**
   * The next tap on the tab loads a page again whose files could not be loaded. Its view may have any name, so the page
   * counts as missing only if nothing has opened.
   */
  override afterShow(): void {
    this.whileShown(UIEventKey.UI_LOADED_EVENT_KEY, ({ isOk }) => {
      if (!isOk) void this.forgetMissingPage();
    });
  }

  /** Always remove the mask, however the frame was closed, or it would block the views below. */
  override afterHide(): void {
    this.curUIKey = undefined;
    ETabUIView.mask.cover(false);
    ETabUIView.mask.removeSelf();
  }

  override onResize(): void {
    this.fitTabList();
    this.dropHelp();
  }

  /** Below the button lies one of the main screen, which a double tap would press. */
  private onTapBack(): void {
    catchStrayTaps();
    void this.closeView();
  }

  /** Runs the callbacks of window and page, which hide the page. */
  async closeView(): Promise<void> {
    const button = this.selection?.button;
    this.selection = undefined;
    this.config.onClickBackBtn?.();
    button?.onClickBackBtn?.();
    if (button) m.uiMgr.cancelLoad(viewNamed(button.uiKey));
    ETabUIView.mask.removeSelf();
    m.uiMgr.hideUI(ETabUIView);
  }

  async updateByConfig(config: ETabViewConfig, uiKey?: string): Promise<void> {
    if (config.type !== this.config.type) this.curUIKey = undefined;
    this.config = config;
    this.ui.sub_btn.visible = config.isShowTabBar === true;
    this.ui.sub_btnList.visible = !config.onlyShowBackBtn;
    await this.updateTabBtns(config, uiKey);
  }

  /** Determines the visible buttons and selects a page. */
  async updateTabBtns(config: ETabViewConfig, uiKey?: string): Promise<void> {
    sortTabBtns(config);
    const shown = (config.tabBtns ?? []).filter(({ viewId }) => !viewId || m.YMain?.get_is_open(viewId));
    config.showTabBtns = shown;
    this.fitTabList();
    this.ui.sub_btnList.array = shown;
    await this.onTabBtnSelect(uiKey);
  }

  /** The key is set before anything else runs, so that a page can safely select itself while it opens. */
  async onTabBtnSelect(uiKey?: string): Promise<void> {
    const button = uiKey && uiKey !== this.curUIKey && this.isShow() ? this.getBtnByUIKey(uiKey) : undefined;
    if (!button) return;
    const { config } = this;
    const before = this.selection;
    const keyBefore = this.curUIKey;
    const selection: Selection = { config, button };
    this.selection = selection;
    this.curUIKey = button.uiKey;

    this.updateViewTitle(button.viewTitle || config.defaultTitle || '');
    this.updateViewDesText(button.viewDesText ?? '');
    this.placeHelp(button.viewDesTextConfig);
    this.coinTypes = distinctBySet(button.coinTypes ?? config.defaultCoinTypes ?? []);
    this.updateCoinNumShow();
    config.onClickTabBtn?.(keyBefore, button.uiKey);
    if (before) this.leave(before);
    this.ui.closeBtn.visible = Boolean(config.onClickBackBtn || button.onClickBackBtn);
    ETabUIView.mask.cover(true);
    try {
      selection.opening = button.onSelect?.();
      await selection.opening;
    } finally {
      // Another page may be on its way by now.
      if (this.selection === selection) ETabUIView.mask.cover(false);
    }
    if (!this.isSelected(selection)) {
      await this.dropLatePage(selection);
      return;
    }
    this.showTab(button);
  }

  refreshTabBtns(): void {
    if (this.ui.sub_btn.visible) this.ui.sub_btnList.refresh();
  }

  /** Defaults to the selected page. */
  getBtnByUIKey(uiKey = this.curUIKey): TabBtn | undefined {
    return this.config.tabBtns?.find((button) => button.uiKey === uiKey);
  }

  updateCoinNumShow(hide = false): void {
    const { currencyList } = this.ui;
    currencyList.visible = !hide && this.config.type !== TabViewType.Buff;
    currencyList.array = this.coinTypes;
    EngineUtil.resetListWidth(this.coinTypes.length, currencyList, MOST_COINS);
  }

  updateViewTitle(text: string): void {
    const { view_title_l, title_box } = this.ui;
    view_title_l.text = text;
    title_box.width = view_title_l.width + TITLE_MARGIN;
  }

  updateViewDesText(text: string): void {
    this.ui.helpBox.visible = text !== '';
    this.ui.helpDes.text = text;
  }

  private async forgetMissingPage(): Promise<void> {
    const { selection } = this;
    await selection?.opening;
    if (selection === this.selection && !hasPage()) this.curUIKey = undefined;
  }

  private isSelected({ config, button }: Selection): boolean {
    return this.selection?.config.type === config.type && this.selection.button.uiKey === button.uiKey;
  }

  /** Hides a page that is no longer selected. Without `onUnSelect`, the back callbacks do so once its window is gone. */
  private leave(page: Selection): void {
    if (this.isSelected(page)) return;
    const { config, button } = page;
    if (button.onUnSelect) {
      button.onUnSelect();
    } else if (config.type !== this.selection?.config.type) {
      config.onClickBackBtn?.();
      button.onClickBackBtn?.();
    }
    m.uiMgr.cancelLoad(viewNamed(button.uiKey));
  }

  /** Hides a page that arrived after the player had left it, and brings back the page that it pushed off the layer. */
  private async dropLatePage(late: Selection): Promise<void> {
    const wasTaken = hasPage();
    this.leave(late);
    const current = this.selection;
    if (!current || !wasTaken || hasPage()) return;
    ETabUIView.mask.put();
    await current.opening;
    if (current !== this.selection || !this.isShow() || hasPage()) return;
    this.curUIKey = undefined;
    await this.onTabBtnSelect(current.button.uiKey);
  }

  private placeHelp(place: HelpPlace | undefined): void {
    const { helpBox, helpIcon, helpDes } = this.ui;
    helpBox.offAll(NodeEvent.CLICK);
    // A help line that opens nothing must not look like a link.
    helpIcon.visible = helpDes.underline = Boolean(place?.params?.length);
    if (!place) return;
    const { x, params } = place;
    helpBox.centerX = (x || helpBox.x) - DESIGN_CENTER + Math.floor(helpBox.width / 2);
    this.dropHelp();
    if (params?.length) EngineUtil.bindClickEvent(helpBox, () => m.common_tips?.showHelp(...params));
  }

  /** Puts the help line at its height on a stage of this size. */
  private dropHelp(): void {
    const { y, sink = 0 } = this.getBtnByUIKey()?.viewDesTextConfig ?? {};
    const drop = Math.round((this.ui.height - ScreenConst.baseHeight) * sink);
    if (y) this.ui.helpBox.top = y + drop;
  }

  private fitTabList(): void {
    const { sub_btn, sub_btnList } = this.ui;
    const count = this.config.showTabBtns?.length ?? 0;
    const room = sub_btn.width - sub_btnList.x;
    const tabWidth = fitTabs(count, room);
    sub_btnList.itemWidth = tabWidth;
    sub_btnList.width = count >= FULL_BAR ? room : count * tabWidth;
  }

  /** Scrolls a button into view. */
  private showTab(button: TabBtn): void {
    const { sub_btnList } = this.ui;
    const index = this.config.showTabBtns?.indexOf(button) ?? -1;
    if (index < 0) return;
    const cell = sub_btnList.getCell(index);
    const start = cell ? cell.x - (sub_btnList.scrollBar?.value ?? 0) : -1;
    if (!cell || start < 0 || start + cell.width / 2 > sub_btnList.width) sub_btnList.scrollTo(index);
    sub_btnList.refresh();
  }

  private onTabRelease(cell: DisplayNode): void {
    this.onTabBtnSelect((cell.dataSource as TabBtn).uiKey);
  }

  private drawTab(cell: CellOf<ETabViewUI['sub_btnList']>, button: TabBtn): void {
    const { node, clickRect, name, skin, selectImg, dot } = cell;
    if (!clickRect.has(NodeEvent.UP)) EngineUtil.bindUpEvent(clickRect, this.onTabRelease, this, [node]);
    node.width = this.ui.sub_btnList.cellWidth;
    name.text = spaced(button.showName ?? '');
    skin.skin = button.icon || DEFAULT_ICON;
    selectImg.visible = button.uiKey === this.curUIKey;
    dot.visible = false;
    // The cell may have been reused for another button by the time of the callback.
    button.isShowDot?.((shows) => {
      if (node.dataSource === button) dot.visible = Boolean(shows);
    });
  }
}

/** Returns the width of a tab. If the tabs cannot all fit, the last visible one is cut in half to show that the bar scrolls. */
function fitTabs(count: number, room: number): number {
  const fitting = Math.floor(room / NARROWEST_TAB);
  return Math.min(WIDEST_TAB, Math.floor(room / (count <= fitting ? count : fitting - 0.5)));
}

const hasPage = (): boolean =>
  m.gLayerMgr.getLayerByType(LayerType.UseCommonTabViewLayer)?.children.some((node) => node.uuipanel) ?? false;

/** Puts a space between the characters of a two-character text. */
const spaced = (text: string): string => (text.length === 2 ? `${text[0]} ${text[1]}` : text);
