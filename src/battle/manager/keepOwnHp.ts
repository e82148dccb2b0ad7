import type { OnHpUpdate } from '../battleTypes';

/** Passes the HP of the player's heroes to the main screen. */
export const keepOwnHp: OnHpUpdate = (own) => m.YMain.set_hp_perc(own);
