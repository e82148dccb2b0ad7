import type { OnHpUpdate } from '../battleTypes';

/** The main screen shows the health of the player's heroes. */
export const keepOwnHp: OnHpUpdate = (own) => m.YMain.set_hp_perc(own);
