import { RECONNECTED_EVENT } from '../events/playerEvents';

/**
 * Calls `fetch` now and again after every reconnect, since the pushes of the time in between are lost. Its replies
 * follow those to the requests that were sent again, so they have the last word.
 */
export function keepFresh(fetch: () => unknown, caller?: unknown): void {
  m.gEventMgr.off(RECONNECTED_EVENT, fetch, caller);
  m.gEventMgr.on(RECONNECTED_EVENT, fetch, caller);
  fetch.call(caller);
}
