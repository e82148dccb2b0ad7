/*
 * Maps each file name to a function that builds its vehicle on demand, so nothing is modelled
 * until called. The satisfies check keeps the exact names in the type.
 */
import { skyShuttle } from './skyShuttle';
import type { Vehicle } from './vehicle';
import { warBike } from './warBike';

/** Vehicles by file name. */
export const vehicles = {
  ride_tieji: () => warBike({ armour: 0xc23a2c, trim: 0xe0a93c, light: 0xff9a3c }),
  ride_yexing: () => warBike({ armour: 0x3a4152, trim: 0x9aa6b6, light: 0x59e0ff, hasWings: true }),
  ride_liuguang: () => skyShuttle({ shell: 0xf2f0ea, stripe: 0x2f7fd8, light: 0x62e8ff }),
  ride_xingyao: () => skyShuttle({ shell: 0x4a3a7c, stripe: 0xe6b450, light: 0xff7be0, hasWings: true }),
} satisfies Record<string, () => Vehicle>;
