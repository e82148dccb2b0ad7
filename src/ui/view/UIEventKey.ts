import type { DisplayNode } from '#engine';

/** Events of views on `gEventMgr`. */
export const UIEventKey = {
  /** Emitted when a view's files have loaded or failed. */
  UI_LOADED_EVENT_KEY: 'UI_LOADED',
  /** Emitted after each file. */
  UI_LOADING_EVENT_KEY: 'UI_LOADING',
  UI_SHOWED_EVENT_KEY: 'UI_SHOWED',
  UI_BUILDED_EVENT_KEY: 'UI_BUILDED',
  UI_HIDED_EVENT_KEY: 'UI_HIDED',
  /** Emitted when a label's text or position changes. */
  UI_CHANGED_EVENT_KEY: 'UI_CHANGED',
} as const;

declare global {
  interface GameEvents {
    [UIEventKey.UI_LOADED_EVENT_KEY]: [{ typeKey: string; isOk: boolean }];
    [UIEventKey.UI_LOADING_EVENT_KEY]: [{ typeKey: string; progress: number }];
    [UIEventKey.UI_SHOWED_EVENT_KEY]: [{ typeKey: string }];
    [UIEventKey.UI_BUILDED_EVENT_KEY]: [];
    [UIEventKey.UI_HIDED_EVENT_KEY]: [{ typeKey: string }];
    [UIEventKey.UI_CHANGED_EVENT_KEY]: [name: string, label: DisplayNode];
  }
}
