import { FUNC_OPEN_EVENT_KEY } from '#src/framework/events/playerEvents';

/**
 * Calls `run` once, the next time the function of a row of `cfg_uiview` opens. The login opens everything that the
 * player has already earned, so this is enough in `afterStart`. Returns a function that cancels the wait.
 */
export function onceOpened(viewId: ViewId, run: () => unknown, caller?: unknown): () => void {
  const cancel = (): void => void m.gEventMgr.off(FUNC_OPEN_EVENT_KEY, listener);
  const listener = ({ view_id }: { readonly view_id: ViewId }): void => {
    if (view_id !== viewId) return;
    cancel();
    run.call(caller);
  };
  m.gEventMgr.on(FUNC_OPEN_EVENT_KEY, listener);
  return cancel;
}

/** Like `onceOpened`, but calls `run` right away if the function is open already. Use it during and after the login. */
export function whenOpen(viewId: ViewId, run: () => unknown, caller?: unknown): () => void {
  if (!m.YMain.get_is_open(viewId)) return onceOpened(viewId, run, caller);
  run.call(caller);
  return () => {};
}
