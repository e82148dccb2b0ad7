export enum FighterType {
  None,
  Player,
  Monster,
  Boss,
  CallMonster,
}

/** The sides of a fight, as the server numbers them. */
export enum CampType {
  Own = 1,
  Enemy,
}

/** Outcome of a hit, named by the letter that displays it. If there are several, the smallest value is shown. */
export enum HurtEffectType {
  /** Missed. */
  S,
  /** Deadly. */
  Z,
  /** Critical. */
  B,
  /** Lucky. */
  X,
  /** Parried. */
  G,
  /** Penetrating. */
  C,
}

/** How much of a fighter's HUD shows. */
export enum FighterUIType {
  NONE,
  NORMAL,
  UN_SHOW,
  UN_UPDATE_HP,
  UN_FLOAT_HURT,
  /** Hidden, except for a while after each hit. */
  ON_HURT_SHOW,
  UN_SHOW_ALL,
}
