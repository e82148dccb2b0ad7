import { type Callback, runCallback, Signal } from '#engine';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { UIEventKey } from '#src/ui/view/UIEventKey';

export interface LoadOptions {
  /** Called with 1 when the last file has loaded or failed. */
  readonly complete?: Callback;
  /** Called after each file, with the finished fraction and the file's url. */
  readonly progress?: Callback;
  /** Called with the url of each file that failed. */
  readonly error?: Callback;
}

/** A loading screen closes itself once its bar is full, so only the end of all work may fill it. */
export const MOST_PROGRESS = 0.99;

/** Dispatched when a loading view's bar is full. */
export const onLoadingAnimEnd = new Signal<[view: object]>();

/** Calls `complete` once the files are loaded and the view has either filled its bar or been hidden. */
export async function loadBehindView(
  type: ViewClass,
  load: (options: LoadOptions) => void,
  { complete, progress, error }: LoadOptions,
): Promise<void> {
  const view = await m.uiMgr.showUIAsync(type);
  let isLoaded = false;
  let isFull = !view;

  const tryToEnd = (): void => {
    if (!isLoaded || !isFull) return;
    onLoadingAnimEnd.remove(onFull);
    m.gEventMgr.off(UIEventKey.UI_HIDED_EVENT_KEY, onHidden);
    runCallback(complete);
    // What has been loaded opens right after this frame, which must not show what lies behind.
    if (view) queueMicrotask(() => m.uiMgr.freeUI(view));
  };
  const onFull = (full: object): void => {
    if (full !== view) return;
    isFull = true;
    tryToEnd();
  };
  const onHidden = (): void => {
    if (view && !view.isShow()) onFull(view);
  };
  onLoadingAnimEnd.add(onFull);
  m.gEventMgr.on(UIEventKey.UI_HIDED_EVENT_KEY, onHidden);

  load({
    error,
    progress: (share: number, url: string) => {
      view?.onUpdateUI({ progress: Math.min(share, MOST_PROGRESS) });
      runCallback(progress, [share, url]);
    },
    complete: () => {
      isLoaded = true;
      view?.onUpdateUI({ progress: 1 });
      tryToEnd();
    },
  });
}
