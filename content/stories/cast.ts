/** Rows of `cfg_monster` that only stories use. */
export const heroes = { nvqiangshou: 60001, cike: 60002, kongzhizhe: 60003, bianyiquanshi: 60004 };
/** Each beetle has its own row, because characters that share a row act together. */
export const beetles = [60011, 60012, 60013] as const;
export const hounds = [60021, 60022] as const;
export const drone = 60031;
export const people = { commander: 44101, doctor: 44102, merchant: 44104 };

/** Rows of `cfg_uiview`. */
export const views = { chooseClass: 390911, nameHero: 390912 };

/** Ids in `cfg_story` that other tables refer to. */
export const storyIds = { theSignal: 31, lastNight: 32 };
