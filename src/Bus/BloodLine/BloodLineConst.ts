import { BloodlineMsg } from '#src/proto';

export const BLOOD_PROTO = { REQ_BLOODS: BloodlineMsg.REQ_BLOODS, REQ_UP: BloodlineMsg.REQ_UP } as const;

export const BloodLineConst = {
  viewId: 392004 as ViewId,
  bloodType: {
    NONE: 0,
    UP_RANK_LV: 1,
    ONLY_UP_RANK: 2,
  },
} as const;

/** Name of both the window and its only page. */
export const BLOOD_PAGE = 'BloodLineUIView';
