import effectIds from '#data/effectIds.json';

/** The ids of the UI effects, which are the keys of `cfg_uecontrol`. */
export const UEConst = effectIds;
