import { MIDNIGHT_EVENT, NEW_DAY_EVENT, RECONNECTED_EVENT } from '../events/playerEvents';

/**
 * Calls `fetch` now and whenever its data may be outdated: after every reconnect, since pushes are lost while
 * disconnected, and when a day begins, at midnight or at 05:00. After a reconnect its replies arrive after those of the resent requests, so
 * they hold the latest state.
 */
export function keepFresh(fetch: () => unknown, caller?: unknown): void {
  refetchLater(fetch, caller);
  fetch.call(caller);
}

/** As `keepFresh`, for data that is first fetched when something needs it. */
export function refetchLater(fetch: () => unknown, caller?: unknown): void {
  for (const event of [RECONNECTED_EVENT, NEW_DAY_EVENT, MIDNIGHT_EVENT] as const) {
    m.gEventMgr.off(event, fetch, caller);
    m.gEventMgr.on(event, fetch, caller);
  }
}
