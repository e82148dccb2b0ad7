/** The function of a row of `cfg_uiview` has opened. */
export const FUNC_OPEN_EVENT_KEY = 'onFuncOpen';
/** The first scene after a login is up. */
export const LOGIN_END_EVENT = 'LoginEnd';
/** The player has logged in again after a lost connection, and the waiting requests have been sent. */
export const RECONNECTED_EVENT = 'Reconnected';
/** The player wears another head frame. */
export const FRAME_CHANGED_EVENT = 'frameChanged';

declare global {
  interface GameEvents {
    [FUNC_OPEN_EVENT_KEY]: [{ view_id: number }];
    [LOGIN_END_EVENT]: [];
    [RECONNECTED_EVENT]: [];
    [FRAME_CHANGED_EVENT]: [frameId: number];
  }
}
