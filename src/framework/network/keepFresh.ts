import { RECONNECTED_EVENT } from '../events/playerEvents';

/**
 * Calls `fetch` now and after every reconnect, since pushes are lost while disconnected. Its replies arrive after those
 * of the resent requests, so they hold the latest state.
 */
export function keepFresh(fetch: () => unknown, caller?: unknown): void {
  m.gEventMgr.off(RECONNECTED_EVENT, fetch, caller);
  m.gEventMgr.on(RECONNECTED_EVENT, fetch, caller);
  fetch.call(caller);
}
