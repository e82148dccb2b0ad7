/** Ids of the points that the map editor places. Each is a row of the monster table too, whose type is the point's kind. */
export const BLOCKED_CELLS = 40000;
export const CAMERA_LOOK_AT = 40001;
export const SELF_TEAM_LOOK_AT = 40011;
export const BORN_P_ID = 45150;
export const MAIN_SELF_BORN_P_ID = BORN_P_ID;
export const BORN_P_ID2 = 49011;
export const MAIN_ENEMY_BORN_P_ID = BORN_P_ID2;
export const STAND_P_ID1 = 49001;
export const MAIN_SELF_STAND_P_ID = STAND_P_ID1;
export const STAND_P_ID2 = 49031;
export const MAIN_ENEMY_STAND_P_ID = STAND_P_ID2;
export const M_BORN_P_ID = 47001;
export const M_BORN_P_PREID = 47000;
/** Base id. Add the wave index, counted from 0. */
export const JUMP_P_PREID = 45101;
export const SPRINT_P_PREID = 50001;
