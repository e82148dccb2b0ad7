export const BLOOD_PROTO = { REQ_BLOODS: 10290001, REQ_UP: 10290002 } as const;

export const BloodLineConst = {
  viewId: 392004,
  bloodType: {
    NONE: 0,
    UP_RANK_LV: 1,
    ONLY_UP_RANK: 2,
  },
} as const;

/** The only page of the window of the same name. */
export const BLOOD_PAGE = 'BloodLineUIView';
