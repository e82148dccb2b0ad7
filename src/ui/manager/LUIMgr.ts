import { stage } from '#engine';
import { Module } from '#src/framework/app/Module';
import { EGFEventType } from '#src/framework/events/GEventMgr';
import { LayerType } from '../layers/LayerType';
import { showLoadFailure } from '../tips/refusals';
import type { UIBaseComp, ViewClass } from '../view/UIBaseComp';
import { UIPanel } from '../view/UIPanel';
import { UILoadStateType, ViewLoader } from './ViewLoader';
import { type DataOf, type ViewOf, type ViewRef, ViewRegistry, viewNamed } from './ViewRegistry';

declare global {
  interface Modules {
    uiMgr: LUIMgr;
  }
}

interface Request {
  readonly key: string;
  /** Whether to use the single cached instance instead of one from the pool. */
  readonly single: boolean;
  readonly show: boolean;
  readonly initArgs: unknown;
  /** What was open when the view's files were requested. */
  readonly before?: OpenPage;
}

/** The page that is open, and the type of the tabbed window, whose page may still be on its way. */
interface OpenPage {
  readonly opening: number | undefined;
  readonly window: string | undefined;
}

const LOADING_SCREEN = 'LoadingUIViewV2';
/** Whoever waits may be done while it is hidden, so it never comes back by itself. */
const WAIT_COVER = 'WaitChangeUIView';

function openPage(): OpenPage {
  const nodes = m.gLayerMgr.getLayerByType(LayerType.UseCommonTabViewLayer)?.children ?? [];
  const page = nodes.map(({ uuipanel }) => uuipanel).find((view) => view instanceof UIPanel);
  return { opening: page?.opening, window: m.common_tab?.shownType };
}

/** A page whose files come late must not replace a page or window that the player has opened since. */
function isUnwanted(view: UIPanel, before: OpenPage): boolean {
  if (view.isShow() || view.layerType !== LayerType.UseCommonTabViewLayer) return false;
  const { opening, window } = openPage();
  return (opening !== undefined && opening !== before.opening) || (window !== undefined && window !== before.window);
}

/**
 * Loads, builds, shows and hides views. One instance of each view is cached, with its state, between shows.
 * `showUIAsync` and `createUIAsync` take extra instances from a pool, which the caller returns with `freeUI`.
 */
export class LUIMgr extends Module {
  static override readonly _name = 'uiMgr';

  viewScale = 1;
  stageWidth = 0;
  stageHeight = 0;
  /** The stage size in the scaled space of the views. */
  disWidth = 0;
  disHeight = 0;

  private readonly registry = new ViewRegistry();
  private readonly loader = new ViewLoader(this.registry, this);
  private readonly cache = new Map<string, UIBaseComp>();
  /** Views that were closed before they could open. */
  private readonly closedEarly = new Set<string>();
  private lastCurShow: string[] = [];

  override afterStart(): void {
    this.readStageSize();
    m.gEventMgr.on(EGFEventType.RESIZE_STAGE, this.onResize, this);
  }

  get showWithLoadingUI(): boolean {
    return this.loader.showWithLoadingUI;
  }
  set showWithLoadingUI(shows: boolean) {
    this.loader.showWithLoadingUI = shows;
  }

  // ── Showing ──

  /** Resolves with the view once it is on the stage, or with undefined if it cannot be shown. */
  showUI<Ref extends ViewRef>(
    view: Ref,
    loadingView?: ViewClass | null,
    initArgs?: unknown,
  ): Promise<ViewOf<Ref> | undefined> {
    return this.loadUIAsync(view, true, loadingView, initArgs, true);
  }

  /** Shows an extra instance from the view's pool. */
  showUIAsync<Ref extends ViewRef>(
    view: Ref,
    loadingView?: ViewClass | null,
    initArgs?: unknown,
  ): Promise<ViewOf<Ref> | undefined> {
    return this.loadUIAsync(view, false, loadingView, initArgs, true);
  }

  createUIAsync<Ref extends ViewRef>(
    view: Ref,
    show: boolean,
    loadingView?: ViewClass | null,
    initArgs?: unknown,
  ): Promise<ViewOf<Ref> | undefined> {
    return this.loadUIAsync(view, false, loadingView, initArgs, show);
  }

  async showAndUpdateUI<Ref extends ViewRef>(view: Ref, ...data: DataOf<Ref>): Promise<ViewOf<Ref> | undefined> {
    const shown = await this.showUI(view);
    if (shown) this.updateUI(view, ...data);
    return shown;
  }

