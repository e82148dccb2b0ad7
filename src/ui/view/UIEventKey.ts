/** Events of views on `gEventMgr`. */
export const UIEventKey = {
  /** `{ typeKey, isOk }`: the resources of a view have arrived or failed. */
  UI_LOADED_EVENT_KEY: 'UI_LOADED',
  /** `{ progress, typeKey }`, after each file. */
  UI_LOADING_EVENT_KEY: 'UI_LOADING',
  /** `{ typeKey }` */
  UI_SHOWED_EVENT_KEY: 'UI_SHOWED',
  UI_BUILDED_EVENT_KEY: 'UI_BUILDED',
  /** `{ typeKey }` */
  UI_HIDED_EVENT_KEY: 'UI_HIDED',
  /** Name of a label and its node: its text or place has changed. */
  UI_CHANGED_EVENT_KEY: 'UI_CHANGED',
} as const;
