/** The function of a row of `cfg_uiview` has opened. */
export const FUNC_OPEN_EVENT_KEY = 'onFuncOpen';
/** The first scene after a login is up. */
export const LOGIN_END_EVENT = 'LoginEnd';
/** The player wears another head frame. */
export const FRAME_CHANGED_EVENT = 'frameChanged';

declare global {
  interface GameEvents {
    [FUNC_OPEN_EVENT_KEY]: [{ view_id: number }];
    [LOGIN_END_EVENT]: [];
    [FRAME_CHANGED_EVENT]: [frameId: number];
  }
}