  /** If `show` is false, only loads and builds the view. */
  loadUIAsync<Ref extends ViewRef>(
    view: Ref,
    single: boolean,
    loadingView?: ViewClass | null,
    initArgs?: unknown,
    show = true,
  ): Promise<ViewOf<Ref> | undefined> {
    const { loader, registry } = this;
    const key = registry.keyOf(view);
    ELog.i('loadUI', key);
    if (key && single) this.closedEarly.delete(key);
    if (key && !registry.get(key) && typeof view !== 'string') registry.add(view);
    if (!key || !registry.get(key)) {
      ELog.w('请先注册UI，或者传UI类的构造函数:', view);
      return Promise.resolve(undefined);
    }
    const request: Request = { key, single, show, initArgs };
    if (loader.isState(key, UILoadStateType.LOADEND)) return Promise.resolve(this.openReady<ViewOf<Ref>>(request));
    const late: Request = { ...request, before: openPage() };
    return new Promise((resolve) => {
      const finish = (isOk: boolean) => resolve(this.onLoaded<ViewOf<Ref>>(late, isOk));
      if (loader.isState(key, UILoadStateType.LOADING)) {
        ELog.w(`【UI管理器】正在加载中:${key}`);
        loader.onceLoaded(key, finish);
      } else {
        loader.setLoadingView(key, loadingView);
        loader.load(key, finish);
      }
    });
  }

  // ── The cached view of a class ──

  registUI(view: ViewClass): void {
    this.registry.add(view);
  }

  getUI<Ref extends ViewRef>(view: Ref): ViewOf<Ref> | undefined {
    const key = this.keyOf(view, '!!!UIType is null');
    if (!key) return undefined;
    const shown = this.cache.get(key);
    if (!shown) ELog.w(`getUI typeKey:${key},该UI没有加载`);
    return shown?.getUIFace() as ViewOf<Ref> | undefined;
  }

  /** Calls the view's `onUpdateUI`. Does nothing if the view has not been built yet. */
  updateUI<Ref extends ViewRef>(view: Ref, ...[data]: DataOf<Ref>): void {
    const key = this.keyOf(view, '!!!typeKey is null');
    if (!key || !this.isState(view)) return;
    const shown = this.cache.get(key);
    if (shown) shown.onUpdateUI(data);
    else ELog.w(` updateUI typeKey:${key},该UI没有加载`);
  }

  /** Keeps a view from opening if its files are still loading. Does nothing to any other one. */
  cancelLoad(view: ViewRef): void {
    if (this.isState(view, UILoadStateType.LOADING)) this.hideUI(view);
  }

  /** Also cancels the opening of a view whose files are still loading. */
  hideUI(view: ViewRef): void {
    const key = this.keyOf(view, '!!!uiName is null');
    if (!key) return;
    this.closedEarly.add(key);
    const shown = this.cache.get(key);
    if (shown) shown.onHide();
    else ELog.w(`${key} 没实例化`);
  }

  isShowing(view: ViewRef): boolean {
    const key = this.keyOf(view, '!!!typeKey is null');
    return key !== undefined && (this.cache.get(key)?.isShow() ?? false);
  }

  /** Returns the view if it is showing. A hidden one needs no update where it draws itself at each opening. */
  shownUI<Ref extends ViewRef>(view: Ref): ViewOf<Ref> | undefined {
    return this.isShowing(view) ? this.getUI(view) : undefined;
  }

  isState(view: ViewRef, state = UILoadStateType.LOADEND): boolean {
    const key = this.registry.keyOf(view);
    return key !== undefined && this.loader.isState(key, state);
  }

  /**
   * Destroys the view, so that the next show builds a new instance. With `withRes`, its files are requested again too.
   */
  destroyUI(view: ViewRef, withRes = false): void {
    const key = this.keyOf(view, '!!!UIType is null');
    if (!key) return;
    const shown = this.cache.get(key);
    if (shown) this.destroyUIByIns(shown, withRes);
    else ELog.w(`destroyUI typeKey:${key},该UI没有加载`);
  }

  destroyUIByIns(view: UIBaseComp, withRes = false): void {
    const key = view.name;
    view.onDestroyUI();
    if (withRes) this.destroyUIRes(key);
    if (this.cache.get(key) === view) this.cache.delete(key);
  }

  destroyUIRes(key: string): void {
    this.loader.unload(key);
  }

  // ── Pooled views ──

  freeUI(view: UIBaseComp | null | undefined): void {
    if (view?.poolSign) m.gPoolMgr.free(view);
    else ELog.e('ui: 对象池标志为空或UI对象为空', view);
  }

