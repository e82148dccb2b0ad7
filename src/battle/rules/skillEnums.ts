/** Codes of the skill table's columns. */

export enum SkillType {
  Normal,
  InitSkill,
  PassiveSkill,
}

/** Area of a released skill. */
export enum SkillRangeType {
  NONE,
  Circle,
  Fan,
  Rect,
  Single,
}

/** The targets that a part of a skill affects, relative to its caster. */
export enum TargetLimit {
  All,
  Friend,
  Enemy,
  Self,
  OnlyFirend,
}

/** How a skill picks its targets. */
export enum SkillTargetType {
  None,
  ClassPriority,
  NearNEnemy,
  FarNEnemy,
  LowHpNEnemy,
  NearNFriend,
  FarNFriend,
  LowHpNFriend,
  CallMonster_Enemy,
  CallMonster_Friend,
  CallMonster_Owner,
  SelfCamp,
  AllEnemy,
  Self,
  RandNEnemy,
  HighAttackFriends,
  HighAttackEmenies,
  HighHpEmenies,
  HighHpFriends,
}

/** The event that triggers a passive skill. */
export enum PassiveTriggerType {
  NONE,
  Skill,
  Atk,
  Crit,
  Lucky,
  HpLow,
  HpHight,
  Hit,
  XSecond,
  BeHit,
  BeLucky,
  BeCrit,
  AddBuff,
  BeAddBuff,
  Kill,
  BeKill,
  NearDeath,
  EnterFightXSecond,
  Parry,
  BeParry,
  HpChangeValueOverX,
  HurtValueOverXPer,
  HitAndHasBuff,
  CallerDead,
  ReleaseCure,
  PowerMax,
  onCured,
  ParryFaild,
  PartnerDead,
  EmenyDead,
  AnyDead,
}

export enum HurtType {
  Far = 1,
  Near,
  Fire,
  Frost,
  Poison,
  Flash,
  Single,
  Group,
  Persistence,
  Physics,
  Magic,
  Cure,
  Bleed,
}

/** Condition under which a skill adds a state. */
export enum StateConditionKind {
  Formula = 1,
  Chance,
  HasBuff,
  HasSkill,
}

/** The chance rolls of one hit. */
export enum HitRollKind {
  Penetrate = 1,
  Hit,
  Ward,
  Luck,
  Violent,
  Deadly,
}
