/** The function of a `cfg_uiview` row was unlocked. */
export const FUNC_OPEN_EVENT_KEY = 'onFuncOpen';
/** The first scene after the login is showing. */
export const LOGIN_END_EVENT = 'LoginEnd';
/** The player has logged in again after a lost connection, and the waiting requests have been sent. */
export const RECONNECTED_EVENT = 'Reconnected';
/** The device has found a network again. */
export const ONLINE_EVENT = 'Online';
/** A game day has begun, at 05:00, and daily counts have started again. */
export const NEW_DAY_EVENT = 'NewDay';
/** It is past midnight on the server's clock, and the limits of some shops have begun anew. */
export const MIDNIGHT_EVENT = 'Midnight';
/** The player's avatar frame has changed. */
export const FRAME_CHANGED_EVENT = 'frameChanged';

declare global {
  interface GameEvents {
    [FUNC_OPEN_EVENT_KEY]: [{ view_id: ViewId }];
    [LOGIN_END_EVENT]: [];
    [RECONNECTED_EVENT]: [];
    [ONLINE_EVENT]: [];
    [NEW_DAY_EVENT]: [];
    [MIDNIGHT_EVENT]: [];
    [FRAME_CHANGED_EVENT]: [frameId: number];
  }
}