  /** Returns an instance of a view whose files are loaded, without showing it. */
  getUIIns<Ref extends ViewRef>(view: Ref, single = false, initArgs?: unknown): ViewOf<Ref> | undefined {
    const key = this.registry.keyOf(view);
    if (!key) return undefined;
    if (!single) {
      m.gPoolMgr.createByFunc(key, () => this.insUI(key, initArgs));
      return m.gPoolMgr.get(key) as ViewOf<Ref> | undefined;
    }
    const made = this.cache.get(key) ?? this.insUI(key, initArgs);
    if (made) this.cache.set(key, made);
    return made as ViewOf<Ref> | undefined;
  }

  // ── All views ──

  /** Hides all visible views except the loading screen. `showLastCurShow` restores them. */
  hideCurShowUI(): void {
    for (const [key, view] of [...this.cache]) {
      if (key === LOADING_SCREEN || !view.isShow()) continue;
      if (key !== WAIT_COVER && !this.lastCurShow.includes(key)) this.lastCurShow.push(key);
      view.onHide();
    }
  }

  showLastCurShow(): void {
    const keys = this.lastCurShow;
    this.lastCurShow = [];
    for (const key of keys) void this.showUI(viewNamed(key));
  }

  /** Hides the views on the layers in the bit mask. */
  hideLayers(layers: number): void {
    for (const view of [...this.cache.values()]) {
      if (view.isShow() && 'layerType' in view && Number(view.layerType) & layers) view.onHide();
    }
  }

  allUIHide(): void {
    for (const view of [...this.cache.values()]) view.onHide();
  }

  onResize(): void {
    this.readStageSize();
    // Extra instances are not in the cache.
    const shown = [...m.gLayerMgr.layerMap.values()].flatMap(({ children }) =>
      children.map(({ uuipanel }) => uuipanel),
    );
    for (const view of new Set([...this.cache.values(), ...shown])) if (view) this.resizeUI(view);
  }

  resizeUI(view: UIBaseComp): void {
    if (view instanceof UIPanel) view.resizeUI();
  }

  // ── Loads ──

  listenUIResLoaded(key: ViewName, callback: (isOk: boolean) => void): void {
    if (this.isState(key)) callback(true);
    else this.loader.onceLoaded(key, callback);
  }

  listenUIResLoading(key: ViewName, callback: (progress: number) => void): void {
    if (this.isState(key)) callback(1);
    else this.loader.onProgress(key, callback);
  }

  private keyOf(view: ViewRef, missing: string): string | undefined {
    const key = this.registry.keyOf(view);
    if (!key) ELog.w(missing);
    return key;
  }

  private onLoaded<View>(request: Request, isOk: boolean): View | undefined | Promise<View | undefined> {
    const { key, single } = request;
    const loadingView = this.loader.finishedLoadingView(key);
    if (loadingView) this.hideUI(loadingView);
    if (!isOk) {
      ELog.e(`【UI管理器】UI:${key}，资源加载失败`);
      if (request.show) showLoadFailure();
      return undefined;
    }
    if (single && this.closedEarly.has(key)) {
      ELog.e(`【UI管理器】UI:${key}，已经关闭了`);
      return undefined;
    }
    return this.openReady(request);
  }

  /** Opens the view, at once if it is on the stage or none of its pictures has to be decoded again. */
  private openReady<View>(request: Request): View | undefined | Promise<View | undefined> {
    const { key, single, show } = request;
    const isOpen = single && this.cache.get(key)?.isShow();
    const restoring = show && !isOpen && this.loader.restore(key);
    if (!restoring) return this.open(request);
    return restoring.then(() => (single && this.closedEarly.has(key) ? undefined : this.open(request)));
  }

  /** One view that fails to build must not keep others from opening. */
  private open<View>({ key, single, show, initArgs, before }: Request): View | undefined {
    try {
      const view = this.getUIIns(viewNamed(key), single, initArgs);
      if (before && view instanceof UIPanel && isUnwanted(view, before)) return undefined;
      if (show) view?.onShow();
      return view as View | undefined;
    } catch (error) {
      ELog.e(`【UI管理器】UI:${key}`, error);
      return undefined;
    }
  }

  private insUI(key: string, initArgs: unknown): UIBaseComp | undefined {
    const type = this.registry.get(key);
    if (!type) return undefined;
    const view = new type();
    view.onInit(initArgs);
    if (view.ui) view.ui.name = key;
    return view;
  }

  private readStageSize(): void {
    this.stageWidth = stage.width;
    this.stageHeight = stage.height;
    this.disWidth = stage.width / this.viewScale;
    this.disHeight = stage.height / this.viewScale;
  }
}
