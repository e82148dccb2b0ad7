import { restorePictures } from '#assets';
import type { ViewClass } from '../view/UIBaseComp';
import { UIEventKey } from '../view/UIEventKey';
import type { ViewRegistry } from './ViewRegistry';

export enum UILoadStateType {
  UNLOAD,
  LOADING,
  LOADEND,
  LOADERR,
}

type Done = (isOk: boolean) => void;

const { UI_LOADED_EVENT_KEY, UI_LOADING_EVENT_KEY } = UIEventKey;

/** Loads the files of view classes. While a class loads, further requests wait with `onceLoaded`. */
export class ViewLoader {
  /** Whether a loading view is shown during a load. */
  showWithLoadingUI = true;

  private readonly states = new Map<string, UILoadStateType>();
  private readonly loadingViews = new Map<string, ViewClass>();

  constructor(
    private readonly registry: ViewRegistry,
    private readonly uiMgr: object,
  ) {}

  isState(key: string, state: UILoadStateType): boolean {
    return this.states.get(key) === state;
  }

  /** Sets the loading view for this and all later loads of the key. */
  setLoadingView(key: string, view: ViewClass | null | undefined): void {
    if (view) this.loadingViews.set(key, view);
  }

  /** Returns the key's loading view, unless another view that is still loading uses it too. */
  finishedLoadingView(key: string): ViewClass | undefined {
    const view = this.loadingViews.get(key);
    const isNeeded = [...this.loadingViews].some(
      ([other, used]) => other !== key && used === view && this.isState(other, UILoadStateType.LOADING),
    );
    return isNeeded ? undefined : view;
  }

  load(key: string, done: Done): void {
    const type = this.registry.get(key);
    if (!type) {
      ELog.e(`请使用registUI或者 @egfUICtrl 注册UI:${key}`);
      this.states.set(key, UILoadStateType.UNLOAD);
      done(false);
      return;
    }
    this.states.set(key, UILoadStateType.LOADING);
    this.loadRess(key, this.registry.ressOf(type, this.uiMgr), (isOk) => {
      this.states.set(key, isOk ? UILoadStateType.LOADEND : UILoadStateType.LOADERR);
      done(isOk);
    });
  }

  /** Returns a promise if pictures of a loaded view have to be prepared before it is shown. */
  restore(key: string): Promise<unknown> | undefined {
    const type = this.registry.get(key);
    return type && restorePictures(this.registry.ressOf(type, this.uiMgr));
  }

  /** Marks the view as not loaded. The resource manager still keeps its files. */
  unload(key: string): void {
    if (!this.registry.get(key)) {
      ELog.e(`请使用registUI或者 @egfUICtrl 注册UI:${key}`);
      return;
    }
    if (this.isState(key, UILoadStateType.LOADING)) {
      ELog.w(`UI资源正在加载:${key}`);
      return;
    }
    if (!this.states.get(key)) ELog.w(`UI资源还未加载:${key}`);
    this.states.set(key, UILoadStateType.UNLOAD);
  }

  /** Calls `done` once, when the key's next load ends. */
  onceLoaded(key: string, done: Done): void {
    const listener = ({ typeKey, isOk }: { typeKey: string; isOk: boolean }) => {
      if (typeKey !== key) return;
      m.gEventMgr.off(UI_LOADED_EVENT_KEY, listener, this);
      done(isOk);
    };
    m.gEventMgr.on(UI_LOADED_EVENT_KEY, listener, this);
  }

  onProgress(key: string, callback: (progress: number) => void): void {
    const listener = ({ typeKey, progress }: { typeKey: string; progress: number }) => {
      if (typeKey !== key) return;
      if (progress >= 1) m.gEventMgr.off(UI_LOADING_EVENT_KEY, listener, this);
      callback(progress);
    };
    m.gEventMgr.on(UI_LOADING_EVENT_KEY, listener, this);
  }

  private loadRess(key: string, ress: readonly string[], done: Done): void {
    if (ress.length === 0) {
      done(true);
      return;
    }
    let isOk = true;
    let isAtOnce = true;
    const finish = (): void => {
      done(isOk);
      m.gEventMgr.event(UI_LOADED_EVENT_KEY, { typeKey: key, isOk });
    };
    m.resMgr.loadWithShowV2(
      [...new Set(ress)],
      // Files arrive within a frame. Opened there, the view would be drawn once before its caller can fill it.
      () => (isAtOnce ? finish() : queueMicrotask(finish)),
      (progress: number) => m.gEventMgr.event(UI_LOADING_EVENT_KEY, { progress, typeKey: key }),
      () => {
        isOk = false;
      },
      this.showWithLoadingUI ? this.loadingViews.get(key) : undefined,
    );
    isAtOnce = false;
  }
}
