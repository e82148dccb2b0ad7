export enum FIELD_FIGHT_STATE {
  NONE,
  /** The player is elsewhere, and waves only run on a timer. */
  BACK_FIELD_FIGHT,
  FRONT_FIELD_FIGHT,
}

/** Phase of the visible field fight. */
export enum FrontFieldState {
  NONE,
  INITING,
  FIGHTING,
  FIGHTEND,
  RUNING,
  RUN_END,
}
