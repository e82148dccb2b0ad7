import { type Callback, runCallback, Signal } from '#engine';
import type { ViewClass } from '#src/ui/view/UIBaseComp';
import { UIEventKey } from '#src/ui/view/UIEventKey';

export interface LoadOptions {
  /** With 1, when the last file has come or failed. */
  readonly complete?: Callback;
  /** After each file, with the share that is done and the file's url. */
  readonly progress?: Callback;
  /** With the url of a file that failed. */
  readonly error?: Callback;
}

/** A loading view's bar has filled. */
export const onLoadingAnimEnd = new Signal<[view: object]>();

/** Completes when the files have come and the view has run its bar to the end, or was hidden before. */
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
    if (view) m.uiMgr.freeUI(view);
    runCallback(complete);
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
      view?.onUpdateUI({ progress: share });
      runCallback(progress, [share, url]);
    },
    complete: () => {
      isLoaded = true;
      view?.onUpdateUI({ progress: 1 });
      tryToEnd();
    },
  });
}
