import type { DisplayNode, Point } from '#engine';
import { Injectable, moduleInjector } from '#src/framework/app/inject';
import { Module } from '#src/framework/app/Module';
import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';
import type { Id } from '#src/proto';
import { LayerType } from '../layers/LayerType';
import { ETabUIView } from './ETabUIView';
import { type RoleHeads, RoleStrip, type StripLayout } from './RoleStrip';
import { TabRegistry } from './TabRegistry';
import type { ETabViewConfig, TabBtn } from './tabTypes';

declare global {
  interface Modules {
    common_tab: CommonTabModule;
  }
}

const ASSISTER_VIEW = 401_200;

/**
 * Manages the tabbed windows: a title, the currencies and a bar of buttons around a feature's page.
 *
 * ```ts
 * addPage(RideMainView, 391601, { window: TabViewType.Ride });
 * await m.common_tab.showETabViewByType(TabViewType.Ride);
 * ```
 */
@Injectable(moduleInjector)
export class CommonTabModule extends Module {
  static override readonly _name = 'common_tab';
  /** The class that implements the hero strip. */
  static RoleHeads: (new () => RoleHeads) | undefined;

  /** The window frame; undefined until it is first shown. */
  etabView: ETabUIView | undefined;
  private readonly registry = new TabRegistry();
  private readonly strip = new RoleStrip(() => CommonTabModule.RoleHeads && new CommonTabModule.RoleHeads());

  override afterStart(): void {
    m.gEventMgr.on(FUNC_OPEN_EVENT_KEY, () => this.refreshETabViewBtns(undefined, true), this);
    m.YMain?.coinItemChange.add(() => this.etabView?.updateCoinNumShow(), this);
  }

  // ── Windows and their pages ──

  get tabViewConfigMap(): ReadonlyMap<string, ETabViewConfig> {
    return this.registry.tabViewConfigMap;
  }

  getTabView(type: string): ETabViewConfig | undefined {
    return this.registry.getTabView(type);
  }

  registETabView(config: ETabViewConfig | null | undefined): void {
    this.registry.registETabView(config);
    this.refreshETabViewBtns();
  }

  registETabBtn(button: TabBtn | null | undefined, onlyShowBackBtn = false, isShowTabBar = true): void {
    this.registry.registETabBtn(button, onlyShowBackBtn, isShowTabBar);
    this.refreshETabViewBtns();
  }

  hasRegiestBtn(button: TabBtn | null | undefined): boolean {
    return this.registry.hasRegiestBtn(button);
  }

  // ── The frame ──

  /** Opens a window at a page. Without a key, selects the first page with a red dot, or else the first page. */
  async showETabViewByType(type: string, uiKey?: string): Promise<void> {
    if (!type) return;
    const config = this.getTabView(type);
    if (!config) {
      ELog.e(`ETabView功能类型不存在:${type}`);
      return;
    }
    const button = pageToOpen(config, uiKey);
    if (!button) {
      ELog.e(`ETabView没有页签:${type}`);
      return;
    }
    ETabUIView.setClickMask();
    const frame = await m.uiMgr.showUI(ETabUIView);
    if (!frame) {
      ELog.e(`ETabView打开失败:${type}`);
      ETabUIView.mask.removeSelf();
      // The page that has opened the frame would have no way out.
      m.uiMgr.hideLayers(LayerType.UseCommonTabViewLayer);
      return;
    }
    this.etabView = frame;
    await frame.updateByConfig(config, button.uiKey);
  }

  hideETabView(): void {
    void this.etabView?.closeView();
  }

  isShowETabViewByType(type: string): boolean {
    return this.shownType === type;
  }

  /** Type of the window that is showing. */
  get shownType(): string | undefined {
    return this.shownFrame?.config.type;
  }

  /**
   * Redraws the tab buttons; with `type`, only if that window is showing. `refilter` also recomputes which are visible.
   */
  refreshETabViewBtns(type?: string, refilter = false): void {
    const frame = this.shownFrame;
    if (!frame || (type && type !== frame.config.type)) return;
    if (refilter) void frame.updateTabBtns(frame.config);
    frame.refreshTabBtns();
  }

  // ── The strip of heroes ──

  showRoleListIn(
    parent: DisplayNode,
    onClickHead: (heroId: Id, index: number) => void,
    isShowDot: (heroId: Id) => boolean,
    onGotoCreateRole?: (() => void) | null,
    layout?: StripLayout | null,
    pos?: Point | null,
    isOther?: boolean,
  ): Promise<void> {
    return this.strip.showIn({ layout, pos }, parent, onClickHead, isShowDot, onGotoCreateRole, isOther);
  }

  get roleListComp(): RoleHeads | undefined {
    return this.strip.heads;
  }

  refreshRoleList(): void {
    this.roleListComp?.refreshList();
  }

  hideRoleList(): void {
    this.roleListComp?.hide();
  }

  selectRoleByHid(heroId?: Id): void {
    this.roleListComp?.selectRoleByHid(heroId);
  }

  selectRoleByDot(heroId?: Id): void {
    this.roleListComp?.selectRoleByDot(heroId);
  }

  showAssister(): void {
    if (m.YMain?.get_is_open(ASSISTER_VIEW)) this.roleListComp?.showAssisterView();
  }

  hideAssister(): void {
    if (m.YMain?.get_is_open(ASSISTER_VIEW)) this.roleListComp?.hideAssisterView();
  }

  private get shownFrame(): ETabUIView | undefined {
    return this.etabView?.isShow() ? this.etabView : undefined;
  }
}

function pageToOpen({ tabBtns = [] }: ETabViewConfig, uiKey?: string): TabBtn | undefined {
  const wanted = uiKey
    ? tabBtns.find((button) => button.uiKey === uiKey)
    : tabBtns.find(({ viewId }) => viewId && m.main_m?.getViewRedDotById(viewId));
  return wanted ?? tabBtns[0];
}
