/** Kinds of sounds, as in cfg_sound. */
export enum AudioType {
  /** Background music. */
  BG = 1,
  SKILL,
  EFFECT,
  OTHER,
}

/** Rows of cfg_sound for common events. */
export enum AudioEffectType {
  BATTLE_VIC = 201,
  BATTLE_FAIL,
  CLICK,
  GET_AWARD,
  CHECK_BAG,
  FORGE_EQUIP,
  OPEN_GIFT,
  OPEN_FUNC,
}
