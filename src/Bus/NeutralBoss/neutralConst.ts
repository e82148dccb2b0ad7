export const NeutralCopyConst = {
  /** Row of `cfg_instance`. */
  NEUTAL_COPY_ID: 10,
  /** Rows of `cfg_texts` with the rewards of the first, the second and any other place. */
  FIRST_HURT_TEXT_ID: 12,
  SCEOND_HURT_TEXT_ID: 13,
  OTHER_HURT_TEXT_ID: 14,
  HURT_RANK_FIRST: 1,
  HURT_RANK_SECOND: 2,
  FOCUS_OFF: 0,
} as const;

export const NeutralConst = {
  HURT_RANK_FIRST: '伤害第一',
  HURT_RANK_SECOND: '伤害第二',
  HURT_RANK_JOIN_AWARD: '参与奖励',
  LEVEL_MONSTER: '级怪物',
  ROLE_REACHED_MILITARY_RANK: '个角色达到',
  LEVEL: '级',
} as const;

/** Row of `cfg_uiview`. */
export const NEUTRAL_VIEW: ViewId = 391801;
