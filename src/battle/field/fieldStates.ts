/** Form of the field fight. */
export enum FIELD_FIGHT_STATE {
  NONE,
  /** The player is elsewhere: waves only take their time. */
  BACK_FIELD_FIGHT,
  FRONT_FIELD_FIGHT,
}

/** Phase of the fight that shows. */
export enum FrontFieldState {
  NONE,
  INITING,
  FIGHTING,
  FIGHTEND,
  RUNING,
  RUN_END,
}
