/** Rows of `cfg_map` that the client code refers to. */
export const MAIN_CITY_MAP = 401001;
/** The city before dawn, where a new player is alone. */
export const NEWER_MAP_ID = 0;
export const NEWBIE_MAP = 402105;
export const EXPLORATION_MAP = 410001;
