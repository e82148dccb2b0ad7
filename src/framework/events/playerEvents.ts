/** On `gEventMgr`, with `{ view_id }`: the function of a row of `cfg_uiview` has opened. */
export const FUNC_OPEN_EVENT_KEY = 'onFuncOpen';
/** On `gEventMgr`: the first scene after a login is up. */
export const LOGIN_END_EVENT = 'LoginEnd';
/** On `gEventMgr`: the player wears another head frame. */
export const FRAME_CHANGED_EVENT = 'frameChanged';
